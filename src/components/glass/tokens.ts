/*
 * Holds the colours, shadows and rims that glass surfaces are drawn with. Nearly all are plain
 * values; only the rim is worked out on demand, from the brightness behind it and its crispness.
 */
import type {ViewStyle} from 'react-native'

/** The diameter of a round glass button, and the height of a pair of them. */
export const GLASS_CIRCLE = 36

export const TINT = {light: 'rgba(255,255,255,0.88)', dark: 'rgba(30,30,33,0.88)'}
export const OVER_VIDEO_TINT = 'rgba(20,20,24,0.78)'

/**
 * Offset, opacity and blur radius shape the shadow on iOS, `elevation` on Android, so a lift sets
 * them all.
 */
const lift = (height: number, opacity: number, radius: number, elevation: number): ViewStyle => ({
  shadowColor: '#000',
  shadowOffset: {width: 0, height},
  shadowOpacity: opacity,
  shadowRadius: radius,
  elevation,
})

export const GLASS_LIFT = {
  light: lift(4, 0.12, 14, 4),
  dark: lift(4, 0.36, 14, 4),
  soft: lift(2, 0.07, 8, 2),
}
export const PAIR_LIFT = lift(1, 0.06, 4, 1)

export const DUSK_GLASS = {
  body: 'rgba(56, 52, 48, 0.7)',
  rim: 'rgba(255, 255, 255, 0.16)',
  rimTop: 'rgba(255, 255, 255, 0.2)',
  rimWidth: 1,
}

interface EdgeLook {
  borderWidth: number
  borderColor: string
  /** A hairline one point outside the rim. */
  outline?: string
}

/**
 * Only a light rim that is not crisp gets the dark outline, as near-white alone hardly stands out
 * on a light ground.
 */
export function edgeLook(light: boolean, crisp: boolean): EdgeLook {
  const borderWidth = crisp ? 1.5 : 1
  if (!light) return {borderWidth, borderColor: `rgba(255,255,255,${crisp ? 0.34 : 0.22})`}
  const rim = {borderWidth, borderColor: 'rgba(255,255,255,0.95)'}
  return crisp ? rim : {...rim, outline: 'rgba(0,0,0,0.07)'}
}
