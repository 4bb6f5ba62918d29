import type {Agent} from '@/atproto/agent'
import {forgetKeptOf, forgetTyped, mayChangeAccount} from '@/base/account-scope'
import {createSlot} from '@/base/slot'
import {registerUser} from '@/lib/api/mirvak/users'
import {networkRetry} from '@/lib/async/retry'
import {AbortError} from '@/lib/errors/kinds'
import {logger} from '@/logger'
import {dismissAllPushes} from '@/platform/push'
import type {SessionAccount} from '@/state/persisted'
import {
  agentToSessionAccount,
  type OnSessionChange,
  type PreparedAgent,
  sessionAccountToSession,
  ZizaRidEdedo,
} from './agent/agent'
import {
  createAgentAndLogin,
  createAgentAndResume,
  createAgentAndSignUp,
  type SignIn,
  type SignUp,
} from './agent/create'
import {markSignedIn} from './backend/sign-in-marks'
import {backendTokenOf} from './backend/token'
import {endedSession} from './ended'
import {isSessionExpired} from './jwt'
import type {SessionStore} from './store'

/**
 * Ends what the own backend does for an account on this phone. Resolves once it sends no more pushes. The
 * account's token may still be on its way.
 */
export const leaveOwnBackend = createSlot<
  [did: string, token: string | undefined | Promise<string | undefined>],
  Promise<void> | undefined
>('leaveOwnBackend', undefined)

/** Ends the network's pushes to this phone. */
export const endNetworkPushes = createSlot<[Agent[]], Promise<void> | undefined>(
  'endNetworkPushes',
  undefined,
)

/** An access token of somebody who is signed in here, whoever is in use. */
export const accessOf = createSlot<[did: string], Promise<string | undefined>>(
  'accessOf',
  Promise.resolve(undefined),
)

export interface SessionApi {
  /**
   * Resolves when the account is current, and rejects with the service's own error. Whoever has `left` its form by
   * then is not signed in.
   */
  login(params: SignIn, logContext: string, left?: AbortSignal): Promise<void>
  createAccount(params: SignUp): Promise<void>
  /** Makes a stored account current with its own tokens. The flag tells a switch by the user. */
  resumeSession(account: SessionAccount, isSwitch?: boolean): Promise<void>
  /** Reads the current account's e-mail and its confirmation anew. */
  partialRefreshSession(): Promise<void>
  /** The account stays in the list, without its tokens. */
  logoutCurrentAccount(logContext: string): void
  logoutEveryAccount(logContext: string): void
  removeAccount(account: SessionAccount): void
  /** An access token of anybody who is signed in here. One that has run out is renewed, and the account keeps it. */
  accessOf(did: string): Promise<string | undefined>
}

