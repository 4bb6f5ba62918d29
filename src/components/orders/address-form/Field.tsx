import {useId} from 'react'
import {StyleSheet, View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {RADIUS} from '@/components/kit/tokens'
import {Text} from '@/components/Text/Text'
import * as TextField from '@/components/TextField'
import {atoms as a, useTextScale, useTheme} from '@/components/theme'

type Typing = Omit<
  TextField.InputProps,
  'label' | 'value' | 'onChange' | 'onChangeText' | 'chrome' | 'isInvalid' | 'placeholder'
>

interface Props extends Typing {
  /** Stands in the empty field, and small above what is written. */
  label: string
  value: string
  onChange: (text: string) => void
  error?: string
  /** Numbers run from the left in every language. */
  isNumber?: boolean
}

export const FIELD_HEIGHT = 54
/** From the field's edge to its small label. */
export const LABEL_AT = 7
/** How high the small label is, with the reader's letters. */
export const useLabelHeight = () => 15 * useTextScale()

/** One line of a form, with what is wrong with it below. */
export function Field({label, value, onChange, error, isNumber, style, ...typing}: Props) {
  const reading = useReading()
  const errorId = useId()
  const paddingTop = LABEL_AT + useLabelHeight()
  return (
    <View>
      <TextField.Root>
        <TextField.Input
          accessibilityHint={error ?? ''}
          {...typing}
          label={label}
          chrome="kit"
          value={value}
          onChangeText={onChange}
          style={[
            styles.input,
            !!value && [styles.filled, {paddingTop}],
            isNumber && styles.number,
            style,
          ]}
        />
        {!!value && <SmallLabel>{label}</SmallLabel>}
        {!!error && <ErrorFrame />}
      </TextField.Root>
      <FieldError id={errorId} style={reading.textStart}>
        {error}
      </FieldError>
    </View>
  )
}

/** The label of a field that is filled in. The field itself is named by it already. */
export function SmallLabel({children}: {children: string}) {
  const {atoms} = useTheme()
  return (
    <View aria-hidden importantForAccessibility="no-hide-descendants" style={styles.label}>
      <Text numberOfLines={1} style={[a.text_2xs, a.font_medium, atoms.text_contrast_medium]}>
        {children}
      </Text>
    </View>
  )
}

export function ErrorFrame() {
  const {palette} = useTheme()
  return <View style={[styles.frame, {borderColor: palette.negative_500}]} />
}

export function FieldError({
  id,
  style,
  children,
}: {
  id?: string
  style?: object
  children?: string
}) {
  const {palette} = useTheme()
  if (!children) return null
  return (
    <Text
      nativeID={id}
      accessibilityLiveRegion="polite"
      style={[styles.error, a.font_medium, {color: palette.negative_600}, style]}
    >
      {children}
    </Text>
  )
}

const styles = StyleSheet.create({
  input: {minHeight: FIELD_HEIGHT},
  filled: {paddingBottom: 7},
  number: {writingDirection: 'ltr', fontVariant: ['tabular-nums']},
  label: {position: 'absolute', top: 8, left: 16, right: 16, zIndex: 20, pointerEvents: 'none'},
  frame: {
    position: 'absolute',
    top: 0,
    bottom: 0,
    left: 0,
    right: 0,
    zIndex: 20,
    borderRadius: RADIUS.surface,
    borderWidth: 2 * StyleSheet.hairlineWidth,
    pointerEvents: 'none',
  },
  error: {fontSize: 12, lineHeight: 16, paddingTop: 5, paddingHorizontal: 16},
})
