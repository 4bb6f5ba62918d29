/*
 * Turns and breathes the mark from a frame callback that adds up angle and time in shared values.
 * A change of `thinking` only moves the target speed, and the frames ease towards it.
 */
import {useEffect} from 'react'
import {useAnimatedStyle, useFrameCallback, useSharedValue} from 'react-native-reanimated'
import {useA11y} from '@/state/device/a11y'
import {STAR_BREATHE, STAR_BREATHE_S, STAR_TURN_DPS} from './star'
import {TurningMark} from './TurningMark'

const THINKING_DPS = 90

interface Props {
  size?: number
  thinking?: boolean
  paused?: boolean
}

/** The assistant itself: its colours turn slowly and breathe, and turn faster while it thinks. */
export function AskMirvakMark({size = 26, thinking = false, paused = false}: Props) {
  const {reduceMotionEnabled} = useA11y()
  const angle = useSharedValue(0)
  const life = useSharedValue(0)
  const speed = useSharedValue(STAR_TURN_DPS)
  const target = useSharedValue(STAR_TURN_DPS)

  useEffect(() => {
    target.set(thinking ? THINKING_DPS : STAR_TURN_DPS)
  }, [target, thinking])

  const frames = useFrameCallback(({timeSincePreviousFrame}) => {
    // Capped at 50 ms, so that a long stall doesn't make the mark jump.
    const dt = Math.min(timeSincePreviousFrame ?? 16, 50) / 1000
    // Covers a share of the gap that grows with the frame time: 16 ms closes 6.4% of it.
    speed.set(speed.get() + (target.get() - speed.get()) * Math.min(1, 4 * dt))
    angle.set((angle.get() + speed.get() * dt) % 360)
    life.set(life.get() + dt)
  }, false)

  const moves = !reduceMotionEnabled && !paused
  useEffect(() => {
    frames.setActive(moves)
  }, [frames, moves])

  const turn = useAnimatedStyle(() => {
    // Runs from 0 to 2, so half of `STAR_BREATHE` scales the mark between 1 and 1 +
    // `STAR_BREATHE`.
    const breath = 1 - Math.cos((2 * Math.PI * life.get()) / STAR_BREATHE_S)
    return {
      transform: [{rotate: `${angle.get()}deg`}, {scale: 1 + (STAR_BREATHE / 2) * breath}],
    }
  })
  return <TurningMark size={size} turn={turn} />
}
