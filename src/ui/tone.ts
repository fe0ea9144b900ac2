type Tone = 'draft' | 'under-way' | 'approved' | 'sent-back' | 'refused'

/** A state's colour. 0 is a draft and 7 approved everywhere; the other codes are the server's, so their names decide. */
export function toneOf(code: unknown, name: string): Tone {
  if (/退回|驳回/.test(name)) return 'sent-back'
  if (/拒绝|终止|作废|逾期|超期/.test(name)) return 'refused'
  if (code == 7) return 'approved'
  if (code === 0 || code === '0') return 'draft'
  return 'under-way'
}
