import {afterAll, afterEach, expect, test, vi} from 'vitest'
import {startSandbox} from '../../../sandbox/server'

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

const showNotice = vi.hoisted(() => vi.fn(async () => 'ok'))
vi.mock('@/components/NoticeSheet', () => ({showNotice}))

const {closeApp, openApp, useBackend} = await import('@/state/queries/testing')
const {useMyBookingsQuery} = await import('@/state/queries/bookings/buyer')
const {queryAvailability} = await import('@/lib/api/mirvak/bookings/availability')
const {createHold} = await import('@/lib/api/mirvak/bookings/holds')
const {useBookingPaymentSheet} = await import('./card-payment')

afterEach(() => {
  closeApp()
  showNotice.mockClear()
})
afterAll(() => sandbox.close())

async function hold(serviceId: string) {
  for (let days = 2; ; days++) {
    const date = new Date(Date.now() + days * 24 * 3600_000).toISOString().slice(0, 10)
    const [slot] = await queryAvailability({serviceId, date})
    if (slot) return createHold({serviceId, startsAt: slot.startsAt, endsAt: slot.endsAt})
  }
}

test('what is paid on arrival is booked at once; what needs a card says so, and books nothing', async () => {
  const onSuccess = vi.fn()
  const app = await openApp(sandbox.accounts.mehdi, () => {
    useBackend()
    return {sheet: useBookingPaymentSheet({onSuccess}), bookings: useMyBookingsQuery().data}
  })
  await app.find(({bookings}) => bookings)
  const buy = async (serviceId: string) => {
    const {id: holdId, startsAt, endsAt} = await hold(serviceId)
    return app.now.sheet.checkoutBooking({
      ...{holdId, serviceId, startsAt, endsAt},
      serviceName: '',
    })
  }
  const {success, booking} = await buy('surf-lesson')
  expect([success, booking?.status]).toEqual([true, 'confirmed'])
  expect(onSuccess).toHaveBeenCalledWith(booking)
  await app.find(({bookings}) => bookings?.some(({id}) => id === booking?.id))
  expect(showNotice).not.toHaveBeenCalled()

  const refused = await buy('pastry-class')
  expect(refused).toEqual({success: false, error: expect.stringContaining('card')})
  expect(showNotice).toHaveBeenCalledWith(expect.objectContaining({body: refused.error}))
  expect(onSuccess).toHaveBeenCalledTimes(1)
})
