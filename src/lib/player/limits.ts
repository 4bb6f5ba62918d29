/** How far the buttons "back" and "on" of a voice go. */
export const SKIP_SECONDS = 15
