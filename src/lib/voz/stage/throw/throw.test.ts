/*
 * Checks how thrown sticks come to rest, fly and are timed, and where the held bundle and the
 * waiting word stand, on stages of several window sizes. One helper builds a stage of 12 holes,
 * the other a roll whose first sticks are bare; both feed the same functions that a throw goes
 * through. Most expectations are geometric bounds, but the clock's moments are pinned to the
 * millisecond, so a change of timing has to change those numbers too.
 */
import {expect, test} from 'vitest'
import {makeStage} from '../stage'
import type {SigStage} from '../types'
import {waitingPlace} from './beside'
import {bundleBox, bundlePoses, heldReach} from './bundle'
import {throwClock} from './clock'
import {flightTop, throwCues} from './cues'
import {scatterPoses} from './scatter'

/**
 * `side` narrows the stage on both edges and `rail` on the left alone: 47 and 54 give insets of
 * 101 on the left and 47 on the right.
 */
const at = (w: number, h: number, side = 0, near = 1, rtl = false, rail = 0): SigStage => {
  const seats = [...Array(near).fill({team: 0}), {team: 1}]
  const insets = {top: 0, bottom: 0, left: side + rail, right: side}
  return makeStage(w, h, 12, seats, insets, undefined, 'sand', rtl)
}

const thrown = (bare: number, count = 8) => ({
  count,
  faces: Array.from({length: count}, (_, i) => i < bare),
  plain: bare,
})

test('over ten thousand throws each stick finds a place of its own', () => {
  const tight = [
    [640, 360],
    [780, 360],
    [844, 390],
    [1280, 800],
  ]
  // Four sizes, two notches, four seat counts and three layouts make 96 stages, so each one gets
  // 104 or 105 of the seeds.
  const stages = tight.flatMap(([w, h]) =>
    [0, 47].flatMap(side =>
      [1, 2, 3, 4].flatMap(near => [
        at(w, h, side, near),
        at(w, h, side, near, true),
        at(w, h, side, near, false, 54),
      ]),
    ),
  )
  for (let seed = 0; seed < 10_000; seed++) {
    const stage = stages[seed % stages.length]
    const {x, y, w, h} = stage.zone
    // The middle of the zone is where a stick goes that finds no place.
    const lost = scatterPoses(seed, stage).some(
      pose => pose.x === x + w / 2 && pose.y === y + h / 2,
    )
    // The seed is enough to repeat a failure, because it also picks the stage.
    if (lost) throw new Error(`A stick of throw ${seed} has no place`)
  }
})

test('no flight crosses the board, and no stick dips below the sand that it is thrown on', () => {
  for (const stage of [at(640, 360, 47, 4), at(844, 390), at(1280, 800)]) {
    for (let seed = 0; seed < 40; seed++) {
      for (const cue of throwCues(stage, thrown(4), seed, 1, 0)) {
        // Flights ask for at least 0.55, and safeArc may lower that; this bound keeps the lowered
        // ones from looking flat.
        expect(cue.arc).toBeGreaterThan(0.3)
        const {bundle: held, to, lift} = cue
        // flightTop reads only the y of the touch, so x may be anything; 0.88 has to agree with
        // touchOf.
        const touch = {x: 0, y: held.y + (to.y - held.y) * 0.88}
        const top = flightTop(stage, {...cue, held, touch}, lift)
        expect(top).toBeGreaterThanOrEqual(stage.throwTop)
      }
    }
  }
})

test('sticks that are not thrown stay in the hand, and bare ones are counted from the left', () => {
  const stage = at(844, 390)
  const cues = throwCues(stage, thrown(4, 6), 11, 1, 0)
  expect(cues.map(({shown}) => shown)).toEqual([...Array(6).fill(true), false, false])
  expect(cues.slice(6).map(({to}) => to)).toEqual(bundlePoses(stage).slice(6))
  const counted = cues.filter(({countAt}) => countAt !== null)
  expect(counted.map(({order}) => order)).toEqual([0, 1, 2, 3])
  // Cues come in stick order, so they are sorted by resting place before their times are compared
  // with the clock's.
  counted.sort((a, b) => a.to.x - b.to.x)
  const {countAt} = throwClock(thrown(4, 6))
  expect(counted.map(cue => cue.countAt)).toEqual([0, 1, 2, 3].map(countAt))
})

test.each([
  ['no bare stick: called when they lie still', thrown(0), 1410],
  ['five: counted one by one', thrown(5), 1880],
  ['six: counted faster', thrown(6), 1825],
])('the clock of a throw with %s', (_, roll, call) => {
  // Six bare sticks are called 55 ms before five, since they are counted at a quicker pace.
  expect(throwClock(roll)).toMatchObject({strike: 380, lastLand: 1110, settled: 1330, call})
})

test('with no stick flying everything happens at the strike', () => {
  expect(throwClock(thrown(0, 0))).toMatchObject({firstLand: 380, lastLand: 380})
})

test.each([0, 47])('the held bundle lies below the prompt and on the sand (notch %i)', side => {
  for (const [w, h] of [
    [640, 360],
    [844, 390],
    [1280, 800],
  ]) {
    const stage = at(w, h, side, 2)
    const box = bundleBox(stage)
    expect(box.y).toBeGreaterThan(stage.promptRoom!.y + stage.promptRoom!.h)
    // The hundredth of a point allows for rounding where the bundle just touches the lower edge.
    expect(box.y + box.h).toBeLessThanOrEqual(stage.zone.y + stage.zone.h + 0.01)
  }
  const flat = at(844, 200)
  const {down} = heldReach(flat, 0.24)
  expect(Math.max(...bundlePoses(flat).map(({y}) => y))).toBeLessThan(
    flat.zone.y + flat.zone.h + down,
  )
})

test('the waiting word stands past the chip and the names of the bench', () => {
  const stage = at(844, 390, 47, 4)
  const chip = {x: stage.zone.x, y: stage.prompt, w: 60, h: 24}
  const free = waitingPlace(stage, false, null)!
  const past = waitingPlace(stage, false, null, chip, 20)!
  expect(past.left).toBe(chip.x + chip.w + 6)
  expect(past.left).toBeGreaterThan(free.left!)
  // Nothing is left between the chip and what stands further in.
  expect(waitingPlace(stage, false, {left: chip.x + 100}, chip, 20)).toBeNull()
  // In the mirrored layout the distance from the right has to equal the one from the left here.
  const rtl = at(844, 390, 47, 4, true)
  expect(waitingPlace(rtl, true, null)?.right).toBeCloseTo(free.left!)
})
