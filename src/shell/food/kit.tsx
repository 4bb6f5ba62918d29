import {useLingui} from '@lingui/react/macro'
import {Image} from 'expo-image'
import {LinearGradient} from 'expo-linear-gradient'
import {type ReactNode, useEffect} from 'react'
import {Pressable, StyleSheet, View} from 'react-native'
import Animated, {
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withRepeat,
  withTiming,
} from 'react-native-reanimated'
import {Check_Stroke2_Corner0_Rounded as Check} from '@/components/icons/Check'
import {ChevronBottom_Stroke2_Corner0_Rounded as Down} from '@/components/icons/ChevronBottom'
import {PinLocation_Stroke2_Corner0_Rounded as Pin} from '@/components/icons/PinLocation'
import {TimesLarge_Stroke2_Corner0_Rounded as Cross} from '@/components/icons/TimesLarge'
import {useIslandFoot} from '@/components/island/grow'
import {FIELD_H} from '@/components/island/measures'
import {useIslandPress} from '@/components/island/press'
import {useReading} from '@/components/kit/reading'
import {SHEET_INKS} from '@/components/MirvakSheet/ink'
import {useSheetTones} from '@/components/sheet-tiles/tones'
import {Text} from '@/components/Text/Text'
import {atoms as a, transparentifyColor, useTheme} from '@/components/theme'
import {initialOf} from '@/lib/strings/initials'
import {useA11y} from '@/state/device/a11y'
import type {EatSpot} from '@/state/food/food-page'
import type {LocateStatus} from '@/state/places/here'

// What every step of the eat page is drawn with.

const PRESSED = {opacity: 0.6}

/** A background that lets touches through. */
export const Fill = ({color, radius}: {color: string; radius: number}) => (
  <View
    style={[
      a.absolute,
      a.inset_0,
      a.pointer_events_none,
      {backgroundColor: color, borderRadius: radius},
    ]}
  />
)

/** A dot that breathes while something goes on. */
export function Pulse({color}: {color: string}) {
  const {reduceMotionEnabled} = useA11y()
  const breath = useSharedValue(reduceMotionEnabled ? 1 : 0)
  useEffect(() => {
    if (reduceMotionEnabled) return
    const easing = Easing.inOut(Easing.quad)
    breath.set(withRepeat(withTiming(1, {duration: 900, easing}), -1, true))
  }, [breath, reduceMotionEnabled])
  const breathing = useAnimatedStyle(() => ({
    opacity: 0.35 + 0.65 * breath.get(),
    transform: [{scale: 0.8 + 0.3 * breath.get()}],
  }))
  return <Animated.View style={[styles.dot, {backgroundColor: color}, breathing]} />
}

/** How much of something is done. It grows from where one begins to read. */
export function Progress({done, total}: {done: number; total: number}) {
  const {line, accent} = useSheetTones()
  const {atStart} = useReading()
  const part = total > 0 ? Math.min(1, Math.max(0, done / total)) : 0
  const shown = useSharedValue(part)
  useEffect(() => {
    shown.set(withTiming(part, {duration: 700, easing: Easing.out(Easing.cubic)}))
  }, [part, shown])
  const filled = useAnimatedStyle(() => ({width: `${shown.get() * 100}%`}))
  return (
    <View
      accessibilityRole="progressbar"
      accessibilityValue={{min: 0, max: 100, now: Math.round(part * 100)}}
      style={[styles.track, {backgroundColor: line}]}
    >
      <Animated.View style={[styles.bar, atStart(0), {backgroundColor: accent}, filled]} />
    </View>
  )
}

/** A stage of a list. */
export function StepLine({label, state}: {label: string; state: 'done' | 'now' | 'next'}) {
  const {t} = useLingui()
  const {ink, muted, line, accent, tone} = useSheetTones()
  const {listed, row} = useReading()
  const said = {done: t`Done`, now: t`Now`, next: t`To come`}[state]
  return (
    <View accessible accessibilityLabel={listed([label, said])} style={[styles.step, row]}>
      <View style={styles.mark}>
        {state === 'done' && <Check size="sm" fill={tone('positive')} />}
        {state === 'now' && <Pulse color={accent} />}
        {state === 'next' && <View style={[styles.dot, {backgroundColor: line}]} />}
      </View>
      <Text
        numberOfLines={2}
        style={[
          a.flex_1,
          a.text_md,
          a.leading_snug,
          {color: state === 'next' ? muted : ink},
          state === 'now' && a.font_semi_bold,
        ]}
      >
        {label}
      </Text>
    </View>
  )
}

interface HeldProps {
  testID: string
  label: string
  hint: string
  onDrop: () => void
}

