/** Dusk in the dunes: eight sticks fly over the holes in the sand, in front of a low sun. */
import {
  all,
  blend,
  blur,
  camera,
  curve,
  glow,
  mix,
  type Point,
  picture,
  seeded,
  shade,
  times,
  unit,
} from './kit'
import {type Light, type Stick, stick} from './stick'

/**
 * Composes one upright SVG picture at load from two kinds of parts. Sky, sun, dunes and tent are
 * given straight in picture coordinates, while ripples, holes and sticks are laid out in world
 * units and projected through `see`, so a change to the camera moves one kind and not the other.
 * The helpers return markup strings that reach their gradients and filters by id through `defs`.
 * Scattered details draw from a `seeded` source made where they are built, so adding or reordering
 * draws changes what follows. `voz` stacks the strings from the sky forwards.
 */
const WIDTH = 900
const HEIGHT = 1125
/**
 * Shared by the halo, the sun's own gradient, the light path on the sand and the lean of the
 * stones' shadows, so these move together when it changes.
 */
const SUN: Point = [470, 318]
const HORIZON = 410

/**
 * The camera stands 1.9 above the sand, which is the plane y = 0, and looks towards growing z. A
 * larger z is therefore farther away.
 */
const see = camera({at: [0, 1.9, -4.4], to: [0, 0.42, 4], centre: [450, 560], zoom: 940})

/** Dunes, farthest first: their crests, and their colours at the crest and below it. */
const DUNES: {crest: Point[]; top: string; low: string; rim: number}[] = [
  {
    crest: [
      [-20, 396],
      [90, 372],
      [190, 380],
      [330, 404],
      [480, 398],
      [640, 376],
      [740, 344],
      [800, 338],
      [860, 356],
      [920, 372],
    ],
    top: '#F8A05A',
    low: '#E67B4E',
    rim: 2,
  },
  {
    crest: [
      [-20, 330],
      [40, 318],
      [90, 324],
      [150, 356],
      [250, 398],
      [380, 424],
      [560, 426],
      [740, 412],
      [920, 420],
    ],
    top: '#B8433F',
    low: '#C85A42',
    rim: 3,
  },
  {
    crest: [
      [-20, 446],
      [140, 438],
      [320, 444],
      [500, 452],
      [660, 434],
      [760, 398],
      [830, 376],
      [880, 372],
      [920, 378],
    ],
    top: '#7A2540',
    low: '#A2403C',
    rim: 3.4,
  },
]

const dunes = DUNES.map(({crest, top, low, rim}, i) => {
  // Picture y grows downwards, so the smallest y is the highest point of the crest; the gradient
  // starts there. For the first dune this is 338.
  const peak = Math.min(...crest.map(([, y]) => y))
  return {
    defs: shade(
      `dune${i}`,
      [0, peak],
      [0, 480],
      [
        [0, top],
        [1, low],
      ],
    ),
    body: `<path d="${curve(crest)}L920 1125L-20 1125Z" fill="url(#dune${i})"/><path d="${curve(crest)}" fill="none" stroke="url(#rim)" stroke-width="${rim}"/>`,
  }
})

/** Ripples that the wind has left: short combs of light and shadow, lost in the haze far away. */
function ripples() {
  const at = seeded(8)
  return all(420, () => {
    // z runs from -2.6 near us to 6.4 far away. The power crowds ripples to the front: a draw of
    // 0.5 gives about 0.58, not the midpoint 1.9.
    const z = -2.6 + at() ** 1.5 * 9
    // The sideways spread widens with distance, from 1.7 at the nearest z to 6.2 at the farthest,
    // to keep filling a view that widens too.
    const middle = at(-1, 1) * (3 + z * 0.5)
    const wide = at(0.5, 1.7)
    const points = times(10, k => {
      const x = middle + (k / 9 - 0.5) * wide
      // The wave depends on the place in the world and not on the ripple's number, so ripples that
      // lie close together bend alike.
      const [px, py] = see([
        x,
        0,
        z + 0.16 * Math.sin(x * 1.7 + z * 0.8) + 0.05 * Math.sin(x * 4.3),
      ])
      return [px, py] as Point
    })
    // Thickness shrinks with distance: 5 at z = -2.6 and about 1.1 at z = 6.4.
    const size = 13 / (z + 5.2)
    const clear = at(0.12, 0.42) * Math.min(1, 6 / (z + 5))
    // Runs along the points and back again, shifted by a sine that is 0 at both ends, which makes
    // a thin lens. A positive `high` bulges down for the shadow, a negative one up for the light.
    // The second curve's M becomes L so that it continues the same outline instead of starting a
    // new one.
    const shape = (high: number) =>
      `${curve(points)}${curve([...points].reverse().map(([x, y], k) => [x, y + high * Math.sin((k / 9) * Math.PI)])).replace('M', 'L')}Z`
    return `<path d="${shape(size * 2)}" fill="#2A0A24" opacity="${clear.toFixed(2)}"/><path d="${shape(-size)}" fill="#FFA868" opacity="${clear.toFixed(2)}"/>`
  })
}

