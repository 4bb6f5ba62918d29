import {list, map, text} from '@/atproto/lexicon/read'
import {createBackoff} from '@/base/backoff'
import {createOnce} from '@/base/once'
import {IS_DEV} from '@/env'
import {MirvakApiClient, unwrap} from '@/lib/api/mirvak/client'
import {registerUser} from '@/lib/api/mirvak/users'
import {timeout} from '@/lib/async/wait'
import {kindOf} from '@/lib/errors/kinds'
import {registerPushPhone, unregisterPushPhone} from '@/lib/notifications/api/notifications'
import {logger} from '@/logger'
import {application, getAndroidId} from '@/platform/application'
import {renewDevicePushToken} from '@/platform/push'
import * as persisted from '@/state/persisted'
import {accessOf} from '@/state/session/actions'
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

const phoneOf = ({userDid, token}: Owner) =>
  ({
    platform: 'android',
    token,
    userDid,
    deviceId: getAndroidId() ?? `android-${userDid.slice(0, 12)}`,
    appVersion: application.version,
    environment: IS_DEV ? 'sandbox' : 'production',
    app: application.id,
  }) as const

/** By which push token the backend reaches each account here: the end of it tells one from the next. */
const GIVEN = ['pushTokens']
const givenTokens = () => device.get(GIVEN, map(text)) ?? {}
const endOf = (token: string) => token.slice(-12)
const noteGiven = ({userDid, token}: Owner) =>
  device.set(GIVEN, {...givenTokens(), [userDid]: endOf(token)})

/** Whoever leaves meanwhile is told to the backend after this. */
function give(owner: Owner, client?: MirvakApiClient) {
  const reply = registerPushPhone(phoneOf(owner), client)
  registering = Promise.allSettled([registering, reply])
  return reply
}

/** Has the backend send an account's pushes to this phone, for as long as the account is in use. */
export async function _registerMirvakPushToken({userDid, token}: Owner): Promise<void> {
  const {platform, deviceId} = phoneOf({userDid, token})
  // Whoever is back wants them again.
  isEnded(userDid)
  for (let attempt = 0; attempt <= PAUSES.length; attempt++) {
    if (attempt) await timeout(PAUSES[attempt - 1])
    if (currentAccount.get()?.did !== userDid) return
    const about = {platform, tokenPrefix: beginningOf(token), deviceId, attempt}
    logger.info('Mirvak: registering push token', about)
    lastToken = token
    try {
      if (await give({userDid, token})) {
        logger.info('Mirvak push token registered successfully')
        noteGiven({userDid, token})
        await registerOthers(token)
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
/** Those of them whose token is still being asked for. */
const awaited = new Set<string>()

function isEnded(did: string) {
  backendTokens.delete(did)
  setLeft(leftOnes().filter(one => one !== did))
}

/**
 * Ends an account's pushes to this phone. The account may be gone before the answer comes: the request goes out
 * with its own token of the backend, beside those of whoever follows.
 */
export async function unregisterMirvakPushToken(
  userDid: string,
  token: string | undefined | Promise<string | undefined>,
): Promise<void> {
  // Whoever signs out may close the app before the token is there.
  setLeft([...leftOnes().filter(did => did !== userDid), userDid])
  const {[userDid]: _, ...others} = givenTokens()
  device.set(GIVEN, others)
  awaited.add(userDid)
  const backendToken = await token
  awaited.delete(userDid)
  if (backendToken) backendTokens.set(userDid, backendToken)
  await endThem()
  endLeftPushes()
}

const retry = createBackoff(1000, 60_000)

/** Tries what has not ended yet, ever more rarely. */
export function endLeftPushes() {
  if (leftOnes().length) retry.run(() => void endThem().then(endLeftPushes))
  else retry.reset()
}

const endThem = createOnce(async () => {
  const left = leftOnes().filter(did => !awaited.has(did))
  if (!left.length) return
  const token = lastToken ?? (await readDeviceToken())?.data
  if (!token) return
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
    else await registerOthers(token)
  } catch (error) {
    logger.warn('Mirvak: the phone keeps its push token for now', {error: String(error)})
  }
}

/** As it is now: whoever was asked about may have left since. */
const isSignedIn = (userDid: string) =>
  persisted.get('session').accounts.some(({did, refreshJwt}) => did === userDid && refreshJwt)

/**
 * The phone's token changes now and then. Whoever else is signed in here would get no more pushes until it is
 * their turn.
 */
async function registerOthers(token: string) {
  for (const {did, handle} of persisted.get('session').accounts) {
    if (!isSignedIn(did) || did === currentAccount.get()?.did) continue
    if (givenTokens()[did] === endOf(token)) continue
    try {
      const accessJwt = await accessOf(did)
      if (!accessJwt) continue
      const client = new MirvakApiClient()
      const known = unwrap(await registerUser({did, handle, accessJwt}, client))
      if (!known.token || !isSignedIn(did)) continue
      client.setAuth(did, known.token)
      if (await give({userDid: did, token}, client)) noteGiven({userDid: did, token})
    } catch (error) {
      logger.warn('Mirvak: another account gets no pushes for now', {error: String(error)})
    }
  }
}
