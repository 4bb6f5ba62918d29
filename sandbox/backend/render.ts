import {randomUUID} from 'node:crypto'
import {Hono} from 'hono'
import {jsonBody, ok, type Signed, signedIn} from '../http/backend'
import {BackendError} from '../http/errors'
import {Fields, isRecord} from '../http/fields'
import {perWorld} from '../world/per-world'
import type {World} from '../world/world'
import {JoinError, join, type Part} from './render-join'
import {storageOf} from './render-storage'

interface Job {
  did: string
  /** How often somebody has asked how far it is. */
  asked: number
  /** The address of the finished video. */
  result: Promise<{url: string} | {error: string}>
}

const invalid = (message: string) => new BackendError(400, message, 'VALIDATION_ERROR')
const notYours = () => new BackendError(403, 'This belongs to another account', 'FORBIDDEN')

/** What is missing in each video that was made, a line for each thing; the last one last. */
export const rendersOf = perWorld((): string[][] => [])

/** All clips, in the order of time. */
function clipsOf(composition: Fields): Fields[] {
  for (const side of ['width', 'height', 'fps']) composition.number(side)
  const tracks = composition.list('tracks').filter(isRecord)
  if (!tracks.some(({type}) => type === 'video')) {
    throw invalid('"tracks" must have a video track')
  }
  return tracks
    .flatMap(track => new Fields(track, invalid).list('clips').filter(isRecord))
    .map(clip => new Fields(clip, invalid))
    .toSorted((one, other) => one.number('startMs') - other.number('startMs'))
}

/** What a clip is like that can be copied as it stands. */
const PLAIN: Record<string, unknown> = {
  filter: 'none',
  transition: 'cut',
  clipRotation: 0,
  mirrorX: false,
  mirrorY: false,
  brightness: 0,
  contrast: 0,
  saturation: 0,
  isReversed: false,
  fadeIn: false,
  fadeOut: false,
}

function leftOutOf(clip: Fields): string[] {
  const id = clip.text('id')
  const type = clip.text('type')
  if (type !== 'video' && type !== 'audio') return [`${id}: ${type}`]
  const looks = Object.keys(PLAIN).filter(name => clip.has(name) && clip.all[name] !== PLAIN[name])
  const isSofter = ![0, 1].includes(clip.number('volume', 1))
  if (!clip.has('mediaKey')) looks.push('file')
  if (isSofter) looks.push('volume')
  return looks.map(name => `${id}: ${name}`)
}

/** Makes one video of a composition, out of its films and sounds alone: `rendersOf` has the rest. */
export function render(world: World) {
  const storage = storageOf(world)
  const jobs = new Map<string, Job>()

  const partsOf = (clips: Fields[], type: string): Part[] =>
    clips
      .filter(clip => clip.text('type') === type)
      .flatMap(clip => {
        const file = storage.get(clip.textOr('mediaKey', ''))?.bytes
        const seconds = (name: string) => clip.number(name) / 1000
        const from = seconds('trimStartMs')
        const to = seconds('trimEndMs')
        const at = seconds('startMs')
        const length = seconds('durationMs')
        const isSilent = clip.number('volume', 1) === 0
        return file ? [{id: clip.text('id'), file, from, to, at, length, isSilent}] : []
      })

  async function make(did: string, clips: Fields[]) {
    try {
      const {bytes, leftOut} = await join(partsOf(clips, 'video'), partsOf(clips, 'audio'))
      rendersOf(world).push([...clips.flatMap(leftOutOf), ...leftOut])
      return {url: storage.put(storage.newKey(did, 'mp4'), {bytes, type: 'video/mp4'})}
    } catch (error) {
      if (!(error instanceof JoinError)) console.error('sandbox: a render failed', error)
      return {error: (error as Error).message}
    }
  }

  const app = new Hono<Signed>()
  app.use(signedIn(world))

  app.post('/render/presign-upload', async c => {
    const body = await jsonBody(c)
    const did = c.get('did')
    if (body.text('did') !== did) throw notYours()
    const extension = body.text('extension')
    if (!/^[a-z0-9]{1,8}$/.test(extension)) throw invalid('"extension" must be the end of a name')
    const key = storage.newKey(did, extension)
    return ok(c, {key, uploadUrl: storage.uploadUrl(key, body.text('contentType'))})
  })

  app.post('/render', async c => {
    const body = await jsonBody(c)
    const did = c.get('did')
    const clips = clipsOf(new Fields(body.record('composition'), invalid))
    const given = [
      ...Object.values(body.record('mediaKeys')),
      ...clips.map(clip => clip.textOr('mediaKey', undefined)),
    ]
    for (const key of given) {
      if (key !== undefined && !storage.isOf(String(key), did)) throw notYours()
    }
    const jobId = randomUUID()
    jobs.set(jobId, {did, asked: 0, result: make(did, clips)})
    return ok(c, {jobId})
  })

  app.get('/render/:jobId', async c => {
    const job = jobs.get(c.req.param('jobId'))
    if (job?.did !== c.get('did')) throw new BackendError(404, 'Job not found', 'NOT_FOUND')
    const progress = 50 * ++job.asked
    if (progress < 100) return ok(c, {status: 'processing', progress})
    const result = await job.result
    return ok(c, {status: 'url' in result ? 'completed' : 'failed', progress: 100, ...result})
  })
  return app
}
