import {createContext, type RefObject} from 'react'
import type {HostInstance} from 'react-native'
import type {PanGesture} from 'react-native-gesture-handler'
import {makeMutable, type SharedValue} from 'react-native-reanimated'

/** What a sheet and the scrolling body in it tell each other. */
export interface SheetBody {
  pan?: PanGesture
  /** How far the body is scrolled away from its top. */
  scrolled: SharedValue<number>
  /** While a finger moves the sheet, the body keeps still. */
  dragging: SharedValue<boolean>
  /** How much of the sheet lies below the screen's edge while it rests half open. */
  below: SharedValue<number>
  /** A body that fills whatever height it gets, as lists do, asks for a sheet that is not sized by it. */
  fill(): () => void
  /** Whether the sheet can still be pulled up. */
  canGrow: boolean
  /** Opens the sheet fully, for a body that is scrolled by other means than a drag. */
  grow(): void
  /** Set where the sheet itself keeps the space under its content. */
  bottomInset?: number
  /** What the sheet is filled with. */
  ground?: string
  /** What the user may send the sheet away with, if anything. */
  dismiss?: () => void
  /** What a screen reader is led to as the sheet opens. */
  entry?: RefObject<HostInstance | null>
}

export const SheetBodyContext = createContext<SheetBody>({
  scrolled: makeMutable(0),
  dragging: makeMutable(false),
  below: makeMutable(0),
  fill: () => () => {},
  canGrow: false,
  grow() {},
})
SheetBodyContext.displayName = 'SheetBodyContext'
