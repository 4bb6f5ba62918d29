import {useLingui} from '@lingui/react/macro'
import {type ReactNode, useEffect, useRef} from 'react'
import {StyleSheet} from 'react-native'
import Animated, {
  useAnimatedStyle,
  useSharedValue,
  withRepeat,
  withSequence,
  withSpring,
  withTiming,
} from 'react-native-reanimated'
import {SMALL_SPRING} from '@/components/kit/springs'
import {Press} from '@/components/Link/Press'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import {useA11y} from '@/state/device/a11y'
import {cap, FONT, V} from './look'

/** Grows for a moment with each point. */
export function Score({value, text}: {value: number; text: string}) {
  const {reduceMotionEnabled} = useA11y()
  const scale = useSharedValue(1)
  useEffect(() => {
    if (reduceMotionEnabled || value === 0) return
    scale.set(
      withSequence(
        withTiming(1.12, {duration: 70}),
        withSpring(1, {...SMALL_SPRING, damping: 13, stiffness: 320}),
      ),
    )
  }, [value, reduceMotionEnabled, scale])
  const look = useAnimatedStyle(() => ({transform: [{scale: scale.get()}]}))
  return (
    <Animated.View style={look}>
      <Text
        testID="drellinScore"
        allowFontScaling={false}
        numberOfLines={1}
        adjustsFontSizeToFit
        style={[styles.score, a.tabular]}
      >
        {text}
      </Text>
    </Animated.View>
  )
}

/** The multiplier, in the colour of its tier. */
export function Chip({multiplier: value, tier}: {multiplier: number; tier: number}) {
  const {t, i18n} = useLingui()
  const {reduceMotionEnabled} = useA11y()
  const before = useRef(value)
  const scale = useSharedValue(1)
  const side = useSharedValue(0)
  useEffect(() => {
    const rise = value - before.current
    before.current = value
    if (!rise || reduceMotionEnabled) return
    if (rise > 0) {
      scale.set(
        withSequence(
          withTiming(1.22, {duration: 80}),
          withSpring(1, {...SMALL_SPRING, damping: 10, stiffness: 300}),
        ),
      )
    } else {
      const [first, ...others] = [
        withTiming(-7, {duration: 40}),
        withTiming(7, {duration: 60}),
        withTiming(-4, {duration: 50}),
        withTiming(0, {duration: 50}),
      ]
      side.set(withSequence(first, ...others))
    }
  }, [value, reduceMotionEnabled, scale, side])
  const look = useAnimatedStyle(() => ({
    transform: [{translateX: side.get()}, {scale: scale.get()}],
  }))
  const multiplier = i18n.number(value)
  return (
    <Animated.View
      style={[styles.chip, {backgroundColor: V.tier[Math.min(4, Math.max(0, tier))]}, look]}
    >
      <Text
        testID="drellinChip"
        allowFontScaling={false}
        style={[styles.chipWord, a.tabular]}
      >{t`×${multiplier}`}</Text>
    </Animated.View>
  )
}

/** Breathes, to say what can be done. A tap on it is one on the game. */
export function Pulse({children}: {children: ReactNode}) {
  const {reduceMotionEnabled} = useA11y()
  const opacity = useSharedValue(1)
  useEffect(() => {
    if (reduceMotionEnabled) return
    opacity.set(
      withRepeat(
        withSequence(withTiming(0.45, {duration: 900}), withTiming(1, {duration: 900})),
        -1,
      ),
    )
  }, [reduceMotionEnabled, opacity])
  const look = useAnimatedStyle(() => ({opacity: opacity.get()}))
  return (
    <Animated.View pointerEvents="none" style={look}>
      {children}
    </Animated.View>
  )
}

interface PillProps {
  testID?: string
  on: boolean
  label: string
  hint: string
  tint?: string
  onPress: () => void
  onPressIn?: () => void
}

export const Pill = ({testID, on, label, hint, tint, onPress, onPressIn}: PillProps) => (
  <Press
    testID={testID}
    sink={0.94}
    role="button"
    aria-selected={on}
    accessibilityLabel={label}
    accessibilityHint={hint}
    onPress={onPress}
    onPressIn={onPressIn}
    style={[styles.pill, on && styles.on, on && !!tint && {borderColor: tint}]}
  >
    <Text
      numberOfLines={1}
      maxFontSizeMultiplier={1.4}
      style={[styles.pillWord, on && {color: tint ?? V.text}]}
    >
      {label}
    </Text>
  </Press>
)

const PILL = 40
const CHIP = 36

const styles = StyleSheet.create({
  score: {
    color: V.text,
    fontSize: FONT.score,
    lineHeight: 72,
    fontWeight: '900',
    textAlign: 'center',
    textShadowColor: V.shadow,
    textShadowRadius: 14,
  },
  chip: {
    minWidth: 60,
    height: CHIP,
    borderRadius: cap(CHIP),
    paddingHorizontal: 14,
    alignItems: 'center',
    justifyContent: 'center',
  },
  chipWord: {color: V.goldInk, fontSize: FONT.chip, lineHeight: 26, fontWeight: '900'},
  pill: {
    minHeight: PILL,
    borderRadius: cap(PILL),
    paddingHorizontal: 16,
    borderWidth: 1,
    justifyContent: 'center',
    backgroundColor: V.glass,
    borderColor: V.glassLine,
  },
  on: {backgroundColor: 'rgba(255,255,255,0.16)', borderColor: V.textSoft},
  pillWord: {color: V.textQuiet, fontSize: FONT.small, fontWeight: '700'},
})
