/** French cards with people of the desert on their courts. */
import {SUIT_PATH} from '@/lib/games/look/suits'
import {SUIT_INK, T} from '@/lib/games/look/table'
import type {Suit} from '@/lib/mariass/deck'
import {type Point, times} from './kit'
import {box, disc, put, type Shape, turned} from './leaf'

/** Ranks as a pen with a broad nib would write them, in a box of 100. */
const RANK: Record<string, string> = {
  A: 'M16 90L50 10L84 90M30 62L70 62M6 90L28 90M72 90L94 90',
  K: 'M26 10L26 90M78 12L28 56M44 44L80 90M14 10L38 10M14 90L38 90M66 10L90 10M68 90L92 90',
  Q: 'M50 10C24 10 14 30 14 50C14 70 24 90 50 90C76 90 86 70 86 50C86 30 76 10 50 10M56 66L90 98',
  J: 'M64 10L64 66C64 84 54 90 42 90C28 90 20 80 20 68M44 10L84 10',
  '9': 'M74 38C74 54 64 62 50 62C36 62 24 54 24 36C24 20 36 10 50 10C66 10 76 22 76 42C76 72 62 90 34 90',
  '10': 'M8 24L24 10L24 90M68 10C50 10 46 30 46 50C46 70 50 90 68 90C86 90 92 70 92 50C92 30 86 10 68 10',
}

/**
 * `put` scales the path by size / 100 and moves its point (50, 50) to `at`. It reads the path
 * through `points`, so a suit path must keep to the absolute orders M, L, H, C, Q, A and Z.
 */
export const pip = (suit: Suit, at: Point, size: number, fill = SUIT_INK[suit]) =>
  put([{path: SUIT_PATH[suit], fill}], at, size)

/**
 * Rank and pip share the column x = 10.5 at the upper left. `put` scales the stroke with the
 * drawing: 15 at size 12.5 becomes 1.875. A rank without an entry in RANK makes `points` throw.
 */
const index = (rank: string, suit: Suit) => [
  ...put([{path: RANK[rank], stroke: SUIT_INK[suit], width: 15}], [10.5, 13], 12.5),
  ...pip(suit, [10.5, 27], 11),
]

interface Court {
  cloth: string
  light: string
  ground: string
  ray: string
}
/**
 * These colour the court panels alone: the corners take SUIT_INK, and the ace returns before it
 * would read them.
 */
const COURT: Record<Suit, Court> = {
  H: {cloth: '#C3313A', light: '#F0705A', ground: '#4A0E22', ray: '#7C1E2E'},
  S: {cloth: '#2559A8', light: '#5E9BE8', ground: '#0B1B3C', ray: '#15325C'},
  C: {cloth: '#137A62', light: '#46B892', ground: '#06302A', ray: '#0F4B40'},
  D: {cloth: '#E07B1E', light: '#FFB65A', ground: '#4A1F0E', ray: '#7A3A16'},
}
const {gold: GOLD, goldBright: BRIGHT, goldDeep: DEEP} = T
const SKIN = '#B97A50'
const SHADE = '#96593A'
const HAIR = '#1B1018'

/** Rays behind a head, cut off at the frame. */
const rays = (colour: string): Shape[] =>
  times(20, i => {
    // Walks from the centre of the head, (50, 37), along an angle to the edge of the upper half of
    // the panel.
    const end = (angle: number): string => {
      const x = Math.cos(angle)
      const y = Math.sin(angle)
      // The half spans x 16 to 84 and y 15 to 70, so from (50, 37) it is 34 to either side, 22 up
      // and 33 down. The nearer edge wins: at angle 0 the side gives 34 and the ray ends at (84,
      // 37). The 1e-6 keeps both distances finite when a sine or cosine is exactly 0.
      const far = Math.min(34 / Math.abs(x || 1e-6), (y < 0 ? 22 : 33) / Math.abs(y || 1e-6))
      return `${50 + x * far} ${37 + y * far}`
    }
    const angle = (i / 20) * 2 * Math.PI
    // A step is 2π / 20, about 0.314, and a wedge takes 0.157 of it, so rays and gaps are equally
    // wide. A wedge over a corner of the frame is cut straight across, which keeps it inside.
    return {path: `M50 37L${end(angle)}L${end(angle + 0.157)}Z`, fill: colour}
  })

