import type {Context, MiddlewareHandler} from 'hono'
import {isSupervisor} from '@/lib/distribution/rights'
import {readBackendToken} from '../http/backend'
import {BackendError} from '../http/errors'
import {bearer, isExpired, readToken, signToken} from '../http/tokens'
import type {World} from '../world/world'
import {forbidden} from './answers'
import {type Agent, distributionOf, isAtWork} from './office'

/** A request of the distribution knows its agent. */
export type OfAgent = {Variables: {agent: Agent}}

const AUDIENCE = 'distribution'
const HOUR = 3600

/** What the main backend's token is worth here: a session for agents, and a word for all others. */
export function openSession(c: Context, world: World) {
  const given = bearer(c.req.header('authorization'))
  if (!given) return {isAgent: false}
  const did = readBackendToken(world, given)
  const agent = distributionOf(world).agentOf(did)
  if (!agent || !isAtWork(agent)) return {isAgent: false, did}
  return {isAgent: true, did, token: signToken({aud: AUDIENCE, sub: did}, 12 * HOUR)}
}

const refused = (message: string) => new BackendError(401, message, 'INVALID_SESSION')

/** Lets agents through who are at work. */
export const agentsOnly =
  (world: World): MiddlewareHandler<OfAgent> =>
  async (c, next) => {
    const claims = readToken(bearer(c.req.header('authorization')) ?? '')
    if (claims?.aud !== AUDIENCE || !claims.sub) throw refused('Session required')
    if (isExpired(claims)) throw refused('Session expired')
    const agent = distributionOf(world).agentOf(claims.sub)
    if (!agent || !isAtWork(agent)) throw refused('This account is no agent')
    c.set('agent', agent)
    await next()
  }

export const supervisorsOnly: MiddlewareHandler<OfAgent> = async (c, next) => {
  if (!isSupervisor(c.get('agent').role)) throw forbidden()
  await next()
}

/** Plain agents act for themselves alone. */
export function checkFor(agent: Agent, agentId: string | undefined) {
  if (agentId !== agent.id && !isSupervisor(agent.role)) {
    throw forbidden('You may do this for yourself alone')
  }
}
