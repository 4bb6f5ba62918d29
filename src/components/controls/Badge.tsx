import {Trans} from '@lingui/react/macro'
import {View} from 'react-native'
import {Logo} from '@/components/InitialsFace/Logo'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'

/** A small pill with the logo. */
export function Badge() {
  const {palette} = useTheme()
  return (
    <View style={a.align_start}>
      <View
        style={[
          a.flex_row,
          a.align_center,
          a.gap_xs,
          a.pl_md,
          a.pr_lg,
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
