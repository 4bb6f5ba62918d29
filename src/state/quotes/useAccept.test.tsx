import {act} from '@testing-library/react'
import {afterAll, afterEach, beforeEach, expect, test, vi} from 'vitest'
import {preview} from '@/platform/preview'
import {startSandbox} from '../../../sandbox/server'

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings
sandbox.cards.newsMs = 0

const navigation = vi.hoisted(() => ({navigate: vi.fn(), isFocused: vi.fn(() => true)}))
vi.mock('@react-navigation/native', () => ({useNavigation: () => navigation}))
const useIsInSight = vi.hoisted(() => vi.fn(() => true))
vi.mock('@/state/shell/in-sight', () => ({useIsInSight}))
vi.mock('@/state/shell/notices', () => ({showNotice: async () => 'ok'}))
vi.mock('@/state/shell/toasts', () => ({show: () => {}, showError: () => {}}))

const {closeApp, openApp, useBackend} = await import('@/state/queries/testing')
const {useServiceQuery} = await import('@/state/bookings/queries/services/services')
const {useQuoteRequestsQuery} = await import('@/state/quotes/queries/quotes')
const {usePaidQuotes} = await import('@/state/bookings/paid-holds')
const {account} = await import('@/storage')
const {offerOf, useAccept} = await import('./useAccept')

const QUOTE = 'quote-gate'
const GOOD_CARD = '4242 4242 4242 4242'
const {diary} = sandbox

beforeEach(() => {
  // A price that is paid at once, by card.
  const service = diary.service('murals')
  service.payment_mode = 'full'
  diary.cardSellers.add(service.seller_did)
  Object.assign(diary.quotes.get(QUOTE)!, {status: 'quoted', booking_id: null})
  diary.holds.clear()
  for (const one of diary.bookings.values()) {
    if (one.quote_request_id) diary.bookings.delete(one.id)
  }
  navigation.navigate.mockClear()
  navigation.isFocused.mockReturnValue(true)
  sandbox.requests.length = 0
})
afterEach(() => {
  closeApp()
  sandbox.faults.clear()
  account.removeAll()
  preview.cardSheet = 'ask'
})
afterAll(() => sandbox.close())

async function open() {
  const app = await openApp(sandbox.accounts.amina, () => {
    useBackend()
    const {data} = useQuoteRequestsQuery({role: 'customer'})
    const service = useServiceQuery('murals').data
    const request = data?.find(({id}) => id === QUOTE)
    return {...useAccept(), paid: usePaidQuotes(), request, service}
  })
  await app.find(({request, service}) => request && service)
  return {
    app,
    async press(times = 1) {
      const {onAccept, request} = app.now
      for (let press = 0; press < times; press++) onAccept(request!)
      await vi.waitFor(() => expect(app.now.isPaying).toBe(true), {interval: 1})
      await app.find(({isPaying}) => !isPaying)
    },
  }
}

const sent = (path: RegExp) =>
  sandbox.requests.filter(one => one.method === 'POST' && path.test(one.path)).length
const bookings = () => [...diary.bookings.values()].filter(one => one.quote_request_id === QUOTE)

test.each([
  ['full', 1],
  ['on_arrival', 0],
])(
  'two quick presses book once, and what is paid "%s" is charged %i times',
  async (mode, charges) => {
    diary.service('murals').payment_mode = mode
    // Wherever the phone is, the hour is that of the place.
    const [ladder] = diary.resources.values()
    const place = {...ladder, id: 'wall', skills: ['murals'], timezone: 'Asia/Tokyo'}
    diary.resources.set(place.id, place)
    const {press} = await open()
    preview.cardSheet = GOOD_CARD
    await press(2)
    const [booking, ...others] = bookings()
    expect([others, booking.timezone]).toEqual([[], 'Asia/Tokyo'])
    // Whoever comes reads where, and for what.
    const {address, description: note} = diary.quotes.get(QUOTE)!
    expect(booking).toMatchObject({address, note})
    expect([sent(/accept$/), sent(/card-processor.*confirm$/)]).toEqual([1, charges])
    expect(navigation.navigate).toHaveBeenCalledWith('MyBookingDetail', {bookingId: booking.id})
  },
)

test('what is booked under something that was opened meanwhile opens no page over it', async () => {
  diary.service('murals').payment_mode = 'on_arrival'
  useIsInSight.mockReturnValue(false)
  const {press} = await open()
  await press()
  useIsInSight.mockReturnValue(true)
  expect([bookings().length, navigation.navigate.mock.calls]).toEqual([1, []])
})

