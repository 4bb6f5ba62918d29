/*
 * Checks the deck and the rules of a single trick, without a match around them. Hands and tricks
 * are written as short strings, which two helpers turn into cards and into plays from seat 0
 * onwards. The tables then state who wins a trick and which cards a hand may answer with.
 */
import {expect, test} from 'vitest'
import {type Card, DECK, isCard, PLAIN_VALUE, RANKS, sortHand, TRUMP_VALUE} from './deck'
import {
  CALLS,
  type Call,
  handTotal,
  legalCards,
  type MariassPlay,
  round10,
  threshold,
  trickWinner,
} from './tricks'

/**
 * The filter drops the empty piece that splitting '' yields, so an empty trick means that the seat
 * leads.
 */
const cards = (text: string) => text.split(' ').filter(Boolean) as Card[]
/** Plays of seats 0, 1, 2 … in order. */
const plays = (text: string) => cards(text).map((card, seat) => ({seat, card}) as MariassPlay)

test('the deck holds every card once, and nothing else is a card', () => {
  expect(new Set(DECK).size).toBe(32)
  expect(DECK.every(isCard)).toBe(true)
  for (const foreign of ['10S', 'TDD', 'ts', '6S', 'AX', '', 7, null]) {
    expect(isCard(foreign), String(foreign)).toBe(false)
  }
})

test('a suit is worth 30 points, and 62 as trump', () => {
  const sum = (values: typeof PLAIN_VALUE) => RANKS.reduce((all, rank) => all + values[rank], 0)
  expect([sum(PLAIN_VALUE), sum(TRUMP_VALUE)]).toEqual([30, 62])
  // A hand is worth its cards and 10 for the last trick: 62 + 3 × 30 + 10 = 162 with a trump suit,
  // 4 × 30 + 10 = 130 for sans, 4 × 62 + 10 = 258 for tout. The threshold is one more than half,
  // so 162 gives 82.
  expect(CALLS.map(handTotal)).toEqual([162, 162, 162, 162, 130, 258])
  expect(CALLS.map(call => threshold(call))).toEqual([82, 82, 82, 82, 66, 130])
  expect([162, 130, 258].map(round10)).toEqual([16, 13, 26])
})

test('a hand is sorted by suit, the strongest first, trumps before all', () => {
  const diamonds = cards('JD 9D AD TD KD QD 8D 7D')
  expect(sortHand(DECK, 'D').slice(0, 8)).toEqual(diamonds)
  expect(sortHand(cards('7C AD TH JS AS KH'))).toEqual(cards('AS JS TH KH 7C AD'))
})

// The number is the winning seat, which is also the place in the trick, as seat 0 leads. With AH
// asleep in 7H AH KH 8H, the king at seat 2 wins.
test.each<[string, Call, string, number, Card?]>([
  ['the strongest of the led suit wins', 'sans', '9H TH KH QH', 1],
  ['a discard never wins', 'sans', '7H AS AD AC', 0],
  ['the lowest trump beats an ace', 'S', 'AH 7S KH TH', 1],
  ['trumps rank by their own order', 'S', 'AH AS 9S JS', 3],
  ['with all suits trump the led suit still decides', 'tout', '7H JS 9H JD', 2],
  ['a sleeping card is the weakest of its suit', 'sans', '7H AH KH 8H', 2, 'AH'],
  ['a sleeping trump beats no other suit', 'S', '7H JS 8C 9C', 0, 'JS'],
  ['a sleeping card that was led still beats discards', 'sans', 'AH TS TD TC', 0, 'AH'],
])('%s', (_, call, trick, winner, sleeping) => {
  expect(trickWinner(plays(trick), call, sleeping).seat).toBe(winner)
})

/**
 * `partnerMasterFree` lifts the duty to trump while the partner is winning. `underTrump` keeps
 * that duty even when the trumps in hand are too low to win.
 */
const STRICT = {partnerMasterFree: false, underTrump: true}
const FREE = {partnerMasterFree: true, underTrump: false}
const HAND = '7H KH 8S QS JD'

test.each<[string, Call, string, string, typeof STRICT, string]>([
  ['leading: anything', 'S', HAND, '', STRICT, HAND],
  ['the led suit is followed', 'S', HAND, 'AH', STRICT, '7H KH'],
  ['no need to go higher in a plain suit', 'S', HAND, '8H', STRICT, '7H KH'],
  ['a led trump is beaten', 'S', '7S 9S AS KH', 'TS', STRICT, '9S AS'],
  ['a led trump that is too strong is only followed', 'S', HAND, 'JS', STRICT, '8S QS'],
  ['a led trump is beaten when the partner wins too', 'S', HAND, '8C QS 7S', FREE, HAND],
  ['all suits trump: the led one is beaten', 'tout', HAND, 'QH', STRICT, 'KH'],
  ['all suits trump: without the led one, anything', 'tout', HAND, '7C', STRICT, HAND],
  ['out of the led suit: a trump', 'S', HAND, 'AC', FREE, '8S QS'],
  ['the partner wins: anything', 'S', HAND, 'AC 7C', FREE, HAND],
  ['the partner wins, and that frees nobody', 'S', HAND, 'AC 7C', STRICT, '8S QS'],
  ['a trump lies there: a higher one', 'S', HAND, '7C AC 7S', STRICT, '8S QS'],
  ['only lower trumps, and they must be played', 'S', HAND, '7C AC AS', STRICT, '8S QS'],
  ['only lower trumps, and they need not be played', 'S', HAND, '7C AC AS', FREE, HAND],
  ['neither the suit nor a trump: anything', 'S', '7H JD', 'AC', STRICT, '7H JD'],
])('%s', (_, call, hand, trick, rules, legal) => {
  const laid = plays(trick)
  // Seat 0 led, so the number of cards laid is the seat to play. After AC 7C it is seat 2, whose
  // partner at seat 0 is winning.
  const seat = ([0, 1, 2, 3] as const)[laid.length]
  // The order counts too: legal cards are expected as they stand in the hand.
  expect(legalCards(cards(hand), laid, call, seat, rules)).toEqual(cards(legal))
})
