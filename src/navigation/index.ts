export { unpack, unpackList, type Query } from './address'
export { onBack, onOutdated, onPullDown, onReachBottom, onShow, useNamedScreen, useScreen } from './screen'
export { nav, type Screen } from './stack'
export { register, type Area, type Load, type Screens } from './registry'
