import {createRandom, seedOf} from './random'
import {pointAt, type Spot, STREETS} from './streets'
import {TOWNS} from './towns'

type Place = [lng: number, lat: number]
type Kind = 'sea' | 'park' | 'square' | 'lane' | 'road' | 'avenue'

interface Shape {
  type: 'Feature'
  properties: {kind: Kind}
  geometry:
    | {type: 'Polygon'; coordinates: Place[][]}
    | {type: 'MultiLineString'; coordinates: Place[][]}
}

interface Coast {
  /** Which way the sea lies, in degrees from the east, and how far. */
  towards: number
  away: number
}

interface Layout {
  /** Between two streets, and how far the town goes, in kilometres. */
  block: number
  reach: number
  /** Degrees by which its streets are turned. */
  turn: number
  coast?: Coast
  river?: Spot[]
  avenues?: Spot[][]
}

const PLAIN: Layout = {block: 0.19, reach: 2.4, turn: 12}
const LAYOUTS: Record<string, Partial<Layout>> = {
  Rabat: {
    block: 0.16,
    reach: 5.2,
    turn: 17,
    coast: {towards: 135, away: 1.95},
    river: [
      ...([
        [-0.6, 2.9],
        [0.05, 1.55],
        [0.8, 1.02],
        [1.5, 0.3],
        [2.2, -0.9],
      ] as Spot[]),
      ...([
        [2.6, -2.2],
        [3.6, -3.4],
        [6.5, -4.4],
      ] as Spot[]),
    ],
    // The bridge, and what the names of the streets leave out.
    avenues: [
      [
        [0.75, 0.55],
        [1.25, 1.75],
        [1.55, 2.05],
      ],
      [
        [-0.95, -1.6],
        [-1.75, -2.3],
        [-2.9, -4.1],
      ],
      [
        [0.85, 0.05],
        [0.6, -1.9],
        [-1.9, -4.35],
      ],
    ],
  },
  Casablanca: {turn: 28, coast: {towards: 110, away: 1.1}},
  Essaouira: {turn: 40, coast: {towards: 180, away: 0.7}},
  Tanger: {turn: -15, coast: {towards: 70, away: 0.9}},
  Agadir: {turn: 22, coast: {towards: 200, away: 1.2}},
}

const radians = (degrees: number) => (degrees * Math.PI) / 180
const turned = ([x, y]: Spot, degrees: number): Spot => {
  const cos = Math.cos(radians(degrees))
  const sin = Math.sin(radians(degrees))
  return [x * cos - y * sin, x * sin + y * cos]
}

/** How far the sea is from the middle, so many kilometres along the coast. */
const shore = (along: number, away: number) =>
  away + 0.09 * Math.sin(along * 1.7) + 0.05 * Math.sin(along * 4.3)

function isInSea(spot: Spot, {towards, away}: Coast) {
  const [out, along] = turned(spot, -towards)
  return out > shore(along, away)
}

function seaOf({towards, away}: Coast): Spot[] {
  const steps = Array.from({length: 161}, (_, index) => (index - 80) / 5)
  const line = steps.map(along => turned([shore(along, away), along], towards))
  return [...line, turned([40, 40], towards), turned([40, -40], towards)]
}

const RIVER = 0.15

function awayFromLine([x, y]: Spot, line: Spot[]) {
  const parts = line.slice(1).map((to, index) => {
    const from = line[index]
    const dx = to[0] - from[0]
    const dy = to[1] - from[1]
    const part = ((x - from[0]) * dx + (y - from[1]) * dy) / (dx * dx + dy * dy)
    const at = Math.min(1, Math.max(0, part))
    return Math.hypot(x - from[0] - at * dx, y - from[1] - at * dy)
  })
  return Math.min(...parts)
}

/** A river as wide as it is everywhere: out along one bank, back along the other. */
function bankOf(line: Spot[]): Spot[] {
  const bank = (side: number) =>
    line.map((spot, index): Spot => {
      const before = line[index - 1] ?? spot
      const after = line[index + 1] ?? spot
      const dx = after[0] - before[0]
      const dy = after[1] - before[1]
      const way = (side * RIVER) / Math.hypot(dx, dy)
      return [spot[0] - dy * way, spot[1] + dx * way]
    })
  return [...bank(1), ...bank(-1).reverse()]
}