test('what was booked although its answer was lost is told as booked, also to who presses again', async () => {
  diary.service('murals').payment_mode = 'on_arrival'
  const {app, press} = await open()
  sandbox.faults.next(/accept$/, {method: 'POST', lose: true})
  await press()
  // By now their own booking has the time.
  sandbox.faults.next(/accept$/, {method: 'POST', status: 409})
  await press()
  const shown = ['MyBookingDetail', {bookingId: bookings()[0].id}]
  expect([navigation.navigate.mock.calls, app.now.lost]).toEqual([[shown, shown], {}])
})

test('who has waited for an answer in vain hears so soon, though nothing can be read', async () => {
  const {app} = await open()
  const accepted = sandbox.faults.hold(/accept$/, {lose: true})
  app.now.onAccept(app.now.request!)
  await accepted.arrived
  vi.useFakeTimers({toFake: ['setTimeout', 'clearTimeout'], shouldAdvanceTime: true})
  const read = sandbox.faults.hold(new RegExp(`${QUOTE}$`))
  accepted.letGo()
  await read.arrived
  await act(() => vi.advanceTimersByTimeAsync(4000))
  vi.useRealTimers()
  expect(app.now.isPaying).toBe(false)
  read.letGo()
})

test('a price that the seller has changed meanwhile is not accepted unseen', async () => {
  const {app, press} = await open()
  const asked = diary.quotes.get(QUOTE)!
  const before = asked.quote!
  asked.quote = {...before, amount_cents: 3 * before.amount_cents}
  await press()
  expect([sent(/accept$/), bookings().length]).toEqual([0, 0])
  await app.find(({request}) => request?.quote?.amountCents === 3 * before.amount_cents)
  asked.quote = before
})

test('a deposit that has become the whole price meanwhile is seen before it is paid', async () => {
  const service = diary.service('murals')
  Object.assign(service, {payment_mode: 'deposit', deposit_type: 'percent', deposit_value: 30})
  const {press} = await open()
  preview.cardSheet = GOOD_CARD
  service.payment_mode = 'full'
  await press()
  expect([sent(/accept$/), bookings().length]).toEqual([0, 0])
  await press()
  expect([sent(/accept$/), bookings().length]).toEqual([1, 1])
})

test('a price that is still valid books no time that has passed', async () => {
  const asked = diary.quotes.get(QUOTE)!
  const {preferred_at} = asked
  asked.preferred_at = new Date(Date.now() - 60_000).toISOString()
  const {press} = await open()
  await press()
  expect([sent(/accept$/), bookings().length]).toEqual([0, 0])
  asked.preferred_at = preferred_at
})

test('a time that somebody else has by now is told as taken, until another one is proposed', async () => {
  const asked = diary.quotes.get(QUOTE)!
  const starts_at = asked.preferred_at!
  const ends_at = new Date(Date.parse(starts_at) + 3600_000).toISOString()
  const [any] = diary.bookings.values()
  const about = {id: 'first', service_id: 'murals', resource_ids: [], status: 'confirmed'}
  diary.bookings.set('first', {...any!, ...about, starts_at, ends_at})
  const {app, press} = await open()
  preview.cardSheet = GOOD_CARD
  await press()
  expect([Object.values(app.now.lost), bookings(), asked.status]).toEqual([['taken'], [], 'quoted'])
  expect(app.now.lost[offerOf(app.now.request!)]).toBe('taken')
  asked.proposed_at = ends_at
  await press()
  await app.find(({request}) => request?.proposedAt)
  expect(app.now.lost[offerOf(app.now.request!)]).toBeUndefined()
  await press()
  expect(bookings()).toHaveLength(1)
  asked.proposed_at = null
  diary.bookings.delete('first')
})

test('a closed card sheet gives the time back; the price can be paid later', async () => {
  const {app, press} = await open()
  preview.cardSheet = 'close'
  await press()
  await vi.waitFor(() => expect(diary.holds.size).toBe(0))
  await app.find(({request}) => request?.status === 'accepted')
  preview.cardSheet = GOOD_CARD
  await press()
  expect(bookings()).toHaveLength(1)
})

test('nobody pays on a page that was left meanwhile', async () => {
  const {press} = await open()
  preview.cardSheet = GOOD_CARD
  navigation.isFocused.mockReturnValue(false)
  await press()
  await vi.waitFor(() => expect(diary.holds.size).toBe(0))
  expect([sent(/prepare-payment$/), bookings().length]).toEqual([0, 0])
})

test('what is paid and not booked is booked by the next press, without another payment', async () => {
  const {app, press} = await open()
  preview.cardSheet = GOOD_CARD
  sandbox.faults.next('*/commerce/bookings', {method: 'POST', status: 503, times: 2})
  await press()
  await app.find(({paid}) => paid.has(QUOTE))
  expect([bookings().length, sent(/card-processor.*confirm$/)]).toEqual([0, 1])
  await press()
  await app.find(({paid}) => !paid.has(QUOTE))
  expect([bookings().length, sent(/card-processor.*confirm$/), sent(/accept$/)]).toEqual([1, 1, 1])
})
