import {randomUUID} from 'node:crypto'
import {Hono} from 'hono'
import {jsonBody, ok, type Signed, signedIn} from '../http/backend'
import {BackendError} from '../http/errors'
import {Fields, isRecord} from '../http/fields'
import type {World} from '../world/world'
import {JoinError, join, type Window} from './render-join'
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

/** The clips of the video track, in the order of time. */
function filmsOf(composition: Fields): Fields[] {
  for (const side of ['width', 'height', 'fps']) composition.number(side)
  const tracks = composition.list('tracks').filter(isRecord)
  const track = tracks.find(({type}) => type === 'video')
  if (!track) throw invalid('"tracks" must have a video track')
  const clips = new Fields(track, invalid).list('clips').filter(isRecord)
  return clips
    .map(clip => new Fields(clip, invalid))
    .toSorted((one, other) => one.number('startMs') - other.number('startMs'))
}

/**
 * Makes one video of a composition. It joins the parts of the films; texts, stickers, filters, speed,
 * pictures and added sounds are missing in it.
 */
export function render(world: World) {
  const storage = storageOf(world)
  const jobs = new Map<string, Job>()

  async function make(did: string, clips: Fields[]) {
    try {
      const windows = clips.flatMap((clip): Window[] => {
        const file = clip.text('type') === 'video' && storage.get(clip.textOr('mediaKey', ''))
        if (!file) return []
        const [from, to] = [clip.number('trimStartMs'), clip.number('trimEndMs')]
        return [{film: file.bytes, from: from / 1000, to: to / 1000}]
      })
      const bytes = await join(windows)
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
    const clips = filmsOf(new Fields(body.record('composition'), invalid))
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
