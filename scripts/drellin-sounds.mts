/**
 * Makes the sounds of the game of pillars, from a seed and without a package: thirteen loops of four bars that
 * are held to one beat, a scale of tones in two colours, and eight effects.
 */
import {mkdirSync, writeFileSync} from 'node:fs'
import {mulberry32} from '../src/lib/drellin/seeds'

/**
 * Lengths and places are counted in samples. A beat is 11,025 of them, half a second, so a loop of
 * 176,400 holds 16 beats: four bars of four.
 */
const RATE = 22_050
const LOOP = 8 * RATE
const BEAT = RATE / 2
const OUT = new URL('../assets/drellin/', import.meta.url)

type Wave = (phase: number) => number

const TURN = 2 * Math.PI
/** A minor scale of five notes on D. */
const SCALE = [0, 3, 5, 7, 10]
/**
 * A step may lie past either end of the scale, as floor moves it over by whole octaves. Step 7
 * gives turns 1 and the note at index 2, which is 5 semitones, so 146.83 * 2 ** (1 + 5/12) is
 * about 392 Hz.
 */
const hz = (step: number, octave = 0) => {
  const turns = Math.floor(step / SCALE.length)
  const note = SCALE[step - turns * SCALE.length]
  return 146.83 * 2 ** (octave + turns + note / 12)
}

/**
 * The waves take a phase in radians. Their sums can go over 1, which does no harm because save
 * scales the whole tape by its peak.
 */
const soft: Wave = phase =>
  Math.sin(phase) + 0.35 * Math.sin(2 * phase) + 0.12 * Math.sin(3 * phase)
/**
 * The top partial is not at a whole multiple, so this wave does not repeat after one turn. Its
 * phase has to run on and must not be wrapped at 2π.
 */
const glass: Wave = phase =>
  Math.sin(phase) + 0.5 * Math.sin(3 * phase) + 0.25 * Math.sin(5.02 * phase)
const reed: Wave = phase =>
  Math.sin(phase) +
  0.5 * Math.sin(2 * phase) +
  0.33 * Math.sin(3 * phase) +
  0.2 * Math.sin(4 * phase)

/** A sound that is put together note by note. What runs over the end of a loop begins again in front. */
class Tape {
  readonly data: Float64Array

  constructor(
    length: number,
    private readonly loops = false,
  ) {
    // Seconds times RATE can fall a hair short of a whole number, and without rounding the array
    // would lose a sample.
    this.data = new Float64Array(Math.round(length))
  }

  private add(at: number, value: number) {
    const {length} = this.data
    // The remainder is taken twice because % keeps the sign of a negative place: -5512 in a loop
    // of 176,400 lands on 170,888. On a tape that does not loop, samples outside it are dropped.
    if (this.loops) this.data[((at % length) + length) % length] += value
    else if (at >= 0 && at < length) this.data[at] += value
  }

  note(at: number, frequency: number, seconds: number, gain: number, wave = soft, attack = 0.004) {
    const count = Math.round(seconds * RATE)
    for (let i = 0; i < count; i++) {
      const t = i / RATE
      // The decay has come down to exp(-5), about 0.007, at the end. The second factor takes the
      // last 200 samples to zero in a straight line, so that the note stops without a click.
      const fade = Math.exp((-5 * t) / seconds) * Math.min(1, (count - i) / 200)
      const rise = Math.min(1, t / attack)
      this.add(Math.round(at) + i, gain * rise * fade * wave(TURN * frequency * t))
    }
  }

  /** It swells and goes, without a sharp edge. */
  pad(at: number, frequency: number, seconds: number, gain: number, wave = soft) {
    const count = Math.round(seconds * RATE)
    for (let i = 0; i < count; i++) {
      const t = i / RATE
      const swell = Math.sin((Math.PI * i) / count) ** 1.3
      // This scales the whole phase and not just the frequency, so the pitch swings wider the
      // longer the pad lasts. The second voice below lies 0.4 % higher without the waver, and the
      // two beat slowly against each other.
      const waver = 1 + 0.004 * Math.sin(TURN * 4.6 * t)
      this.add(
        Math.round(at) + i,
        gain *
          swell *
          (wave(TURN * frequency * waver * t) + 0.6 * wave(TURN * frequency * 1.004 * t)),
      )
    }
  }

  drum(at: number, from: number, to: number, seconds: number, gain: number) {
    const count = Math.round(seconds * RATE)
    let phase = 0
    for (let i = 0; i < count; i++) {
      const p = i / count
      // The pitch changes with every sample, so the phase is summed up; frequency times time would
      // bend it wrongly. From 130 to 52 Hz it has already dropped to about 57 Hz halfway, since
      // (1/2) ** 4 is 1/16.
      phase += (TURN * (to + (from - to) * (1 - p) ** 4)) / RATE
      this.add(Math.round(at) + i, gain * (1 - p) ** 2 * Math.sin(phase))
    }
  }

