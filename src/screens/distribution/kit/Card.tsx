import {useLingui} from '@lingui/react/macro'
import type {ReactNode} from 'react'
import {type StyleProp, View, type ViewStyle} from 'react-native'
import {Button} from '@/components/Button/Button'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'

interface Props {
  children?: ReactNode
  onPress?: () => void
  /** What a press does, for those who can't see the card. */
  label?: string
  disabled?: boolean
  style?: StyleProp<ViewStyle>
}

export function Card({children, onPress, label, disabled, style}: Props) {
  const {t} = useLingui()
  const {bg_contrast_25, bg_contrast_50} = useTheme().atoms
  const surface = [a.w_full, a.curve_continuous, {borderRadius: 20}, bg_contrast_25, style]
  if (!onPress) return <View style={surface}>{children}</View>
  return (
    <Button
      label={label ?? t`Open`}
      disabled={disabled}
      // A column, as the card without a press is: what stands in it is laid out alike in both.
      style={[a.flex_col, a.justify_start, STRETCHED, surface, disabled && {opacity: 0.5}]}
      hoverStyle={bg_contrast_50}
      onPress={onPress}
    >
      {children}
    </Button>
  )
}

const STRETCHED: ViewStyle = {alignItems: 'stretch'}

/** A small heading over cards and rows. */
export function SectionLabel({label}: {label: string}) {
  const {text_contrast_medium} = useTheme().atoms
  return (
    <Text
      accessibilityRole="header"
      style={[
        a.text_xs,
        a.font_bold,
        text_contrast_medium,
        {letterSpacing: 1.2, textTransform: 'uppercase'},
      ]}
    >
      {label}
    </Text>
  )
}
