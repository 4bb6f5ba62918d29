/*
 * Checks which clips and faces `cuesOf` draws from a plan, and at what moment. The helpers build
 * just the parts of a plan that it reads, and `read` places the figure on side 1 and in seat 1.
 * Expected times are sums of a delay, a fixed offset and the clip's `key`.
 */
import {expect, test} from 'vitest'
import {SMS} from '../look/look'
import {cuesOf} from './cues'
import type {PieceMotion, PlanCall, SigPlan} from './types'

const spot = {x: 0, y: 0, cm: 1}
const motion = (kind: PieceMotion['kind'], delay: number, holes = 1): PieceMotion => ({
  kind,
  delay,
  length: 0,
  path: Array.from({length: holes}, () => spot),
})
const call = (kind: string, team: 0 | 1, delay = 0) => ({kind, team, delay}) as PlanCall
const plan = (part: Partial<SigPlan>) => ({pieces: [], calls: [], ...part})

const figure = {
  actions: {throw: {key: 900}, move: {key: 100}, celebrate: {key: 50}, upset: {key: 50}},
}
/** Pieces 0 to 9 are the other side's, the others the figure's; 99 is on no side. */
const teamOf = (piece: number) => (piece === 99 ? undefined : piece < 10 ? 0 : 1)
const read = (part: Partial<SigPlan>, who = figure) =>
  cuesOf(who, plan(part), teamOf, 1, seat => seat === 1)
const cues = (part: Partial<SigPlan>, who?: typeof figure) =>
  read(part, who).cues.map(({action, at}) => [action, at])

const sticks = (seat: number) => ({seat, delay: 0}) as SigPlan['sticks']

test('its throw strikes with the sticks, even when it must have begun before', () => {
  expect(cues({sticks: sticks(1)})).toEqual([['throw', 200 + SMS.lift - 900]])
  expect(cues({sticks: sticks(0)})).toEqual([])
})

test('one hand moves the first of its pieces, and sets it down on the last hole', () => {
  const pieces: SigPlan['pieces'] = [
    [99, motion('walk', 0, 3)],
    [3, motion('walk', 0, 3)],
    [12, motion('walk', 500, 4)],
    [11, motion('free', 0)],
  ]
  // Piece 12 is the first in the list that belongs to the figure. Its four spots are three steps,
  // so the hand sets it down at 980 and the clip starts 100 earlier, at 880. Piece 11 comes later
  // in the list and gets no second clip, although it moves sooner.
  expect(cues({pieces})).toEqual([['move', 500 + 3 * 160 - 100]])
  expect(cues({pieces: [[12, motion('free', 40, 0)]]})).toEqual([['move', -60]])
})

test('it cheers once for all that dies on the other side, and again for a win', () => {
  const pieces: SigPlan['pieces'] = [
    [1, motion('die', 300)],
    [2, motion('die', 100)],
    [12, motion('die', 200)],
  ]
  // The first death in the list counts, not the earliest: piece 1 gives 300 + 120 = 420 and piece
  // 2 is passed over. The win is added without that limit, and the cues come out sorted by time.
  expect(cues({pieces, over: {winner: 1, delay: 900}})).toEqual([
    ['upset', 320],
    ['celebrate', 420],
    ['celebrate', 900],
  ])
  expect(cues({over: {winner: 0, delay: 900}})).toEqual([['upset', 900]])
  expect(cues({over: {winner: null, delay: 900}})).toEqual([])
  expect(cues({pieces}, {actions: {}} as never)).toEqual([])
})

test('its face answers the calls of both sides', () => {
  const calls = [
    call('sig', 1, 5),
    call('sig', 0),
    call('donkey', 1),
    call('donkeyFirst', 0),
    call('atyar', 0),
    call('number', 1),
    call('duelMiss', 1),
  ]
  // Looks keep the order of the calls, so 5 stands before 0. A number has no face, which leaves
  // six looks for seven calls.
  expect(read({calls}).looks.map(({face, at}) => `${face} ${at}`)).toEqual([
    'smile 5',
    'frown 0',
    'frown 0',
    'smirk 0',
    'surprise 0',
    'surprise 0',
  ])
})
