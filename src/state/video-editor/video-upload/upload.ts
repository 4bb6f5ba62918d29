import {i18n} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import type {Agent} from '@/atproto/agent'
import {nextTid} from '@/atproto/ids/tid'
import type {Input} from '@/atproto/lexicon/methods'
import {VIDEO_SERVICE, VIDEO_SERVICE_DID} from '@/atproto/services'
import {XrpcClient} from '@/atproto/xrpc'
import {isWebPage} from '@/base/fetch-within'
import {AbortError, kindOf} from '@/lib/errors/kinds'
import {getServiceAuthAudFromUrl} from '@/lib/links/urls'
import {sendFile} from '@/platform/video-files'
import {readClaims} from '@/state/session/jwt'
import {ServerError, UploadLimitError} from './errors'
import {mimeToExt} from './mime'
import type {CompressedVideo} from './state'

export const createVideoAgent = () => new XrpcClient(VIDEO_SERVICE)

export function createVideoEndpointUrl(path: string, params: Record<string, string> = {}): string {
  const url = new URL(path, VIDEO_SERVICE)
  for (const [name, value] of Object.entries(params)) url.searchParams.set(name, value)
  return url.href
}

interface Wanted extends Omit<Input<'com.atproto.server.getServiceAuth'>, 'aud'> {
  agent: Agent
  /** Else the account's own data server. */
  aud?: string
}

/** A token for one method of another service, in the account's name. */
export async function getServiceAuthToken({agent, aud, lxm, exp}: Wanted): Promise<string> {
  const own = getServiceAuthAudFromUrl(agent.dispatchUrl)
  if (!own) throw new Error('Agent does not have a PDS URL')
  const wanted = {aud: aud ?? own, lxm, exp}
  return (await agent.call('com.atproto.server.getServiceAuth', wanted)).data.token
}

/** Ends well when the account may send a film now, and gives the token that it asked with. */
export async function getVideoUploadLimits(agent: Agent): Promise<string> {
  const lxm = 'app.zudi.video.getUploadLimits'
  const token = await getServiceAuthToken({agent, lxm, aud: VIDEO_SERVICE_DID})
  const {data} = await createVideoAgent()
    .call(lxm, undefined, {headers: {Authorization: `Bearer ${token}`}})
    .catch(error => {
      // That nobody answered says nothing about the account.
      throw kindOf(error) === 'refused' ? new UploadLimitError(error.message) : error
    })
  if (!data.canUpload) {
    throw new UploadLimitError(data.message || i18n._(msg`You can’t post videos right now.`))
  }
  return token
}

const HALF_AN_HOUR = 1800

/**
 * When a token ends that is good for a big film, too: by the clock of the data server, which the phone's can be
 * far from. One that was just given tells it, as it lasts a minute.
 */
const endAfter = (token: string) =>
  (readClaims(token)?.exp ?? Math.floor(Date.now() / 1000)) + HALF_AN_HOUR

interface Upload {
  video: CompressedVideo
  agent: Agent
  did: string
  signal: AbortSignal
  setProgress: (fraction: number) => void
}

/** Sends the file to the service of films, and gives the job that works on it there. */
export async function uploadVideo({
  video,
  agent,
  did,
  signal,
  setProgress,
}: Upload): Promise<{jobId: string}> {
  const goOn = () => {
    if (signal.aborted) throw new AbortError('Stopped')
  }
  goOn()
  const justGiven = await getVideoUploadLimits(agent)
  const url = createVideoEndpointUrl('/xrpc/app.zudi.video.uploadVideo', {
    did,
    name: `${nextTid().slice(-12)}.${mimeToExt(video.mimeType)}`,
  })
  goOn()
  const token = await getServiceAuthToken({
    agent,
    lxm: 'com.atproto.repo.uploadBlob',
    exp: endAfter(justGiven),
  })
  goOn()
  const {body: answer} = await sendFile(url, video.uri, {
    headers: {'content-type': video.mimeType, Authorization: `Bearer ${token}`},
    onProgress: setProgress,
    signal,
  })
  if (!answer) throw new Error('No response')
  // A hotel's page, in place of the service's answer.
  if (isWebPage(answer)) throw Object.assign(new Error('No answer'), {code: 'NETWORK_ERROR'})
  const job: {jobId?: unknown; error?: unknown} | null = JSON.parse(answer)
  if (typeof job?.jobId !== 'string' || !job.jobId) {
    const said = typeof job?.error === 'string' && job.error
    throw new ServerError(said || i18n._(msg`The video service did not take the video.`))
  }
  goOn()
  return {jobId: job.jobId}
}
