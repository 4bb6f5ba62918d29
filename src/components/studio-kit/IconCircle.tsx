import {type StyleProp, type TextStyle, View, type ViewStyle} from 'react-native'
import type {IconComponent} from '@/components/icons/template'
import {atoms as a, useTheme} from '@/components/theme'

interface Props {
  icon: IconComponent
  size?: 'lg' | 'xl'
  style?: StyleProp<ViewStyle>
  iconStyle?: StyleProp<TextStyle>
}

/** An icon on a tinted disc. */
export function IconCircle({icon: Glyph, size = 'xl', style, iconStyle}: Props) {
  const {palette} = useTheme()
  const edge = size === 'lg' ? 52 : 64
  return (
    <View
      style={[
        a.rounded_full,
        a.align_center,
        a.justify_center,
        {width: edge, height: edge, backgroundColor: palette.primary_50},
        style,
      ]}
    >
      <Glyph size={size} style={[{color: palette.primary_500}, iconStyle]} />
    </View>
  )
}
