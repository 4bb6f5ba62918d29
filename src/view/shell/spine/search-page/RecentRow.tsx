/*
 * Draws one row of a list of past entries: a wide button that opens the entry and a narrow one
 * that removes it. The row keeps no state; both presses go straight to the callbacks from the
 * props, and the list's owner has to drop a removed row itself.
 */
import {useLingui} from '@lingui/react/macro'
import {Pressable, StyleSheet, View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {ClockMark, CrossMark, TinyMark} from '@/components/search/marks'
import {usePalette} from '@/components/search/palette'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'

/**
 * The visible text doubles as the accessibility label of the wide button, while the two hints are
 * only given to the screen reader.
 */
interface Props {
  text: string
  /** What came of it. */
  mark: string
  hint: string
  onPress: () => void
  removeHint: string
  onRemove: () => void
}

/** A search or a conversation that was there before. */
export function RecentRow({text, mark, hint, onPress, removeHint, onRemove}: Props) {
  const {t} = useLingui()
  const {row} = useReading()
  const ink = usePalette()
  // The two buttons are siblings, not nested, so a press on the cross can't also open the entry.
  // The text may shrink, so a long one is cut to a single line and leaves the small mark in view.
  return (
    <View style={[row, a.align_center]}>
      <Pressable
        testID="recentRow"
        accessibilityRole="button"
        accessibilityLabel={text}
        accessibilityHint={hint}
        onPress={onPress}
        style={({pressed}) => [row, a.flex_1, styles.row, pressed && {opacity: 0.5}]}
      >
        <View style={styles.mark}>
          <ClockMark color={ink.clock} />
        </View>
        <Text emoji numberOfLines={1} style={[a.flex_shrink, styles.text, {color: ink.ink}]}>
          {text}
        </Text>
        <View style={styles.tiny}>
          <TinyMark kind={mark} color={ink.sup} />
        </View>
      </Pressable>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={t`Remove “${text}”`}
        accessibilityHint={removeHint}
        hitSlop={{top: 12, bottom: 12}}
        onPress={onRemove}
        style={({pressed}) => [styles.remove, pressed && {opacity: 0.5}]}
      >
        <CrossMark color={ink.mark} />
      </Pressable>
    </View>
  )
}

/**
 * The gap of 12 and the margin of -6 leave 6 between the text and the small mark, and its bottom
 * margin lifts it like a superscript.
 */
const styles = StyleSheet.create({
  row: {minHeight: 44, alignItems: 'center', gap: 12, paddingHorizontal: 16},
  mark: {width: 20, alignItems: 'center'},
  text: {fontSize: 16, lineHeight: 22},
  tiny: {alignSelf: 'center', marginBottom: 10, marginHorizontal: -6, pointerEvents: 'none'},
  remove: {width: 48, height: 44, alignItems: 'center', justifyContent: 'center'},
})
