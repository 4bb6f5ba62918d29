import {View} from 'react-native'
import {CheckThick_Stroke2_Corner0_Rounded as Check} from '@/components/icons/CheckThick'
import {useReading} from '@/components/kit/reading'
import {ACCENT_RAMP, atoms as a, useTheme} from '@/components/theme'

/** Lies on the picture of a row while rows are being chosen. */
export function SelectMark({isSelected}: {isSelected?: boolean}) {
  const {palette} = useTheme()
  const {atStart} = useReading()
  if (isSelected === undefined) return null
  return (
    <View
      style={[
        a.absolute,
        a.align_center,
        a.justify_center,
        a.rounded_full,
        {top: 5},
        atStart(5),
        {width: 24, height: 24, borderWidth: 2, borderColor: palette.white},
        {backgroundColor: isSelected ? ACCENT_RAMP.primary_600 : 'rgba(0,0,0,0.35)'},
      ]}
    >
      {isSelected && <Check size="xs" fill={palette.white} />}
    </View>
  )
}
