import {CommonActions} from '@react-navigation/native'
import {navigationRef} from '../navigation/ref'
import {setExploreTab} from './tab'
import type {ExploreTab} from './tabs'

/** Shows a tab of the explore page, from wherever one is. The page is a room of Home, which opens first. */
export function openExplore(tab?: ExploreTab) {
  navigationRef.dispatch(CommonActions.navigate('Home', {room: 'explore'}, {pop: true}))
  if (tab) setExploreTab(tab)
}
