/** For a row that is scrolled by: it shows that it is pressed only when the finger rests on it. */
export const patientPress: object = {unstable_pressDelay: 90}

/**
 * For a press on the ground under other controls: these are reached one by one, and one of them does the
 * same.
 */
export const groundPress: object = {accessible: false, focusable: false}

// A phone does all of it by itself.
export function showPressesAtOnce() {}
export function pressOnlyWhatWasTouched() {}
export function throwOnlyWhatMoves() {}
