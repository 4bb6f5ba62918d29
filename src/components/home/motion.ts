// Where each moving piece of the home header stands, from the pager's position alone. All of it runs on
// the UI thread for every frame.

/** A door's icon in the theme's ink and in white: white over the Watch room, neither between two rooms. */
export function doorInks(p: number, watchIdx: number) {
  'worklet'
  const white = Math.max(0, 1 - Math.abs(p - watchIdx))
  const rest = Math.max(0, 1 - 24 * Math.abs(p - Math.round(p)))
  return {themed: (1 - white) * rest, white: white * rest}
}

/** The length of each rule of the door, and how far it moves towards the other as they fold. */
export const RULE_W = 15
export const RULE_MEET = 3

/**
 * Two rules, one above the other, fold into a chevron that points left. `side` is 1 for the upper one. The
 * offsets count from where the rule rests.
 */
export function ruleFold(k: number, side: 1 | -1) {
  'worklet'
  const degrees = -side * 40 * k
  const angle = (degrees * Math.PI) / 180
  const scale = 1 - 0.3 * k
  const half = (RULE_W * scale) / 2
  return {
    dx: -7.5 + 3.5 * k + half * Math.cos(angle),
    dy: side * RULE_MEET * k + half * Math.sin(angle),
    degrees,
    scale,
  }
}
