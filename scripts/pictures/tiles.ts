/** Small pictures that lie on a ground of their own: one for each game, and a handful of sticks. */

import {coin, METAL} from './coin'
import {pip} from './french'
import {blur, camera, type Point, picture, type Spot, shade} from './kit'
import {type Leaf, leaf} from './leaf'
import {type Light, type Stick, stick} from './stick'

/** Daylight: it comes from the front, and softly. */
const DAY: Light = {sun: [-0.12, 0.2, -0.14], sky: 0.3}
/**
 * Applied to a group around one stick at a time, so a stick's shadow also falls on the sticks
 * painted before it.
 */
const SHADOW = `<filter id="drop" x="-30%" y="-30%" width="160%" height="160%"><feDropShadow dx="0" dy="7" stdDeviation="6" flood-color="#1A0A08" flood-opacity=".55"/></filter>`

/** Sticks that lean on each other, seen from the front. */
function bundle(
  width: number,
  height: number,
  centre: Point,
  zoom: number,
  turns: [number, number, Spot][],
) {
  const see = camera({at: [0, 0, -10], to: [0, 0, 0], centre, zoom})
  const drawn = turns.map(([degrees, roll, at]) => {
    const angle = (degrees / 180) * Math.PI
    // The angle is measured from upright: 48 degrees gives about [0.743, 0.669, 0.12]. The small
    // third part tips the upper end away from the camera, which stands at negative z.
    const one: Stick = {at, way: [Math.sin(angle), Math.cos(angle), 0.12], roll}
    return `<g filter="url(#drop)">${stick(see, DAY, one).svg}</g>`
  })
  // Sticks are painted in the order given, without sorting by depth, so callers list the farthest,
  // with the largest z, first.
  return picture(width, height, SHADOW, drawn.join(''), 0)
}

/**
 * Depth falls from 0.4 to 0 down the list. Rolls of 2.9 and 3.3 are close to half a turn and show
 * paint; 0.2 shows bark.
 */
export const sigTile = bundle(336, 336, [168, 168], 1850, [
  [-52, 2.9, [-0.05, -0.02, 0.4]],
  [48, 0.2, [0.02, -0.02, 0.2]],
  [-4, 3.3, [0, 0, 0]],
])

export const sticks = bundle(304, 264, [152, 132], 1500, [
  [-66, 0.2, [-0.02, -0.2, 0.8]],
  [62, 2.9, [0.06, -0.16, 0.6]],
  [-38, 3.4, [-0.16, 0.02, 0.4]],
  [34, -0.2, [0.2, 0.04, 0.2]],
  [-6, 3.3, [0, 0.05, 0]],
])

const see = camera({at: [0, 0, -12], to: [0, 0, 0], centre: [168, 172], zoom: 1200})
const CARDS: Leaf[] = [
  {
    id: 'a',
    at: [-0.38, 0, 0.2],
    up: [-0.27, 1, 0],
    face: [0, 0, -1],
    wide: 1.5,
    shapes: pip('H', [50, 70], 72),
    light: [0, 0, -1],
    shadow: 0.4,
  },
  {
    id: 'b',
    at: [0.36, -0.06, 0],
    up: [0.2, 1, 0],
    face: [0, 0, -1],
    wide: 1.5,
    shapes: pip('S', [50, 70], 72),
    light: [0, 0, -1],
    shadow: 0.5,
  },
]
/**
 * Card b comes second and has the smaller z, so it is painted over card a.
 */
const cards = CARDS.map(one => leaf(see, one))
export const mariassTile = picture(
  336,
  336,
  `<filter id="cast" x="-50%" y="-50%" width="200%" height="200%"><feGaussianBlur stdDeviation="7"/></filter>${cards.map(card => card.defs).join('')}`,
  cards.map(card => card.svg).join(''),
  0,
)

/**
 * The shadow, the rim and the coin are centred at 182, 173 and 164, which leaves the rim showing
 * below the coin as its thickness.
 */
export const rondaTile = picture(
  336,
  336,
  METAL +
    shade(
      'edge',
      [0, 60],
      [0, 320],
      [
        [0, '#C47A1C'],
        [1, '#5E300A'],
      ],
    ) +
    blur('soft', 8),
  `<circle cx="168" cy="182" r="130" fill="#020A12" opacity=".6" filter="url(#soft)"/>
  <circle cx="168" cy="173" r="133" fill="url(#edge)"/>
  <g transform="translate(168 164) scale(.715)">${coin()}</g>`,
  0,
)
