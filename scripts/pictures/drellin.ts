/** Night over the pillars: a lantern rests, another swings round it to the next one, and a light waits far off. */
import {
  all,
  blend,
  blur,
  camera,
  curve,
  dot,
  glow,
  minus,
  mix,
  type Point,
  picture,
  type Spot,
  seeded,
  shade,
  solid,
  times,
  unit,
} from './kit'

const see = camera({at: [-1.2, 6.4, -13], to: [0.4, -0.6, 8], centre: [450, 372], zoom: 1050})

const REST: Spot = [-2.1, 0.62, 0]
const SWING: Spot = [2.05, 1.0, 2.2]
const LAMPS = [
  {at: REST, bright: 13},
  {at: SWING, bright: 16},
]
const MOON = unit([-0.35, 0.4, 0.85])
const ROCK = ['#0C0926', '#46284E', '#B06A4E', '#F0A86A', '#FFEBC0']
const FOG = '#241C4C'

interface Pillar {
  at: [x: number, z: number]
  top?: number
  wide?: number
  sides?: number
}

/** A column of rock with a worked head; the dark below swallows it. */
function pillar({at: [x, z], top = 0, wide = 1, sides = 8}: Pillar, seed: number) {
  const chance = seeded(seed)
  const body = solid(see)
  const head = [
    [0, 1],
    [-0.28, 1.06],
    [-0.42, 0.9],
    [-0.95, 0.84],
    [-1.1, 1],
    [-1.3, 0.98],
    [-1.45, 0.82],
  ]
  const shaft = times(26, i => [
    -1.9 - i * 1.25 - i ** 2 * 0.07 - chance(0, 0.5),
    0.8 + i * 0.045 + (i % 2 ? -0.05 : 0.06),
  ])
  const turn = chance(0, 1)
  const rings = [...head, ...shaft].map(([y, r], k) =>
    times(sides, i => {
      const angle = (i / sides) * 2 * Math.PI + turn
      const rough = k < head.length ? 1 : chance(0.9, 1.1)
      return [
        x + Math.cos(angle) * r * wide * rough,
        top + y,
        z + Math.sin(angle) * r * wide * rough,
      ] as Spot
    }),
  )
  const paint =
    (tone: number) => (side: {middle: Spot; normal: Spot; facing: number; far: number}) => {
      const warm = LAMPS.reduce((sum, lamp) => {
        const way = minus(lamp.at, side.middle)
        const far = Math.hypot(...way)
        return (
          sum + (lamp.bright * Math.max(0, dot(side.normal, way) / far + 0.15)) / (2 + far * far)
        )
      }, 0)
      const moon = 0.3 * Math.max(0, dot(side.normal, MOON)) + 0.16 * (1 - side.facing) ** 2
      const lit = blend(ROCK, tone * (0.13 + moon + warm * 0.42))
      const deep = Math.min(1, Math.max(0, (-side.middle[1] - 2) / 11))
      const far = Math.min(1, Math.max(0, (side.far - 13) / 52))
      return blend([lit, FOG], Math.max(deep ** 0.8 * 0.96, far ** 0.75 * 0.9))
    }
  rings.slice(1).forEach((ring, k) => {
    const above = rings[k]
    for (const i of times(sides, i => i)) {
      const next = (i + 1) % sides
      body.add(
        [above[i], above[next], ring[next], ring[i]],
        [x, ring[0][1], z],
        paint(chance(0.86, 1.1)),
      )
    }
  })
  body.add(rings[0], [x, top - 1, z], paint(1.05))
  return {far: see([x, top, z])[2], svg: body.svg()}
}

const PATH: Pillar[] = [
  {at: [-2.1, 0], wide: 1.15, sides: 9},
  {at: [2.3, 3.4], wide: 1, sides: 8},
  {at: [0.1, 8], wide: 0.95, sides: 7},
  {at: [3.6, 12], wide: 1, sides: 8, top: 0.4},
  {at: [1.2, 17.5], wide: 0.95, sides: 6, top: 0.4},
  {at: [4.6, 23], wide: 1, sides: 8, top: 0.8},
  {at: [2.4, 30], wide: 1, sides: 8, top: 1},
  {at: [5.6, 38], wide: 1.4, sides: 8, top: 1.6},
  // Others, beside the way.
  {at: [-7, 6], wide: 1.1, sides: 7, top: 1.9},
  {at: [-5.2, 15], wide: 1.2, sides: 6, top: 1.4},
  {at: [-9.5, 24], wide: 1.7, sides: 8, top: 4.4},
  {at: [9.2, 11], wide: 1.2, sides: 7, top: 3},
  {at: [-3.5, 33], wide: 1.5, sides: 6, top: 2.6},
  {at: [13.5, 26], wide: 1.8, sides: 8, top: 5.2},
  {at: [-14, 40], wide: 2.2, sides: 8, top: 6.4},
]
const pillars = PATH.map((one, i) => pillar(one, 40 + i * 7)).sort((a, b) => b.far - a.far)

