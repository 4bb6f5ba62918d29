export const GROUND_MAX = 0.78
const STEPS = 16

interface GroundStops {
  alphas: number[]
  locations: number[]
}

function groundAlpha(t: number, max: number) {
  const s = Math.min(1, Math.max(0, t))
  return max * s * s * (3 - 2 * s)
}

/** A ramp without a visible edge at either end. */
export function groundStops(max: number, from = 0, to = 1): GroundStops {
  const locations = Array.from({length: STEPS + 1}, (_, i) => i / STEPS)
  const alphas = locations.map(at => +groundAlpha(from + (to - from) * at, max).toFixed(4))
  return {alphas, locations}
}

export const groundColors = (stops: GroundStops, tint: (alpha: number) => string) =>
  stops.alphas.map(tint)

/** The colour with another alpha; white for what is neither hex nor rgb. */
export function groundTint(color: string, alpha: number): string {
  return withAlpha(color, alpha, true)
}

/** The colour with another alpha; white or black for what is neither hex nor rgb. */
export function withAlpha(color: string, alpha: number, light: boolean): string {
  const text = color.trim()
  const other = light ? [255, 255, 255] : [0, 0, 0]
  return `rgba(${(hexChannels(text) ?? rgbChannels(text) ?? other).join(',')},${alpha})`
}

function hexChannels(color: string): number[] | undefined {
  if (!color.startsWith('#')) return
  const body = color.slice(1)
  const full = /^.{3,4}$/.test(body) ? body.replace(/./g, '$&$&') : body
  const pairs = /^([\da-f]{2})([\da-f]{2})([\da-f]{2})/i.exec(full)
  return pairs?.slice(1).map(pair => Number.parseInt(pair, 16))
}

const rgbChannels = (color: string): number[] | undefined =>
  /^rgba?\(\s*(\d+)\s*,\s*(\d+)\s*,\s*(\d+)/.exec(color)?.slice(1).map(Number)
