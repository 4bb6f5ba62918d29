import type {Context, MiddlewareHandler} from 'hono'
import {isRecord} from './fields'
import {bearer, isExpired, readToken} from './tokens'

type Renew = (c: Context) => Response | Promise<Response>
type Made = {answer: Response; renew?: Renew}

/**
 * What creates, pays or sends carries a `requestKey`, one for each intent. A known one makes nothing
 * new and gets the first answer again; one that comes while the first is under way waits for it.
 * After a refusal nothing was made, so the next try is a first one.
 */
export function onceForEachKey(): MiddlewareHandler {
  const known = new Map<string, Promise<Made | undefined>>()

  return async (c, next) => {
    const key = await intentOf(c)
    if (!key) return next()
    for (let before = known.get(key); before; before = known.get(key)) {
      const made = await before
      if (made) return made.renew ? made.renew(c) : made.answer.clone()
    }
    const first = Promise.withResolvers<Made | undefined>()
    known.set(key, first.promise)
    await next()
    const hasMade = await isGood(c.res)
    if (!hasMade) known.delete(key)
    first.resolve(hasMade ? {answer: c.res.clone(), renew: c.get('renew')} : undefined)
  }
}

/**
 * For a method whose first answer can grow old, as when a payment has gone through meanwhile: a known
 * key is answered by `renew`, which makes nothing.
 */
export const answerAnew = (c: Context, renew: Renew) => c.set('renew', renew)

/** The request's key with its account and path; nothing for whoever has no good token. */
async function intentOf(c: Context): Promise<string | undefined> {
  if (c.req.method === 'GET' || !c.req.header('content-type')?.includes('json')) return
  const body: unknown = await c.req.json().catch(() => undefined)
  if (!isRecord(body) || typeof body.requestKey !== 'string') return
  const claims = readToken(bearer(c.req.header('authorization')) ?? '')
  if (!claims?.sub || isExpired(claims)) return
  return JSON.stringify([claims.sub, claims.aud, c.req.method, c.req.path, body.requestKey])
}

/** The own backend also refuses with a status of 200. */
async function isGood(answer: Response) {
  if (!answer.ok) return false
  const body: unknown = await answer
    .clone()
    .json()
    .catch(() => undefined)
  const refuses = (value: unknown) => isRecord(value) && value.success === false
  return !refuses(body) && !(isRecord(body) && refuses(body.data))
}
