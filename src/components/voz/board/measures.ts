/** What a piece does in the hand. */
export const HELD = {rise: 0.5, alpha: 0.72, tilt: -10}

/** A hop of joy. */
export const CHEER = {height: 0.7, rise: 190, fall: 230}
