/*
 * Draws the mounted court figure for a suit as one list of shapes in card coordinates, from back
 * to front: gate, shadow, horse, then rider. The suit picks a garment, whose accent colours dress
 * the horse as well as the man, and a person for the head. Horse and rider are separate lists that
 * must still meet at fixed points, such as the bridle ring where the rein begins, so moving one
 * means moving the other.
 */
import type {Suit} from '@/lib/ronda/deck'
import {COURT, R, SUIT} from '@/lib/ronda/look'
import {arch, hand, head, held, type Person, ruff, shadow} from './people'
import {disc, dots, line, path, place, type Shape} from './shapes'
import {GARMENT, type Garment} from './signs'

/**
 * Each has a beard, so the smile of a clean face never appears here. Only B gets the strands over
 * it, as the tuft and the trim leave them out.
 */
const RIDERS: Readonly<Record<Suit, Person>> = {
  O: {hair: '#4A2A16', brows: 'proud', beard: 'tuft', locks: 'short'},
  C: {hair: '#7B2F18', brows: 'merry', beard: 'trim', locks: 'short'},
  E: {hair: '#241A1C', brows: 'stern', beard: 'trim', locks: 'short'},
  B: {hair: '#8A5224', brows: 'kind', beard: 'full', locks: 'short'},
}

/**
 * Outlines the whole horse, draws its mouth and eyelid, and at a quarter opacity shades the belly.
 */
const HORSE_LINE = '#4E2A14'
/**
 * Also fills the tail and the hooves, so a change here reaches further than the mane.
 */
const MANE = '#4A2817'

/** The man sits as high as the others stand, on a horse that lifts one foot. */
export function caballo(suit: Suit): Shape[] {
  // The hooves on the ground end at y 137.5, within the shadow, which is centred on 138.8 and
  // reaches about 3.1 up and down. The lifted foot stops at 128.2, well clear of it. The horse has
  // to come before the rider, whose coat and boot lie over the saddle cloth.
  return [...arch(suit), shadow(138.8, 27), ...horse(GARMENT[suit]), ...rider(suit, GARMENT[suit])]
}

