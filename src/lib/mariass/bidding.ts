/*
 * Turns one bid at a time into a new match state and the events that tell of it. A legal bid
 * passes the turn on, closes the auction with a contract, or, when nobody has bid, has the hand
 * dealt again. Closing also hands out the remaining cards and starts play in the same step, so a
 * contract and a full deal come together. The state passed in is copied, not changed.
 */
import {completeDeal, dealHand} from './deal'
import {suitOf} from './deck'
import {RuleError} from './errors'
import {legalBids} from './open'
import {next, type Seat} from './seats'
import type {Call} from './tricks'
import type {
  BidAction,
  MariassBidding,
  MariassContract,
  MariassEvent,
  MariassState,
  MariassStep,
} from './types'

export function applyBid(state: MariassState, seat: Seat, action: BidAction): MariassStep {
  if (state.phase !== 'bidding') throw new RuleError('not_bidding')
  if (!legalBids(state, seat).includes(action)) {
    throw new RuleError('bad_bid', `seat ${seat} cannot ${action} now`)
  }
  const {bidding, turned} = state.hand
  const {round, high} = bidding
  const heard = {...bidding, calls: [...bidding.calls, {seat, action, round}]}
  const events: MariassEvent[] = [{type: 'bid', seat, action, round}]

  if (action === 'pass') return pass(state, heard, events)
  if (action === 'double') {
    // A double closes the auction at once. `high` is set here because `legalBids` offers a double
    // only against a bid of the opponents.
    const contract = {call: high!.call, bidder: high!.seat, doubled: true, doubledBy: seat}
    return setContract(state, heard, contract, events)
  }
  const call: Call = action === 'take' ? suitOf(turned!) : action
  // Passes start again from 0, so the three that close the auction are counted from the latest
  // bid.
  const raised = {...heard, high: {seat, call}, passes: 0}
  if (state.rules.mode === 'turnike') return setContract(state, raised, plain(seat, call), events)
  return goOn(state, {...raised, turn: next(seat)}, events)
}

function pass(state: MariassState, heard: MariassBidding, events: MariassEvent[]): MariassStep {
  const {turn, high, round} = heard
  const passes = heard.passes + 1
  // With a high bid, three passes suffice, one from each other seat; without one it takes four.
  // After pass, D, pass, H, the next three passes settle on H.
  if (high && passes === 3) {
    return setContract(state, {...heard, passes}, plain(high.seat, high.call), events)
  }
  if (passes < 4) return goOn(state, {...heard, passes, turn: next(turn)}, events)
  if (state.rules.mode === 'turnike' && round === 1) {
    return goOn(state, {...heard, round: 2, passes: 0, turn: next(state.hand.dealer)}, events)
  }
  return dealAgain(state, events)
}

const plain = (bidder: Seat, call: Call): MariassContract => ({
  call,
  bidder,
  doubled: false,
  doubledBy: null,
})

const goOn = (state: MariassState, bidding: MariassBidding, events: MariassEvent[]) => ({
  state: {...state, hand: {...state.hand, bidding}},
  events,
})

function dealAgain(state: MariassState, events: MariassEvent[]): MariassStep {
  const {no, dealer} = state.hand
  // The hand keeps its number, so the raised `redeals` is what changes the seed and the cards. The
  // deal moves to the next seat, while `allPassed` names the old dealer.
  const dealt = deal({...state, redeals: state.redeals + 1}, no, next(dealer))
  return {state: dealt.state, events: [...events, {type: 'allPassed', dealer}, ...dealt.events]}
}

/** Deals the first part of a hand and opens its bidding. */
export function deal(state: Omit<MariassState, 'hand'>, no: number, dealer: Seat): MariassStep {
  const hand = dealHand(state.rules, state.seed, no, dealer, state.redeals)
  return {
    state: {...state, phase: 'bidding', hand},
    events: [{type: 'deal', no, dealer, part: 1, turned: hand.turned}],
  }
}

function setContract(
  state: MariassState,
  bidding: MariassBidding,
  contract: MariassContract,
  events: MariassEvent[],
): MariassStep {
  const hand = completeDeal({...state.hand, bidding, contract}, contract)
  const {no, dealer, turned} = hand
  return {
    state: {...state, phase: 'playing', hand},
    events: [
      ...events,
      {type: 'contract', contract: {...contract}},
      {type: 'deal', no, dealer, part: 2, turned},
    ],
  }
}
