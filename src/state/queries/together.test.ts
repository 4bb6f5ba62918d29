import {focusManager, QueryObserver} from '@tanstack/react-query'
import {afterEach, expect, test, vi} from 'vitest'
import {MINUTE} from '@/base/time'
import {queryClient} from './client'
import {together, untilNext} from './together'

afterEach(() => {
  vi.useRealTimers()
  focusManager.setFocused(undefined)
})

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

test('no timer wakes the phone while the app is away, and the common moments go on after it', async () => {
  // Only these wake the phone again and again; what else runs in this worker has timers of its own.
  vi.useFakeTimers({toFake: ['Date', 'setInterval', 'clearInterval']})
  focusManager.setFocused(true)
  const ask = vi.fn(async () => 1)
  const forget = new QueryObserver(queryClient, {
    queryKey: ['together'],
    queryFn: ask,
    refetchInterval: together(1),
    gcTime: Number.POSITIVE_INFINITY,
  }).subscribe(() => {})
  await vi.advanceTimersByTimeAsync(2 * MINUTE)
  expect(ask).toHaveBeenCalledTimes(3)

  focusManager.setFocused(false)
  await vi.advanceTimersByTimeAsync(0)
  expect(vi.getTimerCount()).toBe(0)
  await vi.advanceTimersByTimeAsync(10 * MINUTE)
  expect(ask).toHaveBeenCalledTimes(3)

  focusManager.setFocused(true)
  await vi.advanceTimersByTimeAsync(MINUTE)
  expect(ask).toHaveBeenCalledTimes(4)
  forget()
})
