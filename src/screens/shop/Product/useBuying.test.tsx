import {i18n} from '@lingui/core'
import {I18nProvider} from '@lingui/react'
import {QueryClient, QueryClientProvider} from '@tanstack/react-query'
import {act, cleanup, renderHook} from '@testing-library/react'
import type {PropsWithChildren} from 'react'
import {afterEach, expect, test, vi} from 'vitest'
import {useBuying} from './useBuying'

const navigation = vi.hoisted(() => ({navigate: vi.fn()}))
const useIsInSight = vi.hoisted(() => vi.fn())
const put = vi.hoisted(() => vi.fn(async () => {}))
vi.mock('@/state/shell/navigation/deduped', () => ({useNavigationDeduped: () => navigation}))
vi.mock('@/state/shell/in-sight', () => ({useIsInSight}))
vi.mock('@/state/preferences/useHaptics', () => ({useHaptics: () => () => {}}))
vi.mock('@/components/orders/checkout/express', () => ({
  useExpressCheckout: () => ({isReady: false}),
}))
vi.mock('@/lib/studio/api/analytics', () => ({trackPurchaseFunnelEvent: async () => {}}))
vi.mock('@/state/orders/queries/basket', () => ({
  useAddToBasketMutation: () => ({mutateAsync: put}),
  fetchBasket: async () => ({items: []}),
}))
vi.mock('@/state/session', () => ({useRequireAuth: () => (act: () => void) => act()}))

i18n.loadAndActivate({locale: 'en', messages: {}})
afterEach(() => {
  cleanup()
  vi.clearAllMocks()
})

const Wrapper = ({children}: PropsWithChildren) => (
  <QueryClientProvider client={new QueryClient()}>
    <I18nProvider i18n={i18n}>{children}</I18nProvider>
  </QueryClientProvider>
)

test.each([
  ['opens for whoever waits for it', true, 1],
  ['leaves those alone who have gone on', false, 0],
])('the checkout %s', async (_, isInSight, times) => {
  useIsInSight.mockReturnValue(isInSight)
  const options = {product: {id: 'lamp'}, wanted: {quantity: 1, options: []}, params: {}}
  const {result} = renderHook(() => useBuying(options as never), {wrapper: Wrapper})
  await act(async () => result.current.onBuy())
  expect(put).toHaveBeenCalledOnce()
  expect(navigation.navigate).toHaveBeenCalledTimes(times)
})
