import {i18n} from '@lingui/core'
import {I18nProvider} from '@lingui/react'
import {cleanup, fireEvent, render, screen} from '@testing-library/react'
import {afterEach, expect, test, vi} from 'vitest'
import type {MyBooking} from '@/lib/bookings/bookings'
import type {CommerceOrder} from '@/lib/trade/api/types'
import {showAlert} from '@/platform/alert'
import {BookingRow, BookingsPane} from './BookingsPane'
import {OrdersPane} from './OrdersPane'
import {QuotesPane} from './QuotesPane'

const opened = vi.hoisted(() => vi.fn())
vi.mock('@react-navigation/native', () => ({useNavigation: () => ({navigate: opened})}))
vi.mock('@/platform/alert', () => ({showAlert: vi.fn()}))
vi.mock('@/state/orders/queries/orders', () => ({keysOfOrder: () => []}))
vi.mock('@/state/food/queries/orders', () => ({
  useCancelOrderAsBuyerMutation: () => ({isPending: false, mutateAsync: async () => {}}),
}))
vi.mock('@/state/trade/queries/sure', () => ({useSureChange: () => async () => {}}))
vi.mock('@/state/shop/queries/shops/shops', () => ({
  useShopsOfQuery: (did = '') => ({data: did === 'did:plc:two' ? [{}, {}] : [{}]}),
}))
vi.mock('@/state/shop/queries/store', () => ({useStoreProfilesQuery: () => ({})}))
vi.mock('@/state/bookings/queries/bookings', () => ({
  useBookingsQuery: () => ({data: {bookings: [{id: 'called-off'}]}}),
}))

i18n.loadAndActivate({locale: 'en', messages: {}})
afterEach(cleanup)

const order = (id: string, about: object) =>
  ({
    id,
    orderNumber: id,
    productTitle: 'Lamp',
    total: 240,
    currency: 'MAD',
    createdAt: '2026-01-01T00:00:00Z',
    status: 'pending',
    paymentMethod: 'cod',
    ...about,
  }) as CommerceOrder

function show(orders: CommerceOrder[]) {
  const page = {
    hasNextPage: false,
    isFetchingNextPage: false,
    isLoading: false,
    isError: false,
    isFetching: false,
  }
  const query = {...page, orders, refetch: async () => {}, fetchNextPage: async () => {}}
  render(
    <I18nProvider i18n={i18n}>
      <OrdersPane query={query} />
    </I18nProvider>,
  )
}

test('what is not sent can be cancelled, and whoever has paid hears what comes back', () => {
  show([
    order('1', {}),
    order('2', {status: 'paid', paymentMethod: 'stripe'}),
    order('3', {status: 'paid'}),
    order('4', {items: [{title: 'Soup'}]}),
    order('5', {status: 'shipped'}),
    order('6', {status: 'lost at sea'}),
  ])
  const buttons = screen.getAllByRole('button', {name: 'Cancel the order'})
  expect(buttons).toHaveLength(3)
  for (const button of buttons) fireEvent.click(button)
  const asked = vi.mocked(showAlert).mock.calls.map(([, message]) => message?.replace(/\s/g, ' '))
  expect(asked).toEqual([
    'The shop will not send order #1.',
    'You get MAD 240 back.',
    'The shop will not send order #3.',
  ])
  expect(opened).not.toHaveBeenCalled()

  screen.getByText('lost at sea')
  fireEvent.click(screen.getByRole('button', {name: /^Lamp, #5 · MAD\s240, On its way$/}))
  expect(opened).toHaveBeenCalledWith('OrderDetail', {orderId: '5'})
})

const stay: MyBooking = {
  id: 'b',
  status: 'confirmed',
  serviceTitle: 'Dar',
  sellerDid: '',
  bookingUnit: 'night',
  startsAt: '2099-06-04T14:00:00Z',
  endsAt: '2099-06-06T10:00:00Z',
  dateFrom: '2099-06-04',
  dateTo: '2099-06-06',
}

test('a stay is told by its days: the clock of whoever booked it is not that of the house', () => {
  render(
    <I18nProvider i18n={i18n}>
      <BookingRow booking={stay} />
    </I18nProvider>,
  )
  screen.getByText(/4 Jun.*6 Jun[^:]*$/)
})

test('a booking names its shop where the seller has only one', () => {
  render(
    <I18nProvider i18n={i18n}>
      <BookingRow booking={{...stay, sellerDid: 'did:plc:one'}} storeName="Dar Amina" />
      <BookingRow booking={{...stay, sellerDid: 'did:plc:two'}} storeName="Terre et Feu" />
    </I18nProvider>,
  )
  screen.getByText(/Dar Amina/)
  expect(screen.queryByText(/Terre et Feu/)).toBeNull()
})

test('a visit has the hour of its own page, and says whose it is', () => {
  const visit = {...stay, bookingUnit: null, timezone: 'Pacific/Kiritimati'}
  render(
    <I18nProvider i18n={i18n}>
      <BookingRow booking={visit} />
    </I18nProvider>,
  )
  screen.getByText(/5 Jun, 0?4:00.* · Local time in Kiritimati$/)
})

test('bookings and quotes stay in sight when they can’t be refreshed', () => {
  const failed = {isLoading: false, isError: true, error: new Error(), refetch: async () => {}}
  const quote = {id: 'q', status: 'requested', createdAt: '2026-01-01T00:00:00Z'} as const
  render(
    <I18nProvider i18n={i18n}>
      <BookingsPane query={{...failed, data: [stay]}} />
      <QuotesPane query={{...failed, data: [{...quote, serviceTitle: 'Murals'}]}} />
    </I18nProvider>,
  )
  screen.getByText('Dar')
  screen.getByText('Murals')
})

test('a price that was agreed on is told as cancelled once its booking is', () => {
  const agreed = {status: 'accepted', createdAt: '2026-01-01T00:00:00Z'} as const
  const data = [
    {...agreed, id: 'a', bookingId: 'called-off'},
    {...agreed, id: 'b', bookingId: 'stands'},
  ]
  const query = {data, isLoading: false, isError: false, error: null, refetch: async () => {}}
  render(
    <I18nProvider i18n={i18n}>
      <QuotesPane query={query} />
    </I18nProvider>,
  )
  expect(screen.getByTestId('myQuote-a').textContent).toContain('Cancelled')
  expect(screen.getByTestId('myQuote-b').textContent).toContain('Booked')
})
