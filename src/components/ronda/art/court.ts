/*
 * Draws the standing figures of the court cards, a young man for sota and an old one for rey, each
 * in the colours and with the sign of his suit. Both functions return one flat list in the order
 * of painting, from the arch and the shadow on the ground up to the sign in his hand. What covers
 * what depends wholly on that order, so moving an entry changes the picture. Coordinates are those
 * of the whole card, 100 wide and 152 high, with the figure standing about x = 50.
 */
import type {Suit} from '@/lib/ronda/deck'
import {COURT, R, SUIT} from '@/lib/ronda/look'
import {arch, hand, head, held, type Person, ruff, shadow} from './people'
import {dots, khatamPath, line, path, place, r2, type Shape} from './shapes'
import {GARMENT} from './signs'

/**
 * What tells the four young men apart besides their clothes. They have no beard; the kings' table
 * below gives one to each. As a Record over Suit, it won't compile with a suit left out.
 */
const PAGES: Readonly<Record<Suit, Person>> = {
  O: {hair: '#B9762C', brows: 'merry', locks: 'bob'},
  C: {hair: '#7B2F18', brows: 'kind', locks: 'curls'},
  E: {hair: '#241A1C', brows: 'stern', locks: 'short'},
  B: {hair: '#5B3218', brows: 'proud', locks: 'long'},
}

/**
 * These go to head() in rey just as the pages do in sota. The lean in TILT isn't applied to the
 * kings, who hold their heads straight under the crown.
 */
const KINGS: Readonly<Record<Suit, Person>> = {
  O: {hair: '#8A5224', brows: 'kind', beard: 'full', locks: 'bob'},
  C: {hair: '#A34A22', brows: 'merry', beard: 'round', locks: 'curls'},
  E: {hair: '#2A2022', brows: 'stern', beard: 'pointed', locks: 'long'},
  B: {hair: '#E4DDD2', brows: 'proud', beard: 'forked', locks: 'long'},
}

/** How far each leans his head, in degrees. */
const TILT: Readonly<Record<Suit, number>> = {O: -5, C: 5, E: -3, B: 4}

/** He rests on one leg, and has the other foot put forward. */
function legs(accent: string): Shape[] {
  // Worn by both legs, while the accent is kept for the band below each knee.
  const hose = {fill: COURT.hose, stroke: COURT.fold, sw: 0.6, round: true}
  // The second leg is drawn nearly as a mirror of the first and then turned by -7 degrees about 55
  // 108, near the hip. That carries its sole, some 29 lower, about 3.6 to the right. Both legs
  // begin near y = 106, and the coat painted after them reaches below 109, which hides the tops
  // and the gap that the turn opens there.
  return [
    path(
      'M39.6 106L50 107C49.6 113 48.9 116 48.6 119.5C48.3 124 47.2 128 47 133H41.8C41.6 128 39.7 124 39.6 119.5C39.5 115 39.8 110 39.6 106Z',
      hose,
    ),
    line('M40.5 114.5L48.4 115', accent, 1.8),
    path(
      'M41 131.5C42 133.5 46 133.5 47.6 131.5L48.2 137.4H33.5C31.6 137.4 31.6 135.6 33.4 135.2C37 134.6 39.6 133.6 41 131.5Z',
      {fill: COURT.shoe},
    ),
    place(
      [
        path(
          'M60.4 106L50.4 107C50.4 113 51.1 116 51.4 119.5C51.7 124 52.8 128 53 133H58.2C58.4 128 60.3 124 60.4 119.5C60.5 115 60.2 110 60.4 106Z',
          hose,
        ),
        line('M51.6 115L59.5 114.5', accent, 1.8),
        path(
          'M59 131.5C58 133.5 54 133.5 52.4 131.5L51.8 137.4H66.5C68.4 137.4 68.4 135.6 66.6 135.2C63 134.6 60.4 133.6 59 131.5Z',
          {fill: COURT.shoe},
        ),
      ],
      55,
      108,
      1,
      -7,
      55,
      108,
    ),
  ]
}

