/** The places of the world. Each lies on the same sand, which the app repeats under them. */
import {CAMP, SLOPE} from '@/screens/games/world/ground'
import {block, night, palm, rug, tent, turned} from './desert'
import {all, blend, blur, curve, glow, line, type Point, picture, seeded, times} from './kit'

/**
 * Draws the world's pictures while the module loads: one large camp, five far places, and separate
 * pieces for firelight, flames and sand. Functions for the parts return definitions and a body;
 * `camp` joins several such pairs in one picture, while `far` wraps one pair in a picture of its
 * own. Most scenes begin with `night`, whose result holds a projection in `see` and a `body` that
 * helpers fill, so `body.svg()` is read after the filling. Within a picture the order of strings
 * is the order of painting, from the back to the front.
 */
const SOFT = blur('soft', 3) + blur('softer', 10) + blur('mist', 22)

/**
 * Picture units for one unit of ground, for the camp. The size of the picture, `onCamp` and the
 * scales given to `night` depend on it, but many offsets in the camp's drawings are plain picture
 * units and don't follow a change.
 */
const U = 26
/**
 * Depth is shortened by SLOPE as well as scaled, the same way `onCamp` shortens z, so the ground's
 * far corner falls on the picture's corner, apart from rounding.
 */
const [CAMP_W, CAMP_H] = [CAMP.wide * U, CAMP.deep * SLOPE * U].map(Math.round)
/** From the ground of the world to the picture of the camp. */
const onCamp = (x: number, z: number): Point => [(x - CAMP.west) * U, (z - CAMP.north) * SLOPE * U]

function campTent() {
  const centre = onCamp(-10, -3)
  const place = night(centre, U * 1.15, [{at: [0, 1.6, -3], bright: 1.6, wide: 3.6}])
  // Adds the cloth to `place.body` and hands back ropes and poles as strings. They are kept apart
  // because the ropes are painted before the cloth and the poles after it.
  const made = tent(place, {
    at: [0, 0.6],
    r: 7,
    high: 5.6,
    open: 3,
    cloth: ['#FFF0CC', '#F3DFB4'],
    hem: '#B8423A',
  })
  const hand = all(4, i => {
    // Four cards side by side, centred by i - 1.5, which gives x from -1.725 to 1.725; odd cards
    // lie 0.3 farther back.
    const [x, y] = place.see.flat([(i - 1.5) * 1.15, 0.05, -5.1 + (i % 2) * 0.3])
    // SVG applies the rightmost transform first: the card is turned, then squashed to 0.66 of its
    // height, so it seems to lie on the ground. The other way round it would look like a tilted
    // upright card.
    return `<g transform="translate(${x} ${y}) scale(1 .66) rotate(${[-16, 8, -5, 20][i]})"><rect x="-10" y="-14" width="20" height="28" rx="2.6" fill="#FFF8EA"/><path d="M0 -7L5 0L0 7L-5 0Z" fill="${i % 2 ? '#161412' : '#C62B2B'}"/></g>`
  })
  return {
    defs: '',
    body: `${rug(place, [0, -3.6], [9, 6], ['#8E2A2E', '#B8423A', '#14604A', '#F4D9A0'])}${hand}${made.ropes}${place.body.svg()}${made.poles}`,
  }
}

