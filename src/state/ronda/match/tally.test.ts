/*
 * Feeds single hand-made events to `tally` at a table of four and compares the whole record that
 * comes back, so a count that moves without cause fails as surely as one that stands still.
 */
import {renderHook} from '@testing-library/react'
import {expect, test} from 'vitest'
import type {RondaCall, RondaEvent} from '@/lib/ronda/types'
import {useRecord} from '../record'
import {tally} from './tally'

const {result} = renderHook(() => useRecord())
const fresh = result.current

const caught = (seat: number, darba: 0 | 1 | 2 | 3, missa = false): RondaEvent => ({
  type: 'play',
  before: [],
  lastOfDeal: false,
  play: {seat, card: 'O1', points: 0, capture: {taken: [], stolen: [], from: null, darba, missa}},
})

const called = (awards: number[], ...calls: [number, RondaCall['kind']][]): RondaEvent => ({
  type: 'calls',
  result: {
    deal: 1,
    best: [],
    awards,
    contested: false,
    calls: calls.map(([seat, kind]) => ({seat, kind, rank: 4, count: 1, points: 1})),
  },
})

// XP adds up within one capture: level 1 gives 2 and the cleared table 2 more, so 4. Calls don't
// add up: with 'ronda' and 'tringa' together only the 6 of 'tringa' count, not 8.
test.each<[string, RondaEvent, Partial<typeof fresh>]>([
  ['a darba that clears the table', caught(0, 1, true), {darbas: 1, missas: 1, xp: 4}],
  ['a bkhamsa', caught(0, 2), {bkhamsas: 1, xp: 6}],
  ['a bachra', caught(0, 3), {bachras: 1, xp: 12}],
  ['a catch of the partner', caught(2, 3), {}],
  [
    'both calls at once',
    called([6, 0], [0, 'ronda'], [0, 'tringa']),
    {rondas: 1, tringas: 1, xp: 6},
  ],
  ['a call that another one beat', called([0, 6], [0, 'ronda'], [1, 'tringa']), {}],
  ['a call of the partner', called([1, 0], [2, 'ronda']), {}],
])('counts %s', (_, event, more) => {
  expect(tally(fresh, [event], {players: 4})).toEqual({...fresh, ...more})
})
