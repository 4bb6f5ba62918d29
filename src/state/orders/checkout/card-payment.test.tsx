import {afterAll, afterEach, beforeEach, expect, test, vi} from 'vitest'
import {preview} from '@/platform/preview'
import {startSandbox} from '../../../../sandbox/server'

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

const showNotice = vi.hoisted(() => vi.fn(async (_: {title: string}) => 'ok'))
vi.mock('@/state/shell/notices', () => ({showNotice}))

const {closeApp, openApp, useBackend} = await import('@/state/queries/testing')
const {useMyBookingsQuery} = await import('@/state/bookings/queries/buyer')
const {queryAvailability} = await import('@/lib/bookings/api/availability')
const {createHold} = await import('@/lib/bookings/api/holds')
const {finishPaidHolds, paidHoldOf, usePaidHold} = await import('@/state/bookings/paid-holds')
const {account} = await import('@/storage')
const {useBookingPaymentSheet} = await import('./card-payment')

const CLASS = 'pastry-class'
const BOOKINGS = '*/commerce/bookings'
const PREPARE = '*/bookings/prepare-payment'
const GOOD_CARD = '4242 4242 4242 4242'

beforeEach(() => {
  sandbox.cards.newsMs = 0
})
afterEach(() => {
  closeApp()
  sandbox.faults.clear()
  account.removeAll()
  showNotice.mockClear()
  preview.cardSheet = 'ask'
})
afterAll(() => sandbox.close())

async function hold(serviceId: string) {
  for (let days = 2; ; days++) {
    const date = new Date(Date.now() + days * 24 * 3600_000).toISOString().slice(0, 10)
    const [slot] = await queryAvailability({serviceId, date})
    if (slot) return createHold({serviceId, startsAt: slot.startsAt, endsAt: slot.endsAt})
  }
}

async function open() {
  const onSuccess = vi.fn()
  const app = await openApp(sandbox.accounts.mehdi, () => {
    useBackend()
    const sheet = useBookingPaymentSheet({onSuccess})
    const open = usePaidHold({serviceId: 'surf-lesson'})
    return {sheet, open, bookings: useMyBookingsQuery().data}
  })
  await app.find(({bookings}) => bookings)
  const buyerOf = async (serviceId: string) => {
    const {id: holdId, startsAt, endsAt} = await hold(serviceId)
    const purchase = {holdId, serviceId, startsAt, endsAt, serviceName: ''}
    return () => app.now.sheet.checkoutBooking(purchase)
  }
  return {app, onSuccess, buyerOf, buy: async (id: string) => (await buyerOf(id))()}
}

const notices = () => showNotice.mock.calls.map(([{title}]) => title)
const charges = () =>
  sandbox.requests.filter(({path}) => /card-processor.*confirm$/.test(path)).length

test('what is paid on arrival is booked without a card, and without a word of it', async () => {
  const {app, onSuccess, buy} = await open()
  const {success, booking} = await buy('surf-lesson')
  expect([success, booking?.status]).toEqual([true, 'confirmed'])
  expect(onSuccess).toHaveBeenCalledWith(booking)
  await app.find(({bookings}) => bookings?.some(({id}) => id === booking?.id))
  expect(notices()).toEqual([])
})

test('a booking whose answer is lost is not made twice', async () => {
  const {app, buy} = await open()
  const isMine = ({customer_did}: {customer_did: string | null}) =>
    customer_did === sandbox.accounts.mehdi.did
  const made = () => [...sandbox.diary.bookings.values()].filter(isMine).length
  const before = made()
  const unread = sandbox.faults.hold(BOOKINGS, {method: 'POST', lose: true})
  const answer = buy('surf-lesson')
  await unread.arrived
  sandbox.faults.next(BOOKINGS, {method: 'GET', drop: true})
  unread.letGo()
  expect(await answer).toEqual({success: false, error: 'finalize_failed'})
  expect([notices(), made() - before]).toEqual([['No answer yet'], 1])
  // The page that shows it books nothing else meanwhile.
  await app.find(({open}) => open?.isFree)
  await finishPaidHolds()
  await app.find(({open}) => !open)
  expect(made() - before).toBe(1)
})

test('a closed sheet is quiet and forgotten; two presses pay and book once', async () => {
  const {onSuccess, buyerOf} = await open()
  const press = await buyerOf(CLASS)
  preview.cardSheet = 'close'
  expect(await press()).toEqual({success: false, error: 'cancelled'})
  expect([notices(), paidHoldOf({serviceId: CLASS})]).toEqual([[], undefined])

  preview.cardSheet = GOOD_CARD
  const before = charges()
  const [first, second] = await Promise.all([press(), press()])
  expect(first).toMatchObject({success: true, booking: {serviceId: CLASS}})
  expect(second).toBe(first)
  expect([charges() - before, onSuccess.mock.calls.length, notices()]).toEqual([1, 1, []])
})

test('a paid time that could not be booked is kept, and booked when the network is back', async () => {
  const {app, buy} = await open()
  preview.cardSheet = GOOD_CARD
  sandbox.faults.next(BOOKINGS, {method: 'POST', drop: true, times: 2})
  expect(await buy(CLASS)).toEqual({success: false, error: 'finalize_failed'})
  expect(paidHoldOf({serviceId: CLASS})?.isUnsure).toBeUndefined()
  const known = app.now.bookings?.length ?? 0
  await finishPaidHolds()
  await app.find(({bookings}) => (bookings?.length ?? 0) > known)
  expect(paidHoldOf({serviceId: CLASS})).toBeUndefined()
})