/** The board in the sand: a ring of heaped sand, four rows of holes, sticks that were just thrown. */
function campCircle() {
  const [x, y] = onCamp(14, 6)
  // Holes and sticks draw from this one source, holes first, so a change in the number of holes
  // also moves the sticks.
  const at = seeded(6)
  const holes = all(4, row =>
    all(8, i => {
      // Each lower row is 3% narrower: the outermost hole stands 94.5 from the middle in row 0 and
      // about 86 in row 3.
      const px = x + (i - 3.5) * 27 * (1 - row * 0.03)
      const py = y - 14 + (row - 1.5) * 25
      const stone = at() < 0.62
      return `<ellipse cx="${px}" cy="${py}" rx="9" ry="6" fill="#3A1A1E"/><path d="M${px - 9} ${py}A9 6 0 0 0 ${px + 9} ${py}" stroke="#FFD79A" stroke-width="1.3" fill="none"/>${
        stone
          ? `<ellipse cx="${px}" cy="${py - 3}" rx="5.6" ry="5" fill="${row < 2 ? '#5A3328' : '#FFF0D0'}"/><ellipse cx="${px - 1.4}" cy="${py - 5}" rx="2.2" ry="1.4" fill="#FFFFFF" opacity="${row < 2 ? 0.3 : 0.8}"/>`
          : ''
      }`
    }),
  )
  const sticks = all(8, i => {
    const turn = at(-60, 60)
    const px = x - 74 + i * 21
    const py = y + 66 + at(-9, 9)
    // Sticks 0, 3 and 6 have i % 3 equal to 0 and are plain and pale; the others are red with
    // bands.
    return `<g transform="translate(${px} ${py}) scale(1 .7) rotate(${turn})"><rect x="-21" y="2" width="42" height="7" rx="3.5" fill="#2A0E14" opacity=".45"/><rect x="-21" y="-3.5" width="42" height="7" rx="3.5" fill="${i % 3 ? '#A8382C' : '#F0C48A'}"/>${i % 3 ? '<path d="M-15 -3.5v7M-12 -3.5v7M12 -3.5v7M15 -3.5v7" stroke="#FFE0A8" stroke-width="1.3"/>' : ''}</g>`
  })
  // The glow's last number, 0.68, matches the heap's shape of 168 by 114, so the bright and dark
  // rings follow its edge.
  return {
    defs: glow(
      'circle',
      [x, y],
      168,
      [
        [0, '#E8A868'],
        [0.7, '#C47A4A'],
        [0.9, '#E2A264'],
        [1, '#8A4A38'],
      ],
      0.68,
    ),
    body: `<ellipse cx="${x}" cy="${y + 12}" rx="176" ry="122" fill="#0C0818" opacity=".5" filter="url(#softer)"/>
      <ellipse cx="${x}" cy="${y}" rx="168" ry="114" fill="url(#circle)"/>
      <ellipse cx="${x}" cy="${y}" rx="148" ry="98" fill="none" stroke="#FFD79A" stroke-opacity=".5" stroke-width="2"/>
      ${holes}${sticks}`,
  }
}

function campTea() {
  const centre = onCamp(-4, 8)
  const place = night(centre, U * 1.4, [{at: [1.6, 1.2, 0.4], bright: 1.6, wide: 2.4}])
  const brass = () => '#E8B050'
  // The pairs are height and radius, from the top down: this table top lies at 0.5 with a radius
  // of 1.55. The same form serves for pots, glasses, the well and the pillars.
  turned(
    place,
    [-0.6, 0],
    [
      [0.5, 1.55],
      [0.4, 1.6],
      [0.32, 1.2],
      [0, 0.7],
    ],
    brass,
    24,
  )
  const pot = (x: number, z: number) => {
    turned(
      place,
      [x, z],
      [
        [2.1, 0.08],
        [1.95, 0.16],
        [1.8, 0.34],
        [1.45, 0.42],
        [1, 0.56],
        [0.55, 0.4],
      ],
      () => '#D9DEE8',
      14,
    )
  }
  pot(-0.9, 0.35)
  for (const [x, z] of [
    [-1.5, -0.6],
    [-0.7, -0.85],
    [0.1, -0.6],
  ])
    turned(
      place,
      [x, z],
      [
        [1.05, 0.2],
        [0.72, 0.17],
        [0.52, 0.17],
      ],
      ring => (ring < 1 ? '#7FD08A' : '#D98A3C'),
      10,
      0.3,
    )
  turned(
    place,
    [1.7, 0.3],
    [
      [0.95, 0.62],
      [0.75, 0.72],
      [0.2, 0.42],
      [0, 0.6],
    ],
    ring => (ring < 0 ? '#FF7A2A' : '#8A5A44'),
    14,
    0.1,
  )
  // A spot just above the rim of the brazier, which stands at x 1.7, z 0.3 and is 0.95 high.
  // Moving the brazier means moving this spot too, or the glow stays behind.
  const [cx, cy] = place.see.flat([1.7, 1, 0.3])
  // Where the steam begins: slightly above the pot's top at 2.1 and 0.6 to its side. It doesn't
  // follow the pot by itself.
  const [sx, sy] = place.see.flat([-0.3, 2.2, 0.35])
  return {
    defs: glow(
      'coals',
      [cx, cy],
      26,
      [
        [0, '#FFF0B0'],
        [0.5, '#FF8A2A', 0.9],
        [1, '#FF5A1A', 0],
      ],
      0.7,
    ),
    body: `${rug(place, [0.1, -0.1], [7.6, 4.8], ['#15325C', '#2559A8', '#E8C071', '#FFF0D0'])}${place.body.svg()}
      <ellipse cx="${cx}" cy="${cy}" rx="26" ry="18" fill="url(#coals)"/>
      <path d="M${sx} ${sy}c-12 -18 12 -26 2 -46c-8 -16 8 -22 4 -38" stroke="#FFFFFF" stroke-opacity=".35" stroke-width="5" fill="none" filter="url(#soft)"/>`,
  }
}

