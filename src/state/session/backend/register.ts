import type {QueryClient} from '@tanstack/react-query'
import {createSlot} from '@/base/slot'
import {getMirvakApiClient, unwrap} from '@/lib/api/mirvak/client'
import {type MirvakUser, type Registration, registerUser} from '@/lib/api/mirvak/users'
import {logger} from '@/logger'
import {MirvakDebug} from '@/logger/debug'
import type {SessionAccount} from '@/state/persisted'
import {currentAccount} from '../current-account'
import {isJwtExpired} from '../jwt'
import {RQKEY, RQKEY_BULK_ROOT} from './own-user'
import {clearSignedIn, signInToTell} from './sign-in-marks'

/** Keeps what the answer says of the account's age. */
export const rememberMirvakIsAdult = createSlot<[QueryClient, string, boolean | undefined], void>(
  'rememberMirvakIsAdult',
  undefined,
)

type Answer = MirvakUser & {token?: string}

/** What a registration tells: its access token only shows that the account is one's own. */
const newsOf = ({did, handle, signIn, signInAt}: Registration) =>
  [did, handle, signIn, signInAt].join(' ')

let ahead: {news: string; reply: ReturnType<typeof registerUser>} | undefined

/**
 * Asks for the account of the last run while the app is still put together: the first screen waits for the token.
 * The session's own registration takes the answer over, and nothing is done with it until then.
 */
export function registerAhead({did, handle, accessJwt, refreshJwt}: SessionAccount) {
  if (!accessJwt || !refreshJwt || isJwtExpired(accessJwt)) return
  const input = {did, handle, accessJwt, ...signInToTell(did)}
  ahead = {news: newsOf(input), reply: registerUser(input)}
  ahead.reply.catch(() => undefined)
}

export const isRegisteredAhead = () => !!ahead

/** One that failed was asked before anybody needed it: its caller asks again. */
function replyTo(input: Registration) {
  const early = ahead
  ahead = undefined
  if (early?.news !== newsOf(input)) return registerUser(input)
  return early.reply.catch(() => registerUser(input))
}

const underWay = new Map<string, Promise<Answer>>()

/**
 * Tells the own backend of a signed-in account and puts the token that it gives in force. Callers that
 * come together with the same news of an account share one registration.
 */
export function registerAccount(queryClient: QueryClient, input: Registration): Promise<Answer> {
  const key = newsOf(input)
  const running = underWay.get(key)
  if (running) return running
  const registration = register(queryClient, input).finally(() => underWay.delete(key))
  underWay.set(key, registration)
  return registration
}

async function register(queryClient: QueryClient, input: Registration): Promise<Answer> {
  const {did} = input
  try {
    const data = unwrap(await replyTo(input))
    const {token, ...user} = data
    queryClient.setQueryData(RQKEY(did), {isMirvakUser: true, user})
    rememberMirvakIsAdult(queryClient, did, data.isAdult)
    if (input.signIn) clearSignedIn(did)
    void queryClient.invalidateQueries({queryKey: RQKEY_BULK_ROOT})
    if (token) takeToken(did, token)
    else trace('⚠️ No JWT token in /register response', did, {keys: Object.keys(data)})
    logger.debug('Mirvak user registered successfully', {did})
    return data
  } catch (error) {
    const message = error instanceof Error ? error.message : String(error)
    logger.warn('Failed to register Mirvak user', {did, safeMessage: message})
    getMirvakApiClient().refuseAuth(did)
    throw error
  }
}

function takeToken(did: string, token: string) {
  const client = getMirvakApiClient()
  if (currentAccount.get()?.did !== did || client.getCurrentDid() !== did) {
    trace('/register answer for a left account', did)
    return
  }
  client.setAuth(did, token)
  trace('🔑 JWT token received from /register', did, {tokenLength: token.length})
}

function trace(action: string, did: string, data?: Record<string, unknown>) {
  MirvakDebug.log('HTTP', action, {did: did.slice(0, 30), ...data})
}
