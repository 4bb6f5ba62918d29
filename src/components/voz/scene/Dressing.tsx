/*
 * Draws the scenery around the board for the chosen world, as one layer that lets touches through.
 * The stage is first turned into anchor points for lantern, tray and fire, and the branch of the
 * current world then draws its set pieces from these or from the window's size. Still shapes are
 * drawn in an Svg, while the moving parts from `Ambient` are laid beside it in the same window
 * coordinates. Last, and over any world, comes a glowing rim whose opacity is read from a shared
 * value made from `tense`.
 */
import {useId} from 'react'
import {StyleSheet, View} from 'react-native'
import Animated, {type SharedValue, useAnimatedStyle} from 'react-native-reanimated'
import Svg, {Circle, Defs, G, Path, RadialGradient, Rect, Stop} from 'react-native-svg'
import {S} from '@/lib/voz/look/look'
import type {RoomChoice, WorldChoice} from '@/lib/voz/look/room'
import {KHAIMA, KSAR, LANTERNS, NIGHT, stopInk, TENSE} from '@/lib/voz/look/scene-look'
import {EMBER_FROM} from '@/lib/voz/look/tension'
import type {SigStage} from '@/lib/voz/stage/types'
import {Fire, Glow, Motes, Steam, Twinkle} from './Ambient'
import {TeaTray, TRAY_BOX} from './room/TeaTray'
import {
  clearOfHoles,
  hemDrop,
  hemTassels,
  SCALLOPS,
  type Side,
  TASSEL,
  TRAY,
  VIGNETTE,
} from './set-pieces'
import {useTension} from './useTension'
import {crescent} from './worlds/Night'
import {Palm} from './worlds/Palm'
import {VH} from './worlds/size'

interface Props extends WorldChoice {
  stage: SigStage
  tense: boolean
  /**
   * Goes to `clearOfHoles` together with the stage; left out, it counts as 'right'.
   */
  side?: Side
}

/** What makes the place around the board. Nothing of it takes a touch. */
export function Dressing({stage, world, room, tense, side = 'right'}: Props) {
  const {w, h} = stage
  const tension = useTension(tense)
  // The three anchors are worked out together whatever the world is, and a branch takes the one it
  // needs. 'ksar' uses none of them.
  const {lantern, tray, fire} = clearOfHoles(stage, side)
  return (
    <View testID={`sigDressing-${world}`} style={styles.layer}>
      {world === 'khaima' && (
        <>
          <Glow x={lantern.x} y={lantern.top + 82} size={90} color={LANTERNS[room.lantern].pane} />
          <Svg width={w} height={h} style={StyleSheet.absoluteFill}>
            <Hem w={w} h={h} tassels={hemTassels(stage)} />
            <HangingLantern x={lantern.x} top={lantern.top} room={room} />
          </Svg>
          <Motes
            box={{x: lantern.x - 60, y: lantern.top + 40, w: 120, h: 160}}
            color={S.goldBright}
            count={5}
          />
        </>
      )}
      {world === 'atay' && <Tray {...tray} room={room} />}
      {world === 'night' && (
        <>
          <Svg width={w} height={h} style={StyleSheet.absoluteFill}>
            <NightSky w={w} h={h} />
          </Svg>
          {TWINKLES.map(([x, y, size], i) => (
            <Twinkle key={x} x={x * w} y={y * h} size={size} delay={700 * i} />
          ))}
          <Glow x={fire.x} y={fire.y - 12} size={0.3 * h} color={NIGHT.fire} period={900} />
          <Fire {...fire} />
        </>
      )}
      {world === 'ksar' && (
        <Svg width={w} height={h} style={StyleSheet.absoluteFill}>
          <PalmShade w={w} h={h} />
        </Svg>
      )}
      <TenseLight w={w} h={h} tension={tension} />
    </View>
  )
}

/** Stars between the far faces and the edges: where, and how large. */
const TWINKLES = [
  [0.06, 0.1, 5],
  [0.2, 0.05, 4],
  [0.36, 0.07, 3.5],
  [0.82, 0.06, 4.5],
  [0.94, 0.14, 4],
]

interface Size {
  w: number
  h: number
}

