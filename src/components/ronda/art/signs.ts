/*
 * Builds the picture of each suit as a list of shapes in a box of 100 by 100, once in full detail
 * and once flattened for the corners. The lists are made when the module loads, and the lookups
 * hand out the same arrays each time, which is why they are typed readonly. Later shapes lie over
 * earlier ones, so the order within a list is part of the drawing. The detailed signs also name
 * gradients such as `url(#oroRim)`, which must be defined wherever they are drawn.
 */
import type {Suit} from '@/lib/ronda/deck'
import {SUIT} from '@/lib/ronda/look'
import {disc, dots, khatamPath, line, path, type Shape} from './shapes'

/** The ink of each suit: its numerals, its frame, and the arch behind its people. */
export const INK: Readonly<Record<Suit, string>> = {
  O: '#B0700A',
  C: '#B3231F',
  E: '#1F4F8F',
  B: '#1B6B36',
}

/**
 * Points spread evenly on a circle about the middle of the box, starting on the right. `around(4,
 * 10)` gives (60, 50), (50, 60), (40, 50) and (50, 40), give or take rounding.
 */
const around = (count: number, r: number) =>
  Array.from({length: count}, (_, i) => {
    // Divided by `count`, not by `count - 1`, so the last point stops one step short of the first
    // and doesn't fall on it. Twenty points stand 18 degrees apart.
    const angle = (2 * Math.PI * i) / count
    return [50 + r * Math.cos(angle), 50 + r * Math.sin(angle)] as const
  })

/**
 * From the rim inwards, each shape smaller than the one it lies on. The ring of dots at 39.6 sits
 * in the band left between the inner disc, whose stroke ends at 34.3, and the stroke of the rim,
 * which begins at 44.3.
 */
const coin: Shape[] = [
  disc(50, 50, 46, {fill: 'url(#oroRim)', stroke: SUIT.oroDeep, sw: 3.4}),
  path(dots(around(20, 39.6), 2.3), {fill: SUIT.oroDeep}),
  disc(50, 50, 33, {fill: 'url(#oroFace)', stroke: SUIT.oroDeep, sw: 2.6}),
  path(khatamPath(50, 50, 29, 0.6), {fill: SUIT.copa}),
  path(khatamPath(50, 50, 17, 0.72), {fill: SUIT.oroLight, stroke: SUIT.oroDeep, sw: 1.6}),
  disc(50, 50, 6.4, {fill: SUIT.espada}),
]

/**
 * The bowl comes after the foot and hides the top of the stem. The two ellipses at the mouth
 * follow the bowl, because they cover its upper edge at y 13, and the knot comes last to lie
 * across the stem.
 */
const cup: Shape[] = [
  // The foot, the stem with its knot, and the bowl.
  path(
    'M46 60H54L55 76C58 82 70 85 74 91C75 94 73.5 96 71 96H29C26.5 96 25 94 26 91C30 85 42 82 45 76Z',
    {fill: 'url(#goldBar)', stroke: SUIT.oroDeep, sw: 2.4},
  ),
  path('M16 13C15 41 28 61 50 63C72 61 85 41 84 13Z', {
    fill: 'url(#copaBody)',
    stroke: SUIT.copaDeep,
    sw: 2.6,
  }),
  path('M17.4 27Q50 37 82.6 27C81.8 32 80.6 36 79 40Q50 49.6 21 40C19.4 36 18.2 32 17.4 27Z', {
    fill: 'url(#goldBar)',
    stroke: SUIT.oroDeep,
    sw: 1.4,
  }),
  path(
    dots(
      [
        [32, 37],
        [50, 39.4],
        [68, 37],
      ],
      3.3,
    ),
    {fill: SUIT.copaDeep},
  ),
  {
    k: 'ellipse',
    cx: 50,
    cy: 13,
    rx: 35,
    ry: 8,
    fill: 'url(#goldBar)',
    stroke: SUIT.oroDeep,
    sw: 2.2,
  },
  {k: 'ellipse', cx: 50, cy: 13.6, rx: 28, ry: 5, fill: SUIT.copaDeep},
  {k: 'ellipse', cx: 50, cy: 71, rx: 9.5, ry: 5, fill: SUIT.copa, stroke: SUIT.oroDeep, sw: 1.8},
]

/**
 * The blade ends at y 68 and the grip begins at 74. The guard is drawn after both and bridges that
 * gap, so it has to stay behind them in the list. The two knobs mirror each other about x 50: 26.6
 * and 73.4.
 */
const sword: Shape[] = [
  path('M50 1.5L57.4 13L56.8 68H43.2L42.6 13Z', {
    fill: 'url(#blade)',
    stroke: SUIT.espadaDeep,
    sw: 2.4,
    round: true,
  }),
  line('M50 15V60', SUIT.espadaDeep, 1.8, 0.5),
  path('M45.4 74H54.6L54 90H46Z', {fill: SUIT.espada, stroke: SUIT.espadaDeep, sw: 1.8}),
  line('M46 80.6L54 78M46.2 86L53.8 83.4', SUIT.oroLight, 1.5),
  path(
    'M28 61.5C34 66 41 67 50 67C59 67 66 66 72 61.5L74 67.5C68 73 61 73.6 56.5 74.4L50 78L43.5 74.4C39 73.6 32 73 26 67.5Z',
    {fill: 'url(#goldBar)', stroke: SUIT.oroDeep, sw: 1.8, round: true},
  ),
  disc(26.6, 63.8, 4.4, {fill: 'url(#oroRim)', stroke: SUIT.oroDeep, sw: 1.6}),
  disc(73.4, 63.8, 4.4, {fill: 'url(#oroRim)', stroke: SUIT.oroDeep, sw: 1.6}),
  disc(50, 93, 5.6, {fill: 'url(#oroRim)', stroke: SUIT.oroDeep, sw: 1.8}),
]

