import type {Context} from 'hono'
import {Hono} from 'hono'
import {isProcedure, type MethodId, type Output} from '@/atproto/lexicon/methods'
import {PUBLIC_APPVIEW_DID} from '../world/identities'
import type {Service, World} from '../world/world'
import {XrpcError} from './errors'
import {Fields, isRecord, queryFields} from './fields'
import {bearer, type Claims, isExpired, isOutdated, readToken} from './tokens'

/** What a method gets: the request's fields, who asks, and where the request arrived. */
export type Call = {
  world: World
  service: Service
  /** Fields of the query, or of the JSON body. */
  input: Fields
  /** The DID of the signed-in account; empty text for a guest. */
  viewer: string
  claims?: Claims
  http: Context
}

/**
 * Who may call: anybody; a guest or an account; an account; an account that signed in with its own
 * password, not an app password; who holds a refresh token.
 */
type Access = 'open' | 'guest' | 'account' | 'owner' | 'refresh'

type Answer<Body> = Body | Response | Promise<Body | Response>
type Method<Body = unknown> = {access: Access; run: (call: Call) => Answer<Body>}

/** Methods that only the services know; the app asks them by their addresses. */
const OTHERS = {
  'com.atproto.sync.getBlob': 'GET',
  'app.zudi.feed.getFeedSkeleton': 'GET',
  'app.mirvak.feed.getContentMode': 'GET',
  'app.zudi.feed.getTrendingTopics': 'GET',
  'app.mirvak.feed.getInterestFeedSkeleton': 'POST',
  'app.mirvak.feed.getPinnedAccounts': 'GET',
}

/** A path family: its methods by their full names, each giving what the protocol says. */
export type Family = {[Id in MethodId]?: Method<Output<Id>>} & {
  [Id in keyof typeof OTHERS]?: Method<object>
}

const method =
  (access: Access) =>
  <Body>(run: Method<Body>['run']): Method<Body> => ({access, run})

export const open = method('open')
export const guest = method('guest')
export const account = method('account')
export const owner = method('owner')
export const refresh = method('refresh')

const verbOf = (name: string) =>
  OTHERS[name as keyof typeof OTHERS] ?? (isProcedure(name as MethodId) ? 'POST' : 'GET')

const invalid = (message: string) => new XrpcError('InvalidRequest', `Input/${message}`)

/** An upload has no fields: its method reads the body itself. */
async function readInput(c: Context): Promise<Fields> {
  if (c.req.method === 'GET') {
    return new Fields(queryFields(new URL(c.req.url).searchParams), invalid)
  }
  if (!c.req.header('content-type')?.includes('json')) return new Fields({}, invalid)
  const body = await c.req.json().catch(() => undefined)
  if (!isRecord(body)) throw new XrpcError('InvalidRequest', 'The body must be a JSON object')
  return new Fields(body, invalid)
}

/** All that an account in the sign-up queue may ask. */
const FOR_QUEUED = [
  'com.atproto.server.getSession',
  'com.atproto.temp.checkSignupQueue',
  'com.atproto.server.deactivateAccount',
]

/** A session belongs to its data server; other services take tokens made for them and one method. */
function isFor(address: string, service: Service, name: string, {aud, iss, lxm}: Claims) {
  if (!iss) return aud === address
  const did =
    service === 'publicAppView'
      ? PUBLIC_APPVIEW_DID
      : `did:web:${encodeURIComponent(new URL(address).host)}`
  return aud === did && (!lxm || lxm === name)
}

export const isAppPassword = ({scope}: Claims) => Boolean(scope?.startsWith('com.atproto.appPass'))

function readClaims(
  c: Context,
  access: Access,
  name: string,
  world: World,
  service: Service,
): Claims | undefined {
  const header = c.req.header('authorization')
  if (access === 'open' || (access === 'guest' && !header)) return
  const token = bearer(header)
  if (!token) throw new XrpcError('AuthMissing', 'Authentication Required', 401)
  const claims = readToken(token)
  const isRefresh = claims?.scope === 'com.atproto.refresh'
  if (!claims?.sub || isRefresh !== (access === 'refresh')) {
    throw new XrpcError('InvalidToken', 'Token could not be verified')
  }
  if (!isFor(world.addresses[service], service, name, claims)) {
    throw new XrpcError('InvalidToken', 'Token is meant for another service or method')
  }
  // Tokens for one method last a minute, and know of no password.
  if (isExpired(claims) || (!claims.iss && isOutdated(world, claims))) {
    throw new XrpcError('ExpiredToken', 'Token has expired')
  }
  const isQueued = claims.scope === 'com.atproto.signupQueued' && !FOR_QUEUED.includes(name)
  if (isQueued || (access === 'owner' && isAppPassword(claims))) {
    throw new XrpcError('InvalidToken', 'Bad token scope')
  }
  return claims
}

/** Throws when a request does not name the service that its method is for. */
export type CheckRoute = (name: string, header: string | undefined) => void

/** Serves families of methods, each under its name. */
export function xrpc(
  world: World,
  service: Service,
  families: Family[],
  checkRoute: CheckRoute = () => {},
) {
  const methods: Record<string, Method> = Object.assign({}, ...families)
  const app = new Hono()

  app.all('/:method', async c => {
    const name = c.req.param('method')
    const found = methods[name]
    if (!found) throw new XrpcError('MethodNotImplemented', `No such method: ${name}`, 501)
    if (c.req.method !== verbOf(name)) {
      throw new XrpcError('InvalidRequest', `Incorrect HTTP method for ${name}`, 405)
    }
    const claims = readClaims(c, found.access, name, world, service)
    checkRoute(name, c.req.header('atproto-proxy'))
    const input = await readInput(c)
    const viewer = claims?.sub ?? ''
    const answer = await found.run({world, service, input, viewer, claims, http: c})
    if (answer instanceof Response) return answer
    return answer === undefined ? c.body(null, 200) : c.json(answer as object)
  })
  return app
}
