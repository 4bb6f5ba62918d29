import type {QueryClient} from '@tanstack/react-query'
import {createSlot} from '@/base/slot'
import {getMirvakApiClient, unwrap} from '@/lib/api/mirvak/client'
import {type MirvakUser, type Registration, registerUser} from '@/lib/api/mirvak/users'
import {logger} from '@/logger'
import {MirvakDebug} from '@/logger/debug'
import {currentAccount} from '../current-account'
import {RQKEY, RQKEY_BULK_ROOT} from './own-user'
import {clearSignedIn} from './sign-in-marks'

/** Keeps what the answer says of the account's age. */
export const rememberMirvakIsAdult = createSlot<[QueryClient, string, boolean | undefined], void>(
  'rememberMirvakIsAdult',
  undefined,
)

type Answer = MirvakUser & {token?: string}

const underWay = new Map<string, Promise<Answer>>()

/**
 * Tells the own backend of a signed-in account and puts the token that it gives in force. Callers that
 * come together with the same news of an account share one registration.
 */
export function registerAccount(queryClient: QueryClient, input: Registration): Promise<Answer> {
  const key = `${input.did} ${input.handle} ${input.signInAt ?? ''}`
  const running = underWay.get(key)
  if (running) return running
  const registration = register(queryClient, input).finally(() => underWay.delete(key))
  underWay.set(key, registration)
  return registration
}

async function register(queryClient: QueryClient, input: Registration): Promise<Answer> {
  const {did} = input
  try {
    const data = unwrap(await registerUser(input))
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
