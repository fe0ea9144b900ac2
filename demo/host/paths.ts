/** The paths that the platform answers. Every other path is a file of the client. */
export const platformPaths = /^\/(api|pm|tvbpm|fileServer|tvx|MapApi|intelligentSafetyService|zhbg|Icons|outside)\//
