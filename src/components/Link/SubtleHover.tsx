import {type StyleProp, View, type ViewStyle} from 'react-native'
import {atoms as a, select, useTheme} from '@/components/theme'

interface Props {
  hover: boolean
  style?: StyleProp<ViewStyle>
  /** Draws it on a phone, too, where rows show a press and not a hover. */
  native?: boolean
}

/** A faint layer over a row that a finger or a pointer is on. */
export function SubtleHover({hover, style, native = false}: Props) {
  const {name, atoms} = useTheme()
  if (!native) return null
  const opacity = hover ? select(name, {light: 0.5, dim: 0.45, dark: 0.4}) : 0
  return (
    <View
      style={[a.absolute, a.inset_0, a.pointer_events_none, atoms.bg_contrast_50, style, {opacity}]}
    />
  )
}
