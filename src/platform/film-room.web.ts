/** A browser sees to its own room. */
export const withFilmRoom = (go: () => void) => go()
