/*
 * Draws one suggested text as a row with two separate press targets: the words, which hand over
 * their place on the screen, and an arrow, drawn only when onFill is given. The place is measured
 * as the finger comes down and read from a ref once the press is complete, so measuring causes no
 * new drawing.
 */
import {useLingui} from '@lingui/react/macro'
import {Pressable, StyleSheet, View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import type {WordPlace} from '@/state/home/explore/word-flight'
import {ArrowMark, MagnifierMark} from './marks'
import {usePalette} from './palette'
import {useWordLine} from './useWordLine'

interface Props {
  text: string
  /** Hears where the words stand. */
  onPress: (line?: WordPlace) => void
  /** Puts the text into the field, to be gone on with. */
  onFill?: () => void
}

/** What the typed words may become. */
export function SuggestionRow({text, onPress, onFill}: Props) {
  const {t} = useLingui()
  const {row, mirror} = useReading()
  const ink = usePalette()
  // The measurement answers through a callback, so line.current can still be undefined when the
  // press completes; onPress takes an optional place for that. The measured view needs
  // collapsable={false}, as Android may otherwise flatten it away and leave nothing to measure.
  const {words, line, measure} = useWordLine()
  return (
    <View style={[row, a.align_center]}>
      <Pressable
        testID="searchSuggestion"
        accessibilityRole="button"
        accessibilityLabel={text}
        accessibilityHint={t`Searches for this`}
        onPressIn={measure}
        onPress={() => onPress(line.current)}
        style={({pressed}) => [row, a.flex_1, styles.row, pressed && styles.pressed]}
      >
        <View style={styles.mark}>
          <MagnifierMark size={18} color={ink.mark} />
        </View>
        <View ref={words} collapsable={false} style={a.flex_1}>
          <Text emoji numberOfLines={1} style={[styles.text, {color: ink.ink}]}>
            {text}
          </Text>
        </View>
      </Pressable>
      {onFill && (
        <Pressable
          accessibilityRole="button"
          accessibilityLabel={t`Put “${text}” into the field`}
          onPress={onFill}
          style={({pressed}) => [styles.fill, pressed && styles.pressed]}
        >
          <View style={mirror}>
            <ArrowMark color={ink.arrow} />
          </View>
        </Pressable>
      )}
    </View>
  )
}

/**
 * The arrow's area is 46 high, the same as the least height of the row beside it.
 */
const styles = StyleSheet.create({
  row: {minHeight: 46, alignItems: 'center', gap: 12, paddingHorizontal: 16},
  mark: {width: 20, alignItems: 'center'},
  text: {fontSize: 16, lineHeight: 22},
  fill: {width: 48, height: 46, alignItems: 'center', justifyContent: 'center'},
  pressed: {opacity: 0.5},
})
