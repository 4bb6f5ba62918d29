/** The measures that everything on a Voz board shares, in points. */

/** A pile of taken pieces: its box runs so far from its x, and so far above and below its y. */
export const PILE_W = 46
export const PILE_HALF = 12

/** The way kept from a name, and what a name's plate adds to it. */
export const PLATE_GAP = 6
export const PLATE_HEAD = 6
export const PLATE_TAIL = 6
export const PLATE_PAD = PLATE_HEAD + PLATE_TAIL
/** A name below a face: one line, or two small ones. */
export const PLATE_H = 24
/** How far above the lowest line a name beside a face may begin. */
export const SIDE_NAME_RISE = 30
export const DEFAULT_NAME_MAX = 110
/** A name beside a small face gets so much more. */
export const SMALL_NAME_EXTRA = 6
/** Faces below this are small. */
export const SMALL_FACE = 32

/** How far a name shrinks: on one line, and at the very last. */
export const NAME_MIN_SCALE = 0.8
export const NAME_LAST_SCALE = 0.7
/** What a measured text may be off by before it breaks. */
export const WRAP_SLACK = 2
export const OPTICAL = 0.98

/** The line that says what to do now. */
export const PROMPT_H = 22
export const PROMPT_CLEAR = 2
export const PROMPT_ROOM_W = 0.5
export const PROMPT_DROP = 4

export const EDGE_PAD = 4
/** Room for the marks that lie between the rows. */
export const ROW_CLEAR = 5

/** What a face takes beyond its frame. */
export const FACE_RIM = 2
/** What a face's frame adds to it. */
export const FRAME = 8
/** The face of one of several near seats. */
export const BENCH_FACE = 24
/** The face of one of three or more far seats. */
export const ROW_FACE = 28

export const NUMBERS_GAP = 12
export const NUMBERS_PAD = 4

/** The row of three or more far seats. */
export const FAR_ROW_PAD = 62
export const FAR_FACE_PAD = 4
export const FAR_GAP_MIN = 6
export const NAME_ALLOWANCE = 8
/** Names are measured at the size below which one line doesn't go. */
export const NAME_MEASURE_DIV = NAME_MIN_SCALE
export const FAR_SQUEEZE = 0.85

/** The way that a resting stick keeps from faces and names. */
export const CLEAR_MARGIN = 3

/** A board in a box of its own, for which nobody names insets. */
export const LIVE_INSETS = {top: 0, bottom: 6, left: 0, right: 0}
export const LIVE_SPAN = 0.8

export const CRY_GAP = 6
export const LANE_GAP = 4
export const CHIP = {PAD: 8, ART: 22, GAP: 4, ROW_GAP: 6}
