import type {QueryClient} from '@tanstack/react-query'
import {
  CHAT_RQKEY,
  GOALS_RQKEY,
  GUESTS_RQKEY,
  POLL_RQKEY,
  STREAM_RQKEY,
} from '@/state/queries/live/keys'

const PARTS: Record<string, ((streamId: string) => unknown[]) | undefined> = {
  chat: CHAT_RQKEY,
  guests: GUESTS_RQKEY,
  poll: POLL_RQKEY,
  goals: GOALS_RQKEY,
  stream: STREAM_RQKEY,
}

/** Nobody waits for the next look when the room says what was changed. */
export function onRoomChanged(queryClient: QueryClient, what: string, streamId: string) {
  const key = Object.hasOwn(PARTS, what) && PARTS[what]
  if (key) void queryClient.invalidateQueries({queryKey: key(streamId)})
}
