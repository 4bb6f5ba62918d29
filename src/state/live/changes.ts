import {hashKey, type QueryClient, type QueryKey} from '@tanstack/react-query'
import {createLastWish} from '@/base/last-wish'
import {timeout} from '@/lib/async/wait'
import {untilSeen} from '@/platform/app-state'
import {
  CHAT_RQKEY,
  GOALS_RQKEY,
  GUESTS_RQKEY,
  POLL_RQKEY,
  STREAM_RQKEY,
} from '@/state/live/queries/keys'
import {isMicrophoneTaken} from '@/state/microphone'
import {COMMERCE_QUERY_KEYS} from '@/state/trade/queries/keys'

const PARTS: Record<string, ((streamId: string) => unknown[]) | undefined> = {
  chat: CHAT_RQKEY,
  guests: GUESTS_RQKEY,
  poll: POLL_RQKEY,
  goals: GOALS_RQKEY,
  stream: STREAM_RQKEY,
  pins: streamId => [COMMERCE_QUERY_KEYS.liveShoppingPins, streamId],
}

const RESTS_MS = 600
/** The chat of a room that has talked for hours is long: its next look waits so many times as long as the last took. */
const RESTS_TIMES = 3
const looks = new Map<string, (queryClient: QueryClient) => Promise<void>>()

/**
 * One look at a time, and one more for all that changes meanwhile: in a busy room each change would call off
 * the look before it, and none would ever be answered.
 */
function lookAgain(queryClient: QueryClient, queryKey: QueryKey, isLong: boolean) {
  const name = hashKey(queryKey)
  const look =
    looks.get(name) ??
    createLastWish(async (client: QueryClient) => {
      // Who is heard in a pocket has to learn there, too, that they are off the stage.
      if (!isMicrophoneTaken()) await untilSeen()
      const askedAt = Date.now()
      await client.invalidateQueries({queryKey})
      const took = Date.now() - askedAt
      await timeout(isLong ? Math.max(RESTS_MS, RESTS_TIMES * took) : RESTS_MS)
    })
  looks.set(name, look)
  void look(queryClient).finally(() => looks.delete(name))
}

/** Nobody waits for the next look when the room says what was changed. */
export function onRoomChanged(queryClient: QueryClient, what: string, streamId: string) {
  const key = Object.hasOwn(PARTS, what) && PARTS[what]
  if (key) lookAgain(queryClient, key(streamId), what === 'chat')
}
