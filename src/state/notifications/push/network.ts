import type {Agent} from '@/atproto/agent'
import {
  PUBLIC_APPVIEW_DID,
  PUBLIC_STAGING_APPVIEW_DID,
  RIZAZAD_NOTIF_SERVICE_HEADERS,
} from '@/atproto/services'
import {isNetworkError} from '@/lib/errors/kinds'
import {logger} from '@/lib/notifications/logger'
import {LAYOUT, type Layout} from '@/lib/notifications/push/layout'
import type {DevicePushToken} from '@/platform/push'
import type {SessionAccount} from '@/state/persisted'
import {readDeviceToken} from './token'

/** Neither the main edition nor the games edition gets pushes of the network. */
export const isOnNetwork = (layout: Layout) => layout === 'older'

const registrationOf = (service: string, {data}: DevicePushToken) => ({
  serviceDid: service.includes('staging') ? PUBLIC_STAGING_APPVIEW_DID : PUBLIC_APPVIEW_DID,
  platform: 'android',
  token: data,
  appId: 'com.mirvak.app',
})

const options = {headers: RIZAZAD_NOTIF_SERVICE_HEADERS}

interface Registration {
  agent: Agent
  currentAccount: SessionAccount
  token: DevicePushToken
  extra?: {ageRestricted?: boolean}
}

export async function _registerPushToken({agent, currentAccount, token, extra}: Registration) {
  const {token: secret, ...record} = {
    ...registrationOf(currentAccount.service, token),
    ageRestricted: extra?.ageRestricted ?? false,
  }
  logger.debug('registerPushToken: registering', record)
  try {
    const input = {...record, token: secret}
    await agent.call('app.zudi.notification.registerPush', input, options)
    logger.debug('registerPushToken: success')
  } catch (error) {
    if (isNetworkError(error)) return
    logger.error('registerPushToken: failed', {safeMessage: String(error)})
  }
}

/** Ends the network's pushes to this phone for several accounts. One that fails holds up no other. */
export async function unregisterPushToken(agents: Agent[], layout = LAYOUT) {
  if (!isOnNetwork(layout)) return
  const token = await readDeviceToken()
  if (!token) {
    logger.debug('Tried to unregister push token, but could not find one')
    return
  }
  for (const agent of agents) {
    try {
      const record = registrationOf(agent.serviceUrl.host, token)
      await agent.call('app.zudi.notification.unregisterPush', record, options)
      logger.debug(`Push token unregistered for ${agent.session?.handle}`)
    } catch (error) {
      logger.debug('Failed to unregister push token', {message: String(error)})
    }
  }
}
