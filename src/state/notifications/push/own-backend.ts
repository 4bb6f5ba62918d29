import {list, text} from '@/atproto/lexicon/read'
import {createBackoff} from '@/base/backoff'
import {createOnce} from '@/base/once'
import {IS_DEV} from '@/env'
import {MirvakApiClient} from '@/lib/api/mirvak/client'
import {timeout} from '@/lib/async/wait'
import {kindOf} from '@/lib/errors/kinds'
import {registerPushPhone, unregisterPushPhone} from '@/lib/notifications/api/notifications'
import {logger} from '@/logger'
import {application, getAndroidId} from '@/platform/application'
import {renewDevicePushToken} from '@/platform/push'
import {currentAccount} from '@/state/session/current-account'
import {device} from '@/storage'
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
  // Whoever is back wants them again.
  isEnded(userDid)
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
 * Whose pushes are to end: nobody reads them here any more. It outlives the app, which may have no network, or a
 * backend that stumbles, when somebody signs out.
 */
const LEFT = ['leftPushes']
const leftOnes = () => device.get(LEFT, list(text)) ?? []
const setLeft = (dids: string[]) => device.set(LEFT, dids.length ? dids : undefined)
/** The backend's tokens of those who left. They are never kept: after a restart there is none. */
const backendTokens = new Map<string, string>()

function isEnded(did: string) {
  backendTokens.delete(did)
  setLeft(leftOnes().filter(one => one !== did))
}

/**
 * Ends an account's pushes to this phone. The account may be gone before the answer comes: its token of the
 * backend is taken at once, and the request goes out beside those of whoever follows.
 */
export async function unregisterMirvakPushToken(
  userDid: string,
  backendToken: string | undefined,
): Promise<void> {
  setLeft([...leftOnes().filter(did => did !== userDid), userDid])
  if (backendToken) backendTokens.set(userDid, backendToken)
  await endLeftPushes()
}

const retry = createBackoff()

/** Tries again what has not ended yet, ever more rarely. */
export async function endLeftPushes() {
  await endThem()
  if (leftOnes().length) retry.run(() => void endLeftPushes())
  else retry.reset()
}

const endThem = createOnce(async () => {
  const left = leftOnes()
  if (!left.length) return
  const token = lastToken ?? (await readDeviceToken())?.data
  if (!token) return setLeft([])
  const nameless: string[] = []
  for (const userDid of left) {
    const backendToken = backendTokens.get(userDid)
    if (!backendToken) nameless.push(userDid)
    else {
      try {
        // One that arrives later would bring the account's pushes back.
        await registering
        const client = new MirvakApiClient()
        client.setAuth(userDid, backendToken)
        await unregisterPushPhone({token, userDid}, client)
        isEnded(userDid)
        logger.debug('Mirvak push token unregistered successfully')
      } catch (error) {
        logger.error('Failed to unregister Mirvak push token', {error: String(error)})
        if (kindOf(error) === 'signed-out') backendTokens.delete(userDid)
      }
    }
  }
  if (nameless.length) await takeNewToken(nameless)
})

/** Nobody can speak for those who left: what is sent to this phone in their name must find nobody. */
async function takeNewToken(left: string[]) {
  try {
    const {data: token} = await renewDevicePushToken()
    left.forEach(isEnded)
    lastToken = token
    const userDid = currentAccount.get()?.did
    if (userDid) void _registerMirvakPushToken({userDid, token})
  } catch (error) {
    logger.warn('Mirvak: the phone keeps its push token for now', {error: String(error)})
  }
}
