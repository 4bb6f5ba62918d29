import type {Vowel} from './syllables'

/** The three resonances of each vowel, in hertz. */
const RESONANCES: Record<Vowel, [number, number, number]> = {
  a: [730, 1090, 2440],
  e: [530, 1840, 2480],
  i: [280, 2250, 2890],
  o: [500, 900, 2410],
  u: [320, 870, 2240],
}
const WIDTHS = [70, 100, 160]
/** The mouth takes a while from one vowel to the next. */
const GLIDE = 0.018
/** The resonances are worked out anew after so many samples. */
const STEP = 24

/** A voice: pulses through three resonances, one after another. */
export class Throat {
  private readonly made: number[] = []
  private phase = 0
  private pitch = 0
  private loudness = 0
  private before = 0
  private readonly mouth = [...RESONANCES.e]
  private readonly tubes = WIDTHS.map(() => ({gain: 0, near: 0, far: 0, before: 0, last: 0}))

  constructor(private readonly rate: number) {}

  get seconds() {
    return this.made.length / this.rate
  }

  samples() {
    return Float32Array.from(this.made)
  }

  rest(seconds: number) {
    const count = Math.round(seconds * this.rate)
    for (let at = 0; at < count; at++) this.sound(0)
  }

  say(vowel: Vowel, seconds: number, pitch: number) {
    const count = Math.round(seconds * this.rate)
    this.pitch ||= pitch
    for (let at = 0; at < count; at++) {
      if (at % STEP === 0) this.shape(RESONANCES[vowel])
      this.pitch += (pitch - this.pitch) / (0.03 * this.rate)
      // Syllables of one word hang together.
      this.sound(0.35 + 0.65 * Math.sin((Math.PI * (at + 0.5)) / count) ** 0.7)
    }
  }

  private shape(wanted: number[]) {
    const share = 1 - Math.exp(-STEP / (GLIDE * this.rate))
    this.tubes.forEach((tube, index) => {
      this.mouth[index] += (wanted[index] - this.mouth[index]) * share
      const radius = Math.exp((-Math.PI * WIDTHS[index]) / this.rate)
      tube.near = 2 * radius * Math.cos((2 * Math.PI * this.mouth[index]) / this.rate)
      tube.far = -radius * radius
      tube.gain = 1 - tube.near - tube.far
    })
  }

  /** One sample, as loud as is wanted, though never at once. */
  private sound(wanted: number) {
    this.loudness += (wanted - this.loudness) / (0.012 * this.rate)
    this.phase = (this.phase + this.pitch / this.rate) % 1
    // The flow of air swells slowly and is cut off at once; this is how it changes.
    const open = this.phase / 0.65
    let value = open < 1 ? open * (2 - 3 * open) * this.loudness : 0
    for (const tube of this.tubes) {
      value = tube.gain * value + tube.near * tube.last + tube.far * tube.before
      tube.before = tube.last
      tube.last = value
    }
    // Close to the ear, not behind a wall.
    this.made.push(value - 0.75 * this.before)
    this.before = value
  }
}
