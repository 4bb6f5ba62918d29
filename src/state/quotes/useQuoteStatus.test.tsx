import {afterAll, afterEach, test} from 'vitest'
import type {MyQuote} from '@/lib/quotes/quotes'
import {startSandbox} from '../../../sandbox/server'

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

const {closeApp, openApp, useBackend} = await import('@/state/queries/testing')
const {useBuyerQuoteStatus} = await import('./useQuoteStatus')

const {amina} = sandbox.accounts
const {bookings} = sandbox.diary
const [first] = [...bookings.values()].filter(one => one.customer_did === amina.did)
const request = {status: 'accepted', bookingId: first!.id} as MyQuote

afterEach(closeApp)
afterAll(() => sandbox.close())

test.each([
  ['stands', 'confirmed', undefined, 'Booked'],
  ['was cancelled', 'cancelled_seller', undefined, 'Cancelled'],
  ['was moved', 'rescheduled', 'confirmed', 'Booked'],
  ['was moved, and cancelled then', 'rescheduled', 'cancelled_customer', 'Cancelled'],
])('the price of a visit that %s', async (_, status, later, words) => {
  Object.assign(first!, {status})
  if (later) {
    const moved = {...first!, id: 'moved', reschedule_root_id: first!.id, status: later}
    bookings.set('moved', moved as typeof first & object)
  }
  const app = await openApp(amina, () => {
    useBackend()
    return useBuyerQuoteStatus(request)
  })
  const isAsked = () => sandbox.requests.some(({path}) => path.includes('/bookings'))
  await app.find(({label}) => isAsked() && label === words)
  sandbox.requests.length = 0
})
