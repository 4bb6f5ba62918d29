import {useLingui} from '@lingui/react/macro'
import type {ReactNode} from 'react'
import {type LayoutChangeEvent, Pressable, StyleSheet, View} from 'react-native'
import {CheckThick_Stroke2_Corner0_Rounded as Check} from '@/components/icons/CheckThick'
import {useReading} from '@/components/kit/reading'
import {useStudioHomeTheme} from '@/components/kit/tokens'
import {Text} from '@/components/Text/Text'
import * as TextField from '@/components/TextField'
import {atoms as a, useTheme} from '@/components/theme'

interface SectionProps {
  children: ReactNode
  separated?: boolean
  onLayout?: (event: LayoutChangeEvent) => void
}

/** A block of a form. */
export function Section({children, separated = false, onLayout}: SectionProps) {
  const {atoms} = useTheme()
  return (
    <View
      onLayout={onLayout}
      style={[
        a.px_lg,
        a.gap_xl,
        separated && [a.mt_2xl, a.pt_2xl, atoms.border_contrast_low, styles.rule],
      ]}
    >
      {children}
    </View>
  )
}

interface LabelProps {
  label: string
  required?: boolean
  optional?: boolean
}

export function SectionLabel({label, required = false, optional = false}: LabelProps) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const {row} = useReading()
  return (
    <View style={[row, a.align_baseline, a.gap_xs, a.mb_sm]}>
      <Text style={[a.flex_shrink, a.text_md, a.font_bold]}>{required ? `${label} *` : label}</Text>
      {optional && <Text style={[a.text_sm, atoms.text_contrast_medium]}>{t`optional`}</Text>}
    </View>
  )
}

export function HintText({children}: {children: ReactNode}) {
  const {atoms} = useTheme()
  const {textStart} = useReading()
  return (
    <Text style={[a.text_sm, a.leading_snug, a.mt_xs, textStart, atoms.text_contrast_medium]}>
      {children}
    </Text>
  )
}

interface ChipProps {
  label: string
  active: boolean
  onPress: () => void
}

export function Chip({label, active, onPress}: ChipProps) {
  const {t} = useLingui()
  const {atoms, palette} = useTheme()
  const {row} = useReading()
  const {accentOnSubtle} = useStudioHomeTheme()
  return (
    <Pressable
      role="button"
      accessibilityLabel={label}
      accessibilityHint={t`Tap to select`}
      aria-selected={active}
      hitSlop={{top: 4, bottom: 4}}
      onPress={onPress}
      style={({pressed}) => [
        row,
        a.align_center,
        a.justify_center,
        a.gap_xs,
        a.px_md,
        a.py_xs,
        styles.chip,
        {borderColor: active ? accentOnSubtle : palette.contrast_200},
        pressed && !active && atoms.bg_contrast_50,
      ]}
    >
      {active && <Check size="xs" fill={accentOnSubtle} />}
      <Text
        style={[
          a.flex_shrink,
          a.text_sm,
          active ? [a.font_bold, {color: accentOnSubtle}] : [a.font_medium, atoms.text],
        ]}
      >
        {label}
      </Text>
    </Pressable>
  )
}

interface ChoiceProps<Key> extends LabelProps {
  choices: readonly (readonly [key: Key, label: string])[]
  chosen: Key
  onChoose: (key: Key) => void
  hint?: string
}

/** Chips of which one holds. */
export function Choice<Key extends string | number>({
  choices,
  chosen,
  onChoose,
  hint,
  ...label
}: ChoiceProps<Key>) {
  const {row} = useReading()
  return (
    <View>
      <SectionLabel {...label} />
      <View style={[row, a.flex_wrap, a.gap_sm]}>
        {choices.map(([key, name]) => (
          <Chip key={key} label={name} active={key === chosen} onPress={() => onChoose(key)} />
        ))}
      </View>
      {!!hint && <HintText>{hint}</HintText>}
    </View>
  )
}

interface WrittenProps extends Omit<TextField.InputProps, 'isInvalid' | 'chrome'>, LabelProps {
  hint?: string
  error?: string
  /** Stands before what is typed, such as a currency, or after it, such as "min". */
  before?: string
  after?: string
}

/** Something that is typed, under its label. */
export function Written({
  label,
  required,
  optional,
  hint,
  error,
  before,
  after,
  ...input
}: WrittenProps) {
  const {atoms, palette} = useTheme()
  const {textStart} = useReading()
  return (
    <View>
      <SectionLabel label={label} required={required} optional={optional} />
      <TextField.Root isInvalid={!!error}>
        {!!before && (
          <Text style={[a.z_20, a.px_xs, a.text_md, atoms.text_contrast_medium]}>{before}</Text>
        )}
        <TextField.Input
          accessibilityHint={error ?? hint ?? ''}
          {...input}
          label={label}
          placeholder={input.placeholder ?? null}
          chrome="kit"
          style={[styles.input, input.style]}
        />
        {!!after && <TextField.SuffixText>{after}</TextField.SuffixText>}
      </TextField.Root>
      {error ? (
        <Text
          accessibilityLiveRegion="polite"
          style={[a.text_sm, a.leading_snug, a.mt_xs, textStart, {color: palette.negative_600}]}
        >
          {error}
        </Text>
      ) : (
        !!hint && <HintText>{hint}</HintText>
      )}
    </View>
  )
}

const styles = StyleSheet.create({
  rule: {borderTopWidth: StyleSheet.hairlineWidth},
  chip: {minHeight: 36, borderRadius: 10, borderWidth: 1.5},
  input: {minHeight: 46},
})
