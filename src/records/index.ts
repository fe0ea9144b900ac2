export { family, screensOfArea } from './family'
export * from './formats'
export { input, noOrYes } from './input'
export type { Cell, Env, Family, Format, ListHandle, Piece, Row } from './types'