/** Rows of holes, each with its lit lip; stones stand in some, and their shadows fall towards us. */
function holes() {
  const at = seeded(31)
  // Rows go from far to near, so a nearer stone or shadow is painted over what lies behind it.
  return [4.1, 3.2, 2.3, 1.4]
    .map((z, row) =>
      all(10, i => {
        const x = (i - 4.5) * 0.5 + at(-0.02, 0.02)
        const [px, py, far] = see([x, 0, z])
        // 940 repeats the zoom of `see`, and the two must change together or the holes no longer
        // fit their spacing. At a distance of 5 the radius is about 31.
        const r = (0.165 * 940) / far
        const flat = r * 0.4
        const hole = `<ellipse cx="${px}" cy="${py + flat * 0.1}" rx="${r * 1.34}" ry="${flat * 1.5}" fill="url(#mound)"/>
        <ellipse cx="${px}" cy="${py}" rx="${r}" ry="${flat}" fill="url(#hole)"/>
        <path d="M${px - r} ${py}A${r} ${flat} 0 0 0 ${px + r} ${py}" fill="none" stroke="#FFC58A" stroke-width="${r * 0.08}" opacity=".8"/>`
        // The four numbers are thresholds for leaving a hole empty, by row from the farthest. The
        // draw is made for stones and empty holes alike, so changing a threshold doesn't shift the
        // draws for the holes after it.
        if (at() < [0.2, 0.6, 0.55, 0.25][row]) return hole
        const w = r * 0.6
        const h = r * 0.74
        const dark = row < 2
        const bottom = py + flat * 0.35
        const top = py - h
        const stone = `M${px - w} ${bottom - h * 0.3}C${px - w * 1.05} ${top + h * 0.3} ${px - w * 0.6} ${top} ${px} ${top}C${px + w * 0.66} ${top} ${px + w * 1.05} ${top + h * 0.35} ${px + w} ${bottom - h * 0.3}C${px + w * 0.8} ${bottom + h * 0.1} ${px - w * 0.8} ${bottom + h * 0.1} ${px - w} ${bottom - h * 0.3}Z`
        // The shadow leans away from the sun: 0 straight below it, and 1.6 r to the right for a
        // hole 450 to its right. A hole to the left gives a negative lean.
        const lean = ((px - SUN[0]) / 450) * r * 1.6
        return `${hole}<path d="M${px - w} ${py}L${px - w * 0.9 + lean} ${py + r * 2.1}L${px + w * 0.9 + lean} ${py + r * 2.1}L${px + w} ${py}Z" fill="url(#cast)" opacity=".55"/>
        <path d="${stone}" fill="url(#${dark ? 'stone' : 'shell'})"/>
        <path d="M${px - w * 0.86} ${top + h * 0.5}C${px - w * 0.7} ${top + h * 0.12} ${px - w * 0.4} ${top} ${px} ${top}C${px + w * 0.4} ${top} ${px + w * 0.7} ${top + h * 0.12} ${px + w * 0.86} ${top + h * 0.5}" fill="none" stroke="#FFE0AE" stroke-width="${r * 0.09}" stroke-linecap="round"/>`
      }),
    )
    .join('')
}

/**
 * The direction points away from the camera, so the light comes from behind the sticks; `unit`
 * keeps its strength at length 1.
 */
const DUSK: Light = {sun: unit([0.02, 0.25, 1]), sky: 0.2}

