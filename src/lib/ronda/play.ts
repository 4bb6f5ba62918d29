/*
 * Turns one played card into the next state and the events that tell of it. The card is checked,
 * resolved against the table and, if it caught something, moved into a pile with its catch; then
 * points are added, the dealer's duty is judged and the win is checked, and only after that does
 * the turn or the phase move on. The scoring stages take a step and return one with their events
 * appended, so their order is also the order in which the table hears of them.
 */
import {DARBA_POINTS, resolvePlay} from './capture'
import {type Card, rankOf} from './deck'
import {RuleError} from './errors'
import {addPoints, addTo, checkWin} from './score'
import {bySide, nextSeat, type Seat, type Side, sideOf} from './seats'
import type {DutyOutcome, RondaCapture, RondaHand, RondaState, RondaStep} from './types'

/** What a king earns as the last card of a hand, and what an ace or a miss costs. */
const DUTY_POINTS = 5

/** Any card in hand may be played in turn. */
export const legalPlays = ({phase, hand}: RondaState, seat: Seat): Card[] =>
  phase === 'playing' && hand.turn === seat ? [...hand.hands[seat]] : []

export function playCard(state: RondaState, seat: Seat, card: Card): RondaStep {
  const {phase, rules, hand} = state
  if (phase !== 'playing') throw new RuleError('not_playing')
  if (seat !== hand.turn) throw new RuleError('not_your_turn')
  if (!hand.hands[seat].includes(card)) throw new RuleError('not_in_hand')

  const {players, chain: chainRule, dealerDuty} = rules
  const {table: before, last, chain} = hand
  const hands = hand.hands.map((held, at) =>
    at === seat ? held.filter(one => one !== card) : held,
  )
  // Counted without the card just played. If the stock is empty too, this was the last card of the
  // whole hand.
  const lastOfDeal = hands.every(held => held.length === 0)
  const final = lastOfDeal && hand.stock.length === 0
  const context = {players, table: before, last, chain, chainRule, final}
  const {capture, points, ...after} = resolvePlay(context, seat, card)

  const side = sideOf(seat, players)
  // last has to be set here, since take reads the played card from it.
  const played = {...hand, ...after, hands, last: {seat, card, captured: capture !== null}}
  let step: RondaStep = {
    state: {...state, hand: capture ? take(played, capture, seat, side) : played},
    events: [{type: 'play', play: {seat, card, capture, points}, before, lastOfDeal}],
  }
  if (capture) {
    step = addPoints(step, side, DARBA_POINTS[capture.darba], 'darba')
    // addPoints ignores 0, so a catch that leaves cards on the table brings no missa event.
    step = addPoints(step, side, capture.missa ? 1 : 0, 'missa')
  }
  // The duty's points must be in before checkWin, as they can end the match or draw the sides
  // level.
  if (final && dealerDuty) step = judgeDealer(step, seat, card, capture !== null)
  step = checkWin(step)
  // moveOn sets a phase of its own once the hands are empty, which would overwrite matchOver.
  return step.state.phase === 'matchOver' ? step : {...step, state: moveOn(step.state)}
}

/** The captured cards change hands. */
function take(hand: RondaHand, capture: RondaCapture, seat: Seat, side: Side): RondaHand {
  const {taken, stolen, from, darba, missa} = capture
  const piles = hand.piles.map((pile, at) => {
    const kept = at === from ? pile.filter(card => !stolen.includes(card)) : pile
    // taken leaves out the played card: two cards taken and none stolen add three to the pile.
    return at === side ? [...kept, ...taken, ...stolen, hand.last!.card] : kept
  })
  return {
    ...hand,
    piles,
    lastCapturer: seat,
    darbas: addTo(hand.darbas, side, darba > 0 ? 1 : 0),
    missas: addTo(hand.missas, side, missa ? 1 : 0),
  }
}

function judgeDealer(
  {state, events}: RondaStep,
  seat: Seat,
  card: Card,
  captured: boolean,
): RondaStep {
  const {players} = state.rules
  const own = sideOf(seat, players)
  const outcome = dutyOutcome(card, captured)
  // A king pays the player's own side, an ace or a miss pays each other side. With three players,
  // a miss by seat 2 gives sides 0 and 1 five points each.
  const earns = (side: Side) =>
    outcome === 'king' ? side === own : outcome !== 'plain' && side !== own
  const judged: RondaStep = {state, events: [...events, {type: 'duty', seat, card, outcome}]}
  return bySide(players, earns).reduce(
    (step, earned, side) => addPoints(step, side, earned ? DUTY_POINTS : 0, 'duty'),
    judged,
  )
}

function dutyOutcome(card: Card, captured: boolean): DutyOutcome {
  // The order decides: an ace costs points even when it captures, and a king that takes nothing is
  // a miss.
  if (rankOf(card) === 1) return 'ace'
  if (!captured) return 'miss'
  return rankOf(card) === 12 ? 'king' : 'plain'
}

function moveOn(state: RondaState): RondaState {
  const {hand, rules} = state
  if (hand.hands.some(held => held.length > 0)) {
    return {...state, hand: {...hand, turn: nextSeat(hand.turn, rules.players)}}
  }
  return {...state, phase: hand.stock.length > 0 ? 'dealing' : 'counting'}
}
