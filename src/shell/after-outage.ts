import {type Query, type QueryClient, useQueryClient} from '@tanstack/react-query'
import {useEffect} from 'react'
import {createBackoff} from '@/base/backoff'
import {MINUTE} from '@/base/time'
import {kindOf} from '@/lib/errors/kinds'
import {getCurrentState, onAppStateChange} from '@/platform/app-state'
import {listenNetworkConfirmed, listenNetworkLost} from '@/state/shell/navigation/events'

const stayedEmpty = ({state}: Query) => state.status === 'error' && state.data === undefined

const LONGEST_PAUSE = 30_000
/** By then whatever was asked for has failed. */
const LOOKS_AFTER = 1000

/** Whoever looks at the page asks again by hand before that. */
const TROUBLE_PASSES_AFTER = 15_000
const LONGEST_TROUBLE = 5 * MINUTE

/**
 * One service can be away alone, or have trouble for a moment, and whoever has no token for it yet gets one by asking.
 * None of it is a no.
 */
const mayPass = (query: Query) =>
  stayedEmpty(query) &&
  ['offline', 'trouble', 'too-fast', 'signed-out'].includes(kindOf(query.state.error) ?? 'unknown')

/** Asks again for what is shown. Once all of it is there, the next trouble is a new one. */
async function fill(
  client: QueryClient,
  predicate: (query: Query) => boolean,
  pauses: ReturnType<typeof createBackoff>,
) {
  const empty = {type: 'active', predicate} as const
  await client.refetchQueries(empty)
  if (!client.getQueryCache().findAll(empty).length) pauses.reset()
}

/** Noted from the start: the first screen may ask before anything here is mounted. */
let wasLost = false
listenNetworkLost(() => {
  wasLost = true
})

/** What stayed empty while the network was away is asked for again when it may be back. */
export function useRetryAfterOutage() {
  const client = useQueryClient()
  useEffect(() => {
    // A server that answers one request and drops the next is back, and away, all the time.
    const pauses = createBackoff(1000, LONGEST_PAUSE)
    const askAgain = () => {
      wasLost = false
      void fill(client, stayedEmpty, pauses)
    }
    const retry = () => {
      if (wasLost) pauses.run(askAgain)
    }
    const appState = onAppStateChange(state => {
      if (state === 'active') retry()
    })
    // A page that failed may ask for nothing more by itself: somebody has to find out that the network is back.
    let timer: ReturnType<typeof setTimeout> | undefined
    const lookLater = () => {
      clearTimeout(timer)
      timer = setTimeout(() => {
        if (getCurrentState() === 'active') retry()
      }, LOOKS_AFTER)
    }
    const ends = [
      afterTrouble(client),
      pauses.stop,
      () => clearTimeout(timer),
      () => appState.remove(),
      listenNetworkConfirmed(retry),
      listenNetworkLost(lookLater),
    ]
    return () => {
      for (const end of ends) end()
    }
  }, [client])
}

/** Asks again a while after a request failed, or when somebody opens the app again. */
function afterTrouble(client: QueryClient): () => void {
  const pauses = createBackoff(TROUBLE_PASSES_AFTER, LONGEST_TROUBLE)
  let timer: ReturnType<typeof setTimeout> | undefined
  const look = () => {
    if (!timer || getCurrentState() !== 'active') return
    clearTimeout(timer)
    timer = undefined
    pauses.run(() => void fill(client, mayPass, pauses))
  }
  const appState = onAppStateChange(look)
  const stopListening = client.getQueryCache().subscribe(event => {
    if (event.type !== 'updated' || event.action.type !== 'error') return
    if (mayPass(event.query)) timer ??= setTimeout(look, TROUBLE_PASSES_AFTER)
  })
  return () => {
    clearTimeout(timer)
    pauses.stop()
    appState.remove()
    stopListening()
  }
}
