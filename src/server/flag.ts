/** Whether a flag is set. Servers send one as a boolean, a number or a text. */
export const isSet = (flag: unknown) => !/^(0|false|null)?$/i.test(String(flag ?? ''))