/** The way round a pillar, as points of the picture. */
const round = (centre: Spot, r: number, from: number, to: number, count = 60, rise = 0) =>
  times(count + 1, i => {
    const angle = mix(from, to, i / count)
    return see.flat([
      centre[0] + Math.cos(angle) * r,
      centre[1] + rise * (i / count),
      centre[2] + Math.sin(angle) * r,
    ])
  })

const reach = Math.hypot(SWING[0] - REST[0], SWING[2] - REST[2])
const towards = Math.atan2(SWING[2] - REST[2], SWING[0] - REST[0])

/** Where the lantern has flown: a ribbon that widens towards it. */
function trail() {
  const [outer, inner] = [0, 1].map(side =>
    times(50, i => {
      const t = i / 49
      const angle = mix(towards - 2.5, towards, t)
      const r = reach + (side ? -1 : 1) * 0.2 * t ** 1.6
      return see.flat([
        REST[0] + Math.cos(angle) * r,
        mix(0.55, SWING[1], t),
        REST[2] + Math.sin(angle) * r,
      ])
    }),
  )
  return `${curve(outer)}${curve([...inner].reverse()).replace('M', 'L')}Z`
}

function lantern(id: string, spot: Spot, size: number) {
  const [x, y, far] = see(spot)
  const r = (size * 1050) / far
  return {
    defs:
      glow(`${id}far`, [x, y], r * 9, [
        [0, '#FFC860', 0.6],
        [0.15, '#FFA030', 0.32],
        [0.45, '#FF7A30', 0.1],
        [1, '#FF6A2A', 0],
      ]) +
      glow(`${id}near`, [x, y], r * 2.5, [
        [0, '#FFF6D8'],
        [0.36, '#FFE9A8', 1],
        [0.44, '#FFC24A', 0.7],
        [1, '#FF9124', 0],
      ]),
    body: `<circle cx="${x}" cy="${y}" r="${r * 9}" fill="url(#${id}far)" style="mix-blend-mode:screen"/>
      <circle cx="${x}" cy="${y}" r="${r * 2.5}" fill="url(#${id}near)"/>
      <circle cx="${x}" cy="${y}" r="${r}" fill="#FFFBEA"/>`,
  }
}
const rest = lantern('rest', REST, 0.4)
const swing = lantern('swing', SWING, 0.44)

const [beamX, beamY] = see([5.6, 1.6, 38])

const ridge = (seed: number, y: number, high: number): Point[] =>
  times(50, i => {
    const a = (i / 49) * 5 + seed
    return [
      -20 + (i / 49) * 940,
      y - high * (1 - (Math.abs(Math.sin(a)) * 0.6 + Math.abs(Math.sin(a * 2.3 + seed)) * 0.3)),
    ]
  })

const stars = () => {
  const at = seeded(12)
  return all(230, () => {
    const bright = at() ** 5
    return `<circle cx="${at(0, 900).toFixed(0)}" cy="${(at() ** 1.3 * 330).toFixed(0)}" r="${(0.6 + bright * 1.9).toFixed(1)}" fill="${blend(['#BFD0FF', '#FFFFFF', '#FFE0B8'], at())}" opacity="${(0.25 + bright * 0.75).toFixed(2)}"/>`
  })
}

const motes = () => {
  const at = seeded(9)
  return all(150, () => {
    const [x, y] = see([at(-5, 6), at(-3.4, 4), at(-4, 12)])
    const size = at() ** 4 * 4 + 0.8
    return `<circle cx="${x.toFixed(0)}" cy="${y.toFixed(0)}" r="${size.toFixed(1)}" fill="${blend(['#FF9124', '#FFE27A'], at())}" opacity="${at(0.2, 0.9).toFixed(2)}"/>`
  })
}

/** Curtains of light in the sky. */
const aurora = () =>
  all(3, i => {
    const at = seeded(60 + i)
    const foot = times(9, k => [k * 122 - 40, 150 + i * 30 + at(-36, 36)] as Point)
    const head = foot.map(([x, y]) => [x + 24, y - 170 - at(0, 70)] as Point)
    return `<path d="${curve(foot)}${curve([...head].reverse()).replace('M', 'L')}Z" fill="url(#aurora${i})" filter="url(#veil)"/>`
  })

