import {act} from '@testing-library/react'
import {afterAll, afterEach, expect, test} from 'vitest'
import {DAY} from '@/base/time'
import {startSandbox} from '../../../sandbox/server'
import type {PaidHold} from './paid-holds'

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

const {closeApp, openApp, useBackend} = await import('@/state/queries/testing')
const {useMyBookingsQuery} = await import('@/state/bookings/queries/buyer')
const {createHold} = await import('@/lib/bookings/api/holds')
const {queryAvailability} = await import('@/lib/bookings/api/availability')
const {account} = await import('@/storage')
const {finishPaidHold, finishPaidHolds, keepPaidHold, noteAskedBack, paidHoldOf, usePaidHold} =
  await import('./paid-holds')

const {mehdi} = sandbox.accounts
const SERVICE = 'pastry-class'

afterEach(() => {
  closeApp()
  sandbox.faults.clear()
  account.removeAll()
})
afterAll(() => sandbox.close())

function usePaid() {
  useBackend()
  return {paid: usePaidHold({serviceId: SERVICE}), bookings: useMyBookingsQuery().data}
}

/** Somebody has paid, and the booking was not made. */
async function pay() {
  for (let days = 2; ; days++) {
    const date = new Date(Date.now() + days * 24 * 3600_000).toISOString().slice(0, 10)
    const [slot] = await queryAvailability({serviceId: SERVICE, date})
    if (!slot) continue
    const {id: holdId, startsAt} = await createHold({serviceId: SERVICE, ...slot, partySize: 2})
    sandbox.diary.pay(holdId)
    // An earlier run of the app has noted it, to give it back: what is paid must not be.
    account.set([mehdi.did, 'heldTime'], holdId)
    const heldAt = new Date().toISOString()
    const extras = {partySize: 2, note: 'No almonds, please'}
    keepPaidHold({holdId, serviceId: SERVICE, startsAt, heldAt, extras})
    return paidHoldOf({serviceId: SERVICE})!
  }
}

const attempts = () =>
  sandbox.requests.filter(
    ({method, path}) => method === 'POST' && path === '/api/v1/commerce/bookings',
  ).length

test('what is paid is booked as soon as it can be, once and with all that was entered', async () => {
  const app = await openApp(mehdi, usePaid)
  await app.find(({bookings}) => bookings)
  const hold = await pay()
  await app.find(({paid}) => paid?.holdId === hold.holdId)
  expect(paidHoldOf({serviceId: 'wheel'})).toBeUndefined()
  expect(paidHoldOf({serviceId: SERVICE, quoteRequestId: 'q'})).toBeUndefined()

  sandbox.faults.next('*/commerce/bookings', {method: 'POST', status: 503})
  expect(await finishPaidHold(hold)).toMatchObject({isRefused: false})
  expect(app.now.paid).toMatchObject({holdId: hold.holdId})

  const before = attempts()
  await Promise.all([finishPaidHolds(), finishPaidHold(hold)])
  expect(attempts() - before).toBe(1)
  await app.find(({paid}) => !paid)
  const [booking] = await app.find(({bookings}) => bookings?.length === 1 && bookings)
  expect(booking).toMatchObject({note: 'No almonds, please', partySize: 2})
  expect(sandbox.requests.filter(({method}) => method === 'DELETE')).toEqual([])
})

test('one that is refused stays for some weeks after its buyer asked for the money, and is in nobody’s way', async () => {
  const app = await openApp(mehdi, usePaid)
  await app.find(({bookings}) => bookings)
  const hold = await pay()
  sandbox.diary.expire(hold.holdId)
  expect(await finishPaidHold(hold)).toMatchObject({isRefused: true})
  const refused = await app.find(({paid}) => paid?.isRefused && paid)
  const before = attempts()
  expect(await finishPaidHold(refused)).toMatchObject({isRefused: true})
  expect(attempts()).toBe(before)
  const {did} = mehdi
  closeApp()
  const again = await openApp(mehdi, usePaid)
  await again.find(({paid}) => paid?.isRefused)
  expect(paidHoldOf(hold)).toBeTruthy()
  act(() => noteAskedBack(hold.holdId))
  expect(paidHoldOf(hold)).toBeUndefined()
  closeApp()
  const [kept] = account.get([did, 'paidHolds']) as PaidHold[]
  expect(kept).toMatchObject({holdId: hold.holdId, isRefused: true})
  account.set(
    [did, 'paidHolds'],
    [{...kept, askedBackAt: new Date(Date.now() - 60 * DAY).toISOString()}],
  )
  await (await openApp(mehdi, usePaid)).find(({paid}) => paid)
  closeApp()
  expect(account.get([did, 'paidHolds'])).toBeUndefined()
})

test('whoever is elsewhere as a paid time is refused hears of it once', async () => {
  const app = await openApp(mehdi, () => {
    useBackend()
    return useMyBookingsQuery().data
  })
  await app.find(bookings => bookings)
  const hold = await pay()
  sandbox.diary.expire(hold.holdId)
  const refused: string[] = []
  const look = () => finishPaidHolds({onRefused: ({holdId}) => refused.push(holdId)})
  expect(await look()).toBe(false)
  await look()
  expect(refused).toEqual([hold.holdId])
})
