import {useEffect} from 'react'
import {registerAccountReset} from '@/base/account-scope'
import {createStore} from '@/base/store'
import {getMirvakApiClient} from '@/lib/api/mirvak/client'
import {
  answersSoFar,
  clearLocalStore,
  getSyncCursor,
  loadLocalPeople,
  mergeLocalPeople,
  setLocalStoreLoaded,
  setSyncCursor,
} from '@/lib/distribution/api/localStore'
import {syncPeople} from '@/lib/distribution/api/requests'
import {getCurrentState, onAppStateChange} from '@/platform/app-state'
import {onNetworkChange} from '@/platform/network'

const EVERY_MS = 60_000

interface Activity {
  state: 'idle' | 'syncing' | 'error'
  /** People that came in this run. */
  progress: number
  /** Of the last run that failed, however those after it went. */
  error: string | null
}

const REST: Activity = {state: 'idle', progress: 0, error: null}
const activity = createStore(REST)

/** Whose people are being loaded. One that is not this one any more ends by itself. */
interface Run {
  did: string
  agentKey: string
}
let run: Run | undefined

const isCurrent = (mine: Run) => run === mine && getMirvakApiClient().getCurrentDid() === mine.did

async function loadPages(mine: Run, isFull: boolean) {
  const {agentKey} = mine
  let isAnew = isFull
  for (;;) {
    const since = isAnew ? undefined : getSyncCursor(agentKey)
    const known = answersSoFar()
    const {people = [], cursor, hasMore} = await syncPeople({since})
    if (!isCurrent(mine)) return
    // The register was emptied meanwhile, and begins anew.
    if (!isAnew && getSyncCursor(agentKey) !== since) continue
    isAnew = false
    // Pages from the beginning don't tell who is gone. What they replace goes when there is something in its place.
    if (!since) clearLocalStore(agentKey)
    if (people.length) {
      mergeLocalPeople(agentKey, people, known)
      activity.set(now => ({...now, progress: now.progress + people.length}))
    }
    if (cursor) setSyncCursor(agentKey, cursor)
    if (!hasMore || !cursor || cursor === since) return setLocalStoreLoaded(agentKey, known)
  }
}

interface Options {
  /** Forgets what the phone has, and loads everybody. */
  full?: boolean
}

/** Brings the people on this phone up to date, or tells why not. While that runs, it does nothing. */
export async function syncLocalPeople(
  agentKey: string | undefined,
  {full = false}: Options = {},
): Promise<{error?: unknown}> {
  const did = getMirvakApiClient().getCurrentDid()
  if (!agentKey || !did) return {}
  if (run && isCurrent(run) && run.agentKey === agentKey) return {}
  const mine = {did, agentKey}
  run = mine
  activity.set(({error}) => ({state: 'syncing', progress: 0, error}))
  let end: Partial<Activity> = {state: 'idle'}
  let failure: unknown
  try {
    await loadLocalPeople(agentKey)
    if (isCurrent(mine)) await loadPages(mine, full)
  } catch (error) {
    failure = error
    end = {state: 'error', error: error instanceof Error ? error.message : String(error)}
  }
  if (run !== mine) return {}
  run = undefined
  activity.set(now => ({...now, ...end, progress: 0}))
  return {error: failure}
}

/** Keeps an agent's people up to date, for as long as the area is open and the app in front. */
export function usePeopleSync(agentKey: string | undefined) {
  useEffect(() => {
    if (!agentKey) return
    const sync = () => void syncLocalPeople(agentKey)
    let timer: ReturnType<typeof setInterval> | undefined
    const rest = () => {
      clearInterval(timer)
      timer = undefined
    }
    const appState = onAppStateChange(state => {
      if (state !== 'active') return rest()
      sync()
      timer ??= setInterval(sync, EVERY_MS)
    })
    const network = onNetworkChange(({isConnected}) => {
      if (isConnected && getCurrentState() === 'active') sync()
    })
    sync()
    timer = setInterval(sync, EVERY_MS)
    return () => {
      rest()
      appState.remove()
      network.remove()
    }
  }, [agentKey])
  const {state, error, progress} = activity.useValue()
  return {
    state,
    error,
    progress,
    sync: (options?: Options) => syncLocalPeople(agentKey, options),
  }
}

export function useSyncActivity() {
  const {state, progress} = activity.useValue()
  return {syncing: state === 'syncing', hasFailed: state === 'error', progress}
}

registerAccountReset('distribution sync', () => {
  run = undefined
  activity.set(REST)
})
