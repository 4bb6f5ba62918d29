import {
  BASE_POINTS,
  BASE_SPEED,
  DEPTH_FULL_AT,
  DEPTH_GAIN,
  EASE_AFTER_EDGE,
  EDGE_SLACK,
  FLOW_DOWN,
  FLOW_GAIN,
  FLOW_UP,
  MAX_MULTIPLIER,
  PERFECT_FRAC,
  TIER_AT,
} from './constants'

export type Grade = 'perfect' | 'edge' | 'miss'

export function classify(dist: number, r: number): Grade {
  if (dist <= r * PERFECT_FRAC) return 'perfect'
  return dist <= r + EDGE_SLACK ? 'edge' : 'miss'
}

export function nextMultiplier(multiplier: number, grade: Grade, jackpot: boolean): number {
  if (grade === 'miss') return multiplier
  if (grade === 'edge') return Math.max(1, Math.floor(multiplier / 2))
  return Math.min(MAX_MULTIPLIER, jackpot ? 2 * multiplier : multiplier + 1)
}

/** From 0 to 4. */
export const tierOf = (multiplier: number) =>
  Math.max(
    0,
    TIER_AT.findLastIndex(least => least <= multiplier),
  )

/** What a landing keeps, and what it adds to the pot. */
export const pointsFor = (multiplier: number) => ({
  kept: BASE_POINTS,
  riding: BASE_POINTS * (multiplier - 1),
})

export function nextFlow(flow: number, grade: Grade): number {
  if (grade === 'perfect') return Math.min(1, flow + FLOW_UP)
  return grade === 'edge' ? Math.max(0, flow - FLOW_DOWN) : flow
}

export function speedFor(pivot: number, flow: number, eased: boolean): number {
  const depth = Math.min(1, pivot / DEPTH_FULL_AT)
  const speed = BASE_SPEED * (1 + FLOW_GAIN * flow) * (1 + DEPTH_GAIN * depth)
  return speed * (eased ? EASE_AFTER_EDGE : 1)
}
