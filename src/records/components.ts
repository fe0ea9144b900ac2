import { defineAsyncComponent } from 'vue'

// For screens of an area's own. They load when they are drawn, so that definitions can be read without them.
export const RecordDetails = defineAsyncComponent(() => import('./details/RecordDetails.vue'))
export const RecordCounters = defineAsyncComponent(() => import('./cards/RecordCounters.vue'))
