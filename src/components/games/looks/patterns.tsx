/*
 * Draws the five patterns that can lie on a card's back, each as a component that takes only an
 * ink colour. Positions and most path strings are worked out once, when the module loads, and the
 * components then paint them in a few large paths. CardBackArt picks one through PATTERNS and
 * clips it to the field from 5 to 95 across and 5 to 135 down.
 */
import type {ComponentType, ReactNode} from 'react'
import {G, Path} from 'react-native-svg'
import type {Pattern} from '@/lib/games/look/looks'
import {circle, diamond, star} from '../cards/shape'
import {Mark} from './Mark'

/** The patterns of the backs, in a box of 100 by 140. A back has no top: each looks the same turned round. */

interface Props {
  ink: string
}

/** The inner reach of a star made of two squares. */
const KHATAM = {points: 8, inner: 0.766}

/**
 * Lists column and row pairs, one row after another. With 7 columns, cell 8 gives [1, 1].
 */
const cells = (columns: number, rows: number) =>
  Array.from({length: columns * rows}, (_, cell) => [cell % columns, Math.floor(cell / columns)])

/**
 * Paints its children twice, the second time turned about the middle, so (16, 18) shows up again
 * at (84, 122). Children need to draw only one half.
 */
const Turned = ({children}: {children: ReactNode}) => (
  <>
    {children}
    <G transform="rotate(180 50 70)">{children}</G>
  </>
)

/** Beads on a trellis, which ends around the rosette. */
const BEADS = cells(7, 11)
  .map(([column, row]) => [8 + 14 * column + (row % 2) * 7, 10 + 12 * row])
  .filter(([x, y]) => isOnTrellis(x, y))
/**
 * Joins each bead to its two neighbours in the row below, if they are there. A thread stops
 * equally short of both beads, as 7 - 1.9 is 5.1 and 12 - 3.2 is 8.8. The bead at (8, 10) gets
 * just the thread to (15, 22).
 */
const THREADS = BEADS.flatMap(([x, y]) =>
  [-1, 1]
    .filter(side => isOnTrellis(x + 7 * side, y + 12))
    .map(side => `M${x + 1.9 * side} ${y + 3.2}L${x + 5.1 * side} ${y + 8.8}`),
).join('')

/**
 * Stays a function declaration, because BEADS and THREADS call it further up while the module
 * loads, and a const would not be set by then.
 */
function isOnTrellis(x: number, y: number) {
  // Odd rows are shifted by 7, so their last bead would stand at 99 and is dropped here. The bead
  // at (29, 70) is exactly 21 from the middle and is left out too.
  return x >= 8 && x <= 92 && y <= 130 && Math.hypot(x - 50, y - 70) > 21
}

const Lattice = ({ink}: Props) => (
  <>
    <Path d={THREADS} stroke={ink} strokeWidth={0.7} strokeOpacity={0.6} />
    <Path d={BEADS.map(([x, y]) => diamond(x, y, 2.4, 2.1)).join('')} fill={ink} />
    <Path d={star(50, 70, 19, KHATAM)} fill="none" stroke={ink} />
    <Path
      d={star(50, 70, 15.5, KHATAM) + star(50, 70, 8.5, {points: 8, inner: 0.5})}
      fill={ink}
      fillRule="evenodd"
    />
  </>
)

const TILES = cells(4, 6).map(([column, row]) => [20 + 20 * column, 20 + 20 * row])
/**
 * The joints lie half a step off the tiles, in the gaps between four of them and around the
 * border.
 */
const JOINTS = cells(5, 7).map(([column, row]) => [10 + 20 * column, 10 + 20 * row])

const Zellige = ({ink}: Props) => (
  <>
    <Path
      d={TILES.map(([x, y]) => star(x, y, 9.4, KHATAM) + star(x, y, 5.6, KHATAM)).join('')}
      fill={ink}
      fillOpacity={0.92}
      fillRule="evenodd"
    />
    <Path d={TILES.map(([x, y]) => star(x, y, 3.4, {points: 8, inner: 0.5})).join('')} fill={ink} />
    <Path d={JOINTS.map(([x, y]) => diamond(x, y, 3.2)).join('')} fill={ink} fillOpacity={0.55} />
  </>
)

