import type {Context, MiddlewareHandler} from 'hono'
import type {World} from '../world/world'
import {BackendError} from './errors'
import {Fields, isRecord, queryFields} from './fields'
import {bearer, isExpired, readToken, signToken} from './tokens'

/** A signed-in request of the own backend knows its account as `c.get('did')`. */
export type Signed = {Variables: {did: string}}

const AUDIENCE = 'backend'
const DAY = 24 * 3600

export const backendToken = (did: string) => signToken({aud: AUDIENCE, sub: did}, DAY)

export function readBackendToken(world: World, token: string): string {
  const claims = readToken(token)
  if (claims?.aud !== AUDIENCE || !claims.sub || !world.accounts.get(claims.sub)) {
    throw new BackendError(401, 'Invalid token', 'INVALID_TOKEN')
  }
  if (isExpired(claims)) throw new BackendError(401, 'Token expired', 'TOKEN_EXPIRED')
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

const invalid = (message: string) => new BackendError(400, message, 'VALIDATION_ERROR')

export async function jsonBody(c: Context): Promise<Fields> {
  const body = await c.req.json().catch(() => undefined)
  if (!isRecord(body)) throw invalid('The body must be a JSON object')
  return new Fields(body, invalid)
}

export const queryOf = (c: Context) =>
  new Fields(queryFields(new URL(c.req.url).searchParams), invalid)

/** The envelope of every good answer. */
export const ok = (c: Context, data: unknown = null, beside: object = {}) =>
  c.json({success: true, data, ...beside})
