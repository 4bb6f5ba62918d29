import {useIsFocused} from '@react-navigation/native'
import {createContext, useContext} from 'react'
import {useAppState} from '@/platform/app-state'

/** The height of the bar at the foot of the games' tabs. */
export const TAB_BAR_H = 62

export type GamesTab = 'world' | 'tonight' | 'games' | 'inbox' | 'me'

interface Tabs {
  tab: GamesTab
  go: (tab: GamesTab) => void
}

export const GamesTabsContext = createContext<Tabs | undefined>(undefined)
GamesTabsContext.displayName = 'GamesTabs'

/** Whether the page around is the tab that is seen. A page that stands alone always is. */
export const GamesTabVisibleContext = createContext(true)
GamesTabVisibleContext.displayName = 'GamesTabVisible'

/** What the bar of the tabs takes of a page's foot. It stays the same, whichever tab is open. */
export const HubBarContext = createContext(0)
HubBarContext.displayName = 'HubBar'

/** The tabs around a page; nothing where it stands alone. */
export const useGamesTabs = () => useContext(GamesTabsContext)

/** Somebody looks at the page: its tab is open, its screen in front, and the app too. */
export function useHubActive(): boolean {
  const isVisible = useContext(GamesTabVisibleContext)
  const isFocused = useIsFocused()
  const isInFront = useAppState() === 'active'
  return isVisible && isFocused && isInFront
}
