/*
 * Draws a round mark from flags alone: a ring when it is not selected, a filled disc with a white
 * dot when it is.
 */
import {View} from 'react-native'
import {atoms as a, useTheme} from '@/components/theme'

interface Props {
  selected: boolean
  focused: boolean
  hovered: boolean
  disabled: boolean
  isInvalid: boolean
}

/** The mark of one choice out of several. */
export function BaseRadio({selected, focused, hovered, disabled, isInvalid}: Props) {
  const {atoms, palette} = useTheme()
  const touched = focused || hovered
  // An invalid mark keeps its colour under focus or hover. The selected style stands later in the
  // list, so its border replaces this one.
  const ring = isInvalid
    ? {borderColor: palette.negative_500}
    : touched
      ? {borderColor: palette.primary_500}
      : atoms.border_contrast_high
  // It is used for a selected mark alone, so `disabled` doesn't change an empty ring.
  const filled = disabled ? palette.contrast_200 : palette.primary_500
  return (
    <View
      style={[
        a.align_center,
        a.justify_center,
        a.rounded_full,
        a.border,
        ring,
        {width: 25, height: 25, margin: -1},
        selected && {backgroundColor: filled, borderColor: filled},
      ]}
    >
      {selected && (
        <View style={[a.rounded_full, {width: 10, height: 10, backgroundColor: palette.white}]} />
      )}
    </View>
  )
}
