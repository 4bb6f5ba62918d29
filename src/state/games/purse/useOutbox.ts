import {useEffect} from 'react'
import {onAppStateChange} from '@/platform/app-state'
import {onNetworkChange} from '@/platform/network'
import {useEconomyLive} from '@/state/queries/games/purse'
import {flushOutbox} from './outbox'

/** What was won without a connection is paid as soon as there is one. */
export function useGamesOutbox() {
  const isLive = useEconomyLive()
  useEffect(() => {
    if (!isLive) return
    void flushOutbox()
    const front = onAppStateChange(state => state === 'active' && void flushOutbox())
    const line = onNetworkChange(({isConnected}) => isConnected && void flushOutbox())
    return () => {
      front.remove()
      line.remove()
    }
  }, [isLive])
}
