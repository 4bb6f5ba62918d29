/*
 * Draws the round doors of the top row, and the two rules that fold into a chevron on one of them.
 * A door lays its icon down twice, in the theme's ink and in white, and fades between them by two
 * opacities that follow the pager. These come in with the position, so that several doors can
 * share one pair of animated styles. The fold is likewise made outside the icon and handed to it
 * as two styles, one for each rule.
 */
import {type ReactNode, useEffect} from 'react'
import {type ColorValue, StyleSheet, View} from 'react-native'
import Animated, {
  Easing,
  type SharedValue,
  useAnimatedStyle,
  useSharedValue,
  withDelay,
  withTiming,
} from 'react-native-reanimated'
import {useReading} from '@/components/kit/reading'
import {PressableScale} from '@/components/Link/Press'
import {atoms as a, themes, useTheme} from '@/components/theme'
import {useA11y} from '@/state/device/a11y'
import {useIsPagerFollowed} from '@/state/home/home-rooms/pager'
import {TOP_DOOR} from '@/state/stories/stories-flight/tray-metrics'
import {doorInks, RULE_MEET, RULE_W, ruleFold} from './motion'

/** Where Home's pager stands, the index of its Watch room there, and the look of the doors by both. */
export interface Position extends ReturnType<typeof useDoorInk> {
  at: SharedValue<number>
  watchIdx: number
}

/** The opacity of the doors' icons in the theme's ink, and of the same icons in white. */
export function useDoorInk(at: SharedValue<number>, watchIdx: number) {
  return {
    themed: useAnimatedStyle(() => ({opacity: doorInks(at.get(), watchIdx).themed})),
    white: useAnimatedStyle(() => ({opacity: doorInks(at.get(), watchIdx).white})),
  }
}

interface Props {
  position: Position
  label: string
  hint?: string
  testID?: string
  onPress: () => void
  /**
   * Called once for each ink, so the results have to match in all but their colour, or the two
   * would not cover each other as they fade.
   */
  icon: (color: ColorValue) => ReactNode
}

/** A round door at an end of the top row. */
export function Door({position, label, hint, testID, onPress, icon}: Props) {
  const {atoms} = useTheme()
  const {themed, white} = position
  // When the pager is not followed, one icon in the theme's ink is enough, and the shared
  // opacities go unused.
  const isFollowed = useIsPagerFollowed()
  return (
    <PressableScale
      targetScale={0.9}
      role="button"
      accessibilityLabel={label}
      accessibilityHint={hint}
      testID={testID}
      onPress={onPress}
      style={styles.door}
    >
      {isFollowed ? (
        <>
          <Animated.View style={[styles.icon, themed]}>{icon(atoms.text.color)}</Animated.View>
          <Animated.View style={[styles.icon, white]}>
            {icon(themes.dark.atoms.text.color)}
          </Animated.View>
        </>
      ) : (
        <View style={styles.icon}>{icon(atoms.text.color)}</View>
      )}
    </PressableScale>
  )
}

/** From two rules to a chevron that points back. */
export function FoldingRules({fold, color}: {fold: Fold; color: ColorValue}) {
  const {mirror} = useReading()
  const backgroundColor = color
  return (
    <View style={[styles.rules, mirror]}>
      <Animated.View style={[styles.rule, styles.upper, {backgroundColor}, fold.upper]} />
      <Animated.View style={[styles.rule, styles.lower, {backgroundColor}, fold.lower]} />
    </View>
  )
}

type Fold = ReturnType<typeof useFoldOnce>

/** Home has just opened: its door folds into the way back. */
export function useFoldOnce() {
  const {reduceMotionEnabled} = useA11y()
  // With reduced motion the rules start out folded, and the animation below runs from 1 to 1
  // without a visible change. Otherwise they rest for 180 ms and fold for 320 ms, so the chevron
  // stands after half a second.
  const fold = useSharedValue(reduceMotionEnabled ? 1 : 0)
  useEffect(() => {
    fold.set(withDelay(180, withTiming(1, {duration: 320, easing: Easing.out(Easing.cubic)})))
  }, [fold])
  return {
    upper: useAnimatedStyle(() => ruleTransform(fold.get(), 1)),
    lower: useAnimatedStyle(() => ruleTransform(fold.get(), -1)),
  }
}

/**
 * Runs inside animated styles on the UI thread, hence the directive. `side` is 1 for the upper
 * rule and -1 for the lower. The order of the transforms matters: with the moves listed first,
 * they follow the unturned axes, while the scale shortens the rule along its own length.
 */
function ruleTransform(fold: number, side: 1 | -1) {
  'worklet'
  const {dx, dy, degrees, scale} = ruleFold(fold, side)
  const rotate = `${degrees}deg`
  return {transform: [{translateX: dx}, {translateY: dy}, {rotate}, {scaleX: scale}]}
}

const RULE_H = 1.8
const RULES_H = 20
/**
 * The top at which a rule is centred in its box: (20 - 1.8) / 2 = 9.1. The two rules lie
 * `RULE_MEET` above and below it.
 */
const RULES_TOP = (RULES_H - RULE_H) / 2
const styles = StyleSheet.create({
  door: {width: TOP_DOOR, height: TOP_DOOR, borderRadius: TOP_DOOR / 2},
  icon: {...a.absolute, ...a.inset_0, alignItems: 'center', justifyContent: 'center'},
  rules: {width: RULE_W, height: RULES_H},
  rule: {position: 'absolute', left: 0, width: RULE_W, height: RULE_H, borderRadius: RULE_H / 2},
  upper: {top: RULES_TOP - RULE_MEET},
  lower: {top: RULES_TOP + RULE_MEET},
})
