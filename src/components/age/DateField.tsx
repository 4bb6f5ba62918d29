/*
 * Takes a date through three number fields and reports it as one string. Each keystroke goes
 * through `type`, which updates the ref and the state, reports the date, and moves on once a part
 * is full. The ref is what the handlers read, as the state can lag behind by a drawing; the state
 * is what is drawn. `PARTS` gives the order for drawing, moving on and going back.
 */
import {useLingui} from '@lingui/react/macro'
import {type Ref, useImperativeHandle, useRef, useState} from 'react'
import {type HostInstance, StyleSheet, TextInput, View} from 'react-native'
import {useAnnounced} from '@/components/kit/announced'
import {useNamed} from '@/components/kit/named'
import {useReading} from '@/components/kit/reading'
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
import {
  digitsOf,
  isComplete,
  readTypedDate,
  type TypedDate,
  toTypedDate,
} from '@/lib/age/typed-date'
import {selectText} from '@/platform/select-text'

export interface DateFieldInstance {
  /** Takes up the typing where something is missing, or at the year. */
  focus: () => void
}

interface Props {
  ref?: Ref<DateFieldInstance>
  /**
   * Read only when the field is mounted; a later change of it does not alter what is typed.
   */
  value?: Date | string
  /** Gets "YYYY-MM-DD", or nothing as long as what is typed is no date. */
  onChangeDate: (date: string | undefined) => void
  label: string
  /** Stands below, in the place where a mistake is told. */
  note?: string
  /** What else is wrong with the date. */
  error?: string
  accessibilityHint?: string
  testID?: string
}

const PARTS = ['day', 'month', 'year'] as const
const LENGTHS = {day: 2, month: 2, year: 4}

/** A date of birth, typed: quicker than to wind a calendar back through the years. */
export function DateField({
  ref,
  value,
  onChangeDate,
  label,
  note,
  error,
  accessibilityHint,
  testID,
}: Props) {
  const {t} = useLingui()
  const named = useNamed()
  const {atoms} = useTheme()
  const {button} = useSheetInk()
  const {danger} = useStatusColors()
  const {fonts} = useAlf()
  const reading = useReading()
  // Kept as three strings, so that a half-typed date can be held, which a `Date` could not do.
  const [typed, setTyped] = useState(() => toTypedDate(value))
  // Fast typing comes in before the next drawing.
  const latest = useRef(typed)
  const [focused, setFocused] = useState<keyof TypedDate>()
  const inputs = useRef<Partial<Record<keyof TypedDate, HostInstance | null>>>({})

  const names = {day: t`Day`, month: t`Month`, year: t`Year`}
  // Only a complete entry can be a mistake: while digits are missing, nobody is told off. This
  // message goes before the `error` from outside.
  const noSuchDate = isComplete(typed) && !readTypedDate(typed)
  const mistake = noSuchDate ? t`This date does not exist. Please check it.` : error
  useAnnounced(mistake)

  useImperativeHandle(ref, () => ({
    focus() {
      // A part counts as missing only when it is empty: with day '1' and no month, the month gets
      // the focus. When all have something, it is the year.
      const part = PARTS.find(one => !latest.current[one]) ?? 'year'
      inputs.current[part]?.focus()
    },
  }))

  const type = (part: keyof TypedDate, text: string) => {
    // Built on the ref, not on `typed`: two keystrokes before the next drawing would otherwise
    // start from the same old state, and the second would undo the first.
    const next = {...latest.current, [part]: digitsOf(text, LENGTHS[part])}
    latest.current = next
    setTyped(next)
    // Called on each change, also with undefined, so a date reported earlier is withdrawn as soon
    // as a digit is deleted.
    onChangeDate(readTypedDate(next))
    const following = after(part)
    // Day '1' stays where it is, '12' goes on to the month. After the year there is nothing to go
    // to.
    if (!following || next[part].length < LENGTHS[part]) return
    inputs.current[following]?.focus()
    // What already stands in the next part is selected, so that typing replaces it.
    select(following, next[following])
  }

  /** A first digit that came before is not taken along. */
  const select = (part: keyof TypedDate, text: string) => {
    // Callers may pass a text that is out of date by now. If a digit has come in since, selecting
    // would let the next one overwrite it.
    if (text && latest.current[part] === text) selectText(inputs.current[part], text)
  }

  return (
    <View style={a.gap_sm} testID={testID}>
      <Text style={[a.text_sm, a.font_semi_bold]}>{label}</Text>
      <View style={[reading.row, a.gap_sm]}>
        {PARTS.map(part => (
          <View key={part} style={[a.gap_xs, {flex: part === 'year' ? 3 : 2}]}>
            <TextInput
              ref={input => {
                inputs.current[part] = input
              }}
              value={typed[part]}
              onChangeText={text => type(part, text)}
              onKeyPress={({nativeEvent}) => {
                // Backspace in an empty part steps back to the one before, without deleting
                // anything there. From the day there is none, and nothing happens.
                if (nativeEvent.key === 'Backspace' && !typed[part]) {
                  inputs.current[before(part)]?.focus()
                }
              }}
              onFocus={() => setFocused(part)}
              onBlur={() => setFocused(now => (now === part ? undefined : now))}
              // The tap itself would leave the cursor between two digits.
              onTouchEnd={() => setTimeout(() => select(part, typed[part]))}
              inputMode="numeric"
              returnKeyType={after(part) ? 'next' : 'done'}
              submitBehavior={after(part) ? 'submit' : 'blurAndSubmit'}
              onSubmitEditing={() => inputs.current[after(part)]?.focus()}
              accessibilityLabel={named(label, names[part])}
              accessibilityHint={accessibilityHint ?? ''}
              selectionColor={ACCENT}
              style={[
                styles.field,
                resolveTextStyle({fontSize: 20, fontWeight: '600'}, fonts, false),
                atoms.text,
                {
                  backgroundColor: button,
                  borderColor: mistake ? danger : focused === part ? ACCENT : button,
                },
              ]}
            />
            <Text style={[a.text_xs, a.text_center, atoms.text_contrast_medium]}>
              {names[part]}
            </Text>
          </View>
        ))}
      </View>
      <Text
        accessibilityRole={mistake ? 'alert' : undefined}
        style={[styles.note, a.text_sm, mistake ? {color: danger} : atoms.text_contrast_medium]}
      >
        {mistake ?? note}
      </Text>
    </View>
  )
}

/**
 * Past either end the index finds nothing and gives undefined: `after('year')` and
 * `before('day')`. Callers rely on that for the last and the first field.
 */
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
