// The phone's engine knows less of languages than a browser's.
import '@/platform/engine'
import {i18n} from '@lingui/core'
import {I18nProvider} from '@lingui/react'
import {render, screen} from '@testing-library/react'
import {expect, test, vi} from 'vitest'
import type {DriveDesk} from '@/state/rides/drive/desk'
import type {DriveState} from '@/state/rides/drive/next'
import {Looking} from './Looking'

test('who has signed up to drive reads what is missing', () => {
  i18n.loadAndActivate({locale: 'en', messages: {}})
  const fixAnswers = vi.fn()
  const desk = {fixAnswers} as unknown as DriveDesk
  const drive = {gaps: ['name', 'plate', 'licence']} as unknown as DriveState
  render(
    <I18nProvider i18n={i18n}>
      <Looking desk={desk} drive={drive} />
    </I18nProvider>,
  )
  expect(screen.getByText('Name, Number plate, Licence')).toBeTruthy()
  screen.getByText('Add it').click()
  expect(fixAnswers).toHaveBeenCalledOnce()
})
