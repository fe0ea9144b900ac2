import ChoiceScreen from './ChoiceScreen.vue'
import { pagedUsers } from './choices'

/** The user who takes over a task. */
export default { view: ChoiceScreen, props: { choice: pagedUsers, as: 'user', target: './changePeerson' } }
