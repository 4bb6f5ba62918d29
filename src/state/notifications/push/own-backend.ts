import {IS_DEV} from '@/env'
import {MirvakApiClient} from '@/lib/api/mirvak/client'
import {timeout} from '@/lib/async/wait'
import {registerPushPhone, unregisterPushPhone} from '@/lib/notifications/api/notifications'
import {logger} from '@/logger'
import {application, getAndroidId} from '@/platform/application'
import {currentAccount} from '@/state/session/current-account'
import {readDeviceToken} from './token'

/** Before the second, third and fourth attempt. */
const PAUSES = [2000, 5000, 10_000]

/** What the backend was last given for this phone. */
let lastToken: string | undefined
let registering: Promise<unknown> = Promise.resolve()

interface Owner {
  userDid: string
  token: string
}

const beginningOf = (token: string) => `${token.slice(0, 12)}...`

/** Has the backend send an account's pushes to this phone, for as long as the account is in use. */
export async function _registerMirvakPushToken({userDid, token}: Owner): Promise<void> {
  const phone = {
    platform: 'android',
    token,
    userDid,
    deviceId: getAndroidId() ?? `android-${userDid.slice(0, 12)}`,
    appVersion: application.version,
    environment: IS_DEV ? 'sandbox' : 'production',
    app: application.id,
  } as const
  for (let attempt = 0; attempt <= PAUSES.length; attempt++) {
    if (attempt) await timeout(PAUSES[attempt - 1])
    if (currentAccount.get()?.did !== userDid) return
    const {platform, deviceId} = phone
    const about = {platform, tokenPrefix: beginningOf(token), deviceId, attempt}
    logger.info('Mirvak: registering push token', about)
    lastToken = token
    try {
      const reply = registerPushPhone(phone)
      registering = reply.catch(() => {})
      if (await reply) {
        logger.info('Mirvak push token registered successfully')
        return
      }
      logger.warn('Mirvak push token registration returned unsuccessful')
    } catch (error) {
      const details = {attempt, maxRetries: PAUSES.length, error: String(error)}
      logger.warn('Mirvak push token registration failed', details)
    }
  }
  logger.error('Mirvak push token registration failed after all retries')
}

/**
 * Ends an account's pushes to this phone. The account may be gone before the answer comes: its token of the
 * backend is taken at once, and the request goes out beside those of whoever follows.
 */
export async function unregisterMirvakPushToken(
  userDid: string,
  backendToken: string | undefined,
): Promise<void> {
  if (!backendToken) return
  const known = lastToken
  try {
    const token = known ?? (await readDeviceToken())?.data
    if (!token) return
    // One that arrives later would bring the account's pushes back.
    await registering
    const client = new MirvakApiClient()
    client.setAuth(userDid, backendToken)
    await unregisterPushPhone({token, userDid}, client)
    logger.debug('Mirvak push token unregistered successfully')
  } catch (error) {
    logger.error('Failed to unregister Mirvak push token', {error: String(error)})
  }
}
