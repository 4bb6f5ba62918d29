/*
 * Renders `PassiveAnalytics` under a fake clock, moves the app between states and reads the events
 * left in the shared `metrics` queue.
 */
import {act, render} from '@testing-library/react'
import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import {preview} from '@/platform/preview'
import type {SessionAccount} from '@/state/persisted'
import {currentAccount} from '@/state/session/current-account'
import {metrics} from './metrics'
import {readScreen} from './navigation'
import {PassiveAnalytics} from './passive'

beforeEach(() => {
  vi.useFakeTimers()
  // Going to the background makes the client flush, which would empty the queue before the test
  // reads it.
  vi.spyOn(metrics, 'flush').mockReturnValue()
})
afterEach(() => {
  vi.useRealTimers()
})

test('how long the app stayed in front is recorded with who, where and which device', () => {
  readScreen.fill(() => 'Home')
  currentAccount.set({did: 'did:plc:amina', service: 'http://localhost:8291/'} as SessionAccount)
  render(<PassiveAnalytics />)
  // Each number is the time that passes before the state is set. The start is not moved by
  // leaving, so 90.4 seconds give 90, and 10 more give 100.4, recorded as 100.
  for (const [state, seconds] of [
    ['background', 90.4],
    ['inactive', 10],
    ['active', 30],
  ] as const) {
    act(() => {
      vi.advanceTimersByTime(seconds * 1000)
      preview.appState.set(state)
    })
  }
  expect(metrics.queue.map(({event, payload}) => [event, payload])).toEqual([
    ['state:background', {secondsActive: 90}],
    ['state:background', {secondsActive: 100}],
    ['state:foreground', {}],
  ])
  expect(metrics.queue[0].metadata).toMatchObject({
    base: {platform: 'android', deviceId: expect.stringMatching(/^[\da-f-]{36}$/)},
    session: {did: 'did:plc:amina', isZudiPds: true},
    currentScreen: 'Home',
  })
})
