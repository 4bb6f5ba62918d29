/*
 * Small building blocks for one page of the hub: progress signs, notes, buttons, chips, choice
 * rows and a footer. They hold no choices of their own; what is selected or chosen comes in as
 * props and each press goes out through a callback. Colours come from the sheet tones, row
 * direction and alignment from useReading, and press handling from useIslandPress, so a new piece
 * should take them from there too. The only state kept here is the shared values that animate
 * Pulse and Progress.
 */
import {useLingui} from '@lingui/react/macro'
import {Image} from 'expo-image'
import {LinearGradient} from 'expo-linear-gradient'
import {type ReactNode, useEffect} from 'react'
import {Pressable, StyleSheet, View} from 'react-native'
import Animated, {
  Easing,
  FadeIn,
  FadeOut,
  useAnimatedStyle,
  useSharedValue,
  withRepeat,
  withTiming,
} from 'react-native-reanimated'
import {useHaptics} from '@/components/controls/useHaptics'
import {Check_Stroke2_Corner0_Rounded as Check} from '@/components/icons/Check'
import {ChevronBottom_Stroke2_Corner0_Rounded as Down} from '@/components/icons/ChevronBottom'
import {PinLocation_Stroke2_Corner0_Rounded as Pin} from '@/components/icons/PinLocation'
import {TimesLarge_Stroke2_Corner0_Rounded as Cross} from '@/components/icons/TimesLarge'
import type {IconComponent} from '@/components/icons/template'
import {useIslandFoot} from '@/components/island/grow'
import {FIELD_H} from '@/components/island/measures'
import {useIslandPress} from '@/components/island/press'
import {useReading} from '@/components/kit/reading'
import {SHEET_INKS} from '@/components/MirvakSheet/ink'
import {useSheetTones} from '@/components/sheet-tiles/tones'
import {DraggableScrollView} from '@/components/sideways/DraggableScrollView'
import {Text} from '@/components/Text/Text'
import {ACCENT_RAMP, atoms as a, transparentifyColor, useTheme} from '@/components/theme'
import {useA11y} from '@/state/device/a11y'
import type {EatSpot} from '@/state/eat/eat'
import type {LocateStatus} from '@/state/places/here'

// What every step of the eat page is drawn with.

const PRESSED = {opacity: 0.6}

/** A background that lets touches through. */
export const Fill = ({color, radius}: {color: string; radius: number}) => (
  <View
    style={[
      ...[a.absolute, a.inset_0, a.pointer_events_none],
      {backgroundColor: color, borderRadius: radius},
    ]}
  />
)

/** A dot that breathes while something goes on. */
export function Pulse({color}: {color: string}) {
  const {reduceMotionEnabled} = useA11y()
  // With reduced motion it starts and rests at 1, which draws a still dot at full opacity and
  // scale 1.1.
  const breath = useSharedValue(reduceMotionEnabled ? 1 : 0)
  useEffect(() => {
    if (reduceMotionEnabled) return
    const easing = Easing.inOut(Easing.quad)
    // Repeats without end and turns round each time, so one full breath takes 1800 ms and never
    // jumps from 1 to 0.
    breath.set(withRepeat(withTiming(1, {duration: 900, easing}), -1, true))
  }, [breath, reduceMotionEnabled])
  // A breath of 0 gives opacity 0.35 and scale 0.8, a breath of 0.5 gives 0.675 and 0.95, and 1
  // gives 1 and 1.1.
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
  // Kept between 0 and 1: 3 of 4 gives 0.75, 5 of 4 gives 1, and a total of 0 gives an empty bar
  // instead of a division by zero.
  const part = total > 0 ? Math.min(1, Math.max(0, done / total)) : 0
  // Starts at the current part, so the first drawing shows it at once and only later changes grow
  // over 700 ms. The accessibility value uses part itself and does not wait for the animation.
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
  const {row} = useReading()
  // The mark has no words, so the state is spoken after the label, as in "Label, Done". A new
  // state needs an entry here as well as a mark below.
  const said = {done: t`Done`, now: t`Now`, next: t`To come`}[state]
  return (
    <View accessible accessibilityLabel={`${label}, ${said}`} style={[styles.step, row]}>
      <View style={styles.mark}>
        {state === 'done' && <Check size="sm" fill={tone('positive')} />}
        {state === 'now' && <Pulse color={accent} />}
        {state === 'next' && <View style={[styles.dot, {backgroundColor: line}]} />}
      </View>
      <Text
        numberOfLines={2}
        style={[
          ...[a.flex_1, a.text_md, a.leading_snug, {color: state === 'next' ? muted : ink}],
          state === 'now' && a.font_semi_bold,
        ]}
      >
        {label}
      </Text>
    </View>
  )
}

