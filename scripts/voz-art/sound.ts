/** Plays a tune on strings and skins that are worked out one vibration at a time, and packs it. */
import {readFile} from 'node:fs/promises'
import {createServer} from 'node:http'
import type {AddressInfo} from 'node:net'
import {fileURLToPath} from 'node:url'
import type {Page} from 'playwright-core'
import type {Tune} from './tunes'

/**
 * Resolved from this module's own place, so the working directory does not matter.
 */
const bundle = (path: string) =>
  fileURLToPath(new URL(`../../node_modules/${path}`, import.meta.url))

/** Only a page with an address may encode. */
export async function openSoundStudio(page: Page) {
  // Port 0 lets the system choose a free one, which is read back below. Browsers offer their audio
  // encoders only to secure pages, and localhost counts as one.
  const server = createServer((_, reply) => {
    reply.setHeader('content-type', 'text/html')
    reply.end('<!doctype html>')
  }).listen(0)
  await page.goto(`http://localhost:${(server.address() as AddressInfo).port}/`)
  // The functions below travel to the page as text, and that text may call a `__name` helper that
  // the page lacks. This one hands the function back unchanged. It has to follow `goto`, since
  // loading a page clears its globals.
  await page.evaluate('globalThis.__name = f => f')
  for (const path of [
    'mediabunny/dist/bundles/mediabunny.cjs',
    '@mediabunny/aac-encoder/dist/bundles/mediabunny-aac-encoder.js',
  ]) {
    await page.addScriptTag({content: await readFile(bundle(path), 'utf8')})
  }
  return {
    /** What is heard at each side of the room. */
    play: (tune: Tune) => page.evaluate(play, tune),
    pack: (sides: Float32Array[], bitrate: number) => page.evaluate(pack, {sides, bitrate}),
    unpack: (bytes: Uint8Array) => page.evaluate(unpack, bytes),
    // The server keeps the process alive until this is called. The page stays open and belongs to
    // the caller.
    close: () => server.close(),
  }
}

export const RATE = 44_100

/** Loud moments give way a little, as tape does; what is quiet comes nearer. */
export function press(sides: Float32Array[]) {
  // One peak for all sides, so that the balance between them holds. Complete silence would divide
  // zero by zero.
  let peak = 0
  for (const side of sides) for (const value of side) peak = Math.max(peak, Math.abs(value))
  // The fade lasts 0.7 seconds, or a third of the sound if that is shorter.
  const end = Math.min(0.7 * RATE, sides[0].length / 3)
  return sides.map(side =>
    side.map((value, i) => {
      // Half the peak comes out at 0.64 of the new peak, and a tenth at 0.14.
      const pressed = Math.tanh((1.2 * value) / peak) / Math.tanh(1.2)
      return 0.8 * pressed * Math.min(1, (side.length - i) / end)
    }),
  )
}

interface Loaded {
  Mediabunny: typeof import('mediabunny')
  MediabunnyAacEncoder: typeof import('@mediabunny/aac-encoder')
}

