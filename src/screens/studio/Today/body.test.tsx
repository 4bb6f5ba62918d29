import {i18n} from '@lingui/core'
import {I18nProvider} from '@lingui/react'
import {act, cleanup, render, screen} from '@testing-library/react'
import {afterEach, expect, test, vi} from 'vitest'
import {resetAccountData} from '@/base/account-scope'
import type {Booking} from '@/lib/bookings/api/record'
import type {Sale} from '@/lib/orders/sale'
import type {QuoteRequest} from '@/lib/quotes/api/quotes'
import {bookedRides} from '@/state/rides/booked'
import {setLiveJob} from '@/state/rides/live-job'
import {currentAccount} from '@/state/session/current-account'
import {Body} from './Body'

vi.mock('@/state/shell/navigation/deduped', () => ({useNavigationDeduped: () => ({})}))
vi.mock('@/state/shell/navigation/in-front', () => ({useIsInFront: () => true}))
vi.mock('@/state/business/pill/pill', () => ({useBusinessPill: () => null}))
vi.mock('@/state/rides/drive/online', () => ({useMayWork: () => false}))
vi.mock('@/state/rides/booked-way', () => ({useBookedWay: () => undefined}))
vi.mock('@/state/places/phones-zone', () => ({usePhonesZone: () => 'Asia/Tokyo'}))
vi.mock('@/state/studio/served-today', () => ({useServedToday: () => []}))
vi.mock('@/state/food/food-page', () => ({openEatOrder: () => {}}))
vi.mock('expo-image', () => ({Image: () => null}))
const underWay = vi.hoisted(() => ({meals: [] as {id: string; line: string}[]}))
vi.mock('./MealWatch', async () => {
  const {useEffect} = await import('react')
  return {
    MealWatch: ({onTold}: {onTold: (meals: typeof underWay.meals) => void}) => {
      useEffect(() => onTold(underWay.meals), [onTold])
      return null
    },
  }
})

i18n.loadAndActivate({locale: 'en', messages: {}})
afterEach(() => {
  cleanup()
  underWay.meals = []
  resetAccountData()
})

const open = (bookings: Booking[], orders: Sale[], prices: QuoteRequest[] = []) =>
  render(
    <I18nProvider i18n={i18n}>
      <Body
        today={{kind: 'person', bookings, orders, prices, isPartial: false, retry: async () => {}}}
        isRTL={false}
        locale="en"
        handle=""
        now={new Date()}
        isPulled={false}
      />
    </I18nProvider>,
  )

test('a ride for later and a booking stand there together', async () => {
  currentAccount.set({did: 'did:plc:rider'} as never)
  bookedRides.keep({id: 'ride', at: '2030-01-01T08:00:00Z'}, 'did:plc:rider')
  const startsAt = '2030-01-05T10:00:00Z'
  const haircut = {id: 'b', status: 'confirmed', serviceTitle: 'Haircut', startsAt} as Booking
  open([haircut], [])
  await screen.findByText('Haircut')
  // Where the driver comes, clocks show another hour than the phone.
  expect(screen.getByTestId('todayBookedRide').textContent).toContain('Local time in Tokyo')
})

test('a ride for later that begins stands where it was waited for', async () => {
  currentAccount.set({did: 'did:plc:rider'} as never)
  for (const [id, at] of [
    ['there', '2030-01-01T08:00:00Z'],
    ['back', '2030-01-01T18:00:00Z'],
  ] as const)
    bookedRides.keep({id, at}, 'did:plc:rider')
  const lamp = {kind: 'order', id: 'lamp', title: 'Lamp', total: 1, currency: 'MAD', state: 'open'}
  open([], [{...lamp, at: ''} as Sale])
  await screen.findByText('Lamp')
  act(() => setLiveJob({kind: 'ride', stage: 'searching', line: 'Looking for a driver'}))
  act(() => bookedRides.forget('there', 'did:plc:rider'))
  const {textContent} = document.body
  const places = ['Looking for a driver', 'A ride is booked', 'Lamp'].map(words =>
    textContent!.indexOf(words),
  )
  expect(places).toEqual(places.toSorted((one, other) => one - other))
  expect(places).not.toContain(-1)
})

test('each meal that is on its way has a line, and does not stand among the orders once more', async () => {
  underWay.meals = [
    {id: 'soup', line: 'Dar Naji · Ready'},
    {id: 'bread', line: 'Bakery · Being made'},
  ]
  const order = (id: string, title: string) =>
    ({kind: 'order', id, title, total: 1, currency: 'MAD', state: 'open', at: ''}) as Sale
  open([], [order('soup', 'Soup'), order('lamp', 'Lamp'), order('bread', 'Bread')])
  await screen.findByText('Dar Naji · Ready')
  await screen.findByText('Bakery · Being made')
  await screen.findByText('Lamp')
  expect(screen.queryByText(/^(Soup|Bread)$/)).toBeNull()
})

test('a price that a seller has named waits there for an answer', async () => {
  const quote = {amountCents: 125_000, currency: 'MAD'}
  open([], [], [{id: 'q', serviceTitle: 'A mural', status: 'quoted', quote} as QuoteRequest])
  const prices = await screen.findByTestId('todayPrices')
  expect(prices.textContent).toMatch(/A mural.*Waiting for your answer.*1,250/)
})
