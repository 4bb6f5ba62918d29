/*
 * Shows a strip with the run's name while the run is a rehearsal, and takes no room otherwise. It
 * has margins of its own, so the parent need not add any.
 */
import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {useDir} from './dir'

/** Says that what the screen shows belongs to a rehearsal. */
export function RunBanner({run}: {run?: {kind: string; name: string}}) {
  const {t} = useLingui()
  const {palette} = useTheme()
  const {row, text} = useDir()
  // An undefined run ends here, too, so run.name is there below. The hooks have to stay above this
  // return, as they must run on each render.
  if (run?.kind !== 'rehearsal') return null
  return (
    <View
      style={[
        row,
        a.align_center,
        a.gap_sm,
        a.mx_lg,
        a.px_md,
        a.py_sm,
        a.rounded_lg,
        {backgroundColor: palette.negative_25},
      ]}
    >
      <View style={[a.rounded_full, DOT, {backgroundColor: palette.negative_500}]} />
      <Text style={[a.flex_1, a.text_sm, a.font_bold, text, {color: palette.negative_600}]}>
        {t`Rehearsal: ${run.name}`}
      </Text>
    </View>
  )
}

const DOT = {width: 8, height: 8}