/** Something is being found out. */
export function Looking({text}: {text: string}) {
  const {accent, muted} = useSheetTones()
  const {row} = useReading()
  return (
    <Animated.View
      entering={FadeIn.duration(160)}
      exiting={FadeOut.duration(160)}
      accessibilityLiveRegion="polite"
      style={[row, a.align_center, a.gap_md, a.py_md]}
    >
      <Pulse color={accent} />
      <Text style={[a.flex_1, a.text_md, a.leading_snug, {color: muted}]}>{text}</Text>
    </Animated.View>
  )
}

interface ActionProps {
  testID: string
  label: string
  hint: string
  onPress: () => void
}

/**
 * The action comes without a testID because Note sets a fixed one on its button.
 */
interface NoteProps {
  text: string
  action?: Omit<ActionProps, 'testID'>
}

/** A word about how things stand, and what can be done about it. */
export function Note({text, action}: NoteProps) {
  const {muted} = useSheetTones()
  const {alignStart} = useReading()
  return (
    <View accessibilityLiveRegion="polite" style={[a.gap_xs, a.py_md, alignStart]}>
      <Text style={[a.text_md, a.leading_snug, {color: muted}]}>{text}</Text>
      {action && <Quiet testID="hubEatNoteAction" {...action} />}
    </View>
  )
}

/**
 * A button of text alone, with an icon before it if one is given. The prop is renamed to a capital
 * letter because JSX takes a lower-case tag for a built-in element, not for a variable.
 */
export function Quiet({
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
      testID={testID}
      accessibilityRole="button"
      accessibilityLabel={label}
      accessibilityHint={hint}
      hitSlop={4}
      {...press(onPress)}
      style={({pressed}) => [styles.quiet, row, pressed && PRESSED]}
    >
      {Icon && <Icon size="sm" fill={accent} />}
      <Text style={[a.text_md, a.font_semi_bold, {color: accent}]}>{label}</Text>
    </Pressable>
  )
}

