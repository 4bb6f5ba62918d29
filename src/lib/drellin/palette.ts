/** The colours of the game as texts, for the scene and for what lies over it. */

export const HUD_HEX = {ember: '#FF6A2A', bad: '#FF5A3A', ghost: '#9FD8FF'} as const

/** One colour for each tier. */
export const TIER_HEX = ['#FFD9A0', '#FFC23D', '#FF9124', '#FF5E7A', '#C98BFF'] as const

/** How strong each light is, from tier 0 to tier 4. */
export const TIER_LOOK = {
  stars: [0.35, 0.45, 0.55, 1, 1.2],
  aurora: [0, 0, 0.05, 0.85, 1.25],
  ballGlow: [0.8, 1.1, 1.3, 1.5, 1.9],
  ballLight: [2.4, 4.6, 6, 7.4, 9],
  trail: [0, 0, 1, 1, 1.25],
  glyphs: [0, 0.15, 0.85, 1, 1.3],
  motes: [0.25, 0.35, 0.55, 0.85, 1.4],
  transform: [0, 0, 0, 0, 1],
} as const

/** A look between two tiers. */
export function atTier(values: readonly number[], tier: number): number {
  const last = values.length - 1
  const held = Math.min(last, Math.max(0, tier))
  const below = Math.floor(held)
  const above = Math.min(below + 1, last)
  return values[below] + (values[above] - values[below]) * (held - below)
}
