import {act, renderHook} from '@testing-library/react'
import {expect, test, vi} from 'vitest'
import {resetAccountData} from './account-scope'
import {PLACED, useOnce} from './useOnce'

test('a page that is left and opened again is busy until the answer, and then free', async () => {
  const page = (of = 'booking a') => renderHook(() => useOnce({of}))
  let answer = (_?: unknown) => {}
  const send = vi.fn(() => new Promise(done => (answer = done)))
  const first = page()
  act(() => first.result.current.once(send))
  expect(first.result.current.isBusy).toBe(true)
  first.unmount()
  const again = page()
  const other = page('booking b')
  await act(async () => again.result.current.once(send))
  expect([again.result.current.isBusy, other.result.current.isBusy]).toEqual([true, false])
  expect(send).toHaveBeenCalledOnce()
  await act(async () => answer(PLACED))
  expect(again.result.current.isBusy).toBe(false)
  // Another account is not busy, and what ends later leaves its press alone.
  act(() => again.result.current.once(send))
  const late = answer
  act(() => void resetAccountData())
  const next = page()
  expect(next.result.current.isBusy).toBe(false)
  act(() => next.result.current.once(send))
  await act(async () => late())
  expect(next.result.current.isBusy).toBe(true)
})

test('what follows on a press is left out once its view has gone, and closes nothing else', async () => {
  const close = vi.fn()
  const press = async (answer: unknown, leaves = false) => {
    const sent = Promise.withResolvers<unknown>()
    const {result, unmount} = renderHook(() => useOnce())
    act(() => result.current.once(() => sent.promise, close))
    if (leaves) unmount()
    await act(async () => sent.resolve(answer))
  }
  await press(PLACED, true)
  await press('refused')
  expect(close).not.toHaveBeenCalled()
  await press(PLACED)
  expect(close).toHaveBeenCalledOnce()
})
