/*
 * Draws a square of 12 by 12 centred on 12 12, its joins rounded.
 */
import {Rect} from 'react-native-svg'
import {createOutlineIcon} from './outline-icon'

export const SquareIcon = createOutlineIcon({
  side: 24,
  strokeWidth: 1.3,
  leastStroke: 1,
  lines: <Rect x={6} y={6} width={12} height={12} strokeLinejoin="round" />,
})
