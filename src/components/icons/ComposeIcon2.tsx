/*
 * Draws a sheet with rounded corners, left open at its top right, and a pencil laid across the gap
 * as two lines.
 */
import {Line, Path} from 'react-native-svg'
import {createOutlineIcon} from './outline-icon'

export const ComposeIcon2 = createOutlineIcon({
  side: 24,
  strokeWidth: 1.5,
  lines: (strokeWidth = 0) => {
    // The pencil is half as thick again as the sheet: a strokeWidth of 1.5 gives 2.25.
    const pencil = {strokeWidth: strokeWidth * 1.5, strokeLinecap: 'round'} as const
    return (
      <>
        <Path
          strokeWidth={strokeWidth}
          d="M20 11.5V17a3 3 0 0 1-3 3H7a3 3 0 0 1-3-3V7a3 3 0 0 1 3-3h5.5"
        />
        <Line {...pencil} x1={10} y1={14} x2={17.8} y2={6.2} />
        <Line {...pencil} x1={20.4} y1={3.6} x2={20.6} y2={3.4} />
      </>
    )
  },
})
