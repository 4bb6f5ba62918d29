/*
 * Holds the parts from which the reader's settings are built: headed sections, a divider, a round
 * button and three kinds of choice. None of them stores what is chosen. The caller says which is
 * active and what a press does, and they turn that into colours, weight and the selected state for
 * screen readers. Pills and spacing options share one look for chosen and idle, while the circles
 * mark theirs with a ring.
 */
import type {ReactNode} from 'react'
import {Text as PlatformText, Pressable, StyleSheet, View} from 'react-native'
import {libraryColors} from '@/components/library/colors'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {LIBRARY, RADIUS, SPACE} from '@/lib/library/look'
import {READER_THEMES, type ReaderSettings} from '@/state/library/reader-settings'

/** What is chosen has the library's colour, in a shade that can be read on the sheet. */
function useChosen() {
  // Gives the accent for what stands inside a choice, and ground for the box around it, so the two
  // change together.
  const theme = useTheme()
  const {accent} = libraryColors(theme)
  const on = {backgroundColor: LIBRARY.indigoSubtle, borderColor: accent}
  // The border is transparent and not left out: its colour alone changes, and nothing moves by its
  // 1.5 points when something is chosen.
  const off = {...theme.atoms.bg_contrast_25, borderColor: 'transparent'}
  return {accent, ground: (active: boolean) => [styles.choice, active ? on : off]}
}

export function SettingsSection({label, children}: {label: string; children: ReactNode}) {
  const {text_contrast_medium} = useTheme().atoms
  return (
    <View style={{gap: SPACE.sm}}>
      <Text accessibilityRole="header" style={[styles.label, text_contrast_medium]}>
        {label}
      </Text>
      {children}
    </View>
  )
}

export const Divider = () => (
  <View style={[a.w_full, {height: 1}, useTheme().atoms.bg_contrast_50]} />
)

interface ButtonProps {
  label: string
  onPress: () => void
}

interface RoundProps extends ButtonProps {
  disabled?: boolean
  children: ReactNode
}

/**
 * Disabled does two things: the press is not taken, and the button fades to 0.35. It keeps its
 * place, so the row doesn't shift at the smallest or largest size.
 */
export function RoundButton({label, onPress, disabled = false, children}: RoundProps) {
  const {bg_contrast_25} = useTheme().atoms
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={label}
      disabled={disabled}
      onPress={onPress}
      style={({pressed}) => [
        styles.round,
        bg_contrast_25,
        pressed && styles.pressed,
        disabled && {opacity: 0.35},
      ]}
    >
      {children}
    </Pressable>
  )
}

interface ChoiceProps extends ButtonProps {
  active: boolean
}

/**
 * Draws a few lines of text as bars. The gap between them is fixed, so their number shows the
 * density: more bars, closer lines. There are no words in it, and the label is read out only.
 */
export function SpacingOption({lines, label, active, onPress}: ChoiceProps & {lines: number}) {
  const {accent, ground} = useChosen()
  const {color: idle} = useTheme().atoms.text_contrast_low
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={label}
      aria-selected={active}
      onPress={onPress}
      style={({pressed}) => [ground(active), {borderRadius: RADIUS.sm}, pressed && styles.pressed]}
    >
      <View style={{gap: SPACE.xs}}>
        {Array.from({length: lines}, (_, at) => (
          <View key={at} style={[styles.bar, {backgroundColor: active ? accent : idle}]} />
        ))}
      </View>
    </Pressable>
  )
}

/**
 * A pill can show its name in the typeface it stands for. That takes the platform's Text, which
 * knows nothing of the theme, so the colour is given here; the accent in look comes later in the
 * list and wins over it when active.
 */
export function Pill({label, active, fontFamily, onPress}: ChoiceProps & {fontFamily?: string}) {
  const {accent, ground} = useChosen()
  const look = [a.text_sm, active && [a.font_semi_bold, {color: accent}]]
  const {text} = useTheme().atoms
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={label}
      aria-selected={active}
      onPress={onPress}
      style={({pressed}) => [
        ground(active),
        {paddingHorizontal: SPACE.md, borderRadius: RADIUS.pill},
        pressed && styles.pressed,
      ]}
    >
      {fontFamily ? (
        <PlatformText style={[text, look, {fontFamily}]}>{label}</PlatformText>
      ) : (
        <Text style={look}>{label}</Text>
      )}
    </Pressable>
  )
}

interface CircleProps extends ChoiceProps {
  themeKey: ReaderSettings['theme']
  color?: string
}

/**
 * Both halves of the 'auto' circle use these, whatever theme the app has at the moment.
 */
const {light, dark} = READER_THEMES

/**
 * An undefined colour falls back to the light paper. For 'auto' that ground is then covered by the
 * two halves, light on the left and dark on the right.
 */
export function ThemeCircle({themeKey, color = light.bg, label, active, onPress}: CircleProps) {
  const {atoms} = useTheme()
  const {accent} = libraryColors(useTheme())
  // The ring grows inwards, since React Native counts the border into the width: the circle stays
  // 40 across whether the edge is 2.5 or 1.
  const edge = active
    ? {borderWidth: 2.5, borderColor: accent}
    : {borderWidth: 1, ...atoms.border_contrast_medium}
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={label}
      aria-selected={active}
      onPress={onPress}
      style={({pressed}) => [a.flex_1, a.align_center, {gap: SPACE.xs}, pressed && styles.pressed]}
    >
      <View style={[styles.circle, edge, {backgroundColor: color}]}>
        {themeKey === 'auto' && (
          <View style={[a.flex_row, a.absolute, a.inset_0]}>
            <View style={[a.flex_1, {backgroundColor: light.bg}]} />
            <View style={[a.flex_1, {backgroundColor: dark.bg}]} />
          </View>
        )}
      </View>
      <Text
        style={[
          a.text_2xs,
          a.text_center,
          active ? [a.font_semi_bold, {color: accent}] : atoms.text_contrast_medium,
        ]}
      >
        {label}
      </Text>
    </Pressable>
  )
}

/**
 * Choices take equal parts of their row through flex, so they need a parent that lays them out in
 * one. The circle has to hide its overflow, or the square halves of 'auto' would stick out at the
 * corners.
 */
const styles = StyleSheet.create({
  label: {fontSize: 12, fontWeight: '600', letterSpacing: 0.5, textTransform: 'uppercase'},
  round: {width: 44, height: 44, borderRadius: 22, alignItems: 'center', justifyContent: 'center'},
  choice: {
    flex: 1,
    minHeight: 44,
    alignItems: 'center',
    justifyContent: 'center',
    paddingVertical: SPACE.sm,
    borderWidth: 1.5,
  },
  bar: {width: 18, height: 2, borderRadius: 1},
  circle: {width: 40, height: 40, borderRadius: 20, overflow: 'hidden'},
  pressed: {opacity: 0.6},
})
