export { nav, onBack, onPullDown, onReachBottom, onShow, unpack, useScreen, type Query, type Screen } from './stack'
export { register, type Area, type Screens, type ScreenView } from './registry'
