/** Three courts rise from a lit table, in front of a star of gold. */
import {T} from '@/lib/games/look/table'
import {back, french} from './french'
import {
  all,
  blend,
  blur,
  camera,
  glow,
  line,
  type Point,
  picture,
  type Spot,
  seeded,
  shade,
  times,
} from './kit'
import {type Leaf, leaf} from './leaf'

/**
 * It looks along +z and slightly down, so a smaller z is nearer. The spot `to` lands on `centre`,
 * and there, about 12.17 away, one unit of space measures 1130 / 12.17, or roughly 93, in the
 * picture.
 */
const see = camera({at: [0, 2.4, -12], to: [0, 0.4, 0], centre: [450, 330], zoom: 1130})
/**
 * A direction towards the light, not a place: `leaf` brings it to length 1.
 */
const LAMP: Spot = [-0.3, 0.55, -1]
const MIDDLE: Point = [450, 318]

/**
 * Cards are painted in this order, not sorted by distance, so the king stands last to overlap his
 * neighbours. Ids name gradients in the shared defs and must be unique there.
 */
const CARDS: Leaf[] = [
  {
    id: 'queen',
    at: [-2.12, 0.2, 0.5],
    up: [-0.34, 1, 0.1],
    face: [-0.14, 0.16, -1],
    wide: 2.75,
    bend: 0.035,
    shapes: french('Q', 'S'),
    light: LAMP,
  },
  {
    id: 'jack',
    at: [2.12, 0.2, 0.4],
    up: [0.34, 1, 0.1],
    face: [0.2, 0.16, -1],
    wide: 2.75,
    bend: 0.035,
    shapes: french('J', 'C'),
    light: LAMP,
  },
  {
    id: 'king',
    at: [0, 0.62, -0.4],
    up: [0.03, 1, 0.1],
    face: [0.02, 0.2, -1],
    wide: 2.95,
    bend: 0.04,
    shapes: french('K', 'H'),
    light: LAMP,
    shadow: 0.9,
  },
]
const cards = CARDS.map(one => leaf(see, one))

/** What lies on the table: a trick that was taken, face down, and the next card to fall. */
const LYING: Leaf[] = [
  {
    id: 'low1',
    at: [-2.5, -2.6, -1.2],
    up: [-0.5, 0, 1],
    face: [0, 1, 0],
    wide: 1.7,
    shapes: back,
    paper: '#0A0A0A',
    light: [0, 1, -0.2],
    shadow: 0.3,
  },
  {
    id: 'low2',
    at: [-2.2, -2.57, -1.1],
    up: [0.1, 0, 1],
    face: [0, 1, 0],
    wide: 1.7,
    shapes: back,
    paper: '#0A0A0A',
    light: [0, 1, -0.2],
    shadow: 0.3,
  },
  {
    id: 'low3',
    at: [2.3, -2.6, -1.3],
    up: [0.62, 0, 1],
    face: [0, 1, 0],
    wide: 1.7,
    shapes: french('A', 'D'),
    light: [0, 1, -0.2],
    shadow: 0.3,
  },
]
/**
 * These lie just above the cloth at -2.62, and low2 is slightly higher than low1, which it covers.
 * Without a bend the light is even: 0.98 towards the lamp gives a sheen of 0.09 throughout.
 */
const lying = LYING.map(one => leaf(see, one))

/** A star of sixteen points whose bands cross each other: what lies between them are tiles. */
function rosette(r: number, step: number, turn = 0) {
  const at = (i: number): Point => {
    const angle = ((i + turn) / 16) * 2 * Math.PI
    return [MIDDLE[0] + Math.cos(angle) * r, MIDDLE[1] + Math.sin(angle) * r]
  }
  // An even step meets just half of the points before it closes, so a second round starts one
  // point on. Step 6 runs 0, 6, 12, 2, 8, 14, 4, 10 and then takes the odd ones. This fits odd
  // steps and even ones that are not multiples of 4.
  const rounds = step % 2 ? 1 : 2
  return times(rounds, start =>
    line(
      times(16 / rounds, i => at(start + i * step)),
      true,
    ),
  ).join('')
}
/**
 * Both rosettes form one path, so the evenodd fill alternates tiles across the two. The larger is
 * turned by half a step, 11.25 degrees.
 */
const STAR = `${rosette(520, 6)}${rosette(760, 6, 0.5)}`

const rays = () => {
  // The seed fixes the picture, but so does the order of draws: angle, width, opacity. One more
  // draw would change the rays after it.
  const at = seeded(3)
  return all(34, i => {
    const angle = (i / 34) * 2 * Math.PI + at(-0.06, 0.06)
    const wide = at(0.02, 0.07)
    // 900 lies beyond the 640 where the gradient `ray` fades to nothing, so the cut ends don't
    // show.
    const end = (a: number) => `${MIDDLE[0] + Math.cos(a) * 900} ${MIDDLE[1] + Math.sin(a) * 900}`
    return `<path d="M${MIDDLE.join(' ')}L${end(angle - wide)}L${end(angle + wide)}Z" opacity="${at(0.25, 1).toFixed(2)}"/>`
  })
}

