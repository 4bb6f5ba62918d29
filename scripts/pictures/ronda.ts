/** A ring of cards turns around a golden sun. */

import {coin, METAL} from './coin'
import {all, blend, blur, camera, glow, picture, type Spot, seeded, shade, times} from './kit'
import {type Leaf, leaf} from './leaf'
import {type Suit, spanish} from './spanish'

/**
 * Builds one 900 by 1125 SVG picture while the module loads. `wheel` turns an angle and a radius
 * into a spot on a tilted plane, `cards` hands such spots to `leaf`, and the defs, svg and outline
 * that come back go to different places in the final markup. Scales, sparks and coin are placed
 * around MIDDLE, the flat image of the world's origin, so they keep one centre with the ring.
 * Gradients and filters are reached by id, so a name used in the markup has to match one in
 * `defs`.
 */
const see = camera({at: [0, 0, -12], to: [0, 0, 0], centre: [450, 352], zoom: 1080})
const MIDDLE = see.flat([0, 0, 0])
const LEAN = 0.22

/** A place on the tilted wheel. */
const wheel = (angle: number, r: number, out = 0): Spot => {
  const x = Math.sin(angle) * r
  const y = Math.cos(angle) * r
  // Tips the flat wheel about the x axis: angle 0 at radius 1 gives about [0, 0.976, 0.218]. `out`
  // moves along [0, sin LEAN, -cos LEAN], the same direction the cards use as `face`, so it lifts
  // a spot off the wheel towards the camera.
  return [x, y * Math.cos(LEAN) + out * Math.sin(LEAN), y * Math.sin(LEAN) - out * Math.cos(LEAN)]
}

const SUITS: Suit[] = ['coins', 'cups', 'swords', 'clubs']
const COUNT = 16

/** A full turn of cards, each over the one before it. */
const cards = times(COUNT + 1, i => {
  const angle = (i / COUNT) * 2 * Math.PI + Math.PI + 0.14
  const near = wheel(angle, 1)
  const far = wheel(angle, 2)
  return leaf(see, {
    id: `card${i}`,
    at: wheel(angle, 2.5),
    up: far.map((v, k) => v - near[k]) as Spot,
    face: [0, Math.sin(LEAN), -Math.cos(LEAN)],
    wide: 1.92,
    bend: -0.035,
    shapes: spanish([1, 2, 1, 2, 1, 2, 3, 1][i % 8], SUITS[(i % COUNT) % 4]),
    paper: '#FFF6E2',
    light: [-0.35 * Math.cos(angle), 0.3 * Math.sin(angle) + 0.2, -1],
    dark: 0.1,
    shadow: 0.62,
  } satisfies Leaf)
})

/** Scales like those on the walls of old towns, each row over the one outside it. */
const scales = () =>
  all(17, row => {
    // Radii run from 900 down to 164, outermost first, so a later row covers the inner bulge of
    // the row before it.
    const r = 900 - row * 46
    const count = 40
    // Half the distance between neighbours on the circle: 2πr / 40 / 2, about 70.7 at r 900. Ends
    // at -size and +size therefore meet the next scale.
    const size = (r * Math.PI) / count
    return all(count, i => {
      const angle = ((i + (row % 2) / 2) / count) * 2 * Math.PI
      const half = (part: number) => {
        const end = (side: number) => {
          const x = Math.cos(angle)
          const y = Math.sin(angle)
          const across = side * size * part
          return `${(MIDDLE[0] + x * r - y * across).toFixed(1)} ${(MIDDLE[1] + y * r + x * across).toFixed(1)}`
        }
        const bow = (size * part).toFixed(1)
        return `M${end(-1)}A${bow} ${bow} 0 0 0 ${end(1)}`
      }
      return `<path d="${half(1)}" fill="url(#sea)"/><path d="${half(0.68)}${half(0.36)}"/>`
    })
  })

const sparks = (count: number, seed: number, big: number) => {
  const at = seeded(seed)
  return all(count, () => {
    const angle = at(0, 6.283)
    const far = 190 + at() * 400
    return `<circle cx="${(MIDDLE[0] + Math.cos(angle) * far).toFixed(0)}" cy="${(MIDDLE[1] + Math.sin(angle) * far).toFixed(0)}" r="${(0.8 + at() ** 4 * big).toFixed(1)}" fill="${blend(['#FFB73C', '#FFF6DC'], at())}" opacity="${at(0.3, 1).toFixed(2)}"/>`
  })
}

const defs = [
  glow('sea', MIDDLE, 860, [
    [0, '#5FD8D8'],
    [0.45, '#2A8CA6'],
    [0.62, '#1F5673'],
    [0.85, '#0F3A56'],
    [1, '#0B2638'],
  ]),
  glow('tile', MIDDLE, 760, [
    [0, '#C8FFF0', 0.9],
    [0.55, '#8FE4E0', 0.5],
    [1, '#7FD8D8', 0.1],
  ]),
  glow('heart', MIDDLE, 470, [
    [0, '#FFF3C8', 1],
    [0.66, '#FFE08A', 0.75],
    [0.8, '#FFC45A', 0.3],
    [1, '#FFB04A', 0],
  ]),
  glow('fall', MIDDLE, 420, [
    [0, '#FFFFFF'],
    [0.5, '#FFFBEE'],
    [0.72, '#F3C99A'],
    [0.88, '#B98A86'],
    [1, '#7A6688'],
  ]),
  shade(
    'foot',
    [0, 560],
    [0, 1125],
    [
      [0, '#04101A', 0],
      [1, '#04101A', 0.92],
    ],
  ),
  `<filter id="cast" x="-50%" y="-50%" width="200%" height="200%"><feGaussianBlur stdDeviation="13"/></filter>`,
  blur('soft', 12),
  METAL,
  ...cards.map(card => card.defs),
].join('')

export const ronda = picture(
  900,
  1125,
  defs,
  `<rect width="900" height="1125" fill="url(#sea)"/>
  <g fill="none" stroke="url(#tile)" stroke-width="1.8">${scales()}</g>
  <rect width="900" height="900" fill="url(#heart)" opacity=".8"/>
  <g style="isolation:isolate">${cards.map(card => card.svg).join('')}
    <path d="${cards.map(card => card.outline).join('')}" fill="url(#fall)" style="mix-blend-mode:multiply"/>
  </g>
  <ellipse cx="${MIDDLE[0]}" cy="${MIDDLE[1] + 26}" rx="170" ry="168" fill="#0A0806" opacity=".6" filter="url(#soft)"/>
  <circle cx="${MIDDLE[0]}" cy="${MIDDLE[1] + 9}" r="156" fill="#7A430C"/>
  <g transform="translate(${MIDDLE[0]} ${MIDDLE[1]}) scale(.84)">${coin()}</g>
  ${sparks(120, 4, 4)}
  <rect width="900" height="1125" fill="url(#foot)"/>`,
)
