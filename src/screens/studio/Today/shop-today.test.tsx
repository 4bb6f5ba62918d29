import {i18n} from '@lingui/core'
import {I18nProvider} from '@lingui/react'
import {act, cleanup, fireEvent, render, screen} from '@testing-library/react'
import {afterEach, expect, test, vi} from 'vitest'
import type {Booking} from '@/lib/bookings/api/record'
import type {Sale} from '@/lib/orders/sale'
import type {QuoteRequest} from '@/lib/quotes/api/quotes'
import {preview} from '@/platform/preview'
import type {TodayState} from '@/state/studio/today'
import {ShopToday} from './ShopToday'

const navigate = vi.hoisted(() => vi.fn())
vi.mock('@/state/shell/navigation/deduped', () => ({useNavigationDeduped: () => ({navigate})}))
vi.mock('@/state/money/queries/seller', () => ({useStoreCurrency: () => ({currency: 'MAD'})}))
const complaint = {id: 'd1', orderId: 'o1', buyerName: 'Léa', description: 'It leaks'}
const disputes = vi.hoisted(() => ({items: [] as object[]}))
vi.mock('@/state/studio/duties/disputes', () => ({useOpenDisputes: () => disputes}))
vi.mock('./WhatNext', () => ({WhatNext: () => 'Nothing is waiting'}))
vi.mock('@/state/shell/navigation/in-front', () => ({useIsInFront: () => true}))
vi.mock('expo-image', () => ({Image: () => null}))
vi.mock('./lines', () => ({
  useSaleLine:
    () =>
    ({kind, id}: Sale) => ({id: `${kind}:${id}`, title: id, detail: ''}),
}))

i18n.loadAndActivate({locale: 'en', messages: {}})

afterEach(() => {
  cleanup()
  disputes.items = []
})

type Day = Extract<TodayState, {kind: 'shop'}>
const quiet: Day = {
  kind: 'shop',
  toConfirm: [],
  takings: null,
  week: null,
  returns: [],
  asked: [],
  brought: [],
  toSend: [],
  coming: [],
  unfinished: [],
  booked: [],
  stay: null,
  isPartial: false,
  retry: async () => {},
}
const todayWith = (...ids: string[]) =>
  drawn({toConfirm: ids.map(id => ({kind: 'order', id}) as Sale)})
const drawn = (day: Partial<Day>) => (
  <I18nProvider i18n={i18n}>
    <ShopToday
      today={{...quiet, ...day}}
      before={[]}
      after={[]}
      isRTL={false}
      locale="en"
      handle=""
      now={new Date()}
      isPulled={false}
    />
  </I18nProvider>
)

test('a buyer who complains is seen on a busy day, too', () => {
  disputes.items = [complaint]
  render(todayWith('jug'))
  screen.getByText('jug')
  fireEvent.click(screen.getByText('It leaks'))
  expect(navigate).toHaveBeenCalledWith('Dispute', {orderId: 'o1', disputeId: 'd1'})
})

test('what came while the app was away stands first, and what comes later moves nothing', () => {
  vi.useFakeTimers()
  const {rerender} = render(todayWith('jug'))
  const orders = () => screen.getByTestId('todayOrders').textContent
  act(() => preview.appState.set('background'))
  act(() => preview.appState.set('active'))
  rerender(todayWith('bowl', 'jug'))
  expect(orders()).toMatch(/bowl.*jug/)
  act(() => void vi.advanceTimersByTime(2000))
  rerender(todayWith('cup', 'bowl', 'jug'))
  expect(orders()).toMatch(/bowl.*jug.*cup/)
  vi.useRealTimers()
})

test.each<[string, Partial<Day>, string]>([
  ['a return', {returns: [{id: 'r', orderId: 'o', status: 'pending'}]}, 'todayReturns'],
  ['a price to name', {asked: [{id: 'q', description: 'A wall'} as QuoteRequest]}, 'todayQuotes'],
  ['cash that somebody has brought', {brought: [{kind: 'order', id: 'o'} as Sale]}, 'todayCash'],
  ['a parcel to send', {toSend: [{kind: 'order', id: 'p'} as Sale]}, 'todayToSend'],
  ['a haircut of one’s own', {booked: [{id: 'b', status: 'confirmed'} as Booking]}, 'todayBooked'],
])('with %s the day isn’t quiet', async (_, day, section) => {
  const {rerender} = render(drawn({}))
  await screen.findByText('Nothing is waiting')
  for (const returns of [undefined, null]) {
    rerender(drawn({returns}))
    expect(screen.queryByText('Nothing is waiting')).toBeNull()
  }
  rerender(drawn(day))
  screen.getByTestId(section)
  expect(screen.queryByText('Nothing is waiting')).toBeNull()
})
