/** Spanish cards: coins, cups, swords and clubs. */
import {type Point, times} from './kit'
import {box, disc, put, type Shape, turned} from './leaf'

/**
 * Describes a card as a flat list of shapes on a face 100 wide and 140 high. `spanish` looks up
 * the size and places for a number, stamps the suit's drawing on them through `put`, and adds
 * frames and corner digits. The tables hold the art and the layout, and the order within a list is
 * the order of painting. A number needs an entry in both PLACES and DIGIT, which cover 1 to 7.
 */
export type Suit = 'coins' | 'cups' | 'swords' | 'clubs'

const GOLD = '#F0B73C'
const BRIGHT = '#FFE08A'
const DEEP = '#B4701A'
const RED = '#C9302C'
const GREEN = '#1E8A56'
const BLUE = '#2F6FB4'
const LINE = '#3A1D10'

/**
 * Draws separate closed triangles around x, y: the tip lies at radius `to`, the two base corners
 * at radius `from`, and `wide` is half the base in radians. With 12 petals, i = 3 gives a quarter
 * turn, so the coin's tip lands at 50 80.
 */
const petals = (x: number, y: number, from: number, to: number, count: number, wide: number) =>
  times(count, i => {
    const at = (angle: number, r: number) => `${x + Math.cos(angle) * r} ${y + Math.sin(angle) * r}`
    const angle = (i / count) * 2 * Math.PI
    return `M${at(angle - wide, from)}L${at(angle, to)}L${at(angle + wide, from)}Z`
  }).join('')

/**
 * Later shapes cover earlier ones. The coin relies on this: its discs shrink from 46 to 5, and the
 * petal bases at radius 13 vanish under the disc of radius 15 that follows them.
 */
const SUIT: Record<Suit, Shape[]> = {
  coins: [
    {path: disc(50, 50, 46), fill: DEEP},
    {path: disc(50, 50, 43), fill: GOLD},
    {path: disc(50, 50, 36), fill: RED},
    {path: disc(50, 50, 32), fill: BRIGHT},
    {path: petals(50, 50, 13, 30, 12, 0.24), fill: DEEP},
    {path: disc(50, 50, 15), fill: DEEP},
    {path: disc(50, 50, 12), fill: GOLD},
    {path: disc(50, 50, 5), fill: GREEN},
  ],
  cups: [
    {
      path: 'M18 14L82 14C82 44 70 58 56 62L56 74C66 78 74 84 76 94L24 94C26 84 34 78 44 74L44 62C30 58 18 44 18 14Z',
      fill: DEEP,
    },
    {
      path: 'M22 17L78 17C77 42 66 55 53 59L53 77C62 80 70 84 72 91L28 91C30 84 38 80 47 77L47 59C34 55 23 42 22 17Z',
      fill: GOLD,
    },
    {
      path: 'M50 17L78 17C77 42 66 55 53 59L53 77C62 80 70 84 72 91L50 91Z',
      fill: DEEP,
      opacity: 0.35,
    },
    {path: 'M22.6 26L77.4 26L75.4 37L24.6 37Z', fill: RED},
    {path: `${disc(36, 31.5, 3)}${disc(50, 31.5, 3)}${disc(64, 31.5, 3)}`, fill: BRIGHT},
    {path: disc(50, 14.5, 29, 0.2), fill: BRIGHT},
    {path: disc(50, 14.5, 24, 0.16), fill: RED},
    {path: disc(50, 67, 6.5, 0.7), fill: GREEN},
  ],
  swords: [
    {path: 'M50 2L57 16L55.5 66L44.5 66L43 16Z', fill: BLUE},
    {path: 'M50 2L50 66L44.5 66L43 16Z', fill: '#BFE0F2'},
    {path: 'M24 66C34 62 66 62 76 66C79 71 74 75 70 72L30 72C26 75 21 71 24 66Z', fill: GOLD},
    {path: 'M45 72L55 72L54 90L46 90Z', fill: RED},
    {path: 'M45.4 76L54.7 76M45.7 81L54.4 81M46 86L54 86', stroke: BRIGHT, width: 1.6},
    {path: disc(50, 93, 5.4), fill: GOLD},
  ],
  clubs: [
    {
      path: 'M42 96L36 40C30 30 34 12 44 6C52 1 64 5 66 16C68 28 64 36 62 44L56 96Z',
      fill: '#5A3418',
    },
    {path: 'M50 4C60 3 65 8 66 16C68 28 64 36 62 44L56 96L50 96Z', fill: LINE, opacity: 0.45},
    {path: 'M43 90L39 42C35 32 38 16 46 10', stroke: '#C98A4A', width: 3},
    {
      path: 'M37 44C24 44 16 36 14 24C28 24 36 32 38 42ZM62 40C74 42 84 36 88 24C74 20 64 28 61 38ZM40 66C30 68 22 62 19 53C30 51 38 57 41 64Z',
      fill: GREEN,
    },
    {
      path: 'M36 42C28 38 22 32 17 27M63 38C71 35 78 30 85 26M40 64C33 61 27 58 22 55',
      stroke: '#8FD8A0',
      width: 1.6,
    },
    {path: `${disc(45, 22, 3)}${disc(56, 34, 3)}${disc(47, 52, 2.6)}`, fill: RED},
  ],
}

