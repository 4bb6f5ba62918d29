import {isXrpcError, NO_ANSWER} from '@/atproto/xrpc'
import {createStore} from '@/base/store'
import {onAppStateChange} from '@/platform/app-state'
import * as persisted from '@/state/persisted'
import type {SessionApi} from './actions'
import {listenNetworkConfirmed} from './network-events'
import type {SessionStore} from './store'

const FIRST_PAUSE_MS = 2000
const LONGEST_PAUSE_MS = 60_000

/**
 * How far the account of the last run is: under way, held up because its service can't be reached, or
 * settled, with an account or without.
 */
export type SessionStart = 'resuming' | 'offline' | 'settled'

const start = createStore<SessionStart>('resuming')

/** For the shell: while this is "resuming" it is not yet known whether anybody is signed in. */
export function useSessionStart(): SessionStart {
  return start.useValue()
}

export function readLastActiveAccount() {
  const {accounts, currentAccount} = persisted.get('session')
  return accounts.find(({did}) => did === currentAccount?.did)
}

/** Takes up the account of the last run, as often as it takes until its service can be reached. */
export function resumeLastAccount(store: SessionStore, api: SessionApi): () => void {
  let stopped = false
  let stopWaiting = () => {}

  const attempt = async (pause: number) => {
    const account = readLastActiveAccount()
    if (!account?.refreshJwt || store.getState().currentAgentState.did) return start.set('settled')
    const failure = await api.resumeSession(account).catch(error => error)
    if (stopped) return
    if (!isUnreachable(failure)) return start.set('settled')
    start.set('offline')
    stopWaiting = onNextChance(pause, () => attempt(Math.min(pause * 2, LONGEST_PAUSE_MS)))
  }

  start.set('resuming')
  void attempt(FIRST_PAUSE_MS)
  return () => {
    stopped = true
    stopWaiting()
  }
}

/** Runs once: when a request came through, when the app comes to the front, or after a pause. */
function onNextChance(pause: number, run: () => void): () => void {
  const stop = () => {
    clearTimeout(timer)
    stopListening()
    appState.remove()
  }
  const go = () => {
    stop()
    run()
  }
  const timer = setTimeout(go, pause)
  const stopListening = listenNetworkConfirmed(go)
  const appState = onAppStateChange(state => state === 'active' && go())
  return stop
}

function isUnreachable(error: unknown): boolean {
  if (!isXrpcError(error)) return false
  return error.status === NO_ANSWER || error.status === 429 || error.status >= 500
}