  noise(at: number, seconds: number, gain: number, dull: number, seed: number, swells = false) {
    const random = mulberry32(seed)
    const count = Math.round(seconds * RATE)
    let held = 0
    let before = 0
    for (let i = 0; i < count; i++) {
      const p = i / count
      // held follows the random values, the closer the nearer dull is to 1, so a higher number
      // sounds brighter. before follows held slowly, and taking it away removes the low rumble.
      held += (random() * 2 - 1 - held) * dull
      const high = held - before
      before += (held - before) * 0.1
      const shape = swells ? Math.sin(Math.PI * p) ** 2 : (1 - p) ** 3
      this.add(Math.round(at) + i, gain * shape * high)
    }
  }

  /**
   * Scales the loudest sample to loudness * 32,000, so the gains within one tape count only
   * against each other. 16 bits end at 32,767: a loudness much above 1 would make writeInt16LE
   * throw. A silent tape has peak 0 and is divided by 1.
   */
  save(name: string, loudness: number) {
    let peak = 0
    for (const value of this.data) peak = Math.max(peak, Math.abs(value))
    const bytes = Buffer.alloc(44 + 2 * this.data.length)
    bytes.write('RIFF', 0)
    // The header is 44 bytes, and this size leaves out the first 8 of them, hence 36 and the
    // samples. The fields after it say: plain PCM, one channel, 2 bytes a sample.
    bytes.writeUInt32LE(36 + 2 * this.data.length, 4)
    bytes.write('WAVEfmt ', 8)
    bytes.writeUInt32LE(16, 16)
    bytes.writeUInt16LE(1, 20)
    bytes.writeUInt16LE(1, 22)
    bytes.writeUInt32LE(RATE, 24)
    bytes.writeUInt32LE(2 * RATE, 28)
    bytes.writeUInt16LE(2, 32)
    bytes.writeUInt16LE(16, 34)
    bytes.write('data', 36)
    bytes.writeUInt32LE(2 * this.data.length, 40)
    this.data.forEach((value, i) => {
      bytes.writeInt16LE(Math.round((value / (peak || 1)) * loudness * 32_000), 44 + 2 * i)
    })
    writeFileSync(new URL(`${name}.wav`, OUT), bytes)
  }
}

mkdirSync(OUT, {recursive: true})
const loop = () => new Tape(LOOP, true)
/** The steps of the scale on which the four bars stand. */
const ROOTS = [0, 3, 1, 2]
/**
 * Hands over the start of each bar in samples, 0, 44,100, 88,200 and 132,300, with its root, so
 * that every loop built on it changes harmony at the same places.
 */
const bars = (each: (bar: number, at: number, root: number) => void) => {
  for (const [bar, root] of ROOTS.entries()) each(bar, bar * 4 * BEAT, root)
}

// Only the beat has sharp edges: the others may run a little beside it.
const beat = loop()
bars((bar, at) => {
  for (const step of [0, 1.5, 2.5]) beat.drum(at + step * BEAT, 130, 52, 0.28, 1)
  for (const step of [1, 3]) beat.noise(at + step * BEAT, 0.09, 0.9, 0.6, 11 + bar)
  // Eight short ticks, one each half beat, louder off the beat. Their seeds depend on the step
  // alone, so they are the same in each bar, while the two hits above differ from bar to bar.
  for (let step = 0; step < 8; step++) {
    beat.noise(at + (step * BEAT) / 2, 0.035, step % 2 ? 0.32 : 0.2, 0.9, 31 + step)
  }
})
beat.save('beat', 0.62)

for (const [name, octave] of [
  ['bass', -1],
  ['bassUp', -1],
] as const) {
  const bass = loop()
  const steps = name === 'bass' ? [0, 1.5, 2.5] : [0, 0.5, 1.5, 2, 2.5, 3.5]
  bars((_, at, root) => {
    for (const step of steps) {
      const up = name === 'bassUp' && step === 2.5 ? 1 : 0
      bass.note(at + step * BEAT, hz(root, octave + up), 0.7, 1, soft, 0.02)
    }
  })
  bass.save(name, 0.5)
}

for (const [name, octave, gain] of [
  ['full', 0, 1],
  ['fullUp', 1, 1],
] as const) {
  const full = loop()
  bars((_, at, root) => {
    // A pad lasts 2.6 seconds and a bar 2, so neighbours overlap. Each begins half a beat early to
    // have swelled by the time the bar starts; the first one therefore begins at the end of the
    // loop.
    for (const step of [0, 2, 4]) full.pad(at - BEAT / 2, hz(root + step, octave), 2.6, gain, soft)
  })
  full.save(name, 0.3)
}

