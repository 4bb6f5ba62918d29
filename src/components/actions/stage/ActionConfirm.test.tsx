import {i18n} from '@lingui/core'
import {I18nProvider} from '@lingui/react'
import {act, fireEvent, render, screen} from '@testing-library/react'
import {afterEach, expect, test, vi} from 'vitest'
import {preview} from '@/platform/preview'
import {ActionConfirm} from './ActionConfirm'

i18n.loadAndActivate({locale: 'en', messages: {}})
afterEach(() => {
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
  act(() => vi.advanceTimersByTime(5000))
  expect(order).toHaveBeenCalledOnce()
  // Nothing counts any more.
  act(() => preview.appState.set('background'))
  expect(order).toHaveBeenCalledOnce()
})
