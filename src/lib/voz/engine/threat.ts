/*
 * Estimates, for each hole of the board, how likely a piece there is to survive the other team's
 * next turn. threatMap starts every hole at 1, and the marker of the edition in play lowers it for
 * each landing that a piece could make, forwards, backwards or on being freed. The odds come from
 * the tables of simulated turns, so no throws are made here and the state is only read.
 */
import {holeAt, stepOn} from './board'
import {
  alive,
  frontLocked,
  handsOf,
  hmarMay,
  houseRule,
  inTheirHouse,
  isEdition2,
  loops,
  onOneHouse,
  onTheRidge,
  piecesOut,
  shilaOpen,
  walksLength,
} from './lookups'
import {canKill} from './moves'
import {DONKEY_CHANCE, FAR, handsV2, REACH, reachOdds} from './reach'
import type {SigPiece, SigState, Team} from './types'

/** Per hole, the chance that the team's next turn does not kill there. */
export type ThreatMap = number[]

/** The chance that the next turn frees the front piece onto the next hole (edition 1). */
const FREE_CHANCE = 0.1
const BACK = 6

export function threatMap(state: SigState, team: Team): ThreatMap {
  const map: ThreatMap = new Array(4 * state.rules.holes).fill(1)
  const out = state.pieces.filter(piece => piece.team === team && !piece.locked && piece.at >= 0)
  const mark = (at: number, chance: number) => {
    // Chances multiply as if they were independent: threats of 0.2 and 0.1 on one hole leave 0.8 *
    // 0.9 = 0.72. holeAt turns the team's own count into the shared hole.
    map[holeAt(team, at, state.rules.holes)] *= 1 - chance
  }
  ;(isEdition2(state) ? markV2 : markV1)(state, team, out, mark)
  return map
}

type Mark = (at: number, chance: number) => void

function markV1(state: SigState, team: Team, out: SigPiece[], mark: Mark) {
  const {holes, firstDonkeyMoves, enemyHome} = state.rules
  const house = 3 * holes
  const odds = reachOdds(state.rules, !!state.atyar)
  const donkey = firstDonkeyMoves && !state.atyar ? DONKEY_CHANCE : 0
  const again = loops(state, team)
  // Not the flag of a piece: here the house rule holds while the team has more than one piece out,
  // which limits the steps of those inside to 2.
  const locked = houseRule(state) && piecesOut(state, team) > 1
  const twoOnly = locked || (enemyHome === 'two' && !houseRule(state))
  for (const piece of out) {
    const inside = inTheirHouse(state, piece)
    let at: number | undefined = piece.at
    let entered = inside
    for (let d = 1; d <= (locked && inside ? 2 : REACH); d++) {
      at = stepOn(at, holes, again)
      if (at === undefined || (locked && entered && at < house)) break
      const entering = at >= house && !entered
      entered ||= entering
      // Where only a two counts in the house, distance 2 gets the donkey's chance, which is 0
      // during atyar, and other distances get none.
      const chance = at >= house && twoOnly ? (d === 2 ? donkey : 0) : odds[d]
      if (chance > 0 && hmarMay(d, entered && !inside) && canKill(state, team, at, d)) {
        mark(at, chance)
      }
    }
    if (!state.atyar || piece.shila) continue
    // Stops at the team's first hole: a piece at 4 looks at 3, 2, 1 and 0.
    for (let d = 1; d <= Math.min(BACK, piece.at); d++) {
      if (canKill(state, team, piece.at - d, d)) mark(piece.at - d, odds[d])
    }
  }
  const front = frontLocked(state, team)
  if (front && canKill(state, team, front.at + 1, 1)) mark(front.at + 1, FREE_CHANCE)
}

function markV2(state: SigState, team: Team, out: SigPiece[], markAny: Mark) {
  const {holes, firstDonkeyMoves, sharib} = state.rules
  const {frees, reach} = handsV2(state.rules, !!state.atyar)
  const donkey = firstDonkeyMoves && !state.atyar ? DONKEY_CHANCE : 0
  // With 12 holes these are 12, 23, 24 and 35; the wrapper below drops them whatever the chance.
  const corners = [holes, 2 * holes - 1, 2 * holes, 3 * holes - 1]
  const mark: Mark = (at, chance) => {
    if (chance > 0 && !corners.includes(at)) markAny(at, chance)
  }
  const seats = handsOf(state.seats, team)
  for (const piece of out) {
    const walks = walksLength(state, piece)
    // The row is the distance to the house: with 12 holes a piece at 30 uses row 6, and one inside
    // uses row 0. For a piece that walks on, the house sets no limit, hence row FAR.
    const odds = reach[walks ? FAR : Math.max(0, Math.min(FAR, 3 * holes - piece.at))]
    let at: number | undefined = piece.at
    for (let d = 1; d <= REACH; d++) {
      at = stepOn(at, holes, walks)
      if (at === undefined) break
      // The tables give a donkey's turn no distance at all, so 2 takes its chance from the
      // constant.
      if (d !== 2) mark(at, odds[d])
      else if (onOneHouse(piece.at, [at], holes)) mark(at, donkey)
    }
    if (!seats.some(seat => shilaOpen(state, seat, piece))) continue
    for (let d = 3; d <= Math.min(BACK, piece.at); d++) {
      if (onTheRidge(piece.at, [piece.at - d], holes)) mark(piece.at - d, reach[FAR][d])
    }
  }
  if (!sharib) markFrees(state, team, frees, mark)
}

/** Where the locked pieces would come down, the front one first. */
function markFrees(state: SigState, team: Team, frees: number[], mark: Mark) {
  const mine = alive(state, team)
  const held = new Set(mine.map(piece => piece.at))
  const locked = mine.filter(piece => piece.locked).sort((a, b) => b.at - a.at)
  // Piece k needs k + 1 frees. Past the end of the table the lookup is undefined, which also ends
  // the loop.
  for (let k = 0; k < locked.length && frees[k + 1] > 0; k++) {
    held.delete(locked[k].at)
    // Own pieces are stepped over. With locked pieces at 11 and 10 and none ahead, the first lands
    // on 12 and the second on 11, just vacated; hence the delete before the search.
    let to = locked[k].at + 1
    while (held.has(to)) to++
    held.add(to)
    mark(to, frees[k + 1])
  }
}
