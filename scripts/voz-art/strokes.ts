/** What is heard of paper and cloth: short strokes of noise, each in its own band of pitches. */
import {seeded} from '../pictures/kit'
import {RATE} from './sound'

export interface Stroke {
  at: number
  /** How long it swells, and how fast it dies away: seconds. */
  swell: number
  fade: number
  /** The middle of its band when it begins and, if it wanders, when it ends: Hz. */
  from: number
  to?: number
  /** How narrow the band is: paper sings a little, cloth only whispers. */
  narrow: number
  loud: number
}

export function brush(seconds: number, strokes: Stroke[]) {
  const sound = new Float32Array(Math.ceil(seconds * RATE))
  const chance = seeded(11)
  for (const {at, swell, fade, from, to = from, narrow, loud} of strokes) {
    const start = Math.round(at * RATE)
    const length = (swell + 7 * fade) * RATE
    const wander = swell + 2.5 * fade
    // A filter that may move while it sounds: what goes round in it is its band.
    let one = 0
    let two = 0
    let dull = 0
    for (let i = 0; i < length && start + i < sound.length; i++) {
      const t = i / RATE
      const hz = from * (to / from) ** Math.min(1, t / wander)
      const g = Math.tan((Math.PI * hz) / RATE)
      const high = (chance(-1, 1) - one * (1 / narrow + g) - two) / (1 + g / narrow + g * g)
      const band = one + g * high
      two += 2 * g * band
      one = band + g * high
      // No card hisses: treble gives way twice as fast as the rest.
      dull += (band - dull) * Math.min(1, (8 * hz) / RATE)
      // A narrow band lets less through: it is raised to the same loudness.
      const raise = Math.sqrt((3 * RATE) / (Math.PI * hz * narrow))
      const hand =
        t < swell ? Math.sin((Math.PI * t) / (2 * swell)) ** 2 : Math.exp((swell - t) / fade)
      sound[start + i] += loud * raise * dull * hand
    }
  }
  return [sound]
}
