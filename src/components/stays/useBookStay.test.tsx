import {act} from '@testing-library/react'
import {afterAll, afterEach, expect, test, vi} from 'vitest'
import {localDateKey, shiftKey} from '@/lib/days'
import {preview} from '@/platform/preview'
import {startSandbox} from '../../../sandbox/server'

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

const showNotice = vi.hoisted(() => vi.fn(async (_: {title: string}) => 'ok'))
vi.mock('@/state/shell/notices', () => ({showNotice}))

const {closeApp, openApp, signIn, useBackend} = await import('@/state/queries/testing')
const {getService} = await import('@/lib/bookings/api/services/services')
const {stayFromService} = await import('@/lib/stays/stay')
const {finishPaidHolds, paidHoldOf} = await import('@/state/bookings/paid-holds')
const {account} = await import('@/storage')
const {useBookStay} = await import('./useBookStay')

const ON_ARRIVAL = 'olive-room'
const BY_CARD = 'family-room'
const GOOD_CARD = '4242 4242 4242 4242'
const BOOKINGS = '*/commerce/bookings'

afterEach(() => {
  closeApp()
  sandbox.faults.clear()
  account.removeAll()
  showNotice.mockClear()
  preview.cardSheet = 'ask'
  vi.restoreAllMocks()
})
afterAll(() => sandbox.close())

let days = 5
/** Nights that no other test has taken. */
function nextNights() {
  days += 3
  const from = shiftKey(localDateKey(new Date()), days)
  return {from, to: shiftKey(from, 2), guests: 2}
}

async function open(who: 'mehdi' | 'riad' | undefined, serviceId: string) {
  const service = await getService(serviceId)
  const stay = stayFromService(service, service)
  const onBooked = vi.fn()
  const view = {isInFront: true}
  const app = await openApp(who && sandbox.accounts[who], () => {
    useBackend()
    return useBookStay({stay, onBooked, ...view})
  })
  const since = sandbox.requests.length
  const sent = () =>
    sandbox.requests
      .slice(since)
      .filter(({method, path}) => method !== 'GET' && path.startsWith('/api/v1/commerce/'))
      .map(({method, path}) => `${method} ${path.split('/')[4]}`)
  const book = (ask = nextNights()) => act(() => app.now.book(stay, ask))
  return {app, stay, view, onBooked, sent, book}
}

test('a stay that is paid on arrival is held and booked, once for two quick presses', async () => {
  const {app, sent, book} = await open('mehdi', ON_ARRIVAL)
  const ask = nextNights()
  const [first, second] = await Promise.all([book(ask), book(ask)])
  expect(first).toMatchObject({dateFrom: ask.from, dateTo: ask.to, partySize: 2})
  expect(second).toBeUndefined()
  expect(sent()).toEqual(['POST holds', 'POST bookings'])

  // The answer gets lost, the booking is there.
  sandbox.faults.next(BOOKINGS, {method: 'POST', lose: true})
  expect(await book()).toMatchObject({status: 'confirmed'})

  // These nights are the first guest's.
  expect(await book(ask)).toBeUndefined()
  expect(app.now.trouble).toBeTruthy()
  expect(app.now.busy).toBe(false)
})

test('nothing is asked of the backend without an account, without nights, or for an own place', async () => {
  const day = nextNights().from
  const cases = [
    [undefined, nextNights(), 'Sign in to book.'],
    ['mehdi', {from: day, to: day, guests: 2}, 'Choose the first night and the day you leave.'],
    ['riad', nextNights(), undefined],
  ] as const
  for (const [who, ask, trouble] of cases) {
    const {app, sent, book} = await open(who, ON_ARRIVAL)
    expect(await book(ask)).toBeUndefined()
    expect([app.now.trouble, sent()]).toEqual([trouble, []])
    closeApp()
  }
  expect(showNotice.mock.calls.map(([{title}]) => title)).toEqual(['This is your own place'])
})

test('nobody books at a price, or on terms, that they have not seen', async () => {
  const {app, sent, book} = await open('mehdi', ON_ARRIVAL)
  const service = sandbox.diary.service(ON_ARRIVAL)
  const before = {...service}
  const changes = [
    {price: 980},
    {payment_mode: 'deposit', deposit_type: 'percent', deposit_value: 30},
    {no_show_fee_cents: 50_000},
  ]
  for (const change of changes) {
    Object.assign(service, change)
    expect(await book()).toBeUndefined()
    expect(app.now.trouble).toBe('The seller has changed the offer. Nothing has been booked yet.')
    expect(sent()).toEqual([])
    Object.assign(service, before)
  }
})

