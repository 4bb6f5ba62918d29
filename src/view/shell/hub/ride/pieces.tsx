/*
 * Pieces for drawing a flow of steps: the frame of a step, its heading, notes, a busy line, rows
 * for places and finished steps, and small buttons. They keep no state; text and callbacks come in
 * as props, and presses pass through useIslandPress before they reach the caller. Pieces that join
 * several texts in one press target give screen readers a single label.
 */
import {useLingui} from '@lingui/react/macro'
import type {ReactNode} from 'react'
import {Pressable, StyleSheet, View} from 'react-native'
import Animated, {FadeIn, FadeInDown, FadeOut} from 'react-native-reanimated'
import {Button, ButtonText} from '@/components/Button/Button'
import {Check_Stroke2_Corner0_Rounded as Check} from '@/components/icons/Check'
import {PencilLine_Stroke2_Corner0_Rounded as Pencil} from '@/components/icons/PencilLine'
import {FIELD_H} from '@/components/island/measures'
import {useIslandPress} from '@/components/island/press'
import {useReading} from '@/components/kit/reading'
import {SPINE_PRIMARY} from '@/components/kit/tokens'
import {Loader} from '@/components/Loader/Loader'
import {useSheetTones} from '@/components/sheet-tiles/tones'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'

// The pieces that the steps of a ride are drawn from.

const spoken = (...parts: (string | undefined)[]) => parts.filter(Boolean).join(', ')

/**
 * The entrance plays on mounting only. To see it again for the next step, the caller has to mount
 * a new Step, for instance by giving it another key.
 */
export const Step = ({children}: {children: ReactNode}) => (
  <Animated.View entering={FadeInDown.duration(220)} style={a.gap_md}>
    {children}
  </Animated.View>
)

/** Something is under way. */
export function Working({line, sub}: {line: string; sub?: string}) {
  // The live region lies on the main line alone, so a change of line is announced, while a change
  // of sub makes no announcement of its own.
  const {muted} = useSheetTones()
  const {row} = useReading()
  return (
    <Animated.View
      entering={FadeIn.duration(180)}
      exiting={FadeOut.duration(120)}
      style={[row, a.align_center, a.gap_md, a.py_sm]}
    >
      <Loader size="lg" fill={muted} />
      <View style={[a.flex_1, a.gap_2xs]}>
        <Text
          accessibilityLiveRegion="polite"
          style={[a.text_lg, a.font_semi_bold, a.leading_snug]}
        >
          {line}
        </Text>
        {sub && <Text style={[a.text_sm, a.leading_snug, {color: muted}]}>{sub}</Text>}
      </View>
    </Animated.View>
  )
}

/**
 * Is both a header and a polite live region: a line that changes in place can be read out without
 * moving the focus. The fade belongs to mounting and does not replay for a new line.
 */
export function Heads({line}: {line: string}) {
  const {ink} = useSheetTones()
  return (
    <Animated.View entering={FadeIn.duration(160)}>
      <Text
        accessibilityRole="header"
        accessibilityLiveRegion="polite"
        style={[styles.heads, {color: ink}]}
      >
        {line}
      </Text>
    </Animated.View>
  )
}

/**
 * A still box with a title and an optional second line. It takes no press and, unlike Heads, does
 * not announce changes.
 */
export function Note({title, line}: {title: string; line?: string}) {
  const {fill, muted} = useSheetTones()
  return (
    <View style={[styles.box, a.gap_2xs, {backgroundColor: fill}]}>
      <Text style={[a.text_md, a.font_semi_bold, a.leading_snug]}>{title}</Text>
      {line && <Text style={[a.text_sm, a.leading_snug, {color: muted}]}>{line}</Text>}
    </View>
  )
}

interface PlaceRowProps {
  testID: string
  label: string
  place: string
  hint: string
  onPress: () => void
}