function horse({accent, accentDeep}: Garment): Shape[] {
  // The gradient is measured in each shape's own box, so every leg runs from light to dark over
  // its own height instead of continuing the shade of the body.
  const coat = {fill: 'url(#horse)', stroke: HORSE_LINE, sw: 0.8, round: true}
  // A flat fill in the dark end of the coat's gradient, with a thinner line, sets these legs back
  // behind the near ones.
  const far = {fill: COURT.horseShade, stroke: HORSE_LINE, sw: 0.7, round: true}
  // The rein in rider repeats this colour and width by hand; change them together.
  const strap = (d: string) => line(d, accentDeep, 1.1)
  // The body is painted after all four legs, so it covers their upper ends and the joins don't
  // show. Socks and hooves repeat the outline of the foot beneath: the near foreleg, its sock and
  // its hoof all end on x 35.5 to 43 at y 137.5, so they need the same edit. The cloth comes after
  // the breast strap, which runs to x 47 while the cloth begins near 45.4, and so hides the
  // strap's loose end.
  return [
    // The tail, and the two legs on the far side.
    path(
      'M77 90C84 87.5 88.8 94 87.5 102C86.6 108 83.5 112 85 117.5C79.5 115.5 77.8 109 79 103C79.5 99 79 96 76 95Z',
      {fill: MANE, stroke: HORSE_LINE, sw: 0.6, round: true},
    ),
    path(
      'M60 104L69 104C67 112 66 117 64.5 121L62.8 131L64.5 137.5H57.5L59 131L59.8 120C58 114 58 109 60 104Z',
      far,
    ),
    path(
      'M31 101L40 107C36 111 32 113.2 28.7 114L27.6 121L29 126L22.6 128L23 121L22.6 111.5C25 107 28 104 31 101Z',
      far,
    ),
    path('M27.6 121L29 126.4L22.5 128.2L22.8 122ZM59 131.6H62.9L64.5 137.5H57.5Z', {fill: MANE}),
    // The legs on the near side, and the body with its neck and head.
    path(
      'M34 104H45.5C44.5 111 42.5 116 42 120L41.3 131L43 137.5H35.5L37 131L36.7 120C34.5 115 33.5 110 34 104Z',
      coat,
    ),
    path(
      'M62 104L81 96C83 103 81.5 110 79.3 115L78.3 121L76.3 131L78 137.5H70.5L72.3 131L72.8 121.5C68 117 64 111 62 104Z',
      coat,
    ),
    path(
      'M37.1 127H41.5L41.3 131L43 137.5H35.5L37 131ZM72.4 127H77L76.3 131L78 137.5H70.5L72.3 131Z',
      {fill: COURT.white, stroke: HORSE_LINE, sw: 0.6},
    ),
    path('M36.2 134.6H42.3L43 137.5H35.5ZM71.2 134.6H77.3L78 137.5H70.5Z', {fill: MANE}),
    path('M25.8 62L26.6 53.5L31.6 60.5Z', coat),
    path(
      'M28.5 60.5C36 60 41.5 66 43.5 74C45 80 46.5 85.5 51 88C58 90 64 86.5 71 86.8C78.5 87.4 82.5 93 81.5 101C80 108 74 110.5 67 109C60 112.5 48 113 40 110.5C34 108.5 30.8 103 31 96C31.4 90 33 85 32 79.5C31 78.5 29.5 78.5 28 79.5C25.5 81.5 23.5 84.5 20.5 85.5C17 86.5 14 84 14.5 80.5C15.5 76 19 71 21.5 66.5C23 63.5 25 61 28.5 60.5Z',
      coat,
    ),
    path(
      'M33 98C36 106 44 109 52 109C62 109 72 108 80 103C78 108.6 73 110 67 109C60 112.5 48 113 40 110.5C35 108.8 32 104 33 98Z',
      {fill: HORSE_LINE, op: 0.25},
    ),
    // The face, from the blaze to the lips.
    path(
      'M22.5 65.8C19.6 71 16 76 15 80C16.5 80.5 17.6 79.5 18.6 77.5C20.4 73.5 22.6 70 23.8 66.5Z',
      {fill: COURT.white},
    ),
    {k: 'ellipse', cx: 25, cy: 70.3, rx: 1.35, ry: 1.55, fill: R.ink},
    disc(24.6, 69.8, 0.4, {fill: COURT.white}),
    line('M22.9 68.6Q25 67 27 69', HORSE_LINE, 0.7),
    line(
      'M17 80.4L17.8 81.2M16 84.3Q18.5 84.3 20.8 82.2M30 78.6C31 76 31.3 73 30.6 70.5',
      HORSE_LINE,
      0.75,
    ),
    path(
      'M26.5 59.5C35 56.5 43.5 63.5 46 73C47.5 79 49 84 52.5 87.5C48 89 43.5 87 41.8 83C42 86 39.5 87 37.5 85C39.5 82 39.2 79.5 37.5 77C37 79.5 35 80.5 33.5 79C36 76 35.5 73 34 71C33 73 31 73 30 71.5C32 69 31 65.5 28.5 64C27 66 25 66.5 23.5 66C25.5 64 25.5 61.5 26.5 59.5Z',
      {fill: MANE, stroke: HORSE_LINE, sw: 0.6, round: true},
    ),
    strap('M28.6 64.5C27.5 70 24.5 76 20.8 80.5M17.6 74.5L26.5 79.8'),
    disc(20.8, 80.6, 1.3, {fill: SUIT.oro, stroke: SUIT.oroDeep, sw: 0.4}),
    strap('M31.4 97C35 101 39 102.5 47 102'),
    // The cloth under the saddle.
    path('M46.5 88C45 96 45 104 46.5 111C56 114 67 112.5 74 109C74 100 73 93 71 87Z', {
      fill: accent,
      stroke: accentDeep,
      sw: 0.8,
      round: true,
    }),
    line(
      'M48.5 112.5V115M52.5 113.2V115.7M56.5 113.4V115.9M60.5 113.2V115.7M64.5 112.5V115M68.5 111.5V114M72.5 110V112.5',
      accentDeep,
      1,
    ),
    line('M47.5 108C56 111 66 109.6 73 106.5', SUIT.oroLight, 1.2),
  ]
}

/**
 * The suit is needed only for the head and the sign; everything else is coloured from the garment,
 * the coat in main and deep, the cloak and trimmings in the accents.
 */