/**
 * The leaves come first so that the stick covers their inner ends. The band near the bottom comes
 * after the grain, which would otherwise run across it.
 */
const club: Shape[] = [
  // Two leaves on their boughs, the stick with its cut top, and the grain of its wood.
  path(
    'M36 36C29.5 35 26 29.5 26.5 20.5C33 21.5 37 27 37.5 34ZM62 57.5C63 49 68.5 43.5 78 43C78 52.5 71.5 59 62.5 60.5Z',
    {fill: SUIT.bastoLight, stroke: SUIT.bastoDeep, sw: 2, round: true},
  ),
  line('M35.5 34L29 24.5M64 57.5L73.5 47.5', SUIT.bastoDeep, 1.2, 0.7),
  path(
    'M45 96.5C44.6 82 42.6 66 39.2 49L32 40.5L37.5 36.5L37 34C34.6 25 35 16 36.6 9C38.6 2.5 61.4 2.5 63.4 9C65 17 64.6 28 62.6 39C61.8 44 60.9 49 60 54.5L65.5 56.5L63 63L58.2 63.5C56.6 74 55.6 85 55 96.5C52.5 99 47.5 99 45 96.5Z',
    {fill: 'url(#club)', stroke: SUIT.bastoDeep, sw: 2.4, round: true},
  ),
  {
    k: 'ellipse',
    cx: 50,
    cy: 9.2,
    rx: 12.4,
    ry: 4.4,
    fill: SUIT.oroLight,
    stroke: SUIT.bastoDeep,
    sw: 1.6,
  },
  {k: 'ellipse', cx: 50, cy: 9.2, rx: 5.6, ry: 1.8, fill: 'none', stroke: SUIT.oroDeep, sw: 1.2},
  line(
    'M41 19C40.4 28 42.5 36 43.8 45M57 22C57.6 30 56 37 54.8 44M50 56C50.6 66 50 78 49.6 88',
    SUIT.bastoDeep,
    1.8,
    0.5,
  ),
  path('M43.6 80.5L56.4 79.5L55.9 86L44.2 87Z', {fill: SUIT.oro, stroke: SUIT.bastoDeep, sw: 1.4}),
]

const SIGNS: Readonly<Record<Suit, readonly Shape[]>> = {O: coin, C: cup, E: sword, B: club}

/** The sign of a suit in its own box of 100 by 100. */
export const suitShapes = (suit: Suit) => SIGNS[suit]

/** The same signs as the corners show them: what is left of them where a point is a hand wide. */
const MARKS: Readonly<Record<Suit, readonly Shape[]>> = {
  O: [
    disc(50, 50, 46, {fill: INK.O}),
    disc(50, 50, 35, {fill: SUIT.oroLight}),
    path(khatamPath(50, 50, 28, 0.6), {fill: INK.O}),
  ],
  C: [
    path(
      'M12 8H88C88 38 76 56 57 61V74C67 78 74 83 77 94H23C26 83 33 78 43 74V61C24 56 12 38 12 8Z',
      {fill: INK.C},
    ),
    path('M17 24H83C82 30 80.5 34 78.5 38H21.5C19.5 34 18 30 17 24Z', {fill: SUIT.oroLight}),
  ],
  E: [
    path('M50 -4L61 12V58H84V71H58V84H66V99H34V84H42V71H16V58H39V12Z', {fill: INK.E}),
    path('M47.4 14H52.6V56H47.4Z', {fill: SUIT.steelLight}),
  ],
  B: [
    path(
      'M41 101L37 64L16 53L23 38L35 43C30 28 29 14 34 4C40 -4 60 -4 66 4C71 14 70 24 67 32L80 20L89 33L64 56L59 101Z',
      {fill: INK.B},
    ),
    {k: 'ellipse', cx: 50, cy: 8, rx: 11, ry: 5, fill: SUIT.oroLight},
  ],
}

/**
 * These use flat fills only, so they need no gradients. The sword starts at y -4 and the club ends
 * at 101, so clipping to the 100 by 100 box would cut their ends.
 */
export const markShapes = (suit: Suit) => MARKS[suit]

/**
 * Two colours, each paired with a darker tone of itself.
 */
export interface Garment {
  main: string
  deep: string
  accent: string
  accentDeep: string
}

/** What the people of each suit wear. */
export const GARMENT: Readonly<Record<Suit, Garment>> = {
  O: {main: '#E2A032', deep: '#8A4E10', accent: '#2F7F86', accentDeep: '#164A50'},
  C: {main: '#C5322C', deep: '#701214', accent: '#E9B44A', accentDeep: '#94601A'},
  E: {main: '#2F69B0', deep: '#14335C', accent: '#C8463A', accentDeep: '#74201C'},
  B: {main: '#348F4C', deep: '#134A28', accent: '#DE8A34', accentDeep: '#88480F'},
}
