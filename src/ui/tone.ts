/** The state colours: grey, blue, green, orange (also "due soon"), red (also "overdue"), and purple for "done late". */
export type Tone = 'draft' | 'under-way' | 'approved' | 'sent-back' | 'refused' | 'late'

/** A state's colour. Code 0 is always a draft and 7 approved. Other codes vary by server, so the name decides. */
export function toneOf(code: unknown, name: string): Tone {
  if (/退回|驳回|临期|未解决/.test(name)) return 'sent-back'
  if (/拒绝|终止|作废|逾期|超期|禁用|未完成/.test(name)) return 'refused'
  if (code == 7 || name === '可用' || name === '已解决') return 'approved'
  if (code === 0 || code === '0') return 'draft'
  return 'under-way'
}