/** Runs in the page. */
async function play({seconds, notes, beats, room, byFinger}: Tune) {
  // Nothing outside the function reaches the page, so the rate is repeated here and must equal the
  // module's RATE.
  const RATE = 44_100
  const OPEN = 146.83
  // A fixed seed makes each run of a tune draw the same numbers. One more call to `chance`
  // anywhere shifts all that follow.
  let seed = 7
  const chance = () => {
    // The product stays below 2 ** 53, so it is exact; a much larger factor would lose its low
    // digits.
    seed = (seed * 1_664_525 + 1_013_904_223) >>> 0
    return seed / 2 ** 31 - 1
  }
  const studio = new OfflineAudioContext(2, RATE * seconds, RATE)
  const buffer = (length: number, fill: (data: Float32Array) => void) => {
    const made = studio.createBuffer(1, Math.ceil(length * RATE), RATE)
    fill(made.getChannelData(0))
    return made
  }

  /** A plucked string: a burst that runs round and round, a little duller each time. */
  const string = (hz: number, force: number, ring: number) =>
    buffer(Math.min(ring + 0.12, 3.2), data => {
      // One round of the loop is one period. The half sample makes up for the delay of the
      // averaging below. 146.83 Hz gives 299.85 samples: 299 in the loop, and `bend` delays by the
      // remaining 0.85. Without it, high notes would be audibly out of tune.
      const period = RATE / hz - 0.5
      const whole = Math.floor(period)
      const rest = period - whole
      const bend = (1 - rest) / (1 + rest)
      const loop = new Float32Array(whole)
      let soft = 0
      const edge = 0.22 + 0.5 * force
      for (let i = 0; i < loop.length; i++) {
        // A harder stroke lets more treble into the burst.
        soft += edge * (chance() - soft)
        loop[i] = soft
      }
      // Plucked near the bridge: some overtones are missing.
      const pick = Math.max(1, Math.round(whole * 0.13))
      const plucked = loop.map((value, i) => {
        if (!byFinger) return value - 0.9 * loop[(i + loop.length - pick) % loop.length]
        // A finger draws the string to a corner and lets go: the tone itself is stronger than its overtones.
        const at = i / whole
        // The string as a triangle with its corner at 0.21, and the slope of that triangle. Both
        // average zero over the loop, so no constant offset keeps circling.
        const corner = 0.21
        const drawn = at < corner ? at / corner : (1 - at) / (1 - corner)
        const flung = at < corner ? 1 - corner : -corner
        const edgy = 0.4 + 0.5 * force
        return (1 - edgy) * (drawn - 0.5) + edgy * flung + 0.08 * value
      })
      const bright = 0.5 + 0.08 * (1 - force)
      // Loss per round, set so that it alone halves the tone after 0.15 + 0.13 * ring seconds,
      // whatever the pitch.
      const loss = 0.5 ** (1 / (hz * (0.15 + ring * 0.13)))
      let last = 0
      let before = 0
      let out = 0
      const stop = Math.floor(ring * RATE)
      for (let i = 0; i < data.length; i++) {
        const at = i % plucked.length
        const value = plucked[at]
        const dull = loss * (bright * value + (1 - bright) * last)
        last = value
        // An all-pass step: it needs the former `out` and the former `dull`, so `before` may
        // change only afterwards.
        out = bend * (dull - out) + before
        before = dull
        plucked[at] = out
        // After `ring` seconds a hand damps the string. The extra 0.12 seconds of buffer let it
        // die away instead of breaking off.
        const hand = i < stop ? 1 : Math.exp((stop - i) / (0.022 * RATE))
        data[i] = value * hand
      }
    })

  const skin = (hit: 'deep' | 'edge' | 'clap', force: number) =>
    buffer(hit === 'deep' ? 1.1 : 0.35, data => {
      const deep = hit === 'deep'
      // The small speakers of phones give back little below 200 Hz: the higher tones carry the drum.
      const base = deep ? 84 : 212
      // Each row holds the pitch as a multiple of `base`, the loudness and the speed of fading.
      const tones = deep
        ? [
            [1, 1, 7.4],
            [1.59, 0.52, 10],
            [2.14, 0.4, 13],
            [2.92, 0.34, 17],
            [4.15, 0.2, 26],
          ]
        : [
            [1, 0.5, 26],
            [1.59, 0.6, 30],
            [2.3, 0.5, 38],
            [3.4, 0.36, 48],
          ]
      let soft = 0
      let thin = 0
      const phases = tones.map(() => 0)
      for (let i = 0; i < data.length; i++) {
        const t = i / RATE
        let sum = 0
        if (hit !== 'clap') {
          // The skin is tighter while it swings far.
          const pull = 1 + (deep ? 0.5 : 0.12) * force * Math.exp(-t * 34)
          tones.forEach(([ratio, loud, fade], k) => {
            // The phase is summed step by step because the pitch falls; multiplying the time by a
            // changing pitch would bend it wrongly.
            phases[k] += (2 * Math.PI * base * ratio * pull) / RATE
            sum += loud * Math.sin(phases[k]) * Math.exp(-t * fade)
          })
        }
        const noise = chance()
        soft += (deep ? 0.16 : 0.42) * (noise - soft)
        // `thin` follows more slowly, so `soft - thin` leaves a band of noise without its lowest
        // part.
        thin += 0.09 * (soft - thin)
        if (hit === 'clap') {
          // Several hands, never quite together.
          const hands = [0, 0.011, 0.019, 0.031].reduce(
            (all, late) => all + (t > late ? Math.exp(-(t - late) * (late > 0.03 ? 42 : 190)) : 0),
            0,
          )
          sum = (soft - thin) * hands * 0.8
        } else {
          sum += (soft - thin) * Math.exp(-t * (deep ? 55 : 75)) * (deep ? 2 : 0.9)
        }
        // tanh keeps the sum within 1, and the first 30 samples rise from zero to avoid a click.
        data[i] = Math.tanh(sum * (0.7 + 0.5 * force)) * Math.min(1, i / 30)
      }
    })

  const echo = studio.createConvolver()
  const walls = studio.createBuffer(2, RATE * 1.3, RATE)
  // Each side gets its own noise, which makes the echo wide. It starts after 12 milliseconds and
  // grows duller as it fades.
  for (const side of [0, 1]) {
    const data = walls.getChannelData(side)
    let soft = 0
    for (let i = 0; i < data.length; i++) {
      const t = i / RATE
      soft += (0.5 * Math.exp(-t * 2.4) + 0.05) * (chance() - soft)
      data[i] = t < 0.012 ? 0 : soft * Math.exp(-t * 5.4)
    }
  }
  // Set only once the walls are filled, as the convolver takes in the samples at this moment.
  echo.buffer = walls
  const dry = studio.createGain()
  const wet = studio.createGain()
  wet.gain.value = room
  dry.connect(echo).connect(wet)
  dry.connect(studio.destination)
  wet.connect(studio.destination)

  /** The lute's small body of wood and skin sings at some pitches and swallows others. */
  const body = studio.createBiquadFilter()
  body.type = 'highpass'
  body.frequency.value = 62
  const colours = [
    ['peaking', 205, 5, 1.6],
    ['peaking', 430, 4.5, 2.2],
    ['peaking', 1150, 3, 1.4],
    ['peaking', 2700, 3.5, 1],
    ['highshelf', 6200, -9, 0.7],
  ] as const
  const sung = colours.reduce<AudioNode>((from, [type, hz, gain, q]) => {
    const filter = studio.createBiquadFilter()
    filter.type = type
    filter.frequency.value = hz
    filter.gain.value = gain
    filter.Q.value = q
    return from.connect(filter)
  }, body)
  // Strings enter at `body` and are coloured; drums and claps go straight to `dry`. Both reach the
  // echo.
  sung.connect(dry)

  const sound = (from: AudioBuffer, at: number, loud: number, side: number, to: AudioNode) => {
    const source = studio.createBufferSource()
    const gain = studio.createGain()
    const place = studio.createStereoPanner()
    source.buffer = from
    gain.gain.value = loud
    place.pan.value = side
    source.connect(gain).connect(place).connect(to)
    source.start(Math.max(0, at))
  }
  for (const {at, pitch, force, ring = 1} of notes) {
    // `pitch` counts semitones above OPEN: 12 gives 293.66 Hz.
    const hz = OPEN * 2 ** (pitch / 12)
    // Two strings to a note, tuned by ear; no hand plays quite in time. A finger hardly moves the second.
    const late = 0.004 + 0.004 * chance()
    // The two strings lie about 0.4 Hz apart at pitch 0, a slow beating.
    sound(string(hz * 0.9988, force, ring), at + late, 0.5 * force, -0.22, body)
    sound(
      string(hz * 1.0014, force, ring),
      at + late + 0.004,
      (byFinger ? 0.1 : 0.46) * force,
      0.08,
      body,
    )
    // The plectrum knocks on the skin.
    sound(skin('edge', 0.3), at + late, 0.05 * force, -0.1, body)
  }
  for (const {at, hit, force} of beats) {
    const [loud, side] = {deep: [0.66, 0.05], edge: [0.3, 0.24], clap: [0.55, -0.12]}[hit]
    sound(skin(hit, force), at + 0.003 * chance() + 0.004, loud * force, side, dry)
  }

  const made = await studio.startRendering()
  return [made.getChannelData(0), made.getChannelData(1)]
}

