/*
 * Logs users in, keeps their tokens and changes passwords. All of it lives in memory, so a restart
 * ends every session and brings the initial passwords back. Passwords arrive encrypted and are
 * decrypted before they are compared or stored.
 */
import { randomUUID } from 'node:crypto'
import { sm2 } from 'sm-crypto-v2'
import { refuse, Said, type Answers } from '../answers'
import { demoKey } from './key'
import { userByAccount, type User } from './people'

/**
 * In milliseconds: the default of 480 minutes is 28,800,000, or eight hours.
 */
const lifetime = Number(process.env.DEMO_TOKEN_MINUTES ?? 480) * 60_000

/**
 * Holds changed passwords only. Accounts missing here still have the initial one.
 */
const passwords = new Map<string, string>()
const mustChange = new Set(['newcomer'])
const tokens = new Map<string, { user: User; until: number }>()

const passwordOf = ({ uAccount }: User) => passwords.get(uAccount) ?? 'Demo@2026'

/** The client sends the SM2 cipher in hexadecimal digits: "04", then its parts in the order C1, C3, C2. */
function decrypt(cipher: unknown): string {
  try {
    return sm2.doDecrypt(String(cipher).slice(2), demoKey().privateKey, 1, { output: 'string' })
  } catch {
    return refuse('密码格式错误')
  }
}

/** The user whom a token belongs to, unless it has expired. */
export function sessionOf(token: string | undefined): User | undefined {
  const session = tokens.get(token ?? '')
  return session && session.until > Date.now() ? session.user : undefined
}

export function logIn(uAccount: unknown, uPassword: unknown) {
  const user = userByAccount(uAccount)
  // An unknown account and a wrong password get the same answer.
  if (!user || decrypt(uPassword) !== passwordOf(user)) return refuse('账号或密码错误')
  const token = randomUUID()
  tokens.set(token, { user, until: Date.now() + lifetime })
  return {
    token,
    user: {
      id: user.uId,
      name: user.uName,
      cId: user.cId,
      uFirstLogin: mustChange.has(user.uAccount) ? 1 : 0,
      attendanceGroup: [{ agId: '1' }],
    },
    roles: user.roles,
  }
}

export const sessionAnswers: Answers = {
  'POST /api/v1/SystemManage/loginNotCode': ({ uAccount, uPassword }) => logIn(uAccount, uPassword),

  'GET /api/v1/OrganizationManage/updateUesrPassword'({ newPw, oldPw }, { user }) {
    // `refuse` throws, so nothing below runs after a wrong old password.
    if (decrypt(oldPw) !== passwordOf(user)) refuse('原密码错误')
    passwords.set(user.uAccount, decrypt(newPw))
    // From the next login on, `uFirstLogin` is 0 for this account.
    mustChange.delete(user.uAccount)
    return new Said('密码修改成功，请重新登录')
  },
}
