/** Ends an action without a word: the user chose to stop, has left the screen, or is being taken to the login screen. */
export class Cancelled extends Error {}
