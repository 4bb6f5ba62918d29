import {createContext} from 'react'
import type {PanGesture} from 'react-native-gesture-handler'
import {makeMutable, type SharedValue} from 'react-native-reanimated'
import type {Landing} from '@/state/shell/islands/landing'
import type {TouchPoint} from './drag'

/** What an island and its content tell each other. */
export interface IslandContent {
  pressIn: (at?: TouchPoint) => void
  isTap: (at?: TouchPoint) => boolean
  /** The gesture that moves the island; its lists share their touches with it. */
  pan: PanGesture
  scrollYs: SharedValue<number[]>
  activeList: SharedValue<number>
  /** Tells whether the finger has the island, so that no list may move. */
  holdsLists: () => boolean
  /** How much of the content lies below the island's lower edge. */
  below: SharedValue<number>
  /** What a list leaves free at its end, so that its last row can be seen. */
  listEnd: SharedValue<number>
  /** Makes the island whole, if it can be. */
  expandWhole?: () => void
  expanded: boolean
  /** Lifts it to the second of its two heights. */
  expand: () => void
  /** It can fill the screen: then one drag may scroll a list and move the island after it. */
  sharesDrags: boolean
  /** Lists give their upward drags to the island, which grows first. */
  growsFirst: boolean
}

export const IslandContext = createContext<IslandContent | null>(null)
IslandContext.displayName = 'Island'

interface LandingHost {
  exitGrow: SharedValue<number>
  setLanding: (landing: Landing) => void
}

export const LandingContext = createContext<LandingHost | null>(null)
LandingContext.displayName = 'IslandLanding'

/** For hooks that follow an island and may stand outside any. */
export const NO_GROW = makeMutable(0)
