import { store } from '@/phone/store'
import { settings } from '@/settings'

/** Where the pictures of menus and controls lie. */
export const pictureHost = () => `${settings.iconHost || store.get('url')}/Icons/`
