// Nearly every function needs these two views, so the home screen preloads them.
export const listView = () => import('./list/RecordList.vue')
export const detailsView = () => import('./details/DetailsScreen.vue')
