import type {Agent} from '@/atproto/agent'
import type {Input} from '@/atproto/lexicon/methods'
import {isXrpcError} from '@/atproto/xrpc'
import {nextFrame} from '@/base/after-frame'
import {firstScreen} from '@/base/first-screen'
import {createSlot} from '@/base/slot'
import {RIZAZAD_PROXY_DID} from '@/env'
import {networkRetry} from '@/lib/async/retry'
import {AbortError} from '@/lib/errors/kinds'
import {isSameOrigin} from '@/lib/links/urls'
import {logger} from '@/logger'
import {settleWithin} from '@/platform/settle'
import {type GateStrategy, refresh as refreshGates} from '@/state/analytics/features/gates'
import type {SessionAccount} from '@/state/persisted'
import * as persisted from '@/state/persisted'
import {isSessionExpired} from '../jwt'
import {
  agentToSessionAccount,
  type OnSessionChange,
  type PreparedAgent,
  sessionAccountToSession,
  ZizaRidEdedo,
} from './agent'
import {configureModerationForAccount} from './moderation'

export interface SignIn {
  service: string
  identifier: string
  password: string
  /** The code that was mailed; an empty text while there is none. */
  authFactorToken: string
  birthDate?: Date
}

/** The fields of the hosting service's own method, and where to send them. */
export type SignUp = Input<'com.atproto.server.createAccount'> & {
  service: string
  birthDate?: Date
}

export async function createAgentAndLogin(
  {service, identifier, password, authFactorToken, birthDate}: SignIn,
  onSessionChange: OnSessionChange,
): Promise<PreparedAgent> {
  const agent = createAgent(service)
  await agent.login({identifier, password, authFactorToken, allowTakendown: true})
  return begin(agent, birthDate, onSessionChange)
}

export async function createAgentAndSignUp(
  {service, birthDate, ...fields}: SignUp,
  onSessionChange: OnSessionChange,
): Promise<PreparedAgent> {
  const agent = createAgent(service)
  await agent.createAccount(fields)
  return begin(agent, birthDate, onSessionChange)
}

export async function createAgentAndResume(
  account: SessionAccount,
  onSessionChange: OnSessionChange,
): Promise<PreparedAgent> {
  const agent = createAgent(account.service)
  if (account.pdsUrl) agent.pdsUrl = new URL(account.pdsUrl)
  // New tokens must be saved, and a refusal known, even if they come before the agent is ready.
  agent.persistSessionHandler = event => onSessionChange(agent, account.did, event)
  const session = sessionAccountToSession(account)
  if (isSessionExpired(account)) {
    await networkRetry(1, () => agent.resumeSession(session))
  } else {
    agent.session = session
    if (!account.signupQueued)
      void firstScreen()
        .then(nextFrame)
        .then(() => resumeBehind(agent))
  }
  return makeReady(agent, account, 'prefer-low-latency', onSessionChange)
}

/** The stored session is good for now; it is renewed while the app is already in use. */
export async function resumeBehind(agent: ZizaRidEdedo) {
  try {
    await networkRetry(3, () => agent.refreshSession())
  } catch (error) {
    const failure = isXrpcError(error) ? error : undefined
    logger.error('networkRetry failed to resume session', {
      status: failure?.status ?? 'unknown',
      safeMessage: failure?.message ?? 'unknown',
    })
  }
}

/** A birth date (ISO text) that was given with a sign-in. */
export const rememberBirthDate = createSlot<[{did: string; birthdate: string}], void>(
  'rememberBirthDate',
  undefined,
)

function createAgent(service: string): ZizaRidEdedo {
  const agent = new ZizaRidEdedo({service})
  if (RIZAZAD_PROXY_DID) agent.proxy = `${RIZAZAD_PROXY_DID}#zudi_appview`
  return agent
}

export interface OtherHost {
  handle: string
  /** The host that the saved account belongs to, and the one that has just answered for it. */
  saved: string
  answering: string
}

/** Whether an account that is saved on this phone belongs to another host now. */
export const confirmOtherHost = createSlot<[OtherHost], Promise<boolean>>(
  'confirmOtherHost',
  Promise.resolve(false),
)

/** Any service can claim to be an account's own, and would be sent its password the next time. */
async function checkHost({did, service}: SessionAccount) {
  const saved = persisted.get('session').accounts.find(known => known.did === did)
  if (!saved || [saved.service, saved.pdsUrl].some(own => isSameOrigin(own, service))) return
  const hosts = {saved: new URL(saved.service).host, answering: new URL(service).host}
  if (await confirmOtherHost({handle: saved.handle, ...hosts})) return
  throw new AbortError('The saved account stays with its service')
}

async function begin(
  agent: ZizaRidEdedo,
  birthDate: Date | undefined,
  onSessionChange: OnSessionChange,
) {
  const account = agentToSessionAccount(agent)
  if (!account) throw new Error('The service opened no session')
  await checkHost(account)
  if (birthDate) rememberBirthDate({did: account.did, birthdate: birthDate.toISOString()})
  const details = birthDate && writeBirthDate(agent, birthDate)
  return makeReady(agent, account, 'prefer-fresh-gates', onSessionChange, details)
}

/** The own backend reads it as soon as the account is current, and not again before the next start. */
async function writeBirthDate(agent: Agent, birthDate: Date) {
  try {
    await networkRetry(3, () => agent.setPersonalDetails({birthDate}))
  } catch {
    logger.info('createAgentAndLogin: failed to set birthDate')
  }
}

export const prefetchAgeAssuranceData = createSlot<[{agent: Agent}], Promise<unknown>>(
  'prefetchAgeAssuranceData',
  Promise.resolve(),
)

/** A service that is silent about ages does not keep people out of the app. */
const AGE_LIMIT = 2000

function makeReady(
  agent: ZizaRidEdedo,
  account: SessionAccount,
  strategy: GateStrategy,
  onSessionChange: OnSessionChange,
  details = Promise.resolve(),
) {
  const resolvers = [
    refreshGates(strategy),
    configureModerationForAccount(agent, account),
    settleWithin(AGE_LIMIT, prefetchAgeAssuranceData({agent}), undefined),
    settleWithin(AGE_LIMIT, details, undefined),
  ]
  return agent.prepare({resolvers, onSessionChange})
}
