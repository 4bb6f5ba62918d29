/*
 * Takes a six-digit code through one text field that lies, nearly invisible, over six drawn boxes.
 * What is typed, pasted or filled in goes through readCode, which keeps digits only and cuts them
 * to length. The caller owns the value and hears of it only when it changes; the boxes are drawn
 * from that value.
 */
import {useRef, useState} from 'react'
import {StyleSheet, TextInput, type TextInputInstance, View} from 'react-native'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {latinDigits} from '@/lib/numbers/read'
import {useAutoFocus} from '@/platform/auto-focus'

export const CODE_LENGTH = 6
/**
 * One entry for each box, so it has to be as long as CODE_LENGTH.
 */
const PLACES = [0, 1, 2, 3, 4, 5]

/** What stands in the field after somebody typed. More than a whole code begins a new one. */
export function readCode(text: string, before: string): string {
  // Digits of other scripts have to become Latin ones first, because \D would strip them.
  const digits = latinDigits(text).replace(/\D/g, '')
  // With '123456' in the field, a further 7 gives '1234567' and leaves '7', the start of a new
  // code. A pasted '654321' does not start with the old code and is taken from its beginning, and
  // '12345' after a deletion stays as it is.
  const isNew = before.length === CODE_LENGTH && digits.startsWith(before)
  const from = isNew && digits.length > CODE_LENGTH ? CODE_LENGTH : 0
  return digits.slice(from, from + CODE_LENGTH)
}

interface Props {
  label: string
  value: string
  onChange: (code: string) => void
  isInvalid?: boolean
  editable?: boolean
}

/** One field for the whole code, so that the keyboard can offer it; its digits show in boxes. */
export function OTPInput({label, value, onChange, isInvalid, editable}: Props) {
  const {atoms, palette} = useTheme()
  const [isFocused, setIsFocused] = useState(false)
  const input = useRef<TextInputInstance>(null)
  useAutoFocus(input, true)
  const ring = (at: number) => {
    // An error colours all the boxes, whether the field has the focus or not.
    if (isInvalid) return palette.negative_500
    // The box for the next digit: after two digits it is the third, at 2. A full code would give
    // 6, past the end, so the ring stays on the last box, at 5.
    const next = Math.min(value.length, CODE_LENGTH - 1)
    return isFocused && at === next ? palette.primary_500 : 'transparent'
  }
  // Screen readers skip the boxes and get the field itself, or they would read the code twice.
  return (
    <View>
      <View
        style={[a.flex_row, a.gap_sm]}
        aria-hidden
        importantForAccessibility="no-hide-descendants"
      >
        {PLACES.map(at => (
          <View key={at} style={[styles.box, atoms.bg_contrast_50, {borderColor: ring(at)}]}>
            <Text style={[a.text_2xl, a.font_semi_bold, a.tabular]}>{value[at] ?? ''}</Text>
          </View>
        ))}
      </View>
      <TextInput
        ref={input}
        testID="otpInput"
        accessibilityLabel={label}
        accessibilityHint=""
        value={value}
        onChangeText={text => {
          const code = readCode(text, value)
          // Typing a letter, say, leaves the code as it was. Reporting it anyway would make
          // VerifyNumber clear its message and check a full code again.
          if (code !== value) onChange(code)
        }}
        onFocus={() => setIsFocused(true)}
        onBlur={() => setIsFocused(false)}
        editable={editable}
        autoFocus
        caretHidden
        autoComplete="one-time-code"
        textContentType="oneTimeCode"
        inputMode="numeric"
        style={[StyleSheet.absoluteFill, styles.input]}
      />
    </View>
  )
}

const styles = StyleSheet.create({
  box: {
    flex: 1,
    height: 56,
    borderWidth: 2,
    borderRadius: 14,
    borderCurve: 'continuous',
    alignItems: 'center',
    justifyContent: 'center',
  },
  // It lies over its boxes, unseen: a press anywhere on them begins the typing.
  input: {opacity: 0.01, color: 'transparent', fontSize: 16},
})
