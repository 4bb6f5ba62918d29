import {i18n} from '@lingui/core'
import {I18nProvider} from '@lingui/react'
import {fireEvent, render, screen} from '@testing-library/react'
import {expect, test, vi} from 'vitest'
import type {Sale} from '@/lib/orders/sale'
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

test('a buyer who complains is seen on a busy day, too', () => {
  const day = {takings: null, week: null, coming: null, stay: null, isPartial: false}
  const toConfirm = [{kind: 'order', id: 'jug'} as Sale]
  render(
    <I18nProvider i18n={i18n}>
      <ShopToday
        today={{kind: 'shop', ...day, toConfirm, retry() {}}}
        before={[]}
        after={[]}
        isRTL={false}
        locale="en"
        handle=""
        now={new Date()}
        isPulled={false}
      />
    </I18nProvider>,
  )
  screen.getByText('jug')
  fireEvent.click(screen.getByText('It leaks'))
  expect(navigate).toHaveBeenCalledWith('Dispute', {orderId: 'o1', disputeId: 'd1'})
})
