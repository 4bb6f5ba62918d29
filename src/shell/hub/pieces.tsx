import {useLingui} from '@lingui/react/macro'
import type {ReactNode} from 'react'
import {Pressable, StyleSheet, View} from 'react-native'
import Animated, {FadeIn, FadeInDown, FadeOut} from 'react-native-reanimated'
import {Button, ButtonText} from '@/components/Button/Button'
import {Check_Stroke2_Corner0_Rounded as Check} from '@/components/icons/Check'
import {PencilLine_Stroke2_Corner0_Rounded as Pencil} from '@/components/icons/PencilLine'
import {PinLocation_Stroke2_Corner0_Rounded as Pin} from '@/components/icons/PinLocation'
import type {IconComponent} from '@/components/icons/template'
import {FIELD_H} from '@/components/island/measures'
import {useIslandPress} from '@/components/island/press'
import {useReading} from '@/components/kit/reading'
import {MOST_SCALE} from '@/components/kit/tokens'
import {Loader} from '@/components/Loader/Loader'
import {useSheetTones} from '@/components/sheet-tiles/tones'
import {Text} from '@/components/Text/Text'
import {atoms as a, useIsTextLarge} from '@/components/theme'
import {openInMaps, type Spot} from '@/lib/places/open-in-maps'

// What the steps of the hub's pages are drawn from: a ride, a meal, a day of driving.

export const Step = ({children}: {children: ReactNode}) => (
  <Animated.View entering={FadeInDown.duration(220)} style={a.gap_md}>
    {children}
  </Animated.View>
)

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

/** Something is under way. */
export function Working({line, sub}: {line: string; sub?: string}) {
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

interface ActionProps {
  testID: string
  label: string
  hint: string
  onPress: () => void
}

interface NoteProps {
  title: string
  line?: string
  action?: Omit<ActionProps, 'testID'>
}

/** A word about how things stand, and what can be done about it. */
export function Note({title, line, action}: NoteProps) {
  const {fill, muted} = useSheetTones()
  const {alignStart} = useReading()
  return (
    <View accessibilityLiveRegion="polite" style={[styles.box, a.gap_2xs, {backgroundColor: fill}]}>
      <Text style={[a.text_md, a.font_semi_bold, a.leading_snug]}>{title}</Text>
      {line && <Text style={[a.text_sm, a.leading_snug, {color: muted}]}>{line}</Text>}
      {action && (
        <View style={alignStart}>
          <TextAction testID="hubNoteAction" {...action} />
        </View>
      )}
    </View>
  )
}

interface DoneProps {
  label: string
  value: string
  /** Goes back to this step. */
  onPress?: () => void
  /** A place that stands: a press shows it on the map. */
  spot?: Spot
}

/** A step that lies behind. */
export function Done({label, value, onPress, spot}: DoneProps) {
  const {t} = useLingui()
  const {ink, muted, accent} = useSheetTones()
  const press = useIslandPress()
  const {listed, row} = useReading()
  const isLarge = useIsTextLarge()
  return (
    <Pressable
      {...press(onPress ?? (() => spot && openInMaps(spot)))}
      testID="hubStepDone"
      disabled={!onPress && !spot}
      accessibilityRole="button"
      accessibilityLabel={listed([label, value])}
      accessibilityHint={onPress ? t`Changes this` : spot ? t`Shows it in your phone’s maps` : ''}
      style={({pressed}) => [row, a.align_center, a.gap_sm, styles.done, pressed && styles.pressed]}
    >
      <Check size="sm" fill={muted} />
      <View style={[a.flex_1, ...(isLarge ? [] : [row, a.gap_sm])]}>
        <Text style={[a.text_md, {color: muted}]}>{label}</Text>
        <Text
          numberOfLines={isLarge ? 2 : 1}
          style={[!isLarge && a.flex_1, a.text_md, a.font_semi_bold, {color: ink}]}
        >
          {value}
        </Text>
      </View>
      {onPress ? <Pencil size="xs" fill={muted} /> : spot && <Pin size="sm" fill={accent} />}
    </Pressable>
  )
}

/** What else a step offers, below its `BigAction` or in its place. */
export function SecondAction({testID, label, hint, onPress}: ActionProps) {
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
      <ButtonText numberOfLines={2} maxFontSizeMultiplier={MOST_SCALE}>
        {label}
      </ButtonText>
    </Button>
  )
}

/** The last line of a group, which does something about it. */
export function TextAction({
  testID,
  label,
  hint,
  onPress,
  icon: Icon,
}: ActionProps & {icon?: IconComponent}) {
  const {accent} = useSheetTones()
  const {row} = useReading()
  const press = useIslandPress()
  return (
    <Pressable
      {...press(onPress)}
      testID={testID}
      accessibilityRole="button"
      accessibilityLabel={label}
      accessibilityHint={hint}
      hitSlop={4}
      style={({pressed}) => [styles.text, row, pressed && styles.pressed]}
    >
      {Icon && <Icon size="sm" fill={accent} />}
      <Text style={[a.text_md, a.font_semi_bold, {color: accent}]}>{label}</Text>
    </Pressable>
  )
}

const styles = StyleSheet.create({
  heads: {fontSize: 24, lineHeight: 30, fontWeight: '700', letterSpacing: -0.5},
  box: {borderRadius: 18, paddingHorizontal: 16, paddingVertical: 12},
  done: {minHeight: 44},
  pill: {minHeight: FIELD_H, borderRadius: FIELD_H / 2},
  text: {minHeight: 40, alignItems: 'center', gap: 8},
  pressed: {opacity: 0.6},
})
