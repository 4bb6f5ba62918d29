/*
 * Checks the bar's moving parts without drawing the whole bar: the timing of the refresh mark, the
 * pure functions behind its look, and the badge of a Seat.
 */
import {act, cleanup, render, renderHook, screen} from '@testing-library/react'
import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import {watchWeight} from '@/state/shell/home-rooms/watch-look'
import {emitHomeFeedRefreshDone, emitHomeFeedRefreshing} from '@/state/shell/navigation/events'
import {barOpacity, takesTouches} from './look'
import {useHomeRefreshing} from './refresh-mark'
import {Seat} from './Seat'

// The refresh mark ends by timers, so the tests move the clock themselves.
beforeEach(() => vi.useFakeTimers())
afterEach(() => {
  cleanup()
  vi.useRealTimers()
})

test('the refresh mark ends soon after the refresh, and never stays', () => {
  const {result} = renderHook(useHomeRefreshing)
  // Moves the clock inside act, so that state set by a timer is rendered before the result is
  // read.
  const after = (ms: number) => {
    act(() => void vi.advanceTimersByTime(ms))
    return result.current
  }
  act(emitHomeFeedRefreshing)
  expect([after(3000), result.current]).toEqual([true, true])
  // A second start counts anew: the mark lasts 4000 ms from here, although 3000 have already
  // passed since the first.
  act(emitHomeFeedRefreshing)
  expect([after(3999), after(1)]).toEqual([true, false])

  act(emitHomeFeedRefreshing)
  act(emitHomeFeedRefreshDone)
  expect([after(299), after(1)]).toEqual([true, false])

  // A refresh that starts right after another ended must keep its mark: the 300 ms left over from
  // the earlier end may not clear it.
  act(emitHomeFeedRefreshDone)
  act(emitHomeFeedRefreshing)
  expect(after(1000)).toBe(true)
})

test('the bar takes the Watch page’s look as it comes near, and goes beyond the last page', () => {
  expect([1, 1.5, 2, 2.5, 4].map(at => watchWeight(at, 2))).toEqual([0, 0.5, 1, 0.5, 0])
  expect(barOpacity(2, 2)).toBe(1)
  expect(barOpacity(2.95, 2)).toBeCloseTo(0.05)
  expect([0.05, 0.5].map(takesTouches)).toEqual([false, true])
})

test('a count wins over the dot', () => {
  const badge = {count: 3, numUnread: '3', hasNew: true}
  const seat = (shown: typeof badge) => (
    <Seat testID="seat" label="Orders" selected badge={shown} onPress={() => {}}>
      {null}
    </Seat>
  )
  const {rerender} = render(seat(badge))
  expect(screen.getByTestId('seat').textContent).toBe('3')
  // One child means the count stands alone, though hasNew is set too. With numUnread empty, the
  // one child without text is the dot.
  expect(screen.getByTestId('seat').childElementCount).toBe(1)
  rerender(seat({...badge, numUnread: ''}))
  expect(screen.getByTestId('seat').textContent).toBe('')
  expect(screen.getByTestId('seat').childElementCount).toBe(1)
})
