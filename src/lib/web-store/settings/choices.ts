/** The colour as "#" and six digits. */
export function hslToHex(hue: number, saturation: number, lightness: number): string {
  const light = lightness / 100
  const reach = (saturation / 100) * Math.min(light, 1 - light)
  const byte = (n: number) => {
    const k = (n + hue / 30) % 12
    const channel = light - reach * Math.max(-1, Math.min(k - 3, 9 - k, 1))
    return Math.round(255 * channel)
      .toString(16)
      .padStart(2, '0')
  }
  return `#${byte(0)}${byte(8)}${byte(4)}`
}

/** Twelve colours round the wheel, from which a store's own begins. */
export const HUES = Array.from({length: 12}, (_, i) => i * 30)
export const colorOfHue = (hue: number) => hslToHex(hue, 70, 50)

const MOST_TICKS = 12

/** The values of a range that one can choose; of a long one only its two ends. */
export function rangeTicks(range: {min?: unknown; max?: unknown; step?: unknown}): number[] {
  const min = typeof range.min === 'number' ? range.min : 0
  const max = typeof range.max === 'number' ? range.max : 10
  const step = typeof range.step === 'number' && range.step > 0 ? range.step : 1
  const ticks: number[] = []
  for (let value = min; value <= max; value += step) {
    if (ticks.length === MOST_TICKS) return [min, max]
    ticks.push(value)
  }
  return ticks
}
