import {readFile} from 'node:fs/promises'
import {dirname, join} from 'node:path'
import {fileURLToPath} from 'node:url'
import {type Context, Hono} from 'hono'
import {queryOf, type Signed} from '../http/backend'
import {BackendError} from '../http/errors'
import {partAnswer} from '../http/parts'
import {Mediabunny} from '../outside/mediabunny'
import type {World} from '../world/world'
import {brokenOff, readyToBreak, type Sound} from './broken-line'
import {libraryOf} from './library'
import {moodsOf} from './moods'
import {VOICES} from './texts'

const {ALL_FORMATS, BufferSource, BufferTarget, Conversion, Input, Mp4OutputFormat, Output} =
  Mediabunny

const FOLDER = join(dirname(fileURLToPath(import.meta.url)), '../voices')
const KEPT = 30

/** Recordings from some second on; the oldest make room. */
const made = new Map<string, Promise<Sound>>()

/** The voices of the library. Players send no token. */
export function sounds(world: World) {
  async function answer(c: Context, name: string) {
    const voice = VOICES[name]
    if (!voice) throw new BackendError(404, 'This document has no sound', 'NOT_FOUND')
    const start = Math.min(Math.max(0, queryOf(c).number('start', 0)), voice.seconds - 1)
    const key = `${name} ${start}`
    const sound = made.get(key) ?? soundFrom(name, start, voice.seconds - start)
    made.set(key, sound)
    if (made.size > KEPT) made.delete(made.keys().next().value ?? '')
    const {bytes, end} = await sound
    const breaks = moodsOf(world).breaksOff && end < bytes.length
    const reply = breaks ? await brokenOff(c, {bytes, end}) : partAnswer(c, bytes, 'audio/mp4')
    // Else a line that breaks would go unnoticed by whoever has heard it once.
    reply.headers.set('cache-control', 'no-store')
    return reply
  }

  const app = new Hono<Signed>()
  app.get('/archive/:slug', c => answer(c, c.req.param('slug')))
  app.get('/youtube/:id', c => {
    const documents = [...libraryOf(world).documents.values()]
    const found = documents.find(({draft}) => draft.video === c.req.param('id'))
    return answer(c, found?.draft.slug ?? '')
  })
  app.get('/:name', c => answer(c, c.req.param('name').replace(/\.mp4$/, '')))
  return app
}

/** A recording from `start` on. Nothing is encoded anew. */
async function soundFrom(name: string, start: number, seconds: number) {
  const whole = await readFile(join(FOLDER, `${name}.mp4`))
  if (!start) return readyToBreak(whole, seconds)
  const input = new Input({formats: ALL_FORMATS, source: new BufferSource(whole)})
  const target = new BufferTarget()
  const output = new Output({format: new Mp4OutputFormat({fastStart: 'in-memory'}), target})
  await (await Conversion.init({input, output, trim: {start}})).execute()
  return readyToBreak(new Uint8Array(target.buffer!), seconds)
}
