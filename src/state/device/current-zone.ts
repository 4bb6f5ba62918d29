import {useSyncExternalStore} from 'react'
import {onAppStateChange} from '@/platform/app-state'
import {readTimeZone} from '@/platform/time-zone'

let zone: string | undefined
// Whoever comes back to the app may have crossed a border.
onAppStateChange(() => {
  zone = undefined
})

const current = () => {
  zone ??= readTimeZone()
  return zone
}
const subscribe = (listener: () => void) => onAppStateChange(listener).remove

/**
 * The phone's time zone, where a view goes by it: the compiler of React would keep what `readTimeZone` told before a
 * journey, and the hours that were written then. A page of hours takes it as its `key`.
 */
export const useCurrentZone = () => useSyncExternalStore(subscribe, current, current)
