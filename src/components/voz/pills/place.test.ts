/*
 * Checks where the two buttons stand, on stages built from a new game and makeStage instead of
 * numbers set by hand.
 */
import {expect, test} from 'vitest'
import {newSigGame} from '@/lib/voz/engine/engine'
import type {Team} from '@/lib/voz/engine/types'
import {makeStage} from '@/lib/voz/stage/stage'
import {atyarPillAt, redoufPillAt} from './place'

const insets = {top: 0, bottom: 0, left: 47, right: 47}
const stageOf = (near: number, rtl: boolean, w = 844) => {
  // `near` seats of team 0, then one of team 1: 4 gives [0, 0, 0, 0, 1].
  const teams = [...new Array<Team>(near).fill(0), 1 as Team]
  const {seats} = newSigGame({seats: teams.map(team => ({team, house: true}))})
  return makeStage(w, 390, 12, seats, insets, undefined, 'sand', rtl)
}

test('the pill stands at the end of the sand, and off the names of a bench', () => {
  const {zone, w} = stageOf(1, false)
  const alone = redoufPillAt(stageOf(1, false), false) as {right: number}
  expect(alone.right).toBeCloseTo(w - zone.x - zone.w + 6)
  expect(redoufPillAt(stageOf(1, true), true)).toMatchObject({left: zone.x + 6})
  const benched = redoufPillAt(stageOf(4, false), false) as {right: number}
  // Equal is allowed: where no names reach the pill, the edge of the sand still decides.
  expect(benched.right).toBeGreaterThanOrEqual(alone.right)
})

test('atyar is called below it, by its mark alone where there is little room', () => {
  const redouf = redoufPillAt(stageOf(1, false), false)
  const atyar = atyarPillAt(stageOf(1, false), false)
  expect(atyar.top).toBeGreaterThan(redouf.top + 30)
  expect(atyar.isWide).toBe(true)
  // 640 lies under the 740 from which the wide form is used, the default 844 above it.
  expect(atyarPillAt(stageOf(1, false, 640), false).isWide).toBe(false)
})
