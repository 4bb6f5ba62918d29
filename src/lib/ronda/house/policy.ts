import {DARBA_POINTS} from '../capture'
import {nextSeat} from '../seats'
import {CARD, type Outcome, outcomeOf, runFrom, type ThinTable} from './table'

/** The rank that a sound player puts down, who knows only the own hand and the open cards. */
export function policy(table: ThinTable): number {
  let choice = -1
  let best = -Infinity
  for (const rank of table.hands[table.turn]) {
    const outcome = outcomeOf(table, rank)
    const value = outcome.gain + outcome.loss - exposure(table, outcome)
    if (value <= best) continue
    best = value
    choice = rank
  }
  return choice
}

/** What the next seat may be expected to gain from what is left. */
function exposure({hands, turn, players, hidden, left, chainRule}: ThinTable, after: Outcome) {
  const own = hands[turn]
  const held = hands[nextSeat(turn, players)].length
  if (held === 0) return 0
  let unseen = -own.length
  for (const count of hidden) unseen += count
  const chance = (rank: number) => {
    let out = hidden[rank]
    for (const one of own) if (one === rank) out--
    return Math.min(1, (held * out) / unseen)
  }
  let risk = 0
  for (let rank = 0; after.open >> rank; rank++) {
    const run = runFrom(rank, after.open)
    if (run === 0) continue
    const clears = after.open === ((1 << run) - 1) << rank
    const gain = CARD * (run + 1) + (clears && left > 2 ? 1 : 0) + (after.laid === rank ? 1 : 0)
    risk += chance(rank) * gain
  }
  if (after.catch && chainRule) {
    const {rank, level, cards} = after.catch
    risk += chance(rank) * (DARBA_POINTS[level + 1] + CARD * (2 * cards + 1))
  }
  return risk
}
