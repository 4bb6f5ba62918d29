import {act, renderHook} from '@testing-library/react'
import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import {useDelayedLoading, useInTime, useThrottledValue} from './slow-values'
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

test('what is known too late changes a page only while nobody sees it', () => {
  const first = {isKnown: false, isSeen: true}
  const open = () =>
    renderHook(({isKnown, isSeen}) => useInTime(isKnown, 500, isSeen), {initialProps: first})
  const [soon, late] = [open(), open()]
  pass(499)
  soon.rerender({isKnown: true, isSeen: true})
  expect([soon.result.current, late.result.current]).toEqual([true, undefined])
  pass(1)
  late.rerender({isKnown: true, isSeen: true})
  soon.rerender({isKnown: false, isSeen: true})
  expect([soon.result.current, late.result.current]).toEqual([true, false])
  late.rerender({isKnown: true, isSeen: false})
  expect(late.result.current).toBe(true)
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
