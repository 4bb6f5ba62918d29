/*
 * Paints the inner wall of a town house: a latticed window, a band of tiles along the foot and
 * three hanging lamps. The long tile and lattice paths are joined once at load, and a render only
 * places them. Paint order matters: the evening goes in before the lattice and the window's frame,
 * and each lamp is laid over its own glow. The wall's gradient is partly clear, so whatever is
 * painted beneath shows through.
 */
import {useId} from 'react'
import {Circle, Defs, G, LinearGradient, Path, RadialGradient, Rect, Stop} from 'react-native-svg'
import {ATAY, WORLDS} from '@/lib/voz/look/scene-look'
import {FLOOR, VW} from './size'

const LAMPS = [170, 470, 800]
/**
 * Three bars across and six upright ones. The uprights start at 196, below the curve of the arch
 * at their places, so they need no clipping.
 */
const LATTICE =
  [0, 1, 2].map(k => `M386 ${208 + 20 * k}H554`).join('') +
  [0, 1, 2, 3, 4, 5].map(k => `M${404 + 27 * k} 196V262`).join('')
/** Two squares laid over each other, as on the tiles of the towns. */
const star = (x: number, y: number, r: number) => {
  // Sixteen points, 22.5 degrees apart, go from tip to notch and back, beginning straight up. Two
  // squares turned by 45 degrees cross at cos 45 / cos 22.5 = 0.765 of the radius, hence the
  // notch. For star(20, 280, 13) the first tip is 20.0 267.0 and the next notch 23.8 270.8.
  const points = Array.from({length: 16}, (_, i) => {
    const reach = i % 2 ? r * 0.765 : r
    const angle = (i * Math.PI) / 8
    return `${(x + reach * Math.sin(angle)).toFixed(1)} ${(y - reach * Math.cos(angle)).toFixed(1)}`
  })
  return `M${points.join('L')}Z`
}
const TILES = Array.from({length: 26}, (_, i) => star(20 + 40 * i, 280, 13)).join('')
/**
 * Small diamonds fill the gaps between the stars. The star at 20 reaches to 33 and the diamond at
 * 40 begins at 34, so a larger radius or a smaller step would make them touch.
 */
const BETWEEN = Array.from({length: 25}, (_, i) => `M${40 + 40 * i} 274l6 6l-6 6l-6 -6Z`).join('')

export function AtayBack() {
  const id = useId()
  const names = {glow: `a-glow-${id}`, wall: `a-wall-${id}`, dusk: `a-dusk-${id}`}
  // The window borrows the top and bottom colours of the ksar's sky, so a change of that sky shows
  // here too.
  const [high, , low] = WORLDS.ksar.sky
  return (
    <G>
      <Defs>
        <RadialGradient id={names.glow}>
          <Stop offset={0} stopColor="#FFD68A" stopOpacity={0.6} />
          <Stop offset={0.35} stopColor="#FFC46B" stopOpacity={0.22} />
          <Stop offset={1} stopColor="#FFC46B" stopOpacity={0} />
        </RadialGradient>
        <LinearGradient id={names.wall} x1="0" y1="0" x2="0" y2="1">
          <Stop offset={0} stopColor="#0B1410" stopOpacity={0.6} />
          <Stop offset={1} stopColor="#0B1410" stopOpacity={0} />
        </LinearGradient>
        <LinearGradient id={names.dusk} x1="0" y1="0" x2="0" y2="1">
          <Stop offset={0} stopColor={high} />
          <Stop offset={1} stopColor={low} />
        </LinearGradient>
      </Defs>
      <Rect width={VW} height={FLOOR} fill={`url(#${names.wall})`} />
      {/* The window, with the evening behind it. */}
      <Path d="M372 270V206Q372 172 470 152Q568 172 568 206V270Z" fill="#1B2A22" />
      <Path d="M386 262V208Q386 184 470 166Q554 184 554 208V262Z" fill={`url(#${names.dusk})`} />
      <Path d={LATTICE} stroke={ATAY.cedarLight} strokeWidth={2} opacity={0.7} />
      <Path
        d="M372 270V206Q372 172 470 152Q568 172 568 206V270Z"
        fill="none"
        stroke={ATAY.cedarLight}
        strokeWidth={4}
      />
      <Rect x={364} y={262} width={212} height={7} rx={2} fill={ATAY.cedarLight} />
      {/* Tiles along the foot of the wall. */}
      <Rect y={262} width={364} height={38} fill="#1F4A40" />
      <Rect x={576} y={262} width={VW - 576} height={38} fill="#1F4A40" />
      <Rect x={364} y={269} width={212} height={31} fill="#1F4A40" />
      <Path d={TILES} fill="#E9DCC0" opacity={0.85} />
      <Path d={TILES} fill="none" stroke="#15352E" strokeWidth={1} />
      <Path d={BETWEEN} fill={ATAY.lamp} opacity={0.85} />
      <Rect y={296} width={VW} height={4} fill="#0E211C" />
      <Rect y={30} width={VW} height={2} fill={ATAY.cedarLight} opacity={0.4} />
      {Array.from({length: 25}, (_, k) => (
        <Rect
          key={k}
          x={6 + 40 * k}
          y={8}
          width={22}
          height={14}
          rx={3}
          fill={ATAY.cedarLight}
          opacity={0.6}
        />
      ))}
      {LAMPS.map(x => (
        <G key={x}>
          <Circle cx={x} cy={142} r={120} fill={`url(#${names.glow})`} />
          <Lamp x={x} />
        </G>
      ))}
    </G>
  )
}

function Lamp({x}: {x: number}) {
  // Only x moves a lamp; its heights are fixed to suit the cord from y 30 and the glow centred at
  // 142. For x = 170 the body narrows from 152–188 at the top to 158–182 lower down.
  const body = `M${x - 18} 126H${x + 18}L${x + 12} 160Q${x} 170 ${x - 12} 160Z`
  return (
    <G>
      <Path d={`M${x} 30V112`} stroke={ATAY.lampDeep} strokeWidth={2} />
      <Path d={`M${x - 16} 126Q${x} 104 ${x + 16} 126Z${body}`} fill={ATAY.lamp} />
      <Path d={`M${x - 18} 126H${x + 18}`} stroke={ATAY.lampDeep} strokeWidth={1.6} />
      {[-8, 0, 8].map(side => (
        <Circle key={side} cx={x + side} cy={140} r={2.4} fill={ATAY.lampDeep} />
      ))}
      <Circle cx={x} cy={170} r={3} fill={ATAY.lampDeep} />
    </G>
  )
}
