import {CHECKPOINT_EVERY} from './constants'
import {hash01} from './seeds'

/** Where the course leads: toward the moon. */
export const FORWARD = Math.PI / 2

export interface Pillar {
  i: number
  /** The middle of its top. */
  x: number
  y: number
  z: number
  /** How near a landing must come to the middle. */
  r: number
  /** A perfect landing here doubles the multiplier. */
  jackpot: boolean
  /** One chooses here between banking and riding. */
  checkpoint: boolean
}

const HEADING = 1
const DISTANCE = 2
const HEIGHT = 3
const RADIUS = 4
const JACKPOT = 5
const FIRST_JACKPOT = 5
const JACKPOTS = 0.07

interface Row {
  pillars: Pillar[]
  gaps: number[]
  /** The tangent of half the angle by which the course last turned off its way. */
  turn: number
}

/** Courses are asked for again and again with the same seed: the last ones are kept. */
const rows = new Map<number, Row>()
const ROWS_KEPT = 4

function rowOf(seed: number): Row {
  let row = rows.get(seed)
  if (!row) {
    row = {pillars: [pillarAt(seed, 0, 0, 0)], gaps: [], turn: 0}
    rows.set(seed, row)
    for (const key of [...rows.keys()].slice(0, -ROWS_KEPT)) rows.delete(key)
  }
  return row
}

function pillarAt(seed: number, i: number, x: number, z: number): Pillar {
  const checkpoint = i > 0 && i % CHECKPOINT_EVERY === 0
  const jackpot = !checkpoint && i > FIRST_JACKPOT && hash01(seed, i, JACKPOT) < JACKPOTS
  const r = checkpoint ? 1.25 : jackpot ? 0.8 : 0.95 + 0.2 * hash01(seed, i, RADIUS)
  return {i, x, y: 0.15 * hash01(seed, i, HEIGHT), z, r, jackpot, checkpoint}
}

/**
 * An endless row of pillars, the same for the same seed on every phone. It is laid out without sines: their
 * last digits differ between script engines.
 */
export class Drellin {
  private readonly row: Row

  constructor(private readonly seed: number) {
    this.row = rowOf(seed)
  }

  at(i: number): Pillar {
    const {pillars} = this.row
    while (pillars.length <= i) this.grow()
    return pillars[i]
  }

  /** How far the next pillar stands away. */
  gap(i: number): number {
    this.at(i + 1)
    return this.row.gaps[i]
  }

  /** The direction from one pillar to another. */
  angle(i: number, j: number): number {
    const from = this.at(i)
    const to = this.at(j)
    return Math.atan2(to.z - from.z, to.x - from.x)
  }

  private grow() {
    const {seed, row} = this
    const last = row.pillars[row.pillars.length - 1]
    const i = last.i + 1
    const t = 0.72 * row.turn + 0.42 * (hash01(seed, i, HEADING) - 0.5)
    const gap = 4.4 + 1.2 * hash01(seed, i, DISTANCE)
    // Off the way by twice the angle whose tangent is t: the way itself leads along z.
    const sine = (2 * t) / (1 + t * t)
    const cosine = (1 - t * t) / (1 + t * t)
    row.turn = t
    row.pillars.push(pillarAt(seed, i, last.x - gap * sine, last.z + gap * cosine))
    const {x, z} = row.pillars[i]
    row.gaps.push(Math.sqrt((x - last.x) * (x - last.x) + (z - last.z) * (z - last.z)))
  }
}