/** The scalloped edge of the tent's roof. */
function Hem({w, h, tassels}: Size & {tassels: number[]}) {
  // Half of `d` is the line where the scallops meet. Their control points lie at 1.25 d, and such
  // a curve reaches half way to its control point, so a scallop hangs down to 0.875 d: with d = 40
  // it starts at 20 and reaches 35.
  const d = hemDrop(h)
  // The index lists below are written out for four scallops, so the edge ends exactly at x = w
  // only while SCALLOPS is 4. Change them together.
  const s = w / SCALLOPS
  // Runs from right to left, because the filled path has gone along the top to the right edge and
  // down before these curves begin. The last one ends at x = 0, and Z closes the cloth from there.
  const back = [3, 2, 1, 0].map(i => `Q${(i + 0.5) * s} ${1.25 * d} ${i * s} ${d / 2}`).join('')
  // The same curves from left to right, for the stripes.
  const edge = [0, 1, 2, 3]
    .map(i => `Q${(i + 0.5) * s} ${1.25 * d} ${(i + 1) * s} ${d / 2}`)
    .join('')
  // Stays open, so the stripes follow the scallops only and not the top and sides of the cloth.
  const line = `M0 ${d / 2}${edge}`
  return (
    <G>
      <Path d={`M0 0H${w}V${d / 2}${back}Z`} fill={KHAIMA.clothDeep} opacity={0.92} />
      <Path d={line} fill="none" stroke={KHAIMA.stripeRed} strokeWidth={4} />
      <Path d={line} fill="none" stroke={KHAIMA.stripeCream} strokeWidth={1.2} translateY={4} />
      {tassels.map(x => {
        // Cord and foot are both measured from the line where the scallops meet. TASSEL.length
        // therefore includes the cord and has to be the larger of the two, or the tassel turns
        // upside down.
        const top = d / 2 + TASSEL.cord
        const foot = d / 2 + TASSEL.length
        return (
          <G key={x}>
            <Path d={`M${x} ${d / 2}V${top}`} stroke={KHAIMA.rope} strokeWidth={1.5} />
            <Path d={`M${x - 4} ${top}H${x + 4}L${x + 2} ${foot}H${x - 2}Z`} fill={KHAIMA.tassel} />
          </G>
        )
      })}
    </G>
  )
}

/**
 * The cord comes from the window's upper edge, not from `top`, so the lantern hangs from something
 * at whatever height it is placed.
 */
function HangingLantern({x, top, room}: {x: number; top: number; room: RoomChoice}) {
  const {metal, metalDeep, pane} = LANTERNS[room.lantern]
  // The ring's middle, from which the rest is measured. The glass runs from b + 18 to b + 46,
  // which is top + 68 to top + 96; `Dressing` puts its glow at top + 82, the middle of that. Move
  // one and the other has to follow.
  const b = top + 50
  const glass = `M${x - 12} ${b + 18}H${x + 12}L${x + 9} ${b + 46}H${x - 9}Z`
  return (
    <G>
      <Path d={`M${x} 0V${b}`} stroke={metalDeep} strokeWidth={1.5} />
      <Circle cx={x} cy={b} r={4} fill="none" stroke={metal} strokeWidth={2} />
      <Path d={`M${x - 14} ${b + 18}Q${x} ${b - 2} ${x + 14} ${b + 18}Z`} fill={metal} />
      <Path d={glass} fill={pane} stroke={metal} strokeWidth={2} />
      <Path d={`M${x} ${b + 18}V${b + 46}`} stroke={metal} strokeWidth={2} />
      <Path d={`M${x - 10} ${b + 46}H${x + 10}L${x} ${b + 56}Z`} fill={metalDeep} />
    </G>
  )
}

