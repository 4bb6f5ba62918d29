/*
 * Counts up and down by one between two limits. The number is the caller's: a press sends the next
 * value through onChange, and the display follows once it comes back as value. Both buttons come
 * from one helper that is called as the row is drawn.
 */
import {useLingui} from '@lingui/react/macro'
import {Pressable, StyleSheet, View} from 'react-native'
import {MinusIcon as Minus} from '@/components/icons/MinusIcon'
import {PlusLarge_Stroke2_Corner0_Rounded as Plus} from '@/components/icons/PlusLarge'
import {useNamed} from '@/components/kit/named'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import {S, SFONT, scap} from '@/lib/voz/look/look'
import {useHaptics} from '@/state/preferences/useHaptics'

interface Props {
  /** What is counted. */
  label: string
  /**
   * A value outside the limits isn't corrected. Below min, the minus is off and the plus still
   * leads back one step at a time.
   */
  value: number
  min: number
  max: number
  testID?: string
  onChange: (value: number) => void
}

/** A small number, and a button to each side of it. */
export function Stepper({label, value, min, max, testID, onChange}: Props) {
  const {t, i18n} = useLingui()
  const named = useNamed()
  const {row} = useReading()
  const haptics = useHaptics()
  // A plain function that returns an element, not a component, so it must not call hooks. The sign
  // of by picks the icon, the limit that counts and the end of the test ID.
  const step = (by: 1 | -1, words: string) => {
    const Icon = by === 1 ? Plus : Minus
    // With min 1 and max 4, the plus is off at 4 and the minus at 1. The comparisons are not plain
    // equality, so a value past a limit also turns off the button that leads further out.
    const isOff = by === 1 ? value >= max : value <= min
    return (
      <Pressable
        testID={testID && `${testID}-${by === 1 ? 'more' : 'less'}`}
        role="button"
        accessibilityLabel={named(words, label)}
        aria-disabled={isOff}
        disabled={isOff}
        hitSlop={6}
        onPress={() => {
          haptics('Light')
          // The caller gets the new number, not the step: from 3 it is 4 or 2. No clamping is
          // needed here, as the button is disabled at its limit.
          onChange(value + by)
        }}
        style={({pressed}) => [styles.button, isOff && {opacity: 0.35}, pressed && {opacity: 0.6}]}
      >
        <Icon size={14} style={{color: S.text}} />
      </Pressable>
    )
  }
  return (
    <View style={[row, styles.stepper]}>
      {step(-1, t`Fewer`)}
      <Text accessibilityLabel={named(label, i18n.number(value))} style={[styles.value, a.tabular]}>
        {i18n.number(value)}
      </Text>
      {step(1, t`More`)}
    </View>
  )
}

const SIDE = 32

const styles = StyleSheet.create({
  stepper: {alignItems: 'center', gap: 6},
  button: {
    width: SIDE,
    height: SIDE,
    borderRadius: scap(SIDE),
    backgroundColor: S.chip,
    alignItems: 'center',
    justifyContent: 'center',
  },
  value: {
    minWidth: 18,
    color: S.text,
    fontSize: SFONT.strong,
    fontWeight: '800',
    textAlign: 'center',
  },
})
