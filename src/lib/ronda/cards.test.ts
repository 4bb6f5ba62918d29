import {describe, expect, test} from 'vitest'
import {rng, shuffled} from '@/lib/games/random'
import {callStrength, callsFor, resolveCalls} from './calls'
import {type PlayContext, resolvePlay} from './capture'
import {dealCount, dealSize, layTable, tableStart} from './deal'
import {type Card, DECK, isCard, nextRank, rankIndex, rankOf, sortCards} from './deck'
import {DEFAULT_RULES} from './engine'
import {seatsOfSide, sideOf} from './seats'

const cards = (text: string) => text.split(' ').filter(Boolean) as Card[]

test('the deck has no eights and nines', () => {
  expect([DECK.length, DECK[0], DECK[9], DECK[39]]).toEqual([40, 'O1', 'O12', 'B12'])
  expect([nextRank(7), nextRank(12), nextRank(8), rankIndex(8)]).toEqual([10, null, null, -1])
  expect(['O10', 'O8', 'X1', '1O', 10, null].map(isCard)).toEqual([true, ...Array(5).fill(false)])
  expect(sortCards(cards('B1 O1 C10'))).toEqual(cards('O1 B1 C10'))
})

test('four players are two pairs, and every deal uses up the deck', () => {
  expect([0, 1, 2, 3].map(seat => sideOf(seat, 4))).toEqual([0, 1, 0, 1])
  expect([seatsOfSide(1, 4), seatsOfSide(1, 3)]).toEqual([[1, 3], [1]])
  for (const players of [2, 3, 4] as const) {
    const rules = {...DEFAULT_RULES, players}
    const batches = Array.from({length: dealCount(rules)}, (_, at) => dealSize(rules, at + 1))
    const dealt = batches.reduce((sum, size) => sum + size * players, tableStart(rules))
    expect(dealt).toBe(40)
  }
})

describe('the opening table', () => {
  test('has four ranks that are no run, and loses no card', () => {
    for (let seed = 0; seed < 500; seed++) {
      const random = rng(seed)
      const stock = shuffled(DECK, random)
      const table = layTable(stock, random)
      const places = table.map(card => rankIndex(rankOf(card))).sort((a, b) => a - b)
      expect(new Set(places).size).toBe(4)
      expect(places[3] - places[0]).toBeGreaterThan(3)
      expect(new Set([...stock, ...table]).size).toBe(40)
    }
  })

  test('puts a refused card back below the top', () => {
    const stock = cards('O1 C1 O2 O3 O4 O6')
    expect(layTable(stock, () => 0.99)).toEqual(cards('O1 O2 O3 O6'))
    expect(stock).toEqual(cards('C1 O4'))
    expect(layTable(cards('O1 C1 E1'), () => 0)).toEqual(['O1'])
    expect(layTable(cards('O1 C1'), () => 0)).toEqual(cards('O1 C1'))
  })
})

const context = (table: string, change: Partial<PlayContext> = {}): PlayContext => ({
  players: 2,
  table: cards(table),
  last: null,
  chain: null,
  chainRule: true,
  final: false,
  ...change,
})