/** From the farthest to the nearest: the ridge, and how light the sand is. */
const DUNES = [
  {ridge: 'M5 96C22 84 34 84 50 92C66 100 80 98 95 86', light: 0.16},
  {ridge: 'M5 108C24 96 40 104 54 108C70 112 82 108 95 100', light: 0.22},
  {ridge: 'M5 122C20 112 34 112 50 118C68 124 82 122 95 114', light: 0.34},
]
/**
 * The 24 rays are 15 degrees apart and start straight up: ray 0 runs from (50, 55.5) to (50, 50).
 * Long and short ones alternate, and a half turn maps ray n to n + 12, which has the same length.
 */
const RAYS = Array.from({length: 24}, (_, ray) => {
  const x = Math.sin((ray * Math.PI) / 12)
  const y = -Math.cos((ray * Math.PI) / 12)
  const end = ray % 2 ? 17.5 : 20
  return `M${(50 + 14.5 * x).toFixed(2)} ${(70 + 14.5 * y).toFixed(2)}L${(50 + end * x).toFixed(2)} ${(70 + end * y).toFixed(2)}`
}).join('')

/**
 * Each ridge runs from x 5 to 95, so the closing V135H5Z goes down the right side of the field and
 * back along its foot. A ridge with other ends would leave a slanted edge.
 */
const Dunes = ({ink}: Props) => (
  <>
    <Turned>
      {DUNES.map(({ridge, light}) => (
        <Path key={ridge} d={`${ridge}V135H5Z`} fill={ink} fillOpacity={light} />
      ))}
      <Path
        d={DUNES.map(({ridge}) => ridge).join('')}
        fill="none"
        stroke={ink}
        strokeWidth={0.8}
        strokeOpacity={0.85}
      />
    </Turned>
    <Path d={circle(50, 70, 11)} fill={ink} />
    <Path d={RAYS} stroke={ink} strokeLinecap="round" />
  </>
)

/** Half the sky: where a star stands, and how far it shines. */
const BRIGHT = [
  [16, 18, 3.2],
  [38, 14, 1.9],
  [62, 20, 4.5],
  [84, 14, 2.2],
  [24, 34, 2],
  [80, 36, 3.5],
  [14, 52, 4],
  [88, 56, 1.8],
  [46, 30, 1.6],
  [30, 48, 1.5],
  [70, 50, 1.6],
]
const FAINT = [
  [28, 22],
  [52, 12],
  [72, 28],
  [92, 26],
  [10, 36],
  [36, 40],
  [60, 38],
  [90, 46],
  [22, 60],
  [10, 66],
  [54, 22],
  [76, 16],
]
/**
 * The corners of these lines are places of stars in BRIGHT, so a star that moves there must move
 * here as well.
 */
const FIGURES = 'M16 18L24 34L14 52M62 20L80 36L84 14'
const SKY =
  BRIGHT.map(([x, y, r]) => star(x, y, r, {points: 4, inner: 0.3})).join('') +
  FAINT.map(([x, y]) => circle(x, y, 0.55)).join('')

const Stars = ({ink}: Props) => (
  <>
    <Turned>
      <Path d={FIGURES} fill="none" stroke={ink} strokeWidth={0.4} strokeOpacity={0.5} />
      <Path d={SKY} fill={ink} />
    </Turned>
    <Path
      d={circle(50, 70, 22) + circle(50, 70, 17.5)}
      fill="none"
      stroke={ink}
      strokeWidth={0.6}
      strokeOpacity={0.6}
    />
    <Path
      d={star(50, 70, 16, {points: 8, inner: 0.4}) + star(50, 70, 22, {points: 4, inner: 0.2})}
      fill={ink}
    />
  </>
)

/** The glow: ever larger and fainter stars. */
const GLOW = [
  {size: 142, opacity: 0.22},
  {size: 110, opacity: 0.34},
  {size: 80, opacity: 0.6},
]

/**
 * The two largest stars are wider than the field and rely on the clip in CardBackArt. The group's
 * opacity multiplies that of the fill: 0.22 times 0.2 makes 0.044.
 */
const Brand = ({ink}: Props) => (
  <>
    {GLOW.map(({size, opacity}) => (
      <G key={size} opacity={opacity}>
        <Mark ink={ink} size={size} outline />
      </G>
    ))}
    <Mark ink={ink} size={48} />
  </>
)

/**
 * Being a Record over Pattern, this does not compile while a pattern has no drawing.
 */
export const PATTERNS: Record<Pattern, ComponentType<Props>> = {
  lattice: Lattice,
  zellige: Zellige,
  dunes: Dunes,
  stars: Stars,
  mark: Brand,
}
