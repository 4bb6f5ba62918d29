import {type Card, type Suit, suitOf} from '../deck'
import {partnerOf, SEATS} from '../seats'
import {isSuitCall, isTrump, type MariassPlay, trickWinner} from '../tricks'
import type {MariassContract, MariassRules} from '../types'
import type {MariassView} from '../view'

/** What a seat can infer about the others. */
export interface TableKnowledge {
  played: ReadonlySet<Card>
  /** By seat, the suits that it is known to hold no card of. */
  voids: readonly ReadonlySet<Suit>[]
  /** By seat, the cards that it is known to hold. */
  known: readonly (readonly Card[])[]
}

export function readTable({me, rules, hand}: MariassView): TableKnowledge {
  const {tricks, trick, contract, turned, fullDeal} = hand
  const all = [...tricks.map(({plays}) => plays), trick]
  const played = new Set(all.flat().map(({card}) => card))

  const voids = SEATS.map(() => new Set<Suit>())
  for (const plays of contract ? all : []) {
    plays.forEach(({seat}, at) => {
      for (const suit of shownVoids(plays.slice(0, at + 1), contract!, rules)) voids[seat].add(suit)
    })
  }

  const taken = turned && contract && fullDeal && !played.has(turned) && contract.bidder !== me
  const known = SEATS.map(seat => (taken && seat === contract.bidder ? [turned] : []))
  return {played, voids, known}
}

/** The suits that the last of the plays shows its seat to be out of. */
function shownVoids(plays: readonly MariassPlay[], {call}: MariassContract, rules: MariassRules) {
  const before = plays.slice(0, -1)
  const {seat, card} = plays[plays.length - 1]
  if (before.length === 0) return []
  const led = suitOf(before[0].card)
  if (suitOf(card) === led) return []
  if (!isSuitCall(call) || isTrump(card, call)) return [led]
  const partnerWins = trickWinner(before, call).seat === partnerOf(seat)
  const trumped = before.some(play => isTrump(play.card, call))
  const excused = (partnerWins && rules.partnerMasterFree) || (trumped && !rules.underTrump)
  return excused ? [led] : [led, call]
}
