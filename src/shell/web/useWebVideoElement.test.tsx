/*
 * Plays media events into the hook through a bare video element. Its play is a stub and the clock
 * is fake, so time passes only where the test moves it.
 */
import {act, renderHook} from '@testing-library/react'
import {expect, test, vi} from 'vitest'
import {useWebVideoElement} from './useWebVideoElement'

test('a film that stalls for long waits, and plays as soon as it can', async () => {
  vi.useFakeTimers()
  const video = document.createElement('video')
  video.play = vi.fn(async () => {})
  const ref = {current: video}
  const {result, unmount} = renderHook(() => useWebVideoElement(ref))
  const tell = (event: string) => act(async () => void video.dispatchEvent(new Event(event)))
  await tell('waiting')
  await act(() => vi.advanceTimersByTime(400))
  expect(result.current.buffering).toBe(false)
  // 400 ms stay under the 500 ms limit; 200 more make 600 and pass it.
  await act(() => vi.advanceTimersByTime(200))
  expect(result.current.buffering).toBe(true)

  act(() => result.current.setPlayWhenReady(true))
  await tell('canplay')
  expect(result.current).toMatchObject({buffering: false, canPlay: true})
  // The first canplay used up the wish to play, so this one must not start the film again.
  await tell('canplay')
  expect(video.play).toHaveBeenCalledOnce()
  unmount()
  vi.useRealTimers()
})
