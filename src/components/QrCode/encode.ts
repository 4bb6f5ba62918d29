import {correctionOf} from './correction'

/**
 * For each size of code: correction bytes a block, and the number of blocks. At this level a quarter
 * of the code can be hidden, which leaves room for a mark in its middle.
 */
const BLOCKS = [
  [13, 1],
  [22, 1],
  [18, 2],
  [26, 2],
  [18, 4],
  [24, 4],
  [18, 6],
  [22, 6],
  [20, 8],
  [24, 8],
  [28, 8],
  [26, 10],
  [24, 12],
  [20, 16],
  [30, 12],
  [24, 17],
  [28, 16],
  [28, 18],
  [26, 21],
  [30, 20],
] as const
const LEVEL_BITS = 3

export type Matrix = boolean[][]

const sizeOf = (version: number) => version * 4 + 17

/** The bytes that fit beside the patterns that every code of a size has. */
function room(version: number): number {
  let bits = (16 * version + 128) * version + 64
  if (version > 1) {
    const marks = Math.floor(version / 7) + 2
    bits -= (25 * marks - 10) * marks - 55
    if (version > 6) bits -= 36
  }
  return Math.floor(bits / 8)
}

const dataRoom = (version: number) => {
  const [correction, blocks] = BLOCKS[version - 1]
  return room(version) - correction * blocks
}

/** Bits of the length that stands before the text. */
const lengthBits = (version: number) => (version < 10 ? 8 : 16)

/** The text's bytes with their kind and length before them, filled up to the room there is. */
function payload(bytes: Uint8Array, version: number): number[] {
  const bits: number[] = []
  const put = (value: number, count: number) => {
    for (let i = count - 1; i >= 0; i--) bits.push((value >> i) & 1)
  }
  put(4, 4)
  put(bytes.length, lengthBits(version))
  for (const byte of bytes) put(byte, 8)
  const total = dataRoom(version) * 8
  put(0, Math.min(4, total - bits.length))
  while (bits.length % 8) bits.push(0)
  const data: number[] = []
  for (let i = 0; i < bits.length; i += 8)
    data.push(bits.slice(i, i + 8).reduce((byte, bit) => byte * 2 + bit, 0))
  for (let fill = 0xec; data.length < total / 8; fill ^= 0xec ^ 0x11) data.push(fill)
  return data
}

/** Cuts the data into blocks, gives each its correction and deals them out byte by byte. */
function interleave(data: number[], version: number): number[] {
  const [correction, count] = BLOCKS[version - 1]
  const short = Math.floor(data.length / count)
  const longer = data.length % count
  const blocks: number[][] = []
  for (let i = 0, at = 0; i < count; i++) {
    const length = short + (i >= count - longer ? 1 : 0)
    blocks.push(data.slice(at, at + length))
    at += length
  }
  const deal = (piles: number[][], most: number) =>
    [...Array(most).keys()].flatMap(i => piles.flatMap(pile => (i < pile.length ? [pile[i]] : [])))
  return [
    ...deal(blocks, short + 1),
    ...deal(
      blocks.map(block => correctionOf(block, correction)),
      correction,
    ),
  ]
}

function markPlaces(version: number): number[] {
  if (version === 1) return []
  const count = Math.floor(version / 7) + 2
  const last = sizeOf(version) - 7
  const step = Math.ceil((last - 6) / (count - 1) / 2) * 2
  const places = [6]
  for (let i = count - 2; i >= 0; i--) places.push(last - i * step)
  return places
}

/** A value with the remainder that lets a reader mend it. */
function withRemainder(value: number, divisor: number, bits: number): number {
  let rest = value << bits
  const top = 31 - Math.clz32(divisor)
  for (let i = 31 - Math.clz32(rest); i >= top; i--)
    if ((rest >> i) & 1) rest ^= divisor << (i - top)
  return (value << bits) | rest
}

/** The squares, lines and marks by which a reader finds its way; null where the text goes. */
function patterns(version: number): (boolean | null)[][] {
  const size = sizeOf(version)
  const cells: (boolean | null)[][] = Array.from({length: size}, () => Array(size).fill(null))
  const rings = (row: number, column: number, reach: number, dark: (ring: number) => boolean) => {
    for (let y = -reach; y <= reach; y++)
      for (let x = -reach; x <= reach; x++)
        if (cells[row + y]?.[column + x] !== undefined)
          cells[row + y][column + x] = dark(Math.max(Math.abs(x), Math.abs(y)))
  }
  const places = markPlaces(version)
  const corner = (row: number, column: number) =>
    (row === 6 && column === 6) ||
    (row === 6 && column === size - 7) ||
    (row === size - 7 && column === 6)
  for (const row of places)
    for (const column of places) if (!corner(row, column)) rings(row, column, 2, ring => ring !== 1)
  for (let i = 8; i < size - 8; i++) {
    cells[6][i] = i % 2 === 0
    cells[i][6] = i % 2 === 0
  }
  for (const [row, column] of [
    [3, 3],
    [3, size - 4],
    [size - 4, 3],
  ])
    rings(row, column, 4, ring => ring !== 2 && ring !== 4)
  if (version > 6) {
    const bits = withRemainder(version, 0x1f25, 12)
    for (let i = 0; i < 18; i++) {
      const dark = ((bits >> i) & 1) === 1
      const a = size - 11 + (i % 3)
      const b = Math.floor(i / 3)
      cells[b][a] = dark
      cells[a][b] = dark
    }
  }
  return writeFormat(cells, 0)
}

