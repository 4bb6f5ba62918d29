import {afterAll, expect, test, vi} from 'vitest'
import type {ServiceArchetype} from '@/lib/bookings/api/archetype'
import type {Service} from '@/lib/bookings/api/services/record'
import {startSandbox} from '../../../sandbox/server'

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings
vi.mock('@/state/shell/toasts', () => ({showError: () => {}}))

const {closeApp, openApp, useBackend} = await import('@/state/queries/testing')
const {askedFor} = await import('@/lib/quotes/offer')
const {EMPTY_DRAFT} = await import('@/lib/bookings/booking-draft')
const {useQuoteAsk} = await import('./useQuoteAsk')

afterAll(() => {
  closeApp()
  return sandbox.close()
})

test('who picks a day and no time has asked for that day, and for no hour', async () => {
  const day = '2099-12-28'
  const app = await openApp(sandbox.accounts.amina, () => {
    useBackend()
    return useQuoteAsk({
      service: {id: 'murals'} as Service,
      timeZone: 'UTC',
      archetype: {capacity: 1, bookingUnit: 'slot', intake: [] as string[]} as ServiceArchetype,
      draft: {...EMPTY_DRAFT, day, description: 'A wall', name: 'Amina', email: 'a@mirvak.test'},
      setPhotos() {},
    })
  })
  app.now.onRequestQuote()
  expect(askedFor(await app.find(({request}) => request))).toEqual({day})
})
