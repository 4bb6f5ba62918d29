/**
 * Makes the videos of the sandbox's posts, in sandbox/films/: the camera glides over the drawn scene and
 * back, to a tune of its own. Makes those that are missing; with `--all` every one anew.
 */
import {existsSync} from 'node:fs'
import {readFile, writeFile} from 'node:fs/promises'
import {createServer} from 'node:http'
import type {AddressInfo} from 'node:net'
import {fileURLToPath} from 'node:url'
import {chromium} from 'playwright-core'
import {filmFile} from '../sandbox/outside/film-files'
import {drawPicture} from '../sandbox/pictures/draw'
import {MOROCCO} from '../sandbox/world/posts/morocco'
import {VIDEOS} from '../sandbox/world/posts/videos'
import {posterOf} from '../sandbox/world/seed/posts'
import {findChromium} from '../scripts/chromium.mjs'

/** One post shows what happens when a video can't be had. */
const LOST = 'city night'

const bundle = (path: string) => fileURLToPath(new URL(`../node_modules/${path}`, import.meta.url))

/**
 * An empty page is all the browser needs. Port 0 lets the system pick a free one, which is read
 * from the server further down.
 */
const server = createServer((_, reply) => {
  reply.setHeader('content-type', 'text/html')
  reply.end('<!doctype html>')
}).listen(0)
const browser = await chromium.launch({executablePath: findChromium(), args: ['--no-sandbox']})
const page = await browser.newPage()
// Only a page with an address may encode.
await page.goto(`http://localhost:${(server.address() as AddressInfo).port}/`)
// The scripts are added after the page has been opened, because going to an address would throw
// them away.
await page.addScriptTag({path: bundle('mediabunny/dist/bundles/mediabunny.cjs')})
await page.addScriptTag({
  path: bundle('@mediabunny/aac-encoder/dist/bundles/mediabunny-aac-encoder.js'),
})

/**
 * The index counts all the drafts with a video, the skipped ones too. A film made alone thus keeps
 * the length and tune it gets when all are made.
 */
const withVideo = [...VIDEOS, ...MOROCCO].filter(({video}) => video)
for (const [index, draft] of withVideo.entries()) {
  const drawing = posterOf(draft)
  const file = drawing && filmFile(drawing)
  // Drafts without a drawing or a file name are passed over, and so is a film that is already
  // there, unless all are wanted.
  if (!file || draft.video?.[0] === LOST || (existsSync(file) && !process.argv.includes('--all')))
    continue
  const picture = Buffer.from(await drawPicture(drawing)).toString('base64')
  const {width, height} = drawing
  // The function is sent to the page as text, so it sees nothing of this module: its numbers stand
  // inside it, and all else comes in as plain data.
  const film = await page.evaluate(record, {picture, width, height, index})
  await writeFile(file, Buffer.from(film, 'base64'))
  console.log(file.split('/').at(-1), (await readFile(file)).length)
}
await browser.close()
server.close()

interface Scene {
  picture: string
  width: number
  height: number
  /** Which video it is: each has its own length, way and tune. */
  index: number
}

interface Loaded {
  Mediabunny: typeof import('mediabunny')
  MediabunnyAacEncoder: typeof import('@mediabunny/aac-encoder')
}

/** Runs in the page. Gives the film in base 64. */
async function record({picture, width, height, index}: Scene): Promise<string> {
  const {Mediabunny, MediabunnyAacEncoder} = globalThis as unknown as Loaded
  // Not each Chromium build can encode AAC. The encoder has to be registered before the sound
  // track is used.
  if (!(await Mediabunny.canEncodeAudio('aac'))) MediabunnyAacEncoder.registerAacEncoder()
  const LONG = 640
  const RATE = 24
  const SOUND_RATE = 44_100
  // 8, 10 or 12 seconds, in turn.
  const seconds = 8 + (index % 3) * 2

  const image = new Image()
  image.src = `data:image/jpeg;base64,${picture}`
  await image.decode()
  // Brings the longer side to 640: a drawing of 1080 by 1920 becomes 360 by 640.
  const share = LONG / Math.max(width, height)
  // The codec takes even sides alone.
  const canvas = new OffscreenCanvas(
    2 * Math.round((width * share) / 2),
    2 * Math.round((height * share) / 2),
  )
  const pen = canvas.getContext('2d')!

  // fastStart puts the index in front of the film's data, so that a player can begin before it has
  // the whole file. Both tracks must be added before start.
  const output = new Mediabunny.Output({
    format: new Mediabunny.Mp4OutputFormat({fastStart: 'in-memory'}),
    target: new Mediabunny.BufferTarget(),
  })
  const pictures = new Mediabunny.CanvasSource(canvas, {
    codec: 'avc',
    bitrate: 200_000,
    keyFrameInterval: 2,
  })
  const sound = new Mediabunny.AudioBufferSource({codec: 'aac', bitrate: 32_000})
  output.addVideoTrack(pictures, {frameRate: RATE})
  output.addAudioTrack(sound)
  await output.start()

  const studio = new OfflineAudioContext(1, SOUND_RATE * seconds, SOUND_RATE)
  const scale = [0, 2, 4, 7, 9]
  for (let beat = 0; beat < seconds * 3; beat++) {
    const tone = studio.createOscillator()
    const fade = studio.createGain()
    const start = beat / 3
    const end = beat / 3 + 0.6
    tone.type = 'triangle'
    // The index moves the tune up by a semitone per video. With index 1, beat 2 takes scale[2], 4
    // semitones, and 1 more: 220 * 2 ** (5/12), about 294 Hz.
    tone.frequency.value = 220 * 2 ** ((scale[(beat * 3 + index) % scale.length]! + index) / 12)
    fade.gain.setValueAtTime(0.25, start)
    // An exponential ramp can't reach zero, so it ends just above it.
    fade.gain.exponentialRampToValueAtTime(0.001, end)
    tone.connect(fade).connect(studio.destination)
    tone.start(start)
    tone.stop(end)
  }
  await sound.add(await studio.startRendering())

  for (let frame = 0; frame < RATE * seconds; frame++) {
    // There and back, so that it begins again without a jump.
    const way = (1 - Math.cos((frame / (RATE * seconds)) * 2 * Math.PI)) / 2
    const w = canvas.width
    const h = canvas.height
    const near = 1 + 0.18 * way
    // The picture grows by up to 18 %, which leaves 9 % over on each side, and it is moved by 9 %
    // at most. x and y therefore stay between the overhang and 0, and no bare edge shows.
    const x = w / 2 - (w * near) / 2 + way * 0.09 * w * Math.sin(index)
    const y = h / 2 - (h * near) / 2 + way * 0.09 * h * Math.cos(index)
    pen.drawImage(image, x, y, w * near, h * near)
    await pictures.add(frame / RATE, 1 / RATE)
  }
  await output.finalize()
  const bytes = new Uint8Array(output.target.buffer!)
  let text = ''
  // In pieces, because a call takes only so many arguments and a whole film would be too many. The
  // text is then made base 64, as evaluate hands back plain values and no bytes.
  for (let at = 0; at < bytes.length; at += 8192) {
    text += String.fromCharCode(...bytes.subarray(at, at + 8192))
  }
  return btoa(text)
}
