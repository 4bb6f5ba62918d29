/*
 * Holds the parts that the builder's forms are put together from: a captioned group, a text field
 * under its name and a save button. A form calls useFormColors once and hands the result to the
 * fields and the button as colors. The typed text and the saving state belong to the form, and the
 * parts only show them and report changes and presses.
 */
import {useLingui} from '@lingui/react/macro'
import type {ReactNode} from 'react'
import {Pressable, StyleSheet, TextInput, type TextInputProps, View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {ACCENT_RAMP, atoms as a, resolveTextStyle, useAlf, useTheme} from '@/components/theme'
import {hasArabicChars} from '@/locale/direction'

/** What the builder's forms are drawn in. */
interface FormColors {
  border: string
  /** Second texts, and what stands in an empty field. */
  muted: string
  onSurface: string
  /**
   * Comes from the fixed accent ramp, while the other three follow the theme.
   */
  primary: string
}

export function useFormColors(): FormColors {
  const {atoms} = useTheme()
  return {
    border: atoms.border_contrast_low.borderColor,
    muted: atoms.text_contrast_medium.color,
    onSurface: atoms.text.color,
    primary: ACCENT_RAMP.primary_600,
  }
}

/**
 * The caption also names the group for screen readers, so fields inside it are heard in their
 * context.
 */
export function FieldGroup({label, children}: {label: string; children: ReactNode}) {
  const {atoms} = useTheme()
  return (
    <View role="group" accessibilityLabel={label} style={a.gap_sm}>
      <Text style={[styles.caption, atoms.text_contrast_medium]}>{label}</Text>
      {children}
    </View>
  )
}

/**
 * Few of TextInput's own props are let through, so a caller cannot replace the style, the label or
 * the colours that are set below.
 */
interface InputRowProps extends Pick<TextInputProps, 'keyboardType' | 'maxLength' | 'testID'> {
  label: string
  value: string
  onChangeText: (text: string) => void
  placeholder?: string
  /** Codes, numbers and names of accounts are written from the left in every language. */
  isLatin?: boolean
  colors: FormColors
}

/** A field under its name, in a list of others. */
export function HFInputRow({label, isLatin = false, colors, ...input}: InputRowProps) {
  const {t} = useLingui()
  const {fonts} = useAlf()
  const {textStart} = useReading()
  // What is typed decides, and the placeholder counts only while the field is empty: a Latin value
  // over an Arabic placeholder gives false. The font is thus chosen for the letters that are seen,
  // not for the language of the app.
  const isArabic = hasArabicChars(input.value || input.placeholder || '')
  // Correction would spoil codes and account names. For other fields this is false, and spreading
  // false adds no props.
  const plain = isLatin && {autoCorrect: false, spellCheck: false}
  return (
    <View style={[styles.row, {borderTopColor: colors.border}]}>
      <Text style={[a.text_xs, a.font_bold, textStart, {color: colors.muted}]}>{label}</Text>
      <TextInput
        accessibilityLabel={label}
        accessibilityHint={t`Type here: ${label}`}
        autoCapitalize="none"
        placeholderTextColor={colors.muted}
        {...plain}
        {...input}
        style={[
          styles.input,
          resolveTextStyle({fontSize: 15}, fonts, isArabic),
          {...textStart, color: colors.onSurface},
          isLatin && {writingDirection: 'ltr'},
        ]}
      />
    </View>
  )
}

interface SaveBarProps {
  colors: FormColors
  /**
   * Blocks the press, so a save cannot be started twice, and swaps the text for savingLabel.
   */
  saving: boolean
  /** There is nothing to save. */
  disabled?: boolean
  onPress: () => void
  /**
   * Stays the spoken name during a save too; aria-busy then tells that it is running.
   */
  label: string
  savingLabel: string
  testID?: string
}

export function SaveBar({
  colors,
  saving,
  disabled,
  onPress,
  label,
  savingLabel,
  testID,
}: SaveBarProps) {
  // Later opacities win in the style list below: a bar that is both disabled and saving is drawn
  // at 0.6, not at 0.35.
  const {t} = useLingui()
  return (
    <Pressable
      testID={testID}
      role="button"
      accessibilityLabel={label}
      accessibilityHint={t`Applies your changes`}
      aria-busy={saving}
      disabled={saving || disabled}
      onPress={onPress}
      style={({pressed}) => [
        styles.save,
        {backgroundColor: colors.primary},
        disabled && {opacity: 0.35},
        saving && {opacity: 0.6},
        pressed && {opacity: 0.85},
      ]}
    >
      <Text style={styles.saveText}>{saving ? savingLabel : label}</Text>
    </Pressable>
  )
}

const styles = StyleSheet.create({
  caption: {fontSize: 11, fontWeight: '700', letterSpacing: 0.3, textTransform: 'uppercase'},
  row: {borderTopWidth: 1, paddingHorizontal: 16, paddingTop: 10, gap: 2},
  input: {minHeight: 40, paddingVertical: 6},
  save: {
    width: '100%',
    height: 50,
    borderRadius: 14,
    borderCurve: 'continuous',
    alignItems: 'center',
    justifyContent: 'center',
  },
  saveText: {color: '#FFFFFF', fontSize: 16, fontWeight: '700'},
})
