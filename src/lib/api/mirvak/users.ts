import {flag, having, map, or, row, text} from '@/atproto/lexicon/read'
import {getMirvakApiClient, MirvakApiError, replyOf, withQuery} from './client'

/** The own backend's record of an account. It holds more than is named here. */
export interface MirvakUser {
  did?: string
  handle?: string
  displayName?: string
  avatar?: string
  isAdult?: boolean
  [field: string]: unknown
}

const readMirvakUser = row<MirvakUser>({
  did: text,
  handle: text,
  displayName: text,
  avatar: text,
  isAdult: flag,
})

interface MirvakUserCheck {
  isMirvakUser: boolean
  user?: MirvakUser
}

const readMirvakUserCheck = row<MirvakUserCheck>({
  isMirvakUser: or(flag, false),
  user: readMirvakUser,
})

const readRegistered = row<MirvakUser & {token?: string}>({...readMirvakUser.fields, token: text})

export interface Registration {
  did: string
  handle: string
  /** The account's current access token on its hosting service. */
  accessJwt: string
  /** Set after a fresh sign-in on this device. */
  signIn?: true
  /** Seconds since the epoch. */
  signInAt?: number
}

export function checkUser(did: string, client = getMirvakApiClient()) {
  return client.get(withQuery('/api/v1/users/check', {did})).then(replyOf(readMirvakUserCheck))
}

export function checkUsersBulk(dids: string[], client = getMirvakApiClient()) {
  return client
    .post('/api/v1/users/check-bulk', {dids})
    .then(replyOf(having({users: or(map(readMirvakUserCheck), {})})))
}

/** The only way to the backend's token, so it waits for none. */
export async function registerUser(input: Registration, client = getMirvakApiClient()) {
  const reply = await client
    .postNoAuth('/api/v1/users/register', input)
    .then(replyOf(readRegistered))
  // A cache on the way can answer with somebody else's token.
  const {did = input.did} = reply.data ?? {}
  if (did !== input.did)
    throw new MirvakApiError('The answer is for another account', 0, 'NETWORK_ERROR')
  return reply
}

/** For a phone that has one push address for all accounts; the app's own road is `registerPushPhone`. */
export function updatePushToken(
  deviceToken: string,
  devicePlatform: string,
  client = getMirvakApiClient(),
) {
  return client.post('/api/v1/users/push-token', {deviceToken, devicePlatform})
}

/** For a screen that shows the backend's own record; the app asks for the account with its registration. */
export function getCurrentUser(client = getMirvakApiClient()) {
  return client.get('/api/v1/users/me').then(replyOf(readMirvakUser))
}

/** Copies what changed on the account's profile to the backend. */
export function mirrorMyProfile(fields: Partial<MirvakUser>, client = getMirvakApiClient()) {
  return client.patch('/api/v1/users/me', fields)
}

export function deleteAccount(client = getMirvakApiClient()) {
  return client.delete('/api/v1/users/account')
}

/** For a deletion that can still be taken back; the app has no page for it. */
export function cancelAccountDeletion(client = getMirvakApiClient()) {
  return client.post('/api/v1/users/account/cancel-deletion', {})
}
