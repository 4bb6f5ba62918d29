import {createStore} from '@/base/store'

export type StitchStatus =
  | 'compressing'
  | 'uploading'
  | 'processing'
  | 'downloading'
  | 'uploading-zudi'
  | 'creating-story'
  | 'creating-post'
  | 'done'
  | 'failed'

export interface StitchJob {
  id: string
  status: StitchStatus
  /** From 0 to 100. */
  progress: number
  targetType: 'story' | 'post'
  /** Pictures of the two halves. */
  thumbnailUrl?: string
  userThumbnailUrl?: string
  captionText?: string
  error?: string
  /** Another try would fail, too: the source can only be played, not cut. */
  hasNoFile?: boolean
}

/** What the service sends in parts is no file that could be cut. */
export class NoVideoFileError extends Error {
  override name = 'NoVideoFileError'
}

export const jobs = createStore<ReadonlyMap<string, StitchJob>>(new Map())

export const isEnded = ({status}: StitchJob) => status === 'done' || status === 'failed'

/**
 * How long a job that has ended still shows. One that failed waits for its author where another try can help:
 * the film that was taken for it goes with the card.
 */
export const staysMs = ({status, hasNoFile}: StitchJob): number | undefined =>
  status === 'done' ? 3000 : hasNoFile ? 5000 : undefined

/** The running one, else the last that ended. */
const shownOf = (all: ReadonlyMap<string, StitchJob>) => {
  const list = [...all.values()]
  return list.find(job => !isEnded(job)) ?? list.at(-1)
}

export const useShownStitch = () => jobs.useValue(shownOf)
