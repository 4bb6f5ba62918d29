import {createChannels} from '@/state/cache/channels'

type AppEvent =
  | 'soft-reset'
  | 'session-dropped'
  | 'network-confirmed'
  | 'network-lost'
  | 'post-created'
  | 'home-feed-refreshing'
  | 'home-feed-refresh-done'

const channels = createChannels<void>()

/** Each emit runs every listener before it returns. */
export const AppEventBus = {
  emit: (event: AppEvent) => channels.tell(event),
  /** What it gives ends it. */
  listen: (event: AppEvent, listener: () => void) => channels.listen(event, listener),
}

const pairOf = (event: AppEvent) =>
  [
    () => AppEventBus.emit(event),
    (listener: () => void) => AppEventBus.listen(event, listener),
  ] as const

/** The user asks again for the place where they already are: scroll to the top and refresh. */
export const [emitSoftReset, listenSoftReset] = pairOf('soft-reset')
export const [emitSessionDropped, listenSessionDropped] = pairOf('session-dropped')
/** Whether the last request of an account's agent came through. */
export const [emitNetworkConfirmed, listenNetworkConfirmed] = pairOf('network-confirmed')
export const [emitNetworkLost, listenNetworkLost] = pairOf('network-lost')
export const [emitPostCreated, listenPostCreated] = pairOf('post-created')
export const [emitHomeFeedRefreshing, listenHomeFeedRefreshing] = pairOf('home-feed-refreshing')
export const [emitHomeFeedRefreshDone, listenHomeFeedRefreshDone] = pairOf('home-feed-refresh-done')
