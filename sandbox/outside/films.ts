import {type Context, Hono} from 'hono'
import type {BlobRef} from '@/atproto/lexicon/repo'
import {XrpcError} from '../http/errors'
import {bearer, isExpired, readToken} from '../http/tokens'
import {serviceOf} from '../pds/session'
import {VIDEO_SERVICE_DID} from '../world/identities'
import {perWorld} from '../world/per-world'
import type {World} from '../world/world'

const jobsOf = perWorld(() => new Map<string, {did: string; blob: BlobRef; asked: number}>())

/** Who sends, by a token that the account's own data server made for this one use. */
function senderOf(c: Context, lxm: string, audience: (did: string) => string | undefined): string {
  const token = bearer(c.req.header('authorization'))
  if (!token) throw new XrpcError('AuthMissing', 'Authentication Required', 401)
  const claims = readToken(token)
  const did = claims?.iss
  if (!did || claims.lxm !== lxm || claims.aud !== audience(did)) {
    throw new XrpcError('InvalidToken', 'Token is meant for another service or method')
  }
  if (isExpired(claims)) throw new XrpcError('ExpiredToken', 'Token has expired')
  return did
}

/** Takes films, works on them, and gives back what a post embeds. */
export function films(world: World) {
  const app = new Hono()
  const jobs = jobsOf(world)

  app.get('/xrpc/app.zudi.video.getUploadLimits', c => {
    senderOf(c, 'app.zudi.video.getUploadLimits', () => VIDEO_SERVICE_DID)
    return c.json({canUpload: true, remainingDailyVideos: 24, remainingDailyBytes: 9_000_000_000})
  })

  app.post('/xrpc/app.zudi.video.uploadVideo', async c => {
    const did = senderOf(c, 'com.atproto.repo.uploadBlob', sender => {
      const account = world.accounts.get(sender)
      const {host} = new URL(world.addresses[account ? serviceOf(account) : 'pds'])
      return `did:web:${encodeURIComponent(host)}`
    })
    const mimeType = c.req.header('content-type') ?? ''
    if (did !== c.req.query('did') || !c.req.query('name')) {
      throw new XrpcError('InvalidRequest', 'The film belongs to another account')
    }
    if (!/^(video\/|image\/gif$)/.test(mimeType)) {
      throw new XrpcError('InvalidRequest', `Not a film: ${mimeType}`)
    }
    const bytes = new Uint8Array(await c.req.arrayBuffer())
    if (!bytes.length) throw new XrpcError('InvalidRequest', 'The film is empty')
    const jobId = `job-${jobs.size + 1}`
    jobs.set(jobId, {did, blob: world.repos.addFile(bytes, mimeType), asked: 0})
    return c.json({jobId, did, state: 'JOB_STATE_CREATED'})
  })

  app.get('/xrpc/app.zudi.video.getJobStatus', c => {
    const jobId = c.req.query('jobId') ?? ''
    const job = jobs.get(jobId)
    if (!job) throw new XrpcError('InvalidRequest', 'No such job')
    job.asked++
    const at = {jobId, did: job.did}
    const jobStatus =
      job.asked === 1
        ? {...at, state: 'JOB_STATE_ENCODING', progress: 50}
        : {...at, state: 'JOB_STATE_COMPLETED', blob: job.blob}
    return c.json({jobStatus})
  })
  return app
}
