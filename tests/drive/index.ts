// What a person does with any record, for the family test and the areas' own; see docs/demo.md.
export { approve, decide, openTask, toApproval } from './approve'
export { amend, answerWith, holdBack, loseAnswer, loseRequest, refuse, sentTo } from './calls'
export { contractToCorrect } from './contract'
export { said } from '../patience'
export { fileRecord, submitForm } from './file'
export { fill, type Entered } from './fill'
export { ask, filesOf, sampleOf, startFlow, storedRecord, waitingTask } from './platform'
export { button, front, popup, press } from './press'
export {
  actAs,
  at,
  callTo,
  during,
  enter,
  expectSound,
  goBack,
  goHome,
  openFunction,
  openScreen,
  popupWith,
  quiet,
  restart,
  search,
  typeLogin,
  upload,
} from './screens'