/** A young man in a belted coat, with a feather on his cap. */
export function sota(suit: Suit): Shape[] {
  // The main colour makes coat and cap, the accent the trimmings, and the two deep tones serve for
  // outlines and shade.
  const {main, deep, accent, accentDeep} = GARMENT[suit]
  // One outline for the pieces of the coat, so that sleeves and body look cut from the same cloth.
  // The round joins keep sharp corners from sticking out.
  const edge = {stroke: deep, sw: 0.8, round: true}
  // From back to front: legs, the rear of the coat, the hanging arm, the body with its trimmings
  // and belt, then the arm that holds the sign. Hands follow the sleeves so that they cover the
  // cuffs. Head and cap are placed as one group turned about 50 58, at the neck, so the cap stays
  // on: a tilt of 5 moves a point 35 above the neck by about 3 to the right. hand and held take
  // the same point, 70 80.6, and must be moved together.
  return [
    ...arch(suit),
    shadow(138.5, 21),
    ...legs(accent),
    path(
      'M39 63.5C31 73 27 90 26 107C32.5 110.5 39 109 43 104H58C62.5 109 68 110 74 106.5C73 90 69 73 61 63.5Z',
      {fill: deep, stroke: deep, sw: 0.8, round: true},
    ),
    // The arm that hangs lies behind the coat.
    path('M38 64.5C32.5 66 30.6 72 30 79C29.6 85 30.6 91 32 95.5L38.4 95C39 87 40 80 42 72Z', {
      fill: main,
      ...edge,
    }),
    path('M33 67C31.4 71 31 76 31.6 79.5L40.4 79C41 74 41.4 70 41 66Z', {fill: accent, ...edge}),
    path('M31.4 93.6L38.8 93V96.8L32 97.4Z', {fill: COURT.white, stroke: R.ink, sw: 0.4}),
    path(
      'M42 62.5C38 63 35.6 65 35 69C37 75 38.8 80 39 86C37.6 94 35.2 102 33.4 109.5Q50 114 66.6 109.5C64.8 102 62.4 94 61 86C61.2 80 63 75 65 69C64.4 65 62 63 58 62.5Z',
      {fill: main, ...edge},
    ),
    path(
      'M55 63L58 62.5C62 63 64.4 65 65 69C63 75 61.2 80 61 86C62.4 94 64.8 102 66.6 109.5Q62.5 110.8 58 111.3C57.6 100 56.4 90 56.6 84C57 76 57 68 55 63Z',
      {fill: deep, op: 0.3},
    ),
    path('M45.6 63H54.4L53.8 86L56.6 111.5Q50 112.2 43.4 111.5L46.2 86Z', {
      fill: accent,
      stroke: accentDeep,
      sw: 0.6,
    }),
    line('M41.6 90C40.4 96 39.2 102 37.8 106M58.4 90C59.6 96 60.8 102 62.2 106', deep, 0.7, 0.7),
    path('M34.3 105.8Q50 110.2 65.7 105.8L66.6 109.5Q50 114 33.4 109.5Z', {
      fill: accent,
      stroke: accentDeep,
      sw: 0.6,
    }),
    path(
      dots(
        [
          [50, 70],
          [50, 76],
          [50, 82],
        ],
        1.15,
      ),
      {fill: SUIT.oroLight, stroke: accentDeep, sw: 0.45},
    ),
    path('M38.9 84Q50 86.4 61.1 84L61.2 87.8Q50 90.2 38.8 87.8Z', {fill: COURT.shoe}),
    {
      k: 'rect',
      x: 47.2,
      y: 84.2,
      w: 5.6,
      h: 5.4,
      rx: 0.9,
      fill: 'url(#goldBar)',
      stroke: SUIT.oroDeep,
      sw: 0.5,
    },
    // The arm that holds the sign.
    path(
      'M59.5 64C65 64.5 68.6 69 70.4 75C72.6 82 74.4 88 73.4 92.5C72 96 67.6 95.5 65.6 92C63 86 60.6 78 59 72Z',
      {fill: main, ...edge},
    ),
    path('M61 64.2C65.6 65 68.4 69 70 74L61.4 78.6C59.6 74 58.8 69 59 64Z', {
      fill: accent,
      ...edge,
    }),
    path('M66.6 84.2L73.6 83.4L74 93C71 96 67 94.6 66 92Z', {fill: main, ...edge}),
    path('M66.2 82.6L73.6 81.8L74 85.6L66.8 86.4Z', {fill: COURT.white, stroke: R.ink, sw: 0.4}),
    hand(35.2, 97.6),
    hand(70, 80.6),
    ruff(50, 63.4),
    place([head(50, 48, PAGES[suit]), ...cap(main, deep, accent)], 50, 58, 1, TILT[suit], 50, 58),
    ...held(suit, 70, 80.6),
  ]
}