/** Which mask lies over the code, written twice. */
function writeFormat<Cell extends boolean | null>(cells: Cell[][], mask: number): Cell[][] {
  const size = cells.length
  const bits = withRemainder((LEVEL_BITS << 3) | mask, 0x537, 10) ^ 0x5412
  const put = (row: number, column: number, i: number) => {
    cells[row][column] = (((bits >> i) & 1) === 1) as Cell
  }
  for (let i = 0; i < 6; i++) put(i, 8, i)
  put(7, 8, 6)
  put(8, 8, 7)
  put(8, 7, 8)
  for (let i = 9; i < 15; i++) put(8, 14 - i, i)
  for (let i = 0; i < 8; i++) put(8, size - 1 - i, i)
  for (let i = 8; i < 15; i++) put(size - 15 + i, 8, i)
  cells[size - 8][8] = true as Cell
  return cells
}

const MASKS: ((row: number, column: number) => boolean)[] = [
  (r, c) => (r + c) % 2 === 0,
  r => r % 2 === 0,
  (_, c) => c % 3 === 0,
  (r, c) => (r + c) % 3 === 0,
  (r, c) => (Math.floor(r / 2) + Math.floor(c / 3)) % 2 === 0,
  (r, c) => ((r * c) % 2) + ((r * c) % 3) === 0,
  (r, c) => (((r * c) % 2) + ((r * c) % 3)) % 2 === 0,
  (r, c) => (((r + c) % 2) + ((r * c) % 3)) % 2 === 0,
]

/** Fills the free cells in pairs of columns, from the right, up and down in turn. */
function fill(cells: (boolean | null)[][], bytes: number[], mask: (typeof MASKS)[number]): Matrix {
  const size = cells.length
  const filled = cells.map(row => [...row])
  let at = 0
  let up = true
  for (let right = size - 1; right > 0; right -= 2) {
    if (right === 6) right = 5
    for (let i = 0; i < size; i++) {
      const row = up ? size - 1 - i : i
      for (const column of [right, right - 1]) {
        if (cells[row][column] !== null) continue
        const dark = ((bytes[at >> 3] ?? 0) >> (7 - (at & 7))) & 1
        filled[row][column] = (dark === 1) !== mask(row, column)
        at++
      }
    }
    up = !up
  }
  return filled as Matrix
}

/** What makes a code hard to read: long runs, blocks, shapes like a corner's, too much of one colour. */
function penalty(cells: Matrix): number {
  const size = cells.length
  const columns = cells.map((_, column) => cells.map(row => row[column]))
  let points = 0
  let dark = 0
  for (const line of [...cells, ...columns]) {
    const text = line.map(Number).join('')
    for (const [run] of text.matchAll(/0{5,}|1{5,}/g)) points += run.length - 2
    points += 40 * [...text.matchAll(/(?=10111010000|00001011101)/g)].length
  }
  for (let r = 0; r < size; r++)
    for (let c = 0; c < size; c++) {
      if (cells[r][c]) dark++
      const alike = [cells[r][c + 1], cells[r + 1]?.[c], cells[r + 1]?.[c + 1]]
      if (alike.every(cell => cell === cells[r][c])) points += 3
    }
  return points + 10 * Math.floor(Math.abs((dark / size / size) * 20 - 10))
}

/** The QR code of a text: its rows, true where a cell is dark. */
export function encodeQr(text: string): Matrix {
  const bytes = new TextEncoder().encode(text)
  const needed = (version: number) => Math.ceil((4 + lengthBits(version)) / 8 + bytes.length)
  const version = BLOCKS.findIndex((_, i) => needed(i + 1) <= dataRoom(i + 1)) + 1
  if (version === 0) throw new Error('The text is too long for a QR code')
  const data = interleave(payload(bytes, version), version)
  const cells = patterns(version)
  const candidates = MASKS.map((mask, i) => writeFormat(fill(cells, data, mask), i))
  const points = candidates.map(penalty)
  return candidates[points.indexOf(Math.min(...points))]
}