function rider(suit: Suit, {main, deep, accent, accentDeep}: Garment): Shape[] {
  // For the pieces of the coat alone. The cloak and the trimmings are outlined in accentDeep and
  // spell out their own strokes.
  const edge = {stroke: deep, sw: 0.8, round: true}
  // Later pieces hide the ends of earlier ones: the coat falls over the top of the boot, and the
  // near hand at (41.6, 87) covers the end of the rein at (41, 86.5). The collar precedes the head
  // so that a beard can hang over it. Head and turban share a group placed from (56, 58) onto the
  // same point, which moves nothing and only tilts both by 3 degrees about the neck; the turban's
  // numbers are therefore card coordinates. held comes last, at the raised hand's own (73, 70), to
  // lay the grasp over the sign.
  return [
    // A cloak in the wind.
    path(
      'M60 60C68 61 75 67 78.5 75C81 81 84.5 85 90 86.5C86.5 92.5 79 95 71.5 92C67 88 65 80 63 71Z',
      {fill: accent, stroke: accentDeep, sw: 0.8, round: true},
    ),
    line('M67 74C70 82 74 87 80 90.5M72 71C75 79 79 84 84.5 87', accentDeep, 0.7, 0.6),
    // The boot in its stirrup.
    path(
      'M47.5 99L58 101C57.5 108 55 113 54.5 118L54.8 122H42.5C40.8 122 41 119.8 43 119.3C45.6 118.5 46.5 116 46.7 112.5C46.8 108 46.8 103 47.5 99Z',
      {fill: COURT.shoe, stroke: R.ink, sw: 0.6, round: true},
    ),
    path('M46.9 105.5L57.7 107L57 110.5L46.7 109Z', {fill: COURT.white, stroke: R.ink, sw: 0.4}),
    line('M44.5 123H56', SUIT.oroDeep, 2.2),
    line('M44.5 123H56', SUIT.oro, 1.3),
    // The coat.
    path('M46.5 86C43.5 92 42.5 98 43 103C52 107 64 106 71.5 101.5C70.8 95.5 69 90.5 67 86Z', {
      fill: main,
      ...edge,
    }),
    line('M51 90C49.6 95 49 99 49.2 103.6M62 90C64 94 65 98 65.2 102.6', deep, 0.7, 0.6),
    path('M43.1 99.5C52 103.5 64 102.5 71.3 98L71.5 101.5C64 106 52 107 43 103Z', {
      fill: accent,
      stroke: accentDeep,
      sw: 0.6,
    }),
    path(
      'M50 59.5C46.5 60.5 44.8 63 44.6 66C46.5 73 47.8 80 46.5 87.5H67C66 80 66.5 73 68 66C67.8 63 66 60.5 62 59.5Z',
      {fill: main, ...edge},
    ),
    path('M60.5 59.5H62C66 60.5 67.8 63 68 66C66.5 73 66 80 67 87.5H61C61.5 78 62 69 60.5 59.5Z', {
      fill: deep,
      op: 0.3,
    }),
    path('M52 60H60L59.6 86H52.4Z', {fill: accent, stroke: accentDeep, sw: 0.6}),
    path(
      dots(
        [
          [56, 68],
          [56, 74],
          [56, 80],
        ],
        1.1,
      ),
      {fill: SUIT.oroLight, stroke: accentDeep, sw: 0.45},
    ),
    path('M46.6 84.2H66.8L67 88H46.4Z', {fill: COURT.shoe}),
    // The hand at the reins, and the one that holds the sign.
    line('M20.8 80.6C27 91 35 92 41 86.5', accentDeep, 1.1),
    path('M48.5 61C44 62 41.5 68 40 75C39.2 78.5 38.8 81 39 83.5L45.6 84.5C47 79 49.5 74 51 69Z', {
      fill: main,
      ...edge,
    }),
    path('M38.8 81L46.2 82.2L45.7 85.4L38.6 84.2Z', {fill: COURT.white, stroke: R.ink, sw: 0.4}),
    hand(41.6, 87),
    path('M63.5 61C68 62 70.5 67 72.3 73L78.8 72.5C80 78 79.5 84 75.5 86C70.5 87 65.5 80 62 70Z', {
      fill: main,
      ...edge,
    }),
    path('M71.6 70.8L79 70.2L79.3 73.8L72.2 74.5Z', {fill: COURT.white, stroke: R.ink, sw: 0.4}),
    hand(73, 70),
    ruff(56, 60.2, 8),
    place([head(56, 48, RIDERS[suit], 0.95), ...turban(accent)], 56, 58, 1, -3, 56, 58),
    ...held(suit, 73, 70, 0.9),
  ]
}

/** Wound of white cloth, with a jewel that holds a feather. */
const turban = (accent: string): Shape[] => [
  path('M58 30C55.5 24 58 18 65 16.5C66.5 21.5 63.5 27 60.5 31Z', {
    fill: accent,
    stroke: R.ink,
    sw: 0.5,
    round: true,
  }),
  line('M59 30C59 25 61 21 64 18.5', R.ink, 0.5, 0.5),
  path('M46.5 43.5C41 38 44 29.5 54 28.5C65 27.5 71 36 65.5 43.5Q56 38.5 46.5 43.5Z', {
    fill: COURT.white,
    stroke: R.ink,
    sw: 0.5,
    round: true,
  }),
  line(
    'M44.8 38.5C50 33 58 31 64 32.5M47 42.8C52 37.5 61 35.5 67 38M46.5 33.5C50 30.8 55 29.8 59 30.2',
    COURT.fold,
    0.75,
  ),
  disc(58, 33.6, 2, {fill: SUIT.copa, stroke: SUIT.oro, sw: 1}),
]
