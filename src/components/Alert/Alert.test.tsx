import {i18n} from '@lingui/core'
import {I18nProvider} from '@lingui/react'
import {act, cleanup, fireEvent, render, screen} from '@testing-library/react'
import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import {resetAccountData} from '@/base/account-scope'
import {preview} from '@/platform/preview'
import {askFirst} from '@/state/shell/ask-first'
import {Alert, GlobalAlertHost} from './Alert'

beforeEach(() => {
  i18n.loadAndActivate({locale: 'en', messages: {}})
  render(
    <I18nProvider i18n={i18n}>
      <GlobalAlertHost />
    </I18nProvider>,
  )
})
afterEach(cleanup)

test('an alert waits for a button, closes and runs its handler; the next one follows', () => {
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

test.each([
  ['somebody else, who was not asked', {left: 'did:plc:a', entered: 'did:plc:b'}, false],
  ['a guest who has signed in meanwhile', {entered: 'did:plc:a'}, true],
])('a yes of %s', async (_, change, isYes) => {
  let answer: Promise<boolean> | undefined
  act(() => {
    answer = askFirst({title: 'Cash out all?', no: 'Cancel', yes: 'Cash out'})
  })
  act(() => void resetAccountData(change))
  fireEvent.click(screen.getByLabelText('Cash out'))
  expect(await answer).toBe(isYes)
})