const dust = (count: number, seed: number, big: number) => {
  const at = seeded(seed)
  return all(count, () => {
    const angle = at(0, 6.283)
    // Keeps 170 clear around the middle and reaches up to 590. The power 0.8 pushes specks
    // outwards: a draw of 0.5 gives about 411, not 380.
    const far = 170 + at() ** 0.8 * 420
    // The fifth power keeps large specks rare: with `big` 4, a draw of 0.5 adds just 0.125 to the
    // radius.
    return `<circle cx="${(MIDDLE[0] + Math.cos(angle) * far).toFixed(0)}" cy="${(MIDDLE[1] + Math.sin(angle) * far * 0.9).toFixed(0)}" r="${(0.7 + at() ** 5 * big).toFixed(1)}" fill="${blend([T.goldDeep, T.gold, '#FFF6DC'], at())}" opacity="${at(0.3, 1).toFixed(2)}"/>`
  })
}

/** The table: a round cloth within a rim of wood. */
const round = (r: number, low = -2.62) =>
  line(
    times(120, i =>
      see.flat([Math.cos((i / 120) * 6.283) * r, low, Math.sin((i / 120) * 6.283) * r * 0.8 - 0.6]),
    ),
    true,
  )

/**
 * The body refers to these by id. `cast` is used inside `leaf` for shadows, so it must stay under
 * that name.
 */
const defs = [
  glow('room', MIDDLE, 860, [
    [0, '#1F6FC4'],
    [0.35, '#134A94'],
    [0.6, '#0C2F66'],
    [0.85, '#081A3C'],
    [1, '#050B1C'],
  ]),
  glow('ray', MIDDLE, 640, [
    [0, '#BFE2FF', 0.5],
    [0.5, '#6FB4F0', 0.16],
    [1, '#6FB4F0', 0],
  ]),
  glow('gold', MIDDLE, 620, [
    [0, '#FFE9B0'],
    [0.5, T.gold],
    [0.8, T.goldDeep],
    [1, '#6E4A1C'],
  ]),
  glow('heart', [450, 250], 400, [
    [0, '#FFF3CC', 1],
    [0.4, '#FFDC8A', 0.95],
    [0.62, '#FFC05A', 0.45],
    [1, '#FF9A3C', 0],
  ]),
  glow(
    'felt',
    see.flat([0, -2.6, -1.4]),
    470,
    [
      [0, '#2FA57E'],
      [0.35, T.feltHigh],
      [0.7, T.feltMid],
      [1, T.feltLow],
    ],
    0.46,
  ),
  glow('edge', [450, 360], 640, [
    [0.45, '#040A1C', 0],
    [1, '#040A1C', 0.85],
  ]),
  shade(
    'wood',
    [0, 600],
    [0, 1000],
    [
      [0, '#7A4A26'],
      [0.3, '#3A2012'],
      [1, '#120A06'],
    ],
  ),
  shade(
    'foot',
    [0, 560],
    [0, 1125],
    [
      [0, '#05070F', 0],
      [1, '#05070F', 0.9],
    ],
  ),
  `<filter id="cast" x="-50%" y="-50%" width="200%" height="200%"><feGaussianBlur stdDeviation="16"/></filter>`,
  blur('soft', 5),
  blur('pool', 24),
  ...[...cards, ...lying].map(card => card.defs),
].join('')

/**
 * Painted from back to front. The dark rectangle from y = 560 hides the lower star before the
 * table is laid over it, and the two calls of `dust` put specks behind and in front of the
 * standing cards.
 */
export const mariass = picture(
  900,
  1125,
  defs,
  `<rect width="900" height="1125" fill="url(#room)"/>
  <g fill="url(#ray)">${rays()}</g>
  <path d="${STAR}" fill="#4FB0FF" fill-rule="evenodd" opacity=".2"/>
  <rect width="900" height="900" fill="url(#heart)"/>
  <g fill="none" stroke-linejoin="round">
    <path d="${STAR}" transform="translate(0 5)" stroke="#061430" stroke-width="12" opacity=".55" filter="url(#soft)"/>
    <path d="${STAR}" stroke="#5E3A14" stroke-width="9"/>
    <path d="${STAR}" stroke="url(#gold)" stroke-width="6.4"/>
    <path d="${STAR}" transform="translate(0 -1)" stroke="#FFF1C8" stroke-width="1.4" opacity=".7"/>
  </g>
  <rect width="900" height="900" fill="url(#edge)"/>
  <rect y="560" width="900" height="565" fill="#070E1E"/>
  <path d="${round(5.3, -2.75)}" fill="url(#wood)"/>
  <path d="${round(4.95)}" fill="url(#felt)" stroke="#E8C071" stroke-width="2.5" stroke-opacity=".6"/>
  <ellipse cx="450" cy="700" rx="270" ry="46" fill="#02110C" opacity=".6" filter="url(#pool)"/>
  ${lying.map(card => card.svg).join('')}
  ${dust(150, 5, 4)}
  ${cards.map(card => card.svg).join('')}
  ${dust(46, 17, 6)}
  <rect width="900" height="1125" fill="url(#foot)"/>`,
)
