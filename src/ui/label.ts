/** A label as a title, or as a name in a sentence. */
export const withoutColon = (label: string) => label.replace(/[:：]\s*$/, '')
