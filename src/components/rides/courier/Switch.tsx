/*
 * Draws a setting as one pressable row: a label, a line on what it means at present, and a dot
 * that takes the primary colour when it is on. It keeps no state: a press only calls onPress, and
 * the dot follows once the caller passes a changed value.
 */
import {Pressable, StyleSheet, View} from 'react-native'
import {useIslandPress} from '@/components/island/press'
import {useReading} from '@/components/kit/reading'
import {SPINE_PRIMARY} from '@/components/kit/tokens'
import {useSheetTones} from '@/components/sheet-tiles/tones'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'

interface Props {
  testID: string
  on: boolean
  label: string
  /** What it means right now. */
  line: string
  hint: string
  onPress: () => void
}

/** Whether somebody works, or takes meals along: one row to press. */
export function Switch({testID, on, label, line, hint, onPress}: Props) {
  const {palette} = useTheme()
  const {fill, muted} = useSheetTones()
  // listed joins label and line into the one text that is read out for the row, so the present
  // meaning is heard along with the name.
  const {listed, row} = useReading()
  const press = useIslandPress()
  return (
    <Pressable
      {...press(onPress)}
      testID={testID}
      accessibilityRole="switch"
      accessibilityLabel={listed([label, line])}
      accessibilityHint={hint}
      aria-checked={on}
      style={({pressed}) => [
        row,
        a.align_center,
        a.gap_md,
        styles.box,
        {backgroundColor: fill, opacity: pressed ? 0.7 : 1},
      ]}
    >
      <View style={[a.flex_1, a.gap_2xs]}>
        <Text style={[a.text_lg, a.font_semi_bold, a.leading_snug]}>{label}</Text>
        <Text style={[a.text_sm, a.leading_snug, {color: muted}]}>{line}</Text>
      </View>
      <View style={[styles.dot, {backgroundColor: on ? SPINE_PRIMARY : palette.contrast_300}]} />
    </Pressable>
  )
}

/**
 * A radius of 8, half of the dot's 16, makes it a circle.
 */
const styles = StyleSheet.create({
  box: {borderRadius: 18, paddingHorizontal: 16, paddingVertical: 12, minHeight: 64},
  dot: {width: 16, height: 16, borderRadius: 8},
})
