/** Only a browser that tests the app lets others look into a game. */
export const showOpenGame = (_game: object | undefined) => {}