/**
 * Sixteen ends, long and short in turn, give eight points. Starting at -π/2 puts the first one at
 * the top, since y grows downwards: star(50, 70, 37) begins at (50, 33), and its next end lies at
 * radius 26.64.
 */
const star = (x: number, y: number, r: number) => {
  const ends = times(16, i => {
    const angle = (i / 16) * 2 * Math.PI - Math.PI / 2
    const long = i % 2 ? r * 0.72 : r
    return `${x + Math.cos(angle) * long} ${y + Math.sin(angle) * long}`
  })
  return `M${ends.join('L')}Z`
}

/**
 * Painted from back to front: neck, skin, shadow on the right half, eyes, lids and brows. It has
 * no mouth, because the king and queen add their own and the jack's cloth covers the place. The
 * three heads share these objects, which is fine as `put` and `turned` build new ones.
 */
const face: Shape[] = [
  {path: 'M45 43L55 43L56 54L50 60L44 54Z', fill: SHADE},
  {path: 'M40.5 32C40 44 44.5 51 50 51C55.5 51 60 44 59.5 32C59 24 41 24 40.5 32Z', fill: SKIN},
  {
    path: 'M50 26L50 36.5L51.8 42L50 42.6L50 51C55.5 51 60 44 59.5 32C59 27 55 26 50 26Z',
    fill: SHADE,
    opacity: 0.75,
  },
  {path: 'M43 36.6C44.6 34.8 46.8 34.9 48 36.8C46.5 37.9 44.4 37.8 43 36.6Z', fill: '#FFF4E0'},
  {path: 'M52 36.8C53.2 34.9 55.4 34.8 57 36.6C55.6 37.8 53.5 37.9 52 36.8Z', fill: '#FFF4E0'},
  {path: disc(45.8, 36.4, 1), fill: HAIR},
  {path: disc(54.2, 36.4, 1), fill: HAIR},
  {path: 'M42.4 36.2C44.4 34 46.8 34.2 48.3 36.4', stroke: HAIR, width: 0.8},
  {path: 'M51.7 36.4C53.2 34.2 55.6 34 57.6 36.2', stroke: HAIR, width: 0.8},
  {
    path: 'M42.2 33C44 31.4 46.6 31.5 48.4 32.8M51.6 32.8C53.4 31.5 56 31.4 57.8 33',
    stroke: HAIR,
    width: 1,
  },
]

/**
 * The robe ends flat at y = 70, the line that `turned` maps onto itself, so the two halves of a
 * court meet there without a gap.
 */
const robe = ({cloth, light}: Court): Shape[] => [
  {path: 'M16 70L16 66C20 57 30 53.5 42 52L58 52C70 53.5 80 57 84 66L84 70Z', fill: cloth},
  {path: 'M50 70L50 58L58 52C70 53.5 80 57 84 66L84 70Z', fill: '#000000', opacity: 0.16},
  {path: 'M42 52L50 66L58 52L62 52.6L50 70L38 52.6Z', fill: GOLD},
  {path: 'M27 70C28 64 30 60 33 56M73 70C72 64 70 60 67 56', stroke: light, width: 0.9},
  {path: 'M20 70C21 66 23 62 25 60M80 70C79 66 77 62 75 60', stroke: light, width: 0.7},
]

/**
 * Order matters within a head, as later shapes cover earlier ones: the queen's veil and back hair
 * come before the face, the beard and turbans after it. Outlines must stop at y = 70, or they
 * would run into the other half.
 */
