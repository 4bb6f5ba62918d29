/*
 * Brings the phone's push token to the backend for the account in use. The token comes from a read
 * shortly after the start or from the platform when it changes, and both ways meet in
 * registerSoon, which own-backend's retries follow. Other hooks can hand in a token of their own
 * through the same path.
 */
import {useEffect, useEffectEvent} from 'react'
import {createSoon} from '@/base/soon'
import {LAYOUT} from '@/lib/notifications/push/layout'
import {logger} from '@/logger'
import {getPushPermission, onPushToken, requestPushPermission} from '@/platform/push'
import {useSession} from '@/state/session'
import {_registerMirvakPushToken} from './own-backend'
import {readDeviceToken} from './token'

const START_MS = 1500

const registerSoon = createSoon(_registerMirvakPushToken, 100)

/** Registers a token that was obtained somewhere, for whoever is signed in. */
export function useMirvakPushTokenRegistration() {
  const userDid = useSession().currentAccount?.did
  return (token: string) => {
    // Without an account the token is dropped. Nothing is lost by that: the effect below reads it
    // again once there is a did.
    if (userDid) registerSoon({userDid, token})
  }
}

/** The phone's token, if it may be used. Neither edition asks for that at the start. */
export async function readAllowedToken(layout = LAYOUT): Promise<string | undefined> {
  const {granted} = await getPushPermission()
  logger.info('Mirvak push: permission check', {granted})
  if (!granted) {
    if (layout !== 'older') return undefined
    const {status} = await requestPushPermission()
    logger.info('Mirvak push: requested permission', {status})
    if (status !== 'granted') return undefined
  }
  const token = (await readDeviceToken())?.data
  const tokenPrefix = token ? `${token.slice(0, 12)}...` : 'none'
  logger.info('Mirvak push: got device token', {hasToken: !!token, tokenPrefix})
  return token
}

/** Keeps the own backend informed of where this phone gets its pushes. */
export function useMirvakNotificationsRegistration() {
  const did = useSession().currentAccount?.did
  // As an effect event it sees the latest account without being a dependency, so the effect
  // restarts only when the did changes.
  const register = useEffectEvent(useMirvakPushTokenRegistration())
  useEffect(() => {
    if (!did) return
    // Clearing the timer can't stop a permission request that is already open. The flag makes its
    // late answer count for nothing.
    let isOver = false
    const take = (token: string | undefined) => {
      if (token && !isOver) register(token)
    }
    const stopFollowing = onPushToken(({data}) => take(data))
    const timer = setTimeout(() => {
      readAllowedToken().then(take, error =>
        logger.error('Failed to get push token for Mirvak', {error: String(error)}),
      )
    }, START_MS)
    return () => {
      isOver = true
      clearTimeout(timer)
      stopFollowing()
    }
  }, [did])
}