/** A place that can still be changed. */
export function PlaceRow({testID, label, place, hint, onPress}: PlaceRowProps) {
  // The name of the field and the chosen place are read as one label, such as "From, Station",
  // since the whole row is one button.
  const {fill, muted} = useSheetTones()
  const press = useIslandPress()
  const {row} = useReading()
  return (
    <Pressable
      {...press(onPress)}
      testID={testID}
      accessibilityRole="button"
      accessibilityLabel={spoken(label, place)}
      accessibilityHint={hint}
      style={({pressed}) => [
        ...[styles.box, row, a.align_center, a.gap_md],
        {backgroundColor: fill, opacity: pressed ? 0.7 : 1},
      ]}
    >
      <View style={[a.flex_1, a.gap_2xs]}>
        <Text style={[a.text_sm, a.leading_snug, {color: muted}]}>{label}</Text>
        <Text numberOfLines={2} style={[a.text_lg, a.font_semi_bold, a.leading_snug]}>
          {place}
        </Text>
      </View>
      <Pencil size="sm" fill={muted} />
    </Pressable>
  )
}

/**
 * Leaving out onPress makes the step final: the row is disabled, the pencil goes and the hint is
 * empty.
 */
interface DoneProps {
  label: string
  value: string
  /** Goes back to this step. */
  onPress?: () => void
}

/** A step that is behind the rider. */
export function Done({label, value, onPress}: DoneProps) {
  const {t} = useLingui()
  const {ink, muted} = useSheetTones()
  // The hook runs whether or not the row can be pressed, and the handler falls back to an empty
  // function, so press is given a function in both cases.
  const press = useIslandPress()
  const {row} = useReading()
  return (
    <Pressable
      {...press(onPress ?? (() => {}))}
      testID="hubRideDone"
      disabled={!onPress}
      accessibilityRole="button"
      accessibilityLabel={spoken(label, value)}
      accessibilityHint={onPress ? t`Changes this` : ''}
      accessibilityState={{disabled: !onPress}}
      style={({pressed}) => [row, a.align_center, a.gap_sm, styles.done, pressed && styles.pressed]}
    >
      <Check size="sm" fill={muted} />
      <Text style={[a.text_md, {color: muted}]}>{label}</Text>
      <Text numberOfLines={1} style={[a.flex_1, a.text_md, a.font_semi_bold, {color: ink}]}>
        {value}
      </Text>
      {onPress && <Pencil size="xs" fill={muted} />}
    </Pressable>
  )
}

interface ActionProps {
  testID: string
  label: string
  hint: string
  onPress: () => void
}

/**
 * The label serves twice, as the button's accessible name and as its text. The text is held to one
 * line, so a long translation is cut on screen but stays whole for a screen reader.
 */
export function Quiet({testID, label, hint, onPress}: ActionProps) {
  const press = useIslandPress()
  return (
    <Button
      {...press(onPress)}
      testID={testID}
      label={label}
      accessibilityHint={hint}
      color="secondary"
      size="large"
      style={styles.pill}
    >
      <ButtonText numberOfLines={1}>{label}</ButtonText>
    </Button>
  )
}

interface ChipProps {
  label: string
  hint: string
  chosen?: boolean
  onPress: () => void
}

/**
 * Draws a chip whose chosen state comes from the caller; a press does not change it here. Pressing
 * a chosen chip calls onPress again.
 */
export function Chip({label, hint, chosen = false, onPress}: ChipProps) {
  // The border is there in both states and only changes colour, so choosing a chip does not alter
  // its size or move its neighbours.
  const {fill, ink} = useSheetTones()
  const press = useIslandPress()
  return (
    <Pressable
      {...press(onPress)}
      accessibilityRole="button"
      accessibilityLabel={label}
      accessibilityHint={hint}
      accessibilityState={{selected: chosen}}
      hitSlop={4}
      style={({pressed}) => [
        styles.chip,
        {backgroundColor: fill, borderColor: chosen ? SPINE_PRIMARY : 'transparent'},
        pressed && styles.pressed,
      ]}
    >
      <Text style={[a.text_sm, a.font_semi_bold, a.tabular, {color: ink}]}>{label}</Text>
    </Pressable>
  )
}

/**
 * The pill's radius is half of FIELD_H, which keeps its ends round at that minimum height. A
 * taller button would need a larger radius.
 */
const styles = StyleSheet.create({
  heads: {fontSize: 24, lineHeight: 30, fontWeight: '700', letterSpacing: -0.5},
  box: {borderRadius: 18, paddingHorizontal: 16, paddingVertical: 12},
  done: {minHeight: 44},
  pill: {minHeight: FIELD_H, borderRadius: FIELD_H / 2},
  chip: {borderRadius: 10, borderWidth: 1.5, paddingHorizontal: 14, paddingVertical: 9},
  pressed: {opacity: 0.6},
})