/** They burst up from one hand: an angle from upright, how far they have come, depth, roll. */
const STICKS = [
  [-80, 1.66, 0.9, 0.4],
  [-52, 2.2, 1.4, 3.5],
  [-30, 1.5, 0.1, 2.5],
  [-8, 2.36, 1.2, 3.0],
  [17, 1.62, 0, 0.5],
  [36, 2.3, 1.5, 3.6],
  [56, 1.6, 0, 2.7],
  [84, 1.8, 0.9, -0.4],
].map(([degrees, way, deep, roll], i): Stick => {
  const angle = (degrees / 180) * Math.PI
  // Turns the stick away from its line of flight by a fixed amount. This list and the one for the
  // third part of `way` are read by index, so a ninth stick needs a ninth entry in both, or its
  // numbers become NaN.
  const tilt = angle + [0.3, -0.28, 0.2, 0.42, -0.52, 0.26, -0.3, -0.5][i]
  return {
    at: [Math.sin(angle) * way * 0.95, 0.72 + Math.cos(angle) * way, deep],
    way: [Math.sin(tilt), Math.cos(tilt), [0.5, -0.2, 0.4, 0.3, -0.45, 0.2, 0.5, -0.3][i]],
    roll,
  }
})

/**
 * The largest distance goes first and the nearest stick is painted last. Each has its own glow,
 * which also separates it from the sticks behind.
 */
const flying = STICKS.map(one => stick(see, DUSK, one))
  .sort((a, b) => b.far - a.far)
  .map(({svg}) => `<g filter="url(#lift)">${svg}</g>`)
  .join('')

/** Sand that the throw has taken along. */
function sand() {
  // Starting the source inside the function makes both calls in `voz` return the same grains: one
  // blurred layer as a haze, one sharp layer exactly on top.
  const at = seeded(5)
  return all(520, () => {
    const t = at() ** 0.8
    // The same t sets width and height, so the cloud narrows from 760 near the top to 300 near y
    // 560, like a funnel.
    const x = 450 + (at() - 0.5) * mix(760, 300, t) + at(-20, 20)
    const y = mix(60, 560, t) + at(-60, 60)
    const size = at() ** 4 * 4.4 + 0.7
    return `<circle cx="${x.toFixed(1)}" cy="${y.toFixed(1)}" r="${size.toFixed(1)}" fill="${blend(['#FF9A4A', '#FFE2A8', '#FFFFFF'], at())}" opacity="${at(0.25, 0.95).toFixed(2)}"/>`
  })
}

function tent(x: number, y: number, s: number) {
  return `<g transform="translate(${x} ${y}) scale(${s})">
    <path d="M-120 8Q-70 -8 -44 -42Q-22 -76 0 -84Q22 -76 44 -42Q70 -8 120 8Z" fill="url(#tent)"/>
    <path d="M0 -84Q22 -76 44 -42Q70 -8 120 8" fill="none" stroke="#FFC27A" stroke-width="3.4"/>
    <path d="M-26 8Q-20 -34 0 -50Q20 -34 26 8Z" fill="url(#door)"/>
    <path d="M-120 8L-168 16M120 8L168 16" stroke="#4A1530" stroke-width="2"/>
  </g>`
}

