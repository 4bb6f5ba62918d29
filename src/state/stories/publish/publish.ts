import {i18n} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import {nextTid} from '@/atproto/ids/tid'
import {createSerial} from '@/base/serial'
import {unwrap} from '@/lib/api/mirvak/client'
import {isCancelledError, kindOf} from '@/lib/errors/kinds'
import {createStory, type NewStory, type StoryMediaType} from '@/lib/stories/api/stories'
import {SENT_WITHIN_MS} from '@/lib/stories/limits'
import {logger} from '@/logger'
import {announce} from '@/platform/accessibility'
import {dropImage} from '@/platform/photos'
import {keepForLater} from '@/state/outbox/outbox'
import {queryClient} from '@/state/queries/client'
import {currentAccount} from '@/state/session/current-account'
import {tellNoticed} from '@/state/shell/noticed'
import {tellSoundUse} from '@/state/sounds/queries/changes'
import {soundJob} from '@/state/sounds/sound-job'
import {storyMade} from '@/state/stories/queries/changes'
import {storyOnItsWay} from '../on-its-way'
import {preparePhoto, preparePoster, prepareVideo, putIntoStorage} from './files'
import {dropFiles, type KeptStory, keepStories, keptStories} from './kept'

/** What a story says besides its picture. */
type StoryWords = Omit<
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

interface Job extends KeptStory {
  control: AbortController
  progress: number
}

/** Those of the account that is at the phone. */
let jobs: Job[] = []
let owner: string | undefined
const inTurn = createSerial()

function keep() {
  if (owner)
    keepStories(
      owner,
      jobs.map(({control: _, progress: __, ...story}) => story),
    )
}

/** All that are on their way look like one. */
function tell() {
  if (!jobs.length) return storyOnItsWay.set(null)
  const progress = jobs.reduce((sum, job) => sum + job.progress, 0) / jobs.length
  const failed = jobs.filter(({hasFailed}) => hasFailed)
  // Whoever is asked about these decides about no other, and one of them may be on its way again.
  const asked = () => failed.filter(job => job.hasFailed && jobs.includes(job))
  storyOnItsWay.set({
    progress,
    failed: failed.length,
    retry: () => asked().forEach(begin),
    discard: () => asked().forEach(drop),
  })
}

const reach = (job: Job, progress: number) => {
  if (progress <= job.progress) return
  job.progress = progress
  tell()
}

function drop(job: Job) {
  job.control.abort()
  jobs = jobs.filter(other => other !== job)
  keep()
  dropFiles(job)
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
  keep()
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
  keep()
  reach(job, 0.9)
}

async function send(job: Job) {
  const {story, requestKey, control} = job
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
  // For the eye the ring around one's own face has gone.
  announce(i18n._(msg`Your story is out`))
  const {soundId} = story.words
  if (!soundId) return
  const use = {soundId, input: {storyId: made.id}}
  await tellSoundUse(queryClient, use).catch(() => keepForLater(made.authorDid, soundJob(use)))
}

function begin(job: Job) {
  job.hasFailed = false
  keep()
  tell()
  void inTurn('stories', () => send(job)).catch(error => {
    if (!jobs.includes(job)) return
    if (kindOf(error) === 'refused') {
      // A file may not have arrived, whatever its storage said: the next try sends both anew.
      job.mediaKey = job.story.mediaKey
      job.thumbnailKey = undefined
    }
    if (!isCancelledError(error)) {
      logger.error('Story: not published', {safeMessage: (error as Error).message})
    }
    job.hasFailed = true
    keep()
    tell()
    tellNoticed(i18n._(msg`Your story was not sent`), false, {
      type: 'error',
      duration: 8000,
      action: {label: i18n._(msg`Try again`), press: () => storyOnItsWay.get()?.retry()},
    })
  })
}

/** Carries a story on after its camera has gone. One's own face in the tray tells how far it is. */
export function publishStory(story: StoryToPublish) {
  const job: Job = {
    story,
    requestKey: nextTid(),
    at: Date.now(),
    mediaKey: story.mediaKey,
    control: new AbortController(),
    progress: 0,
    hasFailed: false,
  }
  jobs = [...jobs, job]
  begin(job)
}

/** What is broken off so often may itself be what ends the app. */
const MOST_BREAKS = 3

/** What broke off as others took their turn, or the app ended, goes on. */
function enter(did: string | undefined) {
  if (did === owner) return
  for (const {control} of jobs) control.abort()
  owner = did
  jobs = (did ? keptStories(did) : []).map(({breaks = 0, ...story}) => ({
    ...story,
    breaks: breaks + 1,
    hasFailed: story.hasFailed || breaks >= MOST_BREAKS || Date.now() - story.at > SENT_WITHIN_MS,
    control: new AbortController(),
    progress: 0,
  }))
  tell()
  for (const job of jobs) if (!job.hasFailed) begin(job)
}

currentAccount.subscribe(now => enter(now?.did))
enter(currentAccount.get()?.did)
