import {type Query, useQueryClient} from '@tanstack/react-query'
import {useEffect} from 'react'
import {createBackoff} from '@/base/backoff'
import {onAppStateChange} from '@/platform/app-state'
import {listenNetworkConfirmed, listenNetworkLost} from '@/state/shell/navigation/events'

const stayedEmpty = ({state}: Query) => state.status === 'error' && state.data === undefined

const LONGEST_PAUSE = 30_000

/** Noted from the start: the first screen may ask before anything here is mounted. */
let wasLost = false
listenNetworkLost(() => {
  wasLost = true
})

/** What stayed empty while the network was away is asked for again when it may be back. */
export function useRetryAfterOutage() {
  const client = useQueryClient()
  useEffect(() => {
    const empty = {type: 'active', predicate: stayedEmpty} as const
    // A server that answers one request and drops the next is back, and away, all the time.
    const pauses = createBackoff(1000, LONGEST_PAUSE)
    const askAgain = async () => {
      wasLost = false
      await client.refetchQueries(empty)
      if (!client.getQueryCache().findAll(empty).length) pauses.reset()
    }
    const retry = () => {
      if (wasLost) pauses.run(askAgain)
    }
    const appState = onAppStateChange(state => {
      if (state === 'active') retry()
    })
    const ends = [pauses.stop, () => appState.remove(), listenNetworkConfirmed(retry)]
    return () => {
      for (const end of ends) end()
    }
  }, [client])
}
