import {act, renderHook} from '@testing-library/react'
import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import {useDelayedLoading, useThrottledValue} from './slow-values'
import {useToggleMutationQueue} from './toggle-queue'

beforeEach(() => {
  vi.useFakeTimers()
})
afterEach(() => {
  vi.useRealTimers()
})
const pass = (ms: number) => act(() => vi.advanceTimersByTime(ms))

test('loading ends when its delay has passed', () => {
  const view = renderHook(({delay}) => useDelayedLoading(delay), {initialProps: {delay: 500}})
  pass(400)
  view.rerender({delay: 300})
  pass(299)
  expect(view.result.current).toBe(true)
  pass(1)
  expect(view.result.current).toBe(false)
})

test('a throttled value changes once per interval, to the latest', () => {
  const view = renderHook(({text}) => useThrottledValue(text, 500), {initialProps: {text: 'a'}})
  pass(100)
  for (const text of ['ab', 'abc']) view.rerender({text})
  expect(view.result.current).toBe('a')
  pass(400)
  expect(view.result.current).toBe('abc')
})

test('the queue stays the same and uses what the latest render gave', async () => {
  const run = vi.fn(async (state: string, isOn: boolean) => `${state}${isOn}`)
  const view = renderHook(
    ({initialState}) =>
      useToggleMutationQueue({initialState, runMutation: run, onSuccess: () => {}}),
    {initialProps: {initialState: 'old '}},
  )
  const first = view.result.current
  view.rerender({initialState: 'new '})
  expect(view.result.current).toBe(first)
  expect(await first(true)).toBe('new true')
})
