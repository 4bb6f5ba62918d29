/** What stands in the desert at night, seen from above at a slant: tents, palms, walls, lamps on the sand. */
import {
  all,
  camera,
  curve,
  dot,
  line,
  minus,
  type Paint,
  type Point,
  type Spot,
  seeded,
  solid,
  times,
  under,
  unit,
} from './kit'

export interface Lamp {
  at: Spot
  bright: number
  /** How far it reaches. */
  wide?: number
  colour?: [number, number, number]
}

const SLANT = [0.64, 0.768]
const FAR = 90
const DARK = [0.35, 0.31, 0.38]
const MOON = {from: unit([-0.55, 0.8, 0.25]), colour: [0.3, 0.32, 0.42]}
const WARM = [1.25, 0.78, 0.4]
/** Light that comes through cloth. */
const THROUGH = [1.02, 0.82, 0.5]

/** A place with its own middle, `u` pixels for each unit of the ground. */
export function night(centre: Point, u: number, lamps: Lamp[]) {
  const see = camera({
    at: [0, FAR * SLANT[0], -FAR * SLANT[1]],
    to: [0, 0, 0],
    centre,
    zoom: u * FAR,
  })
  const body = solid(see)

  /** Its colour by day; `own` is light that comes through it. */
  const paint =
    (colour: string, own = 0): Paint =>
    ({middle, normal}) => {
      const light = [0, 1, 2].map(i => {
        const moon = MOON.colour[i] * Math.max(0, dot(normal, MOON.from))
        const warm = lamps.reduce((sum, lamp) => {
          const way = minus(lamp.at, middle)
          const far = Math.hypot(...way)
          const reach = lamp.wide ?? 4
          const falls = Math.max(0.1, dot(normal, way) / far) / (1 + (far / reach) ** 2)
          return sum + (lamp.colour ?? WARM)[i] * lamp.bright * falls
        }, 0)
        return DARK[i] + moon + warm + own * THROUGH[i]
      })
      return under(colour, light)
    }

  const place = {see, body, paint, u}
  return place
}
export type Night = ReturnType<typeof night>

interface Tent {
  at: [x: number, z: number]
  r: number
  high: number
  /** How far its front is raised. */
  open?: number
  cloth: string[]
  hem: string
  lining?: string
}

/** A round of cloth that falls from one pole; its front stands open. */
export function tent({body, paint, see}: Night, one: Tent) {
  const {at, r, high, open = 2.4, cloth, hem, lining = '#F2A65A'} = one
  const ROUND = 32
  const RINGS = 9
  const spot = (k: number, t: number): Spot => {
    const angle = (k / ROUND) * 2 * Math.PI - Math.PI / 2
    const front = Math.abs(((k + ROUND / 2) % ROUND) - ROUND / 2) / ROUND
    const raised = open * Math.exp(-((front / 0.16) ** 4))
    // The cloth hangs between its pegs.
    const slack = 1 - 0.05 * Math.cos(angle * 8) * t ** 3
    const edge = 0.25 + raised
    return [
      at[0] + Math.cos(angle) * r * t * slack,
      edge + (high - edge) * (1 - t) ** 1.4,
      at[1] + Math.sin(angle) * r * t * slack,
    ]
  }
  for (const k of times(ROUND, i => i))
    for (const ring of times(RINGS, i => i)) {
      const t = ring / RINGS
      const next = (ring + 1) / RINGS
      const corners = [spot(k, t), spot(k + 1, t), spot(k + 1, next), spot(k, next)]
      if (!ring) corners.splice(1, 1)
      const under: Spot = [at[0], -6, at[1]]
      const colour = next > 0.93 ? hem : cloth[Math.floor(k / 2) % cloth.length]
      body.add(corners, under, paint(colour, 0.12 + 0.34 * t ** 2))
      body.add(corners, [at[0], 60, at[1]], paint(lining, 0.55))
    }
  const rope = (k: number) => {
    const [x, , z] = spot(k, 1)
    const peg: Spot = [at[0] + (x - at[0]) * 1.28, 0, at[1] + (z - at[1]) * 1.28]
    return line([see.flat(spot(k, 1)), see.flat(peg)])
  }
  const pole = (k: number) => {
    const top = spot(k, 1)
    return line([see.flat(top), see.flat([top[0], 0, top[2]])])
  }
  return {
    ropes: `<path d="${[6, 10, 13, 19, 22, 26].map(rope).join('')}" stroke="#C9B8A0" stroke-width="1.4" opacity=".5" fill="none"/>`,
    poles: `<path d="${[3, 29].map(pole).join('')}" stroke="#6B3E22" stroke-width="5" stroke-linecap="round"/>`,
  }
}

/** A block; `wide` along x, `deep` along z. */
export function block(
  {body, paint}: Night,
  [x, y, z]: Spot,
  [wide, high, deep]: Spot,
  colour: string,
  lean = 0,
) {
  const corner = (i: number, k: number, up: number): Spot => {
    const less = up ? 1 - lean : 1
    return [x + (i * wide * less) / 2, y + up * high, z + (k * deep * less) / 2]
  }
  const inside: Spot = [x, y + high / 2, z]
  const round: Point[] = [
    [-1, -1],
    [1, -1],
    [1, 1],
    [-1, 1],
  ]
  round.forEach(([i, k], at) => {
    const [j, l] = round[(at + 1) % 4]
    // In strips, so that light can fall off along a wall.
    const strips = Math.max(1, Math.round(Math.max(wide, deep) / 2))
    for (const s of times(strips, n => n)) {
      const part = (t: number, up: number): Spot => {
        const a = corner(i, k, up)
        const b = corner(j, l, up)
        return a.map((v, n) => v + (b[n] - v) * t) as Spot
      }
      const from = s / strips
      const to = (s + 1) / strips
      body.add([part(from, 0), part(to, 0), part(to, 1), part(from, 1)], inside, paint(colour))
    }
  })
  body.add(
    round.map(([i, k]) => corner(i, k, 1)),
    inside,
    paint(colour),
  )
}

