/** Gives the reason why a new password isn't allowed, or '' if it is. The server checks the length. */
export function faultOf(fresh: string, old: string): string {
  if (fresh === old) return '新密码不能与旧密码相同!'
  if (!/[0-9]/.test(fresh)) return '新密码需包含数字!'
  if (!/[a-z]/.test(fresh)) return '新密码需包含小写字母!'
  if (!/[A-Z]/.test(fresh)) return '新密码需包含大写字母!'
  if (!/[^0-9a-zA-Z]/.test(fresh)) return '新密码需包含特殊字符!'
  return ''
}
