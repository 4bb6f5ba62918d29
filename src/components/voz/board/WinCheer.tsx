/*
 * Shows a name over the board for CHEER_MS and fades it out again. One shared clock, age, starts
 * on mount and counts milliseconds. Both animated styles read it through namePose, so the band and
 * the glow behind it stay in step. cheerMiddle places them from the stage and, if given, the
 * match. Nothing here unmounts the cheer or restarts it: it ends fully transparent, and a second
 * cheer needs a new mount.
 */
import {Image} from 'expo-image'
import {useEffect} from 'react'
import {StyleSheet, View} from 'react-native'
import Animated, {
  Easing,
  ReduceMotion,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated'
import {useRow} from '@/components/kit/row'
import {Text} from '@/components/Text/Text'
import type {SigState} from '@/lib/voz/engine/types'
import {S, SFONT, scap} from '@/lib/voz/look/look'
import type {SigStage} from '@/lib/voz/stage/types'
import {useA11y} from '@/state/device/a11y'
import {trophyArt} from '../art'
import {CHEER_BAND_H, CHEER_MS, CHEER_WIDTH, cheerMiddle, namePose} from './cheer'

interface Props {
  stage: SigStage
  name: string
  /** The match that was won: its winners stay in sight. */
  state?: SigState
}

/** The winner's name over the board, once. */
export function WinCheer({stage, name, state}: Props) {
  const {reduceMotionEnabled} = useA11y()
  const direction = useRow()
  const age = useSharedValue(0)
  useEffect(() => {
    const duration = CHEER_MS
    const easing = Easing.linear
    // Value and duration are both CHEER_MS and the easing is linear, so age equals the
    // milliseconds passed, which is the unit of namePose's keyframes. Without ReduceMotion.Never,
    // a device set to less motion would jump to the end, where the opacity is 0, and the name
    // would not be seen.
    age.set(withTiming(CHEER_MS, {duration, easing, reduceMotion: ReduceMotion.Never}))
  }, [age])
  const band = useAnimatedStyle(() => {
    // At age 70 the opacity is 0.5. At 2440, halfway through the last 320 ms, it is 0.5 again,
    // with a lift of -7.
    const {opacity, lift, scale} = namePose(age.get())
    // With little motion it only comes and goes.
    return {opacity, transform: reduceMotionEnabled ? [] : [{translateY: lift}, {scale}]}
  })
  const glow = useAnimatedStyle(() => {
    const {glow, glowScale} = namePose(age.get())
    return {opacity: glow, transform: [{scale: reduceMotionEnabled ? 1 : glowScale}]}
  })
  return (
    <View
      testID="sigWinCheer"
      style={[styles.lane, {top: cheerMiddle(stage, state) - CHEER_BAND_H / 2}]}
    >
      <Animated.View style={[styles.glow, glow]}>
        {GLOWS.map(([width, height]) => (
          <View key={width} style={[styles.light, {width, height, borderRadius: scap(height)}]} />
        ))}
      </Animated.View>
      <Animated.View style={[styles.band, direction, {maxWidth: stage.w * CHEER_WIDTH}, band]}>
        <View style={styles.disc}>
          <Image source={trophyArt} contentFit="contain" style={styles.cup} />
        </View>
        <Text
          allowFontScaling={false}
          adjustsFontSizeToFit
          minimumFontScale={0.5}
          numberOfLines={1}
          accessibilityLiveRegion="polite"
          style={styles.name}
        >
          {name}
        </Text>
      </Animated.View>
    </View>
  )
}

/**
 * Widths and heights of the stacked lights, widest first. Each has an opacity of 0.16, so where
 * all three overlap they add up to about 0.41 and the glow fades outwards in steps. The width is
 * also the React key and must stay unique.
 */
const GLOWS = [
  [300, 150],
  [216, 108],
  [138, 72],
]

/**
 * The glow's box has the size of the largest light, and its top of 32 - 75 = -43 puts its centre
 * on that of a band of the least height. Change these together. The lane spans the full width, so
 * it must let touches through to the board.
 */
const styles = StyleSheet.create({
  lane: {position: 'absolute', left: 0, right: 0, alignItems: 'center', pointerEvents: 'none'},
  glow: {
    position: 'absolute',
    top: CHEER_BAND_H / 2 - 75,
    width: 300,
    height: 150,
    alignItems: 'center',
    justifyContent: 'center',
  },
  light: {position: 'absolute', backgroundColor: S.goldBright, opacity: 0.16},
  band: {
    alignItems: 'center',
    justifyContent: 'center',
    gap: 12,
    minHeight: CHEER_BAND_H,
    paddingVertical: 10,
    paddingHorizontal: 22,
    borderRadius: scap(CHEER_BAND_H),
    borderWidth: 2,
    borderColor: S.gold,
    backgroundColor: 'rgba(42, 26, 16, 0.92)',
    boxShadow: '0 4px 12px rgba(27, 21, 18, 0.5)',
  },
  disc: {
    width: 44,
    height: 44,
    borderRadius: scap(44),
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: S.sandHigh,
  },
  cup: {width: 36, height: 36},
  name: {flexShrink: 1, color: S.text, fontSize: SFONT.display, lineHeight: 42, fontWeight: '900'},
})
