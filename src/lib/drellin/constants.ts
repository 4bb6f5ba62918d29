/** The numbers of the game. Stored runs depend on them: they never change. Lengths are world units, times seconds. */

export const STEP = 1 / 120
export const ORBIT_DIR = 1
/** After an orbit began, a tap does nothing for so long. */
export const LAND_LOCK = 0.12
export const CHECKPOINT_EVERY = 25
export const GRAVITY = 18
/** How long a new orbit takes to find its radius and its height. */
export const RADIUS_EASE = 0.25
export const BALL_R = 0.34
/** The share of a pillar on which a landing is perfect. */
export const PERFECT_FRAC = 0.6
/** Beyond its edge a landing still counts. */
export const EDGE_SLACK = 0.4
export const MAX_MULTIPLIER = 40
/** The lowest multiplier of each tier. */
export const TIER_AT = [1, 3, 6, 11, 18] as const
export const BASE_POINTS = 10
export const FLOW_UP = 0.03
export const FLOW_DOWN = 0.25
export const DEPTH_FULL_AT = 150
export const BASE_SPEED = 12
export const FLOW_GAIN = 0.6
export const DEPTH_GAIN = 0.3
export const EASE_AFTER_EDGE = 0.85
