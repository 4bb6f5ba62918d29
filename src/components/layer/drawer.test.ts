import {expect, test} from 'vitest'
import {settlesOpen} from './drawer'

test('a swipe goes on the way it was flicked, else to the nearer end', () => {
  const cases: [at: number, velocity: number, open: boolean][] = [
    [0.4, 0, false],
    [0.6, 0, true],
    [0.5, 500, false],
    [0.05, 501, true],
    [0.95, -501, false],
  ]
  for (const [at, velocity, open] of cases) expect(settlesOpen(at, velocity)).toBe(open)
})
