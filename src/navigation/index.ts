export { unpack, unpackList, type Query } from './address'
export { onBack, onPullDown, onReachBottom, onShow, useScreen } from './screen'
export { nav, type Screen } from './stack'
export { register, type Area, type Load, type Screens } from './registry'
