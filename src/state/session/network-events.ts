import {createStore} from '@/base/store'

/** Whether the last request of an account's agent came through. Each emit reaches every listener. */
const confirmed = createStore(undefined, 'always')
const lost = createStore(undefined, 'always')

export const emitNetworkConfirmed = () => confirmed.set(undefined)
export const emitNetworkLost = () => lost.set(undefined)
export const listenNetworkConfirmed = (listener: () => void) => confirmed.subscribe(listener)
export const listenNetworkLost = (listener: () => void) => lost.subscribe(listener)
