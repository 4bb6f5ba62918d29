import {act, cleanup, renderHook} from '@testing-library/react'
import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import {useLatePress} from './late'

beforeEach(() => vi.useFakeTimers())
afterEach(() => {
  cleanup()
  vi.useRealTimers()
})

test('only a press that began late enough counts', () => {
  const answer = vi.fn()
  const {result} = renderHook(() => useLatePress(400, answer))
  const pass = (ms: number) => act(() => vi.advanceTimersByTime(ms))
  pass(380)
  result.current.onPressIn()
  pass(80)
  // The finger was down before the button could be pressed.
  result.current.onPress()
  expect(answer).not.toHaveBeenCalled()
  result.current.onPressIn()
  pass(80)
  result.current.onPress()
  expect(answer).toHaveBeenCalledOnce()
})
