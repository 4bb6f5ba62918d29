/*
 * Draws a shield with an exclamation mark, coloured by the color in its style.
 */
import {StyleSheet} from 'react-native'
import {Path} from 'react-native-svg'
import {OutlineIcon, type OutlineIconProps, round} from './outline-icon'

const drawing = {
  strokeWidth: 1.5,
  leastStroke: 1.5,
  lines: (
    <Path
      {...round}
      d="M11.3 3.25 5.8 5.2a2 2 0 0 0-1.3 1.9v4.4c0 4.4 2.9 7.5 6.7 9.2a2 2 0 0 0 1.6 0c3.8-1.7 6.7-4.8 6.7-9.2V7.1a2 2 0 0 0-1.3-1.9l-5.5-1.95a2 2 0 0 0-1.4 0ZM12 8.5v4M12 15.75v.01"
    />
  ),
}

export function ShieldExclamation(props: OutlineIconProps) {
  const color = StyleSheet.flatten(props.style)?.color
  // A style colour may also be an object, as PlatformColor gives; that counts as none. The result
  // is passed after the props, so it wins over a color among them.
  const ink = typeof color === 'string' ? color : undefined
  return <OutlineIcon {...props} color={ink} drawing={drawing} />
}
