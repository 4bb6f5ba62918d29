import {beforeEach, expect, test} from 'vitest'
import {isCallFinished, markCallFinished, resetFinishedCalls} from './finished'

beforeEach(resetFinishedCalls)

test('a call that ended is remembered for ten minutes, in whatever case its id comes', () => {
  markCallFinished('Call-A', 0)
  expect(isCallFinished('call-a', 600_000)).toBe(true)
  expect(isCallFinished('CALL-A', 600_001)).toBe(false)
  markCallFinished('', 0)
  expect(isCallFinished('', 0)).toBe(false)
})

test('of more than fifty the oldest is forgotten, and one that is named again is the newest', () => {
  for (let at = 0; at < 50; at++) markCallFinished(`${at}`, 0)
  markCallFinished('0', 0)
  markCallFinished('50', 0)
  expect(['0', '1', '2', '50'].map(id => isCallFinished(id, 0))).toEqual([true, false, true, true])
})
