/*
 * Brings a session stored by another running instance into this one: the store takes over the
 * accounts first, then the agent in use is either patched or replaced through a resume.
 */
import * as persisted from '@/state/persisted'
import type {SessionApi} from './actions'
import {sessionAccountToSession} from './agent/agent'
import {addSessionDebugLog} from './debug-log'
import type {SessionStore} from './store'

/** Where the app runs several times at once, takes over what another of them has stored. */
export function followOtherInstances(store: SessionStore, api: SessionApi): () => void {
  return persisted.onUpdate('session', data => {
    addSessionDebugLog({type: 'persisted:receive', data})
    const did = data.currentAccount?.did
    store.dispatch({
      type: 'synced-accounts',
      syncedAccounts: data.accounts,
      syncedCurrentDid: did,
    })
    const account = data.accounts.find(known => known.did === did)
    // Nobody is current there, or no refresh token is left to resume with.
    if (!account?.refreshJwt) return
    // Read only after the dispatch, which can change the agent in use.
    const {agent} = store.getState().currentAgentState
    if (agent.did !== did) {
      api.resumeSession(account).catch(() => {})
      return
    }
    const prevSession = agent.session
    const nextSession = sessionAccountToSession(account)
    // Same account: the agent stays and goes on with the stored tokens instead of its earlier
    // ones, without a resume.
    agent.session = nextSession
    addSessionDebugLog({type: 'agent:patch', agent, prevSession, nextSession})
  })
}
