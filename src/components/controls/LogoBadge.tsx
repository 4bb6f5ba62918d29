import {Trans} from '@lingui/react/macro'
import {View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {Logo} from '@/components/star/Logo'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'

/** A small pill with the logo. */
export function Badge() {
  const {palette} = useTheme()
  const {row, alignStart, paddingStart, paddingEnd} = useReading()
  return (
    <View style={alignStart}>
      <View
        style={[
          row,
          a.align_center,
          a.gap_xs,
          paddingStart(a.p_md.padding),
          paddingEnd(a.p_lg.padding),
          a.py_sm,
          a.rounded_full,
          {backgroundColor: palette.primary_25},
        ]}
      >
        <Logo width={14} fill={palette.primary_600} />
        <Text style={[a.font_semi_bold, {color: palette.primary_600}]}>
          <Trans>By Mirvak</Trans>
        </Text>
      </View>
    </View>
  )
}
