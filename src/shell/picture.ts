import { store } from '@/phone/store'
import { settings } from '@/settings'

/** The base address of the menu icons and other pictures. */
export const pictureHost = () => `${settings.iconHost || store.get('url')}/Icons/`
