/*
 * Draws small looping effects: steam, stars, fire, glows and drifting dust. A shared value is
 * driven by an effect hook, which cancels the loop on cleanup, and an animated style turns that
 * value into opacity and transforms without a React render for each frame. When useIsStill holds,
 * the value rests at a fixed number, or, for the dust, nothing is drawn. The views are absolute
 * and take no touches, so coordinates are those of the parent.
 */
import {type ReactNode, useEffect, useId} from 'react'
import {StyleSheet, View, type ViewStyle} from 'react-native'
import Animated, {
  type AnimatedStyle,
  cancelAnimation,
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withDelay,
  withRepeat,
  withSequence,
  withTiming,
} from 'react-native-reanimated'
import Svg, {Circle, Defs, Path, RadialGradient, Stop} from 'react-native-svg'
import {scap} from '@/lib/voz/look/look'
import {NIGHT, WINK} from '@/lib/voz/look/scene-look'
import type {Box} from '@/lib/voz/stage/types'
import {useIsStill} from './useIsStill'

/** The small motions that make a still scene breathe. A point is the foot of steam and fire. */
interface Spot {
  /**
   * For Twinkle and Glow the point is the centre, and their box is twice `size` each way; for
   * Steam and Fire `size` is the full height.
   */
  x: number
  y: number
  size: number
}

const sine = Easing.inOut(Easing.sin)

/** Runs from 0 to 1 again and again, after a wait. Held still, it stays where it looks best. */
function useRise(duration: number, delay: number, easing: typeof Easing.linear, still: number) {
  const isStill = useIsStill()
  const t = useSharedValue(0)
  useEffect(() => {
    if (isStill) {
      t.set(still)
      return
    }
    // Back to the start before the wait, or a rerun would show the last loop's value until the
    // delay is over.
    t.set(0)
    // The delay wraps the repeat, so it is waited for once and not in each round. A round ends
    // with a jump from 1 to 0, which stays unseen because the users of this hook fade with sin(π *
    // t), and that is 0 at both ends.
    t.set(withDelay(delay, withRepeat(withTiming(1, {duration, easing}), -1)))
    return () => cancelAnimation(t)
  }, [isStill, duration, delay, easing, still, t])
  return t
}

/**
 * Made once for the module: the easing is a dependency of useRise's effect, and a new function on
 * each render would restart the loop.
 */
const outQuad = Easing.out(Easing.quad)
const WISP = 'M10 44C2 36 4 30 10 26S14 20 10 16S4 8 12 0'

export function Steam({x, y, size, delay = 0}: Spot & {delay?: number}) {
  const w = 0.45 * size
  // Held still at 0.4, the wisp has an opacity of 0.8 * sin(0.4π), about 0.76, and stands 0.28 of
  // its size above its foot.
  const t = useRise(3200, delay, outQuad, 0.4)
  const style = useAnimatedStyle(() => {
    const now = t.get()
    return {
      opacity: 0.8 * Math.sin(Math.PI * now),
      transform: [
        {translateY: -0.7 * size * now},
        {translateX: 0.15 * w * Math.sin(2 * Math.PI * now)},
        {scale: 0.7 + 0.5 * now},
      ],
    }
  })
  return (
    <Place box={{x: x - w / 2, y: y - size, w, h: size}} style={style}>
      <Svg width={w} height={size} viewBox="0 0 20 44" preserveAspectRatio="none">
        <Path d={WISP} fill="none" stroke={WINK.steam} strokeWidth={3} strokeLinecap="round" />
      </Svg>
    </Place>
  )
}

const STAR = 'M10 0L11.6 8.4L20 10L11.6 11.6L10 20L8.4 11.6L0 10L8.4 8.4Z'

export function Twinkle({x, y, size, delay = 0}: Spot & {delay?: number}) {
  const isStill = useIsStill()
  const o = useSharedValue(0.6)
  useEffect(() => {
    // Set before the check, so a star that is stopped halfway also comes to rest at 0.6, where its
    // scale is 0.7 + 0.5 * 0.6 = 1.
    o.set(0.6)
    if (isStill) return
    const up = withTiming(1, {duration: 900, easing: sine})
    const down = withTiming(0.2, {duration: 1300, easing: sine})
    o.set(withDelay(delay, withRepeat(withSequence(up, down), -1, true)))
    return () => cancelAnimation(o)
  }, [isStill, delay, o])
  const style = useAnimatedStyle(() => ({
    opacity: o.get(),
    transform: [{scale: 0.7 + 0.5 * o.get()}],
  }))
  return (
    <Place box={{x: x - size, y: y - size, w: 2 * size, h: 2 * size}} style={style}>
      <Svg width={2 * size} height={2 * size} viewBox="0 0 20 20">
        <Path d={STAR} fill={NIGHT.star} />
      </Svg>
    </Place>
  )
}

/** Three tongues that flicker out of step. */
export function Fire({x, y, size}: Spot) {
  // The order matters: later siblings paint over earlier ones, so the full-size tongue has to come
  // first or it would cover the smaller two.
  return (
    <View style={[styles.still, {left: x - size / 2, top: y - size, width: size, height: size}]}>
      <Tongue size={size} scale={1} period={420} color={NIGHT.fireDeep} />
      <Tongue size={size} scale={0.78} period={330} color={NIGHT.fire} />
      <Tongue size={size} scale={0.48} period={260} color={NIGHT.fireCore} />
    </View>
  )
}

const FLAME =
  'M20 40C8 40 4 31 7 23C9 17 13 15 13 8C18 11 18 15 19 17C21 12 21 6 18 0C28 5 35 16 34 27C33 35 29 40 20 40Z'