const choir = loop()
bars((_, at, root) => {
  for (const [step, octave] of [
    [0, 1],
    [2, 1],
    [4, 1],
    [0, 2],
  ]) {
    choir.pad(at - BEAT / 2, hz(root + step, octave), 2.7, 1, reed)
  }
})
choir.save('choir', 0.34)

/**
 * Sixteen steps of the scale, one for each beat of the loop.
 */
const TUNE = [0, 2, 3, 2, 4, 3, 2, 0, 5, 4, 3, 2, 3, 2, 1, 0]
for (const [name, octave] of [
  ['melody', 1],
  ['melodyUp', 2],
] as const) {
  const melody = loop()
  for (const [i, step] of TUNE.entries()) {
    melody.note(i * BEAT, hz(step, octave), 0.95, 1, glass, 0.03)
    if (octave === 2) melody.note((i + 0.5) * BEAT, hz(step + 2, octave), 0.5, 0.5, glass, 0.03)
  }
  melody.save(name, 0.3)
}

for (let tier = 0; tier < 5; tier++) {
  const mix = loop()
  // A fixed seed gives the same tune on each run. Each note draws twice, first its step and then
  // its gain, so another draw in between would change everything after it.
  const random = mulberry32(900 + tier)
  const every = tier < 2 ? 1 : 0.5
  bars((_, at, root) => {
    for (let step = 0; step < 4; step += every) {
      const note = root + Math.floor(random() * (4 + tier))
      mix.note(at + step * BEAT, hz(note, tier > 2 ? 1 : 0), 1.1, 0.6 + 0.4 * random(), soft, 0.02)
    }
  })
  mix.save(`mix${tier}`, 0.34 + 0.03 * tier)
}

// The tones climb the scale by one step each, from 0 to 11, and pass the octave at 5 and 10.
for (let i = 0; i < 12; i++) {
  for (const [set, wave, seconds] of [
    ['a', soft, 0.9],
    ['b', glass, 1.2],
  ] as const) {
    const tone = new Tape(seconds * RATE)
    tone.note(0, hz(i, 1), seconds, 1, wave)
    tone.note(0, hz(i, 2), seconds * 0.6, 0.35, wave)
    if (set === 'b') tone.note(0.06 * RATE, hz(i + 2, 2), seconds * 0.6, 0.25, wave)
    tone.save(`tone_${set}${i}`, 0.75)
  }
}

const effect = (name: string, seconds: number, loudness: number, make: (tape: Tape) => void) => {
  // This tape does not loop, so seconds has to leave room for the last note. In bank it starts at
  // 0.28 and ends at 1.18 of 1.5 seconds.
  const tape = new Tape(seconds * RATE)
  make(tape)
  tape.save(name, loudness)
}
const run = (tape: Tape, steps: readonly number[], every: number, octave: number, wave = glass) => {
  for (const [i, step] of steps.entries())
    tape.note(i * every * RATE, hz(step, octave), 0.9, 0.7, wave)
}

effect('bank', 1.5, 0.8, tape => run(tape, [0, 2, 4, 5, 7], 0.07, 1))
effect('checkpoint', 1.8, 0.8, tape => {
  for (const step of [0, 2, 4, 5]) tape.note(0, hz(step, 1), 1.8, 0.6, glass)
  tape.drum(0, 140, 50, 0.5, 1)
})
effect('jackpot', 1.7, 0.85, tape => {
  run(tape, [0, 2, 4, 5, 7, 9, 10], 0.05, 2)
  tape.noise(0.3 * RATE, 1, 0.25, 0.9, 5)
})
effect('miss', 1.2, 0.8, tape => {
  tape.drum(0, 210, 38, 1.1, 1)
  tape.noise(0, 0.5, 0.5, 0.25, 6)
})
// 196 Hz is step 2 of the scale; the other tone is about a semitone above it and belongs to no
// step, which makes the pair rub.
effect('offkey', 0.5, 0.6, tape => {
  tape.note(0, 196, 0.5, 1, reed)
  tape.note(0, 207.6, 0.5, 0.9, reed)
})
effect('revive', 1.6, 0.75, tape => {
  // The swell is at its loudest halfway, at 0.45 seconds, just where the first note comes in.
  tape.noise(0, 0.9, 0.8, 0.3, 7, true)
  tape.note(0.45 * RATE, hz(0, 1), 1.1, 0.7, glass)
  tape.note(0.6 * RATE, hz(5, 1), 1, 0.6, glass)
})
effect('ride', 1, 0.8, tape => {
  tape.noise(0, 0.7, 0.9, 0.5, 8, true)
  run(tape, [0, 5], 0.12, 0, reed)
})
effect('tierup', 1.4, 0.8, tape => run(tape, [0, 3, 5, 8], 0.06, 1))
