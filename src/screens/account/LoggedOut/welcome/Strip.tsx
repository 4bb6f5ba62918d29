/*
 * Turns the clock into the dash settings of one path, so that the stroke grows without its shape
 * being computed again.
 */
import Animated, {type SharedValue, useAnimatedProps} from 'react-native-reanimated'
import {Path} from 'react-native-svg'
import {drawnShare, strokeAt} from './motion'
import type {Strand} from './strands'

export const STRIP_W = 0.9

const AnimatedPath = Animated.createAnimatedComponent(Path)

interface Props {
  strand: Strand
  t: SharedValue<number>
  color: string
}

/** One stroke of the star's pattern, drawn as the clock `t` passes over it. */
export function Strip({strand: {d, len, t0, dur}, t, color}: Props) {
  // With `t0` 0.15 and `dur` 0.9, a clock of 0.6 is halfway. The share is then 1 - 0.5 ** 2 =
  // 0.75, and a quarter of `len` is still hidden.
  const stroke = useAnimatedProps(() => strokeAt(drawnShare(t.get(), t0, dur), len, STRIP_W))
  return (
    <AnimatedPath
      animatedProps={stroke}
      d={d}
      fill="none"
      stroke={color}
      strokeWidth={STRIP_W}
      strokeLinecap="square"
      strokeLinejoin="miter"
      strokeMiterlimit={8}
    />
  )
}
