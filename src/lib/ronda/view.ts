import {type PlayResolution, resolvePlay} from './capture'
import {dealSize, tableStart} from './deal'
import type {Card} from './deck'
import type {Seat} from './seats'
import type {OpenHand, OpenMatch, RondaCallsResult, RondaEvent, RondaState} from './types'

/** What one seat may know of a match. */
export interface RondaView extends OpenMatch {
  me: Seat
  hand: OpenHand & {
    /** The viewer's own. */
    cards: readonly Card[]
    /** How many cards each seat holds. */
    counts: readonly number[]
    /** How many cards are left to deal. */
    stock: number
  }
}

/** Copies field by field, so that nothing a table keeps beside the match goes out with it. */
export function viewFor(state: RondaState, me: Seat): RondaView {
  const {rules, phase, scores, history, winner, hand} = state
  return {
    me,
    rules,
    phase,
    scores: [...scores],
    history,
    winner,
    hand: {
      no: hand.no,
      dealer: hand.dealer,
      deal: hand.deal,
      deals: hand.deals,
      cards: [...(hand.hands[me] ?? [])],
      counts: hand.hands.map(cards => cards.length),
      stock: hand.stock.length,
      table: [...hand.table],
      piles: hand.piles.map(pile => [...pile]),
      turn: hand.turn,
      last: hand.last,
      chain: hand.chain,
      lastCapturer: hand.lastCapturer,
      points: [...hand.points],
      called: hearCalls(hand.called, me),
      result: hand.result,
    },
  }
}

/** What someone without a seat may know. */
export function spectatorView(state: RondaState): RondaView {
  const view = viewFor(state, 0)
  return {...view, hand: {...view.hand, cards: [], called: hearCalls(state.hand.called)}}
}

/** The rank of a call stays with its seat, until another seat calls too. */
export function hearCalls(result: RondaCallsResult | null, seat?: Seat): RondaCallsResult | null {
  if (!result || result.contested) return result
  const calls = result.calls.map(call => (call.seat === seat ? call : {...call, rank: null}))
  return {...result, calls}
}

/** What happened, as one seat may hear it. */
export const eventsFor = (events: readonly RondaEvent[], seat?: Seat): RondaEvent[] =>
  events.map(event => {
    if (event.type !== 'calls' || event.result.contested) return event
    return {...event, result: hearCalls(event.result, seat)!}
  })

export const isMyTurn = ({phase, hand, me}: RondaView) => phase === 'playing' && hand.turn === me

/** For a table that dims cards; here every card of the hand may be played. */
export const legalPlaysFor = (view: RondaView): Card[] =>
  isMyTurn(view) ? [...view.hand.cards] : []

/** What one of the viewer's cards would do now. */
export function previewPlay({me, rules, hand}: RondaView, card: Card): PlayResolution {
  const {table, last, chain, cards, counts, stock} = hand
  const alone = counts.every((count, seat) => seat === me || count === 0)
  const final = stock === 0 && alone && cards.length <= 1
  const context = {players: rules.players, table, last, chain, chainRule: rules.chain, final}
  return resolvePlay(context, me, card)
}

/** Nobody has played in this hand yet. */
export function isFreshHand({phase, rules, hand}: RondaView): boolean {
  const {deal, last, piles, table, counts} = hand
  const untouched = !last && piles.every(pile => pile.length === 0)
  return (
    phase === 'playing' &&
    deal === 1 &&
    untouched &&
    table.length === tableStart(rules) &&
    counts.every(count => count === dealSize(rules, 1))
  )
}
