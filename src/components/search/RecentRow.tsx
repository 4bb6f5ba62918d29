/*
 * Draws one earlier entry as two separate buttons: a wide one that opens it again and a narrow one
 * that removes it. When a finger goes down on the wide one, the place of the words is measured,
 * and the press then hands that place to the caller. The row keeps no list of its own; opening and
 * removing are both left to the callbacks.
 */
import {useLingui} from '@lingui/react/macro'
import {Pressable, StyleSheet, View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import type {WordPlace} from '@/state/home/explore/word-flight'
import {ClockMark, CrossMark, TinyMark} from './marks'
import {usePalette} from './palette'
import {useWordLine} from './useWordLine'

/** The colours of a row, by the theme. */
function useRowInk() {
  const {ink, clock, mark, sup} = usePalette()
  return {ink, clock, mark, sup}
}

interface Props {
  /**
   * Passed on to `TinyMark` as its kind.
   */
  text: string
  /** What came of it. */
  mark: string
  /**
   * Spoken after the text by a screen reader, as `removeHint` is for the remove button.
   */
  hint: string
  /** Hears where the words stand. */
  onPress: (line?: WordPlace) => void
  removeHint: string
  onRemove: () => void
}

/** A search or a conversation that was there before. */
export function RecentRow({text, mark, hint, onPress, removeHint, onRemove}: Props) {
  const {t} = useLingui()
  const {row} = useReading()
  const ink = useRowInk()
  // `words` goes on a view that may not be collapsed, since a flattened view could not be
  // measured. `measure` runs on press-in so that `line` can be filled by the time of the press;
  // `onPress` must still accept that it is undefined.
  const {words, line, measure} = useWordLine()
  return (
    <View style={[row, a.align_center]}>
      <Pressable
        testID="recentRow"
        accessibilityRole="button"
        accessibilityLabel={text}
        accessibilityHint={hint}
        onPressIn={measure}
        onPress={() => onPress(line.current)}
        style={({pressed}) => [row, a.flex_1, styles.row, pressed && {opacity: 0.5}]}
      >
        <View style={styles.mark}>
          <ClockMark color={ink.clock} />
        </View>
        <View ref={words} collapsable={false} style={a.flex_shrink}>
          <Text emoji numberOfLines={1} style={[styles.text, {color: ink.ink}]}>
            {text}
          </Text>
        </View>
        <View style={styles.tiny}>
          <TinyMark kind={mark} color={ink.sup} />
        </View>
      </Pressable>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={t`Remove “${text}”`}
        accessibilityHint={removeHint}
        onPress={onRemove}
        style={({pressed}) => [styles.remove, pressed && {opacity: 0.5}]}
      >
        <CrossMark color={ink.mark} />
      </Pressable>
    </View>
  )
}

/**
 * The row's gap is 12, and the side margin of -6 brings the tiny mark to 6 from the words. Its
 * bottom margin lifts it above the middle, and it takes no touches of its own. The remove button
 * is 44 by 40, a far larger target than a bare cross.
 */
const styles = StyleSheet.create({
  row: {minHeight: 40, alignItems: 'center', gap: 12, paddingHorizontal: 16},
  mark: {width: 20, alignItems: 'center'},
  text: {fontSize: 17, lineHeight: 22, fontWeight: '500'},
  tiny: {alignSelf: 'center', marginBottom: 10, marginHorizontal: -6, pointerEvents: 'none'},
  remove: {width: 44, height: 40, alignItems: 'center', justifyContent: 'center'},
})
