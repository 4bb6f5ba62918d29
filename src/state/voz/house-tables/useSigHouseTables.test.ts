/*
 * Drives the hook with a hand-set clock across the end of one window: the tables must stay the
 * same while it lasts and differ once it is over.
 */
import {act, cleanup, renderHook} from '@testing-library/react'
import {afterEach, expect, test, vi} from 'vitest'
import {HOUSE_WINDOW_MS} from '@/lib/voz/house-tables/measures'
import {useSigHouseTables} from './useSigHouseTables'

vi.mock('@/lib/voz/house-tables/games', () => ({warmHouseTables: () => () => {}}))

afterEach(() => {
  cleanup()
  vi.restoreAllMocks()
  vi.useRealTimers()
})

test('the next tables come, also after a timer that fired too early', () => {
  vi.useFakeTimers({toFake: ['setTimeout', 'clearTimeout']})
  const clock = vi.spyOn(Date, 'now')
  const ends = 1000 * HOUSE_WINDOW_MS
  const passUntil = (time: number) => {
    clock.mockReturnValue(time)
    act(() => void vi.runOnlyPendingTimers())
  }
  clock.mockReturnValue(ends - 5000)
  const {result} = renderHook(() => useSigHouseTables(3))
  const ids = () => result.current.map(({id}) => id)
  const old = ids()
  // This timer runs 5 ms before the end, so the hook finds the same window and has to arm another
  // timer, or the next call would find none pending.
  passUntil(ends - 5)
  expect(ids()).toEqual(old)
  passUntil(ends + 1)
  expect(ids()).not.toEqual(old)
})
