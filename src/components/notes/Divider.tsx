/*
 * Draws a full-width line from the top border of an otherwise empty view.
 */
import {type StyleProp, View, type ViewStyle} from 'react-native'
import {atoms as a, useTheme} from '@/components/theme'

export function Divider({style}: {style?: StyleProp<ViewStyle>}) {
  return <View style={[a.w_full, a.border_t, useTheme().atoms.border_contrast_low, style]} />
}
