import {createContext, type RefObject} from 'react'
import type {HostInstance} from 'react-native'
import {makeMutable, type SharedValue} from 'react-native-reanimated'

/** What a sheet tells its content. */
export interface SheetBody {
  /** How much of the sheet lies below the screen's edge while it rests half open. */
  below: SharedValue<number>
  /** A body that fills whatever height it gets, as lists do, asks for a sheet that is not sized by it. */
  fill(): () => void
  /** How high such a body is with all that it holds, for a sheet that is to be no higher. */
  reportFit(height: number): void
  /** Set where the sheet itself keeps the space under its content. */
  bottomInset?: number
  /** What the sheet is filled with. */
  ground?: string
  /** What the user may send the sheet away with, if anything. */
  dismiss?: () => void
  /** Hears which of its pages is shown. */
  setPage?: (title: string) => void
  /** The id of what names the sheet for a screen reader. */
  nameId?: string
  /** What a screen reader is led to as the sheet opens. */
  entry?: RefObject<HostInstance | null>
}

export const SheetBodyContext = createContext<SheetBody>({
  below: makeMutable(0),
  fill: () => () => {},
  reportFit() {},
})
SheetBodyContext.displayName = 'SheetBodyContext'
