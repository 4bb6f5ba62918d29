/*
 * Holds the rules by which the session changes, as a pure function from a state and an action to
 * the next state. The accounts and the current agent change together, so that whoever loses their
 * tokens while current is replaced by a guest in the same step. Actions that have no effect return
 * the same state object, and needsPersist tells whether the result has to be written.
 */
import type {SessionEvent} from '@/atproto/session-agent'
import type {SessionAccount} from '@/state/persisted'
import {getSharedPublicAgent, type ZizaRidEdedo} from './agent/agent'

export interface State {
  accounts: SessionAccount[]
  /** `did` is absent while nobody is signed in; the agent is then a guest's. */
  currentAgentState: {did?: string; agent: ZizaRidEdedo}
  /** The persisted form must be written. */
  needsPersist: boolean
}

export type Action =
  | {type: 'account-opened'; agent: ZizaRidEdedo; account: SessionAccount}
  | {
      type: 'session-changed'
      agent: ZizaRidEdedo
      did: string
      event: SessionEvent
      account?: SessionAccount
    }
  | {type: 'details-read'; did: string; details: Partial<SessionAccount>}
  | {type: 'signed-out'}
  | {type: 'signed-out-everywhere'}
  | {type: 'account-removed'; did: string}
  | {type: 'synced-accounts'; syncedAccounts: SessionAccount[]; syncedCurrentDid?: string}

/**
 * The accounts are listed at the start, but nobody is current until an account-opened action
 * brings an agent.
 */
export function getInitialState(accounts: SessionAccount[]): State {
  return {accounts, currentAgentState: asGuest(), needsPersist: false}
}

export function reducer(state: State, action: Action): State {
  const {accounts, currentAgentState: current} = state
  switch (action.type) {
    case 'account-opened': {
      const {agent, account} = action
      // The opened account moves to the head of the list and replaces its older record, so a did
      // appears once: opening B in [A, B] gives [B, A].
      return {
        accounts: [account, ...accounts.filter(({did}) => did !== account.did)],
        currentAgentState: {did: account.did, agent},
        needsPersist: true,
      }
    }
    // Events also come from agents of accounts that are no longer current. Their new tokens are
    // kept, as only an outdated agent of the current did is ignored.
    case 'session-changed': {
      const {agent, did, event, account} = action
      // An earlier agent of the same account has nothing to say any more.
      if (did === current.did && agent !== current.agent) return state
      // Only this event takes the tokens away; a network error leaves them for a later try.
      if (event === 'expired') return signOut(state, did)
      if (event === 'network-error') return state
      // Whoever signed out while new tokens were on their way stays signed out.
      const isSignedIn = accounts.some(known => known.did === did && known.refreshJwt)
      // A missing refreshJwt marks an account as signed out, and late tokens must not bring it
      // back.
      return account && isSignedIn ? change(state, did, account) : state
    }
    case 'details-read':
      return change(state, action.did, action.details)
    case 'signed-out':
      return current.did ? signOut(state, current.did) : state
    case 'signed-out-everywhere':
      return {
        accounts: accounts.map(withoutTokens),
        currentAgentState: asGuest(),
        needsPersist: true,
      }
    case 'account-removed':
      return {
        accounts: accounts.filter(({did}) => did !== action.did),
        currentAgentState: current.did === action.did ? asGuest() : current,
        needsPersist: true,
      }
    // This list came from the persisted form, so it isn't written again. When the synced did
    // differs from the current one, the state falls back to a guest, since the action carries no
    // agent for the other account.
    case 'synced-accounts':
      return {
        accounts: action.syncedAccounts,
        currentAgentState: current.did === action.syncedCurrentDid ? current : asGuest(),
        needsPersist: false,
      }
  }
}

/**
 * Merges the fields into the one matching account. An unknown did changes no account, yet still
 * asks for a write.
 */
function change(state: State, did: string, fields: Partial<SessionAccount>): State {
  const accounts = state.accounts.map(account =>
    account.did === did ? {...account, ...fields} : account,
  )
  return {...state, accounts, needsPersist: true}
}

/** The account stays in the list, to be signed in to again. */
function signOut(state: State, did: string): State {
  const {currentAgentState: current} = state
  return {
    accounts: state.accounts.map(account =>
      account.did === did ? withoutTokens(account) : account,
    ),
    currentAgentState: current.did === did ? asGuest() : current,
    needsPersist: true,
  }
}

export function withoutTokens(account: SessionAccount): SessionAccount {
  return {...account, accessJwt: undefined, refreshJwt: undefined}
}

const asGuest = () => ({agent: getSharedPublicAgent()})
