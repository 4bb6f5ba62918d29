import {Easing, withTiming} from 'react-native-reanimated'
import {exploreTabAt, exploreTabDir, tabAim} from './scroll'
import {goToTab, isPagerDriven, setExploreTab} from './tab'
import type {ExploreTab} from './tabs'

const GLIDE = {duration: 280, easing: Easing.out(Easing.cubic)}

/** A tab was pressed. While the pager is there it goes to it, and the rows of tabs follow the pager. */
export function chooseTab(tab: ExploreTab, index: number) {
  if (isPagerDriven()) return goToTab(tab)
  tabAim.to = index
  exploreTabDir.set(Math.sign(index - exploreTabAt.get()))
  exploreTabAt.set(withTiming(index, GLIDE))
  setExploreTab(tab)
}
