/*
 * Draws a pill with a bold figure before its label, all of it one button. A screen reader gets the
 * label as the name and the figure as the value.
 */
import {Pressable, StyleSheet} from 'react-native'
import {readingOf} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'

interface Props {
  label: string
  /**
   * Text that is already formatted; an empty string counts as no value, both to the eye and to a
   * screen reader.
   */
  value?: string
  onPress: () => void
  isRTL: boolean
  testID?: string
}

/** A figure and what it is of, as a way to all of it. */
export function MetricChip({label, value, onPress, isRTL, testID}: Props) {
  const {atoms} = useTheme()
  return (
    <Pressable
      testID={testID}
      accessibilityRole="button"
      accessibilityLabel={label}
      accessibilityValue={value ? {text: value} : undefined}
      onPress={onPress}
      style={({pressed}) => [
        readingOf(isRTL).row,
        styles.chip,
        atoms.border_contrast_low,
        pressed ? atoms.bg_contrast_25 : atoms.bg,
      ]}
    >
      {!!value && <Text style={[a.text_sm, a.font_bold, a.tabular]}>{value}</Text>}
      <Text style={[a.text_sm, atoms.text_contrast_medium]}>{label}</Text>
    </Pressable>
  )
}

/**
 * The radius is half the height, which makes the ends round, so the two change together. The
 * placeholder for the rail in the cockpit also counts on this height.
 */
const styles = StyleSheet.create({
  chip: {
    height: 44,
    borderRadius: 22,
    paddingHorizontal: 14,
    gap: 6,
    alignItems: 'center',
    borderWidth: 1,
  },
})