function campFire() {
  const [x, y] = onCamp(4, 18)
  const stones = all(15, i => {
    const angle = (i / 15) * 2 * Math.PI
    const px = x + Math.cos(angle) * 58
    const py = y + 8 + Math.sin(angle) * 36
    // A positive sine means the lower half of the ring, nearer to us. Those stones are dark
    // because we see the side turned from the fire; the far ones show their lit side.
    return `<ellipse cx="${px.toFixed(0)}" cy="${py.toFixed(0)}" rx="12" ry="9" fill="${Math.sin(angle) > 0 ? '#4A2C34' : '#B87A52'}"/><ellipse cx="${px.toFixed(0)}" cy="${(py - 3).toFixed(0)}" rx="8" ry="4" fill="#FFC98A" opacity="${Math.sin(angle) > 0 ? 0.25 : 0.6}"/>`
  })
  // Turned first and squashed afterwards, so logs at different angles lie in the same ground
  // plane.
  const log = (turn: number) =>
    `<g transform="translate(${x} ${y + 6}) scale(1 .66) rotate(${turn})"><rect x="-46" y="-7" width="92" height="14" rx="7" fill="#5A2E1E"/><rect x="-46" y="-7" width="92" height="5" rx="3" fill="#C9743C"/></g>`
  return {
    defs: '',
    body: `${stones}${log(20)}${log(-38)}${log(80)}`,
  }
}

/** Steps from the fire to the other places. */
function steps() {
  const at = seeded(12)
  const way = (from: Point, to: Point) => {
    // One step for about 17 picture units: a way of 170 gets 10. Two equal points give a count of
    // 0 and no steps.
    const count = Math.round(Math.hypot(to[0] - from[0], to[1] - from[1]) / 17)
    return all(count, i => {
      // t starts at 0 and stays below 1, so the last step stops short of the place it leads to.
      const t = i / count
      // The sideways bend is 0 at both ends and 26 halfway, so the path curves but still begins
      // and ends where it should.
      const bend = Math.sin(t * Math.PI) * 26
      const x = from[0] + (to[0] - from[0]) * t + bend
      const y = from[1] + (to[1] - from[1]) * t
      return `<ellipse cx="${(x + (i % 2 ? 6 : -6)).toFixed(0)}" cy="${(y + at(-3, 3)).toFixed(0)}" rx="4" ry="5" fill="#0C0818" opacity=".32"/>`
    })
  }
  // This point lies 4 units north of the middle of the fire at z 18, so the trails start outside
  // the ring of stones.
  const fire = onCamp(4, 14)
  return [onCamp(-9, 3), onCamp(9, 9), onCamp(-3, 11)].map(to => way(fire, to)).join('')
}

/** Palms around a little water, where the moon lies. */
function campPalms() {
  const centre = onCamp(14, -5.4)
  // No lamps are passed, unlike the other scenes, so the palms get no warm light from nearby.
  const place = night(centre, U, [])
  const [x, y] = centre
  return {
    defs: glow(
      'water',
      [x - 10, y + 8],
      96,
      [
        [0, '#BFE6FF'],
        [0.3, '#5A9AD0'],
        [1, '#1C3A6A'],
      ],
      0.5,
    ),
    body: `<ellipse cx="${x}" cy="${y + 16}" rx="118" ry="54" fill="#120E22" opacity=".5" filter="url(#softer)"/>
      <path d="M${x - 92} ${y + 14}C${x - 96} ${y - 22} ${x - 30} ${y - 34} ${x + 14} ${y - 28}C${x + 70} ${y - 30} ${x + 104} ${y - 4} ${x + 84} ${y + 20}C${x + 60} ${y + 50} ${x - 80} ${y + 52} ${x - 92} ${y + 14}Z" fill="url(#water)"/>
      <path d="M${x - 40} ${y + 4}h44M${x - 20} ${y + 14}h58M${x - 50} ${y + 24}h30" stroke="#FFFFFF" stroke-opacity=".5" stroke-width="2.4" stroke-linecap="round"/>
      ${palm(place, [-3.6, 2.4], 7, 5)}${palm(place, [4.4, 1.6], 6, 9)}${palm(place, [2.6, -1.6], 4.6, 14)}`,
  }
}

/**
 * The order runs from north to south, z -5.4 to 18, so a nearer place covers a farther one.
 * `steps` is painted before them all.
 */
const parts = [campPalms(), campTent(), campCircle(), campTea(), campFire()]
export const camp = {
  svg: picture(
    CAMP_W,
    CAMP_H,
    SOFT + parts.map(part => part.defs).join(''),
    `${steps()}${parts.map(part => part.body).join('')}`,
    0,
  ),
  width: CAMP_W,
  height: CAMP_H,
}

