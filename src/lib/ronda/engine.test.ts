import {describe, expect, test} from 'vitest'
import {rng, shuffled} from '@/lib/games/random'
import type {Card} from './deck'
import {apply, newMatch, pendingReferee} from './engine'
import {legalPlays} from './play'
import {seatsOf} from './seats'
import {checkStep, playMatch, refusal, replay} from './testing'
import type {RondaAction, RondaCallsResult, RondaHand, RondaRules, RondaState} from './types'
import {
  eventsFor,
  hearCalls,
  isFreshHand,
  legalPlaysFor,
  previewPlay,
  spectatorView,
  viewFor,
} from './view'

const cards = (text: string) => text.split(' ').filter(Boolean) as Card[]
const play = (seat: number, card: Card): RondaAction => ({type: 'play', seat, card})

/** A hand under way with seat 0 to play. */
function moment(
  hands: string[],
  table: string,
  hand: Partial<RondaHand> = {},
  {scores, ...rules}: Partial<RondaRules> & {scores?: number[]} = {},
): RondaState {
  const players = hands.length as RondaRules['players']
  const {state} = newMatch({players, ...rules}, 1)
  const none = state.scores.map(() => 0)
  return {
    ...state,
    scores: scores ?? none,
    hand: {
      ...state.hand,
      turn: 0,
      points: none,
      calls: none,
      called: null,
      stock: [],
      hands: hands.map(cards),
      table: cards(table),
      ...hand,
    },
  }
}

const types = ({events}: ReturnType<typeof apply>) =>
  events.map(event => (event.type === 'score' ? `${event.reason} ${event.points}` : event.type))

test('seat 0 is dealt to first and begins', () => {
  const {state, events} = newMatch({}, 1)
  expect(state).toMatchObject({phase: 'playing', scores: expect.any(Array), winner: null})
  expect(state.hand).toMatchObject({no: 1, dealer: 1, deal: 1, deals: 6, turn: 0})
  expect([state.hand.table.length, state.hand.stock.length]).toEqual([4, 30])
  expect(events[0]).toMatchObject({type: 'deal', size: 3, table: state.hand.table})
  expect(legalPlays(state, 0)).toEqual(state.hand.hands[0])
  expect(legalPlays(state, 1)).toEqual([])
})

