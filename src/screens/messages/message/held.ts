/** For what can be pressed inside a bubble: letting go of a held one presses nothing, its menu is open. */
export const HELD = {onLongPress() {}, delayLongPress: 380}
