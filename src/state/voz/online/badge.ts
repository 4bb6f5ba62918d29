/*
 * Resets the badge count of the games app on a native platform: when it mounts in front, when it
 * comes to the front, and when a push arrives while it is there. A reset that fails is only
 * logged, so callers need not wait for it or catch anything.
 */
import {useEffect} from 'react'
import {IS_GAMES_APP, IS_NATIVE} from '@/env'
import {logger} from '@/logger'
import {getCurrentState, onAppStateChange} from '@/platform/app-state'
import {onPushReceived} from '@/platform/push'
import {resetBadgeCount} from '@/state/notifications/push/badge'

export const clearSigBadge = () =>
  resetBadgeCount().catch(error =>
    logger.warn('Dud: the badge was not cleared', {safeMessage: String(error)}),
  )

/** Whoever has the app in front has seen what its icon counts. */
export function useSigBadgeClear({gamesApp = IS_GAMES_APP, native = IS_NATIVE} = {}) {
  const isOn = gamesApp && native
  useEffect(() => {
    if (!isOn) return
    let last = getCurrentState()
    if (last === 'active') void clearSigBadge()
    const states = onAppStateChange(state => {
      // Only the change into active counts; a second active event in a row resets nothing.
      if (state === 'active' && last !== 'active') void clearSigBadge()
      last = state
    })
    const stopPushes = onPushReceived(() => {
      if (getCurrentState() === 'active') void clearSigBadge()
    })
    return () => {
      states.remove()
      stopPushes()
    }
  }, [isOn])
}
