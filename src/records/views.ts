// What nearly every function shows; the home screen fetches them ahead.
export const listView = () => import('./list/RecordList.vue')
export const detailsView = () => import('./details/DetailsScreen.vue')
