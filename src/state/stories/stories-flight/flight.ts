import {Easing, makeMutable, withDelay, withTiming} from 'react-native-reanimated'
import {OPENING_GAP, STORIES_ROW_H} from './tray-metrics'

/** How far the page moves while the row of stories goes out of the way. */
export const STORIES_TRAVEL = STORIES_ROW_H + OPENING_GAP
/** Beyond this progress the faces are drawn by the flight, and no longer by the tray. */
export const FLIGHT_HANDOVER = 0.02

/** How far the stories are away because the tab in front has none. */
export const tabAway = makeMutable(0)
/** 1 while the tab in front has no row of stories at all. */
export const storiesGone = makeMutable(0)
/** Opacity of what the tray shows beside the faces. */
export const trayDetails = makeMutable(1)

/** How far the faces have flown, by the page's scroll or by the change of tab. */
export function flightK(scrollY: number, away: number): number {
  'worklet'
  return Math.max(Math.min(1, Math.max(0, scrollY / STORIES_TRAVEL)), away)
}

let tabAwayTo = 0

export function driveTabAway(away: boolean) {
  const to = away ? 1 : 0
  if (to === tabAwayTo) return
  tabAwayTo = to
  tabAway.set(
    away
      ? withTiming(1, {duration: 520, easing: Easing.linear})
      : withDelay(110, withTiming(0, {duration: 480, easing: Easing.out(Easing.cubic)})),
  )
}

const ROW = {duration: 300, easing: Easing.out(Easing.cubic)}

export const driveStoriesGone = (gone: boolean) => storiesGone.set(withTiming(gone ? 1 : 0, ROW))

/** How far the page has closed over the row, because something else has the stage. */
export const storiesCollapsed = makeMutable(0)
export const collapseStories = () => storiesCollapsed.set(withTiming(1, ROW))
export const expandStories = () => storiesCollapsed.set(withTiming(0, ROW))

/** Opacity of the flying faces: they make room while the user talks to a tab's sentence. */
export const flightShown = makeMutable(1)
export const dismissFlight = () => flightShown.set(withTiming(0, {duration: 160}))
export const restoreFlight = () => flightShown.set(withTiming(1, {duration: 220}))

/** The faces are back in the tray, and so is what stands beside them, however the flight ended. */
export const restoreAtTop = () => trayDetails.set(withTiming(1, {duration: 220}))
