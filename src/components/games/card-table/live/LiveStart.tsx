/*
 * Draws a labelled button whose measures come from `useButtonSize`, which gets a base height and
 * font size, while colours and padding are fixed here.
 */
import {StyleSheet} from 'react-native'
import {Press} from '@/components/Link/Press'
import {Text} from '@/components/Text/Text'
import {FONT, T} from '@/lib/games/look/table'
import {useButtonSize} from '../drawn-scale'

interface Props {
  testID: string
  label: string
  hint: string
  isOff?: boolean
  /**
   * Isn't called while `isOff` is set: the press is disabled as well as dimmed and marked for
   * accessibility.
   */
  onPress: () => void
}

/** Begins the game of a live. */
export function LiveStart({testID, label, hint, isOff = false, onPress}: Props) {
  const size = useButtonSize(HEIGHT, FONT.lead)
  return (
    <Press
      testID={testID}
      role="button"
      accessibilityLabel={label}
      accessibilityHint={hint}
      aria-disabled={isOff}
      disabled={isOff}
      onPress={onPress}
      style={[styles.button, size.button, isOff && {opacity: 0.45}]}
    >
      <Text style={[styles.word, size.word]}>{label}</Text>
    </Press>
  )
}

/**
 * Declared below its use, which works because the component reads it on rendering, after the
 * module has loaded.
 */
const HEIGHT = 46

const styles = StyleSheet.create({
  button: {
    paddingHorizontal: 26,
    backgroundColor: T.gold,
    alignItems: 'center',
    justifyContent: 'center',
  },
  word: {color: T.ink, fontWeight: '800'},
})