describe('a played card', () => {
  test('takes its equal and the run that follows', () => {
    const {capture, table, points} = resolvePlay(context('O3 C4 E5 B7'), 0, 'B3')
    expect([capture?.taken, table, points]).toEqual([cards('O3 C4 E5'), cards('B7'), 0])
    const over = resolvePlay(context('O10 C7 E11 B1'), 0, 'B7')
    expect(over.capture?.taken).toEqual(cards('C7 O10 E11'))
  })

  test('is laid when its equal is missing', () => {
    const laid = resolvePlay(context('O10 O11'), 0, 'B7')
    expect(laid).toEqual({capture: null, points: 0, table: cards('O10 O11 B7'), chain: null})
  })

  test('earns a point for a table it clears, but not as the last of a hand', () => {
    expect(resolvePlay(context('O3 C4'), 0, 'B3')).toMatchObject({points: 1, table: []})
    const last = resolvePlay(context('O3 C4', {final: true}), 0, 'B3')
    expect(last).toMatchObject({points: 0, capture: {missa: false}})
  })

  test('catches the card just laid, which can be stolen back twice', () => {
    const last = {seat: 1, card: 'O5', captured: false} as const
    const caught = resolvePlay(context('B1 O5', {last}), 0, 'C5')
    expect(caught).toMatchObject({points: 1, capture: {darba: 1}, chain: {cards: cards('O5 C5')}})

    const taken = {seat: 0, card: 'C5', captured: true} as const
    const after = context('B1', {last: taken, chain: caught.chain})
    const stolen = resolvePlay(after, 1, 'E5')
    expect(stolen).toMatchObject({
      points: 5,
      table: ['B1'],
      capture: {taken: [], stolen: cards('O5 C5'), from: 0, darba: 2, missa: false},
    })
    const back = resolvePlay(context('B1', {chain: stolen.chain}), 0, 'B5')
    expect(back).toMatchObject({
      points: 10,
      chain: null,
      capture: {stolen: cards('O5 C5 E5'), from: 1, darba: 3},
    })
    const laid = resolvePlay({...after, chainRule: false}, 1, 'E5')
    expect(laid).toMatchObject({capture: null, table: cards('B1 E5')})
  })

  test('catches nothing that an earlier seat laid, or that lay below a run', () => {
    const last = {seat: 0, card: 'O5', captured: false} as const
    const late = resolvePlay(context('B1 O5', {players: 3, last}), 2, 'C5')
    expect(late).toMatchObject({points: 0, chain: null, capture: {darba: 0}})
    const inRun = resolvePlay(context('B1 O4 O5', {last}), 1, 'C4')
    expect(inRun).toMatchObject({points: 0, chain: null, capture: {darba: 0}})
  })
})

describe('calls', () => {
  test.each([
    ['O2 C2 E2', [['tringa', 2, 1, 5]]],
    [
      'O6 O2 C2 C6',
      [
        ['ronda', 2, 1, 1],
        ['ronda', 6, 1, 1],
      ],
    ],
    ['O2 C2 E2 B2', [['ronda', 2, 2, 2]]],
    ['O2 C3 E4', []],
  ])('of %s', (hand, calls) => {
    const found = callsFor(cards(hand), 1)
    expect(found.map(({kind, rank, count, points}) => [kind, rank, count, points])).toEqual(calls)
  })

  test('the strongest takes all, and equals share', () => {
    const resolve = (hands: string[], players: 2 | 3 | 4, acesHigh = false) =>
      resolveCalls(hands.map(cards), players, acesHigh, 1)
    expect(resolve(['O1 O2 O3', 'C1 C2 C3'], 2)).toBeNull()
    expect(resolve(['O1 C1 O3', 'O7 C7 C3'], 2)).toMatchObject({best: [1], awards: [0, 2]})
    expect(resolve(['O1 C1 O3', 'O7 C7 C3'], 2, true)).toMatchObject({best: [0], awards: [2, 0]})
    expect(resolve(['O2 C2 E2', 'O12 C12 C3'], 2)).toMatchObject({best: [0], awards: [6, 0]})
    const shared = resolve(['O2 C2 O4', 'E2 B2 C4', 'O1 C1 C5'], 3)
    expect(shared).toMatchObject({best: [0, 1], awards: [1, 1, 0], contested: true})
    const partners = resolve(['O2 C2 O4', 'O1 O3 O5', 'O6 C6 C5', 'C1 C3 E5'], 4)
    expect(partners).toMatchObject({best: [2], awards: [2, 0], contested: true})
    expect(resolve(['O2 C2 O4', 'O1 O3 O5'], 2)).toMatchObject({contested: false})
  })

  test('four of a rank beat two', () => {
    const call = {seat: 0, kind: 'ronda', points: 0} as const
    const four = callStrength({...call, rank: 2, count: 2}, false)
    expect(four).toBeGreaterThan(callStrength({...call, rank: 12, count: 1}, true))
  })
})
