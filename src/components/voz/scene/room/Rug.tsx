/*
 * Draws a rug in coordinates of its own, where u runs along it and v from the far edge at 0 to the
 * near edge at 1; the helpers from `plane` turn these into points and paths. Shadow, border and
 * field come first, then the pattern belonging to the id, and the fringe last. Paths that need no
 * colour are partly built once on loading, and the patterns take their colours from RUGS
 * themselves.
 */
import type {ComponentType} from 'react'
import {G, Path} from 'react-native-svg'
import type {RugId} from '@/lib/voz/look/look'
import {RUGS, WINK} from '@/lib/voz/look/scene-look'
import {at, diamond, line, type Point, poly, quad} from './plane'

const range = (count: number) => Array.from({length: count}, (_, i) => i)

/**
 * Goes past 1 on the right and in front, which is where the shadow shows from under the rug.
 */
const SHADOW = poly([
  [0.01, 0.06],
  [1.02, 0.06],
  [1.03, 1.04],
  [0, 1.04],
])
/**
 * Dividing by 39 puts the first of the 40 threads at 0.02 and the last at 0.98.
 */
const FRINGE = range(40)
  .map(k => at(0.02 + (0.96 * k) / 39, 1))
  .map(({x, y}) => `M${x} ${y}l-1 6`)
  .join('')

export function Rug({id}: {id: RugId}) {
  const look = RUGS[id]
  // An id without an entry gives undefined, and the rug then stays plain.
  const Pattern = patterns[id]
  return (
    <G>
      <Path d={SHADOW} fill={WINK.shadow} />
      <Path d={quad(0, 0, 1, 1)} fill={look.border} />
      <Path d={quad(0.04, 0.08, 0.96, 0.92)} fill={look.field} />
      {Pattern && <Pattern />}
      <Path d={FRINGE} stroke={id === 'hanbal' ? look.a : look.c} strokeWidth={1.4} />
    </G>
  )
}

/** An upright square around a point of the rug. */
function square(u: number, v: number, side: number) {
  // Only the middle goes through `at`. The side is in units of the drawing, so the square stays
  // upright and does not follow the slant of the rug.
  const {x, y} = at(u, v)
  return `M${x - side / 2} ${y - side / 2}h${side}v${side}h${-side}Z`
}

/**
 * The near row gets squares of 5 and the far row of 4, since a square does not shrink with
 * distance by itself.
 */
const DOTS = range(22)
  .map(i => 0.06 + 0.04 * i)
  .map(u => square(u, 0.12, 4) + square(u, 0.88, 5))
  .join('')
const MEDALLIONS = [0.2, 0.5, 0.8]

function Zarbiya() {
  const {a, b, c} = RUGS.zarbiya
  // Called from the largest to the smallest size, so that each diamond leaves a rim of the one
  // beneath it.
  const nested = (across: number, deep: number) =>
    MEDALLIONS.map(u => diamond(u, 0.5, across, deep)).join('')
  return (
    <G>
      <Path d={quad(0.08, 0.16, 0.92, 0.84)} fill="none" stroke={a} strokeWidth={2} />
      <Path d={DOTS} fill={c} />
      <Path d={nested(0.12, 0.28)} fill={a} />
      <Path d={nested(0.08, 0.2)} fill={b} />
      <Path d={nested(0.035, 0.1)} fill={c} />
    </G>
  )
}

/**
 * Where a band starts, how deep it is, and its colour: the first goes from 0.14 to 0.2.
 */
const BANDS = [
  [0.14, 0.06, 'b'],
  [0.22, 0.02, 'a'],
  [0.3, 0.1, 'a'],
  [0.44, 0.04, 'c'],
  [0.52, 0.1, 'b'],
  [0.66, 0.02, 'a'],
  [0.72, 0.08, 'a'],
] as const

/**
 * The peak has the smaller v, so the teeth point to the far edge. Both rows stand on the near edge
 * of a band: 0.3 + 0.1 = 0.4 and 0.72 + 0.08 = 0.8.
 */
const teeth = (foot: number, peak: number) =>
  range(14)
    .map(i => 0.08 + 0.065 * i)
    .map(u =>
      poly([
        [u, foot],
        [u + 0.025, peak],
        [u + 0.05, foot],
      ]),
    )
    .join('')

function Hanbal() {
  const look = RUGS.hanbal
  return (
    <G>
      {BANDS.map(([v, deep, colour]) => (
        <Path key={v} d={quad(0.04, v, 0.96, v + deep)} fill={look[colour]} />
      ))}
      <Path d={teeth(0.4, 0.31)} fill={look.field} />
      <Path d={teeth(0.8, 0.72)} fill={look.b} />
    </G>
  )
}

const ZIGZAGS = [
  [0.2, 'a'],
  [0.36, 'b'],
  [0.52, 'c'],
  [0.68, 'a'],
  [0.82, 'b'],
] as const

function Kilim() {
  // The 17 points run from 0.06 to 0.94 and swing unevenly about the centre: for 0.2 they
  // alternate between 0.24 and 0.14.
  const look = RUGS.kilim
  return (
    <G>
      {ZIGZAGS.map(([centre, colour]) => (
        <Path
          key={centre}
          d={line(range(17).map((k): Point => [0.06 + 0.055 * k, centre + (k % 2 ? -0.06 : 0.04)]))}
          fill="none"
          stroke={look[colour]}
          strokeWidth={5}
          strokeLinejoin="miter"
        />
      ))}
    </G>
  )
}

/**
 * `first` is 0 or 1 and picks every other thread, so two calls interleave 30 threads in two
 * colours, from v = 0.1 to about 0.88.
 */
const weft = (first: number) =>
  range(15)
    .map(i => 0.1 + 0.027 * (2 * i + first))
    .map(v =>
      line([
        [0.04, v],
        [0.96, v],
      ]),
    )
    .join('')
/**
 * Interleaved like the weft: two calls give 12 diamonds along the middle, from u = 0.09 to 0.915.
 */
const gems = (first: number) =>
  range(6)
    .map(i => diamond(0.09 + 0.075 * (2 * i + first), 0.5, 0.03, 0.06))
    .join('')

function Hasira() {
  // The stripe in the border's colour is drawn after the threads and covers them between 0.42 and
  // 0.58, which leaves a plain ground for the diamonds.
  const {border, a, b, c} = RUGS.hasira
  return (
    <G>
      <Path d={weft(0)} stroke={c} strokeWidth={1.2} opacity={0.55} />
      <Path d={weft(1)} stroke={a} strokeWidth={1.2} opacity={0.55} />
      <Path d={quad(0.04, 0.42, 0.96, 0.58)} fill={border} />
      <Path d={gems(0)} fill={b} />
      <Path d={gems(1)} fill={c} />
    </G>
  )
}

const patterns: Partial<Record<RugId, ComponentType>> = {
  zarbiya: Zarbiya,
  hanbal: Hanbal,
  kilim: Kilim,
  hasira: Hasira,
}
