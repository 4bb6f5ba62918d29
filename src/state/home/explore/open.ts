import {backTo} from '@/state/shell/navigation/ref'
import {setExploreTab} from './tab'
import type {ExploreTab} from './tabs'

/** Shows a tab of the explore page, from wherever one is. The page is a room of Home, which opens first. */
export function openExplore(tab?: ExploreTab) {
  backTo('HomeTab', 'Home', {room: 'explore'})
  if (tab) setExploreTab(tab)
}
