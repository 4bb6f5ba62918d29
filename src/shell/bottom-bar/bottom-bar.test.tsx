/*
 * Checks the timing of the refresh mark, the weight and opacity sums behind the bar's look, and
 * what Badge draws when it has both a count and news.
 */
import {act, cleanup, render, renderHook} from '@testing-library/react'
import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import {watchWeight} from '@/state/home/home-rooms/watch-look'
import {emitHomeFeedRefreshDone, emitHomeFeedRefreshing} from '@/state/shell/navigation/events'
import {Badge} from './Badge'
import {barOpacity, takesTouches} from './look'
import {useHomeRefreshing} from './refresh-mark'

beforeEach(() => vi.useFakeTimers())
// Unmounting comes first, so that what the hook clears on its way out still meets the fake clock.
afterEach(() => {
  cleanup()
  vi.useRealTimers()
})

test('the refresh mark ends soon after the refresh, and never stays', () => {
  const {result} = renderHook(useHomeRefreshing)
  const after = (ms: number) => {
    act(() => void vi.advanceTimersByTime(ms))
    return result.current
  }
  act(emitHomeFeedRefreshing)
  expect([after(3000), result.current]).toEqual([true, true])
  // A second start begins the wait anew: the mark stays 3999 ms more and ends at 4000, though 3000
  // ms had passed before.
  act(emitHomeFeedRefreshing)
  expect([after(3999), after(1)]).toEqual([true, false])

  act(emitHomeFeedRefreshing)
  act(emitHomeFeedRefreshDone)
  expect([after(299), after(1)]).toEqual([true, false])

  // An end followed at once by a new start must not take the new mark down 300 ms later.
  act(emitHomeFeedRefreshDone)
  act(emitHomeFeedRefreshing)
  expect(after(1000)).toBe(true)
})

test('the bar takes the Watch page’s look as it comes near, and goes beyond the last page', () => {
  expect([1, 1.5, 2, 2.5, 4].map(at => watchWeight(at, 2))).toEqual([0, 0.5, 1, 0.5, 0])
  expect(barOpacity(2, 2)).toBe(1)
  // 1 - (2.95 - 2) is not exactly 0.05 in floating point.
  expect(barOpacity(2.95, 2)).toBeCloseTo(0.05)
  expect([0.05, 0.5].map(takesTouches)).toEqual([false, true])
})

test('a count wins over the dot', () => {
  const badge = {count: 3, numUnread: '3', hasNew: true}
  const {rerender} = render(<Badge badge={badge} />)
  const shown = () => [
    document.body.textContent,
    document.body.firstElementChild?.childElementCount,
  ]
  expect(shown()).toEqual(['3', 1])
  rerender(<Badge badge={{...badge, numUnread: ''}} />)
  expect(shown()).toEqual(['', 1])
})
