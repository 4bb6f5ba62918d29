/*
 * A labelled button whose look is put together from flags: `wide` enlarges it, `fill` makes it
 * gold with dark text, and `disabled` fades it and stops presses. The label is both the visible
 * word and the accessible name.
 */
import {StyleSheet} from 'react-native'
import {Press} from '@/components/Link/Press'
import {Text} from '@/components/Text/Text'
import {S, SFONT, scap} from '@/lib/voz/look/look'

interface Props {
  testID?: string
  label: string
  hint?: string
  disabled?: boolean
  wide?: boolean
  fill?: boolean
  onPress: () => void
}

/** A small button of the waiting room. */
export const Small = ({testID, label, hint, disabled, wide, fill, onPress}: Props) => (
  <Press
    testID={testID}
    role="button"
    accessibilityLabel={label}
    accessibilityHint={hint}
    aria-disabled={disabled}
    disabled={disabled}
    hitSlop={6}
    onPress={onPress}
    style={[styles.button, wide && styles.wide, fill && styles.fill, disabled && styles.off]}
  >
    <Text numberOfLines={1} style={[styles.word, fill && {color: S.ink}]}>
      {label}
    </Text>
  </Press>
)

/**
 * With a `hitSlop` of 6 on each side, the 32-point button answers to touches over 44 points.
 */
const HEIGHT = 32

/**
 * Later entries in the style array win, so `wide` replaces the height, padding and radius of
 * `button`. Its radius of 20 is half of its own 40 and should change along with it.
 */
const styles = StyleSheet.create({
  button: {
    minHeight: HEIGHT,
    minWidth: HEIGHT,
    paddingHorizontal: 12,
    borderRadius: scap(HEIGHT),
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: S.chip,
  },
  wide: {minHeight: 40, paddingHorizontal: 18, borderRadius: 20},
  fill: {backgroundColor: S.gold},
  off: {opacity: 0.4},
  word: {color: S.text, fontSize: SFONT.mid, fontWeight: '800'},
})
