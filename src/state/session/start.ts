import {isXrpcError, NO_ANSWER} from '@/atproto/xrpc'
import {createStore} from '@/base/store'
import {getCurrentState, onAppStateChange} from '@/platform/app-state'
import type {SessionAccount} from '@/state/persisted'
import * as persisted from '@/state/persisted'
import {listenNetworkConfirmed} from '@/state/shell/navigation/events'
import type {SessionApi} from './actions'
import {endedSession} from './ended'
import type {SessionStore} from './store'

const FIRST_PAUSE_MS = 2000
const LONGEST_PAUSE_MS = 60_000
/** By then people should hear why nothing opens, even if the service just takes its time. */
const SLOW_MS = 6000

/**
 * How far the account of the last run is: under way, held up because its service can't be reached, or
 * settled, with an account or without.
 */
type SessionStart = 'resuming' | 'offline' | 'settled'

const start = createStore<SessionStart>('resuming')

/** For the shell: while this is "resuming" it is not yet known whether anybody is signed in. */
export function useSessionStart(): SessionStart {
  return start.useValue()
}

export function readLastActiveAccount() {
  const {accounts, currentAccount} = persisted.get('session')
  return accounts.find(({did}) => did === currentAccount?.did)
}

let giveUp = () => {}

/** For who will not wait for the service of the last account: the app opens without it. */
export const startAsGuest = () => giveUp()

/** Takes up the account of the last run, as often as it takes until its service can be reached. */
export function resumeLastAccount(
  store: SessionStore,
  api: SessionApi,
  dropTask: () => void,
): () => void {
  let stopped = false
  let slow: ReturnType<typeof setTimeout> | undefined
  let stopWaiting = () => {}

  const attempt = async (pause: number) => {
    const account = readLastActiveAccount()
    let failure: unknown
    if (account?.refreshJwt && !store.getState().currentAgentState.did) {
      slow = setTimeout(() => start.set('offline'), SLOW_MS)
      failure = await api.resumeSession(account).catch(error => error)
      clearTimeout(slow)
      if (stopped) return
      if (isUnreachable(failure)) {
        start.set('offline')
        stopWaiting = onNextChance(pause, () => attempt(Math.min(pause * 2, LONGEST_PAUSE_MS)))
        return
      }
    }
    // Its tokens were refused just now, or the phone's keystore did not give them back. Whatever else its service
    // has against it, its password helps.
    const isLost = ({did, refreshJwt}: SessionAccount) =>
      did === account?.did && (!refreshJwt || isXrpcError(failure))
    endedSession.set(store.getState().accounts.find(isLost))
    start.set('settled')
  }

  const stop = () => {
    stopped = true
    clearTimeout(slow)
    stopWaiting()
  }
  giveUp = () => {
    stop()
    dropTask()
    start.set('settled')
  }
  start.set('resuming')
  void attempt(FIRST_PAUSE_MS)
  return stop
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
  // In a pocket it waits until the app comes back.
  const timer = setTimeout(() => getCurrentState() !== 'background' && go(), pause)
  const stopListening = listenNetworkConfirmed(go)
  const appState = onAppStateChange(state => state === 'active' && go())
  return stop
}

/** Whether the service itself has said nothing about an account's tokens: they may still be good. */
export function isUnreachable(error: unknown): boolean {
  if (!isXrpcError(error)) return false
  const {status, error: name} = error
  // What stands between, such as a hotel's network, answers with a page of its own and names no error.
  return [NO_ANSWER, 408, 429].includes(status) || status >= 500 || name === `HTTP ${status}`
}