/** The tray's drawing is that of the room, made to fit. */
function Tray({x, y, room}: {x: number; y: number; room: RoomChoice}) {
  // One scale serves width and height, so the drawing keeps its proportions and TRAY.w alone
  // decides how large it gets.
  const scale = TRAY.w / TRAY_BOX.w
  const left = x - TRAY.w / 2
  // The lower edge of the box lies TRAY.foot below `y`, however high the scaled drawing turns out.
  const top = y + TRAY.foot - TRAY_BOX.h * scale
  // Carries a point of the drawing over to the window: take off the corner of the box, scale, add
  // the place of the Svg. The steam needs this because it is drawn outside the Svg, where the
  // viewBox does not count.
  const spot = (point: {x: number; y: number}) => ({
    x: left + (point.x - TRAY_BOX.x) * scale,
    y: top + (point.y - TRAY_BOX.y) * scale,
  })
  return (
    <>
      <Svg
        width={TRAY.w}
        height={TRAY_BOX.h * scale}
        viewBox={`${TRAY_BOX.x} ${TRAY_BOX.y} ${TRAY_BOX.w} ${TRAY_BOX.h}`}
        style={{position: 'absolute', left, top}}
      >
        <TeaTray room={room} />
      </Svg>
      {TRAY_BOX.steam.map((point, i) => (
        <Steam key={point.x} {...spot(point)} size={30} delay={900 * i} />
      ))}
    </>
  )
}

function NightSky({w, h}: Size) {
  // The moon stands in the gap that TWINKLES leaves between 0.36 and 0.82 of the width.
  const cx = 0.62 * w
  // In a window lower than about 314 the floor of 22 takes over, so the moon does not slide out at
  // the top: h = 200 would give 14, h = 600 gives 42.
  const cy = Math.max(22, 0.07 * h)
  return (
    <G>
      <Circle cx={cx} cy={cy} r={34} fill={NIGHT.moon} opacity={0.08} />
      <G rotation={-28} origin={`${cx}, ${cy}`}>
        <Path d={crescent(cx, cy, 13)} fill={NIGHT.moon} />
      </G>
    </G>
  )
}

/** Palms lean into the picture from both edges. */
function PalmShade({w, h}: Size) {
  // The palm is drawn in the units of a world VH high. Its offsets are multiplied by `k` too, so
  // it keeps its place as the window grows.
  const k = h / VH
  // One element drawn twice, the second time mirrored by a negative x scale. Its x of 20 lands at
  // -40k + 20k = -20k on the left and at w + 40k - 20k = w + 20k on the right, just outside the
  // window on both sides.
  const palm = <Palm x={20} base={300} height={190} lean={30} />
  const left = `M0 ${0.55 * h}Q${0.06 * w} ${0.4 * h} ${0.04 * w} ${0.22 * h}L0 ${0.2 * h}Z`
  const right = `M${w} ${0.6 * h}Q${0.93 * w} ${0.42 * h} ${0.96 * w} ${0.2 * h}L${w} ${0.18 * h}Z`
  return (
    <G>
      <Path d={left} fill={KSAR.shade} />
      <Path d={right} fill={KSAR.shade} />
      <G transform={`translate(${-40 * k} ${-120 * k}) scale(${k})`} opacity={0.92}>
        {palm}
      </G>
      <G transform={`translate(${w + 40 * k} ${-130 * k}) scale(${-k} ${k})`} opacity={0.92}>
        {palm}
      </G>
    </G>
  )
}

/** The edges of the window glow like embers while a moment is tense. */
function TenseLight({w, h, tension}: Size & {tension: SharedValue<number>}) {
  // An id of its own for each mounted copy, so that the fill finds this gradient and not one of
  // the same name elsewhere.
  const name = `tense-${useId()}`
  // The stops run outwards from `from` over EMBER_FROM to the rim, so `from` has to stay below
  // EMBER_FROM for the light to grow gradually.
  const {cx, cy, r, from} = VIGNETTE
  // Only the opacity follows the tension. The gradient itself is not drawn again while it changes.
  const style = useAnimatedStyle(() => ({opacity: tension.get()}))
  return (
    <Animated.View testID="sigTenseLight" style={[styles.layer, style]}>
      <Svg width={w} height={h}>
        <Defs>
          <RadialGradient id={name} cx={cx} cy={cy} r={r}>
            <Stop offset={from} {...stopInk(TENSE.light, 0)} />
            <Stop offset={EMBER_FROM} {...stopInk(TENSE.light, 0.35)} />
            <Stop offset={1} {...stopInk(TENSE.ember)} />
          </RadialGradient>
        </Defs>
        <Rect width={w} height={h} fill={`url(#${name})`} />
      </Svg>
    </Animated.View>
  )
}

const styles = StyleSheet.create({layer: {...StyleSheet.absoluteFill, pointerEvents: 'none'}})
