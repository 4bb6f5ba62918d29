/*
 * Small parts that the setting editors are built from: a name above a field, a round button for
 * one step, and a choice of colours. `Labelled` groups a name with its control, and `ColorField`
 * is built on it.
 */
import type {ReactNode} from 'react'
import {View} from 'react-native'
import {Button, ButtonText} from '@/components/Button/Button'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {Swatches} from '../Swatches'

export function FieldLabel({label}: {label: string}) {
  const {text} = useTheme().atoms
  return <Text style={[a.text_sm, a.font_medium, text, useReading().textStart]}>{label}</Text>
}

/** A setting under its name. */
export const Labelled = ({label, children}: {label: string; children: ReactNode}) => (
  <View role="group" accessibilityLabel={label} style={a.gap_sm}>
    <FieldLabel label={label} />
    {children}
  </View>
)

interface StepperProps {
  label: string
  /** None where it goes no further. */
  onPress?: () => void
  /**
   * What a screen reader says, since the visible label is only a sign such as "+".
   */
  a11y: string
}

/** One step up or down. */
export const Stepper = ({label, onPress, a11y}: StepperProps) => (
  <Button
    label={a11y}
    accessibilityHint=""
    size="small"
    color="secondary"
    shape="round"
    hitSlop={8}
    disabled={!onPress}
    onPress={onPress}
  >
    <ButtonText>{label}</ButtonText>
  </Button>
)

const COLORS = [
  '#111111',
  '#FFFFFF',
  '#013D75',
  '#0285FE',
  '#FE2C55',
  '#2563EB',
  '#b4552d',
  '#c9a96a',
  '#16A34A',
  '#F59E0B',
]

interface ColorProps {
  label: string
  value: unknown
  onChange: (color: string) => void
}

/**
 * The value is passed on as it is, so one that isn't among `COLORS` still reaches `Swatches`.
 */
export const ColorField = ({label, value, onChange}: ColorProps) => (
  <Labelled label={label}>
    <Swatches colors={COLORS} value={value} onPick={onChange} />
  </Labelled>
)
