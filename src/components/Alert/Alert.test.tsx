import {i18n} from '@lingui/core'
import {I18nProvider} from '@lingui/react'
import {act, fireEvent, render, screen} from '@testing-library/react'
import {expect, test, vi} from 'vitest'
import {preview} from '@/platform/preview'
import {Alert, GlobalAlertHost} from './Alert'

test('an alert waits for a button, closes and runs its handler; the next one follows', () => {
  i18n.loadAndActivate({locale: 'en', messages: {}})
  render(
    <I18nProvider i18n={i18n}>
      <GlobalAlertHost />
    </I18nProvider>,
  )
  const onPress = vi.fn(() => screen.queryByText('Sure?'))
  act(() => {
    Alert.alert('Sure?', 'It is gone for good.', [
      {text: 'Keep', style: 'cancel'},
      {text: 'Delete', onPress},
    ])
    Alert.alert('Saved')
  })
  act(() => expect(preview.back()).toBe(true))
  fireEvent.click(screen.getByLabelText('Delete'))
  expect(onPress).toHaveBeenCalledOnce()
  expect(screen.queryByText('Sure?')).toBeNull()
  fireEvent.click(screen.getByLabelText('OK'))
  expect(screen.queryByRole('alertdialog')).toBeNull()
})
