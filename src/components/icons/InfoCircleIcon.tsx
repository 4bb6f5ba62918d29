/*
 * Draws a ringed i, whose dot is a .01 long line that needs round caps to show.
 */
import {Path} from 'react-native-svg'
import {createOutlineIcon, round} from './outline-icon'

export const InfoCircleIcon = createOutlineIcon({
  strokeWidth: 1.5,
  lines: <Path {...round} d="M12 3a9 9 0 1 0 0 18 9 9 0 0 0 0-18ZM12 11.5v5M12 8v.01" />,
})
