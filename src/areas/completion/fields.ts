/** All records of a project's completion are submitted alike. */
export const submit = { fileKey: 'filseId', flowid: true, opinion: 'required' } as const
