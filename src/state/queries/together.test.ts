import {expect, test} from 'vitest'
import {untilNext} from './together'

test('what is asked apart meets in the next common moment', () => {
  const cases = [
    [0, 60_000],
    [12_345, 47_655],
    [59_900, 100],
    // Its timer was a little early.
    [59_998, 60_002],
    [120_300, 59_700],
    // The phone's clock was set back.
    [-1000, 1000],
  ]
  for (const [since, left] of cases) expect(untilNext(60_000, since)).toBe(left)
})
