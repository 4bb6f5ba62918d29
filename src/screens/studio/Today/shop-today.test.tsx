import {i18n} from '@lingui/core'
import {I18nProvider} from '@lingui/react'
import {act, cleanup, fireEvent, render, screen} from '@testing-library/react'
import {afterEach, expect, test, vi} from 'vitest'
import type {Sale} from '@/lib/orders/sale'
import {preview} from '@/platform/preview'
import {ShopToday} from './ShopToday'

const navigate = vi.hoisted(() => vi.fn())
vi.mock('@/state/shell/navigation/deduped', () => ({useNavigationDeduped: () => ({navigate})}))
vi.mock('@/state/money/queries/seller', () => ({useStoreCurrency: () => ({currency: 'MAD'})}))
vi.mock('@/state/studio/duties/disputes', () => ({
  useOpenDisputes: () => ({
    items: [{id: 'd1', orderId: 'o1', buyerName: 'Léa', description: 'It leaks'}],
  }),
}))
vi.mock('@/state/shell/navigation/in-front', () => ({useIsInFront: () => true}))
vi.mock('expo-image', () => ({Image: () => null}))
vi.mock('./lines', () => ({
  useSaleLine:
    () =>
    ({kind, id}: Sale) => ({id: `${kind}:${id}`, title: id, detail: ''}),
}))

i18n.loadAndActivate({locale: 'en', messages: {}})

afterEach(cleanup)

const day = {takings: null, week: null, coming: null, stay: null, isPartial: false}
const todayWith = (...ids: string[]) => (
  <I18nProvider i18n={i18n}>
    <ShopToday
      today={{
        kind: 'shop',
        ...day,
        toConfirm: ids.map(id => ({kind: 'order', id}) as Sale),
        retry: async () => {},
      }}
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
