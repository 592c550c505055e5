// Plays the page as a new player does, by touches at fixed places: the tutorial, the menu, a match to its
// rewards. Then it starts again and finds the same account, also without a network.
