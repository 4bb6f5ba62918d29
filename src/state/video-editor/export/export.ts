import {i18n} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import {getMirvakApiClient} from '@/lib/api/mirvak/client'
import {kindOf} from '@/lib/errors/kinds'
import {pollRenderProgress, submitRender} from '@/lib/video-editor/api/render'
import type {EditorComposition} from '@/lib/video-editor/composition'
import {asSeen} from '@/lib/video-editor/sent'
import {logger} from '@/logger'
import {buildCompositionJSON} from './composition-json'
import {copyToStorage, extractS3KeyFromUrl, uploadMediaToS3} from './storage'

interface Source {
  composition: EditorComposition
}

interface MediaItem {
  clipId: string
  uri: string
  isRemote: boolean
}

interface ExportResult {
  url: string
  width: number
  height: number
}

type OnProgress = (percent: number, message: string) => void

/** `why` tells apart what the person can do about it. */
export class ExportError extends Error {
  override name = 'ExportError'

  constructor(
    message: string,
    readonly why: 'upload' | 'render' | 'timeout',
    options?: ErrorOptions,
  ) {
    super(message, options)
  }
}

const POLL_MS = 2000
const MOST_POLLS = 300

interface Job {
  of: EditorComposition
  jobId: string
  /** The last look at it met a service that could not tell. */
  hadTrouble?: boolean
}

/** The last job: another try of the same cut asks after it, and makes no second one. */
let asked: Job | undefined

/** Nothing comes of it any more: the next try has the video made anew. */
export const forgetRender = () => {
  asked = undefined
}

function collectMediaUris({composition}: Source): MediaItem[] {
  return composition.tracks
    .flatMap(({clips}) => clips)
    .flatMap(clip => {
      if (!('uri' in clip) || !clip.uri) return []
      const {id: clipId, uri} = clip
      // Built-in effects have no file yet.
      if (uri.startsWith('mirvak://')) {
        logger.warn('Skipping unresolvable mirvak:// media for export', {clipId, uri})
        return []
      }
      return [{clipId, uri, isRemote: /^https?:\/\//.test(uri)}]
    })
}

async function keyOf(
  {clipId, uri, isRemote}: MediaItem,
  did: string,
  signal?: AbortSignal,
): Promise<string> {
  try {
    if (!isRemote) return await uploadMediaToS3(uri, did, signal)
    return extractS3KeyFromUrl(uri) ?? (await copyToStorage(uri, did))
  } catch (cause) {
    signal?.throwIfAborted()
    const {message} = cause as Error
    logger.error('Failed to upload media for export', {clipId, uri, safeMessage: message})
    throw new ExportError(`Failed to upload media: ${message}`, 'upload', {cause})
  }
}

/**
 * Has the backend make one video of the editor's composition. `keys` holds the storage keys of files
 * that are there already, by their address, and is added to: a second try sends only the rest.
 */
export async function exportVideo(
  source: Source,
  did: string,
  onProgress: OnProgress,
  keys = new Map<string, string>(),
  signal?: AbortSignal,
): Promise<ExportResult> {
  onProgress(0, i18n._(msg`Preparing export...`))
  const checkAccount = getMirvakApiClient().staysAccount()
  const seen = {composition: asSeen(source.composition)}
  const items = collectMediaUris(seen)
  const mediaKeys: Record<string, string> = {}
  for (const [index, item] of items.entries()) {
    checkAccount()
    const number = index + 1
    const count = items.length
    onProgress(
      Math.round((number / count) * 40),
      i18n._(msg`Uploading media ${number}/${count}...`),
    )
    const key = keys.get(item.uri) ?? (await keyOf(item, did, signal))
    keys.set(item.uri, key)
    mediaKeys[item.clipId] = key
  }

  onProgress(42, i18n._(msg`Building composition...`))
  const {tracks, ...rest} = buildCompositionJSON(seen)
  const composition = {
    ...rest,
    tracks: tracks.map(track => ({
      ...track,
      clips: track.clips.map(clip => ({...clip, mediaKey: mediaKeys[clip.id]})),
    })),
  }
  onProgress(45, i18n._(msg`Submitting render job...`))
  signal?.throwIfAborted()
  checkAccount()
  if (asked?.of !== source.composition) {
    const jobId = await submitRender(composition, mediaKeys)
    logger.info('Render job submitted', {jobId})
    asked = {of: source.composition, jobId}
  }
  onProgress(46, i18n._(msg`Rendering video...`))
  const job = asked
  const url = await rendered(job, onProgress, signal).catch(error => {
    // A look that failed says nothing about the job; one that was refused does, and trouble that stays.
    const kind = kindOf(error)
    const isTrouble = kind === 'trouble'
    if (error instanceof ExportError || kind === 'refused' || (isTrouble && job.hadTrouble))
      forgetRender()
    job.hadTrouble = isTrouble
    throw error
  })
  onProgress(100, i18n._(msg`Export complete!`))
  const {width, height} = source.composition
  return {url, width, height}
}

async function rendered(job: Job, onProgress: OnProgress, signal?: AbortSignal): Promise<string> {
  for (let polls = 0; polls < MOST_POLLS; polls++) {
    await new Promise(resolve => setTimeout(resolve, POLL_MS))
    signal?.throwIfAborted()
    const {status, url, error, progress = 0} = await pollRenderProgress(job.jobId)
    job.hadTrouble = false
    if (status === 'completed' && url) return url
    if (status === 'failed') {
      throw new ExportError(`Render failed: ${error || 'Unknown error'}`, 'render')
    }
    const percent = Math.round(45 + progress * 0.55)
    onProgress(percent, i18n._(msg`Rendering video... ${progress}%`))
  }
  throw new ExportError('Render timed out — please try again', 'timeout')
}
