import {CommonActions} from '@react-navigation/native'
import {navigationRef} from '@/state/shell/navigation/ref'
import {setExploreTab} from './tab'
import type {ExploreTab} from './tabs'

/** Shows a tab of the explore page, from wherever one is. The page is a room of Home, which opens first. */
export function openExplore(tab?: ExploreTab) {
  const home = {screen: 'Home', params: {room: 'explore'}, initial: false, pop: true}
  navigationRef.dispatch(CommonActions.navigate('HomeTab', home))
  if (tab) setExploreTab(tab)
}
