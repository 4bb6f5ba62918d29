import {randomUUID} from 'node:crypto'
import {XrpcError} from '../http/errors'
import {isExpired, nowSeconds, signToken} from '../http/tokens'
import {account, type Call, type Family, open, refresh} from '../http/xrpc'
import type {Account} from '../world/accounts'
import {perWorld} from '../world/per-world'

const ACCESS_SECONDS = 2 * 3600
const REFRESH_SECONDS = 90 * 24 * 3600
/** A used refresh token still gives its successor for a while: two tabs, or a lost answer. */
const GRACE_SECONDS = 2 * 3600

const SIGN_IN_CODE = 'Your sign-in code'

/** Refresh tokens that were used or revoked: their successor, and when it was given. */
type Rotation = {next?: string; at: number}
const rotationsOf = perWorld(() => new Map<string, Rotation>())

export function openSession(
  account: Account,
  service: string,
  {app, jti = randomUUID()}: {app?: string; jti?: string} = {},
) {
  const {did, handle, email, emailConfirmed, emailAuthFactor, status, passwords} = account
  const whose = {sub: did, aud: service, passwords}
  const renews = {...whose, scope: 'com.atproto.refresh', jti, app}
  return {
    accessJwt: signToken({...whose, scope: accessScope(account, app)}, ACCESS_SECONDS),
    refreshJwt: signToken(renews, REFRESH_SECONDS),
    did,
    handle,
    email,
    emailConfirmed,
    emailAuthFactor,
    active: !status,
    status,
    didDoc: didDocument(account, service),
  }
}

function accessScope({signupQueued, appPasswords}: Account, app?: string) {
  if (signupQueued) return 'com.atproto.signupQueued'
  if (!app) return 'com.atproto.access'
  const {privileged} = appPasswords.find(({name}) => name === app) ?? {}
  return privileged ? 'com.atproto.appPassPrivileged' : 'com.atproto.appPass'
}

export function didDocument({did, handle}: Account, serviceEndpoint: string) {
  return {
    '@context': ['https://www.w3.org/ns/did/v1'],
    id: did,
    alsoKnownAs: [`at://${handle}`],
    service: [{id: '#atproto_pds', type: 'AtprotoPersonalDataServer', serviceEndpoint}],
  }
}

/** The account that this server hosts and that the request is signed in to. */
export function accountOf({world, viewer, service}: Call): Account {
  const account = world.accounts.get(viewer)
  if (!account || serviceOf(account) !== service) {
    throw new XrpcError('InvalidToken', 'Token could not be verified')
  }
  return account
}

export const serviceOf = (account: Account) => (account.host === 'own' ? 'pds' : 'network')

const createSession = open(({world, service, input}) => {
  const account = world.accounts.find(input.text('identifier'))
  const password = input.text('password')
  const app = account?.appPasswords.find(one => one.password === password)?.name
  if (!account || serviceOf(account) !== service || (account.password !== password && !app)) {
    throw new XrpcError('AuthenticationRequired', 'Invalid identifier or password', 401)
  }
  if (account.status === 'takendown' && !input.flag('allowTakendown')) {
    throw new XrpcError('AccountTakedown', 'Account has been taken down', 401)
  }
  if (account.emailAuthFactor && !app) {
    const code = input.textOr('authFactorToken', '')
    if (!code) {
      world.codes.send(SIGN_IN_CODE, account.did, account.email)
      const message = 'A sign in code has been sent to your email address'
      throw new XrpcError('AuthFactorTokenRequired', message, 401)
    }
    if (!world.codes.take(SIGN_IN_CODE, account.did, code)) {
      throw new XrpcError('InvalidToken', 'Token is invalid')
    }
  }
  return openSession(account, world.addresses[service], {app})
})

const refreshSession = refresh(call => {
  const {world, service, claims} = call
  const account = accountOf(call)
  if (account.status === 'takendown') {
    throw new XrpcError('AccountTakedown', 'Account has been taken down', 401)
  }
  const {jti = '', app} = claims ?? {}
  const used = rotationsOf(world)
  const earlier = used.get(jti)
  const isOver = earlier && (!earlier.next || nowSeconds() - earlier.at > GRACE_SECONDS)
  const isRevoked = app && !account.appPasswords.some(({name}) => name === app)
  if (isOver || isRevoked) {
    throw new XrpcError('ExpiredToken', 'Token has been revoked')
  }
  const next = earlier?.next ?? randomUUID()
  if (!earlier) used.set(jti, {next, at: nowSeconds()})
  return openSession(account, world.addresses[service], {app, jti: next})
})

const deleteSession = refresh(({world, claims}) => {
  if (claims?.jti && !isExpired(claims)) {
    rotationsOf(world).set(claims.jti, {at: nowSeconds()})
  }
})

const getSession = account(call => {
  const {did, handle, email, emailConfirmed, emailAuthFactor, status} = accountOf(call)
  return {
    did,
    handle,
    email,
    emailConfirmed,
    emailAuthFactor,
    active: !status,
    status,
    didDoc: didDocument(accountOf(call), call.world.addresses[call.service]),
  }
})

const getServiceAuth = account(call => {
  const {did} = accountOf(call)
  const lxm = call.input.textOr('lxm', undefined)
  const seconds = call.input.has('exp') ? call.input.number('exp') - nowSeconds() : 60
  if (seconds < 0 || seconds > 3600 || (seconds > 60 && !lxm)) {
    throw new XrpcError('BadExpiration', 'The token can not last that long')
  }
  return {token: signToken({iss: did, sub: did, aud: call.input.text('aud'), lxm}, seconds)}
})

export const session: Family = {
  'com.atproto.server.createSession': createSession,
  'com.atproto.server.refreshSession': refreshSession,
  'com.atproto.server.deleteSession': deleteSession,
  'com.atproto.server.getSession': getSession,
  'com.atproto.server.getServiceAuth': getServiceAuth,
}
