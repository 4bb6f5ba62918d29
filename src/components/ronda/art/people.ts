/*
 * Supplies the parts from which a court figure is put together: gate, ground shadow, head, collar,
 * hand and the sign it holds. Heads and hands are drawn about the origin and then moved by put, so
 * their path numbers are offsets from the middle of a face or a hand. Nothing here sorts the
 * layers: the caller lists the parts from back to front, and held has to follow the hand it
 * belongs to, at the same point.
 */
import type {Suit} from '@/lib/ronda/deck'
import {COURT, R, SUIT} from '@/lib/ronda/look'
import {dots, line, path, place, put, r2, type Shape} from './shapes'
import {INK, suitShapes} from './signs'

/** What the people of the court have in common: their faces, their hands, and where they stand. */

/** A round-headed gate in the ink of the suit. */
export const arch = (suit: Suit): Shape[] => [
  path('M25 138.6V60C19.5 48 25 27 50 11.5C75 27 80.5 48 75 60V138.6Z', {fill: INK[suit], op: 0.2}),
  line(
    'M22.5 138.6H77.5M25 138V60C19.5 48 25 27 50 11.5C75 27 80.5 48 75 60V138',
    INK[suit],
    1.1,
    0.75,
  ),
  line(
    'M27.6 138V59.4C22.6 48.6 28 29.6 50 15C72 29.6 77.4 48.6 72.4 59.4V138',
    INK[suit],
    0.45,
    0.6,
  ),
]

/**
 * The height follows from the half width, so a wider figure gets a deeper shadow: a size of 27
 * gives a vertical radius of about 3.1.
 */
export const shadow = (y: number, size: number): Shape => ({
  k: 'ellipse',
  cx: 50,
  cy: y,
  rx: size,
  ry: r2(size * 0.115),
  fill: R.ink,
  op: 0.2,
})

/**
 * The hair colour also inks the brows, the beard and the moustache, so one value keeps a head
 * consistent.
 */
export interface Person {
  hair: string
  brows: keyof typeof BROWS
  /**
   * Without a beard, head draws SMILE instead; the mouth comes from one or the other, never both.
   */
  beard?: keyof typeof BEARDS
  /** Drawn behind the face. */
  locks?: keyof typeof LOCKS
}

/** All of a head is drawn about the middle of its face. */
const BROWS = {
  kind: 'M-5.9 -3.3Q-3.6 -5 -1.3 -3.7M1.3 -3.7Q3.6 -5 5.9 -3.3',
  stern: 'M-6 -4.3Q-3.4 -4.6 -1.1 -2.7M1.1 -2.7Q3.4 -4.6 6 -4.3',
  proud: 'M-5.9 -3.5Q-4 -5.5 -1.2 -3.9M1.3 -3.5Q3.6 -4.3 5.9 -2.9',
  merry: 'M-6 -3.8Q-3.8 -6 -1.4 -4.4M1.4 -4.4Q3.8 -6 6 -3.8',
} as const

/**
 * These are whole silhouettes, and the face is painted over them, so only what reaches past its
 * 8.2 by 9.6 ellipse shows as hair. The crown of the bob, for one, peaks at y -10.5, just above
 * the top of the face at -9.6.
 */
const LOCKS = {
  bob: 'M-9.4 -3C-10.5 -13 10.5 -13 9.4 -3C11 2 11.4 7 9.6 10.2C7.6 11.4 5.6 10.4 5.2 8H-5.2C-5.6 10.4 -7.6 11.4 -9.6 10.2C-11.4 7 -11 2 -9.4 -3Z',
  curls:
    'M-8.6 -6C-12.4 -5 -12.6 -1.4 -10.6 0C-13 1.8 -12.6 5.4 -10.2 6C-11 9.4 -7.4 11.2 -5 9H5C7.4 11.2 11 9.4 10.2 6C12.6 5.4 13 1.8 10.6 0C12.6 -1.4 12.4 -5 8.6 -6Z',
  long: 'M-9.4 -3C-10.5 -13 10.5 -13 9.4 -3C10.2 3 10.4 9 12 14.5C9 16.5 5.6 16 4.6 13H-4.6C-5.6 16 -9 16.5 -12 14.5C-10.4 9 -10.2 3 -9.4 -3Z',
  short: 'M-9 -3C-10 -12 10 -12 9 -3C9.6 0 9.4 3 8.4 5H-8.4C-9.4 3 -9.6 0 -9 -3Z',
} as const