interface TongueProps {
  size: number
  scale: number
  period: number
  color: string
}

function Tongue({size, scale, period, color}: TongueProps) {
  const high = size * scale
  const isStill = useIsStill()
  const f = useSharedValue(0.5)
  useEffect(() => {
    f.set(0.5)
    if (isStill) return
    const to = (value: number, part: number) =>
      withTiming(value, {duration: period * part, easing: sine})
    // Never quite the same height twice in a row.
    const flicker = [to(1, 1), to(0.25, 0.8), to(0.8, 0.7), to(0, 1.1)]
    f.set(withRepeat(withSequence(...flicker), -1, true))
    return () => cancelAnimation(f)
  }, [isStill, period, f])
  const style = useAnimatedStyle(() => {
    // Runs from 0.86 to 1.08. Scaling works from the centre, so the shift keeps the foot in place:
    // a flame of 100 at 0.86 loses 7 at each end and is moved down by 7. translateY stands before
    // scaleY in the list, or the shift would be scaled too.
    const stretch = 0.86 + 0.22 * f.get()
    return {
      transform: [
        {translateY: (high * (1 - stretch)) / 2},
        {scaleY: stretch},
        {scaleX: 1.04 - 0.08 * f.get()},
        {skewX: `${(f.get() - 0.5) * 8}deg`},
      ],
    }
  })
  // Centred on the bottom edge of the fire: size 100 and scale 0.48 give a box of 48 at left 26,
  // top 52.
  return (
    <Place box={{x: (size - high) / 2, y: size - high, w: high, h: high}} style={style}>
      <Svg width={high} height={high} viewBox="0 0 40 40">
        <Path d={FLAME} fill={color} />
      </Svg>
    </Place>
  )
}

/** A light that swells and fades. `size` is its radius. */
export function Glow({x, y, size, color, period = 2600}: Spot & {color: string; period?: number}) {
  const isStill = useIsStill()
  // An id for each glow, so that two of different colours don't share one gradient.
  const light = `glow-${useId()}`
  const o = useSharedValue(0.8)
  useEffect(() => {
    o.set(0.8)
    if (isStill) return
    // Goes up to 1 and, reversed, back to 0.8. The scale moves only between 1.004 and 1.02, so the
    // change is mostly one of light.
    o.set(withRepeat(withTiming(1, {duration: period, easing: sine}), -1, true))
    return () => cancelAnimation(o)
  }, [isStill, period, o])
  const style = useAnimatedStyle(() => ({
    opacity: o.get(),
    transform: [{scale: 0.94 + 0.08 * o.get()}],
  }))
  return (
    <Place box={{x: x - size, y: y - size, w: 2 * size, h: 2 * size}} style={style}>
      <Svg width={2 * size} height={2 * size}>
        <Defs>
          <RadialGradient id={light}>
            <Stop offset={0} stopColor={color} stopOpacity={0.6} />
            <Stop offset={0.4} stopColor={color} stopOpacity={0.2} />
            <Stop offset={1} stopColor={color} stopOpacity={0} />
          </RadialGradient>
        </Defs>
        <Circle cx={size} cy={size} r={size} fill={`url(#${light})`} />
      </Svg>
    </Place>
  )
}

interface MotesProps {
  box: Box
  color: string
  count?: number
}

/**
 * The fraction of a number, from 0 up to but not including 1. It scatters the motes by index
 * alone, so they keep their places over renders: for index 3, 0.37 * 3 + 0.11 = 1.22 gives 0.22 of
 * the width.
 */
const part = (value: number) => value - Math.floor(value)

/** Dust that drifts up through a box. */
export function Motes({box, color, count = 7}: MotesProps) {
  const isStill = useIsStill()
  if (isStill) return null
  return Array.from({length: count}, (_, i) => (
    <Mote
      key={i}
      x={box.x + part(0.37 * i + 0.11) * box.w}
      y={box.y + part(0.61 * i + 0.23) * box.h}
      rise={0.25 * box.h}
      period={6000 + 900 * i}
      delay={700 * i}
      color={color}
    />
  ))
}

interface MoteProps {
  x: number
  y: number
  rise: number
  period: number
  delay: number
  color: string
}

/**
 * Both place and drift are in the transform, counted from the parent's corner, which is why the
 * style pins `left` and `top` to 0. While it waits for its delay the mote has opacity 0.
 */
function Mote({x, y, rise, period, delay, color}: MoteProps) {
  const t = useRise(period, delay, Easing.linear, 0)
  const style = useAnimatedStyle(() => {
    const now = t.get()
    return {
      opacity: 0.5 * Math.sin(Math.PI * now),
      transform: [{translateX: x + 10 * Math.sin(2 * Math.PI * now)}, {translateY: y - rise * now}],
    }
  })
  return <Animated.View style={[styles.still, styles.mote, {backgroundColor: color}, style]} />
}

interface PlaceProps {
  box: Box
  style: AnimatedStyle<ViewStyle>
  children: ReactNode
}

/**
 * `style` comes last, so a `left`, `top` or size in it would override the box.
 */
const Place = ({box: {x, y, w, h}, style, children}: PlaceProps) => (
  <Animated.View style={[styles.still, {left: x, top: y, width: w, height: h}, style]}>
    {children}
  </Animated.View>
)

const styles = StyleSheet.create({
  still: {position: 'absolute', pointerEvents: 'none'},
  mote: {left: 0, top: 0, width: 3, height: 3, borderRadius: scap(3)},
})