/** The far places: each in a picture of its own, around its middle. */
const FAR_W = 760
const FAR_H = 640
/**
 * [380, 384], a little below the centre, which leaves more room above the ground for towers,
 * banners and light.
 */
const MIDDLE: Point = [FAR_W / 2, FAR_H * 0.6]

/**
 * Calls `draw` once and gives its result the shared size and blurs, so a far place can use the ids
 * soft, softer and mist without defining them.
 */
function far(draw: () => {defs: string; body: string}) {
  const {defs, body} = draw()
  return {svg: picture(FAR_W, FAR_H, SOFT + defs, body, 0), width: FAR_W, height: FAR_H}
}

/** A lamp on a wall or a pole. */
const lamps = (spots: Point[], size = 1) =>
  spots
    .map(
      ([x, y]) =>
        `<circle cx="${x}" cy="${y}" r="${22 * size}" fill="#FF9A3C" opacity=".35" filter="url(#softer)"/><circle cx="${x}" cy="${y}" r="${6 * size}" fill="#FFC24A"/><circle cx="${x}" cy="${y}" r="${3.4 * size}" fill="#FFF6D8"/>`,
    )
    .join('')

/** Light stands in its shaft, up to the sky. */
export const well = far(() => {
  const place = night(MIDDLE, 34, [
    {at: [0, 1.6, 0], bright: 1.5, wide: 3, colour: [1.1, 0.9, 0.5]},
  ])
  // Adding ring and side alternates the two browns like a chessboard. This closes without a seam
  // because the well has 18 sides; an odd number would put two equal stones next to each other. A
  // ring below 0 gets the light colour.
  const stone = (ring: number, side: number) =>
    ring < 0 ? '#FFE6A0' : (ring + side) % 2 ? '#B98A6A' : '#9A7058'
  // The first two pairs share the height 1.7 with radii 2.3 and 2.9, which makes the flat rim of
  // the well.
  turned(
    place,
    [0, 0],
    [
      [1.7, 2.3],
      [1.7, 2.9],
      [1.15, 2.95],
      [0.6, 3],
      [0, 3.05],
    ],
    stone,
    18,
  )
  const {see} = place
  const [x, y] = see.flat([0, 1.7, 0])
  // The posts lean inwards, from 3.2 at the ground to 2.7 at a height of 6.4. The beam at 6.2
  // reaches 3.1, a little past them on both sides.
  const post = (side: number) =>
    line([see.flat([side * 3.2, 0, 0]), see.flat([side * 2.7, 6.4, 0])])
  const beam = [see.flat([-3.1, 6.2, 0]), see.flat([3.1, 6.2, 0])]
  // Posts and beam are stroked twice, wide and dark and then narrow and pale with a shift of -2
  // -2, which gives round wood with a lit edge. The light shaft is painted before them and runs up
  // to y 0, the top of the picture.
  return {
    defs: `<linearGradient id="shaft" x1="0" y1="1" x2="0" y2="0"><stop offset="0" stop-color="#FFF3CC" stop-opacity=".95"/><stop offset=".4" stop-color="#FFD27A" stop-opacity=".5"/><stop offset="1" stop-color="#FFB020" stop-opacity="0"/></linearGradient>`,
    body: `${palm(place, [-7, 2.6], 8, 3, 0.1)}${palm(place, [7.4, 3.4], 6.6, 8, 0.1)}
      ${place.body.svg()}
      <ellipse cx="${x}" cy="${y}" rx="74" ry="47" fill="#FFF3CC"/>
      <path d="M${x - 72} ${y}L${x - 96} 0L${x + 96} 0L${x + 72} ${y}Q${x} ${y + 50} ${x - 72} ${y}Z" fill="url(#shaft)"/>
      <path d="${post(-1)}${post(1)}${line(beam)}" stroke="#5A3420" stroke-width="11" stroke-linecap="round" fill="none"/>
      <path d="${post(-1)}${post(1)}${line(beam)}" transform="translate(-2 -2)" stroke="#C98A52" stroke-width="3.4" stroke-linecap="round" fill="none"/>
      <path d="M${x} ${beam[0][1]}L${x} ${y - 44}" stroke="#E8D0A0" stroke-width="2.4"/>
      <path d="M${x - 13} ${y - 46}L${x + 13} ${y - 46}L${x + 10} ${y - 20}L${x - 10} ${y - 20}Z" fill="#7A4A2A"/>`,
  }
})

