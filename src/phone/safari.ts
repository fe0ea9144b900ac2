/** Whether this is Safari, or another browser of an iPhone, which is Safari inside. */
export const inSafari = () => /^Apple/.test(globalThis.navigator?.vendor)
