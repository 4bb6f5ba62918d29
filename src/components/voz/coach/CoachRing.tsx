/*
 * Marks a piece with a flat ring centred on its spot, and draws nothing when the piece has no
 * spot.
 */
import Animated, {FadeIn, FadeOut} from 'react-native-reanimated'
import type {Spot} from '@/lib/voz/stage/types'

/** A ring on the sand around a piece. */
export function CoachRing({spot, colour}: {spot: Spot | undefined; colour: string}) {
  if (!spot) return null
  const {x, y, cm} = spot
  // Grows with the spot's scale but not below 14: a cm of 5 gives 14 instead of 12, while 10 gives
  // 24, a ring 48 wide and 26.4 high.
  const radius = Math.max(14, 2.4 * cm)
  return (
    <Animated.View
      testID="sigCoachRing"
      entering={FadeIn.duration(220)}
      exiting={FadeOut.duration(160)}
      style={{
        position: 'absolute',
        left: x - radius,
        top: y - 0.55 * radius,
        width: 2 * radius,
        height: 1.1 * radius,
        borderRadius: radius,
        borderWidth: 2.5,
        borderColor: colour,
        pointerEvents: 'none',
      }}
    />
  )
}