/** A value that holds until it is dropped. */
export function HeldChip({
  testID,
  label,
  hint,
  onDrop,
}: Omit<ActionProps, 'onPress'> & {onDrop: () => void}) {
  const {accent, ink} = useSheetTones()
  const {row, selfStart} = useReading()
  // The whole chip is the button and the cross is only a sign, so a press anywhere on it calls
  // onDrop. The hint has to tell that pressing removes the value.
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
        ...[styles.chip, row, selfStart, {backgroundColor: transparentifyColor(accent, 0.14)}],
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

/** The heading of a group. */
export function PickTitle({label, flush = false}: {label: string; flush?: boolean}) {
  // The space above parts a group from the one before it; flush leaves it out where the title
  // already stands at the top.
  const {muted} = useSheetTones()
  return (
    <Text
      accessibilityRole="header"
      style={[a.text_sm, a.font_semi_bold, a.leading_snug, {color: muted}, !flush && a.pt_lg]}
    >
      {label}
    </Text>
  )
}

/**
 * The key has to be unique within its group: it tells React which chip is which and also ends the
 * chip's testID.
 */
export interface PickChip {
  key: string
  label: string
  hint: string
  selected: boolean
  disabled?: boolean
  onPress: () => void
}

interface ChipsProps {
  chips: readonly PickChip[]
  /** They stand in one line that moves sideways. */
  scrolls?: boolean
}

/** One of a few. */
export function PickChips({chips, scrolls = false}: ChipsProps) {
  const {row} = useReading()
  // React keeps key for itself and does not pass it on as a prop, so the same value goes in a
  // second time as testKey. Both layouts below share these elements.
  const all = chips.map(chip => <Chip {...chip} key={chip.key} testKey={chip.key} />)
  return scrolls ? (
    <DraggableScrollView
      accessibilityRole="radiogroup"
      current={chips.findIndex(({selected}) => selected)}
      style={styles.wide}
      contentContainerStyle={[a.gap_sm, a.px_lg]}
    >
      {all}
    </DraggableScrollView>
  ) : (
    <View accessibilityRole="radiogroup" style={[row, a.flex_wrap, a.gap_sm]}>
      {all}
    </View>
  )
}

/**
 * Draws one chip as a radio button. It does not remember being pressed: the look changes only when
 * the owner passes a new selected.
 */
function Chip(chip: Omit<PickChip, 'key'> & {testKey: string}) {
  const {testKey, label, hint, selected, disabled = false, onPress} = chip
  const {fill, ink} = useSheetTones()
  const {row} = useReading()
  const press = useIslandPress()
  const haptic = useHaptics()
  return (
    <Pressable
      testID={`hubEatChip-${testKey}`}
      role="radio"
      accessibilityLabel={label}
      accessibilityHint={hint}
      accessibilityState={{selected, disabled}}
      aria-checked={selected}
      disabled={disabled}
      hitSlop={4}
      {...press(() => {
        // Pressing the chip that is already selected gives no haptic, but onPress is still called,
        // so the owner must cope with a repeated choice.
        if (!selected) haptic('Light')
        onPress()
      })}
      style={({pressed}) => [
        ...[styles.chip, row, {backgroundColor: selected ? ACCENT_RAMP.primary_600 : fill}],
        disabled && {opacity: 0.4},
        pressed && PRESSED,
      ]}
    >
      <Text
        style={[...[a.text_sm, a.font_semi_bold, a.tabular], {color: selected ? '#FFFFFF' : ink}]}
      >
        {label}
      </Text>
    </Pressable>
  )
}

/**
 * The owner decides whether a press selects, clears or replaces; the row only reports it and draws
 * what isChosen says.
 */
interface PickRowProps {
  testID: string
  label: string
  /** What it adds, or where it lies. */
  value?: string
  /**
   * An empty string counts as absent here and for value: it is neither drawn nor spoken.
   */
  sub?: string
  isChosen: boolean
  /** Another one of the group takes its place. */
  isOneOf: boolean
  isBusy?: boolean
  disabled?: boolean
  onPress: () => void
}

/** A row to choose: round where one of the group holds, else a box. */
export function PickRow(props: PickRowProps) {
  // The spoken label joins label, sub and value and skips what is empty, so a label "Olives" with
  // the value "5" and no sub is read as "Olives, 5".
  const {testID, label, value, sub, isChosen, isOneOf, disabled = false, onPress} = props
  const {t} = useLingui()
  const {ink, muted, accent} = useSheetTones()
  const {row} = useReading()
  const press = useIslandPress()
  const haptic = useHaptics()
  return (
    <Pressable
      testID={testID}
      role={isOneOf ? 'radio' : 'checkbox'}
      accessibilityLabel={[label, sub, value].filter(Boolean).join(', ')}
      accessibilityHint={isOneOf ? t`Takes this one` : t`Takes it, or leaves it`}
      accessibilityState={{checked: isChosen, disabled}}
      aria-checked={isChosen}
      disabled={disabled}
      {...press(() => {
        // Unlike in Chip, the haptic comes with every press, since pressing a chosen checkbox can
        // change it too.
        haptic('Light')
        onPress()
      })}
      style={({pressed}) => [styles.pick, row, (pressed || disabled) && PRESSED]}
    >
      <View
        style={[
          ...[styles.box, isOneOf && styles.round, {borderColor: isChosen ? accent : muted}],
          isChosen && {backgroundColor: accent},
        ]}
      >
        {isChosen && <Check size={14} fill="#FFFFFF" />}
      </View>
      <View style={a.flex_1}>
        <Text emoji numberOfLines={2} style={[a.text_md, a.leading_snug, {color: ink}]}>
          {label}
        </Text>
        {!!sub && (
          <Text emoji numberOfLines={2} style={[a.text_sm, a.leading_snug, {color: muted}]}>
            {sub}
          </Text>
        )}
      </View>
      {!!value && <Text style={[a.text_md, a.tabular, {color: muted}]}>{value}</Text>}
    </Pressable>
  )
}

/** A kitchen's sign, or its first letter. */
export function Logo({uri, name, size = 52}: {uri: string | null; name: string; size?: number}) {
  const {accent} = useSheetTones()
  // Shared by the picture and the letter, so a list keeps its alignment whichever of the two is
  // shown. The radius stays at 14 for every size.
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
  // Destructuring a string takes a whole code point, so an emoji outside the basic range is not
  // cut in half. A name of nothing but spaces gives an empty letter, and only the tinted box is
  // drawn.
  const [letter = ''] = name.trim()
  return (
    <View style={[a.align_center, a.justify_center, box]}>
      <Fill color={transparentifyColor(accent, 0.16)} radius={14} />
      <Text style={[a.text_xl, a.font_bold, {color: accent}]}>{letter.toLocaleUpperCase()}</Text>
    </View>
  )
}

/**
 * here is null as long as no place is known; locating tells how the search stands and is looked at
 * only for the looking state.
 */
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
  // A place that is already known stays in sight during a new search; the pulse and the searching
  // words appear only when there is none.
  const isLooking = locating === 'looking' && !here
  const place = here?.text
  // The order of the tests counts: here has to be known before its text is read. A spot without
  // text is called the current place, a town gets "Near", and other text stands as it is.
  const words = isLooking
    ? t`Finding where you are…`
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
  // The gradient begins with this same ground at zero opacity, so only the opacity changes on the
  // way. It is solid from 35% of the height down, which hides the page scrolling behind the
  // button.
  const {ground} = SHEET_INKS[useTheme().name].plain
  const keepsFoot = useIslandFoot()
  return (
    <Animated.View style={[styles.foot, {bottom}, keepsFoot]}>
      <LinearGradient
        colors={[transparentifyColor(ground, 0), ground]}
        locations={[0, 0.35]}
        style={[a.absolute, a.inset_0, a.pointer_events_none]}
      />
      {children}
    </Animated.View>
  )
}
// Below it the field's own ground fades in.
const FOOT = {above: 16, below: 22}
/**
 * The height of a foot whose child is as tall as the field: FIELD_H + 16 + 22, so FIELD_H + 38.
 * The foot's paddings use the same two numbers, so changing FOOT keeps both in step.
 */
