import {XrpcError} from '../http/errors'
import {type Call, type Family, open, owner} from '../http/xrpc'
import {didOf} from '../world/identities'
import {perWorld} from '../world/per-world'
import type {World} from '../world/world'
import {accountOf} from './session'
import {domainOf, handleProblem} from './sign-up'

/** Domains that point at an account without being its handle. */
const DOMAINS: Record<string, string | undefined> = {
  'amina.example': didOf('amina'),
  'elsewhere.example': didOf('lea'),
}

const didBehind = (world: World, handle: string) =>
  world.accounts.find(handle)?.did ?? DOMAINS[handle]

const resolveHandle = open(({world, input}) => {
  const did = didBehind(world, input.text('handle').toLowerCase())
  if (!did) throw new XrpcError('HandleNotFound', 'Unable to resolve handle')
  return {did}
})

const HANDLE = /^([a-z\d]([a-z\d-]{0,61}[a-z\d])?\.)+[a-z]([a-z\d-]{0,61}[a-z\d])?$/
const MOST_FRONT = 18
const CHANGES_AN_HOUR = 10
const changesOf = perWorld(() => new Map<string, number[]>())

function countChange({world, viewer}: Call) {
  const changes = changesOf(world)
  const recent = (changes.get(viewer) ?? []).filter(at => at > Date.now() - 3600_000)
  if (recent.length >= CHANGES_AN_HOUR) {
    throw new XrpcError('RateLimitExceeded', 'Rate Limit Exceeded', 429)
  }
  changes.set(viewer, [...recent, Date.now()])
}

const updateHandle = owner(call => {
  const {world, input} = call
  const account = accountOf(call)
  const handle = input.text('handle').toLowerCase()
  if (!HANDLE.test(handle)) {
    throw new XrpcError('InvalidRequest', 'Input/handle must be a valid handle')
  }
  const domain = domainOf(call)
  if (handle.endsWith(domain)) {
    if (handle.length - domain.length > MOST_FRONT) {
      throw new XrpcError('InvalidHandle', 'Handle too long')
    }
    const problem = handle !== account.handle && handleProblem(call, handle)
    if (problem) throw new XrpcError(problem[0], problem[1])
  } else if (didBehind(world, handle) !== account.did) {
    throw new XrpcError('InvalidRequest', 'External handle did not resolve to DID')
  }
  countChange(call)
  account.handle = handle
})

export const identity: Family = {
  'com.atproto.identity.resolveHandle': resolveHandle,
  'com.atproto.identity.updateHandle': updateHandle,
}
