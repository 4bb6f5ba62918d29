import {Trans} from '@lingui/react/macro'
import {View} from 'react-native'
import {CircleCheck_Stroke2_Corner0_Rounded as Check} from '@/components/icons/CircleCheck'
import {useRow} from '@/components/kit/row'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'

/** Stands under a post of which the reader has asked to see less. */
export function ShowLessFollowup() {
  const {atoms} = useTheme()
  const row = useRow()
  return (
    <View style={[a.p_lg, a.border_t, atoms.border_contrast_low, atoms.bg_contrast_25]}>
      <View
        style={[
          row,
          a.align_center,
          a.gap_sm,
          a.p_md,
          a.border,
          a.rounded_sm,
          atoms.border_contrast_low,
          atoms.bg,
        ]}
      >
        <Check size="sm" style={atoms.text_contrast_low} />
        <Text style={[a.flex_1, a.text_sm, a.leading_snug, atoms.text_contrast_medium]}>
          <Trans>Thank you. You will see less of this.</Trans>
        </Text>
      </View>
    </View>
  )
}
