/*
 * Draws the backdrop of the welcome in three layers, from back to front: the glow, the pattern of
 * lines and the star's mark. `risen` lifts and fades in the star and fades in the glow, while `t`
 * draws the pattern, so the two clocks can run for different times. Places and radii come from
 * `geometry`, which keeps the layers together when the window changes. The whole scene lets
 * touches through and is hidden from screen readers.
 */
import {StyleSheet, View} from 'react-native'
import Animated, {type SharedValue, useAnimatedStyle} from 'react-native-reanimated'
import Svg, {Circle, Defs, Ellipse, RadialGradient, Stop} from 'react-native-svg'
import {useDrawn} from '@/base/useDrawn'
import {AskMirvakMark} from '@/components/star/AskMirvakMark'
import {STAR_BASE, STAR_BLOBS} from '@/components/star/star'
import {atoms as a, useTheme} from '@/components/theme'
import type {WelcomeGeometry} from './geometry'
import {Strip} from './Strip'
import {STRANDS, STRANDS_BOX} from './strands'

interface Props {
  geometry: WelcomeGeometry
  /** The clock of the pattern, in seconds. */
  t: SharedValue<number>
  /** How far the star has risen, from 0 to 1. */
  risen: SharedValue<number>
}

/** The star as it rises over the horizon and comes to rest among its tiles. */
export function Scene({geometry, t, risen}: Props) {
  const {palette, scheme} = useTheme()
  const {cx, orbY, orbR, floorR, travel} = geometry
  // The first stroke comes later than the first frame.
  const drawn = useDrawn()
  // Halfway, at 0.5, the star is already opaque, stands 0.275 of `travel` below its resting place
  // and has a scale of 0.825. At 1 the shift is 0 and the scale 1, so it rests centred on `cx` and
  // `orbY`.
  const star = useAnimatedStyle(() => {
    const left = 1 - risen.get()
    return {
      opacity: Math.min(1, risen.get() * 2),
      transform: [{translateY: left * travel * 0.55}, {scale: 1 - left * 0.35}],
    }
  })
  const light = useAnimatedStyle(() => ({opacity: risen.get()}))
  return (
    <View
      aria-hidden
      importantForAccessibility="no-hide-descendants"
      style={[StyleSheet.absoluteFill, a.overflow_hidden, a.pointer_events_none]}
    >
      <Animated.View style={[StyleSheet.absoluteFill, light]}>
        <Horizon geometry={geometry} strength={scheme === 'dark' ? 0.34 : 0.2} />
      </Animated.View>
      <Svg
        width={2 * floorR}
        height={2 * floorR}
        viewBox={STRANDS_BOX}
        style={{position: 'absolute', left: cx - floorR, top: orbY - floorR}}
      >
        {drawn &&
          STRANDS.map((strand, at) => (
            <Strip key={at} strand={strand} t={t} color={palette.contrast_100} />
          ))}
      </Svg>
      <Animated.View style={[a.absolute, {left: cx - orbR, top: orbY - orbR}, star]}>
        <AskMirvakMark size={2 * orbR} />
      </Animated.View>
    </View>
  )
}

/** The light that the star leaves where it rose, and on its way. */
function Horizon({geometry, strength}: {geometry: WelcomeGeometry; strength: number}) {
  const {width, height, cx, domeY, domeR, orbY, plumeScaleY} = geometry
  // Taken by position: the order of `STAR_BLOBS` decides which colour lies to the left and which
  // to the right.
  const [sea, night] = STAR_BLOBS.map(({color}) => color)
  // `share` weighs a glow against `strength`. With 0.34 and a share of 0.9 the opacity is 0.306 at
  // the centre, about 0.107 at half the radius and 0 at the rim.
  const glows = [
    {id: 'blue', color: STAR_BASE, x: cx, r: domeR, share: 1},
    {id: 'sea', color: sea, x: cx - domeR * 0.55, r: domeR * 0.7, share: 0.9},
    {id: 'night', color: night, x: cx + domeR * 0.55, r: domeR * 0.7, share: 0.9},
  ]
  // The plume has a gradient but no circle, as the ellipse below uses it. Gradient ids and fills
  // must keep the same `welcome-` prefix to find each other.
  return (
    <Svg width={width} height={height}>
      <Defs>
        {[...glows, {id: 'plume', color: STAR_BASE, share: 0.5}].map(({id, color, share}) => (
          <RadialGradient key={id} id={`welcome-${id}`} cx="50%" cy="50%" r="50%">
            <Stop offset={0} stopColor={color} stopOpacity={strength * share} />
            <Stop offset={0.5} stopColor={color} stopOpacity={strength * share * 0.35} />
            <Stop offset={1} stopColor={color} stopOpacity={0} />
          </RadialGradient>
        ))}
      </Defs>
      {glows.map(({id, x, r}) => (
        <Circle key={id} cx={x} cy={domeY} r={r} fill={`url(#welcome-${id})`} />
      ))}
      <Ellipse cx={cx} cy={orbY} rx={170} ry={220 * plumeScaleY} fill="url(#welcome-plume)" />
    </Svg>
  )
}
