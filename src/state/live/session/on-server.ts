import {getMirvakApiClient, MirvakApiClient} from '@/lib/api/mirvak/client'
import {
  type ActiveStream,
  createStream,
  deleteStream,
  getActiveStream,
  type NewStream,
  stopStream,
} from '@/lib/api/mirvak/streaming/streams'
import {timeout} from '@/lib/async/wait'
import {logger} from '@/logger'
import {randomUUID} from '@/platform/random'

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
    const old: ActiveStream = await getActiveStream().catch(() => ({active: false}))
    if (!old.stream?.id) throw error
    const end = old.stream.status === 'live' ? stopStream : deleteStream
    await end(old.stream.id).catch(() => {})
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

/** Speaks for one account to the end, also once somebody else is at the phone. */
export function speakerFor(did: string) {
  const {jwtToken} = getMirvakApiClient()
  const client = new MirvakApiClient()
  const take = (token: string | null) => {
    if (token && getMirvakApiClient().getCurrentDid() === did) client.setAuth(did, token)
  }
  take(jwtToken.get())
  return {client, stop: jwtToken.subscribe(take)}
}
