/*
 * Checks where words and numbers may stand on the stage: the stamp's room and size, a line over
 * the board, the sand's numbers, the plate and the prompt's report. The geometry tests build a
 * real stage and compare results with its own pits, zone, bundle and pile, so they hold relations
 * more than fixed pixels. The other tests pass plain values to pure functions.
 */
import {expect, test} from 'vitest'
import {newSigGame} from '../engine/engine'
import {SCENE_12} from '../look/scene-12'
import {overPlace, pileTaken} from './floor'
import {pileBox} from './lookups'
import {PILE_HALF, PILE_W} from './measures'
import {type PromptReport, promptProblems} from './prompt-report'
import {restSpots} from './spots'
import {makeSceneStage, makeStage} from './stage'
import {plateTell, sandNumbers, stampFit, stampRoom, stampTold} from './stamp'
import {bundleBox} from './throw/bundle'

const SEATS = [{team: 0}, {team: 0}, {team: 1}] as const
/**
 * The same inset goes to both sides, so the zone's middle stays at half the width.
 */
const stageOf = (w: number, h: number, side = 0) =>
  makeStage(w, h, 12, SEATS, {top: 0, bottom: 0, left: side, right: side})

test('in the play a stamp has the prompt’s line; over a scene or a low coach there is none', () => {
  const stage = stageOf(844, 390)
  expect(stampRoom(stage)).toMatchObject({top: stage.prompt, left: stage.zone.x, order: 'line'})
  // The low coach is checked before gathered play, so it wins when both are set.
  expect(stampRoom(stage, {coachLow: true, gathered: true})).toBeNull()
  expect(stampRoom(makeSceneStage(390, 420, SEATS, SCENE_12))).toBeNull()
})

test.each([
  [640, 360, 47],
  [844, 390, 47],
  [1280, 800, 0],
])('in %i by %i a stamp of gathered play stays between the pieces and the sticks', (w, h, side) => {
  const stage = stageOf(w, h, side)
  // The room is null just for a scene or a low coach, and neither applies here. Gathered play also
  // sets the floor that is read below.
  const room = stampRoom(stage, {gathered: true, numbers: stage.numbers})!
  expect(room.top).toBeGreaterThan(stage.pits[1][0].y)
  expect(room.floor).toBeLessThan(bundleBox(stage).y)
  const {gloss, word} = stampFit(room, 1, 1)
  // Unscaled, the word takes 40 and two gloss lines take 2 * 13 * 1.3 = 33.8.
  expect(40 * word + 2 * 13 * 1.3 * gloss).toBeLessThanOrEqual(room.floor! - room.top)
  const told = stampTold(stage, room)
  // Without a wider room the stamp is as wide as the zone; a wider one stops at 640. The 0.01
  // absorbs rounding.
  expect(told.w).toBeGreaterThanOrEqual(stage.zone.w - 0.01)
  expect(told.w).toBeLessThanOrEqual(Math.max(640, stage.zone.w) + 0.01)
  expect(told.x + told.w / 2).toBeCloseTo(w / 2)
})

test('a tight floor takes from the gloss first, and from the word only then', () => {
  // Padding takes 6 of the floor. At 76, 70 remain, so the gloss shrinks to (70 - 40) / 33.8,
  // about 0.89. At 60, 54 remain: the gloss stops at 0.8 and the word gets (54 - 27.04) / 40,
  // about 0.67.
  const fitTo = (floor: number) => stampFit({top: 0, floor, left: 0, right: 0, order: 'word'}, 1, 1)
  expect(fitTo(200)).toEqual({gloss: 1, word: 1})
  expect(fitTo(76)).toMatchObject({word: 1})
  expect(fitTo(76).gloss).toBeLessThan(1)
  expect(fitTo(60).gloss).toBe(0.8)
  expect(fitTo(60).word).toBeLessThan(1)
})

test('a line over the board is clear of the pieces and of the pile', () => {
  const stage = stageOf(844, 390)
  const state = newSigGame({seed: 1})
  const free = {...state, pieces: state.pieces.map(piece => ({...piece, at: -1}))}
  const middled = overPlace(stage, free)
  expect(middled.left + middled.width / 2).toBeCloseTo(422)
  // With the home row full, it lies below it.
  const below = overPlace(stage, state, 24)
  const lowest = Math.max(...[...restSpots(stage, state).values()].map(({y}) => y))
  expect(below.top).toBeGreaterThan(lowest)
  // Two pieces at the left leave it room at their right.
  const some = {...free, pieces: free.pieces.map((p, i) => (i < 5 ? {...p, at: i} : p))}
  const beside = overPlace(stage, some)
  expect(beside.top).toBe(middled.top)
  expect(beside.left).toBeGreaterThan(stage.pits[0][4].x)

  const pile = pileBox(stage.piles![0], PILE_W, PILE_HALF)
  // The taken span is 4 wider than the pile on either side; a line of no height takes nothing.
  expect(pileTaken(stage, pile.y, 10)).toEqual([[pile.x - 4, pile.x + pile.w + 4]])
  expect(pileTaken(stage, pile.y + pile.h + 4, 10)).toEqual([])
  expect(pileTaken(stage, pile.y, 0)).toEqual([])
})

test('fours are not written during atyar', () => {
  const state = newSigGame({seed: 1})
  expect(sandNumbers(state, [4, 6])).toEqual([4, 6])
  expect(sandNumbers({...state, atyar: true}, [4, 6, 4])).toEqual([6])
})

test('the plate tells its stamp while no prompt is up', () => {
  expect(plateTell({prompting: false, stamp: 'sig', ready: false})).toBe('sig')
  expect(plateTell({prompting: false, ready: true})).toBeNull()
  expect(plateTell({prompting: false, ready: false})).toBeUndefined()
  // A prompt outranks both a stamp and readiness.
  expect(plateTell({prompting: true, stamp: 'sig', ready: true})).toBeUndefined()
})

/**
 * This base has no problems: 80 fits one line of 100. Each case below changes just the fields it
 * needs.
 */
const report: PromptReport = {text: 'Throw', floorW: 80, room: 100, lines: 1, drawn: null}

test.each([
  [{}, []],
  [{floorW: null}, ['the prompt «Throw» was not yet measured (its probe), so not its lines']],
  [
    {floorW: 120.04},
    ['the prompt «Throw» is cut: one line, 120.0 pt at the floor in a room of 100.0'],
  ],
  [
    {floorW: 201, lines: 2 as const, drawn: 1},
    [
      'the prompt «Throw» is cut: 201.0 pt at the floor, more than two lines of 100.0',
      'the prompt «Throw» is cut: given 2 lines, the phone drew 1',
    ],
  ],
])('a prompt with %j', (change, problems) => {
  expect(promptProblems({...report, ...change})).toEqual(problems)
})
