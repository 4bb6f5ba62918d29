/**
 * Makes the voices of the sandbox's library, in sandbox/voices/: a murmur that follows each text, and the table of
 * when it reads each line. It makes those whose text has changed; with `--all` every one.
 */
import {existsSync} from 'node:fs'
import {mkdir, readFile, writeFile} from 'node:fs/promises'
import {parseArgs} from 'node:util'
import {registerAacEncoder} from '@mediabunny/aac-encoder'
import {AudioSample, AudioSampleSource, BufferTarget, Mp4OutputFormat, Output} from 'mediabunny'
import {DOCUMENTS} from '../sandbox/library/catalogue/documents'
import {linesOf, printOf} from '../sandbox/library/lines'
import {sourceOf, type Voice} from '../sandbox/library/texts'
import {murmur, RATE} from './voices/murmur'

const {all} = parseArgs({options: {all: {type: 'boolean'}}}).values
const FOLDER = new URL('../sandbox/voices/', import.meta.url)
const TABLE = new URL('times.json', FOLDER)

/** How high each author speaks, in pulses a second. */
const PITCH: Record<string, number> = {
  'abdeslam-rhazi': 98,
  'jonas-lindqvist': 112,
  'ben-okafor': 122,
  'kenza-amrani': 186,
  'yara-khoury': 208,
}
/** Those who speak in a talk, by the name in front of their words. */
const SPEAKERS: Record<string, string> = {Kenza: 'kenza-amrani', Jonas: 'jonas-lindqvist'}

registerAacEncoder()
await mkdir(FOLDER, {recursive: true})
const times: Record<string, Voice> = JSON.parse(await readFile(TABLE, 'utf8').catch(() => '{}'))
const names = DOCUMENTS.flatMap(({slug, by, voice, dub}) =>
  voice ? [[slug, by], ...(dub ? [[`${slug}.ar`, by]] : [])] : [],
)

for (const [name, by] of names) {
  const lines = linesOf(sourceOf(name))
  const print = printOf(lines)
  const file = new URL(`${name}.mp4`, FOLDER)
  if (!all && times[name]?.print === print && existsSync(file)) continue
  const {samples, starts} = murmur(lines, speaker => PITCH[SPEAKERS[speaker ?? ''] ?? by])
  times[name] = {print, seconds: round(samples.length / RATE), starts: starts.map(round)}
  const bytes = await encode(samples)
  await writeFile(file, bytes)
  console.log(name, `${times[name].seconds} s, ${Math.round(bytes.length / 1024)} KB`)
}
const made = names.map(([name]) => [name, times[name]])
await writeFile(TABLE, `${JSON.stringify(Object.fromEntries(made), null, 2)}\n`)

function round(seconds: number) {
  return Math.round(seconds * 100) / 100
}

async function encode(data: Float32Array<ArrayBuffer>) {
  const target = new BufferTarget()
  const output = new Output({format: new Mp4OutputFormat({fastStart: 'in-memory'}), target})
  const track = new AudioSampleSource({codec: 'aac', bitrate: 24_000})
  output.addAudioTrack(track)
  await output.start()
  const form = {format: 'f32', numberOfChannels: 1, sampleRate: RATE} as const
  using sample = new AudioSample({...form, data, timestamp: 0})
  await track.add(sample)
  await output.finalize()
  return new Uint8Array(target.buffer!)
}
