export const HEAD_HEIGHT = 52
/** On both sides of the text. */
export const MARGIN = 24