/** Stalls under striped cloth. */
export const souk = far(() => {
  // x, z and colour of each stall. The three with a large z stand at the back and come first, so
  // the front two are painted over them.
  const stalls: [number, number, string][] = [
    [-6.6, 4.4, '#C3313A'],
    [0.2, 5.4, '#2559A8'],
    [7, 4.2, '#E08A1E'],
    [-4, -1.6, '#137A62'],
    [4.4, -1.8, '#A83C8A'],
  ]
  const place = night(
    MIDDLE,
    27,
    stalls.map(([x, z]) => ({at: [x, 2.2, z - 1.4], bright: 1.1, wide: 2.6})),
  )
  const at = seeded(4)
  const drawn = stalls.map(([x, z, colour]) => {
    // Each stall has a scene of its own with one lamp, so its body, goods and lamp are finished as
    // a layer before the next stall is laid on top.
    const one = night(MIDDLE, 27, [{at: [x, 2.2, z - 1.6], bright: 1.5, wide: 2.8}])
    block(one, [x, 0, z], [4.6, 1.1, 2], '#A8683C')
    for (const i of times(8, n => n)) {
      // Cuts the roof into eight strips over 5.8 units, 0.725 each, from x - 2.9 to x + 2.9. Even
      // strips take the stall's colour and odd ones are cream.
      const [from, to] = [i, i + 1].map(k => x - 2.9 + (k / 8) * 5.8)
      const cloth = i % 2 ? '#FFF0D0' : colour
      // The roof slopes from 4.5 at the back to 3.3 at the front; the next face hangs from that
      // front edge down to 2.8.
      one.body.add(
        [
          [from, 4.5, z + 1.5],
          [to, 4.5, z + 1.5],
          [to, 3.3, z - 1.9],
          [from, 3.3, z - 1.9],
        ],
        [x, 0, z],
        one.paint(cloth, 0.22),
      )
      one.body.add(
        [
          [from, 3.3, z - 1.9],
          [to, 3.3, z - 1.9],
          [to, 2.8, z - 1.95],
          [from, 2.8, z - 1.95],
        ],
        [x, 3, z + 3],
        one.paint(cloth, 0.3),
      )
    }
    const goods = all(9, i => {
      // The goods lie at 1.25, just above the counter's height of 1.1; odd ones are set 0.4
      // farther back, which makes two staggered rows.
      const [px, py] = one.see.flat([x - 1.9 + i * 0.48, 1.25, z - 0.55 + (i % 2) * 0.4])
      const fill = blend(['#FFB020', '#E0482A', '#7FD08A', '#FFE27A'], at())
      return `<ellipse cx="${px}" cy="${py}" rx="7.4" ry="6.4" fill="${fill}"/><ellipse cx="${px - 2}" cy="${py - 2.4}" rx="2.6" ry="1.7" fill="#FFFFFF" opacity=".6"/>`
    })
    const post = (i: number) =>
      line([one.see.flat([x + i * 2.8, 0, z - 1.8]), one.see.flat([x + i * 2.8, 3.2, z - 1.8])])
    return `<path d="${post(-1)}${post(1)}" stroke="#5A3420" stroke-width="5"/>${one.body.svg().replace('</path>', '')}${goods}${lamps([one.see.flat([x, 2.5, z - 1.9])], 0.9)}`
  })
  const pots = all(7, i => {
    const [x, y] = place.see.flat([-8.6 + i * 2.9, 0, -5 - (i % 2) * 0.9])
    return `<ellipse cx="${x}" cy="${y + 4}" rx="17" ry="8" fill="#0C0818" opacity=".5"/><path d="M${x - 7} ${y - 28}h14q-2 6 4 9q9 14 -3 23h-16q-12 -9 -3 -23q6 -3 4 -9Z" fill="${i % 2 ? '#C4693A' : '#3E7AA8'}"/><path d="M${x - 10} ${y - 12}q3 -8 6 -8" stroke="#FFE0B0" stroke-opacity=".6" stroke-width="3" fill="none" stroke-linecap="round"/>`
  })
  return {defs: '', body: drawn.join('') + pots}
})

