/*
 * Remembers that the network was lost and, at the next confirmation or return to the front,
 * refetches the mounted queries that failed without data.
 */
import {type Query, useQueryClient} from '@tanstack/react-query'
import {useEffect} from 'react'
import {onAppStateChange} from '@/platform/app-state'
import {listenNetworkConfirmed, listenNetworkLost} from '@/state/shell/navigation/events'

/**
 * A query that failed on a later fetch still has its earlier data and is not counted as empty.
 */
const stayedEmpty = ({state}: Query) => state.status === 'error' && state.data === undefined

/** What stayed empty while the network was away is asked for again when it may be back. */
export function useRetryAfterOutage() {
  const client = useQueryClient()
  useEffect(() => {
    let wasLost = false
    const retry = () => {
      if (!wasLost) return
      // Cleared before the refetch, so a confirmation and a return to the front after the same
      // loss ask only once.
      wasLost = false
      void client.refetchQueries({type: 'active', predicate: stayedEmpty})
    }
    const appState = onAppStateChange(state => {
      if (state === 'active') retry()
    })
    const ends = [
      () => appState.remove(),
      listenNetworkConfirmed(retry),
      listenNetworkLost(() => {
        wasLost = true
      }),
    ]
    return () => {
      for (const end of ends) end()
    }
  }, [client])
}
