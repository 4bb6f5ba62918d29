/*
 * Puts a furnished corner together from rug, cushions, mound, tea tray and lantern, drawn in this
 * order so that later things cover earlier ones. The parts share one set of fixed coordinates, and
 * the room's choice picks the rug and the colours of cushions and lantern. The result is a group
 * without an Svg of its own, so a host has to provide one, and can lay its moving flame and steam
 * at the exported spots.
 */
import {useId} from 'react'
import {
  Circle,
  Defs,
  Ellipse,
  G,
  LinearGradient,
  Path,
  RadialGradient,
  Rect,
  Stop,
} from 'react-native-svg'
import type {RoomChoice} from '@/lib/voz/look/room'
import {CUSHIONS, LANTERNS, WINK} from '@/lib/voz/look/scene-look'
import {MiniMound} from './MiniMound'
import {Rug} from './Rug'
import {TeaTray, TRAY_BOX} from './TeaTray'

/** Where the host of a room lays the lantern's flame and the steam of the tea. */
export const ROOM_SPOTS = {
  flame: {x: 56, y: 412},
  steam: TRAY_BOX.steam,
}

interface Props {
  room: RoomChoice
}

/** A corner of the scene, as its player has furnished it, in the box of the worlds. */
export const Room = ({room}: Props) => (
  <G>
    <Rug id={room.rug} />
    <Cushions room={room} />
    <MiniMound />
    <TeaTray room={room} />
    <Lantern room={room} />
  </G>
)

function Cushions({room}: Props) {
  const {cloth, clothDeep, trim} = CUSHIONS[room.cushion]
  // The three cushions share this one gradient. It is measured on the shape it fills, so each
  // cushion still gets the full run from light to deep cloth.
  const soft = `cushion-${useId()}`
  // `x` and `y` are the upper left corner before turning, `turn` is in degrees. `x` is also the
  // key, so no two cushions may start at the same place.
  const cushion = (x: number, y: number, w: number, turn: number) => {
    // Height follows from width: 78 wide gives about 36 high.
    const h = w * 0.46
    // Four curves, clockwise from the upper left. They reach half way to their control points, so
    // the top swells to 0.05 h above the box, the bottom to 0.03 h below it and the sides by 0.025
    // w.
    const body =
      `M${x} ${y + h * 0.1}Q${x + w / 2} ${y - h * 0.2} ${x + w} ${y + h * 0.1}` +
      `Q${x + w * 1.05} ${y + h / 2} ${x + w} ${y + h * 0.9}` +
      `Q${x + w / 2} ${y + h * 1.16} ${x} ${y + h * 0.9}Q${x - w * 0.05} ${y + h / 2} ${x} ${y + h * 0.1}Z`
    // The middle serves the pattern and the turning. The shadow stays outside the turned group and
    // so lies level on the ground.
    const cx = x + w / 2
    const cy = y + h / 2
    return (
      <G key={x}>
        <Ellipse cx={cx + 5} cy={y + h} rx={w * 0.54} ry={h * 0.16} fill={WINK.shadow} />
        <G rotation={turn} origin={`${cx}, ${cy}`}>
          <Path d={body} fill={`url(#${soft})`} />
          <Path
            d={`M${cx} ${cy - h * 0.3}L${cx + w * 0.2} ${cy}L${cx} ${cy + h * 0.3}L${cx - w * 0.2} ${cy}Z`}
            fill="none"
            stroke={trim}
            strokeWidth={1.6}
          />
          <Circle cx={cx} cy={cy} r={2.2} fill={trim} />
          <Path
            d={`M${x + 3} ${y + h * 0.2}Q${cx} ${y - h * 0.06} ${x + w - 3} ${y + h * 0.2}`}
            fill="none"
            stroke={trim}
            strokeWidth={1}
            opacity={0.55}
          />
          {[x, x + w].map(corner => (
            <Circle key={corner} cx={corner} cy={y + h * 0.9} r={2.4} fill={trim} />
          ))}
        </G>
      </G>
    )
  }
  return (
    <G>
      <Defs>
        <LinearGradient id={soft} x1="0" y1="0" x2="0.3" y2="1">
          <Stop offset={0} stopColor={cloth} />
          <Stop offset={1} stopColor={clothDeep} />
        </LinearGradient>
      </Defs>
      {cushion(92, 306, 78, -4)}
      {cushion(178, 302, 86, 3)}
      {cushion(278, 306, 76, -2)}
    </G>
  )
}

/** The lantern stands on the rug's left end, around its flame. */
function Lantern({room}: Props) {
  // The shapes below are fixed around x = 56, with the glass between y = 382 and 416.
  // ROOM_SPOTS.flame at 56, 412 lies inside it, so lantern and flame have to be moved together.
  const {metal, metalDeep, pane} = LANTERNS[room.lantern]
  // The halo fades to nothing at its rim, so no edge shows. It is drawn before the metal and lies
  // behind the lantern, but over the rest of the room, since the lantern comes last.
  const light = `light-${useId()}`
  // Brightest at 0.7 of the glass's height, about y = 406, a little above the flame.
  const glass = `pane-${useId()}`
  return (
    <G>
      <Defs>
        <RadialGradient id={light}>
          <Stop offset={0} stopColor={pane} stopOpacity={0.5} />
          <Stop offset={1} stopColor={pane} stopOpacity={0} />
        </RadialGradient>
        <RadialGradient id={glass} cx="0.5" cy="0.7" r="0.7">
          <Stop offset={0} stopColor="#FFF6DC" />
          <Stop offset={1} stopColor={pane} />
        </RadialGradient>
      </Defs>
      <Ellipse cx={60} cy={426} rx={26} ry={6} fill={WINK.shadow} />
      <Circle cx={56} cy={402} r={74} fill={`url(#${light})`} />
      <Circle cx={56} cy={358} r={6} fill="none" stroke={metal} strokeWidth={2} />
      <Path d="M40 380Q42 364 56 362Q70 364 72 380Z" fill={metal} />
      <Path d="M40 380H72" stroke={metalDeep} strokeWidth={2.4} />
      <Path d="M40 382H72L70 416H42Z" fill={`url(#${glass})`} opacity={0.82} />
      <Path
        d="M40 382L42 416M72 382L70 416M56 382V416M41 398H71"
        stroke={metal}
        strokeWidth={2}
        fill="none"
      />
      <Rect x={38} y={415} width={36} height={8} rx={2} fill={metal} />
      <Rect x={42} y={422} width={28} height={3} fill={metalDeep} />
    </G>
  )
}
