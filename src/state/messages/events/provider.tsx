import {createContext, type PropsWithChildren, useContext, useEffect, useState} from 'react'
import {IS_GAMES_APP} from '@/env'
import {IS_MIRVAK_V1} from '@/env/scope'
import {getCurrentState, onAppStateChange} from '@/platform/app-state'
import {useAgent, useSession} from '@/state/session'
import {MessagesEventBus} from './bus'

const BusContext = createContext<MessagesEventBus | null>(null)
BusContext.displayName = 'MessagesEventBusContext'

/** On a phone only an open conversation asks what is new, and it has a bus of its own. */
export const IS_BUS_OFFERED = !IS_MIRVAK_V1 && !IS_GAMES_APP

export function MessagesEventBusProvider({children}: PropsWithChildren) {
  const agent = useAgent()
  const did = useSession().currentAccount?.did
  const [bus, setBus] = useState<MessagesEventBus | null>(null)
  useEffect(() => {
    if (!IS_BUS_OFFERED || !did) return
    const mine = new MessagesEventBus({agent})
    const follow = (state: string) => (state === 'active' ? mine.resume() : mine.background())
    follow(getCurrentState())
    const appState = onAppStateChange(follow)
    setBus(mine)
    return () => {
      appState.remove()
      mine.suspend()
      setBus(null)
    }
  }, [agent, did])
  return <BusContext value={bus}>{children}</BusContext>
}

/** Nothing where no bus is offered. */
export const useMaybeMessagesEventBus = () => useContext(BusContext)

/** For views that can't be without it; the app's own road is `useMaybeMessagesEventBus`. */
export function useMessagesEventBus(): MessagesEventBus {
  const bus = useMaybeMessagesEventBus()
  if (bus) return bus
  throw new Error('useMessagesEventBus must be used within a MessagesEventBusProvider')
}
