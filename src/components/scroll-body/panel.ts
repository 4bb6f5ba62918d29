import {createContext} from 'react'
import type {PanGesture} from 'react-native-gesture-handler'
import {makeMutable, type SharedValue} from 'react-native-reanimated'

/** What a panel that a finger moves and the scrolling bodies in it tell each other. */
export interface Panel {
  /** The gesture that moves the panel. Its bodies share their touches with it. */
  pan?: PanGesture
  /** One that moves something around the bodies sideways. It shares their touches, too. */
  swipe?: PanGesture
  /** How far the body under the finger is scrolled; 0 beside them all. */
  scrolled: SharedValue<number>
  /** The finger moves the panel. */
  dragging: SharedValue<boolean>
  /** A worklet: whether the bodies have to keep still. */
  holds: () => boolean
  /** Drags up go to the panel, which can still grow. */
  growsFirst: boolean
  /** One drag may scroll a body and move the panel after it. */
  sharesDrags: boolean
  /** A body that is scrolled further than this by other means than a drag asks for more room. */
  growAt: number
  grow: () => void
}

export const PanelContext = createContext<Panel>({
  scrolled: makeMutable(0),
  dragging: makeMutable(false),
  holds: () => {
    'worklet'
    return false
  },
  growsFirst: false,
  sharesDrags: false,
  growAt: Number.POSITIVE_INFINITY,
  grow() {},
})
PanelContext.displayName = 'Panel'
