/** Brings short sounds to one loudness, so that none jumps out of a table's noises. */
import {RATE} from './sound'

/** How loud the loudest 0.4 seconds are to the ear, in LUFS. */
export function loudnessOf(sound: Float32Array) {
  // The head throws treble back to the ear, and the ear makes little of the deepest tones.
  const heard = filter(filter(sound, treble()), bass())
  const span = Math.round(0.4 * RATE)
  let sum = 0
  let most = 0
  for (let i = 0; i < heard.length; i++) {
    sum += heard[i] ** 2 - (i < span ? 0 : heard[i - span] ** 2)
    most = Math.max(most, sum)
  }
  return -0.691 + 10 * Math.log10(most / span)
}

type Filter = [b0: number, b1: number, b2: number, a1: number, a2: number]

function treble(): Filter {
  const k = Math.tan((Math.PI * 1681.974) / RATE)
  const q = 0.7071752
  const high = 10 ** (3.999844 / 20)
  const middle = high ** 0.4996668
  const a0 = 1 + k / q + k * k
  return [
    (high + (middle * k) / q + k * k) / a0,
    (2 * (k * k - high)) / a0,
    (high - (middle * k) / q + k * k) / a0,
    (2 * (k * k - 1)) / a0,
    (1 - k / q + k * k) / a0,
  ]
}

function bass(): Filter {
  const k = Math.tan((Math.PI * 38.13547) / RATE)
  const q = 0.500327
  const a0 = 1 + k / q + k * k
  return [1, -2, 1, (2 * (k * k - 1)) / a0, (1 - k / q + k * k) / a0]
}

function filter(sound: Float32Array, [b0, b1, b2, a1, a2]: Filter) {
  let x1 = 0
  let x2 = 0
  let y1 = 0
  let y2 = 0
  return sound.map(x => {
    const y = b0 * x + b1 * x1 + b2 * x2 - a1 * y1 - a2 * y2
    ;[x2, x1, y2, y1] = [x1, x, y1, y]
    return y
  })
}

/** No stroke or string is louder than this: what packs the sound adds a little. */
const CEILING = 0.75

/** Begins at once, ends in silence, and is as loud as asked. */
export function level(sides: Float32Array[], lufs: number) {
  const both = sides[0].map((_, i) => sides.reduce((sum, side) => sum + side[i], 0) / sides.length)
  const peak = both.reduce((most, value) => Math.max(most, Math.abs(value)), 0)
  const start = both.findIndex(value => Math.abs(value) > 0.02 * peak)
  const rise = 0.0007 * RATE
  const end = Math.min(0.4 * RATE, both.length / 2)
  const cut = both.slice(start)
  const shaped = cut.map((value, i) => {
    const left = Math.min(1, (cut.length - 1 - i) / end)
    return value * Math.min(1, i / rise) * left * left * (3 - 2 * left)
  })
  const raised = (gain: number) =>
    shaped.map(value => CEILING * Math.tanh((gain * value) / CEILING))
  // Peaks give way, so the loudness follows the gain only nearly.
  let gain = 1
  for (let i = 0; i < 12; i++) gain *= 10 ** ((lufs - loudnessOf(raised(gain))) / 20)
  return raised(gain)
}
