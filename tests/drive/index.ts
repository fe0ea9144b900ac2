// What a person does with any record, for the family test and the areas' own; see docs/demo.md.
export { approve, decide, openTask, toApproval } from './approve'
export { answerWith, refuse, sentTo } from './calls'
export { fileRecord, submitForm } from './file'
export { fill, type Entered } from './fill'
export { ask, sampleOf, startFlow, storedRecord, waitingTask } from './platform'
export {
  actAs,
  at,
  button,
  callTo,
  during,
  enter,
  expectSound,
  goBack,
  openScreen,
  popupWith,
  quiet,
  search,
  upload,
} from './screens'
