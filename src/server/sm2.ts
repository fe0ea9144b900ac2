import { sm2 } from 'sm-crypto-v2'
import { settings } from '@/settings'

/** C1C3C2 in lower-case hexadecimal digits, led by the "04" that the platform expects. */
export const encrypt = (text: string) => '04' + sm2.doEncrypt(text, settings.publicKey, 1)
