/*
 * Draws the sign as four strokes; each path string is also its key, so no two may be equal.
 */
import {Path} from 'react-native-svg'
import {createOutlineIcon} from './outline-icon'

export const HashtagIcon = createOutlineIcon({
  viewBox: '0 0 30 30',
  strokeWidth: 1.5,
  lines: ['M3 11h24', 'M3 19h24', 'M12.5 4l-2.5 22', 'M20 4l-2.5 22'].map(line => (
    <Path key={line} d={line} strokeLinecap="round" />
  )),
})