/** Four walls around a yard, for those who travel. */
export const caravanserai = far(() => {
  const place = night(MIDDLE, 25, [
    {at: [0, 3, 0], bright: 2.2, wide: 5},
    {at: [0, 2.4, -8.4], bright: 1.6, wide: 3.4},
  ])
  const CLAY = '#D99A66'
  const PALE = '#E8B080'
  const crenels = (x: number, z: number, wide: number, along: boolean) => {
    // Spaces the blocks 1.25 apart and centres them on the wall: a width of 12 gives 10 blocks,
    // from -5.625 to 5.625. They stand at 3.6, the height of the walls, so the two numbers belong
    // together.
    const count = Math.round(wide / 1.25)
    for (const i of times(count, n => n)) {
      const off = (i - (count - 1) / 2) * 1.25
      block(place, [x + (along ? off : 0), 3.6, z + (along ? 0 : off)], [0.66, 0.6, 0.66], PALE)
    }
  }
  block(place, [0, 0, 6.2], [15, 3.6, 1.3], CLAY)
  crenels(0, 6.2, 12, true)
  block(place, [-7.4, 0, 0], [1.3, 3.6, 12], CLAY)
  block(place, [7.4, 0, 0], [1.3, 3.6, 12], CLAY)
  crenels(-7.4, 0, 10, false)
  crenels(7.4, 0, 10, false)
  const yard = place.body.svg()
  // The front wall has its own body because rugs, haze and the yard's lamp must be painted after
  // the back walls but before this one.
  const front = night(MIDDLE, 25, [{at: [0, 2.6, -9.4], bright: 1.9, wide: 4.4}])
  block(front, [0, 0, -6.2], [15, 3, 1.3], CLAY)
  block(front, [0, 0, -6.5], [4.6, 4.8, 1.7], PALE)
  for (const [x, z] of [
    [-7.4, 6.2],
    [7.4, 6.2],
    [-7.4, -6.2],
    [7.4, -6.2],
  ]) {
    // The far towers join the back walls and the near ones the front, so that each is painted on
    // the right side of the yard.
    const one = z > 0 ? place : front
    block(one, [x, 0, z], [2.8, 5.4, 2.8], PALE, 0.12)
    for (const [i, k] of [
      [-1, -1],
      [1, -1],
      [1, 1],
      [-1, 1],
    ])
      block(one, [x + i * 0.9, 5.4, z + k * 0.9], [0.7, 0.8, 0.7], PALE)
  }
  const {see} = front
  // `w` is half the width. The sides rise straight to 0.62 of the height and then curve to the
  // top: the gate of 3.9 starts to curve at about 2.42.
  const arch = (x: number, w: number, h: number, z: number) => {
    const l = see.flat([x - w, 0, z])
    const r = see.flat([x + w, 0, z])
    const top = see.flat([x, h, z])
    const side = see.flat([x - w, h * 0.62, z])
    return `M${l.join(' ')}L${l[0]} ${side[1]}Q${l[0]} ${top[1] + 4} ${top.join(' ')}Q${r[0]} ${top[1] + 4} ${r[0]} ${side[1]}L${r.join(' ')}Z`
  }
  const [fx, fy] = see.flat([0, 0, 0])
  const guests = [
    [-3.8, 1.6],
    [3.6, 1.4],
    [0.2, 3.6],
  ] as const
  return {
    defs: `<linearGradient id="gate" x1="0" y1="0" x2="0" y2="1"><stop offset="0" stop-color="#C4571E"/><stop offset="1" stop-color="#FFE29A"/></linearGradient>`,
    body: `<path d="${line([see.flat([-7, 0, -6]), see.flat([7, 0, -6]), see.flat([7, 0, 6]), see.flat([-7, 0, 6])], true)}" fill="#9A5A3C"/>
      ${place.body.svg() || yard}
      ${guests
        .map(([x, z], i) =>
          rug(
            place,
            [x, z],
            [4, 2],
            [
              ['#8E2A2E', '#B8423A', '#E8C071', '#FFF0D0'],
              ['#15325C', '#2559A8', '#E8C071', '#FFF0D0'],
              ['#0F4B40', '#137A62', '#E8C071', '#FFF0D0'],
            ][i],
          ),
        )
        .join('')}
      <ellipse cx="${fx}" cy="${fy}" rx="90" ry="56" fill="#FFB04A" opacity=".3" filter="url(#mist)"/>${lamps([[fx, fy - 8]], 2.2)}
      ${front.body.svg()}
      <path d="${arch(0, 1.5, 3.9, -7.4)}" fill="url(#gate)" stroke="#7A3E20" stroke-width="3"/>
      <path d="${arch(-4.7, 0.6, 1.8, -6.9)}${arch(4.7, 0.6, 1.8, -6.9)}" fill="#FFB65A"/>
      ${lamps([see.flat([-2.7, 2.9, -7.5]), see.flat([2.7, 2.9, -7.5])], 0.9)}`,
  }
})

