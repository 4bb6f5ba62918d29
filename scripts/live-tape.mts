/**
 * Makes the tape of the sandbox's live shows, `sandbox/live/tape.json`: drawn hosts who move, blink and
 * talk over a quiet tune for eight seconds, as the packets that the media server sends round and round.
 */
import {writeFile} from 'node:fs/promises'
import {createServer} from 'node:http'
import type {AddressInfo} from 'node:net'
import {chromium} from 'playwright-core'
import {CODECS} from '../sandbox/live/capabilities'
import {TAPE_SECONDS} from '../sandbox/live/tape'
import {drawBust, drawPicture} from '../sandbox/pictures/draw'
import {findChromium} from '../scripts/chromium.mjs'

const WIDTH = 360
const HEIGHT = 640
/**
 * The key picks the bust and becomes the host's name on the tape; the value is the scene drawn
 * behind.
 */
const SCENES = {khadija: 'garden noon khadija', salma: 'kitchen salma'}
/** What goes into one packet beside its headers. */
const PACKET = 1100
/** The first byte of a VP8 packet: a picture begins, or goes on. */
const BEGINS = 0x10
const GOES_ON = 0

/**
 * The time counts in the track's own clock, 90 kHz for pictures and 48 kHz for sound. ends is 1 on
 * the last packet of a picture and 0 otherwise, for sound throughout. The payload is base 64.
 */
type Packet = [time: number, ends: number, payload: string]

const server = createServer((_, reply) => {
  reply.setHeader('content-type', 'text/html')
  reply.end('<!doctype html>')
}).listen(0)
const browser = await chromium.launch({executablePath: findChromium(), args: ['--no-sandbox']})
const page = await browser.newPage()
// Only a page with an address may encode.
await page.goto(`http://localhost:${(server.address() as AddressInfo).port}/`)

const audio = (await page.evaluate(play))
  // The encoder runs a little over the end.
  .filter(([time]) => time < TAPE_SECONDS * CODECS.audio.clockRate)
  .map(([time, data]): Packet => [time, 0, data])
const video: Record<string, Packet[]> = {}
for (const [host, scene] of Object.entries(SCENES)) {
  const wall = Buffer.from(await drawPicture({name: scene, width: WIDTH, height: HEIGHT} as never))
  const person = Buffer.from(await drawBust(host, WIDTH))
  const pictures = {wall: wall.toString('base64'), person: person.toString('base64')}
  // Like play, film is sent over as text and can't see this module's constants. That is why both
  // have a SECONDS of their own, which must agree with the tape's length.
  const frames = await page.evaluate(film, {...pictures, width: WIDTH, height: HEIGHT})
  video[host] = frames.flatMap(([time, data]) => packed(time, Buffer.from(data, 'base64')))
}
await browser.close()
server.close()
const file = new URL('../sandbox/live/tape.json', import.meta.url)
await writeFile(file, `${JSON.stringify({audio, video})}\n`)

/**
 * Cuts one encoded picture into packets that share its time. 2,500 bytes make three, of 1,100,
 * 1,100 and 300, each with one byte in front: the first says that a picture begins, and the third
 * has ends 1.
 */
function packed(time: number, frame: Buffer): Packet[] {
  const count = Math.ceil(frame.length / PACKET)
  return Array.from({length: count}, (_, at) => {
    const part = frame.subarray(at * PACKET, (at + 1) * PACKET)
    const payload = Buffer.concat([Buffer.of(at ? GOES_ON : BEGINS), part]).toString('base64')
    return [time, at === count - 1 ? 1 : 0, payload]
  })
}

