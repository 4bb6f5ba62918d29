/** The brand's star: two squares laid over each other, their corners softened, with a glow inside. */
export const MARK_PATH =
  'M45.69 5.31Q50.00 1.00 54.31 5.31L62.20 13.20Q64.35 15.35 67.40 15.35L78.56 15.35Q84.65 15.35 84.65 21.44L84.65 32.60Q84.65 35.65 86.80 37.80L94.69 45.69Q99.00 50.00 94.69 54.31L86.80 62.20Q84.65 64.35 84.65 67.40L84.65 78.56Q84.65 84.65 78.56 84.65L67.40 84.65Q64.35 84.65 62.20 86.80L54.31 94.69Q50.00 99.00 45.69 94.69L37.80 86.80Q35.65 84.65 32.60 84.65L21.44 84.65Q15.35 84.65 15.35 78.56L15.35 67.40Q15.35 64.35 13.20 62.20L5.31 54.31Q1.00 50.00 5.31 45.69L13.20 37.80Q15.35 35.65 15.35 32.60L15.35 21.44Q15.35 15.35 21.44 15.35L32.60 15.35Q35.65 15.35 37.80 13.20Z'

export const STAR_BOX = '0 0 100 100'
export const STAR_BASE = '#0285FE'

/** The glows, in drawing order: circles in the units of the box. */
export const STAR_BLOBS = [
  {id: 'sea', color: '#5EE7D8', cx: 24, cy: 26, r: 44},
  {id: 'night', color: '#7A5CFF', cx: 84, cy: 34, r: 46},
  {id: 'sun', color: '#FFB36B', cx: 56, cy: 98, r: 40},
]

/** Every glow fades like this, from its centre outwards. */
export const STAR_STOPS = [
  {offset: 0, opacity: 0.95},
  {offset: 0.55, opacity: 0.45},
  {offset: 1, opacity: 0},
]

export const STAR_SIDE = 100
export const STAR_LEFT = 0
export const STAR_TOP = 0
export const STAR_CX = 50
export const STAR_CY = 50

/** The squares of the outline, as shares of the box: their side, and the radius of their corners. */
export const STAR_SQUARE = 0.49 * Math.SQRT2
export const STAR_CORNER = 0.053

/** The living mark: idle turn in degrees a second, and a breath of so much in so many seconds. */
export const STAR_TURN_DPS = 14
export const STAR_BREATHE = 0.08
export const STAR_BREATHE_S = 4.8

/** The loader turns once a pace, easing in and out of it. */
export const STAR_PACE_S = 1.5

export function starPaceAngle(phase: number): number {
  'worklet'
  return 360 * phase - (180 / Math.PI) * Math.sin(2 * Math.PI * phase)
}

/** The speed of that turn, from 0 at a pace's ends to 1 in its middle. */
export function starPaceRush(phase: number): number {
  'worklet'
  return (1 - Math.cos(2 * Math.PI * phase)) / 2
}
