import {draw} from '@/lib/games/random'
import type {SigThrow, SigThrowName, Team} from './types'

/** A hole of the board: row 0 is near (team 0's home), row 3 far (team 1's). */
export interface Cell {
  row: number
  col: number
}

/**
 * Team 0 walks its own row to the right, back along row 1, out again along row 2 and back along
 * row 3. Team 1 walks the same way with the board turned by half a turn, so on the two middle rows
 * both teams go round in the same direction.
 */
export function pathCell(team: Team, at: number, holes: number): Cell {
  const row = Math.floor(at / holes)
  const along = at % holes
  const col = row % 2 === 0 ? along : holes - 1 - along
  return team === 0 ? {row, col} : {row: 3 - row, col: holes - 1 - col}
}

export function pathIndex(team: Team, cell: Cell, holes: number): number {
  const row = team === 0 ? cell.row : 3 - cell.row
  const col = team === 0 ? cell.col : holes - 1 - cell.col
  return row * holes + (row % 2 === 0 ? col : holes - 1 - col)
}

export function cellKey(cell: Cell, holes: number): number {
  return cell.row * holes + cell.col
}

/** `cellKey` of a path position, without building the cell: the house player asks it all the time. */
export function holeAt(team: Team, at: number, holes: number): number {
  const row = Math.floor(at / holes)
  const hole = row % 2 === 0 ? at : (2 * row + 1) * holes - 1 - at
  return team === 0 ? hole : 4 * holes - 1 - hole
}

export function homeRow(team: Team): number {
  return team === 0 ? 0 : 3
}

/** The four ends of the two middle rows. */
export function isCorner(cell: Cell, holes: number): boolean {
  return (cell.row === 1 || cell.row === 2) && (cell.col === 0 || cell.col === holes - 1)
}

/** One step along a path; a piece that loops leaves the house for the far middle row. */
export function stepOn(at: number, holes: number, loops: boolean): number | undefined {
  if (at + 1 < 4 * holes) return at + 1
  return loops ? 2 * holes : undefined
}

export function walkPath(
  at: number,
  steps: number,
  holes: number,
  loops: boolean,
): number[] | undefined {
  const path: number[] = []
  let next: number | undefined = at
  while (path.length < steps) {
    next = stepOn(next, holes, loops)
    if (next === undefined) return undefined
    path.push(next)
  }
  return path
}

export function walkBack(at: number, steps: number): number[] | undefined {
  if (at < steps) return undefined
  const path: number[] = []
  for (let next = at - 1; next >= at - steps; next--) path.push(next)
  return path
}

const NUMBERS: Record<number, SigThrowName> = {
  2: 'hmar',
  3: 'three',
  4: 'four',
  5: 'five',
  6: 'six',
}

/** All sticks alike are the great throws, one odd stick out is a sig, the rest are numbers. */
function throwName(plain: number, count: number): SigThrowName {
  if (plain === count) return 'bagra'
  if (plain === 0) return 'hajba'
  if (plain === 1 || plain === count - 1) return 'sig'
  return NUMBERS[plain]
}

/** Throws up to eight sticks, each bare or carved with the same chance. */
export function throwSticks(count: number, state: number): [thrown: SigThrow, next: number] {
  const [bits, next] = draw(state)
  const faces = Array.from({length: count}, (_, i) => ((bits >>> (31 - i)) & 1) === 1)
  const plain = faces.filter(Boolean).length
  return [{name: throwName(plain, count), count, faces, plain}, next]
}

const VALUES: Partial<Record<SigThrowName, number>> = {hmar: 2, three: 3, four: 4, five: 5, six: 6}

/** The steps that a throw is worth; the throws that free pieces are worth none. */
export function throwValue(name: SigThrowName): number {
  return VALUES[name] ?? 0
}
