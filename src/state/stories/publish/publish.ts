import type {QueryClient} from '@tanstack/react-query'
import {nextTid} from '@/atproto/ids/tid'
import {registerAccountReset} from '@/base/account-scope'
import {createSerial} from '@/base/serial'
import {unwrap} from '@/lib/api/mirvak/client'
import {createStory, type NewStory, type StoryMediaType} from '@/lib/api/mirvak/stories'
import {isCancelledError} from '@/lib/errors/kinds'
import {logger} from '@/logger'
import {dropImage} from '@/platform/photos'
import {keepForLater} from '@/state/outbox/outbox'
import {tellSoundUse} from '@/state/queries/sounds/changes'
import {storyMade} from '@/state/queries/stories/changes'
import {storyOnItsWay} from '../on-its-way'
import {type Prepared, preparePhoto, preparePoster, prepareVideo, putIntoStorage} from './files'

/** What a story says besides its picture. */
export type StoryWords = Omit<
  NewStory,
  'requestKey' | 'mediaKey' | 'mediaType' | 'thumbnailKey' | 'duration'
>

export interface StoryToPublish {
  /** A file of this phone. */
  uri: string
  mediaType: StoryMediaType
  /** Its file was made by the app, and goes once the story stands. */
  isTaken: boolean
  /** Of a video that lies in the storage already. */
  mediaKey?: string
  /** The picture that stands for a video; its first one without. */
  coverUri?: string
  words: StoryWords
}

/** A story on its way, with what is done of it: a second try goes on from there. */
interface Job {
  story: StoryToPublish
  queryClient: QueryClient
  requestKey: string
  control: AbortController
  progress: number
  hasFailed: boolean
  media?: Prepared
  mediaKey?: string
  thumbnailKey?: string
}

let jobs: Job[] = []
const inTurn = createSerial()

/** All that are on their way look like one. */
function tell() {
  if (!jobs.length) return storyOnItsWay.set(null)
  const progress = jobs.reduce((sum, job) => sum + job.progress, 0) / jobs.length
  storyOnItsWay.set({
    progress,
    hasFailed: jobs.some(({hasFailed}) => hasFailed),
    retry: () => jobs.filter(({hasFailed}) => hasFailed).forEach(begin),
    discard: () => jobs.filter(({hasFailed}) => hasFailed).forEach(drop),
  })
}

const reach = (job: Job, progress: number) => {
  if (progress <= job.progress) return
  job.progress = progress
  tell()
}

/** The files that the app made for it go with it. */
function drop(job: Job) {
  job.control.abort()
  jobs = jobs.filter(other => other !== job)
  const {uri, isTaken, coverUri} = job.story
  if (isTaken) dropImage(uri)
  if (coverUri) dropImage(coverUri)
  if (job.media && job.media.uri !== uri) dropImage(job.media.uri)
  tell()
}

async function sendFiles(job: Job) {
  const {story, control} = job
  const {signal} = control
  const isVideo = story.mediaType === 'video'
  const part = (from: number, to: number) => (done: number) => reach(job, from + done * (to - from))
  job.media ??= isVideo
    ? await prepareVideo(story, {onProgress: part(0, 0.3), signal})
    : await preparePhoto(story.uri)
  signal.throwIfAborted()
  job.mediaKey ??= await putIntoStorage(job.media, story.mediaType, {
    onProgress: part(0.3, 0.85),
    signal,
  })
  if (isVideo && !job.thumbnailKey) {
    const poster = await preparePoster(story)
    signal.throwIfAborted()
    job.thumbnailKey = await putIntoStorage(poster, 'image', {signal})
    if (poster.uri !== story.coverUri) dropImage(poster.uri)
  }
  reach(job, 0.9)
}

async function send(job: Job) {
  const {story, requestKey, control, queryClient} = job
  await sendFiles(job)
  control.signal.throwIfAborted()
  const made = unwrap(
    await createStory({
      ...story.words,
      requestKey,
      mediaKey: job.mediaKey!,
      mediaType: story.mediaType,
      thumbnailKey: job.thumbnailKey,
      duration: job.media?.seconds,
    }),
  )
  if (control.signal.aborted) return
  drop(job)
  storyMade(queryClient, made.authorDid)
  const {soundId} = story.words
  if (!soundId) return
  const use = {soundId, input: {storyId: made.id}}
  await tellSoundUse(queryClient, use).catch(() =>
    keepForLater(made.authorDid, {kind: 'sound', ...use}),
  )
}

function begin(job: Job) {
  job.hasFailed = false
  tell()
  void inTurn('stories', () => send(job)).catch(error => {
    if (!jobs.includes(job)) return
    if (!isCancelledError(error)) {
      logger.error('Story: not published', {safeMessage: (error as Error).message})
    }
    job.hasFailed = true
    tell()
  })
}

/** Carries a story on after its camera has gone. One's own face in the tray tells how far it is. */
export function publishStory(queryClient: QueryClient, story: StoryToPublish) {
  const job: Job = {
    ...{story, queryClient, requestKey: nextTid(), mediaKey: story.mediaKey},
    control: new AbortController(),
    ...{progress: 0, hasFailed: false},
  }
  jobs = [...jobs, job]
  begin(job)
}

registerAccountReset('stories on their way', () => jobs.forEach(drop))
