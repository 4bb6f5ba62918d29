import type {BlobRef} from '@/atproto/lexicon/repo'
import type {JobStatus} from '@/atproto/lexicon/server'

/** A film as it was picked. */
export interface VideoAsset {
  uri: string
  mimeType: string
  width: number
  height: number
  /** In milliseconds. */
  duration?: number
  fileSize?: number
}

/** The file that goes up. */
export interface CompressedVideo {
  uri: string
  /** -1 where nobody told. */
  size: number
  mimeType: string
}

export interface VideoCaption {
  /** Empty until it is chosen: such a caption isn't published. */
  lang: string
  /** The phone can't read a file back as text, which drafts need. */
  file: {name: string; text: string}
}

interface Kept {
  /** Its signal names the job that the state belongs to. */
  abortController: AbortController
  /** From 0 to 1 while something is under way; from 1 on it counts as complete. */
  progress: number
  altText: string
  captions: readonly VideoCaption[]
}

export type VideoState = Kept &
  (
    | {status: 'idle'; asset?: undefined; video?: undefined}
    | {status: 'compressing'; asset: VideoAsset; video?: undefined}
    | {status: 'uploading'; asset: VideoAsset; video: CompressedVideo}
    | {
        status: 'processing'
        asset: VideoAsset
        video: CompressedVideo
        jobId: string
        jobStatus: JobStatus | null
      }
    | {
        status: 'done'
        asset: VideoAsset
        video: CompressedVideo
        pendingPublish: {blobRef: BlobRef}
      }
    | {
        status: 'error'
        /** For whoever picked the film. */
        error: string
        asset: VideoAsset | null
        video: CompressedVideo | null
        jobId: string | null
      }
  )

export type VideoAction = {signal: AbortSignal} & (
  | {type: 'update_progress'; progress: number}
  | {type: 'compressing_to_uploading'; video: CompressedVideo}
  | {type: 'uploading_to_processing'; jobId: string}
  | {type: 'update_job_status'; jobStatus: JobStatus}
  | {type: 'to_done'; blobRef: BlobRef}
  | {type: 'to_error'; error: string}
  | {type: 'update_alt_text'; altText: string}
  | {
      type: 'update_captions'
      updater: (captions: readonly VideoCaption[]) => readonly VideoCaption[]
    }
)

/** Omits from each member by itself. */
type Without<T, Key extends PropertyKey> = T extends unknown ? Omit<T, Key> : never
export type VideoStep = Without<VideoAction, 'signal'>

const ended = new AbortController()
ended.abort()

/** For what always has a film's state; the composer has none without a film. */
export const NO_VIDEO: VideoState = Object.freeze({
  status: 'idle',
  progress: 0,
  abortController: ended,
  altText: '',
  captions: [],
})

export const createVideoState = (
  asset: VideoAsset,
  abortController: AbortController,
): VideoState => ({
  status: 'compressing',
  progress: 0,
  asset,
  abortController,
  altText: '',
  captions: [],
})

/** What an ended job, or the job of another film, still has to say is not heard. */
export function videoReducer(state: VideoState, action: VideoAction): VideoState {
  const {signal} = action
  if (signal.aborted || signal !== state.abortController.signal) return state
  const {abortController, altText, captions} = state
  const kept = {abortController, altText, captions}
  switch (action.type) {
    case 'to_error':
      return {
        ...kept,
        status: 'error',
        progress: 100,
        error: action.error,
        asset: state.asset ?? null,
        video: state.video ?? null,
        jobId: 'jobId' in state ? state.jobId : null,
      }
    case 'update_alt_text':
      return {...state, altText: action.altText}
    case 'update_captions':
      return {...state, captions: action.updater(captions)}
    case 'update_progress': {
      const isMoving = state.status === 'compressing' || state.status === 'uploading'
      if (!isMoving || action.progress === state.progress) return state
      return {...state, progress: action.progress}
    }
    case 'compressing_to_uploading':
      if (state.status !== 'compressing') return state
      return {...kept, status: 'uploading', progress: 0, asset: state.asset, video: action.video}
    case 'uploading_to_processing': {
      if (state.status !== 'uploading') return state
      const {asset, video} = state
      const {jobId} = action
      return {...kept, status: 'processing', progress: 0, asset, video, jobId, jobStatus: null}
    }
    case 'update_job_status': {
      if (state.status !== 'processing') return state
      const {jobStatus} = action
      const {progress} = jobStatus
      return {
        ...state,
        jobStatus,
        progress: progress === undefined ? state.progress : progress / 100,
      }
    }
    case 'to_done': {
      if (state.status !== 'processing') return state
      const {asset, video} = state
      const pendingPublish = {blobRef: action.blobRef}
      return {...kept, status: 'done', progress: 100, asset, video, pendingPublish}
    }
  }
}
