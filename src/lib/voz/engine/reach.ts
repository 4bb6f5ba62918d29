import {throwSticks, throwValue} from './board'
import type {SigRules} from './rules'
import {freesOf} from './throws'
import type {SigThrow} from './types'

/**
 * How far one turn's throws can carry a piece, found by throwing many turns from a fixed seed: every
 * device gets the same tables. Each is made once and kept.
 */

/** The farthest distance looked at. A set of distances is a number with bit d set for distance d. */
export const REACH = 26
const TURNS = 6000
const SEED = 24301

/** A donkey that begins a turn moves 2. */
export const DONKEY_CHANCE = 0.109375

const tables = new Map<string, unknown>()

function kept<T>(key: string, make: () => T): T {
  const known = tables.get(key) as T | undefined
  if (known) return known
  const made = make()
  tables.set(key, made)
  return made
}

function throwTurns(play: (thrown: () => SigThrow) => void) {
  let state = SEED
  const thrown = () => {
    const [one, next] = throwSticks(8, state)
    state = next
    return one
  }
  for (let turn = 0; turn < TURNS; turn++) play(thrown)
}

/** Edition 1: per distance, the share of turns whose numbers, or some of them, add up to it. */
export function reachOdds(rules: SigRules, atyar: boolean): number[] {
  const donkeyMoves = rules.firstDonkeyMoves && !atyar
  return kept(`${donkeyMoves ? 'd2' : 'd0'}${atyar ? 'A' : ''}`, () => {
    const odds: number[] = new Array(REACH + 1).fill(0)
    throwTurns(thrown => {
      const reached = sumsOf(thrown, donkeyMoves, !atyar)
      for (let d = 1; d <= REACH; d++) if ((reached >>> d) & 1) odds[d] += 1 / TURNS
    })
    return odds
  })
}

/** The sums of one simulated turn's numbers. */
function sumsOf(thrown: () => SigThrow, donkeyMoves: boolean, foursPlay: boolean): number {
  let sums = 1
  const add = (value: number) => {
    sums |= sums << value
  }
  for (let first = true; ; first = false) {
    const {name} = thrown()
    if (name === 'hmar') return first && donkeyMoves ? 1 << 2 : 0
    if (name === 'four') {
      if (foursPlay) add(4)
    } else if (throwValue(name) > 0) {
      add(throwValue(name))
      return sums
    }
  }
}

interface HandsV2 {
  /** Per count of pieces, the share of turns that free at least so many. */
  frees: number[]
  /** Per distance to the house (0 to 27), per distance, the share of turns that carry a piece there. */
  reach: number[][]
}

export const FAR = REACH + 1
const FREES = 8

/** Edition 2: what one turn's throws free and how far they carry a piece. */
export function handsV2(rules: SigRules, atyar: boolean): HandsV2 {
  const key = `v2${atyar ? 'A' : ''}${rules.bagraFrees}.${rules.hajbaFrees}`
  return kept(key, () => {
    const frees: number[] = new Array(FREES + 1).fill(0)
    const hands = new Map<number, number>()
    throwTurns(thrown => {
      const turn = turnV2(thrown, rules, !atyar)
      for (let i = 0; i <= Math.min(turn.frees, FREES); i++) frees[i] += 1 / TURNS
      const hand = turn.fours * 8 + turn.last
      hands.set(hand, (hands.get(hand) ?? 0) + 1)
    })
    const reach = Array.from({length: FAR + 1}, (_, limit) => {
      const odds: number[] = new Array(REACH + 1).fill(0)
      for (const [hand, times] of hands) {
        const reached = handReachV2(hand >> 3, hand & 7, limit)
        for (let d = 1; d <= REACH; d++) if ((reached >>> d) & 1) odds[d] += times / TURNS
      }
      return odds
    })
    return {frees, reach}
  })
}

function turnV2(thrown: () => SigThrow, rules: SigRules, foursPlay: boolean) {
  let sigs = 0
  let great = 0
  let fours = 0
  let before = ''
  for (;;) {
    const {name} = thrown()
    if (name === 'hmar') return {frees: great, fours: 0, last: 0}
    if (name === 'sig') sigs++
    else if (name === 'bagra' || name === 'hajba') great += freesOf(name, rules)
    else if (name === 'four') {
      if (before === 'bagra') great -= rules.bagraFrees
      else if (foursPlay) fours++
    } else if (name === 'three' && before === 'hajba') {
      return {frees: sigs + great - rules.hajbaFrees, fours, last: 0}
    } else return {frees: sigs + great, fours, last: throwValue(name)}
    before = name
  }
}

/**
 * The distances that fours and a last number carry one piece which stands `limit` holes short of the
 * house: in the house only a three still moves it.
 */
export function handReachV2(fours: number, last: number, limit: number): number {
  let reached = 0
  for (let k = 1; k <= fours && 4 * k <= REACH; k++)
    if (4 * (k - 1) < limit) reached |= 1 << (4 * k)
  if (last === 0) return reached
  for (let k = 0; k <= fours && 4 * k + last <= REACH; k++) {
    const starts = last === 3 ? k === 0 || 4 * (k - 1) < limit : 4 * k < limit
    if (starts) reached |= 1 << (4 * k + last)
  }
  return reached
}