const HEAD: Record<string, (court: Court) => Shape[]> = {
  // An old man with a white turban and a beard.
  K: court => [
    ...robe(court),
    ...face,
    {
      path: 'M40.6 36C40 48 45 57 50 61C55 57 60 48 59.4 36C58 42 55 43 50 43C45 43 42 42 40.6 36Z',
      fill: '#E9E2D6',
    },
    {path: 'M50 43C55 43 58 42 59.4 36C60 48 55 57 50 61Z', fill: '#BDB2A6'},
    {path: 'M47 46C49 45 51 45 53 46C51 47.6 49 47.6 47 46Z', fill: '#8A3A34'},
    {
      path: 'M36 31C32 20 40 14.6 50 14.6C60 14.6 68 20 64 31C58 26.6 42 26.6 36 31Z',
      fill: '#FBF3E4',
    },
    {path: 'M50 14.6C60 14.6 68 20 64 31C61 28.8 56 27.6 50 27.6Z', fill: '#D9CBB4'},
    {
      path: 'M36.4 26C43 20 54 18 64 22M38 21.4C44 17 54 15.8 61 18M36.4 30.6C44 24 56 23.4 64 28',
      stroke: DEEP,
      width: 0.6,
    },
    {path: star(50, 22, 5), fill: DEEP},
    {path: star(50, 21.6, 4.4), fill: BRIGHT},
    {path: disc(50, 21.6, 1.7), fill: court.cloth},
  ],
  // A woman in a long veil.
  Q: court => [
    {
      path: 'M50 15C36 15 31 27 33 40C34 52 28 60 16 64L16 70L84 70L84 64C72 60 66 52 67 40C69 27 64 15 50 15Z',
      fill: court.cloth,
    },
    {
      path: 'M50 15C64 15 69 27 67 40C66 52 72 60 84 64L84 70L50 70Z',
      fill: '#000000',
      opacity: 0.15,
    },
    {
      path: 'M39 34C37 22 44 19.6 50 19.6C56 19.6 63 22 61 34C62 46 57 54 50 60C43 54 38 46 39 34Z',
      fill: HAIR,
    },
    ...face,
    {
      path: 'M40.4 33C41 27 46 24.6 50 23C54 24.6 59 27 59.6 33C62 25 57 19.6 50 19.6C43 19.6 38 25 40.4 33Z',
      fill: HAIR,
    },
    {path: 'M47.4 45.6C49 44.6 51 44.6 52.6 45.6C51 47.6 49 47.6 47.4 45.6Z', fill: '#B5343C'},
    {
      path: 'M38 36C35 25 41 17.6 50 17.6C59 17.6 65 25 62 36C64 50 58 56 46 64C38 68 30 69 22 70',
      stroke: GOLD,
      width: 1.5,
    },
    {
      path: 'M62 40C62 52 54 60 40 70L84 70L84 66C72 63 65 54 62 40Z',
      fill: court.light,
      opacity: 0.5,
    },
    {
      path: 'M33 44C32 54 27 62 19 67M36 52C33 60 29 65 25 69M68 50C71 59 76 63 82 67',
      stroke: court.light,
      width: 0.8,
    },
    {path: 'M50 19L50 27', stroke: GOLD, width: 0.9},
    {path: star(50, 28, 2.6), fill: BRIGHT},
    {path: `${disc(40.4, 45, 1.5)}${disc(59.6, 45, 1.5)}`, fill: BRIGHT},
    {path: `${disc(40.4, 49, 2.1)}${disc(59.6, 49, 2.1)}`, fill: GOLD},
  ],
  // A young man, his turban drawn over his mouth.
  J: court => [
    ...robe(court),
    ...face,
    {
      path: 'M38 38.6C44 41.4 56 41.4 62 38.6C64 50 58 58 50 62C42 58 36 50 38 38.6Z',
      fill: court.cloth,
    },
    {path: 'M50 40.7C55 40.6 59 40 62 38.6C64 50 58 58 50 62Z', fill: '#000000', opacity: 0.18},
    {
      path: 'M39 43C46 46.4 54 46.4 61.4 43M40 49C46 51.6 54 51.6 60 49',
      stroke: court.light,
      width: 0.7,
    },
    {
      path: 'M36 33C31 20 41 14.8 50 14.8C59 14.8 69 20 64 33C57 27.6 43 27.6 36 33Z',
      fill: court.cloth,
    },
    {
      path: 'M50 14.8C59 14.8 69 20 64 33C60.6 30 55.6 28.8 50 28.8Z',
      fill: '#000000',
      opacity: 0.18,
    },
    {
      path: 'M36 29C42 20 54 18 64.6 24M38 22C44 17 54 16 61 18.4M40 30C46 24 56 24 64.6 30',
      stroke: court.light,
      width: 0.8,
    },
    {path: 'M62 30C68 34 70 46 66 58L60 56C63 46 62 38 60 33Z', fill: court.cloth},
    {path: 'M64 34C67 42 66 50 63.4 56', stroke: court.light, width: 0.7},
    {path: star(44, 23, 3.2), fill: BRIGHT},
  ],
}

