import {type NavigationState, useNavigationState} from '@react-navigation/native'
import {getTabState, TabState} from '@/state/shell/routes/state'

const flags = {
  isAtHome: 'Home',
  isAtSearch: 'Search',
  isAtFeeds: 'Feeds',
  isAtBookmarks: 'Bookmarks',
  isAtNotifications: 'Notifications',
  isAtMyProfile: 'MyProfile',
  isAtMessages: 'Messages',
  isAtExplore: 'Explore',
  isAtMarket: 'Market',
} as const

type TabFlags = Record<keyof typeof flags, boolean>

/** Which tab is open. Whoever is at none of them is at home, bookmarks or not. */
export function tabFlagsOf(state: NavigationState | undefined): TabFlags {
  const at = Object.fromEntries(
    Object.entries(flags).map(([flag, tab]) => [
      flag,
      getTabState(state, tab) !== TabState.Outside,
    ]),
  ) as TabFlags
  const {isAtBookmarks: _, ...tabs} = at
  return Object.values(tabs).includes(true) ? at : {...at, isAtHome: true}
}

export const useNavigationTabState = () => tabFlagsOf(useNavigationState(state => state))
