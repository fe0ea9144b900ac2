/** The submission options that all completion records share. */
export const submit = { fileKey: 'filseId', flowid: true, opinion: 'required' } as const
