import {SUITS} from '../deck'
import {isOpponent, next, partnerOf, type Seat, teamOf} from '../seats'
import type {OpenTrick, PlayOutTable} from './play-out'
import {above, type Cards, countOf, pick, type Ranking, SUIT_SETS} from './ranking'

/** The points that make a trick worth a card that may still be beaten. */
const RICH_TRICK = 10

/** The card that the rule of thumb plays for the seat in turn. */
export function policy(table: PlayOutTable, seat: Seat): Cards {
  const legal = legalSet(table, seat, table.trick)
  if ((legal & (legal - 1)) === 0) return legal
  if (table.trick.size > 0) return follow(table, seat, legal)
  return table.ranking.trumps ? lead(table, seat, legal) : leadWithoutSuit(table, seat, legal)
}

/** `legalCards`, on bits. */
export function legalSet(
  {hands, rules, ranking}: PlayOutTable,
  seat: Seat,
  trick: OpenTrick,
): Cards {
  const hand = hands[seat]
  const {led, best, winner} = trick
  const {call, trumps} = ranking
  if (trick.size === 0) return hand
  const following = hand & led
  if (following !== 0) {
    return call === 'tout' || led === trumps ? following & above(best) || following : following
  }
  const held = hand & trumps
  if (held === 0 || (rules.partnerMasterFree && winner === partnerOf(seat))) return hand
  if ((best & trumps) === 0) return held
  return held & above(best) || (rules.underTrump ? held : hand)
}

function follow(table: PlayOutTable, seat: Seat, legal: Cards): Cards {
  const {trick, ranking} = table
  const last = trick.size === 3
  if (trick.winner === partnerOf(seat)) {
    return last || !canBeTaken(table, trick) ? richest(legal, ranking) : lowest(legal, ranking)
  }
  const winners = winnersOf(legal, trick.best, ranking)
  if (winners === 0) return lowest(legal, ranking)
  if (last) {
    const plain = winners & ~ranking.trumps
    return plain ? richest(plain, ranking) : lowest(winners, ranking)
  }
  const safe = pick(
    winners,
    card => !canBeTaken(table, {...trick, size: trick.size + 1, best: card, winner: seat}),
  )
  if (safe !== 0) return lowest(safe, ranking)
  return lowest(trick.points >= RICH_TRICK ? winners : legal, ranking)
}

function leadWithoutSuit(table: PlayOutTable, seat: Seat, legal: Cards): Cards {
  const masters = pick(legal, card => isMaster(card, table, seat))
  if (masters !== 0) return richest(masters, table.ranking)
  return lowest(ofSuits(legal, legal, Math.max), table.ranking)
}

function lead(table: PlayOutTable, seat: Seat, legal: Cards): Cards {
  const {ranking, contract} = table
  const trumps = legal & ranking.trumps
  if (trumps !== 0 && teamOf(contract.bidder) === teamOf(seat) && facesTrumps(table, seat)) {
    const masters = pick(trumps, card => isMaster(card, table, seat))
    if (masters !== 0) return richest(masters, ranking)
    if (countOf(trumps) >= 3) return lowest(trumps, ranking)
  }
  const plain = legal & ~trumps
  if (plain === 0) return lowest(legal, ranking)
  const masters = pick(plain, card => isMaster(card, table, seat))
  if (masters !== 0) return richest(masters, ranking)
  const open = plain & ~tensBelowAces(table)
  return lowest(ofSuits(open || plain, plain, Math.min), ranking)
}

const facesTrumps = ({hands, ranking}: PlayOutTable, seat: Seat) =>
  ((hands[next(seat)] | hands[next(seat, 3)]) & ranking.trumps) !== 0

const tensBelowAces = ({out, ranking: {bits}}: PlayOutTable) =>
  SUITS.reduce((tens, suit) => (out & bits[`A${suit}`] ? tens | bits[`T${suit}`] : tens), 0)

/** The cards of the longest suits, or of the shortest, as they are held. */
function ofSuits(cards: Cards, held: Cards, extreme: typeof Math.max): Cards {
  const lengthOf = (suit: Cards) => countOf(held & suit)
  const suits = SUIT_SETS.filter(suit => (cards & suit) !== 0)
  const length = extreme(...suits.map(lengthOf))
  return suits.reduce((set, suit) => (lengthOf(suit) === length ? set | (cards & suit) : set), 0)
}

/** No stronger card of the suit is left in another hand. */
export const isMaster = (card: Cards, {hands, out}: PlayOutTable, seat: Seat) =>
  (out & ~hands[seat] & above(card)) === 0

/** An opponent who is still to play can beat the card that wins the trick. */
export function canBeTaken(table: PlayOutTable, trick: OpenTrick): boolean {
  // Counted from the seat in turn, which may be the winner's own: it has played by then.
  for (let place = trick.size - table.trick.size; place < 4 - table.trick.size; place++) {
    const seat = next(table.turn, place)
    if (!isOpponent(seat, trick.winner)) continue
    if (winnersOf(legalSet(table, seat, trick), trick.best, table.ranking) !== 0) return true
  }
  return false
}

/** The cards that beat the one that wins the trick so far. */
const winnersOf = (cards: Cards, best: Cards, {trumps, asleep}: Ranking): Cards =>
  (cards & above(best)) | (best & trumps ? 0 : cards & trumps & ~asleep)

export const beats = (card: Cards, best: Cards, ranking: Ranking) =>
  winnersOf(card, best, ranking) !== 0

export const lowest = (cards: Cards, {cheapest}: Ranking) => firstIn(cheapest, cards)
export const richest = (cards: Cards, ranking: Ranking) => firstIn(ranking.richest, cards)

function firstIn(order: readonly Cards[], cards: Cards): Cards {
  for (const card of order) if ((card & cards) !== 0) return card
  return 0
}
