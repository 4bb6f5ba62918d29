import type {QueryClient} from '@tanstack/react-query'
import type {Agent} from '@/atproto/agent'
import {registerTyped} from '@/base/account-scope'
import {AbortError} from '@/lib/errors/kinds'
import {isStitchAllowed} from '@/lib/posts/who-may-quote'
import {logger} from '@/logger'
import {dropImage} from '@/platform/photos'
import {whileSignedIn} from '@/state/cache/toggle'
import type {createComposerState} from '@/state/composer/state'
import {getPostgateRecord} from '@/state/posts/queries/postgate/repository'
import type {Work} from './pipeline'
import {isEnded, jobs, NoVideoFileError, type StitchJob} from './store'

/** What a stitch is made of, and where it goes. */
export interface StitchInput
  extends Pick<StitchJob, 'targetType' | 'thumbnailUrl' | 'userThumbnailUrl' | 'captionText'> {
  agent: Agent
  queryClient: QueryClient
  source: {
    postUri: string
    videoUrl: string
    /** Its file, where it was fetched already. */
    localPath?: string
    /** The part that is taken, in milliseconds. */
    startMs: number
    endMs: number
    isMuted: boolean
  }
  /** One's own half. Its file is the job's from now on; one of the phone's library stays. */
  clip: {uri: string; isTaken: boolean}
  /** How a post goes out. */
  langs?: string[]
  gates?: Parameters<typeof createComposerState>[0]['initInteractionSettings']
}

/** One at a time: a phone has enough to do with it. */
export class StitchBusyError extends Error {
  override name = 'StitchBusyError'

  constructor() {
    super('A stitch is already in progress. Please wait for it to finish.')
  }
}

/** The source's author lets nobody do this. */
export class StitchForbiddenError extends Error {
  override name = 'StitchForbiddenError'
}

interface Running {
  input: StitchInput
  work: Work
  control: AbortController
}

/** What goes on behind each job. */
const running = new Map<string, Running>()
let count = 0

const update = (id: string, change: Partial<StitchJob>) =>
  jobs.set(all => {
    const job = all.get(id)
    return job ? new Map(all).set(id, {...job, ...change}) : all
  })

/** Takes a job away that has ended, with the files that were kept for another try. */
export function dismissJob(id: string) {
  const {input} = running.get(id) ?? {}
  if (input?.clip.isTaken) dropImage(input.clip.uri)
  if (input?.userThumbnailUrl) dropImage(input.userThumbnailUrl)
  running.delete(id)
  jobs.set(all => new Map([...all].filter(([key]) => key !== id)))
}

/** The job stops at once, and is gone. */
export function cancelStitch(id: string) {
  running.get(id)?.control.abort()
  dismissJob(id)
}

async function run(id: string) {
  const {input, work, control} = running.get(id)!
  const {signal} = control
  const tell = (change: Partial<StitchJob>) => {
    if (!signal.aborted) update(id, change)
  }
  try {
    const {makeStitch} = await import('./pipeline')
    await makeStitch({id, ...input}, work, tell, signal)
    tell({status: 'done', progress: 100})
  } catch (error) {
    if (signal.aborted) return
    logger.error('StitchJobContext pipeline failed', {id, safeMessage: error})
    update(id, {
      status: 'failed',
      error: error instanceof Error ? error.message : 'Stitch failed',
      hasNoFile: error instanceof NoVideoFileError,
    })
  }
}

/** Begins to make a stitch, and gives the job's id. It goes on by itself. */
export async function startStitch(input: StitchInput): Promise<string> {
  const refuseSecond = () => {
    if ([...jobs.get().values()].some(job => !isEnded(job))) throw new StitchBusyError()
  }
  refuseSecond()
  const isCurrent = whileSignedIn()
  const {agent, source, targetType, thumbnailUrl, userThumbnailUrl, captionText} = input
  const gate = await getPostgateRecord({agent, postUri: source.postUri})
  if (!isStitchAllowed(gate?.embeddingRules)) throw new StitchForbiddenError('Not allowed')
  // Without them everybody could answer it, whatever its author has chosen for all posts.
  const asksGates = targetType === 'post' && !input.gates
  const gates = asksGates ? (await agent.getPreferences()).postInteractionSettings : input.gates
  if (!isCurrent()) throw new AbortError('Another account is here')
  refuseSecond()

  const id = `stitch_${++count}_${Date.now()}`
  running.set(id, {
    input: {...input, gates},
    work: {keys: new Map()},
    control: new AbortController(),
  })
  const shown = {targetType, thumbnailUrl, userThumbnailUrl, captionText}
  jobs.set(all => new Map(all).set(id, {id, status: 'compressing', progress: 0, ...shown}))
  void run(id)
  return id
}

/** Goes on where a job failed: what went up already is not sent again. */
export function retryStitch(id: string) {
  const job = jobs.get().get(id)
  if (job?.status !== 'failed') return
  update(id, {status: 'compressing', progress: 0, error: undefined})
  void run(id)
}

registerTyped(() => {
  const stopped = [...running]
  const shown = jobs.get()
  for (const [, {control}] of stopped) control.abort()
  running.clear()
  jobs.set(new Map())
  return () => {
    for (const [id, job] of stopped) running.set(id, job)
    jobs.set(shown)
  }
})

/** What stopped as others took their turn on the phone goes on, in the new session of its author. */
export function resumeStitches(agent: Agent) {
  for (const [id, {input, work, control}] of running) {
    if (!control.signal.aborted) continue
    running.set(id, {input: {...input, agent}, work, control: new AbortController()})
    if (!isEnded(jobs.get().get(id)!)) void run(id)
  }
}