describe('a hand', () => {
  test('moves stolen cards from pile to pile', () => {
    let state = moment(['O5 E5', 'C5 B1'], 'B7 B12')
    const piles = (['O5', 'C5', 'E5'] as const).map((card, at) => {
      state = apply(state, play(at % 2, card)).state
      return state.hand.piles
    })
    expect(piles).toEqual([
      [[], []],
      [[], cards('O5 C5')],
      [cards('O5 C5 E5'), []],
    ])
    expect(state.hand).toMatchObject({points: [5, 1], darbas: [1, 1], lastCapturer: 0})
    expect(state.scores).toEqual([5, 1])
  })

  test('tells a catch before a cleared table', () => {
    const last = {seat: 1, card: 'O5', captured: false} as const
    const step = apply(moment(['C5 B1', 'B2 B4'], 'O5', {last}), play(0, 'C5'))
    expect(types(step)).toEqual(['play', 'darba 1', 'missa 1'])
  })

  test('goes from batch to batch, and to the count', () => {
    const rest = moment(['B1', ''], 'O3', {stock: cards('O1 O2 O4 C1 C2 C4')})
    expect(pendingReferee(rest)).toBeNull()
    const dealing = apply(rest, play(0, 'B1')).state
    expect([dealing.phase, pendingReferee(dealing)]).toEqual(['dealing', 'deal'])
    const dealt = apply(dealing, {type: 'deal'})
    expect(dealt.events).toMatchObject([{type: 'deal', deal: 2, table: []}])
    expect(dealt.state.hand).toMatchObject({
      turn: 0,
      last: null,
      chain: null,
      table: cards('O3 B1'),
      hands: [cards('O1 O2 O4'), cards('C1 C2 C4')],
    })
    const counting = apply(moment(['B1', ''], 'O3'), play(0, 'B1')).state
    expect([counting.phase, pendingReferee(counting)]).toEqual(['counting', 'count'])
  })

  const taken = (pile: string[], lastCapturer: number | null, scores = [0, 0]) => {
    const state = moment(['', ''], 'O11 O12', {piles: pile.map(cards), lastCapturer}, {scores})
    return apply({...state, phase: 'counting'}, {type: 'count'})
  }
  const MOST = 'O1 O2 O3 O4 O5 O6 O7 C1 C2 C3 C4 C5 C6 C7 E1 E2 E3 E4 E5 E6'

  test('counts the cards beyond a side’s share, with what was left lying', () => {
    const step = taken([MOST, 'B1 B2'], 0)
    expect(types(step)).toEqual(['lastTake', 'count 2', 'handOver'])
    expect(step.state).toMatchObject({phase: 'handOver', scores: [2, 0], hand: {table: []}})
    expect(step.state.history).toMatchObject([
      {cards: [22, 2], count: [2, 0], bonus: [0, 0], points: [2, 0], end: 'counted'},
    ])
    const next = apply(step.state, {type: 'next'}).state
    expect(next.hand).toMatchObject({no: 2, dealer: 0, turn: 1, result: null})
  })

  test('leaves the table alone when nobody took a card', () => {
    const step = taken(['', ''], null)
    expect(types(step)).toEqual(['handOver'])
    expect(step.state.hand.table).toEqual(cards('O11 O12'))
  })

  test.each([
    ['level sides play on', [41, 43], 'handOver', null],
    ['one ahead wins', [42, 43], 'matchOver', 0],
    ['below the target nobody wins', [38, 0], 'handOver', null],
  ])('%s', (_, scores, phase, winner) => {
    expect(taken([MOST, ''], 0, scores).state).toMatchObject({phase, winner})
  })

  test('is cut short by the winning point', () => {
    const state = moment(['C5 B1', 'B2 B4'], 'O5', {}, {scores: [40, 40]})
    const step = apply(state, play(0, 'C5'))
    expect(types(step)).toEqual(['play', 'missa 1', 'matchOver'])
    expect(step.state).toMatchObject({phase: 'matchOver', winner: 0})
    const [result] = step.state.history
    expect(result).toMatchObject({cards: [2, 0], count: [0, 0], points: [1, 0], end: 'target'})
    expect(refusal(step.state, play(1, 'B2'))).toBe('not_playing')
  })

  test.each([
    ['an ace, even one that takes', 'B1', 'O1 O3', 'ace', [0, 5, 5]],
    ['a king that takes', 'B12', 'O12 O3', 'king', [5, 0, 0]],
    ['a king that takes nothing', 'B12', 'O3', 'miss', [0, 5, 5]],
    ['any other card that takes', 'B3', 'O3', 'plain', [0, 0, 0]],
  ])('may end with a duty: %s', (_, card, table, outcome, scores) => {
    const state = moment([card, '', ''], table, {}, {dealerDuty: true})
    const {state: after, events} = apply(state, play(0, card as Card))
    expect(events[1]).toEqual({type: 'duty', seat: 0, card, outcome})
    expect(after.scores).toEqual(scores)
  })
})

test('what is refused, and why', () => {
  const {state} = newMatch({}, 1)
  const cases: [RondaState, RondaAction, string][] = [
    [state, play(1, state.hand.hands[1][0]), 'not_your_turn'],
    [state, play(0, state.hand.hands[1][0]), 'not_in_hand'],
    [{...state, phase: 'dealing'}, play(0, state.hand.hands[0][0]), 'not_playing'],
    [state, {type: 'deal'}, 'not_dealing'],
    [state, {type: 'count'}, 'nothing_to_count'],
    [state, {type: 'next'}, 'hand_not_over'],
  ]
  for (const [from, action, code] of cases) expect(refusal(from, action)).toBe(code)
  expect(apply(state, {type: 'wave'} as never)).toEqual({state, events: []})
})

