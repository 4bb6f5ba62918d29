/*
 * Plays one emote at a point of its parent: the mark rises and fades while a ring behind it plays
 * its own pose. A single clock runs from 0 to BURST_MS after the mount, and burstPose turns it
 * into both poses. The clock does not depend on the props, so a changed count or id is redrawn in
 * the running burst without starting it over. When the burst is taken away is up to the parent.
 */
import type {ReactNode} from 'react'
import {useEffect} from 'react'
import {StyleSheet, View} from 'react-native'
import Animated, {
  Easing,
  ReduceMotion,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import {BURST_MS} from '@/lib/voz/bursts/live'
import {burstPose} from '@/lib/voz/bursts/pose'
import {S, SFONT, scap} from '@/lib/voz/look/look'
import {useA11y} from '@/state/device/a11y'
import {EmoteMark} from './EmoteMark'

/**
 * A single emote carries no number; from the second on the count stands at the lower right,
 * opposite the badge.
 */
const COUNTS_FROM = 2
/**
 * Also sets the corner radius of the count's pill, so both follow one value.
 */
const COUNT_H = 20

interface Props {
  id: string
  count: number
  size: number
  /** The middle. */
  x: number
  y: number
  label?: string
  /** Stands small at the lower left: whose it is. */
  badge?: ReactNode
}

/** An emote that pops up, stays for a moment and drifts away. A new key is a new one. */
export function Burst({id, count, size, x, y, label, badge}: Props) {
  const {reduceMotionEnabled: still} = useA11y()
  const age = useSharedValue(0)
  useEffect(() => {
    // Less motion is another pose, and takes as long.
    const reduceMotion = ReduceMotion.Never
    // Linear from 0 to BURST_MS in as many milliseconds, so age is the time passed, as burstPose
    // takes it.
    age.set(withTiming(BURST_MS, {duration: BURST_MS, easing: Easing.linear, reduceMotion}))
  }, [age])
  const body = useAnimatedStyle(() => {
    const {scale, opacity, rise} = burstPose(age.get(), still)
    // A positive rise moves up, hence the minus. The shift stands before the scale, so the scale
    // does not shrink or stretch the way travelled.
    return {opacity, transform: [{translateY: -rise}, {scale}]}
  })
  // The ring is a sibling of the body and not its child, so it stays at the starting point while
  // the emote drifts off.
  const ring = useAnimatedStyle(() => {
    const {scale, opacity} = burstPose(age.get(), still).ring
    return {opacity, transform: [{scale}]}
  })
  // Turns the middle into a corner: x 100, y 80 and size 60 give left 70 and top 50.
  const box = {left: x - size / 2, top: y - size / 2, width: size, height: size}
  return (
    <View
      testID={`sigBurst-${id}`}
      accessible
      accessibilityLabel={label}
      accessibilityLiveRegion="polite"
      style={[styles.burst, box]}
    >
      <Animated.View style={[styles.ring, {borderRadius: scap(size)}, ring]} />
      <Animated.View style={[styles.body, body]}>
        <EmoteMark id={id} size={size} />
        {badge && <View style={styles.badge}>{badge}</View>}
        {count >= COUNTS_FROM && (
          <View style={styles.count}>
            <Text allowFontScaling={false} style={[styles.number, a.tabular]}>
              {count}
            </Text>
          </View>
        )}
      </Animated.View>
    </View>
  )
}

const styles = StyleSheet.create({
  burst: {position: 'absolute', pointerEvents: 'none', zIndex: 3},
  ring: {
    ...StyleSheet.absoluteFill,
    borderWidth: 2,
    borderColor: S.gold,
    backgroundColor: 'rgba(232, 192, 113, 0.10)',
  },
  body: {...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center'},
  badge: {position: 'absolute', left: -2, bottom: -2},
  count: {
    position: 'absolute',
    right: -2,
    bottom: -2,
    minWidth: 24,
    height: COUNT_H,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 5,
    borderRadius: scap(COUNT_H),
    borderWidth: StyleSheet.hairlineWidth,
    borderColor: S.gold,
    backgroundColor: S.glassDeep,
  },
  number: {color: S.goldBright, fontSize: SFONT.small, lineHeight: 16, fontWeight: '900'},
})
