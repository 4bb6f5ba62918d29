import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {useRow} from '@/components/kit/row'
import {Text} from '@/components/Text/Text'
import {atoms as a, statusColors, useTheme} from '@/components/theme'

const CLOCK = {hour: '2-digit', minute: '2-digit', hourCycle: 'h23'} as const
const DOT = 8

/** The line that marks the current time. */
export function NowIndicator({at}: {at: Date}) {
  const {t, i18n} = useLingui()
  const theme = useTheme()
  const {purple} = statusColors(theme)
  const time = i18n.date(at, CLOCK)
  return (
    <View accessible accessibilityLabel={t`Now: ${time}`} style={[useRow(), a.align_center]}>
      <View style={[a.rounded_full, {width: DOT, height: DOT, backgroundColor: purple}]} />
      <View style={[a.flex_1, {height: 1.5, backgroundColor: purple}]} />
      <Text
        style={[
          a.text_xs,
          a.font_semi_bold,
          a.tabular,
          a.px_xs,
          a.rounded_full,
          theme.atoms.bg,
          {color: purple},
        ]}
      >
        {time}
      </Text>
    </View>
  )
}
