import {useEffect, useEffectEvent} from 'react'
import {isPurseMissing} from '@/lib/games/api/purse'
import {onAppStateChange} from '@/platform/app-state'
import {onNetworkChange} from '@/platform/network'
import {useEconomyLive, usePurse} from '@/state/games/queries/purse'
import {flushOutbox} from './outbox'

/** What was won without a connection is paid as soon as there is one. */
export function useGamesOutbox() {
  const isLive = useEconomyLive()
  const {error, refetch} = usePurse()
  useEffect(() => {
    if (isLive) void flushOutbox()
  }, [isLive])
  const again = useEffectEvent(() => {
    if (isLive) void flushOutbox()
    // The app began without a connection.
    else if (error && !isPurseMissing(error)) void refetch({cancelRefetch: false})
  })
  useEffect(() => {
    const front = onAppStateChange(state => state === 'active' && again())
    const line = onNetworkChange(({isConnected}) => isConnected && again())
    return () => {
      front.remove()
      line.remove()
    }
  }, [])
}
