import {getMirvakApiClient, type MirvakApiClient, MirvakApiError} from '@/lib/api/mirvak/client'
import {orGone} from '@/lib/api/mirvak/missing'
import {timeout} from '@/lib/async/wait'
import {cancelScheduledStream} from '@/lib/live/api/streaming/schedule'
import {
  type ActiveStream,
  createStream,
  deleteStream,
  getActiveStream,
  type NewStream,
  stopStream,
} from '@/lib/live/api/streaming/streams'
import {logger} from '@/logger'
import {randomUUID} from '@/platform/random'
import {queryClient} from '@/state/queries/client'
import {SCHEDULE_LISTS} from '../queries/keys'

const STOP_AGAIN_MS = [0, 2000, 10_000, 30_000]

export const textOf = (error: unknown) => (error instanceof Error && error.message) || 'error'

/**
 * Creates a stream. An older live of one's own that still runs makes way. `check` fails where it is no
 * longer wanted.
 */
export async function createAfresh(input: Omit<NewStream, 'requestKey'>, check = () => {}) {
  try {
    return await createStream({...input, requestKey: randomUUID()})
  } catch (error) {
    check()
    const {stream: old}: ActiveStream = await getActiveStream().catch(() => ({active: false}))
    // What was in the way can have ended meanwhile: who ends one begins the next at once.
    const wasInWay = error instanceof MirvakApiError && error.status === 409
    if (!old?.id && !wasInWay) throw error
    const end = old?.status === 'live' ? stopStream : deleteStream
    if (old?.id) await end(old.id).catch(() => {})
    check()
    return createStream({...input, requestKey: randomUUID()})
  }
}

type End = (streamId: string, client?: MirvakApiClient) => Promise<unknown>

/** A live that nobody can see any more must not stay "live" for others. */
export async function endOnServer(
  streamId: string,
  end: End,
  client = getMirvakApiClient(),
): Promise<void> {
  for (const wait of STOP_AGAIN_MS) {
    await timeout(wait)
    try {
      await end(streamId, client)
      return
    } catch (error) {
      logger.warn('live: the stream was not ended', {safeMessage: textOf(error)})
    }
  }
}

/** Nobody is called any more to what has been. Before its end they still are: it may have begun early. */
export async function endPlan(planId: string | undefined, client?: MirvakApiClient) {
  if (!planId) return
  await endOnServer(planId, (id, voice) => orGone(cancelScheduledStream(id, voice)), client)
  void queryClient.invalidateQueries({queryKey: SCHEDULE_LISTS})
}
