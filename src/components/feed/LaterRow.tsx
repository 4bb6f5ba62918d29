import {type ReactNode, useDeferredValue} from 'react'
import {View} from 'react-native'

interface Props {
  /** Draws the row at once: the reader looks at its place already. */
  isUrgent: boolean
  /** The room that the list gives the row until then. */
  height: number | undefined
  children: ReactNode
}

/**
 * A row that comes into reach of the screen is drawn in pieces, between the frames of the scrolling. A row
 * that was there before gets the room that it had, so that nothing moves.
 */
export function LaterRow({isUrgent, height, children}: Props) {
  const isDrawn = useDeferredValue(true, isUrgent)
  return isDrawn ? children : <View style={{height}} />
}
