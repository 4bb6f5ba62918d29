/*
 * Draws three people, the middle one whole and those at the sides in part.
 */
import {Path} from 'react-native-svg'
import {OutlineIcon, type OutlineIconProps, round} from './outline-icon'

const drawing = {
  side: 32,
  strokeWidth: 2,
  lines: (
    <Path
      {...round}
      d="M12 5.5a3 3 0 1 0 0 6 3 3 0 0 0 0-6ZM6.5 19.5a5.5 5.5 0 0 1 11 0M5.7 11.6a2.4 2.4 0 1 1 .4-4.7M18.3 11.6a2.4 2.4 0 1 0-.4-4.7M2 18a4.3 4.3 0 0 1 2.5-3.5M22 18a4.3 4.3 0 0 0-2.5-3.5"
    />
  ),
}

/**
 * Just size and style are passed on, so the stroke width is left to the drawing and a caller
 * cannot set it.
 */
export const UserGroupIcon = ({size, style}: Omit<OutlineIconProps, 'strokeWidth'>) => (
  <OutlineIcon size={size} style={style} drawing={drawing} />
)
