/*
 * Renders CourierWorking in four situations and checks whom the call row names and how often the
 * buyer's name appears. The catalogue is empty, so the English source texts are what is compared.
 */
import {i18n} from '@lingui/core'
import {I18nProvider} from '@lingui/react'
import {cleanup, render, screen} from '@testing-library/react'
import {afterEach, expect, test, vi} from 'vitest'
import {CourierWorking} from './CourierWorking'

// Vitest lifts this above the imports, so it is in force before CourierWorking loads.
vi.mock('expo-image', () => ({Image: () => null}))

i18n.loadAndActivate({locale: 'en', messages: {}})
afterEach(cleanup)

const PICKUP = {label: 'Rue Souika', name: 'Dar Naji', phone: '+212537000001'}
const DROP = {label: 'Agdal', name: 'Lea', phone: '+212661000002'}

test.each([
  ['assigned', DROP, 'Call Dar Naji'],
  ['picked_up', DROP, 'Call Lea'],
  ['picked_up', {...DROP, phone: undefined}, 'Call Dar Naji'],
  ['picked_up', {label: 'Agdal', phone: ' '}, 'Call Dar Naji'],
])('a courier has somebody to call, and knows whose meal it is: %s, %o', (status, drop, call) => {
  render(
    <I18nProvider i18n={i18n}>
      <CourierWorking delivery={{id: 'd', status, pickup: PICKUP, drop}} />
    </I18nProvider>,
  )
  expect(screen.getByTestId('courierCall').getAttribute('aria-label')).toBe(call)
  // The name is expected once wherever there is one: as its own line while the kitchen is called,
  // in the call row otherwise.
  expect(screen.queryAllByText('Lea')).toHaveLength('name' in drop ? 1 : 0)
})
