import sharp from 'sharp'
import {createRandom, seedOf} from '../world/random'
import {Canvas, type Point} from './canvas'

const WORLD = 512
const BLOCK = 64

type MapView = {
  latitude: number
  longitude: number
  zoom: number
  width: number
  height: number
}

/** Where a place lies on the map of the whole world, in points. */
function placeOf({latitude, longitude, zoom}: MapView): Point {
  const size = WORLD * 2 ** zoom
  const sine = Math.sin((latitude * Math.PI) / 180)
  const y = 0.5 - Math.log((1 + sine) / (1 - sine)) / (4 * Math.PI)
  return [((longitude + 180) / 360) * size, y * size]
}

/** Streets that nobody has walked. They stay where they are, however the map is cut. */
export function drawMap(view: MapView, times: number): Promise<Uint8Array> {
  const {width, height} = view
  const [x, y] = placeOf(view)
  const left = x - width / 2
  const top = y - height / 2
  const canvas = new Canvas(width, height, 'map')
  const chance = (column: number, row: number) => createRandom(seedOf(`${column} ${row}`))
  const corner = (column: number, row: number): Point => {
    const random = chance(column, row)
    const shift = () => random.between(-0.22, 0.22) * BLOCK
    return [column * BLOCK - left + shift(), row * BLOCK - top + shift()]
  }
  const line = (points: Point[]) => `M${points.map(point => point.join(' ')).join(' L')}`
  const columns = range(left, width)
  const rows = range(top, height)

  canvas.rect(0, 0, width, height, '#eeeae2')
  for (const column of columns) {
    for (const row of rows) {
      const isGarden = chance(row, column).next() < 0.14
      const edges = [
        corner(column, row),
        corner(column + 1, row),
        corner(column + 1, row + 1),
        corner(column, row + 1),
      ]
      canvas.path(`${line(edges)} Z`, isGarden ? '#cfe3bd' : '#e6e0d5')
    }
  }
  const streets = [
    ...rows.map(row => ({isWide: row % 4 === 0, at: columns.map(column => corner(column, row))})),
    ...columns.map(column => ({
      isWide: column % 5 === 0,
      at: rows.map(row => corner(column, row)),
    })),
  ].sort((a, b) => Number(a.isWide) - Number(b.isWide))
  for (const {at, isWide} of streets) canvas.stroke(line(at), '#d8d0c2', isWide ? 10 : 7)
  for (const {at, isWide} of streets) {
    canvas.stroke(line(at), isWide ? '#ffe7a8' : '#ffffff', isWide ? 8 : 5)
  }
  pin(canvas)
  return sharp(Buffer.from(canvas.toSvg(width * times)))
    .png()
    .toBuffer()
}

/** The blocks that a stretch of the map touches, and one more on either side. */
function range(from: number, length: number) {
  const first = Math.floor(from / BLOCK) - 1
  return Array.from({length: Math.ceil(length / BLOCK) + 4}, (_, index) => first + index)
}

/** Its point stands on the place. */
function pin(canvas: Canvas) {
  const x = canvas.width / 2
  const y = canvas.height / 2
  canvas.ellipse(x, y, 5, 2, '#00000040')
  canvas.path(
    `M${x} ${y} C${x - 3} ${y - 9} ${x - 10} ${y - 13} ${x - 10} ${y - 21} a10 10 0 0 1 20 0 C${x + 10} ${y - 13} ${x + 3} ${y - 9} ${x} ${y} Z`,
    '#e74c3c',
  )
  canvas.circle(x, y - 21, 4, '#ffffff')
}
