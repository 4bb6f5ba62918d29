/*
 * Puts the session into the React tree. Provider subscribes to one SessionStore and hands the
 * accounts, the current agent and the functions that change them down through three contexts,
 * which components read with the hooks below. The api works on the same store, so a change there
 * renders Provider again with the new state.
 */
import {
  createContext,
  type PropsWithChildren,
  useContext,
  useEffect,
  useState,
  useSyncExternalStore,
} from 'react'
import {createSlot} from '@/base/slot'
import type {SessionAccount} from '@/state/persisted'
import {closeFloating} from '@/state/shell/navigation/floating'
import {accessOf, createSessionApi, type SessionApi} from './actions'
import {getSharedPublicAgent, type ZizaRidEdedo} from './agent/agent'
import {configureModerationForGuest} from './agent/moderation'
import {resumeLastAccount} from './start'
import {SessionStore} from './store'
import {followOtherInstances} from './sync'
import {useOneTaskAtATime} from './tasks'

export type {SessionAccount, SessionApi}

export interface SessionState {
  /** Everyone who has signed in on this phone and was not forgotten since. */
  accounts: SessionAccount[]
  currentAccount?: SessionAccount
  hasSession: boolean
}

/**
 * Outside a Provider these defaults make everybody a guest and let the api calls do nothing, while
 * the missing agent makes useAgent throw.
 */
const SessionStateContext = createContext<SessionState>({accounts: [], hasSession: false})
const SessionAgentContext = createContext<ZizaRidEdedo | null>(null)
const SessionApiContext = createContext<SessionApi>({
  login: async () => {},
  createAccount: async () => {},
  resumeSession: async () => {},
  partialRefreshSession: async () => {},
  logoutCurrentAccount: () => {},
  logoutEveryAccount: () => {},
  removeAccount: () => {},
  accessOf: async () => undefined,
})

/** The signed-in accounts. It stands inside the analytics provider and around the preferences. */
export function Provider({children}: PropsWithChildren) {
  const startTask = useOneTaskAtATime()
  // The store and the api are built once, in the first render. The effects below depend on them
  // and would otherwise start again with each render.
  const [store] = useState(() => new SessionStore())
  const [api] = useState(() => createSessionApi(store, startTask))
  // getState has to return the same object until something changes, or React would render without
  // end.
  const {accounts, currentAgentState} = useSyncExternalStore(store.subscribe, store.getState)
  const {did, agent} = currentAgentState
  // Stays undefined when the list lacks the current did; hasSession is then false although the
  // agent may have a did.
  const currentAccount = did ? accounts.find(account => account.did === did) : undefined

  // Runs at the first render of a guest and again after each sign-out, but not on a switch between
  // two accounts.
  useEffect(() => {
    if (!did) configureModerationForGuest()
  }, [did])
  useEffect(() => resumeLastAccount(store, api, startTask), [store, api, startTask])
  useEffect(() => followOtherInstances(store, api), [store, api])
  useEffect(() => accessOf.fill(api.accessOf), [api])

  const state = {accounts, currentAccount, hasSession: !!currentAccount}
  return (
    <SessionAgentContext value={agent}>
      <SessionStateContext value={state}>
        <SessionApiContext value={api}>{children}</SessionApiContext>
      </SessionStateContext>
    </SessionAgentContext>
  )
}

export function useSession(): SessionState {
  return useContext(SessionStateContext)
}

/** The current account's agent, or a guest's: `agent.did` tells. */
export function useAgent(): ZizaRidEdedo {
  const agent = useContext(SessionAgentContext)
  if (!agent) throw new Error('useAgent() must be below <SessionProvider>.')
  return agent
}

export function usePublicAgent(): ZizaRidEdedo {
  return getSharedPublicAgent()
}

export function useSessionApi(): SessionApi {
  return useContext(SessionApiContext)
}

export const openSigninDialog = createSlot<[], unknown>('openSigninDialog', undefined)

/** Runs a task for whoever is signed in, and asks everybody else to sign in first. */
export function useRequireAuth(): (task: () => void) => void {
  const {hasSession} = useSession()
  // The returned function keeps the hasSession of its render, so one taken before a sign-in still
  // asks.
  return task => {
    if (hasSession) return task()
    closeFloating()
    openSigninDialog()
  }
}
