import {createStore} from '@/base/store'

export {
  emitNetworkConfirmed,
  emitNetworkLost,
  listenNetworkConfirmed,
  listenNetworkLost,
} from '@/state/session/network-events'

/** Each emit runs every listener before it returns. */
function createEvent() {
  const event = createStore(undefined, 'always')
  return [() => event.set(undefined), (listener: () => void) => event.subscribe(listener)] as const
}

/** The user asks again for the place where they already are: scroll to the top and refresh. */
export const [emitSoftReset, listenSoftReset] = createEvent()
export const [emitSessionDropped, listenSessionDropped] = createEvent()
export const [emitPostCreated, listenPostCreated] = createEvent()
export const [emitHomeFeedRefreshing, listenHomeFeedRefreshing] = createEvent()
export const [emitHomeFeedRefreshDone, listenHomeFeedRefreshDone] = createEvent()