/** Runs in the page: the pictures, each with its time in steps of 90 kHz. */
async function film({wall, person, width, height}: Record<'wall' | 'person', string> & Size) {
  const SECONDS = 8
  const RATE = 20
  const back = new Image()
  const front = new Image()
  back.src = `data:image/jpeg;base64,${wall}`
  front.src = `data:image/png;base64,${person}`
  await Promise.all([back.decode(), front.decode()])
  const canvas = new OffscreenCanvas(width, height)
  const pen = canvas.getContext('2d', {willReadFrequently: true})!
  const frames: [number, string][] = []
  const encoder = new VideoEncoder({
    output(chunk) {
      const bytes = new Uint8Array(chunk.byteLength)
      chunk.copyTo(bytes)
      // From microseconds to 90 kHz: the second picture, at 50,000, gets 4,500.
      frames.push([Math.round(chunk.timestamp * 0.09), btoa(String.fromCharCode(...bytes))])
    },
    error(error) {
      throw error
    },
  })
  encoder.configure({codec: 'vp8', width, height, bitrate: 85_000, framerate: RATE})

  // One full turn over the tape. The movements below use whole multiples of it, so the host is
  // back in the first pose when the tape starts again.
  const turn = (Math.PI * 2) / SECONDS
  const size = width * 0.96
  const foot = height * 0.74
  const one = (size * 1.14) / 1000
  let skin: string | undefined
  let clothes: string | undefined
  for (let frame = 0; frame < SECONDS * RATE; frame++) {
    const now = frame / RATE
    // The moves of the last picture would otherwise add up, and the wall would be drawn askew.
    pen.resetTransform()
    pen.drawImage(back, 0, 0, width, height)
    const lean = 0.035 * Math.sin(now * turn) + 0.015 * Math.sin(now * turn * 3)
    pen.translate(width / 2 + 8 * Math.sin(now * turn), foot + 4 * Math.sin(now * turn * 4))
    pen.rotate(lean)
    pen.drawImage(front, -size / 2, -size, size, size)
    // From here on as the face was drawn: 1000 wide, from its middle.
    pen.translate(0, -size / 2)
    pen.scale(one, one)
    pen.translate(-500, -500)
    // Taken once, from the first picture and before a mouth or an eyelid is painted, then kept for
    // all the others.
    skin ??= colourAt(500, 440)
    clothes ??= colourAt(300, 925)
    pen.fillStyle = clothes
    // The bust ends at about 474 of the 640 lines. This starts slightly above that edge, at 470,
    // and reaches past the bottom, so that the clothes go on and the host does not hang in the
    // air.
    pen.fillRect(150, 930, 700, 600)
    // The first factor gives two spells of talk with silence between them, the second opens and
    // shuts the mouth quickly within them. Below 0.12 the mouth stays as it was drawn.
    const talks = Math.max(0, Math.sin(now * turn * 2 + 0.6)) * Math.abs(Math.sin(now * turn * 13))
    if (talks > 0.12) {
      pen.beginPath()
      // An end angle of 7 is more than a full turn, so the ellipse is closed.
      pen.ellipse(500, 622, 50, 10 + 30 * talks, 0, 0, 7)
      pen.fillStyle = '#7c2f2c'
      pen.fill()
    }
    pen.fillStyle = skin
    const blinks = [1.3, 4.1, 6.7].some(at => now >= at && now < at + 0.16)
    // A shut eye is a patch of skin over the drawn one, with an arc for the lashes. Each blink
    // lasts 0.16 seconds, some three or four pictures.
    for (const x of blinks ? [412, 588] : []) {
      pen.beginPath()
      pen.ellipse(x, 470, 23, 26, 0, 0, 7)
      pen.fill()
      pen.beginPath()
      pen.ellipse(x, 468, 20, 8, 0, 0.2, 2.9)
      pen.lineWidth = 7
      pen.strokeStyle = '#2b1d22'
      pen.stroke()
    }
    const picture = new VideoFrame(canvas, {timestamp: now * 1_000_000})
    // A key frame is asked for at the start alone; the pictures after it build on those before, so
    // they must be kept in order.
    encoder.encode(picture, {keyFrame: frame === 0})
    // A frame holds memory outside the reach of the garbage collector until it is closed.
    picture.close()
  }
  // The encoder hands over its chunks later, so frames is complete only after this.
  await encoder.flush()
  return frames

  // Takes a point in the face's own measure. getImageData ignores the pen's moves, so the point is
  // carried over to the canvas by hand, and the moves must be in place before the call.
  function colourAt(...[left, top]: [x: number, y: number]) {
    const {x, y} = pen.getTransform().transformPoint({x: left, y: top})
    const [red, green, blue] = pen.getImageData(x, y, 1, 1).data
    return `rgb(${red} ${green} ${blue})`
  }
}

interface Size {
  width: number
  height: number
}

/** Runs in the page: the tune, each packet with its time in steps of 48 kHz. */
async function play() {
  const SECONDS = 8
  const RATE = 48_000
  // 20 milliseconds at 48 kHz, a frame length that Opus knows. The eight seconds divide into 400
  // such parts with nothing left over.
  const PART = 960
  const studio = new OfflineAudioContext(2, RATE * SECONDS, RATE)
  const scale = [0, 3, 5, 7, 10]
  for (let beat = 0; beat < SECONDS * 2; beat++) {
    const tone = studio.createOscillator()
    const fade = studio.createGain()
    const start = beat / 2
    // The last tone starts at 7.5 and is held to 8 seconds, so it has faded out when the tape
    // begins again.
    const end = Math.min(beat / 2 + 0.9, SECONDS)
    tone.type = 'triangle'
    tone.frequency.value = 196 * 2 ** (scale[(beat * beat + beat) % scale.length]! / 12)
    // An exponential ramp can't start from zero, hence the very small value.
    fade.gain.setValueAtTime(0.0001, start)
    fade.gain.exponentialRampToValueAtTime(0.12, start + 0.02)
    fade.gain.exponentialRampToValueAtTime(0.0001, end)
    tone.connect(fade).connect(studio.destination)
    tone.start(start)
    tone.stop(end)
  }
  const tune = await studio.startRendering()
  const packets: [number, string][] = []
  const encoder = new AudioEncoder({
    output(chunk) {
      const bytes = new Uint8Array(chunk.byteLength)
      chunk.copyTo(bytes)
      packets.push([Math.round(chunk.timestamp * 0.048), btoa(String.fromCharCode(...bytes))])
    },
    error(error) {
      throw error
    },
  })
  encoder.configure({codec: 'opus', sampleRate: RATE, numberOfChannels: 2, bitrate: 20_000})
  for (let at = 0; at < tune.length; at += PART) {
    const data = new Float32Array(PART * 2)
    for (const channel of [0, 1]) {
      // Planar sound wants one channel after the other: the left fills the first 960 places, the
      // right the next 960.
      data.set(tune.getChannelData(channel).subarray(at, at + PART), channel * PART)
    }
    const part = {format: 'f32-planar', sampleRate: RATE, numberOfChannels: 2} as const
    const timestamp = (at / RATE) * 1_000_000
    encoder.encode(new AudioData({...part, timestamp, numberOfFrames: PART, data}))
  }
  await encoder.flush()
  return packets
}
