import type {ReactNode} from 'react'
import type {IslandOrigin} from './shape'

/** What an island is asked to be by whoever opens it. */
export interface IslandLook {
  /** What a screen reader calls it. */
  label: string
  testID?: string
  /** Its height at rest; as high as its content without. */
  height?: number
  /** A second, larger height, to which it is lifted. */
  fullHeight?: number
  /** It can be dragged up until it fills the screen. */
  becomesWhole?: boolean
  startsWhole?: boolean
  /** Whole, it leaves a gap at the top. */
  sheet?: boolean
  /** One that becomes whole rests above the bar, and not at the screen's foot. */
  aboveBar?: boolean
  /** It comes up from below the screen. */
  slideUp?: boolean
  /** It runs to the screen's sides. */
  bleed?: boolean
  /** For a short form: the keyboard lifts it as it is, and does not cut it short. */
  rises?: boolean
  /** How far above its line it rests. */
  seat?: number
  /** What it grows out of, if not the spine's bar. */
  origin?: IslandOrigin
  /** An upward drag opens the page that belongs to it, by `openFromIsland` with the same flight. */
  growsInto?: {landing?: string; open: () => void}
  onWhole?: (whole: boolean) => void
  /** Only its edges move it, for content that scrolls by itself. */
  byEdges?: boolean
  /** Height of the bar at its foot. */
  barH?: number
  /** Its own colour, where that isn't the theme's. */
  ground?: string
  /** A field that keeps its place on the screen while the island grows around it. */
  field?: ReactNode
  children?: ReactNode
}
