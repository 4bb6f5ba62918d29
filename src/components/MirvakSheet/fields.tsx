/*
 * Draws the questions of a sheet: a text input, a row of choices, and plain explanatory text.
 * Field and chips both hand their control to Question, which puts the label above and the note
 * below, so they line up on a page. Neither has state of its own: `value` comes in, changes go out
 * through `onChangeText` or `onPick`, and the chips move their mark only when the caller passes
 * the new value back.
 */
import {useLingui} from '@lingui/react/macro'
import type {ReactNode} from 'react'
import {Pressable, StyleSheet, TextInput, type TextInputProps, View} from 'react-native'
import {useNamed} from '@/components/kit/named'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {ACCENT, atoms as a, resolveTextStyle, useAlf, useTheme} from '@/components/theme'
import {hasArabicChars} from '@/locale/direction'
import {useSheetInk} from './ink'
import {SHEET} from './metrics'

export function SheetNoteText({children}: {children?: ReactNode}) {
  const {quiet} = useSheetInk()
  return <Text style={[styles.note, a.leading_normal, {color: quiet}]}>{children}</Text>
}

/** A label above, a note below: the shape of every question in a sheet. */
function Question({
  label,
  note,
  isWrong,
  testID,
  children,
}: {
  label?: string
  note?: string
  /**
   * Only recolours the note, so without a note it shows nothing.
   */
  isWrong?: boolean
  testID?: string
  children: ReactNode
}) {
  const {ink, quiet} = useSheetInk()
  const {negative_600} = useTheme().palette
  // `!!` turns an empty string into false, so that no stray text lands directly in the View, where
  // React Native does not allow it.
  return (
    <View testID={testID} style={styles.question}>
      {!!label && <Text style={[a.text_sm, a.font_semi_bold, {color: ink}]}>{label}</Text>}
      {children}
      {!!note && (
        <Text style={[a.text_sm, a.leading_snug, {color: isWrong ? negative_600 : quiet}]}>
          {note}
        </Text>
      )}
    </View>
  )
}

type InputProps = Pick<
  TextInputProps,
  | 'value'
  | 'onChangeText'
  | 'placeholder'
  | 'multiline'
  | 'autoFocus'
  | 'keyboardType'
  | 'autoCapitalize'
  | 'maxLength'
  | 'returnKeyType'
  | 'onSubmitEditing'
  | 'testID'
>

interface FieldProps extends InputProps {
  label?: string
  note?: string
  /** The note tells what is wrong with the answer. */
  isWrong?: boolean
  hint?: string
}

export function SheetField({label, note, isWrong, hint, ...input}: FieldProps) {
  const {ink, quiet, button} = useSheetInk()
  const {fonts} = useAlf()
  const reading = useReading()
  const {value, placeholder, multiline = false} = input
  // The font follows the script on show: the typed text, or the placeholder while the value is
  // empty. With '' and an Arabic placeholder this is true, and it turns false once the value is a
  // Latin word.
  const arabic = hasArabicChars(value || placeholder || '')
  // `input` is spread first, so the props set after it win. The return key starts a new line in a
  // multiline field and submits in a single-line one. The hint falls back to the note, so a screen
  // reader also hears what is wrong; an explicit '' keeps it silent.
  return (
    <Question label={label} note={note} isWrong={isWrong}>
      <TextInput
        {...input}
        accessibilityLabel={label || placeholder}
        accessibilityHint={hint ?? note ?? ''}
        placeholderTextColor={quiet}
        selectionColor={ACCENT}
        submitBehavior={multiline ? 'newline' : 'blurAndSubmit'}
        style={[
          styles.field,
          multiline && styles.tall,
          resolveTextStyle({fontSize: SHEET.TEXT}, fonts, arabic),
          {...reading.textStart, color: ink, backgroundColor: button},
        ]}
      />
    </Question>
  )
}

interface ChipsProps<Value> {
  label: string
  note?: string
  options: readonly {value: Value; label: string}[]
  value: Value
  onPick: (value: Value) => void
  testID?: string
}

/**
 * The keys come from `String(option.value)`, so options must differ as text too: plain objects
 * would all become "[object Object]" and clash.
 */
export function SheetChips<Value>({
  label,
  note,
  options,
  value,
  onPick,
  testID,
}: ChipsProps<Value>) {
  const {t} = useLingui()
  const named = useNamed()
  const {ink, ground, button} = useSheetInk()
  const reading = useReading()
  return (
    <Question label={label} note={note} testID={testID}>
      <View style={[reading.row, a.flex_wrap, a.gap_sm]}>
        {options.map(option => {
          // Strict equality: an object must be the very same one, and when nothing matches, no
          // chip is marked.
          const selected = option.value === value
          // A chip is 36 points high and takes touches 4 points above and below, 44 in all.
          // Pressing the chosen chip calls `onPick` again.
          return (
            <Pressable
              key={String(option.value)}
              role="button"
              accessibilityLabel={named(label, option.label)}
              accessibilityHint={t`Tap to choose this`}
              aria-selected={selected}
              hitSlop={{top: 4, bottom: 4}}
              onPress={() => onPick(option.value)}
              style={({pressed}) => [
                styles.chip,
                {backgroundColor: selected ? ink : button},
                pressed && styles.pressed,
              ]}
            >
              <Text style={[a.text_sm, a.font_semi_bold, {color: selected ? ground : ink}]}>
                {option.label}
              </Text>
            </Pressable>
          )
        })}
      </View>
    </Question>
  )
}

/**
 * `tall` follows `field` in the style list, so its 110 points replace the 50 of a single line.
 */
const styles = StyleSheet.create({
  note: {fontSize: 15, paddingHorizontal: SHEET.SIDE, paddingVertical: 6},
  question: {paddingHorizontal: SHEET.SIDE, paddingVertical: 10, gap: 8},
  field: {
    minHeight: 50,
    borderRadius: 14,
    borderCurve: 'continuous',
    paddingHorizontal: 16,
    paddingVertical: 12,
    outlineWidth: 0,
    outlineStyle: 'solid',
  },
  tall: {minHeight: 110, textAlignVertical: 'top'},
  chip: {height: 36, paddingHorizontal: 14, borderRadius: 10, justifyContent: 'center'},
  pressed: {opacity: 0.6},
})
