import {type StyleProp, View, type ViewStyle} from 'react-native'

interface Props {
  tint: 'light' | 'dark'
  /** Of 100. */
  intensity: number
  style: StyleProp<ViewStyle>
}

const GREY = {light: 249, dark: 25}

/**
 * A layer of frosted glass, as far as the phone draws one: its tint. A true blur would be drawn anew
 * for each step of what scrolls behind it.
 */
export function Frost({tint, intensity, style}: Props) {
  const grey = GREY[tint]
  const backgroundColor = `rgba(${grey},${grey},${grey},${(0.78 * intensity) / 100})`
  return <View style={[style, {backgroundColor}]} />
}
