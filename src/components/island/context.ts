import {createContext} from 'react'
import {makeMutable, type SharedValue} from 'react-native-reanimated'
import type {Landing} from '@/state/shell/islands/landing'

/** What an island and its content tell each other. */
interface IslandContent {
  /** How far it fills the screen. */
  full: SharedValue<number>
  /** How much of the content lies below the island's lower edge. */
  below: SharedValue<number>
  /** What a list leaves free at its end, so that its last row can be seen. */
  listEnd: SharedValue<number>
  /** Makes the island whole, if it can be. */
  expandWhole?: () => void
  expanded: boolean
  /** Lifts it to the second of its two heights. */
  expand: () => void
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