const defs = [
  shade(
    'sky',
    [0, 0],
    [0, 330],
    [
      [0, '#03041A'],
      [0.35, '#0F1240'],
      [0.7, '#3A2A66'],
      [0.9, '#8A4A6A'],
      [1, '#D07A6A'],
    ],
  ),
  shade(
    'aurora0',
    [0, 0],
    [0, 240],
    [
      [0, '#7A5CFF', 0],
      [1, '#7A5CFF', 0.5],
    ],
  ),
  shade(
    'aurora1',
    [0, 20],
    [0, 280],
    [
      [0, '#C98BFF', 0],
      [1, '#FF5E7A', 0.28],
    ],
  ),
  shade(
    'aurora2',
    [0, 60],
    [0, 320],
    [
      [0, '#5EE7D8', 0],
      [1, '#5EA7E8', 0.24],
    ],
  ),
  shade(
    'beam',
    [0, 0],
    [0, beamY],
    [
      [0, '#FFE27A', 0],
      [0.5, '#FFD27A', 0.35],
      [1, '#FFF3CC', 0.95],
    ],
  ),
  glow(
    'beamFoot',
    [beamX, beamY],
    210,
    [
      [0, '#FFF0C0', 0.95],
      [0.2, '#FFC24A', 0.5],
      [1, '#FF9124', 0],
    ],
    0.6,
  ),
  shade(
    'far',
    [0, 250],
    [0, 380],
    [
      [0, '#6B4A82'],
      [1, '#2F2558'],
    ],
  ),
  shade(
    'mid',
    [0, 270],
    [0, 410],
    [
      [0, '#453069'],
      [1, '#1D1840'],
    ],
  ),
  shade(
    'floor',
    [0, 330],
    [0, 1125],
    [
      [0, '#2C2154'],
      [0.3, '#1C1540'],
      [1, '#0A0820'],
    ],
  ),
  shade(
    'foot',
    [0, 600],
    [0, 1125],
    [
      [0, '#06060C', 0],
      [1, '#06060C', 0.86],
    ],
  ),
  shade('trail', see.flat([REST[0] - 2, 0.6, REST[2] - 3]), see.flat(SWING), [
    [0, '#FF6A2A', 0],
    [0.55, '#FF9124', 0.6],
    [1, '#FFF0C0', 1],
  ]),
  blur('veil', 20),
  blur('soft', 8),
  blur('mist', 30),
  rest.defs,
  swing.defs,
].join('')

const mist = (y: number, opacity: number, seed: number) => {
  const at = seeded(seed)
  return `<g filter="url(#mist)" opacity="${opacity}">${all(7, () => `<ellipse cx="${at(0, 900).toFixed(0)}" cy="${(y + at(-26, 26)).toFixed(0)}" rx="${at(140, 330).toFixed(0)}" ry="${at(14, 36).toFixed(0)}" fill="${blend(['#6A4A8A', '#3A2E74'], at())}"/>`)}</g>`
}

const FAR = 34
const part = (from: number, to: number) =>
  pillars
    .filter(one => one.far >= from && one.far < to)
    .map(one => one.svg)
    .join('')

export const drellin = picture(
  900,
  1125,
  defs,
  `<rect width="900" height="1125" fill="url(#sky)"/>
  ${stars()}${aurora()}
  <path d="${curve(ridge(1.3, 330, 60))}L920 1125L-20 1125Z" fill="url(#far)"/>
  <path d="${curve(ridge(4.1, 356, 46))}L920 1125L-20 1125Z" fill="url(#mid)"/>
  <rect y="350" width="900" height="775" fill="url(#floor)"/>
  ${mist(350, 0.9, 3)}
  <path d="M${beamX - 30} 0L${beamX + 30} 0L${beamX + 13} ${beamY}L${beamX - 13} ${beamY}Z" fill="url(#beam)" filter="url(#soft)"/>
  <path d="M${beamX - 6} 0L${beamX + 6} 0L${beamX + 4} ${beamY}L${beamX - 4} ${beamY}Z" fill="url(#beam)"/>
  ${part(FAR, 999)}
  <ellipse cx="${beamX}" cy="${beamY}" rx="210" ry="126" fill="url(#beamFoot)" style="mix-blend-mode:screen"/>
  ${mist(430, 0.55, 5)}
  ${part(19, FAR)}
  ${mist(610, 0.45, 7)}
  ${part(0, 19)}
  <path d="${curve(round(REST, reach, 0, 6.283, 90))}" fill="none" stroke="#FFE27A" stroke-width="2.4" stroke-dasharray="3 13" stroke-linecap="round" opacity=".8"/>
  <path d="${trail()}" fill="url(#trail)" filter="url(#soft)"/><path d="${trail()}" fill="url(#trail)"/>
  ${rest.body}${swing.body}
  ${mist(900, 0.5, 11)}
  ${motes()}
  <rect width="900" height="1125" fill="url(#foot)"/>`,
)