/** Streets that nobody has walked, with those that the geocoder knows among them. */
function townShapes({name, ...middle}: (typeof TOWNS)[number]): Shape[] {
  const {block, reach, turn, coast, river, avenues = []} = {...PLAIN, ...LAYOUTS[name]}
  const place = (spot: Spot): Place => {
    const {lat, lng} = pointAt(spot, middle)
    return [Number(lng.toFixed(5)), Number(lat.toFixed(5))]
  }
  const shape = (kind: Kind, ring: Spot[]): Shape => ({
    type: 'Feature',
    properties: {kind},
    geometry: {type: 'Polygon', coordinates: [[...ring, ring[0]].map(place)]},
  })
  const lines = (kind: Kind, all: Spot[][]): Shape => ({
    type: 'Feature',
    properties: {kind},
    geometry: {type: 'MultiLineString', coordinates: all.map(line => line.map(place))},
  })

  const most = Math.ceil(reach / block)
  const steps = Array.from({length: 2 * most + 1}, (_, index) => index - most)
  const corner = (column: number, row: number): Spot => {
    const random = createRandom(seedOf(`${name} ${column} ${row}`))
    const shift = () => random.between(-0.17, 0.17)
    return turned([(column + shift()) * block, (row + shift()) * block], turn)
  }
  const isDry = (spot: Spot) =>
    Math.hypot(...spot) < reach &&
    !(coast && isInSea(spot, coast)) &&
    !(river && awayFromLine(spot, river) < RIVER + 0.04)
  const dryParts = (line: Spot[]) => {
    const parts: Spot[][] = [[]]
    for (const spot of line) {
      if (isDry(spot)) parts.at(-1)!.push(spot)
      else parts.push([])
    }
    return parts.filter(({length}) => length > 1)
  }
  const cells = steps.flatMap(column =>
    steps.map(row => [
      corner(column, row),
      corner(column + 1, row),
      corner(column + 1, row + 1),
      corner(column, row + 1),
    ]),
  )
  const isGreen = ([first]: Spot[]) => createRandom(seedOf(`${name} ${first}`)).next() < 0.05
  const known = name === 'Rabat' ? STREETS : []
  const isNearSpot = ([first, , third]: Spot[], part: (name: string) => boolean, km: number) => {
    const mid: Spot = [(first[0] + third[0]) / 2, (first[1] + third[1]) / 2]
    return known.some(
      ({name, from, to}) =>
        !to && part(name) && Math.hypot(mid[0] - from[0], mid[1] - from[1]) < km,
    )
  }
  const dryCells = cells.filter(cell => cell.every(isDry))
  const isGarden = (cell: Spot[]) => isNearSpot(cell, name => name.startsWith('Jardin'), 0.3)
  const isSquare = (cell: Spot[]) => isNearSpot(cell, name => !name.startsWith('Jardin'), 0.09)
  const grid = [
    ...steps.map(row => ({at: row, line: steps.map(column => corner(column, row))})),
    ...steps.map(column => ({at: column, line: steps.map(row => corner(column, row))})),
  ]
  const isRoad = ({at}: {at: number}) => at % 5 === 0
  const named = known.flatMap(({from, to}) => (to ? [[from, to]] : []))
  return [
    ...(coast ? [shape('sea', seaOf(coast))] : []),
    ...(river ? [shape('sea', bankOf(river))] : []),
    ...dryCells.filter(isSquare).map(cell => shape('square', cell)),
    ...dryCells.filter(cell => isGarden(cell) || isGreen(cell)).map(cell => shape('park', cell)),
    lines(
      'lane',
      grid.filter(one => !isRoad(one)).flatMap(({line}) => dryParts(line)),
    ),
    lines(
      'road',
      grid.filter(isRoad).flatMap(({line}) => dryParts(line)),
    ),
    lines('avenue', [...named, ...avenues]),
  ]
}

let ground: {type: 'FeatureCollection'; features: Shape[]} | undefined

/** The ground of this world's towns, worked out when the first map is opened. */
export function groundShapes() {
  ground ??= {type: 'FeatureCollection', features: TOWNS.flatMap(townShapes)}
  return ground
}