/** The face of a card, by its rank and its suit. */
export function french(rank: string, suit: Suit): Shape[] {
  const corner = index(rank, suit)
  const middle = (): Shape[] => {
    // The ace has no entry in HEAD, so it must return here. Its motif is centred on (50, 70) and
    // drawn once, without a turned copy or a frame.
    if (rank === 'A')
      return [
        {path: star(50, 70, 37), stroke: GOLD, width: 0.8},
        {path: star(50, 70, 33), stroke: DEEP, width: 0.5},
        ...pip(suit, [50, 70], 44),
        ...pip(suit, [50, 70], 15, GOLD),
      ]
    const court = COURT[suit]
    // The rays come first so that the figure covers them. Any rank other than the ace must be K, Q
    // or J here, since HEAD has no drawing for others and the call would throw.
    const half = [...rays(court.ray), ...HEAD[rank](court), ...pip(suit, [24, 22], 10, BRIGHT)]
    // The gold band from 68.8 to 71.2 goes over both halves to hide their seam. The frame comes
    // last and covers the edges of the panel; its gold line of 0.8 on a dark one of 1.5 leaves
    // 0.35 of dark on either side.
    return [
      {path: box(16, 15, 68, 110, 0), fill: court.ground},
      ...half,
      ...turned(half),
      {path: 'M16 68.8L84 68.8L84 71.2L16 71.2Z', fill: GOLD},
      {path: box(16, 15, 68, 110, 1), stroke: DEEP, width: 1.5},
      {path: box(16, 15, 68, 110, 1), stroke: GOLD, width: 0.8},
    ]
  }
  // Corners go on top of the middle. The second is the first under a half turn: a rank centred at
  // (10.5, 13) lands at (89.5, 127).
  return [...middle(), ...corner, ...turned(corner)]
}

/** Gold diamonds on black. */
export const back: Shape[] = [
  ...times(12, row =>
    times(7 + (row % 2 ? -1 : 0), i => {
      // Even rows hold seven diamonds at x 8 to 92, odd rows six at 15 to 85, half a step over.
      // Rows run from y 9 to 131.1, so the tips stay within the border.
      const x = 8 + i * 14 + (row % 2 ? 7 : 0)
      const y = 9 + row * 11.1
      // Just the gold is drawn here; the black has to come from the `paper` of the leaf that
      // carries these shapes.
      return {path: `M${x} ${y - 3.4}L${x + 3.4} ${y}L${x} ${y + 3.4}L${x - 3.4} ${y}Z`, fill: GOLD}
    }),
  ).flat(),
  {path: box(3, 3, 94, 134, 5), stroke: GOLD, width: 0.9},
]