test('a sheet that fails after the money moved is believed to the backend, not to itself', async () => {
  const {buy} = await open()
  preview.cardSheet = GOOD_CARD
  sandbox.faults.next('*/confirm', {lose: true})
  expect(await buy(CLASS)).toMatchObject({success: true})

  preview.cardSheet = 'fail'
  expect(await buy(CLASS)).toEqual({success: false, error: 'The payment could not be made'})
  expect([notices(), paidHoldOf({serviceId: CLASS})]).toEqual([['The payment failed'], undefined])
})

test('a sheet that the phone closed while the bank was asked has taken the money', async () => {
  const press = await (await open()).buyerOf(CLASS)
  preview.cardSheet = 'close'
  const isOpen = sandbox.faults.hold('*/card-processor/intents/*', {method: 'GET'})
  const answer = press()
  await isOpen.arrived
  const {path} = sandbox.requests.findLast(one => one.path.includes('/card-processor/intents/'))!
  const address = new URL(`${path}/confirm`, sandbox.settings.CARD_PROCESSOR_URL as string)
  await fetch(address, {method: 'POST', body: JSON.stringify({card: GOOD_CARD})})
  isOpen.letGo()
  expect(await answer).toMatchObject({success: true, booking: {serviceId: CLASS}})
})

test('nobody knows whether it was paid: the time is kept until the backend tells', async () => {
  const {app, buyerOf} = await open()
  for (const [mood, isBooked] of [
    ['fail', false],
    [GOOD_CARD, true],
  ] as const) {
    const press = await buyerOf(CLASS)
    const known = app.now.bookings?.length ?? 0
    preview.cardSheet = mood
    sandbox.faults.next('*/confirm', {lose: true})
    const isAsked = sandbox.faults.hold('*/card-processor/intents/*', {method: 'GET'})
    const answer = press()
    await isAsked.arrived
    // The first question was answered, all later ones are lost.
    sandbox.faults.next(PREPARE, {drop: true})
    isAsked.letGo()
    expect(await answer).toEqual({success: false, error: 'finalize_failed'})
    expect(paidHoldOf({serviceId: CLASS})).toMatchObject({isUnsure: true})
    await finishPaidHolds()
    expect(paidHoldOf({serviceId: CLASS})).toBeUndefined()
    if (isBooked) await app.find(({bookings}) => (bookings?.length ?? 0) > known)
    sandbox.faults.clear()
  }
})

const FOREVER_MS = 3600_000
const bookingsOf = (holdId: string) =>
  [...sandbox.diary.bookings.values()].filter(
    ({id}) => id === sandbox.diary.holds.get(holdId)?.booking_id,
  ).length

test('the news of a payment come late, or very late: one charge, one booking, and nothing else to pay', async () => {
  const {buyerOf} = await open()
  preview.cardSheet = GOOD_CARD
  sandbox.cards.newsMs = 2500
  expect(await (await buyerOf(CLASS))()).toMatchObject({success: true})

  sandbox.cards.newsMs = FOREVER_MS
  const before = charges()
  const press = await buyerOf(CLASS)
  expect(await press()).toEqual({success: false, error: 'finalize_failed'})
  const {holdId, isUnsure, isRefused} = paidHoldOf({serviceId: CLASS})!
  expect([isUnsure, isRefused, bookingsOf(holdId)]).toEqual([undefined, undefined, 0])
  sandbox.cards.tellNow()
  expect(await finishPaidHolds()).toBe(false)
  expect([charges() - before, bookingsOf(holdId), notices()]).toEqual([1, 1, []])
}, 20_000)

test('a payment that the bank may still approve keeps its time, and one that surely was not made gives it back', async () => {
  const {buyerOf} = await open()
  for (const isApproved of [true, false]) {
    const press = await buyerOf(CLASS)
    preview.cardSheet = 'close'
    const isOpen = sandbox.faults.hold('*/card-processor/intents/*', {method: 'GET'})
    const answer = press()
    await isOpen.arrived
    const intent = [...sandbox.cards.intents.values()].at(-1)!
    // The buyer is in the bank's own app, and the phone has closed the sheet.
    intent.status = 'asking'
    isOpen.letGo()
    expect(await answer).toEqual({success: false, error: 'finalize_failed'})
    const {holdId, isUnsure} = paidHoldOf({serviceId: CLASS})!
    expect([isUnsure, sandbox.diary.holds.has(holdId)]).toEqual([true, true])

    if (isApproved) sandbox.cards.succeed(intent, GOOD_CARD)
    else intent.status = 'open'
    // The app may have been ended meanwhile: what the phone keeps is all that it needs.
    await finishPaidHolds()
    expect(paidHoldOf({serviceId: CLASS})).toBeUndefined()
    if (isApproved) expect(bookingsOf(holdId)).toBe(1)
    else await vi.waitFor(() => expect(sandbox.diary.holds.has(holdId)).toBe(false))
  }
}, 20_000)
