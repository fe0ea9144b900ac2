// A deployment puts the script of the maker's player in this file's place, and the player's other files beside it.
// As long as nothing here defines JSPlugin, the page plays with the client's own player.