/**
 * The feather comes first, so that the cap covers its foot, and the band last, over the lower edge
 * of the cap. It is drawn for an upright head at 50 48; the caller does the tilting.
 */
const cap = (main: string, deep: string, accent: string): Shape[] => [
  path(
    'M57 37C60 29 66 23.5 74.5 23C76 27 72 30 73 32.5C70 32.5 68.5 35.5 66 35.5C63.5 38 60 39 57 37Z',
    {fill: COURT.white, stroke: R.ink, sw: 0.5, round: true},
  ),
  line('M58 37C62 31 67 27 73.5 24', COURT.fold, 0.6),
  path(
    'M39.6 41.5C35 35 38.5 28.5 46 27.6C54 26.4 62.5 29 63 35C63 38 61.5 40 60.4 41.5Q50 36.5 39.6 41.5Z',
    {fill: main, stroke: deep, sw: 0.8, round: true},
  ),
  path('M39.4 38.6Q50 33.4 60.6 38.6L60.4 42Q50 37 39.6 42Z', {
    fill: accent,
    stroke: deep,
    sw: 0.6,
  }),
]

/**
 * A small dark tuft with a notch below. Only the start is absolute: for 50 100 it begins at 50
 * 98.5, runs to 51 101.1, back up to 50 100.5 and out to 49 101.1. Moving x and y therefore moves
 * the whole tuft without changing its form.
 */
const tail = (x: number, y: number) => `M${r2(x)} ${r2(y - 1.5)}l1 2.6l-1 -0.6l-1 0.6Z`

/** Sewn on his robe. */
const STARS = [105, 113, 121]
  .map((y, i) => khatamPath(41.4 - 0.8 * i, y, 1.9, 0.6) + khatamPath(58.6 + 0.8 * i, y, 1.9, 0.6))
  .join('')

