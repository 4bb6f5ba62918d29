import {makeMutable} from 'react-native-reanimated'

// The explore page writes these on the UI thread, and the chrome follows them for every frame.

/** Vertical scroll of the explore page. */
export const exploreScrollY = makeMutable(0)
/** Where its content begins in the window. */
export const exploreContentTop = makeMutable(0)
/** Where the row of tabs stands in the content. */
export const exploreTabsY = makeMutable(0)
/** The pager's position between the tabs, by index. */
export const exploreTabAt = makeMutable(0)
/** The way of the last move between tabs: -1, 0 or 1. */
export const exploreTabDir = makeMutable(0)
/** The index that the row of tabs is heading for. */
export const tabAim = {to: 0}
