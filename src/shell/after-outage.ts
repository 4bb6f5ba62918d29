import {type Query, useQueryClient} from '@tanstack/react-query'
import {useEffect} from 'react'
import {createBackoff} from '@/base/backoff'
import {getCurrentState, onAppStateChange} from '@/platform/app-state'
import {listenNetworkConfirmed, listenNetworkLost} from '@/state/shell/navigation/events'

const stayedEmpty = ({state}: Query) => state.status === 'error' && state.data === undefined

const LONGEST_PAUSE = 30_000
/** By then whatever was asked for has failed. */
const LOOKS_AFTER = 1000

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
    // A page that failed may ask for nothing more by itself: somebody has to find out that the network is back.
    let timer: ReturnType<typeof setTimeout> | undefined
    const lookLater = () => {
      clearTimeout(timer)
      timer = setTimeout(() => {
        if (getCurrentState() === 'active') retry()
      }, LOOKS_AFTER)
    }
    const ends = [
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
