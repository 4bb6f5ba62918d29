/*
 * Draws a lens with its handle. The drawing is passed after the props, so a caller can set color
 * but not replace the shape.
 */
import {Path} from 'react-native-svg'
import {OutlineIcon, type OutlineIconProps, round} from './outline-icon'

const drawing = {
  side: 24,
  strokeWidth: 2,
  lines: (
    <Path {...round} d="M10.75 3.5a7.25 7.25 0 1 0 0 14.5 7.25 7.25 0 0 0 0-14.5ZM16 16l4.5 4.5" />
  ),
}

export const MagnifyingGlassIcon = (props: OutlineIconProps & {color?: string}) => (
  <OutlineIcon {...props} drawing={drawing} />
)
