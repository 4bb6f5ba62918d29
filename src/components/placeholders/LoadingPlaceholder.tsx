import {type DimensionValue, type StyleProp, View, type ViewStyle} from 'react-native'
import {useTheme} from '@/components/theme'

interface Props {
  width: DimensionValue
  height: DimensionValue
  style?: StyleProp<ViewStyle>
}

/** A faint block in the place of what is still loading. */
export function LoadingPlaceholder({width, height, style}: Props) {
  const {scheme, palette} = useTheme()
  // White at a tenth can't be seen on a white screen.
  const backgroundColor = scheme === 'dark' ? 'rgba(255, 255, 255, 0.1)' : palette.contrast_50
  return <View style={[{width, height, borderRadius: 6, backgroundColor}, style]} />
}