/** Three pillars, the highest for the first. */
export const pillars = far(() => {
  // x, z, height and crown colour. The middle pillar stands farthest back and comes first, so the
  // two lower ones may overlap it.
  const set: [number, number, number, string][] = [
    [0, 1.4, 9.4, '#FFD36A'],
    [-5, 0, 6.6, '#D8E2F0'],
    [5, 0, 4.8, '#D0743A'],
  ]
  const drawn = set.map(([x, z, high, crown]) => {
    const one = night(MIDDLE, 30, [
      {at: [x, high + 1.6, z - 0.6], bright: 2.2, wide: 3},
      {at: [x, 1, z - 5], bright: 0.9, wide: 4},
    ])
    // The seed comes from the height, about 94, 66 and 48, so the pillars differ in their stones,
    // and a new height also changes the pattern.
    const chance = seeded(high * 10)
    // Nine rings from just under the capital down to the ground. The radius grows by 0.55 while
    // +0.1 and -0.06 alternate, which gives bulging drums: at height 9.4 the first ring is [7.9,
    // 1.29] and the last [0, 1.84].
    const shaft = times(9, i => {
      const t = i / 8
      return [(high - 1.5) * (1 - t), 1.35 + t * 0.55 + (i % 2 ? 0.1 : -0.06)] as [number, number]
    })
    turned(
      one,
      [x, z],
      [
        [high, 1.9],
        [high - 0.35, 2],
        [high - 0.6, 1.62],
        [high - 1.1, 1.5],
        [high - 1.3, 1.76],
        ...shaft,
      ],
      ring => (ring < 1 ? crown : blend(['#B8775C', '#D9A77F'], chance())),
      9,
    )
    const [px, py] = one.see.flat([x, high, z])
    return `<ellipse cx="${one.see.flat([x, 0, z])[0]}" cy="${one.see.flat([x, 0, z])[1] + 10}" rx="86" ry="44" fill="#0C0818" opacity=".5" filter="url(#softer)"/>${one.body.svg()}
      <circle cx="${px}" cy="${py - 22}" r="56" fill="${crown}" opacity=".45" filter="url(#softer)"/><circle cx="${px}" cy="${py - 20}" r="17" fill="${crown}"/><circle cx="${px}" cy="${py - 20}" r="12" fill="#FFFDF2"/>`
  })
  return {defs: '', body: drawn.join('')}
})

/** A great tent with banners, and two smaller ones. */
export const emir = far(() => {
  const big = night(MIDDLE, 24, [{at: [0, 1.8, -4], bright: 1.8, wide: 4.4}])
  const made = tent(big, {
    at: [0, 1],
    r: 8.2,
    high: 8,
    open: 3.4,
    cloth: ['#FFF3D6', '#D9A030'],
    hem: '#8E1F2C',
    lining: '#E0702A',
  })
  // The side, -1 or 1, mirrors the place and the lamp of the small tents. Each comes back as one
  // finished string, so its ropes and poles stay layered around its own cloth.
  const small = [-1, 1].map(side => {
    const one = night(MIDDLE, 24, [{at: [side * 10.4, 1.4, -3.6], bright: 1.3, wide: 2.6}])
    const cloth = tent(one, {
      at: [side * 10.4, -1],
      r: 3,
      high: 3.8,
      open: 1.7,
      cloth: ['#F4E6CC', '#8E1F2C'],
      hem: '#D9A030',
    })
    return cloth.ropes + one.body.svg() + cloth.poles
  })
  const banner = (x: number, z: number, side: number) => {
    const foot = big.see.flat([x, 0, z])
    const top = big.see.flat([x, 8.4, z])
    // The sideways steps are multiplied by `side`, so one outline serves both banners and the
    // cloth flies outwards from its pole.
    return `<path d="${line([foot, top])}" stroke="#8A5A34" stroke-width="5" stroke-linecap="round"/><path d="M${top[0]} ${top[1] + 4}q${26 * side} 14 ${62 * side} 0q${-8 * side} 20 0 44q${-34 * side} 14 ${-62 * side} 0Z" fill="#8E1F2C"/><path d="M${top[0]} ${top[1] + 14}q${26 * side} 14 ${59 * side} 0" stroke="#FFD36A" stroke-width="4" fill="none"/>`
  }
  return {
    defs: '',
    body: `${banner(-8.6, 5, -1)}${banner(8.6, 5, 1)}${rug(big, [0, -6.4], [6, 9], ['#8E1F2C', '#B8323A', '#E8C071', '#FFE9B8'])}
      ${made.ropes}${big.body.svg()}${made.poles}${small.join('')}${lamps([big.see.flat([-4.2, 1.4, -8]), big.see.flat([4.2, 1.4, -8])], 1.2)}`,
  }
})

/** Firelight on the sand. The app lays it under what gives light, and lets it flicker. */
const LIGHT_W = 480
const LIGHT_H = 320
/**
 * The glow reaches 240 sideways and is flattened by 320 / 480, so it fits the picture's edges. It
 * fades to 0 there; anything more would show the rectangle on the sand.
 */
