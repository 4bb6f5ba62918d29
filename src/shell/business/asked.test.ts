/*
 * Checks that useAsked stores wishes in the order they were made and takes back a refused one.
 */
import {act, cleanup, renderHook} from '@testing-library/react'
import {afterEach, expect, test} from 'vitest'
import {useAsked} from './asked'

afterEach(cleanup)

test('of two quick wishes the last one is stored last, and a refused one goes back', async () => {
  const stored: string[] = []
  const save = (time: string, ms: number) => async () => {
    await new Promise(done => setTimeout(done, ms))
    if (time === '18:00') throw new Error('refused')
    stored.push(time)
  }
  const {result} = renderHook(() => useAsked({time: '15:00'}))
  const ask = (time: string, ms: number) => result.current.ask({time}, save(time, ms))
  // The first save takes 30 ms and the second none, so side by side "16:00" would be stored first.
  await act(() => Promise.all([ask('14:00', 30), ask('16:00', 0)]))
  expect(stored).toEqual(['14:00', '16:00'])
  expect(result.current.shown.time).toBe('16:00')
  await act(() => expect(ask('18:00', 0)).rejects.toThrow('refused'))
  // Back to the value the hook was given, which this test never updates, and not to the "16:00"
  // saved before.
  expect(result.current.shown.time).toBe('15:00')
})
