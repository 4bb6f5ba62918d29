import {View} from 'react-native'
import {useRow} from '@/components/kit/row'
import {Text} from '@/components/Text/Text'
import {atoms as a, useIsTextLarge, useTheme} from '@/components/theme'
import {type Tone, toneColor} from './tones'

/** How something stands, in a word with a dot of its colour. */
export function Status({label, tone}: {label: string; tone?: Tone}) {
  const theme = useTheme()
  const lines = useIsTextLarge() ? 2 : 1
  return (
    <View style={[useRow(), a.align_center, a.gap_xs]}>
      {tone && (
        <View
          aria-hidden
          importantForAccessibility="no"
          style={[a.rounded_full, {width: 7, height: 7, backgroundColor: toneColor(theme, tone)}]}
        />
      )}
      <Text numberOfLines={lines} style={[a.flex_shrink, a.text_sm, a.font_medium]}>
        {label}
      </Text>
    </View>
  )
}
