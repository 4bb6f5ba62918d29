import type {Context, MiddlewareHandler} from 'hono'
import type {World} from '../world/world'
import {BackendError} from './errors'
import {Fields, isRecord, queryFields} from './fields'
import {bearer, isExpired, isOutdated, readToken, signToken} from './tokens'

/** A signed-in request of the own backend knows its account as `c.get('did')`. */
export type Signed = {Variables: {did: string}}

const AUDIENCE = 'backend'
const DAY = 24 * 3600

export const backendToken = (did: string, passwords?: number) =>
  signToken({aud: AUDIENCE, sub: did, passwords}, DAY)

export function readBackendToken(world: World, token: string): string {
  const claims = readToken(token)
  if (claims?.aud !== AUDIENCE || !claims.sub || !world.accounts.get(claims.sub)) {
    throw new BackendError(401, 'Invalid token', 'INVALID_TOKEN')
  }
  if (isExpired(claims) || isOutdated(world, claims))
    throw new BackendError(401, 'Token expired', 'TOKEN_EXPIRED')
  return claims.sub
}

/** Lets only holders of a backend token through. */
export const signedIn =
  (world: World): MiddlewareHandler<Signed> =>
  async (c, next) => {
    const token = bearer(c.req.header('authorization'))
    if (!token) throw new BackendError(401, 'Authentication required', 'INVALID_TOKEN')
    c.set('did', readBackendToken(world, token))
    await next()
  }

/**
 * Guests may read, and send to the paths that end in one of `open`; handlers ask for the account with
 * `accountOf` where they need one. A token that is no good is refused all the same.
 */
export const guestsRead = (world: World, ...open: string[]): MiddlewareHandler<Signed> => {
  const checked = signedIn(world)
  return async (c, next) => {
    const mayRead = c.req.method === 'GET' || open.some(end => c.req.path.endsWith(end))
    if (!mayRead || c.req.header('authorization')) return checked(c, next)
    c.set('did', '')
    await next()
  }
}

/** The account of a request on paths that guests may read. */
export function accountOf(c: Context<Signed>): string {
  const did = c.get('did')
  if (!did) throw new BackendError(401, 'Authentication required', 'INVALID_TOKEN')
  return did
}

const invalid = (message: string) => new BackendError(400, message, 'VALIDATION_ERROR')

export async function jsonBody(c: Context): Promise<Fields> {
  const body = await c.req.json().catch(() => undefined)
  if (!isRecord(body)) throw invalid('The body must be a JSON object')
  return new Fields(body, invalid)
}

export const queryOf = (c: Context) =>
  new Fields(queryFields(new URL(c.req.url).searchParams), invalid)

/** The one of a text's forms in English, French and Arabic that the reader asks for. */
export function inLanguageOf(c: Context, [en, fr, ar]: readonly [string, string, string]) {
  const language = c.req.header('accept-language')?.slice(0, 2)
  return language === 'ar' ? ar : language === 'fr' ? fr : en
}

/** The envelope of every good answer. */
export const ok = (c: Context, data: unknown = null, beside: object = {}) =>
  c.json({success: true, data, ...beside})
