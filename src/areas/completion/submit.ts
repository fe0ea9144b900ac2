/** All records of a project's completion are submitted alike. */
export const submit = { fileKey: 'filseId', flowid: true, opinion: '办理意见不能为空！' } as const
