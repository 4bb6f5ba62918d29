import {useNavigationState} from '@react-navigation/native'
import {type AnyState, getTabState, TabState} from '../routes/state'

/** Which tabs a state lies in. What lies in none of them counts as Home, and so do the bookmarks. */
export function tabFlagsOf(state: AnyState | undefined) {
  const isIn = (tab: string) => getTabState(state, tab) !== TabState.Outside
  const tabs = {
    isAtSearch: isIn('Search'),
    isAtFeeds: isIn('Feeds'),
    isAtNotifications: isIn('Notifications'),
    isAtMyProfile: isIn('MyProfile'),
    isAtMessages: isIn('Messages'),
    isAtExplore: isIn('Explore'),
    isAtMarket: isIn('Market'),
  }
  return {
    ...tabs,
    isAtBookmarks: isIn('Bookmarks'),
    isAtHome: isIn('Home') || !Object.values(tabs).includes(true),
  }
}

/** For a bar of all nine tabs; the app's own asks for the route in front. */
export const useNavigationTabState = () => tabFlagsOf(useNavigationState(state => state))
