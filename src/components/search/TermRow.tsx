/*
 * Draws one search term as a pressable row, led by a clock for a past search and by a magnifier
 * otherwise. Coming down on the row measures where its words stand, and the completed press hands
 * that place on.
 */
import {useLingui} from '@lingui/react/macro'
import {Pressable, StyleSheet, View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import type {WordPlace} from '@/state/home/explore/word-flight'
import {ClockMark, CrossMark, MagnifierMark} from './marks'
import {useWordLine} from './useWordLine'

interface Props {
  term: string
  /** "past": it was searched for before. */
  icon: 'past' | 'search'
  /** Hears where the words stand. */
  onPress: (line?: WordPlace) => void
  /**
   * Without it no cross is drawn. The cross is a pressable inside the pressable row and takes the
   * touch for itself, so removing a term does not also search for it.
   */
  onRemove?: () => void
}

/** A word that one has searched for, or could. */
export function TermRow({term: text, icon, onPress, onRemove}: Props) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const {row, textStart} = useReading()
  // The marks take a colour as a prop and not a style, so the bare value is taken out of the
  // theme's text style.
  const {color} = atoms.text_contrast_medium
  const {words, line, measure} = useWordLine()
  return (
    <Pressable
      testID="searchTerm"
      role="button"
      accessibilityLabel={text}
      accessibilityHint={t`Searches for this`}
      onPressIn={measure}
      onPress={() => onPress(line.current)}
      style={({pressed}) => [row, styles.row, pressed && {opacity: 0.6}]}
    >
      {icon === 'past' ? <ClockMark color={color} /> : <MagnifierMark size={18} color={color} />}
      <View ref={words} collapsable={false} style={a.flex_1}>
        <Text emoji numberOfLines={1} style={[a.text_md, textStart]}>
          {text}
        </Text>
      </View>
      {onRemove && (
        <Pressable
          role="button"
          accessibilityLabel={t`Remove “${text}”`}
          accessibilityHint={t`Removes it from your searches`}
          hitSlop={10}
          onPress={onRemove}
        >
          <CrossMark size={12} color={color} />
        </Pressable>
      )}
    </Pressable>
  )
}

const styles = StyleSheet.create({
  row: {minHeight: 44, alignItems: 'center', gap: 12, paddingHorizontal: 16},
})