const defs = [
  shade(
    'sky',
    [0, 0],
    [0, HORIZON],
    [
      [0, '#1E0D3A'],
      [0.28, '#5A1A52'],
      [0.55, '#B5354F'],
      [0.8, '#F27A3E'],
      [1, '#FFC36B'],
    ],
  ),
  glow('halo', SUN, 520, [
    [0, '#FFF2C4', 0.95],
    [0.25, '#FFC76A', 0.7],
    [0.6, '#FF8A3C', 0.25],
    [1, '#FF6A3C', 0],
  ]),
  shade(
    'sun',
    [0, SUN[1] - 170],
    [0, SUN[1] + 120],
    [
      [0, '#FFF3C4'],
      [0.45, '#FFE08A'],
      [1, '#FFA848'],
    ],
  ),
  shade(
    'rim',
    [0, 0],
    [900, 0],
    [
      [0, '#FF9A55', 0.1],
      [0.5, '#FFD58A', 0.9],
      [0.64, '#FFF4CC'],
      [0.8, '#FFC070', 0.7],
      [1, '#FF9A55', 0.1],
    ],
  ),
  shade(
    'ground',
    [0, 480],
    [0, 1125],
    [
      [0, '#C2543C'],
      [0.14, '#9C3A38'],
      [0.45, '#5E1F35'],
      [1, '#240B22'],
    ],
  ),
  glow(
    'path',
    [SUN[0] - 10, 500],
    420,
    [
      [0, '#FFD08A', 0.85],
      [0.4, '#FF9A50', 0.35],
      [1, '#FF7A40', 0],
    ],
    0.62,
  ),
  `<linearGradient id="hole" x1="0" y1="0" x2="0" y2="1"><stop offset="0" stop-color="#1C0718"/><stop offset=".7" stop-color="#4A1528"/><stop offset="1" stop-color="#A84A38"/></linearGradient>`,
  `<radialGradient id="mound"><stop offset=".6" stop-color="#D9694A" stop-opacity=".75"/><stop offset="1" stop-color="#D9694A" stop-opacity="0"/></radialGradient>`,
  `<linearGradient id="stone" x1="0" y1="0" x2="0" y2="1"><stop offset="0" stop-color="#8A3A3A"/><stop offset="1" stop-color="#2A0B20"/></linearGradient>`,
  `<linearGradient id="shell" x1="0" y1="0" x2="0" y2="1"><stop offset="0" stop-color="#F6BE92"/><stop offset=".5" stop-color="#B0685C"/><stop offset="1" stop-color="#5A2238"/></linearGradient>`,
  `<linearGradient id="cast" x1="0" y1="0" x2="0" y2="1"><stop offset="0" stop-color="#1A0618"/><stop offset="1" stop-color="#1A0618" stop-opacity="0"/></linearGradient>`,
  `<linearGradient id="tent" x1="0" y1="0" x2="1" y2="0"><stop offset="0" stop-color="#3A1030"/><stop offset=".5" stop-color="#6A2238"/><stop offset="1" stop-color="#A84438"/></linearGradient>`,
  `<linearGradient id="door" x1="0" y1="0" x2="0" y2="1"><stop offset="0" stop-color="#FFB04F"/><stop offset="1" stop-color="#FFF0BE"/></linearGradient>`,
  shade(
    'foot',
    [0, 620],
    [0, 1125],
    [
      [0, '#12061A', 0],
      [1, '#0B0414', 0.9],
    ],
  ),
  shade(
    'head',
    [0, 0],
    [0, 200],
    [
      [0, '#12061F', 0.5],
      [1, '#12061F', 0],
    ],
  ),
  blur('soft', 14),
  blur('mist', 26),
  `<filter id="lift" x="-50%" y="-50%" width="200%" height="200%"><feDropShadow dx="0" dy="0" stdDeviation="9" flood-color="#FFB65A" flood-opacity=".55"/></filter>`,
  ...dunes.map(dune => dune.defs),
].join('')

const stars = (() => {
  const at = seeded(2)
  return all(
    90,
    () =>
      `<circle cx="${at(0, 900).toFixed(0)}" cy="${(at() ** 1.6 * 250).toFixed(0)}" r="${at(0.5, 1.7).toFixed(1)}" fill="#FFE9D0" opacity="${at(0.2, 0.9).toFixed(2)}"/>`,
  )
})()

/**
 * Later strings cover earlier ones: the dunes hide the lower sun, the ground hides the feet of the
 * dunes, and the two dark gradients at the end lie over everything, sticks included.
 */
export const voz = picture(
  WIDTH,
  HEIGHT,
  defs,
  `<rect width="900" height="1125" fill="url(#sky)"/>
  ${stars}
  <rect width="900" height="800" fill="url(#halo)"/>
  <circle cx="${SUN[0]}" cy="${SUN[1]}" r="150" fill="#FFD98A" filter="url(#mist)" opacity=".8"/>
  <circle cx="${SUN[0]}" cy="${SUN[1]}" r="142" fill="url(#sun)"/>
  ${dunes[0].body}
  ${dunes[1].body}
  
  ${dunes[2].body}
  <circle cx="136" cy="424" r="80" fill="#FFC470" opacity=".45" filter="url(#mist)"/>${tent(136, 447, 0.8)}
  <path d="${curve([
    [-20, 470],
    [200, 462],
    [450, 474],
    [700, 470],
    [920, 458],
  ])}L920 1125L-20 1125Z" fill="url(#ground)"/>
  <rect y="430" width="900" height="400" fill="url(#path)"/>
  <g fill="none">${ripples()}</g>
  ${holes()}
  <g filter="url(#soft)" opacity=".35">${sand()}</g>
  ${sand()}
  ${flying}
  <rect width="900" height="1125" fill="url(#foot)"/>
  <rect width="900" height="200" fill="url(#head)"/>`,
)
