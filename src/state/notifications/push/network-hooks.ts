import {useEffect, useEffectEvent} from 'react'
import {createSoon} from '@/base/soon'
import {IS_DEV} from '@/env'
import {logger} from '@/lib/notifications/logger'
import {LAYOUT, type Layout} from '@/lib/notifications/push/layout'
import {
  type DevicePushToken,
  getPushPermission,
  onPushToken,
  type PushPermission,
  requestPushPermission,
} from '@/platform/push'
import {useAgeAssurance} from '@/state/age/age-assurance'
import {useAnalytics} from '@/state/analytics/analytics'
import {useAgent, useSession} from '@/state/session'
import {_registerPushToken, isOnNetwork} from './network'
import {readDeviceToken} from './token'

const registerSoon = createSoon(_registerPushToken, 100)

export function useRegisterPushToken() {
  const agent = useAgent()
  const {currentAccount} = useSession()
  return ({token, isAgeRestricted}: {token: DevicePushToken; isAgeRestricted: boolean}) => {
    if (!currentAccount || !isOnNetwork(LAYOUT)) return
    registerSoon({agent, currentAccount, token, extra: {ageRestricted: isAgeRestricted}})
  }
}

export async function getPushToken(): Promise<DevicePushToken | undefined> {
  const {granted} = await getPushPermission()
  logger.debug('getPushToken', {granted})
  return granted ? readDeviceToken() : undefined
}

function useIsAgeRestricted() {
  const {Access, state} = useAgeAssurance()
  return state.access !== Access.Full
}

export function useGetAndRegisterPushToken() {
  const register = useRegisterPushToken()
  const isRestricted = useIsAgeRestricted()
  return async ({isAgeRestricted = isRestricted}: {isAgeRestricted?: boolean} = {}) => {
    if (IS_DEV || !isOnNetwork(LAYOUT)) return undefined
    const token = await getPushToken()
    logger.debug('useGetAndRegisterPushToken', {hasToken: !!token})
    if (token) register({token, isAgeRestricted})
    return token
  }
}

/** Keeps the network's service informed of where this phone gets its pushes. */
export function useNotificationsRegistration() {
  const did = useSession().currentAccount?.did
  const isAgeRestricted = useIsAgeRestricted()
  const register = useEffectEvent(useRegisterPushToken())
  const getAndRegister = useEffectEvent(useGetAndRegisterPushToken())
  useEffect(() => {
    if (!did || !isOnNetwork(LAYOUT)) return
    logger.debug('useNotificationsRegistration')
    void getAndRegister()
    return onPushToken(token => {
      register({token, isAgeRestricted})
      logger.debug('addPushTokenListener callback')
    })
  }, [did, isAgeRestricted])
}

type Moment = 'Login' | 'AfterOnboarding' | 'Home' | (string & {})

interface Question {
  layout: Layout
  hasSession: boolean
  permission: Pick<PushPermission, 'status' | 'canAskAgain'>
}

/** Whether people are asked at a moment if they want notifications. */
export function mayAsk(at: Moment, {layout, hasSession, permission}: Question): boolean {
  const {status, canAskAgain} = permission
  if (status === 'granted' || (status === 'denied' && !canAskAgain)) return false
  if (at === 'AfterOnboarding') return false
  if (at === 'Login') return layout !== 'games'
  return at !== 'Home' || hasSession
}

export function useRequestNotificationsPermission() {
  const {metric} = useAnalytics()
  const {hasSession} = useSession()
  const getAndRegister = useGetAndRegisterPushToken()
  return async (context: Moment) => {
    const permission = await getPushPermission()
    if (!mayAsk(context, {layout: LAYOUT, hasSession, permission})) return
    const {status, granted} = await requestPushPermission()
    metric('notifications:request', {context, status})
    if (granted) await (hasSession ? getAndRegister() : getPushToken())
  }
}