/** A value that holds until it is dropped. */
export function HeldChip({testID, label, hint, onDrop}: HeldProps) {
  const {accent, ink} = useSheetTones()
  const {row, selfStart} = useReading()
  const press = useIslandPress()
  return (
    <Pressable
      testID={testID}
      accessibilityRole="button"
      accessibilityLabel={label}
      accessibilityHint={hint}
      hitSlop={6}
      {...press(onDrop)}
      style={({pressed}) => [
        styles.chip,
        row,
        selfStart,
        {backgroundColor: transparentifyColor(accent, 0.14)},
        pressed && PRESSED,
      ]}
    >
      <Text
        emoji
        numberOfLines={1}
        style={[a.flex_shrink, a.text_sm, a.font_semi_bold, {color: ink}]}
      >
        {label}
      </Text>
      <Cross size="xs" fill={ink} />
    </Pressable>
  )
}

/** A kitchen's sign, or its first letter. */
export function Logo({uri, name, size = 52}: {uri: string | null; name: string; size?: number}) {
  const {accent} = useSheetTones()
  const box = {width: size, height: size, borderRadius: 14}
  if (uri) {
    return (
      <Image
        accessibilityIgnoresInvertColors
        source={uri}
        contentFit="cover"
        cachePolicy="memory-disk"
        style={box}
      />
    )
  }
  return (
    <View style={[a.align_center, a.justify_center, box]}>
      <Fill color={transparentifyColor(accent, 0.16)} radius={14} />
      <Text style={[a.text_xl, a.font_bold, {color: accent}]}>{initialOf(name, '')}</Text>
    </View>
  )
}

interface WhereProps {
  here: EatSpot | null
  locating: LocateStatus
  onRelocate: () => void
}

/** Where one looks for food. A press changes it. */
export function WhereLine({here, locating, onRelocate}: WhereProps) {
  const {t} = useLingui()
  const {ink, accent, muted} = useSheetTones()
  const {row} = useReading()
  const press = useIslandPress()
  const isLooking = locating === 'looking' && !here
  const place = here?.text
  const words = isLooking
    ? t`Finding out where you are…`
    : !here
      ? t`Where are you?`
      : !place
        ? t`Where you are now`
        : here.isTown
          ? t`Near ${place}`
          : place
  return (
    <Pressable
      testID="hubEatWhere"
      accessibilityRole="button"
      accessibilityLabel={words}
      accessibilityHint={t`Chooses another place`}
      {...press(onRelocate)}
      style={({pressed}) => [styles.where, row, pressed && PRESSED]}
    >
      {isLooking ? <Pulse color={accent} /> : <Pin size="sm" fill={accent} />}
      <Text
        emoji
        numberOfLines={1}
        style={[a.flex_shrink, a.text_md, a.font_semi_bold, {color: ink}]}
      >
        {words}
      </Text>
      <Down size="xs" fill={muted} />
    </Pressable>
  )
}

/** Stands over the island's field while the page scrolls under it. */
export function FootAction({bottom, children}: {bottom: number; children: ReactNode}) {
  const {ground} = SHEET_INKS[useTheme().name].plain
  const keepsFoot = useIslandFoot()
  return (
    <Animated.View pointerEvents="box-none" style={[styles.foot, {bottom}, keepsFoot]}>
      <LinearGradient
        colors={[transparentifyColor(ground, 0), ground]}
        style={[styles.fade, a.pointer_events_none]}
      />
      <View style={[styles.ground, a.pointer_events_none, {backgroundColor: ground}]} />
      {children}
    </Animated.View>
  )
}
// Below it the field's own ground fades in.
const FOOT = {above: 16, below: 22}
/** What stands above the button begins where the page below has faded out. */
const FADE = 30
export const FOOT_ROOM = FIELD_H + FOOT.above + FOOT.below

const styles = StyleSheet.create({
  dot: {width: 8, height: 8, borderRadius: 4},
  track: {height: 6, borderRadius: 3, overflow: 'hidden'},
  bar: {position: 'absolute', top: 0, bottom: 0, borderRadius: 3},
  step: {minHeight: 40, alignItems: 'center', gap: 12},
  mark: {width: 20, alignItems: 'center', justifyContent: 'center'},
  chip: {
    minHeight: 38,
    maxWidth: '100%',
    alignItems: 'center',
    gap: 8,
    paddingHorizontal: 14,
    borderRadius: 10,
  },
  where: {minHeight: 44, alignItems: 'center', gap: 8},
  fade: {position: 'absolute', top: 0, left: 0, right: 0, height: FADE},
  ground: {position: 'absolute', top: FADE, bottom: 0, left: 0, right: 0},
  foot: {
    position: 'absolute',
    left: 0,
    right: 0,
    paddingHorizontal: 16,
    paddingTop: FOOT.above,
    paddingBottom: FOOT.below,
  },
})
