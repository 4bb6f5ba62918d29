import {useSyncExternalStore} from 'react'
import {navigationRef} from '@/state/shell/navigation/ref'
import {getCurrentRoute} from '@/state/shell/routes/state'

const subscribe = (listener: () => void) => navigationRef.addListener('state', listener)
const read = () => (navigationRef.isReady() ? navigationRef.getRootState() : undefined)

/** The screen that is shown, for what stands beside the screens. */
export const useCurrentRoute = () =>
  getCurrentRoute(useSyncExternalStore(subscribe, read, () => undefined))