/** A round of blocks or rings: a well's wall, a tray, a pot. From the top down: height and radius. */
export function turned(
  {body, paint}: Night,
  [x, z]: [number, number],
  rings: [y: number, r: number][],
  colour: (ring: number, side: number) => string,
  sides = 16,
  own = 0,
) {
  const spots = rings.map(([y, r]) =>
    times(sides, i => {
      const angle = (i / sides) * 2 * Math.PI
      return [x + Math.cos(angle) * r, y, z + Math.sin(angle) * r] as Spot
    }),
  )
  spots.slice(1).forEach((ring, k) => {
    for (const i of times(sides, n => n)) {
      const next = (i + 1) % sides
      const middle: Spot = [x, (rings[k][0] + rings[k + 1][0]) / 2, z]
      body.add([spots[k][i], spots[k][next], ring[next], ring[i]], middle, paint(colour(k, i), own))
    }
  })
  body.add(spots[0], [x, rings[0][0] - 1, z], paint(colour(-1, 0), own))
}

/** A date palm. */
export function palm(
  {see, u}: Night,
  [x, z]: [number, number],
  high: number,
  seed: number,
  warm = 0,
) {
  const at = seeded(seed)
  const lean = at(-0.9, 0.9)
  const trunk = times(9, i => see.flat([x + lean * (i / 8) ** 2, (high * i) / 8, z]))
  const [tx, ty] = trunk[8]
  const fronds = all(13, i => {
    const angle = (i / 13) * 2 * Math.PI + at(-0.15, 0.15)
    const long = u * at(2.5, 3.3)
    const dx = Math.cos(angle)
    const dy = Math.sin(angle) * 0.62
    const tip: Point = [tx + dx * long, ty + dy * long + long * 0.34]
    const over: Point = [tx + dx * long * 0.55, ty + dy * long * 0.5 - long * 0.2]
    const teeth = times(13, k => {
      const t = (k + 1) / 14
      const [mx, my] = [0, 1].map(
        n => (1 - t) ** 2 * [tx, ty][n] + 2 * t * (1 - t) * over[n] + t * t * tip[n],
      )
      const size = u * 0.62 * Math.sin(t * Math.PI) ** 0.7
      return `M${mx.toFixed(1)} ${my.toFixed(1)}l${(dx * size * 0.5 - size * 0.25).toFixed(1)} ${(size * 0.9).toFixed(1)}M${mx.toFixed(1)} ${my.toFixed(1)}l${(dx * size * 0.5 + size * 0.25).toFixed(1)} ${(size * 0.72).toFixed(1)}`
    }).join('')
    const colour = under(dy < -0.1 ? '#3E8A5E' : '#5FB47A', [0.42 + warm, 0.46 + warm * 0.7, 0.62])
    return `<path d="M${tx.toFixed(1)} ${ty.toFixed(1)}Q${over.map(v => v.toFixed(1)).join(' ')} ${tip.map(v => v.toFixed(1)).join(' ')}${teeth}" stroke="${colour}" stroke-width="${(u * 0.13).toFixed(1)}" fill="none" stroke-linecap="round"/>`
  })
  return `<path d="${curve(trunk)}" stroke="${under('#8A5A3A', [0.4 + warm, 0.36 + warm * 0.6, 0.5])}" stroke-width="${u * 0.42}" fill="none" stroke-linecap="round"/>
    <path d="${curve(trunk)}" stroke="#000" stroke-opacity=".25" stroke-width="${u * 0.42}" stroke-dasharray="${u * 0.1} ${u * 0.24}" fill="none"/>${fronds}`
}

/** A carpet on the sand: bands from its ends inwards. */
export function rug(
  {see}: Night,
  [x, z]: [number, number],
  [wide, deep]: [number, number],
  colours: string[],
  turn = 0,
) {
  const spot = (i: number, k: number): Point => {
    const a = (i * wide) / 2
    const b = (k * deep) / 2
    return see.flat([
      x + a * Math.cos(turn) - b * Math.sin(turn),
      0.02,
      z + a * Math.sin(turn) + b * Math.cos(turn),
    ])
  }
  const part = (i: number, k: number, j: number, l: number, fill: string) =>
    `<path d="${line([spot(i, k), spot(j, k), spot(j, l), spot(i, l)], true)}" fill="${fill}"/>`
  const [border, field, mark, light] = colours
  const diamonds = all(5, i => {
    const m = (i - 2) * 0.32
    return `<path d="${line([spot(m - 0.13, 0), spot(m, -0.42), spot(m + 0.13, 0), spot(m, 0.42)], true)}" fill="${mark}"/><path d="${line([spot(m - 0.06, 0), spot(m, -0.2), spot(m + 0.06, 0), spot(m, 0.2)], true)}" fill="${light}"/>`
  })
  const fringe = all(14, i => {
    const k = (i / 13) * 2 - 1
    return line([spot(-1.05, k), spot(-1, k)]) + line([spot(1, k), spot(1.05, k)])
  })
  return `<path d="${fringe}" stroke="${light}" stroke-width="1.4" opacity=".7"/>
    ${part(-1, -1, 1, 1, border)}${part(-0.93, -0.86, 0.93, 0.86, light)}${part(-0.91, -0.82, 0.91, 0.82, field)}${diamonds}`
}
