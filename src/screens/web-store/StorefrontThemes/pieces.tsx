/*
 * Gives the screen its plain parts: cards, headings, dividers and buttons, in colours from the
 * current theme. Cards, headings and press cards bring their own side margins, so a page that
 * already keeps its content from the edges has to ask for an `inline` card. None of the parts
 * keeps state; the pressed looks come from the style functions of `Pressable`.
 */
import type {ReactNode} from 'react'
import {Pressable, StyleSheet, View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'

/** `inline`: the page around it keeps it from its edges. */
export function Card({children, inline = false}: {children: ReactNode; inline?: boolean}) {
  const {atoms} = useTheme()
  return (
    <View style={[styles.card, atoms.bg, atoms.border_contrast_low, !inline && a.mx_lg]}>
      {children}
    </View>
  )
}

/** What the group below it holds. */
export const SLabel = ({text}: {text: string}) => (
  <Text accessibilityRole="header" style={[a.text_sm, a.font_bold, a.mx_lg, a.mt_lg, a.mb_sm]}>
    {text}
  </Text>
)

/**
 * Adds no space of its own. The lists put it before each row but the first, so no card starts or
 * ends with a line.
 */
export const Sep = () => (
  <View style={{height: 1, backgroundColor: useTheme().atoms.border_contrast_low.borderColor}} />
)

interface BtnProps {
  label: string
  onPress: () => void
  /**
   * Wins over `danger` where both are set: fill and text colour then follow this one.
   */
  primary?: boolean
  danger?: boolean
  disabled?: boolean
  hint?: string
}

export function Btn({label, onPress, primary, danger, disabled, hint}: BtnProps) {
  const {atoms, palette} = useTheme()
  // A primary button swaps the two theme colours: its text takes the background colour, and its
  // fill takes the text colour.
  const color = primary
    ? atoms.bg.backgroundColor
    : danger
      ? palette.negative_600
      : atoms.text.color
  return (
    <Pressable
      role="button"
      accessibilityLabel={label}
      accessibilityHint={hint}
      hitSlop={6}
      disabled={disabled}
      onPress={onPress}
      style={({pressed}) => [
        styles.button,
        primary
          ? {backgroundColor: atoms.text.color, opacity: pressed ? 0.85 : 1}
          : [a.border, pressed ? atoms.bg_contrast_25 : atoms.bg, atoms.border_contrast_low],
        danger && {borderColor: palette.negative_600},
        disabled && {opacity: 0.5},
      ]}
    >
      <Text style={[a.text_sm, a.font_semi_bold, {color}]}>{label}</Text>
    </Pressable>
  )
}

interface PressCardProps {
  /**
   * Read out in place of the children's text, so it has to say what they say.
   */
  label: string
  hint: string
  onPress: () => void
  testID?: string
  children: ReactNode
}

/** A card that is one button. */
export function PressCard({label, hint, onPress, testID, children}: PressCardProps) {
  const {atoms} = useTheme()
  const {row} = useReading()
  return (
    <Pressable
      testID={testID}
      role="button"
      accessibilityLabel={label}
      accessibilityHint={hint}
      onPress={onPress}
      style={({pressed}) => [
        styles.pressed,
        row,
        atoms.border_contrast_low,
        pressed ? atoms.bg_contrast_50 : atoms.bg_contrast_25,
      ]}
    >
      {children}
    </Pressable>
  )
}

/**
 * The card hides its overflow so that rows and dividers are cut to the round corners. A button is
 * at least 36 high, and the hit slop of 6 above and below makes that 48 to touch.
 */
const styles = StyleSheet.create({
  card: {borderRadius: 12, borderCurve: 'continuous', borderWidth: 1, overflow: 'hidden'},
  button: {
    minHeight: 36,
    minWidth: 64,
    paddingHorizontal: 14,
    borderRadius: 8,
    borderCurve: 'continuous',
    alignItems: 'center',
    justifyContent: 'center',
  },
  pressed: {
    borderRadius: 16,
    borderCurve: 'continuous',
    borderWidth: 1,
    padding: 14,
    marginHorizontal: 16,
    marginBottom: 12,
    alignItems: 'center',
    gap: 12,
  },
})