/** Runs in the page. */
async function pack({sides, bitrate}: {sides: Float32Array[]; bitrate: number}) {
  const {Mediabunny, MediabunnyAacEncoder} = globalThis as unknown as Loaded
  // The added encoder is registered only where the browser has none for AAC.
  if (!(await Mediabunny.canEncodeAudio('aac'))) MediabunnyAacEncoder.registerAacEncoder()
  const output = new Mediabunny.Output({
    format: new Mediabunny.Mp4OutputFormat({fastStart: 'in-memory'}),
    target: new Mediabunny.BufferTarget(),
  })
  const track = new Mediabunny.AudioBufferSource({codec: 'aac', bitrate})
  // The track must be added before `start`, and the target has no buffer until `finalize` is done.
  output.addAudioTrack(track)
  await output.start()
  const sound = new AudioBuffer({
    numberOfChannels: sides.length,
    length: sides[0].length,
    sampleRate: 44_100,
  })
  for (const [i, side] of sides.entries()) sound.copyToChannel(new Float32Array(side), i)
  await track.add(sound)
  await output.finalize()
  return new Uint8Array(output.target.buffer!)
}

/** Runs in the page. */
async function unpack(bytes: Uint8Array) {
  const studio = new OfflineAudioContext(1, 1, 44_100)
  // Decoding takes the buffer away from its owner, so a copy is handed over and `bytes` stays
  // usable. The context's rate sets the rate of the result, of which only the first channel is
  // returned.
  const sound = await studio.decodeAudioData(new Uint8Array(bytes).buffer)
  return sound.getChannelData(0)
}
