import {cleanup} from '@testing-library/react'
import {afterAll, expect, test, vi} from 'vitest'
import {startSandbox} from '../../../sandbox/server'

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

const showNotice = vi.hoisted(() => vi.fn(async (_: {body: string}) => null))
vi.mock('@/state/shell/notices', () => ({showNotice}))
vi.mock('@react-navigation/native', async load => ({
  ...(await load<object>()),
  useNavigation: () => ({isFocused: () => true}),
}))

const {closeApp, openApp, useBackend} = await import('@/state/queries/testing')
const {readServiceArchetype} = await import('@/lib/bookings/api/archetype')
const {getService} = await import('@/lib/bookings/api/services/services')
const {EMPTY_DRAFT} = await import('@/lib/bookings/booking-draft')
const {localDateKey, shiftKey} = await import('@/lib/days')
const Toast = await import('@/state/shell/toasts')
const {useBooking} = await import('./useBooking')

afterAll(() => {
  closeApp()
  return sandbox.close()
})

test('a booking that is left while its nights are being kept is not made, and its buyer hears so', async () => {
  const service = await getService('olive-room')
  const from = shiftKey(localDateKey(new Date()), 3)
  const contact = {name: 'Samir', email: 'samir@mirvak.test'}
  const draft = {...EMPTY_DRAFT, ...contact, from, to: shiftKey(from, 2)}
  const app = await openApp(sandbox.accounts.samir, () => {
    useBackend()
    return useBooking({
      service,
      timeZone: 'Africa/Casablanca',
      archetype: readServiceArchetype(service),
      draft,
      change() {},
      onBooked() {},
    })
  })
  const since = sandbox.requests.length
  const held = sandbox.faults.hold('*/commerce/holds', {method: 'POST'})
  app.now.onConfirmStay(() => false)
  await held.arrived
  cleanup()
  held.letGo()
  const words = 'You left before it was booked. Nothing has been booked.'
  await vi.waitFor(() => expect(showNotice.mock.calls.map(([{body}]) => body)).toEqual([words]))
  const sent = () =>
    sandbox.requests.slice(since).flatMap(({method, path}) => {
      const name = path.split('/')[4]
      return method !== 'GET' && path.startsWith('/api/v1/commerce/') ? `${method} ${name}` : []
    })
  await vi.waitFor(() => expect(sent()).toEqual(['POST holds', 'DELETE holds']))
})

test('where the seller doesn’t come nothing is held, and the time stays chosen', async () => {
  const service = await getService('plumber')
  const startsAt = '2031-06-02T10:00:00.000Z'
  const marrakech = {latitude: 31.63, longitude: -7.99}
  const contact = {name: 'Samir', email: 'samir@mirvak.test'}
  const draft = {...EMPTY_DRAFT, ...contact, slot: startsAt, address: 'Derb 4', at: marrakech}
  const change = vi.fn()
  const app = await openApp(sandbox.accounts.samir, () => {
    useBackend()
    return useBooking({
      service,
      timeZone: 'Africa/Casablanca',
      archetype: readServiceArchetype(service),
      draft,
      change,
      onBooked() {},
    })
  })
  const show = vi.spyOn(Toast, 'show')
  app.now.onConfirmBooking([{startsAt, endsAt: '2031-06-02T11:00:00.000Z'}], [])
  await vi.waitFor(() => expect(show).toHaveBeenCalled())
  expect(show.mock.calls[0]).toContain('The seller doesn’t come that far.')
  expect(change).not.toHaveBeenCalled()
})
