import {afterAll, expect, test} from 'vitest'
import {startSandbox} from '../server'
import {callsTo} from '../test-calls'

const sandbox = await startSandbox({port: 0})
afterAll(() => sandbox.close())
const {ask, backendToken, signIn, xrpc} = callsTo(sandbox)

async function phoneOf(name: string) {
  const token = await backendToken(name)
  const call = async (path: string, body?: object) =>
    (await ask(`/api/v1/${path}`, {token, body})).data
  const lastNews = async () => (await call('notifications/'))[0]
  return {call, lastNews}
}

test('each side hears what the other one does with a booking', async () => {
  const [guest, seller] = await Promise.all(['samir', 'karim'].map(phoneOf))
  const day = new Date(Date.now() + 5 * 24 * 3600_000).toISOString().slice(0, 10)
  const service = 'commerce/services/surf-lesson'
  const {slots} = await guest.call(`${service}/availability?date=${day}&tz=UTC`)
  const body = {service_id: 'surf-lesson', starts_at: slots[0].starts_at}
  const {id: bookingId} = await guest.call('commerce/bookings', body)
  expect(await seller.lastNews()).toMatchObject({type: 'booking.created', payload: {bookingId}})
  await seller.call(`commerce/bookings/${bookingId}/cancel`, {})
  expect(await guest.lastNews()).toMatchObject({type: 'booking.cancelled', payload: {bookingId}})
})

test('a buyer hears that a thing may come back', async () => {
  const seller = await phoneOf('amina')
  const {returns} = await seller.call('commerce/returns?status=pending')
  const [{id, orderId, buyerHandle}] = returns
  await seller.call(`commerce/returns/${id}/approve`, {})
  const buyer = await phoneOf(buyerHandle.split('.')[0])
  expect(await buyer.lastNews()).toMatchObject({
    type: 'order.return_approved',
    payload: {orderId},
  })
})

test('who is known to be a child sells nothing', async () => {
  const {accessJwt: token} = await signIn('hicham')
  const details = {$type: 'app.zudi.actor.defs#personalDetailsPref', birthDate: '2015-06-14'}
  await xrpc('app.zudi.actor.putPreferences', {token, body: {preferences: [details]}})
  const child = await backendToken('hicham')
  const body = {title: 'A bracelet', price: 30}
  for (const path of ['products', 'services']) {
    const reply = await ask(`/api/v1/commerce/${path}`, {token: child, body})
    expect(reply).toMatchObject({status: 403, error: {code: 'UNDER_18'}})
  }
})

test('the order behind a booking goes the way of the booking', async () => {
  const seller = await phoneOf('amina')
  const {order_id: id} = sandbox.diary.bookings.get('booking-wheel')!
  const statusOf = async () => (await seller.call(`commerce/orders/${id}`)).status
  expect(await statusOf()).toBe('pending')
  await seller.call('commerce/bookings/booking-wheel/confirm', {})
  expect(await statusOf()).toBe('confirmed')
  await seller.call('commerce/bookings/booking-wheel/cancel', {})
  expect(await statusOf()).toBe('cancelled')
})

test('who waits for an account that is deleted hears of it, and has the money back', async () => {
  const buyer = await phoneOf('amina')
  const seller = sandbox.accounts.soukaina.did
  const booking = [...sandbox.diary.bookings.values()].find(
    one => one.seller_did === seller && one.status === 'confirmed',
  )!
  const paid = booking.deposit_captured_cents + booking.balance_captured_cents
  expect(paid).toBeGreaterThan(0)
  const token = await backendToken('soukaina')
  await ask('/api/v1/users/account', {token, method: 'DELETE'})
  expect(booking).toMatchObject({status: 'cancelled_seller', refunded_cents: paid})
  const bookingId = booking.id
  expect(await buyer.lastNews()).toMatchObject({type: 'booking.cancelled', payload: {bookingId}})
  expect(await buyer.call(`commerce/bookings/${bookingId}`)).toMatchObject({id: bookingId})

  const owner = await phoneOf('darnaji')
  await ask('/api/v1/users/account', {token: await backendToken('hafsa'), method: 'DELETE'})
  expect(await owner.lastNews()).toMatchObject({type: 'job.assigned'})
})

test('a shop that moves takes along what is done there, and nothing else', async () => {
  const token = await backendToken('amina')
  const {did} = sandbox.accounts.amina
  const notes = () =>
    [...sandbox.diary.services.values()]
      .filter(({seller_did}) => seller_did === did)
      .map(({location_note}) => location_note)
  const move = (address: string) =>
    ask('/api/v1/commerce/store', {token, method: 'PUT', body: {address}})
  const elsewhere = notes().filter(Boolean)
  expect(elsewhere).not.toEqual([])
  const [service, online] = [...sandbox.diary.services.values()].filter(
    one => one.seller_did === did,
  )
  Object.assign(online, {service_mode: 'remote', location_note: null})
  await move('Rue A 1')
  expect(notes()).toEqual(expect.arrayContaining(elsewhere))
  expect(online.location_note).toBe(null)
  service.location_note = 'Rue A 1'
  await move('Rue B 2')
  expect(service.location_note).toBe('Rue B 2')
  // Who booked it in the shop still comes there, and it can be done there again.
  service.service_mode = 'at_customer'
  await move('Rue C 3')
  expect(service.location_note).toBe('Rue C 3')
})
