/*
 * Throws up a cloud of dust and a handful of grains for each puff of a step. Every burst has one
 * progress value that runs from 0 to 1 once, and its cloud and grains all read it, so they start
 * and end together. Seed and key both come from the step's seq and the puff's index: a new step
 * mounts new bursts, while a render of the same step keeps those in flight.
 */
import {useEffect, useMemo} from 'react'
import {StyleSheet, View} from 'react-native'
import Animated, {
  Easing,
  ReduceMotion,
  type SharedValue,
  useAnimatedStyle,
  useSharedValue,
  withDelay,
  withTiming,
} from 'react-native-reanimated'
import {rng} from '@/lib/games/random'
import {S} from '@/lib/voz/look/look'
import type {Puff, SigPlan} from '@/lib/voz/plan/types'

const SANDS = [S.sandHigh, S.sand, S.sandLow, S.sandDeep]

interface Grain {
  dx: number
  dy: number
  r: number
  color: string
}

/** The sand that a burst throws up: the same seed, the same grains. */
function grainsOf({cm, big}: Pick<Puff, 'cm' | 'big'>, seed: number): Grain[] {
  // Each grain draws five numbers in a fixed order: angle, distance, side, size, colour. Another
  // order or an extra draw changes the look of every burst.
  const random = rng(seed)
  const reach = reachOf({cm, big})
  return Array.from({length: big ? 14 : 7}, () => {
    // Between 18 and 162 degrees, so the sine is positive and each grain sets off upwards.
    const angle = Math.PI * (0.1 + 0.8 * random())
    const far = reach * (0.45 + 0.55 * random())
    const side = random() < 0.5 ? -1 : 1
    const r = cm * (big ? 0.22 : 0.16) * (0.6 + 0.8 * random())
    // The factor 4 has to match the length of SANDS, or colours are left out or come back
    // undefined.
    const color = SANDS[Math.floor(random() * 4)]
    return {dx: side * Math.cos(angle) * far, dy: -Math.sin(angle) * far * 0.9, r, color}
  })
}

/**
 * With a cm of 10, a big burst reaches 42 and a small one 22.
 */
const reachOf = ({cm, big}: Pick<Puff, 'cm' | 'big'>) => cm * (big ? 4.2 : 2.2)

/** The bursts of a step. A new step has new ones. */
export function Puffs({plan}: {plan: SigPlan | undefined}) {
  return (
    <View style={[StyleSheet.absoluteFill, {pointerEvents: 'none'}]}>
      {plan?.puffs.map((puff, at) => (
        <Burst key={`${plan.seq}-${at}`} puff={puff} seed={plan.seq * 31 + at} />
      ))}
    </View>
  )
}

function Burst({puff, seed}: {puff: Puff; seed: number}) {
  const {x, y, cm, big, delay} = puff
  const progress = useSharedValue(0)
  useEffect(() => {
    const duration = big ? 620 : 420
    const easing = Easing.out(Easing.quad)
    // They tell what happened, also to whom nothing else moves.
    const reduceMotion = ReduceMotion.Never
    const flight = withTiming(1, {duration, easing, reduceMotion})
    // The delay takes a setting of its own, so it is given here as well as to the flight.
    progress.set(withDelay(delay, flight, reduceMotion))
  }, [big, delay, progress])
  const grains = useMemo(() => grainsOf({cm, big}, seed), [cm, big, seed])
  const reach = reachOf(puff)
  const width = reach * (big ? 1.5 : 1.1)
  const cloud = useAnimatedStyle(() => {
    // Before the delay is over p is 0 and the cloud stays hidden; at 1 it is hidden again, though
    // still mounted.
    const p = progress.get()
    return {
      opacity: p <= 0 || p >= 1 ? 0 : 0.32 * (1 - p),
      transform: [
        {translateX: x - width / 2},
        {translateY: y - 0.62 * width - 0.15 * width * p},
        {scale: 0.4 + 0.8 * p},
      ],
    }
  })
  return (
    <>
      <Animated.View
        style={[
          styles.dust,
          {width, height: 0.6 * width, borderRadius: width / 2, backgroundColor: S.sandHigh},
          cloud,
        ]}
      />
      {grains.map((grain, at) => (
        <GrainView key={at} grain={grain} x={x} y={y} reach={reach} progress={progress} />
      ))}
    </>
  )
}

interface GrainProps {
  grain: Grain
  x: number
  y: number
  reach: number
  progress: SharedValue<number>
}

function GrainView({grain: {dx, dy, r, color}, x, y, reach, progress}: GrainProps) {
  const style = useAnimatedStyle(() => {
    // The way up grows with p and the fall with its square. With a reach of 20 and a dy of -18,
    // the grain is 4.5 above its start at p 0.5 and back level with it at 1; grains with a weaker
    // throw end lower.
    const p = progress.get()
    return {
      opacity: p <= 0 || p >= 1 ? 0 : 1 - p ** 2,
      transform: [
        {translateX: x - r + dx * p},
        {translateY: y - r + dy * p + 0.9 * reach * p ** 2},
        {scale: 1 - 0.4 * p},
      ],
    }
  })
  const size = {width: 2 * r, height: 2 * r, borderRadius: r}
  return <Animated.View style={[styles.dust, size, {backgroundColor: color}, style]} />
}

const styles = StyleSheet.create({dust: {position: 'absolute', left: 0, top: 0}})
