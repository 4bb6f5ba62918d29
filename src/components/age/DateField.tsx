import {useLingui} from '@lingui/react/macro'
import {useRef, useState} from 'react'
import {type HostInstance, StyleSheet, TextInput, View} from 'react-native'
import {useSheetInk} from '@/components/MirvakSheet'
import {Text} from '@/components/Text/Text'
import {
  ACCENT,
  atoms as a,
  resolveTextStyle,
  useAlf,
  useStatusColors,
  useTheme,
} from '@/components/theme'
import {useRTL} from '@/state/language/direction'
import {digitsOf, isComplete, readTypedDate, type TypedDate, toTypedDate} from './typed-date'

interface Props {
  value?: Date | string
  /** Gets "YYYY-MM-DD", or nothing as long as what is typed is no date. */
  onChangeDate: (date: string | undefined) => void
  label: string
  /** Stands below, in the place where a mistake is told. */
  note?: string
  accessibilityHint?: string
  testID?: string
}

const PARTS = ['day', 'month', 'year'] as const
const LENGTHS = {day: 2, month: 2, year: 4}

/** A date of birth, typed: quicker than to wind a calendar back through the years. */
export function DateField({value, onChangeDate, label, note, accessibilityHint, testID}: Props) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const {button} = useSheetInk()
  const {danger} = useStatusColors()
  const {fonts} = useAlf()
  const rtl = useRTL()
  const [typed, setTyped] = useState(() => toTypedDate(value))
  // Fast typing comes in before the next drawing.
  const latest = useRef(typed)
  const inputs = useRef<Partial<Record<keyof TypedDate, HostInstance | null>>>({})

  const names = {day: t`Day`, month: t`Month`, year: t`Year`}
  const isWrong = isComplete(typed) && !readTypedDate(typed)

  const type = (part: keyof TypedDate, text: string) => {
    const next = {...latest.current, [part]: digitsOf(text, LENGTHS[part])}
    latest.current = next
    setTyped(next)
    onChangeDate(readTypedDate(next))
    if (next[part].length === LENGTHS[part]) inputs.current[after(part)]?.focus()
  }

  return (
    <View style={a.gap_sm} testID={testID}>
      <Text style={[a.text_sm, a.font_semi_bold]}>{label}</Text>
      <View style={[rtl ? a.flex_row_reverse : a.flex_row, a.gap_sm]}>
        {PARTS.map(part => (
          <View key={part} style={[a.gap_xs, {flex: part === 'year' ? 3 : 2}]}>
            <TextInput
              ref={input => {
                inputs.current[part] = input
              }}
              value={typed[part]}
              onChangeText={text => type(part, text)}
              onKeyPress={({nativeEvent}) => {
                if (nativeEvent.key === 'Backspace' && !typed[part]) {
                  inputs.current[before(part)]?.focus()
                }
              }}
              inputMode="numeric"
              accessibilityLabel={`${label}: ${names[part]}`}
              accessibilityHint={accessibilityHint ?? ''}
              selectionColor={ACCENT}
              // The selection comes a moment after the focus, and would take a first digit with it.
              selectTextOnFocus={typed[part] !== ''}
              style={[
                styles.field,
                resolveTextStyle({fontSize: 20, fontWeight: '600'}, fonts, false),
                atoms.text,
                {backgroundColor: button, borderColor: isWrong ? danger : button},
              ]}
            />
            <Text style={[a.text_xs, a.text_center, atoms.text_contrast_medium]}>
              {names[part]}
            </Text>
          </View>
        ))}
      </View>
      <Text
        accessibilityRole={isWrong ? 'alert' : undefined}
        style={[styles.note, a.text_sm, isWrong ? {color: danger} : atoms.text_contrast_medium]}
      >
        {isWrong ? t`There is no such date of birth. Please check it.` : note}
      </Text>
    </View>
  )
}

const after = (part: keyof TypedDate) => PARTS[PARTS.indexOf(part) + 1]
const before = (part: keyof TypedDate) => PARTS[PARTS.indexOf(part) - 1]

const styles = StyleSheet.create({
  field: {
    minHeight: 54,
    width: '100%',
    borderWidth: 1.5,
    borderRadius: 14,
    borderCurve: 'continuous',
    textAlign: 'center',
    outlineWidth: 0,
    outlineStyle: 'solid',
  },
  note: {minHeight: 20},
})
