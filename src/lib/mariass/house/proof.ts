import {rng} from '@/lib/games/random'
import type {Card} from '../deck'
import {sleepingCard} from '../open'
import {isOpponent, type Seat} from '../seats'
import {legalCards} from '../tricks'
import type {MariassView} from '../view'
import {type HouseLevel, NOTICE_CHANCE} from './levels'

interface ProvenViolation {
  seat: Seat
  card: Card
  /** The trick's index. */
  trick: number
}

/** The opponents' wrong cards that their later plays give away. */
export function provenViolations({me, rules, hand}: MariassView): ProvenViolation[] {
  const {contract, tricks, trick: current} = hand
  if (!contract) return []
  const all = [...tricks.map(({plays}) => plays), current]
  return all.flatMap((plays, trick) =>
    plays.flatMap(({seat, card}, at) => {
      if (at === 0 || !isOpponent(seat, me)) return []
      const later = all.slice(trick + 1).flat()
      const held = [card, ...later.filter(play => play.seat === seat).map(play => play.card)]
      const before = plays.slice(0, at)
      const legal = legalCards(held, before, contract.call, seat, rules, sleepingCard(hand))
      return legal.includes(card) ? [] : [{seat, card, trick}]
    }),
  )
}

interface WrongCardFacts {
  /** The match's. */
  seed: number
  /** The hand's number. */
  hand: number
  /** The house seat that may notice. */
  watcher: Seat
  accused: Seat
  card: Card
}

/** Whether a house player notices a wrong card: the same facts always give the same answer. */
export function noticesWrongCard(level: HouseLevel, facts: WrongCardFacts): boolean {
  const chance = NOTICE_CHANCE[level]
  if (chance >= 1) return true
  const {seed, hand, watcher, accused, card} = facts
  let mixed = seed ^ 0x5bd1e995
  mixed = Math.imul(mixed ^ (hand + 1), 0x85ebca6b)
  mixed = Math.imul(mixed ^ (watcher * 4 + accused + 3), 0xc2b2ae35)
  mixed = Math.imul(mixed ^ (card.charCodeAt(0) * 256 + card.charCodeAt(1)), 0x27d4eb2f)
  return rng(mixed ^ (mixed >>> 15))() < chance
}
