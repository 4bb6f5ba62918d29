/*
 * Checks when a visit keeps its id, across restarts and absences, with a fake clock that also
 * moves `Date.now`.
 */
import {act, renderHook} from '@testing-library/react'
import {afterEach, beforeEach, expect, test, vi} from 'vitest'

beforeEach(() => {
  vi.useFakeTimers()
  localStorage.clear()
})
afterEach(() => {
  vi.useRealTimers()
})

/** The module as it loads at a start of the app. */
async function start() {
  vi.resetModules()
  // Imported after the reset, so that it is the same instance `session-id` listens to.
  const {preview} = await import('@/platform/preview')
  return {...(await import('./session-id')), preview}
}
const minutes = (count: number) => vi.advanceTimersByTime(count * 60_000)

test('a visit outlives a restart within five minutes', async () => {
  const first = (await start()).getInitialSessionId()
  minutes(4)
  expect((await start()).getInitialSessionId()).toBe(first)
  // The second start renewed the time stamp, so exactly five minutes have passed, and the limit
  // itself counts as expired.
  minutes(5)
  expect((await start()).getInitialSessionId()).not.toBe(first)
})

test('coming back after five minutes begins a new visit', async () => {
  const {preview, useSessionId, getSessionId} = await start()
  const view = renderHook(() => useSessionId())
  const first = view.result.current
  const away = (count: number) =>
    act(() => {
      // Leaving stamps the time as well, so each absence is measured from here and the earlier
      // four minutes do not add up.
      preview.appState.set('background')
      minutes(count)
      preview.appState.set('active')
    })
  away(4)
  expect(view.result.current).toBe(first)
  away(5)
  expect(view.result.current).not.toBe(first)
  expect(getSessionId()).toBe(view.result.current)
})