export function createSessionApi(store: SessionStore, startTask: () => AbortSignal): SessionApi {
  const onSessionChange: OnSessionChange = (agent, did, event) => {
    const account = agentToSessionAccount(agent)
    const {accounts, currentAgentState} = store.getState()
    const isEnd = event === 'expired' && agent === currentAgentState.agent
    // Until the password is given, a guest holds the phone: also where it turns out as the app starts.
    if (event === 'expired' && (isEnd || !currentAgentState.did)) {
      void dismissAllPushes().catch(() => {})
    }
    if (isEnd) void leaveBackend(did)
    store.dispatch({type: 'session-changed', agent, did, event, account})
    if (isEnd) endedSession.set(accounts.find(known => known.did === did))
  }

  /** Whoever is at the phone has the last word on what goes with their account. */
  const mayOpen = async (did?: string) => {
    const {did: current} = store.getState().currentAgentState
    return !current || current === did || (await mayChangeAccount())
  }
  const checkMayOpen = async (did?: string) => {
    if (!(await mayOpen(did))) throw new AbortError('The account stays')
  }

  /** Only the newest of overlapping tasks takes effect. */
  const open = async (prepare: Promise<PreparedAgent>, isSignIn: boolean, left?: AbortSignal) => {
    const signal = startTask()
    const {agent, account} = await prepare
    const isOver = () => signal.aborted || !!left?.aborted
    const isRefused = isSignIn && !isOver() && !(await mayOpen(account.did))
    if (isRefused || isOver()) {
      // A stored session goes on; a new one is nobody's.
      if (isSignIn) await agent.logout().catch(() => {})
      agent.dispose()
      throw new AbortError(isRefused ? 'The account stays' : 'The sign-in was given up')
    }
    if (isSignIn) markSignedIn(account.did, account.accessJwt ?? '')
    store.dispatch({type: 'account-opened', agent, account})
  }

  return {
    async login(params, logContext, left) {
      await open(createAgentAndLogin(params, onSessionChange), true, left)
      logger.debug('session: signed in', {logContext})
    },

    async createAccount(params) {
      await checkMayOpen()
      await open(createAgentAndSignUp(params, onSessionChange), true)
    },

    async resumeSession(account, isSwitch) {
      if (isSwitch) await checkMayOpen(account.did)
      await open(createAgentAndResume(account, onSessionChange), false)
    },

    async partialRefreshSession() {
      const {did, agent} = store.getState().currentAgentState
      if (!did) return
      const {data} = await agent.call('com.atproto.server.getSession')
      if (agent.session?.did !== data.did) return
      const {email, emailConfirmed = false, emailAuthFactor = false} = data
      const details = {email, emailConfirmed, emailAuthFactor}
      agent.session = {...agent.session, ...details}
      store.dispatch({type: 'details-read', did, details})
    },

    logoutCurrentAccount(logContext) {
      startTask()
      const {accounts, currentAgentState} = store.getState()
      endSessions(accounts.filter(({did}) => did === currentAgentState.did))
      store.dispatch({type: 'signed-out'})
      logger.debug('session: signed out', {logContext})
    },

    logoutEveryAccount(logContext) {
      startTask()
      endSessions(store.getState().accounts)
      forgetTyped()
      store.dispatch({type: 'signed-out-everywhere'})
      logger.debug('session: signed out everywhere', {logContext})
    },

    removeAccount({did}) {
      const {accounts, currentAgentState} = store.getState()
      if (did === currentAgentState.did) startTask()
      endSessions(accounts.filter(account => account.did === did))
      forgetTyped(did)
      store.dispatch({type: 'account-removed', did})
    },

    async accessOf(did) {
      const account = store.getState().accounts.find(known => known.did === did)
      if (!account?.refreshJwt || !isSessionExpired(account)) return account?.accessJwt
      const agent = storedAgent(account)
      agent.persistSessionHandler = event => onSessionChange(agent, did, event)
      // The tokens are spent once they are sent: where the answer is lost, they are good for a little while.
      await networkRetry(3, () => agent.refreshSession())
      return agent.session?.accessJwt
    },
  }
}

/**
 * Tells the services to take the tokens no more, and the own one to send no more pushes. Offline, the tokens
 * end by themselves later. What was never sent goes with the account, and so do the texts in the phone's tray.
 */
function endSessions(accounts: SessionAccount[]) {
  void dismissAllPushes().catch(() => {})
  for (const account of accounts) {
    const failed = forgetKeptOf(account.did)
    if (failed.length) logger.error('session: not all was forgotten', {failed})
    if (account.refreshJwt) void endSession(account)
  }
}

async function endSession(account: SessionAccount) {
  const {did} = account
  let agent: Agent = storedAgent(account)
  if (backendTokenOf(did)) {
    void leaveBackend(did)
  } else {
    // The own backend has given out no token for it, and wants to know it first.
    const resuming = createTemporaryAgentsAndResume([account])
    const asking = resuming.then(([resumed = agent]) => askForToken(resumed))
    await leaveOwnBackend(did, asking)
    agent = (await resuming)[0] ?? agent
  }
  await endNetworkPushes([agent])
  await agent.logout().catch(() => {})
}

async function askForToken({session}: Agent): Promise<string | undefined> {
  const {did, handle, accessJwt} = session!
  const reply = await registerUser({did, handle, accessJwt}).catch(() => undefined)
  return reply?.data?.token
}

/** The own backend sends an account's pushes and work here no more. The token is taken at once. */
const leaveBackend = (did: string) => leaveOwnBackend(did, backendTokenOf(did))

/** A plain agent on a stored session, which it has not renewed. */
function storedAgent(account: SessionAccount): ZizaRidEdedo {
  const agent = new ZizaRidEdedo({service: account.service})
  if (account.pdsUrl) agent.pdsUrl = new URL(account.pdsUrl)
  agent.session = sessionAccountToSession(account)
  return agent
}

/** Agents for several stored accounts at once, less those that can't be resumed. */
export async function createTemporaryAgentsAndResume(accounts: SessionAccount[]): Promise<Agent[]> {
  const agents = await Promise.allSettled(
    accounts.map(async account => {
      const agent = storedAgent(account)
      await agent.refreshSession()
      return agent
    }),
  )
  return agents.flatMap(agent => (agent.status === 'fulfilled' ? [agent.value] : []))
}
