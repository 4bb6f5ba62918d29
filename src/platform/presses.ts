/** For a row that is scrolled by: it shows that it is pressed only when the finger rests on it. */
export const patientPress: object = {unstable_pressDelay: 90}

/** A phone does by itself. */
export function showPressesAtOnce() {}