test('nights that could not be given back are not in the way of whoever held them', async () => {
  const {sent, book} = await open('mehdi', BY_CARD)
  const ask = nextNights()
  sandbox.faults.next('*/bookings/prepare-payment', {drop: true})
  sandbox.faults.next('*/commerce/holds/*', {method: 'DELETE', drop: true})
  expect(await book(ask)).toBeUndefined()
  await vi.waitFor(() => expect(sent()).toContain('DELETE holds'))
  preview.cardSheet = GOOD_CARD
  expect(await book(ask)).toMatchObject({dateFrom: ask.from})
})

test('what one account has paid for is neither booked nor kept by the next one', async () => {
  const {app, stay} = await open('mehdi', BY_CARD)
  preview.cardSheet = GOOD_CARD
  const isBooking = sandbox.faults.hold(BOOKINGS, {method: 'POST'})
  const answer = app.now.book(stay, nextNights())
  await isBooking.arrived
  await act(() => signIn(sandbox.accounts.samir))
  isBooking.letGo()
  expect(await act(() => answer)).toBeUndefined()
  expect(paidHoldOf({serviceId: BY_CARD})).toBeUndefined()
  expect(showNotice).not.toHaveBeenCalled()
})

test('a closed card sheet gives the nights back, and none opens over another page', async () => {
  const {app, stay, view, sent, book} = await open('mehdi', BY_CARD)
  preview.cardSheet = 'close'
  expect(await book()).toBeUndefined()
  expect([app.now.trouble, app.now.paid]).toEqual([undefined, undefined])
  // The payment is prepared, and after the sheet has closed asked about.
  const closed = ['POST holds', 'POST bookings', 'POST bookings', 'DELETE holds']
  await vi.waitFor(() => expect(sent()).toEqual(closed))

  const isHeld = sandbox.faults.hold('*/commerce/holds', {method: 'POST'})
  const answer = app.now.book(stay, nextNights())
  await isHeld.arrived
  view.isInFront = false
  app.redraw()
  isHeld.letGo()
  expect(await answer).toBeUndefined()
  await vi.waitFor(() =>
    expect(sent().slice(closed.length)).toEqual(['POST holds', 'DELETE holds']),
  )
})

test('what is paid is booked without a second payment, as soon as the backend answers', async () => {
  const {app, onBooked, book} = await open('mehdi', BY_CARD)
  let waited = 0
  const later = globalThis.setTimeout
  vi.spyOn(globalThis, 'setTimeout').mockImplementation(((
    run: () => void,
    ms?: number,
    ...more: []
  ) => {
    // Nothing else waits as long as the last pause.
    if (ms === 6000) waited++
    return later(run, ms === 3000 || ms === 6000 ? 0 : ms, ...more)
  }) as typeof setTimeout)
  preview.cardSheet = GOOD_CARD
  const offline = () => sandbox.faults.next(BOOKINGS, {method: 'POST', drop: true, times: 4})
  offline()
  expect(await book()).toBeUndefined()
  expect(waited).toBe(1)
  expect(app.now.paid).toMatchObject({open: true, stayId: BY_CARD})
  expect(app.now.trouble).toContain('You won’t pay again.')

  preview.cardSheet = 'fail'
  expect(await book()).toMatchObject({status: 'confirmed'})
  expect([app.now.paid, app.now.trouble]).toEqual([undefined, undefined])

  // The page hears of what was finished without it.
  preview.cardSheet = GOOD_CARD
  offline()
  await book()
  await act(() => finishPaidHolds())
  expect(onBooked).toHaveBeenCalledExactlyOnceWith(
    expect.objectContaining({serviceId: BY_CARD}),
    expect.objectContaining({stayId: BY_CARD}),
  )
})

test('a refusal after the payment ends the tries; a tired server does not', async () => {
  const {app, sent, book} = await open('mehdi', BY_CARD)
  preview.cardSheet = GOOD_CARD
  sandbox.faults.next(BOOKINGS, {method: 'POST', status: 409, times: 4})
  expect(await book()).toBeUndefined()
  expect(app.now.paid).toMatchObject({open: false})
  expect(app.now.trouble).toContain('you get your money back')
  const before = sent().length
  expect(await book()).toBeUndefined()
  expect(await act(() => app.now.confirmPaid())).toBeUndefined()
  expect(sent()).toHaveLength(before)
  closeApp()
  expect(paidHoldOf({serviceId: BY_CARD})).toBeUndefined()
})
