/*
 * Draws a ring and a handle that starts 9.9 from its centre, within the stroke's outer edge at 10,
 * so no gap shows.
 */
import {Ellipse, Line} from 'react-native-svg'
import {createOutlineIcon} from './outline-icon'

export const MagnifyingGlassIcon2 = createOutlineIcon({
  side: 24,
  strokeWidth: 2,
  lines: (
    <>
      <Ellipse cx={11.5} cy={11} rx={9} ry={9} />
      <Line x1={18.5} y1={18} x2={22} y2={21.5} strokeLinecap="round" />
    </>
  ),
})
