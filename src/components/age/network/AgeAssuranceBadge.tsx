/*
 * Draws a small pill with a shield and the words "Age check" in two shades of the primary colour.
 * It takes no props and reads no age state, so the cards, dialogs and gates that show it need not
 * pass it anything.
 */
import {Trans} from '@lingui/react/macro'
import {View} from 'react-native'
import {ShieldCheck_Stroke2_Corner0_Rounded as ShieldCheck} from '@/components/icons/ShieldCheck'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'

/** Marks everything that has to do with age assurance. */
export function AgeAssuranceBadge() {
  const {palette} = useTheme()
  const reading = useReading()
  return (
    <View
      style={[
        reading.row,
        reading.selfStart,
        a.align_center,
        a.gap_xs,
        a.px_sm,
        a.py_xs,
        a.rounded_full,
        {backgroundColor: palette.primary_100},
      ]}
    >
      <ShieldCheck size="sm" fill={palette.primary_800} />
      <Text style={[a.text_sm, a.font_semi_bold, {color: palette.primary_800}]}>
        <Trans>Age check</Trans>
      </Text>
    </View>
  )
}
