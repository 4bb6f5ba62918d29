/*
 * Draws a rectangle of 16 by 12 centred on 12 12, its joins rounded.
 */
import {Rect} from 'react-native-svg'
import {createOutlineIcon} from './outline-icon'

export const RectWideIcon = createOutlineIcon({
  side: 24,
  strokeWidth: 1.3,
  leastStroke: 1,
  lines: <Rect x={4} y={6} width={16} height={12} strokeLinejoin="round" />,
})