/** From ear to ear, with the moustache over it. */
const BEARDS = {
  full: 'M-8.4 0C-8.8 5 -8 9.5 -5.6 12.6C-3.8 14.8 -1.6 15.4 0 15.6C1.6 15.4 3.8 14.8 5.6 12.6C8 9.5 8.8 5 8.4 0C7.4 3.2 5 4.2 2.8 3.9Q0 3.3 -2.8 3.9C-5 4.2 -7.4 3.2 -8.4 0Z',
  round:
    'M-8.4 -0.5C-10.4 2 -10.2 5 -9 6.4C-9.8 9.4 -7.4 12 -5.4 12C-4.6 14.6 -1.4 15 0 13.8C1.4 15 4.6 14.6 5.4 12C7.4 12 9.8 9.4 9 6.4C10.2 5 10.4 2 8.4 -0.5C7.4 3.2 5 4.2 2.8 3.9Q0 3.3 -2.8 3.9C-5 4.2 -7.4 3.2 -8.4 -0.5Z',
  pointed:
    'M-8.3 0.5C-8.2 4.5 -6.8 7.6 -4.8 10C-3.2 12.5 -1.4 16 0 19.5C1.4 16 3.2 12.5 4.8 10C6.8 7.6 8.2 4.5 8.3 0.5C7.6 4 5.4 5 2.8 4.1Q0 3.3 -2.8 4.1C-5.4 5 -7.6 4 -8.3 0.5Z',
  trim: 'M-8.3 0.5C-8.4 5 -6.8 9 -4.2 11.2C-2 12.8 2 12.8 4.2 11.2C6.8 9 8.4 5 8.3 0.5C7.4 4.4 6 6.6 3.6 7.2Q0 8.8 -3.6 7.2C-6 6.6 -7.4 4.4 -8.3 0.5Z',
  tuft: 'M-2.4 8.4Q0 7.8 2.4 8.4C2.6 11 1.2 13.8 0 15.2C-1.2 13.8 -2.6 11 -2.4 8.4Z',
  forked:
    'M-8.4 0C-9.6 6 -9.4 11 -7.6 15C-6.6 17.6 -5.4 19.6 -4.4 21.4C-2.8 19.4 -1.2 17 0 14.4C1.2 17 2.8 19.4 4.4 21.4C5.4 19.6 6.6 17.6 7.6 15C9.4 11 9.6 6 8.4 0C7.4 3.2 5 4.2 2.8 3.9Q0 3.3 -2.8 3.9C-5 4.2 -7.4 3.2 -8.4 0Z',
} as const

/**
 * At the middle it spans y 3.7 to 5.4 and so stops just above the lip, whose upper edge lies near
 * 5.65. Move one and the other has to follow.
 */
const MOUSTACHE =
  'M0 3.7C-1.6 2.6 -4 3 -5.2 4.6C-6 5.8 -7.2 6.2 -8 5.6C-7.2 8 -3.4 8 0 5.4C3.4 8 7.2 8 8 5.6C7.2 6.2 6 5.8 5.2 4.6C4 3 1.6 2.6 0 3.7Z'

/**
 * Faint strands over the beard, made once and shared by every head that uses them. They reach out
 * to x 5.6 and down to y 13, so they suit only the larger beards.
 */
const WAVES = line(
  'M-5.6 6.5C-5.4 9 -4.4 11 -3 12.8M5.6 6.5C5.4 9 4.4 11 3 12.8M0 9.5V13',
  R.ink,
  0.6,
  0.28,
)

/**
 * The lip lies on the beard and the moustache on both, so the order matters. The tuft and the trim
 * go without WAVES: the tuft is only about 2.4 wide to each side, and the trim ends near y 12.4,
 * so strands would run onto bare skin or past the edge.
 */
const beard = (form: keyof typeof BEARDS, hair: string): Shape[] => [
  path(BEARDS[form], {fill: hair, stroke: R.ink, sw: 0.35}),
  ...(form === 'tuft' || form === 'trim' ? [] : [WAVES]),
  path('M-2.3 6.1Q0 5.2 2.3 6.1Q0 8.8 -2.3 6.1Z', {fill: SUIT.copaDeep}),
  path(MOUSTACHE, {fill: hair, stroke: R.ink, sw: 0.35}),
]

/**
 * It depends on neither hair nor form, so a constant serves each beardless head.
 */
const SMILE: Shape[] = [
  path('M-2.2 5.6Q0 5 2.2 5.6Q0 7.8 -2.2 5.6Z', {fill: '#C4604E'}),
  line('M-3.3 5.2Q0 6.6 3.3 5.2', '#7A2A22', 0.5),
]

/** The same dot on the left and on the right. */
const pair = (x: number, y: number, r: number) =>
  dots(
    [
      [-x, y],
      [x, y],
    ],
    r,
  )

