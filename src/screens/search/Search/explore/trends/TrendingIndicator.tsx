import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {Flame_Stroke2_Corner1_Rounded as Flame} from '@/components/icons/Flame'
import {Trending3_Stroke2_Corner1_Rounded as Rising} from '@/components/icons/Trending3'
import type {IconComponent} from '@/components/icons/template'
import {useRow} from '@/components/kit/row'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'

interface Look {
  icon?: IconComponent
  text: string
  ink: string
  fill: string
}

/** How a trend does, in a word. */
export function TrendingIndicator({type}: {type: 'hot' | 'new' | 'skeleton' | (string & {})}) {
  const {t} = useLingui()
  const row = useRow()
  const {atoms, palette, scheme} = useTheme()
  if (type === 'skeleton') {
    const block = {width: 65, height: 28, backgroundColor: palette.contrast_25}
    return <View style={[a.rounded_full, block]} />
  }
  const isLight = scheme === 'light'
  const looks: Record<string, Look> = {
    hot: {
      icon: Flame,
      text: t`Hot`,
      ink: isLight ? palette.negative_500 : palette.negative_950,
      fill: isLight ? palette.negative_50 : palette.negative_200,
    },
    new: {icon: Rising, text: t`New`, ink: palette.positive_600, fill: palette.positive_50},
  }
  const other: Look = {
    text: type,
    ink: atoms.text_contrast_medium.color,
    fill: atoms.bg_contrast_25.backgroundColor,
  }
  const {icon: Glyph, text, ink, fill} = Object.hasOwn(looks, type) ? looks[type]! : other
  return (
    <View
      style={[
        row,
        a.align_center,
        a.gap_xs,
        a.rounded_full,
        {height: 28, paddingHorizontal: 10, backgroundColor: fill},
      ]}
    >
      {Glyph && <Glyph size="sm" fill={ink} />}
      <Text style={[a.text_sm, a.font_medium, {color: ink}]}>{text}</Text>
    </View>
  )
}
