import {useLingui} from '@lingui/react/macro'
import {type ReactNode, useId, useState} from 'react'
import {Pressable, StyleSheet, TextInput, type TextInputProps, View} from 'react-native'
import {SEMANTIC} from '@/components/assistant/tokens'
import {useQuietGround} from '@/components/Button/context'
import {readingOf, useReading} from '@/components/kit/reading'
import {PlainLoader} from '@/components/Loader/Loader'
import {startsRightToLeft} from '@/components/RichText/direction'
import {Text} from '@/components/Text/Text'
import {
  atoms as a,
  resolveTextStyle,
  transparentifyColor,
  useAlf,
  useTheme,
} from '@/components/theme'

import {useKeptInSight} from '../reveal'

interface FieldProps {
  label: string
  value: string
  onChangeText: (text: string) => void
  placeholder?: string
  multiline?: boolean
  keyboardType?: TextInputProps['keyboardType']
  autoCapitalize?: TextInputProps['autoCapitalize']
  editable?: boolean
}

/** A field with its name in small letters above it. */
export function Field({label, value, multiline, ...input}: FieldProps) {
  const {t} = useLingui()
  const {atoms, palette} = useTheme()
  const {fonts} = useAlf()
  const reading = useReading()
  const caption = atoms.text_contrast_medium
  // What can't be corrected now is seen to be so.
  const written = input.editable === false ? caption : atoms.text
  const id = useId()
  const {ref, onFocus} = useKeptInSight()
  const [isFocused, setFocused] = useState(false)
  // Words run as they do anywhere, figures as the app does.
  const typed = /\p{L}/u.test(value) ? readingOf(startsRightToLeft(value)) : reading
  return (
    <View ref={ref} collapsable={false} style={[a.flex_1, a.gap_xs]}>
      <Text nativeID={id} style={[a.text_xs, a.font_semi_bold, caption, styles.caption]}>
        {label}
      </Text>
      <TextInput
        accessibilityLabel={t`Text input field`}
        accessibilityLabelledBy={id}
        accessibilityHint=""
        placeholderTextColor={transparentifyColor(caption.color, 0.5)}
        selectionColor={palette.primary_500}
        multiline={multiline}
        onFocus={() => {
          setFocused(true)
          onFocus()
        }}
        onBlur={() => setFocused(false)}
        value={value}
        {...input}
        style={[
          resolveTextStyle({...a.text_md, ...written}, fonts, typed.rtl),
          isFocused ? {borderColor: palette.primary_500} : atoms.border_contrast_medium,
          styles.input,
          multiline && styles.tall,
          typed.textStart,
        ]}
      />
    </View>
  )
}

interface ActionProps {
  label: string
  hint?: string
  variant?: 'primary' | 'secondary' | 'danger'
  loading?: boolean
  disabled?: boolean
  onPress: () => void
}

/** One of the answers to a card. They share a row. */
export function ActionButton(props: ActionProps) {
  const {label, hint = '', variant = 'primary', loading = false, disabled = false, onPress} = props
  const {atoms} = useTheme()
  const isQuiet = variant === 'secondary'
  const fill = {
    primary: atoms.text.color,
    danger: SEMANTIC.negative,
    secondary: 'transparent',
  }[variant]
  const color = {
    primary: atoms.bg.backgroundColor,
    danger: '#FFFFFF',
    secondary: atoms.text.color,
  }[variant]
  const isOff = loading || disabled
  return (
    <Pressable
      role="button"
      accessibilityLabel={label}
      accessibilityHint={hint}
      aria-busy={loading}
      disabled={isOff}
      onPress={onPress}
      style={({pressed}) => [
        a.flex_1,
        a.align_center,
        a.justify_center,
        a.px_md,
        a.rounded_full,
        styles.button,
        {backgroundColor: fill},
        isQuiet && [styles.thin, atoms.border_contrast_high],
        isOff ? {opacity: loading ? 0.6 : 0.4} : pressed && !isQuiet && {opacity: 0.85},
      ]}
    >
      {loading ? (
        <PlainLoader size="sm" fill={color} />
      ) : (
        <Text numberOfLines={2} style={[a.text_sm, a.font_bold, a.text_center, {color}]}>
          {label}
        </Text>
      )}
    </Pressable>
  )
}

interface ShellProps {
  borderColor?: string
  children?: ReactNode
}

export function CardShell({borderColor, children}: ShellProps) {
  const quiet = useQuietGround().backgroundColor
  return (
    <View
      style={[
        a.border,
        a.overflow_hidden,
        a.curve_continuous,
        styles.shell,
        {borderColor: borderColor ?? quiet},
      ]}
    >
      {children}
    </View>
  )
}

/** What stands in a shell, and a line between two such parts. */
export const Part = ({children}: {children?: ReactNode}) => (
  <View style={[a.p_lg, a.gap_md]}>{children}</View>
)

export function Hairline() {
  const {contrast_100} = useTheme().palette
  return <View style={{height: StyleSheet.hairlineWidth, backgroundColor: contrast_100}} />
}

export function KV({label, value}: {label: string; value: string}) {
  const {text_contrast_medium} = useTheme().atoms
  const {row, textEnd} = useReading()
  return (
    <View style={[row, a.justify_between, a.gap_md]}>
      <Text style={[a.flex_shrink, a.text_sm, a.leading_snug, text_contrast_medium]}>{label}</Text>
      <Text style={[a.flex_shrink, a.text_sm, a.leading_snug, a.font_medium, textEnd]}>
        {value}
      </Text>
    </View>
  )
}

export const CardTitle = ({children}: {children: string}) => (
  <Text accessibilityRole="header" style={[a.text_md, a.font_bold, a.leading_snug]}>
    {children}
  </Text>
)

export function CardText({children}: {children: string}) {
  const {text_contrast_high} = useTheme().atoms
  return <Text style={[a.text_sm, a.leading_snug, text_contrast_high]}>{children}</Text>
}

export function Actions({children}: {children: ReactNode}) {
  return <View style={[useReading().row, a.gap_sm]}>{children}</View>
}

const styles = StyleSheet.create({
  caption: {textTransform: 'uppercase'},
  input: {
    borderWidth: 1,
    borderRadius: 14,
    paddingHorizontal: 12,
    paddingVertical: 10,
    minHeight: 44,
    minWidth: 0,
    outlineWidth: 0,
    outlineStyle: 'solid',
  },
  tall: {minHeight: 60, textAlignVertical: 'top'},
  button: {minHeight: 44},
  thin: {borderWidth: StyleSheet.hairlineWidth},
  shell: {borderRadius: 18},
})
