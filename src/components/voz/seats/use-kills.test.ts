/*
 * Checks that useKills counts a captured piece only once its delay in the plan has passed, and
 * that a new plan ends the wait for deaths of the one before. Fake timers let the test step to the
 * exact millisecond at which a count changes.
 */
import {act, renderHook} from '@testing-library/react'
import {afterEach, expect, test, vi} from 'vitest'
import {newSigGame} from '@/lib/voz/engine/engine'
import type {SigPlan} from '@/lib/voz/plan/types'
import {useKills} from './use-kills'

// The first test swaps the global timers for fake ones, so the real ones are put back even when an
// expectation fails.
afterEach(() => void vi.useRealTimers())

test('a pile grows as each piece falls, whoever plays on before that is shown', () => {
  vi.useFakeTimers()
  const game = newSigGame({seed: 1})
  // Marks the given pieces as taken by setting `at` to -1, the negative position the hook counts;
  // the other pieces stay as they are.
  const dead = (...ids: number[]) => ({
    ...game,
    pieces: game.pieces.map(piece => (ids.includes(piece.id) ? {...piece, at: -1} : piece)),
  })
  // Deaths are written as [piece, delay in ms], and the remaining plan fields are fixed filler
  // that the hook doesn't read.
  const plan = (seq: number, ...deaths: [piece: number, delay: number][]): SigPlan => ({
    seq,
    pieces: [],
    calls: [],
    news: [],
    marks: [],
    puffs: [],
    length: 2000,
    deaths: deaths.map(([piece, delay]) => ({piece, delay})),
  })
  // Four pieces are already off the board, but 14 and 15 are still to fall by this plan, so only 0
  // and 13 count at first: [1, 1]. The deaths are listed out of time order, since 15 falls at 400
  // and 14 at 900.
  const first = {state: dead(0, 13, 14, 15), plan: plan(1, [14, 900], [15, 400])}
  const {result, rerender} = renderHook(({state, plan}) => useKills(state, plan), {
    initialProps: first,
  })
  const after = (ms: number) => {
    act(() => void vi.advanceTimersByTime(ms))
    return result.current
  }
  expect(after(0)).toEqual([1, 1])
  expect(after(400)).toEqual([2, 1])
  // This comes at 400 ms, before 14 was due to fall at 900. The new plan lists only piece 1, so 14
  // counts at once and the first number goes from 2 to 3, while piece 1 waits its own 300 ms.
  rerender({state: dead(0, 1, 13, 14, 15), plan: plan(2, [1, 300])})
  expect(after(299)).toEqual([3, 1])
  expect(after(1)).toEqual([3, 2])
})
