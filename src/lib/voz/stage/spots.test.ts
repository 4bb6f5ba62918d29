import {expect, test} from 'vitest'
import {clone, newSigGame} from '../engine/engine'
import type {SigMove, SigState} from '../engine/types'
import {
  landingKey,
  landingsOf,
  restSpots,
  snapTap,
  stepSpot,
  walkerDirOf,
  walkerMarkOf,
  whoseTargets,
} from './spots'
import {makeStage} from './stage'

const SEATS = [{team: 0}, {team: 1}] as const
const NONE = {top: 0, bottom: 0, left: 0, right: 0}
const stage = makeStage(844, 390, 12, SEATS, NONE)

const game = (change: (state: SigState) => void, rules = {}) => {
  const state = clone(newSigGame({seed: 1, rules}))
  for (const piece of state.pieces) Object.assign(piece, {at: -1, locked: false})
  change(state)
  return state
}

test('two pieces in one hole stand beside each other', () => {
  const state = game(({pieces}) => {
    pieces[0].at = 17
    pieces[12].at = 29
    pieces[1].at = 3
  })
  const {x, y, cm} = stage.pits[1][6]
  const spots = restSpots(stage, state)
  expect(spots.get(0)).toEqual({x: x - 0.95 * cm, y, cm})
  expect(spots.get(12)).toEqual({x: x + 0.95 * cm, y, cm})
  expect(spots.get(1)).toBe(stage.pits[0][3])
  expect(spots.size).toBe(3)
})

test('gathered pieces stand in the middle of their rows', () => {
  const state = game(state => {
    for (const id of [2, 5, 7, 12]) state.pieces[id].at = 40
    state.duel = true
  })
  const spots = restSpots(stage, state)
  expect([2, 5, 7].map(id => spots.get(id))).toEqual(stage.pits[1].slice(4, 7))
  expect(spots.get(12)).toBe(stage.pits[2][5])
})

test('on the densest board a finger ten points off still takes the piece that is meant', () => {
  const small = makeStage(640, 360, 21, SEATS, NONE)
  const targets = small.pits.flat().map(at => ({at, what: at}))
  for (const pit of small.pits.flat()) {
    for (const [dx, dy] of [
      [10, 0],
      [-10, 0],
      [0, 10],
      [0, -10],
    ]) {
      expect(snapTap({x: pit.x + dx, y: pit.y + dy}, targets)).toBe(pit)
    }
  }
})

test('a tap out of reach means nothing, and one between two the first', () => {
  const [a, b] = [0, 30].map(x => ({at: {x, y: 0, cm: 4}, what: x}))
  expect(snapTap({x: 15, y: 0}, [b, a])).toBe(30)
  expect(snapTap({x: 53, y: 0}, [a, b])).toBeNull()
  expect(snapTap({x: 53, y: 0}, [{at: {x: 30, y: 0, cm: 7}, what: 'wide'}])).toBe('wide')
})

test('a move forward and one back with the same number have landings of their own', () => {
  const move: SigMove = {piece: 4, steps: 3, path: [9, 10, 11], to: 11, kill: 14, share: null}
  const moves = [move, {...move, path: [7, 6, 5], to: 5, kill: null, back: true as const}]
  const landings = landingsOf(moves, 4, at => stepSpot(stage, 0, at))
  expect(landings.map(landingKey)).toEqual(['3', 'back-3'])
  expect(landings[0]).toEqual({
    steps: 3,
    to: stage.pits[0][11],
    trail: [stage.pits[0][9], stage.pits[0][10]],
    kill: true,
  })
  expect(landingsOf(moves, null, at => stepSpot(stage, 0, at))).toEqual([])
})

test('a tap on a partner’s piece tells whose it is', () => {
  const state = game(({pieces}) => {
    Object.assign(pieces[0], {at: 4, owners: [2]})
    Object.assign(pieces[1], {at: 5, owners: [0]})
    Object.assign(pieces[2], {at: 6})
    Object.assign(pieces[13], {at: 7, owners: [1]})
  })
  const pitOf = () => stage.pits[0][0]
  expect(whoseTargets(state, 0, pitOf).map(({what}) => what)).toEqual([{whose: [2]}])
  expect(whoseTargets(state, 9, pitOf)).toEqual([])
})

test('a walker is marked until it is back, and another may be chosen then', () => {
  const state = game(
    state => {
      state.pieces[0].at = 40
      state.pieces[1].at = 14
      state.walkers = [{piece: 1}, null]
    },
    {edition: 2, oct31: true},
  )
  const markOf = (id: number, change = {}) => walkerMarkOf({...state, ...change}, state.pieces[id])
  expect([markOf(0), markOf(1)]).toEqual([null, 'marked'])
  state.pieces[1].at = 42
  expect(markOf(0, {walkers: [null, null]})).toBe('open')
  expect(markOf(0, {rules: {...state.rules, oct31: false}})).toBeNull()
})

test('a piece walks along its row, and at the end of it turns back', () => {
  const gap = stage.pits[1][1].x - stage.pits[1][0].x
  expect(walkerDirOf(stage, 0, 15).x).toBeCloseTo(-gap)
  expect(walkerDirOf(stage, 0, 23).x).toBeCloseTo(gap)
  expect(walkerDirOf(stage, 0, 47).x).toBeGreaterThan(0)
})
