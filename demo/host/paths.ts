/** What the platform answers; every other path is the client's. */
export const platformPaths = /^\/(api|pm|tvbpm|fileServer|tvx|MapApi|intelligentSafetyService|zhbg|Icons|outside)\//
