import {act, renderHook} from '@testing-library/react'
import {afterEach, expect, test, vi} from 'vitest'
import {backendNow} from '@/lib/api/mirvak/clock'
import {useFlashCountdown, useIsFlashSale} from './useFlashCountdown'

afterEach(() => void vi.useRealTimers())

test('the time left of a flash sale is drawn each second, and whether it goes on only as it ends', () => {
  vi.useFakeTimers()
  const endsAt = new Date(backendNow() + 10_000).toISOString()
  let drawn = 0
  const left = renderHook(() => useFlashCountdown(endsAt)).result
  const isOn = renderHook(() => {
    drawn++
    return useIsFlashSale(endsAt)
  }).result
  const wait = (seconds: number) => act(() => vi.advanceTimersByTime(seconds * 1000))
  const before = left.current.remaining
  const atFirst = drawn
  for (let second = 0; second < 5; second++) wait(1)
  expect([left.current.isActive, isOn.current]).toEqual([true, true])
  expect(left.current.remaining).not.toBe(before)
  // React may look once more before it knows that nothing changes.
  expect(drawn - atFirst).toBeLessThan(2)
  wait(6)
  expect([left.current, isOn.current]).toEqual([{remaining: '', isActive: false}, false])
})
