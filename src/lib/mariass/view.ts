import type {Card} from './deck'
import {canCallEmji, canDeclareSleep, legalBids, sleepingCard} from './open'
import type {Seat} from './seats'
import {legalCards} from './tricks'
import type {MariassState, OpenHand, OpenMatch} from './types'

/** What one seat may know of a match. */
export interface MariassView extends OpenMatch {
  me: Seat
  hand: OpenHand & {
    /** The viewer's own. */
    cards: readonly Card[]
    /** How many cards each seat holds. */
    counts: readonly number[]
  }
}

/** Copies field by field, so that nothing a table keeps beside the match goes out with it. */
export function viewFor(state: MariassState, me: Seat): MariassView {
  const {rules, phase, scores, history, winner, endReason, hand} = state
  return {
    me,
    rules,
    phase,
    scores: [...scores],
    history,
    winner,
    endReason,
    hand: {
      no: hand.no,
      dealer: hand.dealer,
      cards: [...hand.hands[me]],
      counts: hand.hands.map(cards => cards.length),
      turned: hand.turned,
      bidding: hand.bidding,
      contract: hand.contract,
      fullDeal: hand.fullDeal,
      leader: hand.leader,
      turn: hand.turn,
      trick: hand.trick,
      tricks: hand.tricks,
      sleep: hand.sleep,
      emji: hand.emji,
      result: hand.result,
    },
  }
}

export function legalPlaysFor({me, rules, phase, hand}: MariassView): readonly Card[] {
  const {contract, turn, cards, trick} = hand
  if (phase !== 'playing' || turn !== me || !contract) return []
  return legalCards(cards, trick, contract.call, me, rules, sleepingCard(hand))
}

export const legalBidsFor = (view: MariassView) => legalBids(view, view.me)
export const canEmjiFrom = (view: MariassView) => canCallEmji(view)
export const canSleepFrom = (view: MariassView) => canDeclareSleep(view, view.me)