export const light = {
  svg: picture(
    LIGHT_W,
    LIGHT_H,
    glow(
      'light',
      [LIGHT_W / 2, LIGHT_H / 2],
      LIGHT_W / 2,
      [
        [0, '#FFD08A', 0.85],
        [0.12, '#FFB566', 0.66],
        [0.3, '#FF9A48', 0.38],
        [0.55, '#FF9248', 0.15],
        [0.8, '#FF8A48', 0.04],
        [1, '#FF8A48', 0],
      ],
      LIGHT_H / LIGHT_W,
    ),
    `<rect width="${LIGHT_W}" height="${LIGHT_H}" fill="url(#light)"/>`,
    0,
  ),
  width: LIGHT_W,
  height: LIGHT_H,
}

/** The flames of the fire; they stand on the middle of the lower edge. */
const FLAME_W = 200
const FLAME_H = 260
/**
 * The outline has its foot near 0 0, so scaling keeps flames of different sizes standing on one
 * spot, 14 above the lower edge. At size 2 the tip reaches 246 - 196 = 50, still inside the
 * picture.
 */
const flame = (size: number, fill: string) =>
  `<path transform="translate(${FLAME_W / 2} ${FLAME_H - 14}) scale(${size})" d="M0 6C-34 4 -40 -26 -24 -46C-22 -34 -16 -30 -12 -30C-18 -56 2 -70 4 -98C22 -80 22 -62 18 -48C24 -50 28 -56 28 -62C44 -40 38 4 0 6Z" fill="${fill}"/>`
/**
 * The sizes go from large to small, because a larger flame painted later would hide the brighter
 * ones inside it.
 */
export const flames = {
  svg: picture(
    FLAME_W,
    FLAME_H,
    SOFT,
    `<g filter="url(#softer)" opacity=".7">${flame(2, '#FF8A2A')}</g>${flame(1.9, '#FF6A1E')}${flame(1.45, '#FFA02E')}${flame(0.95, '#FFE27A')}${flame(0.5, '#FFFBE6')}`,
    0,
  ),
  width: FLAME_W,
  height: FLAME_H,
}

/** Sand at night, which fits to itself on all sides. */
const TILE = 640
const tile = () => {
  const at = seeded(77)
  const soft = all(16, () => {
    const x = at(0, TILE)
    const y = at(0, TILE)
    const r = at(70, 170)
    const fill = blend(['#171228', '#3A2E56'], at())
    // Draws each patch nine times, shifted by a whole tile in both directions, so what is cut off
    // at one edge comes in at the opposite one. k = 4 is the patch in its own place. Position,
    // size and colour are drawn before this, so the copies match.
    return all(
      9,
      k =>
        `<ellipse cx="${(x + ((k % 3) - 1) * TILE).toFixed(0)}" cy="${(y + (Math.floor(k / 3) - 1) * TILE).toFixed(0)}" rx="${r.toFixed(0)}" ry="${(r * 0.5).toFixed(0)}" fill="${fill}" opacity=".5"/>`,
    )
  })
  const ripples = all(30, row => {
    const y = (row / 30) * TILE
    const shift = at(0, 6.3)
    const wave = times(41, i => {
      // One full turn across the tile. Both sines go through a whole number of waves, 1 and 3, so
      // the line leaves at the height where it came in.
      const turn = (i / 40) * 2 * Math.PI
      return [
        (i / 40) * TILE,
        y + Math.sin(turn + row * 0.14) * 9 + Math.sin(turn * 3 + shift) * 2.4,
      ] as Point
    })
    const dash = `${at(50, 180).toFixed(0)} ${at(40, 150).toFixed(0)}`
    // A wave can swing up to 11.4 from its row and cross the upper or lower edge; the copies one
    // tile above and below supply the part that enters on the other side.
    return [-TILE, 0, TILE]
      .map(
        dy =>
          `<g transform="translate(0 ${dy})"><path d="${curve(wave)}" stroke="#7A6AA8" stroke-opacity="${at(0.08, 0.2).toFixed(2)}" stroke-width="1.6" stroke-dasharray="${dash}"/><path d="${curve(wave)}" transform="translate(0 2.4)" stroke="#07050F" stroke-opacity=".22" stroke-width="2.4" stroke-dasharray="${dash}"/></g>`,
      )
      .join('')
  })
  return `<rect width="${TILE}" height="${TILE}" fill="#272040"/><g filter="url(#mist)">${soft}</g><g fill="none">${ripples}</g>`
}
export const sand = {svg: picture(TILE, TILE, SOFT, tile(), 0), width: TILE, height: TILE}