export const FOOT_ROOM = FIELD_H + FOOT.above + FOOT.below

/**
 * Some sizes depend on each other: round is half of the box's 22, which makes a circle, and foot
 * uses box-none so that touches beside its children reach the page.
 */
const styles = StyleSheet.create({
  dot: {width: 8, height: 8, borderRadius: 4},
  track: {height: 6, borderRadius: 3, overflow: 'hidden'},
  bar: {position: 'absolute', top: 0, bottom: 0, borderRadius: 3},
  step: {minHeight: 40, alignItems: 'center', gap: 12},
  mark: {width: 20, alignItems: 'center', justifyContent: 'center'},
  quiet: {minHeight: 40, alignItems: 'center', gap: 8},
  chip: {
    ...{minHeight: 38, maxWidth: '100%', alignItems: 'center', gap: 8},
    ...{paddingHorizontal: 14, borderRadius: 10},
  },
  pick: {minHeight: 48, alignItems: 'center', gap: 12, paddingVertical: 6},
  box: {
    ...{width: 22, height: 22, borderRadius: 6, borderWidth: 1.5},
    ...{alignItems: 'center', justifyContent: 'center'},
  },
  round: {borderRadius: 11},
  // To the page's own edges.
  wide: {marginHorizontal: -16},
  where: {minHeight: 44, alignItems: 'center', gap: 8},
  foot: {
    ...{position: 'absolute', left: 0, right: 0, paddingHorizontal: 16, pointerEvents: 'box-none'},
    ...{paddingTop: FOOT.above, paddingBottom: FOOT.below},
  },
})
