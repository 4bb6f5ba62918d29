/** As wide as a small round button, so that an empty slot balances one. */
export const HEADER_SLOT_SIZE = 38

/** A header button is pulled outwards by this, so that its glyph stands on the screen's edge line. */
export const BUTTON_VISUAL_ALIGNMENT_OFFSET = 8

/** On wide web pages a scrollbar takes room at one side: the column in the middle is moved by half of it. */
export const SCROLLBAR_OFFSET = 8

/** Room between a field in hand and the keyboard: for what is wrong with it, and for the bar, which rises too. */
export const BELOW_FIELD = 80

/** What reads well is no wider, on however wide a screen. */
export const COLUMN = {maxWidth: 675}