const FRAME: Record<Suit, string> = {coins: DEEP, cups: RED, swords: BLUE, clubs: GREEN}

/** Where the marks of a number stand, and how large they are. */
const PLACES: Record<number, [size: number, places: Point[]]> = {
  1: [74, [[42, 62]]],
  2: [
    54,
    [
      [46, 40],
      [54, 100],
    ],
  ],
  3: [
    40,
    [
      [32, 34],
      [66, 62],
      [40, 104],
    ],
  ],
  4: [
    34,
    [
      [31, 42],
      [69, 42],
      [31, 98],
      [69, 98],
    ],
  ],
  5: [
    32,
    [
      [30, 38],
      [70, 38],
      [50, 70],
      [30, 102],
      [70, 102],
    ],
  ],
  6: [
    30,
    [
      [31, 34],
      [69, 34],
      [31, 70],
      [69, 70],
      [31, 106],
      [69, 106],
    ],
  ],
  7: [
    28,
    [
      [30, 32],
      [70, 32],
      [30, 66],
      [70, 66],
      [50, 49],
      [30, 104],
      [70, 104],
    ],
  ],
}

/**
 * Open lines, to be stroked and not filled; `spanish` gives them their colour and thickness.
 */
const DIGIT: Record<number, string> = {
  1: 'M30 28L52 10L52 90M34 90L70 90',
  2: 'M24 30C24 4 76 4 76 32C76 52 24 68 24 90L78 90',
  3: 'M26 22C34 4 74 6 74 28C74 44 58 48 46 48C62 48 78 54 78 70C78 96 30 96 22 74',
  4: 'M64 90L64 10L18 66L82 66',
  5: 'M74 10L32 10L28 46C44 34 78 40 78 66C78 96 32 96 22 76',
  6: 'M70 12C40 16 24 40 24 64C24 98 78 98 78 66C78 38 36 38 26 62',
  7: 'M20 10L80 10L44 90',
}

export function spanish(number: number, suit: Suit): Shape[] {
  // A number without an entry gives undefined here, and taking it apart throws before any shape is
  // made.
  const [size, places] = PLACES[number]
  // Built once and used twice, as it is and through `turned`, so both corners show the same digit.
  const corner: Shape[] = put([{path: DIGIT[number], stroke: LINE, width: 17}], [14, 16], 15)
  // Order matters: the frames and marks come first, then two plain patches from 3.4 to 23 across,
  // then the digits. The frame lines at 5 and 8 would otherwise run through the digits. Seven
  // coins give 7 × 8 = 56 mark shapes.
  return [
    {path: box(5, 5, 90, 130, 4), stroke: FRAME[suit], width: 2.2},
    {path: box(8, 8, 84, 124, 2), stroke: FRAME[suit], width: 0.7},
    ...places.flatMap(place => put(SUIT[suit], place, size)),
    {path: 'M3.4 3.4L23 3.4L23 27L3.4 27Z', fill: '#FFF8E8'},
    ...turned([{path: 'M3.4 3.4L23 3.4L23 27L3.4 27Z', fill: '#FFF8E8'}]),
    ...corner,
    ...turned(corner),
  ]
}
