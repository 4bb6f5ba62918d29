import {i18n} from '@lingui/core'
import {I18nProvider} from '@lingui/react'
import {cleanup, render, screen} from '@testing-library/react'
import {afterEach, expect, test, vi} from 'vitest'
import {CourierWorking} from './CourierWorking'

vi.mock('expo-image', () => ({Image: () => null}))

i18n.loadAndActivate({locale: 'en', messages: {}})
afterEach(cleanup)

const PICKUP = {label: 'Rue Souika', name: 'Dar Naji', phone: '+212537000001'}
const DROP = {label: 'Agdal', name: 'Lea', phone: '+212661000002'}

test.each([
  ['assigned', DROP, 'Call Dar Naji', false],
  ['picked_up', DROP, 'Call Lea', false],
  ['picked_up', {...DROP, phone: undefined}, 'Call Dar Naji', true],
  ['picked_up', {label: 'Agdal', phone: ' '}, 'Call Dar Naji', false],
])('a courier always has somebody to call: %s, %o', (status, drop, call, hasName) => {
  render(
    <I18nProvider i18n={i18n}>
      <CourierWorking delivery={{id: 'd', status, pickup: PICKUP, drop}} />
    </I18nProvider>,
  )
  expect(screen.getByTestId('courierCall').getAttribute('aria-label')).toBe(call)
  expect(screen.queryByText('Lea') !== null).toBe(hasName || call === 'Call Lea')
})
