/*
 * Paints the inside of a tent with a wide opening onto dunes and an evening sun. It works from
 * back to front: striped cloth and its shade, the view, the trim of the opening, then the roof,
 * tassels and poles. The view is not clipped, so its shapes have to fit the opening by their own
 * coordinates. Stripes and hem are worked out once at load.
 */
import {useId} from 'react'
import {Circle, Defs, G, LinearGradient, Path, RadialGradient, Rect, Stop} from 'react-native-svg'
import {KHAIMA, WORLDS} from '@/lib/voz/look/scene-look'
import {FLOOR, VW} from './size'

/** The opening of the tent: wide, standing on the floor. */
const ARCH = 'M300 300L322 150Q470 92 618 150L640 300'
/**
 * Both dunes begin and end on the slanting sides of ARCH. At y 260 the left side stands at 300 +
 * 22 * 40 / 150, about 306, where this path starts. If ARCH changes, these ends must follow, or
 * sand spills onto the cloth or leaves a gap.
 */
const DUNES = 'M306 260C380 236 430 250 500 258S600 238 632 246L640 300H300Z'
const NEAR = 'M302 284C390 262 470 282 560 272S620 268 636 272L640 300H300Z'

/** Cloth between the poles, in the order in which it was sewn. */
const CLOTH = [
  {colour: KHAIMA.clothDeep, width: 46},
  {colour: KHAIMA.stripeRed, width: 26},
  {colour: KHAIMA.stripeCream, width: 7},
  {colour: KHAIMA.stripeRed, width: 13},
  {colour: KHAIMA.clothDeep, width: 33},
]
/**
 * The widths add up to 125, which is also the step and width of the shaded folds in KhaimaBack.
 * Those are written as numbers there, so a new width in CLOTH needs the same change in the folds.
 */
const SEWN = CLOTH.reduce((sum, {width}) => sum + width, 0)
const STRIPES = Array.from({length: Math.ceil(VW / SEWN) * CLOTH.length}, (_, i) => {
  // Adds up the pieces that come before this one within its repeat. For i = 7 that is the third
  // piece of the second repeat: 125 + 46 + 26 puts the cream stripe at x 197.
  const before = CLOTH.slice(0, i % CLOTH.length).reduce((sum, {width}) => sum + width, 0)
  return {...CLOTH[i % CLOTH.length], x: Math.floor(i / CLOTH.length) * SEWN + before}
})

/**
 * The cords that swing between the tassels are drawn in one path that repeats these five numbers,
 * so both have to change together.
 */
const ROPES = [120, 178, 760, 830, 900]
/**
 * Ten sagging folds, each from one pole height of 62 to the next. It has no start of its own: the
 * path before it must end at 0 62. The curve dips to 75, halfway to its control point at 88.
 */
const HEM = Array.from({length: 10}, (_, i) => `Q${i * 100 + 50} 88 ${i * 100 + 100} 62`).join('')

export function KhaimaBack() {
  const id = useId()
  const names = {
    dusk: `k-dusk-${id}`,
    sun: `k-sun-${id}`,
    fold: `k-fold-${id}`,
    lamp: `k-lamp-${id}`,
  }
  // The view uses the ksar's sky and glow, while the nearer dune takes this world's own ground, so
  // that the sand outside matches the floor.
  const [high, middle, low] = WORLDS.ksar.sky
  return (
    <G>
      <Defs>
        <LinearGradient id={names.dusk} x1="0" y1="0" x2="0" y2="1">
          <Stop offset={0} stopColor={high} />
          <Stop offset={0.5} stopColor={middle} />
          <Stop offset={0.85} stopColor={low} />
        </LinearGradient>
        <RadialGradient id={names.sun}>
          <Stop offset={0} stopColor={WORLDS.ksar.glowCore} stopOpacity={0.95} />
          <Stop offset={0.22} stopColor={WORLDS.ksar.glowCore} stopOpacity={0.55} />
          <Stop offset={1} stopColor={WORLDS.ksar.glowCore} stopOpacity={0} />
        </RadialGradient>
        <LinearGradient id={names.fold} x1="0" y1="0" x2="1" y2="0">
          <Stop offset={0} stopColor="#000000" stopOpacity={0.34} />
          <Stop offset={0.4} stopColor="#000000" stopOpacity={0} />
          <Stop offset={1} stopColor="#000000" stopOpacity={0.22} />
        </LinearGradient>
        <LinearGradient id={names.lamp} x1="0" y1="0" x2="0" y2="1">
          <Stop offset={0} stopColor="#140A06" stopOpacity={0.6} />
          <Stop offset={1} stopColor="#140A06" stopOpacity={0.08} />
        </LinearGradient>
      </Defs>
      {STRIPES.map(({x, width, colour}) => (
        <Rect key={x} x={x} y={60} width={width} height={240} fill={colour} opacity={0.78} />
      ))}
      {Array.from({length: 8}, (_, i) => (
        <Rect key={i} x={i * 125} y={60} width={125} height={240} fill={`url(#${names.fold})`} />
      ))}
      <Rect y={60} width={VW} height={240} fill={`url(#${names.lamp})`} />
      <Path d={ARCH} fill={`url(#${names.dusk})`} />
      <Circle cx={520} cy={236} r={70} fill={`url(#${names.sun})`} />
      <Path d={DUNES} fill={WORLDS.ksar.ground[1]} opacity={0.85} />
      <Path d={NEAR} fill={WORLDS.khaima.ground[0]} />
      <Path d={ARCH} fill="none" stroke={KHAIMA.clothDeep} strokeWidth={12} />
      <Path d={ARCH} fill="none" stroke={KHAIMA.stripeRed} strokeWidth={5} />
      <Path d={ARCH} fill="none" stroke={KHAIMA.stripeCream} strokeWidth={1.2} />
      {/* The roof hangs in folds between the poles. */}
      <Path d={`M0 0V62${HEM}V0Z`} fill={KHAIMA.clothDeep} />
      <Path d={`M0 62${HEM}`} fill="none" stroke={KHAIMA.stripeRed} strokeWidth={5} />
      <Path
        d={`M0 62${HEM}`}
        fill="none"
        stroke={KHAIMA.stripeCream}
        strokeWidth={1.4}
        translateY={-6}
      />
      {ROPES.map(x => (
        <G key={x}>
          <Path d={`M${x} 104V128`} stroke={KHAIMA.rope} strokeWidth={2} />
          <Path d={`M${x - 6} 128H${x + 6}L${x + 3} 146H${x - 3}Z`} fill={KHAIMA.tassel} />
        </G>
      ))}
      <Path
        d={`M120 104Q149 118 178 104M760 104Q795 120 830 104Q865 120 900 104`}
        fill="none"
        stroke={KHAIMA.rope}
        strokeWidth={2}
      />
      {[246, 694].map(x => (
        <G key={x}>
          <Rect x={x - 7} y={70} width={14} height={FLOOR - 64} fill={KHAIMA.pole} />
          <Rect
            x={x - 5}
            y={70}
            width={4}
            height={FLOOR - 64}
            fill={KHAIMA.poleLight}
            opacity={0.7}
          />
        </G>
      ))}
    </G>
  )
}
