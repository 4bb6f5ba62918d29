/*
 * Paints a desert night: a faint band of light, stars, a crescent moon, two ridges of dunes with a
 * lit tent between them, and a ring of stones with crossed logs in front. The ridges are painted
 * from far to near, so each covers the foot of what lies behind it. The stars are made once at
 * load and shared by every render.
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
import {rng} from '@/lib/games/random'
import {NIGHT} from '@/lib/voz/look/scene-look'

interface Star {
  x: number
  y: number
  r: number
  opacity: number
}

/** The same sky on every phone. */
function starry(): Star[] {
  // The seed fixes the sequence, and each star takes four numbers from it in the order x, y, r,
  // opacity. Another order, or one more draw per star, would change the whole sky.
  const next = rng(4242)
  return Array.from({length: 90}, () => ({
    x: 1000 * next(),
    y: 250 * next(),
    r: 0.6 + 1.4 * next(),
    opacity: 0.35 + 0.6 * next(),
  }))
}

export const STARS = starry()

const WAY =
  'M80 0C120 64 380 88 620 120C780 142 920 190 1000 250V180C900 128 740 94 560 70C380 48 190 40 120 0Z'
/**
 * Both ridges are left open on purpose: closed with V and H they fill the dune, and as they stand
 * they draw the bright rim along the crest alone.
 */
const FAR = 'M0 238C100 230 200 222 300 226S520 210 620 212S880 214 1000 222'
const MIDDLE = 'M0 278C140 262 280 274 420 270S800 250 1000 262'
/**
 * Glow, crescent and the origin of its tilt share this centre, so the moon turns in place. With r
 * = 24 the crescent is 0.28 * 24, about 6.7, at its thickest.
 */
const MOON = {x: 760, y: 78, r: 24}

/** A crescent that is open to the right. */
export const crescent = (x: number, y: number, r: number) =>
  `M${x} ${y - r}A${r} ${r} 0 0 0 ${x} ${y + r}A${0.72 * r} ${r} 0 0 1 ${x} ${y - r}Z`

export function NightBack() {
  const id = useId()
  const way = `n-way-${id}`
  const moon = `n-moon-${id}`
  return (
    <G>
      <Defs>
        <LinearGradient id={way} x1="0" y1="0" x2="1" y2="1">
          {[0, 0.14, 0].map((opacity, i) => (
            <Stop key={i} offset={i / 2} stopColor={NIGHT.star} stopOpacity={opacity} />
          ))}
        </LinearGradient>
        <RadialGradient id={moon}>
          <Stop offset={0} stopColor={NIGHT.moon} stopOpacity={0.35} />
          <Stop offset={1} stopColor={NIGHT.moon} stopOpacity={0} />
        </RadialGradient>
      </Defs>
      <Path d={WAY} fill={`url(#${way})`} />
      {STARS.map(({x, y, r, opacity}) => (
        <Circle key={x} cx={x} cy={y} r={r} fill={NIGHT.star} opacity={opacity} />
      ))}
      <Circle cx={MOON.x} cy={MOON.y} r={70} fill={`url(#${moon})`} />
      <G rotation={-28} origin={`${MOON.x}, ${MOON.y}`}>
        <Path d={crescent(MOON.x, MOON.y, MOON.r)} fill={NIGHT.moon} />
      </G>
      <Path d={`${FAR}V300H0Z`} fill={NIGHT.duneFar} />
      <Path d={FAR} fill="none" stroke={NIGHT.duneRim} strokeWidth={1.5} opacity={0.5} />
      <Path d="M668 218L700 196L738 218Z" fill={NIGHT.tent} />
      <Rect x={698} y={208} width={6} height={10} fill={NIGHT.fire} opacity={0.8} />
      <Path d={`${MIDDLE}V310H0Z`} fill={NIGHT.duneMid} />
      <Path d={MIDDLE} fill="none" stroke={NIGHT.duneRim} strokeWidth={1.5} opacity={0.45} />
      {[0, 1, 2, 3, 4, 5].map(k => (
        <Ellipse
          key={k}
          cx={548 + 11 * k}
          cy={404 + 3 * (k % 2)}
          rx={8}
          ry={5}
          fill={NIGHT.stone}
        />
      ))}
      <Path d="M546 400L612 384M552 384L610 402" stroke={NIGHT.log} strokeWidth={7} />
    </G>
  )
}
