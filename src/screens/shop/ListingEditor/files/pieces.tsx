/*
 * Small stateless parts for laying out the listing form: a heading with a coloured bar and an
 * icon, a compact text button, and a caption stacked over a field. Text and handlers come from the
 * caller. Colours and row direction come from the theme and reading hooks, so the parts follow
 * those settings without props for them.
 */
import type {ReactNode} from 'react'
import {Pressable, View} from 'react-native'
import type {IconComponent} from '@/components/icons/template'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {atoms as a, DANGER_LIGHT, useStatusColors, useTheme} from '@/components/theme'

/** The head of a part of the listing that is about selling. */
export function SectionLabel({icon: Icon, label}: {icon: IconComponent; label: string}) {
  const {danger} = useStatusColors()
  const reading = useReading()
  return (
    <View style={[reading.row, a.align_center, a.gap_sm]}>
      <View style={{width: 4, height: 18, borderRadius: 2, backgroundColor: danger}} />
      <Icon size="md" fill={danger} />
      <Text accessibilityRole="header" style={[a.text_md, a.font_bold]}>
        {label}
      </Text>
    </View>
  )
}

interface MiniBtnProps {
  label: string
  /** Read out in place of the label. */
  spokenLabel?: string
  onPress: () => void
  /**
   * Stops presses and fades the button to an opacity of 0.45, over either background.
   */
  disabled?: boolean
  danger?: boolean
}

/**
 * Lets a small button answer to touches beyond its edge. The smallest, 26 by 24, reaches 42 by 44
 * with these margins.
 */
const SLOP = {top: 10, bottom: 10, left: 8, right: 8}

export function MiniBtn({
  label,
  spokenLabel,
  onPress,
  disabled = false,
  danger = false,
}: MiniBtnProps) {
  const {atoms} = useTheme()
  const colors = useStatusColors()
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={spokenLabel ?? label}
      disabled={disabled}
      hitSlop={SLOP}
      onPress={onPress}
      style={[
        a.align_center,
        a.justify_center,
        a.px_sm,
        a.rounded_sm,
        danger ? {backgroundColor: DANGER_LIGHT} : atoms.bg_contrast_25,
        {minWidth: 26, minHeight: 24, opacity: disabled ? 0.45 : 1},
      ]}
    >
      <Text style={[a.text_xs, a.font_bold, danger ? {color: colors.danger} : atoms.text]}>
        {label}
      </Text>
    </Pressable>
  )
}

/**
 * The label is plain text with no tie to the children, so a field passed in carries its own
 * accessibility label.
 */
export const FormField = ({label, children}: {label: string; children: ReactNode}) => (
  <View style={a.gap_2xs}>
    <Text style={[a.text_sm, a.font_semi_bold]}>{label}</Text>
    {children}
  </View>
)