/** An old man in a long robe, with a crown and a chain. */
export function rey(suit: Suit): Shape[] {
  // The accent makes the cloak and the main colour the robe over it and the sleeves, so suits
  // differ here by the same four tones as in sota.
  const {main, deep, accent, accentDeep} = GARMENT[suit]
  // Outlines the robe and the sleeves; the cloak has accentDeep around it instead, which sets the
  // two apart.
  const edge = {stroke: deep, sw: 0.8, round: true}
  // The cloak goes down first, then the robe, its shade, the stars and the white panel, and after
  // them sleeves, cuffs and collar. The dark tufts must follow the white pieces they are sewn on.
  // The chain is one line drawn twice, 3 wide in the deep gold and 2.2 in the lighter, which
  // leaves a rim of 0.4 on either side; the pendant at 50 92 then covers its lowest point. The
  // crown follows the head, and the sign shares the point 69.4 84.6 with the hand that holds it.
  return [
    ...arch(suit),
    shadow(139.5, 27),
    path(
      'M41 61C33 62 29 67 27.6 75C25 94 23.4 116 22.5 137.6H77.5C76.6 116 75 94 72.4 75C71 67 67 62 59 61Z',
      {fill: accent, stroke: accentDeep, sw: 0.8, round: true},
    ),
    line(
      'M29.5 102C28.6 112 28 120 27.6 128M70.5 102C71.4 112 72 120 72.4 128',
      accentDeep,
      0.8,
      0.6,
    ),
    path('M41 62C38.5 84 35.5 112 33.5 137.6H66.5C64.5 112 61.5 84 59 62Z', {fill: main, ...edge}),
    path('M55 62H59C61.5 84 64.5 112 66.5 137.6H57Z', {fill: deep, op: 0.28}),
    path(STARS, {fill: SUIT.oroLight, op: 0.85}),
    line('M34.8 126.4Q50 128.6 65.2 126.4', SUIT.oroLight, 1.1),
    path('M46 62H54L55 137H45Z', {fill: COURT.white, stroke: COURT.fold, sw: 0.6}),
    path('M22.8 129.4Q50 132 77.2 129.4L77.6 136.6Q50 139 22.4 136.6Z', {
      fill: COURT.white,
      stroke: COURT.fold,
      sw: 0.7,
      round: true,
    }),
    // The sleeves.
    path('M38 63.5C31.5 65 29 72 28 80C27.2 86 27 92 28.5 97L39.5 96C40.5 88 42 78 42.5 70Z', {
      fill: main,
      ...edge,
    }),
    path(
      'M61 63.5C67 64.5 70.6 70 72.6 78C74.4 85 76 93 74.6 98.5C72.6 102.5 66 101.5 63.6 97C60.6 90 58.4 79 57.5 70Z',
      {fill: main, ...edge},
    ),
    line('M33 78C32 84 31.8 89 32.2 93M64 80C65.4 86 67 91 69.5 94.5', deep, 0.7, 0.6),
    path('M27.8 93L40 92L39.8 97L28.4 98.2Z', {fill: COURT.white, stroke: COURT.fold, sw: 0.6}),
    path('M64.6 86.8L74.2 86L75 91.2L65.6 92.2Z', {fill: COURT.white, stroke: COURT.fold, sw: 0.6}),
    path('M39 61C34.5 62.5 33 67 34.5 71.5Q50 80.5 65.5 71.5C67 67 65.5 62.5 61 61Z', {
      fill: COURT.white,
      stroke: COURT.fold,
      sw: 0.7,
      round: true,
    }),
    path(
      [
        ...[27, 36, 42, 58, 64, 73].map(x => tail(x, 133.6)),
        ...[100, 108, 116, 124].map(y => tail(50, y)),
        ...[39, 61].map(x => tail(x, 69)),
      ].join(''),
      {fill: COURT.spot},
    ),
    line('M37.5 73C40 84 44.5 90 50 91C55.5 90 60 84 62.5 73', SUIT.oroDeep, 3),
    line('M37.5 73C40 84 44.5 90 50 91C55.5 90 60 84 62.5 73', SUIT.oro, 2.2),
    path(khatamPath(50, 92, 3.4), {fill: SUIT.oroLight, stroke: SUIT.oroDeep, sw: 0.7}),
    hand(34, 98.4),
    hand(69.4, 84.6),
    head(50, 47.6, KINGS[suit]),
    ...CROWN,
    ...held(suit, 69.4, 84.6),
  ]
}

/**
 * Shared by the four kings, with fixed coordinates that fit a head at 50 47.6, so moving that head
 * means moving these too. The band is painted over the foot of the points, and the stones over the
 * band. The three white dots sit half a unit above the tips: the middle tip is at y = 21.5 and its
 * dot at 21.
 */
const CROWN: Shape[] = [
  path('M41 40L38.6 26.5L45.2 31.6L50 21.5L54.8 31.6L61.4 26.5L59 40Q50 36.4 41 40Z', {
    fill: 'url(#goldBar)',
    stroke: SUIT.oroDeep,
    sw: 0.8,
    round: true,
  }),
  path('M40.6 36.4Q50 32.6 59.4 36.4L59 41.4Q50 37.8 41 41.4Z', {
    fill: SUIT.oro,
    stroke: SUIT.oroDeep,
    sw: 0.7,
    round: true,
  }),
  {k: 'ellipse', cx: 50, cy: 36.9, rx: 2, ry: 1.5, fill: SUIT.copa, stroke: SUIT.oroDeep, sw: 0.4},
  path(
    dots(
      [
        [44.6, 37.7],
        [55.4, 37.7],
      ],
      1.1,
    ),
    {fill: SUIT.espada},
  ),
  path(
    dots(
      [
        [38.6, 26],
        [50, 21],
        [61.4, 26],
      ],
      1.6,
    ),
    {fill: COURT.white, stroke: SUIT.oroDeep, sw: 0.5},
  ),
]
