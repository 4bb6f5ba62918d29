/*
 * Takes one film through compressing, uploading and the service's own processing, each awaited
 * before the next begins. A step that fails reports it through `fail` and leaves no value, which
 * ends the run there. The one abort signal goes into each step and onto each action, where
 * `videoReducer` compares it with its state's own signal to drop what comes late.
 */
import {i18n} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import type {Agent} from '@/atproto/agent'
import {pause} from '@/base/pause'
import {logger} from '@/logger'
import {isFileThere} from '@/platform/files'
import {compressVideo} from './compress'
import {getCompressErrorMessage, getUploadErrorMessage} from './errors'
import type {CompressedVideo, VideoAction, VideoAsset, VideoStep} from './state'
import {createVideoAgent, uploadVideo} from './upload'

const MAX_FAILURES = 50
const PAUSE_MS = 1500
const PAUSE_AFTER_FAILURE_MS = 5000

/**
 * Makes a film smaller, sends it, and waits until a post can embed it. Each step is told by an action;
 * so is a failure, and an end on purpose tells nothing.
 */
export async function processVideo(
  asset: VideoAsset,
  dispatch: (action: VideoAction) => void,
  agent: Agent,
  did: string,
  signal: AbortSignal,
  /** What an earlier try made of it. */
  made?: CompressedVideo | null,
): Promise<void> {
  const tell = (step: VideoStep) => dispatch({...step, signal} as VideoAction)
  const fail = (error: string | null) => {
    if (error) tell({type: 'to_error', error})
  }
  const setProgress = (progress: number) => tell({type: 'update_progress', progress})

  const isMade = made && (await isFileThere(made.uri).catch(() => false))
  const video = isMade
    ? made
    : await compressVideo(asset, {
        signal,
        // Cut to whole hundredths, 0.4567 to 0.45: the reducer keeps its state when the number is
        // the same, so finer steps change nothing.
        onProgress: done => setProgress(Math.trunc(done * 100) / 100),
      }).catch(async error => {
        // A lookup that itself fails counts as there, so the film is called gone only on a clear
        // no.
        const isThere = signal.aborted || (await isFileThere(asset.uri).catch(() => true))
        const said = isThere
          ? getCompressErrorMessage(error)
          : i18n._(msg`This video is no longer on this phone. Pick it once more.`)
        fail(signal.aborted ? null : said)
      })
  if (!video) return
  tell({type: 'compressing_to_uploading', video})

  const job = await uploadVideo({video, agent, did, signal, setProgress}).catch(error =>
    fail(signal.aborted ? null : getUploadErrorMessage(error)),
  )
  if (!job) return
  tell({type: 'uploading_to_processing', jobId: job.jobId})

  await follow(job.jobId, tell, signal).catch(error => {
    logger.error('Error processing video', {safeMessage: error})
    fail(i18n._(msg`The video could not be processed.`))
  })
}

/** Asks until the service is done with the film. A service that is away for a while is asked again. */
async function follow(jobId: string, tell: (step: VideoStep) => void, signal: AbortSignal) {
  // Failures in a row, as any answer sets this back to 0. The 50th throws before its pause, so 49
  // pauses of 5 seconds, about four minutes, come before giving up.
  let failures = 0
  while (!signal.aborted) {
    const answer = await createVideoAgent()
      .call('app.zudi.video.getJobStatus', {jobId}, {signal})
      .catch(error => {
        if (signal.aborted) return
        if (++failures === MAX_FAILURES) throw error
      })
    if (!answer) {
      if (!signal.aborted) await pause(PAUSE_AFTER_FAILURE_MS)
      continue
    }
    failures = 0
    const {jobStatus} = answer.data
    if (jobStatus.state === 'JOB_STATE_FAILED') {
      throw new Error(jobStatus.error || 'Job failed to process')
    }
    // Without this, a finished job that has no blob would be asked about for ever.
    if (jobStatus.state === 'JOB_STATE_COMPLETED' && !jobStatus.blob) {
      throw new Error('Job completed, but did not return a blob')
    }
    // The blob ends the waiting, whatever other state the job names.
    if (jobStatus.blob) return tell({type: 'to_done', blobRef: jobStatus.blob})
    tell({type: 'update_job_status', jobStatus})
    await pause(PAUSE_MS)
  }
}
