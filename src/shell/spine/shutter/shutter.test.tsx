/*
 * Drives the shutter's host by writing to the camera seat under fake timers, then reads whether
 * the shutter is drawn and whether the bar counts as elsewhere.
 */
import {i18n} from '@lingui/core'
import {I18nProvider} from '@lingui/react'
import {act, cleanup, fireEvent, render, renderHook, screen} from '@testing-library/react'
import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import {useBarElsewhere} from '@/state/shell/spine/bar-rest'
import {setCameraSeat} from '@/state/shell/spine/camera-seat'
import {GOING_HOME_MS} from './SpineShutter'
import {SpineShutterHost} from './SpineShutterHost'

i18n.loadAndActivate({locale: 'en', messages: {}})
const shutter = {x: 150, y: 600, size: 80}
const Host = () => (
  <I18nProvider i18n={i18n}>
    <SpineShutterHost />
  </I18nProvider>
)

beforeEach(() => void vi.useFakeTimers())
// The host unmounts while the timers are still fake, so its clean-up clears the timeout on the
// same clock that set it.
afterEach(() => {
  cleanup()
  setCameraSeat(null)
  vi.useRealTimers()
})
const set = (seat: Parameters<typeof setCameraSeat>[0]) => act(() => setCameraSeat(seat))
const pass = (ms: number) => act(() => vi.advanceTimersByTimeAsync(ms))
const isElsewhere = () => renderHook(useBarElsewhere).result.current
const isDrawn = () => screen.queryByTestId('spineShutter') !== null

test('the bar is back once the shutter is home, whatever the camera tells meanwhile', async () => {
  render(<Host />)
  set({shutter})
  expect([isDrawn(), isElsewhere()]).toEqual([true, true])
  set(null)
  await pass(GOING_HOME_MS - 50)
  expect([isDrawn(), isElsewhere()]).toEqual([true, true])
  // This change brings no shutter, and the host has already let go of its last seat, so the flight
  // is not started anew: 270 and 50 ms still make up GOING_HOME_MS.
  set({busy: true})
  set(null)
  await pass(50)
  expect([isDrawn(), isElsewhere()]).toEqual([false, false])
})

test('a camera that opens again keeps the shutter, and one that goes for good leaves the bar', async () => {
  const {unmount} = render(<Host />)
  set({shutter})
  set(null)
  await pass(100)
  // Comes 100 ms into the flight. Were the pending timer not cleared, it would bring the bar back
  // while the camera is open.
  set({shutter})
  await pass(1000)
  expect([isDrawn(), isElsewhere()]).toEqual([true, true])
  unmount()
  expect(isElsewhere()).toBe(false)
})

test('a tap takes a picture, by the callback that stands then', async () => {
  render(<Host />)
  const shoot = vi.fn()
  set({shutter})
  // Stands outside act, so the press must ask cameraSeat() for this callback instead of relying on
  // a redraw.
  setCameraSeat({shoot})
  fireEvent.click(screen.getByTestId('spineShutter'))
  expect(shoot).toHaveBeenCalledOnce()
})
