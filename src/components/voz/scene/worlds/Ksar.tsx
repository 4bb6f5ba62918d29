/*
 * Paints a walled town: a low sun behind a toothed wall, two towers, a gate, palms and a well. The
 * sun has to come before the wall, which hides its lower part, and the shadows come before the
 * palms that stand on them. Tower and Well place their parts relative to the position they are
 * given, while gate and wall have fixed places.
 */
import {useId} from 'react'
import {Circle, Defs, Ellipse, G, Path, RadialGradient, Rect, Stop} from 'react-native-svg'
import {KSAR, WORLDS} from '@/lib/voz/look/scene-look'
import {Palm} from './Palm'
import {FLOOR, VW} from './size'

/** A tooth every 22 units; the last one is cut by the edge. */
export function wallPath() {
  let path = 'M0 190'
  // One tooth is 4 flat, 4 up, 6 across, 4 down and 4 flat. The teeth share their end points, so
  // the outline has no gaps, and Math.min brings the last point back to VW before the path turns
  // down.
  for (let s = 0; s < VW; s += 22) {
    path += `L${s + 4} 190L${s + 8} 180L${s + 14} 180L${s + 18} 190L${Math.min(s + 22, VW)} 190`
  }
  return `${path}L${VW} ${FLOOR}L0 ${FLOOR}Z`
}

const GATE = 'M372 300V236A28 28 0 0 1 428 236V300Z'
/**
 * The frame shares the gate's centre at x 400 and stands 6 outside it. It is left open at the
 * foot, so that no stroke runs along the ground.
 */
const ARCH = 'M366 300V236A34 34 0 0 1 434 236V300'

export function KsarBack() {
  const sun = `ks-sun-${useId()}`
  return (
    <G>
      <Defs>
        <RadialGradient id={sun}>
          <Stop offset={0} stopColor={WORLDS.ksar.glowCore} stopOpacity={0.9} />
          <Stop offset={1} stopColor={WORLDS.ksar.glowCore} stopOpacity={0} />
        </RadialGradient>
      </Defs>
      <Circle cx={470} cy={60} r={110} fill={`url(#${sun})`} />
      <Path d={wallPath()} fill={KSAR.wallLight} />
      <Rect y={250} width={VW} height={50} fill={KSAR.wallShade} opacity={0.35} />
      <Tower x={150} top={112} width={80} />
      <Tower x={640} top={124} width={72} />
      <Path d={GATE} fill={KSAR.window} />
      <Path d={ARCH} fill="none" stroke={KSAR.wallShade} strokeWidth={4} />
      <Ellipse cx={330} cy={318} rx={90} ry={10} fill={KSAR.shade} />
      <Ellipse cx={820} cy={316} rx={80} ry={9} fill={KSAR.shade} />
      <Palm x={330} base={312} height={210} lean={-16} />
      <Palm x={820} base={310} height={180} lean={14} />
      <Palm x={20} base={318} height={250} lean={22} />
      <Well x={560} y={318} />
    </G>
  )
}

function Tower({x, top, width: w}: {x: number; top: number; width: number}) {
  // Four merlons share the top, less 10 at each end. A width of 80 gives 15 each: 4 up, 7 across,
  // 4 down. The width has to stay above 52, or the flat part, merlon - 8, vanishes and then runs
  // backwards.
  const merlon = (w - 20) / 4
  const merlons = [0, 1, 2, 3]
    .map(k => `M${x + 10 + k * merlon} ${top}l4 -12h${merlon - 8}l4 12Z`)
    .join('')
  return (
    <G>
      <Path d={`M${x} 300L${x + 8} ${top}H${x + w - 8}L${x + w} 300Z`} fill={KSAR.wall} />
      <Path
        d={`M${x + 0.62 * w} 300L${x + 0.6 * w} ${top}H${x + w - 8}L${x + w} 300Z`}
        fill={KSAR.wallShade}
        opacity={0.55}
      />
      <Path d={merlons} fill={KSAR.wall} />
      <Rect x={x + 12} y={top + 20} width={w - 24} height={6} fill={KSAR.wallShade} opacity={0.7} />
      <Rect x={x + w / 2 - 5} y={top + 40} width={10} height={16} fill={KSAR.window} />
      <Rect x={x + w / 2 - 4} y={top + 82} width={8} height={12} fill={KSAR.window} />
    </G>
  )
}

/** A round wall with a beam over it, from which the rope hangs. */
function Well({x, y}: {x: number; y: number}) {
  // Posts and rope come first, so that the wall covers the feet of the posts. The small vessel
  // comes last and hides the rope's end: both stop at y - 16. The wall's foot has the same radii
  // as its rim, 26 by 7, which makes it look round.
  return (
    <G>
      <Ellipse cx={x + 10} cy={y + 2} rx={40} ry={7} fill={KSAR.shade} />
      <Path d={`M${x - 24} ${y}V${y - 52}M${x + 24} ${y}V${y - 52}`} {...POST} />
      <Path d={`M${x - 30} ${y - 50}H${x + 30}`} {...POST} />
      <Path d={`M${x} ${y - 50}V${y - 16}`} stroke={KSAR.palmTrunkLight} strokeWidth={1.6} />
      <Path
        d={`M${x - 26} ${y - 20}V${y - 2}A26 7 0 0 0 ${x + 26} ${y - 2}V${y - 20}Z`}
        fill={KSAR.wall}
      />
      <Path
        d={`M${x + 6} ${y - 20}V${y + 5}A26 7 0 0 0 ${x + 26} ${y - 2}V${y - 20}Z`}
        fill={KSAR.wallShade}
        opacity={0.55}
      />
      <Ellipse cx={x} cy={y - 20} rx={26} ry={7} fill={KSAR.wallLight} />
      <Ellipse cx={x} cy={y - 20} rx={20} ry={4.6} fill={KSAR.window} />
      <Path d={`M${x - 5} ${y - 26}H${x + 5}L${x + 4} ${y - 16}H${x - 4}Z`} fill={KSAR.palmTrunk} />
    </G>
  )
}

/**
 * Well reads this only when it renders, after the module has loaded, so it may stand below. As
 * const keeps 'round' a literal, which the type of strokeLinecap asks for.
 */
const POST = {stroke: KSAR.palmTrunk, strokeWidth: 4, strokeLinecap: 'round'} as const
