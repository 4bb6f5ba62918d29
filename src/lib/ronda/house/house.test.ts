/*
 * Checks the house player at three depths. Its thin, rank-only model is compared with the full
 * card rules on positions from a played match, and sampled hands are held against the calls and
 * the open cards. Then fixed positions pin the card that the stronger levels choose, and whole
 * matches check that a higher level beats the one below.
 */
import {expect, test} from 'vitest'
import {rng} from '@/lib/games/random'
import {resolvePlay} from '../capture'
import {type Card, rankIndex, rankOf} from '../deck'
import {newMatch} from '../engine'
import {levelsFor, playMatch} from '../testing'
import type {RondaHand, RondaState} from '../types'
import {viewFor} from '../view'
import {chooseCard} from './house'
import type {HouseLevel} from './levels'
import {sampleHands} from './sampling'
import {hiddenRanks, outcomeOf, ranksOf, thinTable} from './table'

const cards = (text: string) => text.split(' ').filter(Boolean) as Card[]

test('ranks alone obey the same rules as cards', () => {
  playMatch({rules: {players: 3}, seed: 4}, ['easy', 'normal', 'easy'], (state, action) => {
    if (action.type !== 'play') return
    const {hand, rules} = state
    const view = viewFor(state, hand.turn)
    const thin = thinTable(view, hiddenRanks(view.hand), hand.hands.map(ranksOf))
    const final = hand.stock.length === 0 && thin.left === 1
    // Trying the whole hand, and not just the card that was played, compares more outcomes at each
    // position.
    for (const card of view.hand.cards) {
      const context = {...hand, players: rules.players, chainRule: rules.chain, final}
      const {capture, points, table, chain} = resolvePlay(context, hand.turn, card)
      const stolen = capture?.stolen.length ?? 0
      // The played card counts as gained too. Taking a run of three gives 3 + 0 + 1 = 4 cards, so
      // 2 points at half a point each.
      const gained = capture ? capture.taken.length + stolen + 1 : 0
      expect(outcomeOf(thin, rankIndex(rankOf(card)))).toEqual({
        open: ranksOf(table).reduce((set, rank) => set | (1 << rank), 0),
        laid: capture ? -1 : rankIndex(rankOf(card)),
        catch: chain && {
          rank: rankIndex(chain.rank),
          level: chain.level,
          cards: chain.cards.length,
        },
        captured: capture !== null,
        gain: points + gained / 2,
        loss: stolen / 2,
      })
    }
  })
})

test('a sample holds what was called, and no card that lies open', () => {
  const random = rng(1)
  let called = 0
  playMatch({rules: {players: 4}, seed: 2}, ['easy', 'easy'], state => {
    const {hand, phase} = state
    if (phase !== 'playing') return
    const view = viewFor(state, hand.turn)
    const hidden = hiddenRanks(view.hand)
    const hands = sampleHands(view, hidden, random)
    expect(hands.map(({length}) => length)).toEqual(view.hand.counts)
    hidden.forEach((left, rank) => {
      expect(hands.flat().filter(one => one === rank).length).toBeLessThanOrEqual(left)
    })
    for (const {seat, kind} of hand.called?.calls ?? []) {
      // A seat with fewer than three cards may have played part of its call. With all three, a
      // ronda such as 5 5 7 shows at most two ranks, and a tringa one.
      if (hands[seat].length < 3) continue
      called++
      expect(new Set(hands[seat]).size).toBeLessThanOrEqual(kind === 'ronda' ? 2 : 1)
    }
  })
  // Without this, the test would pass even if no call had ever been checked.
  expect(called).toBeGreaterThan(0)
})

/** Seat 0 of two is to play, with cards left to deal. */
function moment(own: string, table: string, hand: Partial<RondaHand> = {}): RondaState {
  // The default dealer is the last seat, so seat 0 is in turn. The overrides are spread last, so a
  // case can replace any field set here.
  const {state} = newMatch({}, 1)
  const hands = [cards(own), cards('E6 E7 E10')]
  const stock = cards('E1 B6 B7 B10 B11 C11')
  return {...state, hand: {...state.hand, hands, table: cards(table), stock, called: null, ...hand}}
}

// The first catch can't be stolen, since the other two fives lie in the piles. In the second case
// C2 takes 2, 3 and 4 for four cards, worth 2 points, while C12 takes one card and is worth 1. In
// the last, the other three twos are gone, so nobody can take a laid C2.
test.each<[string, RondaState, Card]>([
  [
    'catches the card just laid',
    moment('C5 C2 C12', 'O5 O2', {
      last: {seat: 1, card: 'O5', captured: false},
      piles: [cards('E5 B5'), []],
    }),
    'C5',
  ],
  ['takes the longest run', moment('C2 C12 C5', 'O2 O3 O4 O12'), 'C2'],
  [
    'steals a catch back',
    moment('E5 C2 C12', 'O2 O3', {
      last: {seat: 1, card: 'C5', captured: true},
      chain: {rank: 5, level: 1, seat: 1, cards: cards('O5 C5')},
      piles: [[], cards('O5 C5')],
    }),
    'E5',
  ],
  [
    'lays a card whose equals are gone',
    moment('C2 C6 C7', 'O12', {piles: [cards('O2 E2 B2 O1'), []]}),
    'C2',
  ],
])('a sound player %s', (_, state, card) => {
  for (const level of ['normal', 'expert'] as const) {
    expect(chooseCard(viewFor(state, 0), {level, random: rng(3)}), level).toBe(card)
  }
})

test.each<[HouseLevel, HouseLevel, number]>([
  ['normal', 'easy', 60],
  ['expert', 'normal', 24],
])('%s wins more often than %s, with sides swapped', (one, others, matches) => {
  let won = 0
  for (let seed = 0; seed < matches; seed++) {
    const {side, bySide} = levelsFor({seed}, one, others)
    if (playMatch({seed}, bySide).state.winner === side) won++
  }
  // The bar is strict: 34 wins of 60 or 14 of 24 are the fewest that pass.
  expect(won / matches).toBeGreaterThan(0.55)
})