/** A head whose face has its middle at a point. */
export function head(cx: number, cy: number, person: Person, scale = 1): Shape {
  const {hair, locks} = person
  // Painted from back to front: hair, neck, face, eyes, brows, nose, cheeks, mouth. The neck
  // starts at y 6 and the face ends at 9.6, so the chin hides the join. The glints don't use pair
  // because both sit 0.35 to the left of their pupils, as if lit from one side; mirrored, they
  // would make the eyes squint.
  return put(
    [
      ...(locks ? [path(LOCKS[locks], {fill: hair, stroke: R.ink, sw: 0.4})] : []),
      path('M-3.8 6H3.8V13.5Q0 16.5 -3.8 13.5Z', {fill: COURT.skinShade}),
      {
        k: 'ellipse',
        cx: 0,
        cy: 0,
        rx: 8.2,
        ry: 9.6,
        fill: 'url(#skin)',
        stroke: COURT.skinShade,
        sw: 0.6,
      },
      path(
        'M-5.8 -0.3Q-3.6 -2.7 -1.2 -0.4Q-3.4 0.9 -5.8 -0.3ZM1.2 -0.4Q3.6 -2.7 5.8 -0.3Q3.4 0.9 1.2 -0.4Z',
        {fill: COURT.white},
      ),
      path(pair(3.3, -0.6, 1.05), {fill: R.ink}),
      path(
        dots(
          [
            [-3.65, -1],
            [2.95, -1],
          ],
          0.34,
        ),
        {fill: COURT.white},
      ),
      line('M-6 -0.5Q-3.6 -3 -1.1 -0.7M1.1 -0.7Q3.6 -3 6 -0.5', R.ink, 0.55),
      line(BROWS[person.brows], hair, 1.15),
      line('M0.7 -2.2C0.7 -0.5 1.7 1.5 1.9 2.5C1.8 3.5 0.3 3.6 -0.9 3.1', COURT.skinLine, 0.75),
      path(pair(4.6, 3.2, 1.7), {fill: COURT.cheek, op: 0.32}),
      ...(person.beard ? beard(person.beard, hair) : SMILE),
    ],
    cx,
    cy,
    scale,
  )
}

/** A pleated collar. */
export function ruff(cx: number, cy: number, half = 9): Shape {
  // Six scallops share the full width: a half of 9 gives steps of 3. A half of 8 gives 2.67, and
  // rounding leaves the last one 0.02 too far right, which the closing curve takes up.
  const step = r2((2 * half) / 6)
  // The curves are relative, so each starts where the last one ended. Each sags 2.7 at its middle,
  // three quarters of the 3.6 of its control points.
  const scallops = `c0.2 3.6 ${r2(step - 0.2)} 3.6 ${step} 0`.repeat(6)
  // The closing curve runs back over the top and peaks at cy - 3.2, halfway between its ends at cy
  // + 1.7 and its control point at cy - 8.1.
  return path(
    `M${r2(cx - half)} ${r2(cy + 1.7)}${scallops}Q${cx} ${r2(cy - 8.1)} ${r2(cx - half)} ${r2(cy + 1.7)}Z`,
    {
      fill: COURT.white,
      stroke: R.ink,
      sw: 0.55,
      round: true,
    },
  )
}

/**
 * It has no scale of its own, and the strokes in GRASP are drawn to this size.
 */
export const hand = (x: number, y: number): Shape =>
  put(
    [
      path(
        'M-2.9 -2C-2.6 -3.5 2.6 -3.5 2.9 -2C3.5 0 3.3 2.4 2.3 3.4C1 4.2 -1 4.2 -2.3 3.4C-3.3 2.4 -3.5 0 -2.9 -2Z',
        {fill: 'url(#skin)', stroke: COURT.skinLine, sw: 0.5},
      ),
      line('M-1 1V3.3M0.7 1V3.3', COURT.skinLine, 0.4),
    ],
    x,
    y,
  )

/**
 * Each suit is gripped at a different spot of its sign, so each sets its own pivot, offset and
 * lean. The factor k resizes the sign alone; held leaves the grasping strokes at full size to
 * match the hand.
 */
const SIGN = {
  // This one floats above the hand by its middle, and the lift grows with k to keep the gap in
  // proportion. At (73, 70) with k 0.9 it lands on (74, 59.2) at scale 0.24.
  O: (x: number, y: number, k: number) => place(suitShapes('O'), x + 1, y - 12 * k, 0.27 * k),
  C: (x: number, y: number, k: number) => place(suitShapes('C'), x, y - 1.5, 0.3 * k, 0, 50, 96),
  // The point (50, 83) of the sign lies exactly on the hand, and the 14 degrees turn about it, so
  // the grip stays put while the top leans right.
  E: (x: number, y: number, k: number) => place(suitShapes('E'), x, y, 0.62 * k, 14, 50, 83),
  B: (x: number, y: number, k: number) => place(suitShapes('B'), x, y, 0.6 * k, 14, 50, 88),
}

/** Around a handle, or a thumb before what stands on the hand. */
const GRASP = {
  O: 'M0.6 2.4L1 -1.6',
  C: 'M-1.8 0.4L-0.2 -2.6',
  E: 'M-2.5 -2.6L2.3 -1.9M-2.9 -0.8L2.5 -0.1M-2.9 1L2.3 1.7',
  B: 'M-3.1 -2.6L3.1 -1.7M-3.4 -0.7L3.2 0.2M-3.3 1.2L2.9 2.1',
}

/** The sign of the suit in a hand. */
export const held = (suit: Suit, x: number, y: number, k = 1): Shape[] => [
  SIGN[suit](x, y, k),
  put([line(GRASP[suit], COURT.skinLine, 2.3), line(GRASP[suit], COURT.skin, 1.6)], x, y),
]
