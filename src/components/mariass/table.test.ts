/*
 * Checks the logic behind the table without rendering a component: the timing of the deal, the
 * tilt of a card, the reasons why a card can't be played, and the tally of a player's record.
 * States and results come from the engine, and some are then partly overwritten to reach one
 * special case.
 */
import {describe, expect, it} from 'vitest'
import {MS} from '@/lib/games/look/table'
import {newMatch} from '@/lib/mariass/engine'
import {PACE} from '@/lib/mariass/table'
import {playMatch} from '@/lib/mariass/testing'
import type {MariassHandResult} from '@/lib/mariass/types'
import {viewFor} from '@/lib/mariass/view'
import {whyNot} from '@/lib/mariass/why-not'
import {tally} from '@/state/mariass/match/tally'
import {lean} from './cloth/lean'
import {firstDeal} from './layout/deal'
import {overLayout} from './layout/layout'

const layout = overLayout(390, 844, 47, 34)
/**
 * Takes the translator's place by filling each {name} from values, so whyNot can be tested as
 * plain text. 'Play {x}' with x '♠' becomes 'Play ♠'.
 */
const say = ({message = '', values = {}}: {message?: string; values?: Record<string, unknown>}) =>
  message.replace(/\{(\w+)\}/g, (_, name) => String(values[name]))

it('deals the cards round, one by one, in the time that the house waits', () => {
  const {state, events} = newMatch({}, 3, 3)
  const plan = firstDeal({seq: 1, list: events}, viewFor(state, 0), layout)!
  // The viewer's five cards lie four places apart in the dealing order, because the other seats
  // get theirs in between.
  expect([...plan.order.values()]).toEqual([0, 4, 8, 12, 16])
  // The next seat's cards are numbers 1 and 5 in that order, so they start one and five steps in,
  // and each lands 300 ms later.
  expect(plan.arrive[1].slice(0, 2)).toEqual([MS.dealStep + 300, 5 * MS.dealStep + 300])
  // useDeal counts the deal as landed after PACE.dealFirst, so the last card has to arrive before
  // that.
  expect(Math.max(...plan.arrive.flat())).toBeLessThan(PACE.dealFirst)
  // Steps without a deal still give a plan here, under the key 'open'.
  const again = firstDeal({seq: 0, list: []}, viewFor(state, 0), layout)
  expect(again?.key).toBe('open')
})

it('lays a card always alike', () => {
  // The tilt follows from the two arguments alone, so a card keeps its angle from render to
  // render. Exact values are compared, which makes a change of the formula show up here.
  expect(lean('AS', 0)).toBeCloseTo(-1.1)
  expect(lean('AS', 1)).toBeCloseTo(6.9)
  expect(lean('JH', 0)).toBeCloseTo(-6.6)
  expect(lean('9H', 2)).toBeCloseTo(0)
})

describe('a card that can’t be played', () => {
  const view = viewFor(newMatch({}, 3).state, 0)
  // Replaces only the cards, the trick and the contract of a real view. The cast is needed because
  // a contract with nothing but a call is incomplete.
  const at = (cards: string[], led: string, call: string) =>
    ({
      hand: {...view.hand, cards, trick: [{seat: 3, card: led}], contract: {call}},
    }) as unknown as typeof view

  it.each([
    [['AH', '7S'], '9H', 'S', '7S', '♥ was led: follow it'],
    [['AH', '7H'], '9H', 'H', '7H', '♥ was led, and this one is too low'],
    [['7S', '7C'], '9H', 'S', '7C', 'Play a trump: ♠'],
    [['7C'], '9H', 'sans', '7C', 'This card can’t be played now'],
  ])('with %j on %s, trumps %s, %s: %s', (cards, led, call, card, words) =>
    expect(whyNot(at(cards, led, call), card as '7S', say)).toBe(words),
  )
})

it('counts what the player did in a hand', () => {
  const results: MariassHandResult[] = []
  playMatch({seed: 2}, {levels: ['easy', 'easy']}, (_, __, {events}) => {
    for (const event of events) if (event.type === 'handOver') results.push(event.result)
  })
  const fresh = {
    hands: 0,
    handsWon: 0,
    contracts: 0,
    contractsMade: 0,
    capots: 0,
    teisGiven: 0,
    teisTaken: 0,
    emjiRight: 0,
    emjiWrong: 0,
    caught: 0,
    xp: 0,
  }
  const record = results.reduce(tally, fresh)
  // Expected counts are taken from the results themselves, so they hold however many hands this
  // match lasts.
  expect(record.hands).toBe(results.length)
  expect(record.contracts).toBe(results.filter(({contract}) => contract.bidder === 0).length)
  const result = {...results[0], capot: false, teis: true, emji: null, points: [10, 0] as const}
  const contract = {...result.contract, bidder: 1 as const}
  // Here side 1 made the bid and failed with a teis, which the tally of side 0 has to count as one
  // given.
  expect(tally(fresh, {...result, made: false, contract})).toMatchObject({teisGiven: 1, xp: 31})
})
