import {i18n} from '@lingui/core'
import {I18nProvider} from '@lingui/react'
import {act, cleanup, render, renderHook} from '@testing-library/react'
import type {PropsWithChildren} from 'react'
import {afterEach, expect, test, vi} from 'vitest'
import {bookingToCamel} from '@/lib/bookings/api/record'
import type {Service} from '@/lib/bookings/api/services/record'
import {showAlert} from '@/platform/alert'
import {useCancel} from '@/state/bookings/useCancel'
import {useHouse} from '@/state/shop/house'
import {StatusNote} from './StatusNote'
import {When} from './When'

vi.mock('@/platform/alert', () => ({showAlert: vi.fn()}))
const cancelling = vi.hoisted(() => ({mutateAsync: async (): Promise<unknown> => undefined}))
vi.mock('@/state/bookings/queries/bookings', () => ({useCancelBookingMutation: () => cancelling}))
vi.mock('@tanstack/react-query', async load => ({
  ...(await load<object>()),
  useQueryClient: () => ({}),
}))
vi.mock('@/state/shop/queries/shops/shops', () => ({
  useShopsOfQuery: () => ({
    data: [
      {id: 'bowls', name: 'Bowls'},
      {id: 'inn', name: 'The inn'},
    ],
  }),
}))

i18n.loadAndActivate({locale: 'en', messages: {}})
afterEach(() => {
  vi.useRealTimers()
  cleanup()
})
const wrapper = ({children}: PropsWithChildren) => (
  <I18nProvider i18n={i18n}>{children}</I18nProvider>
)

const booking = (more: object) =>
  bookingToCamel({id: 'b', starts_at: '2099-06-04T09:00:00Z', currency: 'MAD', ...more})

test('a status that needs words has some', () => {
  const cancelled_at = '2026-06-01T12:00:00Z'
  const cases: [more: object, says: string][] = [
    [
      {status: 'pending_confirmation'},
      'The seller still has to confirm. You will hear from them here.',
    ],
    [{status: 'cancelled_customer', cancelled_at}, 'You cancelled it on Monday 1 June.'],
    [{status: 'cancelled_customer'}, ''],
    [
      {status: 'cancelled_customer', cancelled_at, deposit_captured_cents: 5000},
      'You cancelled it on Monday 1 June. The seller keeps MAD\u00a050.',
    ],
    [
      {status: 'no_show', deposit_captured_cents: 5000, refunded_cents: 1000},
      'The seller noted that nobody came. The seller keeps MAD\u00a040.',
    ],
    [{status: 'cancelled_seller', deposit_captured_cents: 5000}, 'The seller cancelled it.'],
    [{status: 'confirmed', cancelled_at}, ''],
    [{status: 'lost at sea'}, ''],
  ]
  for (const [more, says] of cases) {
    const {container} = render(<StatusNote booking={booking(more)} locale="en" />, {wrapper})
    expect(container.textContent, JSON.stringify(more)).toBe(says)
    cleanup()
  }
})

test('without its service nobody promises a deposit back', () => {
  const asked = (more: object) => {
    const {result} = renderHook(() => useCancel(booking(more), undefined, 'MAD'), {wrapper})
    result.current.ask()
    return vi.mocked(showAlert).mock.lastCall?.[1]
  }
  const deposit = {payment_mode: 'deposit', deposit_cents: 2000, total_cents: 10_000}
  expect(asked({...deposit, deposit_captured_cents: 2000})).toMatch(/seller’s terms/)
  expect(asked(deposit)).toBe('Cancelling costs nothing.')
})

test('whoever thinks until it costs something is asked once more', () => {
  const mutateAsync = vi.fn(async () => ({policy: {refundCents: 0}}))
  cancelling.mutateAsync = mutateAsync
  vi.useFakeTimers({now: Date.parse('2099-06-03T08:59:00Z'), toFake: ['Date']})
  const paid = {payment_mode: 'full', total_cents: 10_000, deposit_captured_cents: 10_000}
  const agreed = {...paid, cancellation_deadline_at: '2099-06-03T09:00:00Z'}
  const {result} = renderHook(() => useCancel(booking(agreed), undefined, 'MAD'), {wrapper})
  const yes = () => act(() => vi.mocked(showAlert).mock.lastCall?.[2]?.at(-1)?.onPress?.())
  result.current.ask()
  expect(vi.mocked(showAlert).mock.lastCall?.[1]).toMatch(/all you paid/)
  vi.setSystemTime(Date.parse('2099-06-03T09:01:00Z'))
  yes()
  expect(mutateAsync).not.toHaveBeenCalled()
  expect(vi.mocked(showAlert).mock.lastCall?.[1]).toMatch(/seller keeps/)
  yes()
  expect(mutateAsync).toHaveBeenCalledOnce()
})

test.each([
  ['a second house', {projectId: 'inn'}, 'The inn'],
  ['one that has gone', {projectId: 'riad'}, 'Fatima'],
  ['the first shop', {projectId: null}, 'Bowls'],
  ['nothing known yet', undefined, undefined, true],
  ['a service that can’t be read', undefined, 'Bowls'],
])('who is written to about %s', (_case, more, name, isOpen = false) => {
  const service = more && ({...more, sellerDisplayName: 'Fatima'} as Service)
  const {result} = renderHook(() => useHouse(service, {storeName: 'Bowls'}, isOpen))
  expect(result.current.name).toBe(name)
})

test('a stay has the hours of its house, wherever its guest is', () => {
  const stay = booking({
    booking_unit: 'night',
    date_from: '2099-06-04',
    date_to: '2099-06-06',
    // No clock of the world says three then.
    starts_at: '2099-06-04T14:07:00Z',
    ends_at: '2099-06-06T10:07:00Z',
  })
  const service = {id: 's', checkInTime: '15:00:00', checkOutTime: '11:00:00'} as unknown as Service
  const {container} = render(
    <When booking={stay} service={service} zone={{timeZone: 'Asia/Tokyo', isPhones: false}} />,
    {
      wrapper,
    },
  )
  expect(container.textContent).toMatch(/4 June, (?:15|3):00.*6 June, 11:00.*2 nights/)
  cleanup()
  const lost = render(<When booking={stay} zone={{timeZone: 'Asia/Tokyo', isPhones: false}} />, {
    wrapper,
  })
  expect(lost.container.textContent).toMatch(/4 June\W+to\W.*6 June\W+2 nights/)
})

test('whoever is far away learns by whose clocks a hired day begins', () => {
  const hired = booking({
    booking_unit: 'day',
    date_from: '2099-06-04',
    date_to: '2099-06-05',
    ends_at: '2099-06-05T17:00:00Z',
  })
  const zone = {timeZone: 'Pacific/Kiritimati', isPhones: false}
  const {container} = render(<When booking={hired} zone={zone} />, {wrapper})
  expect(container.textContent).toMatch(/23:00.*2 days.*Local time in Kiritimati/)
})

test('whoever comes for a whole day has no hour of their shop', () => {
  const feast = booking({
    booking_unit: 'day',
    date_from: '2099-06-04',
    date_to: '2099-06-04',
    ends_at: '2099-06-04T17:00:00Z',
    address: {text: 'Rue Souika 4'},
  })
  const zone = {timeZone: 'Africa/Casablanca', isPhones: false}
  const {container} = render(<When booking={feast} zone={zone} />, {wrapper})
  expect(container.textContent).toMatch(/^Thursday 4 June1 day/)
})
