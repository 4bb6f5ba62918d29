/*
 * Follows a confirmation that has been tapped but whose two seconds are not over, when the app
 * goes to the background or the bar is unmounted. Fake timers stand in for the count, and
 * `preview.appState` plays the phone.
 */
import {i18n} from '@lingui/core'
import {I18nProvider} from '@lingui/react'
import {act, cleanup, fireEvent, render, screen} from '@testing-library/react'
import {afterEach, expect, test, vi} from 'vitest'
import * as Toast from '@/components/Toast'
import {preview} from '@/platform/preview'
import {ActionConfirm} from './ActionConfirm'

i18n.loadAndActivate({locale: 'en', messages: {}})
// The app state is shared by the tests, so it has to be 'active' again before the next one.
afterEach(() => {
  cleanup()
  vi.useRealTimers()
  preview.appState.set('active')
})

test('who leaves the app in the two seconds has ordered, once', () => {
  vi.useFakeTimers()
  const order = vi.fn()
  render(
    <I18nProvider i18n={i18n}>
      <ActionConfirm label="Order" onConfirm={order} />
    </I18nProvider>,
  )
  fireEvent.click(screen.getByTestId('actionConfirm'))
  expect(order).not.toHaveBeenCalled()
  act(() => preview.appState.set('background'))
  expect(order).toHaveBeenCalledOnce()
  act(() => preview.appState.set('active'))
  // Leaving has cleared the timer, so running well past the 2000 ms must not order again.
  act(() => vi.advanceTimersByTime(5000))
  expect(order).toHaveBeenCalledOnce()
  // Nothing counts any more.
  act(() => preview.appState.set('background'))
  expect(order).toHaveBeenCalledOnce()
})

test('who leaves within the two seconds is told, also while another place has a bar', () => {
  vi.useFakeTimers()
  const show = vi.spyOn(Toast, 'show')
  const draw = (isOpen: boolean, key = 'a') => (
    <I18nProvider i18n={i18n}>
      {isOpen && <ActionConfirm key={key} label="Ask" onConfirm={vi.fn()} />}
      <ActionConfirm place="dishes" testID="dish" label="Order" onConfirm={vi.fn()} />
    </I18nProvider>
  )
  const {rerender} = render(draw(true))
  fireEvent.click(screen.getByTestId('actionConfirm'))
  // A new key unmounts the first bar and mounts another in the same place. The message waits for a
  // timeout of its own, and by then the place is counted as taken again.
  rerender(draw(true, 'b'))
  act(() => vi.advanceTimersByTime(10))
  expect(show, 'another bar has taken its place').not.toHaveBeenCalled()
  fireEvent.click(screen.getByTestId('actionConfirm'))
  // Now only the bar of 'dishes' is left, which is counted apart and must not hold the message
  // back.
  rerender(draw(false))
  act(() => vi.advanceTimersByTime(10))
  expect(show).toHaveBeenCalledWith('Nothing has been ordered yet.', {type: 'info'})
})