describe('a seat', () => {
  const call = {seat: 1, kind: 'ronda', rank: 7, count: 1, points: 1} as const
  const called: RondaCallsResult = {
    deal: 1,
    calls: [call],
    best: [1],
    awards: [0, 1],
    contested: false,
  }

  test('hears the rank of a call only when two seats call', () => {
    const hidden = {...called, calls: [{...call, rank: null}]}
    expect([hearCalls(called, 0), hearCalls(called, 1), hearCalls(called)]).toEqual([
      hidden,
      called,
      hidden,
    ])
    const contested = {...called, contested: true}
    expect([hearCalls(contested, 0), hearCalls(null, 0)]).toEqual([contested, null])
    const events = [
      {type: 'calls', result: called},
      {type: 'matchOver', winner: 1},
    ] as const
    expect(eventsFor(events, 0)).toEqual([{type: 'calls', result: hidden}, events[1]])
    const spectator = spectatorView(moment(['O1', 'O7 C7'], 'O3', {called}))
    expect(spectator).toMatchObject({me: 0, hand: {cards: [], counts: [1, 2], called: hidden}})
  })

  test('sees what a card would do, and when a hand is untouched', () => {
    const {state} = newMatch({}, 1)
    expect(isFreshHand(viewFor(state, 0))).toBe(true)
    expect(isFreshHand(viewFor(apply(state, play(0, legalPlays(state, 0)[0])).state, 0))).toBe(
      false,
    )
    const last = viewFor(moment(['C5', ''], 'O5'), 0)
    expect(previewPlay(last, 'C5')).toMatchObject({points: 0, capture: {missa: false}})
    const earlier = viewFor(moment(['C5', 'B1'], 'O5'), 0)
    expect(previewPlay(earlier, 'C5')).toMatchObject({points: 1, capture: {missa: true}})
  })
})

/** Deals out anew what the seat can't see, with other ranks in the calls that it did not hear. */
function reshuffled(state: RondaState, me: number, random: () => number): RondaState {
  const {hand} = state
  const hidden = shuffled(
    [...hand.hands.flatMap((held, seat) => (seat === me ? [] : held)), ...hand.stock],
    random,
  )
  const hands = hand.hands.map((held, seat) => (seat === me ? held : hidden.splice(0, held.length)))
  const called = hand.called && {
    ...hand.called,
    calls: hand.called.calls.map(call =>
      call.seat === me || hand.called?.contested ? call : ({...call, rank: 12} as const),
    ),
  }
  return {...state, seed: state.seed + 1, hand: {...hand, hands, stock: hidden, called}}
}

describe.each([
  ['two', {players: 2}],
  ['three', {players: 3}],
  ['four', {players: 4}],
  ['two by every other rule', {players: 2, chain: false, acesHigh: true, dealerDuty: true}],
] as [string, Partial<RondaRules>][])('%s players', (_, rules) => {
  const LEVELS = ['normal', 'easy', 'normal'] as const

  test('no step breaks a rule, and the actions replay it', () => {
    for (let seed = 0; seed < 25; seed++) {
      const game = {rules, seed}
      const {state, actions} = playMatch(game, LEVELS, checkStep)
      expect(JSON.stringify(replay(game, actions))).toBe(JSON.stringify(state))
    }
  })

  test('a seat learns nothing of the hidden cards', () => {
    const random = rng(5)
    playMatch({rules, seed: 3}, LEVELS, state => {
      for (const me of seatsOf(state.rules.players)) {
        const view = viewFor(state, me)
        expect(viewFor(reshuffled(state, me, random), me)).toEqual(view)
        expect(legalPlaysFor(view)).toEqual(legalPlays(state, me))
      }
    })
  })
})
