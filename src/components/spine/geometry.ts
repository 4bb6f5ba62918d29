/** The measures of the spine's chrome. All of it sizes itself by them, so that its pieces line up. */
export const SPINE = {
  /** The pill, and every row in the shape of one. */
  PILL_H: 46,
  /** A round button in the pill. */
  SEAT: 32,
  AVATAR: 28,
  DOCK_H: 38,
  /** A pill of its own above the bar. */
  SAT: 46,
  SENTENCE_SIZE: 16,
  SENTENCE_TRACKING: -0.3,
  SEND: 30,
} as const

/** How far the bar stands above the system's own bar, and from the screen's sides. */
export const BAR_GAP = 4
export const PILL_SIDE = 20
