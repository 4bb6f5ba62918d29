/*
 * Draws the exchange blocks against canned replies and compares the texts they show, then checks
 * what their buttons open, which cards count as blocks and how zooming overlaps. shown() files a
 * reply under its full path, renders the block through the shared query client and waits until no
 * query runs. The client and the map of replies are shared by the cases, so both are emptied after
 * each one, or a later block could draw an earlier answer.
 */
import {i18n} from '@lingui/core'
import {I18nProvider} from '@lingui/react'
import {QueryClientProvider} from '@tanstack/react-query'
import {act, cleanup, fireEvent, render, renderHook, screen, waitFor} from '@testing-library/react'
import {afterEach, expect, test, vi} from 'vitest'
import {queryClient} from '@/state/queries/client'
import {ExchangeBlockRenderer, hasExchangeBlock} from './ExchangeBlockRenderer'
import {useZoomState} from './useZoomState'

/**
 * vi.mock is moved above the imports, so what its factories use has to come from vi.hoisted, or it
 * would not exist yet when they run.
 */
const navigate = vi.hoisted(() => vi.fn())
const replies = vi.hoisted(() => new Map<string, unknown>())
vi.mock('@/state/shell/navigation/deduped', () => ({useNavigationDeduped: () => ({navigate})}))
vi.mock('@/state/session', () => ({useSession: () => ({hasSession: true})}))
vi.mock('@/lib/api/mirvak/client', async original => ({
  ...(await original<object>()),
  getMirvakApiClient: () => ({
    async get(path: string) {
      // A path that was given no reply acts as a failed request. The query string is part of the
      // path, so another limit finds nothing either.
      if (!replies.has(path)) throw new Error('No answer')
      return {success: true, data: replies.get(path)}
    },
  }),
}))

i18n.loadAndActivate({locale: 'en', messages: {}})
afterEach(() => {
  cleanup()
  queryClient.clear()
  replies.clear()
})

const onZoomIn = vi.fn()

/** What a block reads aloud, from its title to the way out of it. */
async function shown(block: string, path: string, reply: unknown) {
  replies.set(`/api/v1/commerce/${path}`, reply)
  render(
    <QueryClientProvider client={queryClient}>
      <I18nProvider i18n={i18n}>
        <ExchangeBlockRenderer card={{type: 'exchange', block}} onZoomIn={onZoomIn} isRTL={false} />
      </I18nProvider>
    </QueryClientProvider>,
  )
  // The block is drawn before its answer is in. Waiting for isFetching to be back at 0 also suits
  // a block that stays away, which has no text to wait for.
  await waitFor(() => expect(queryClient.isFetching()).toBe(0))
  const texts = [...(screen.queryByTestId('exchangeBlock')?.querySelectorAll('[dir]') ?? [])]
  return texts.map(({textContent}) => textContent?.replace(/[\u2068\u2069]/g, ''))
}

// A row holds the block, its path below commerce, the reply and the texts in the order they are
// drawn. Of the five products of inventory two remain: Bowl without a stock counts as out of stock
// and 5 is still low, while 6, -1 and the used Bicycle that was sold once stay out. Under products
// the same -1 reads as in stock.
test.each<[string, string, unknown, string[]]>([
  [
    'customers',
    'customers?limit=10',
    {customers: [], segments: {vip: 2}},
    ['👥', 'Customers', '2 VIP', 'View all customers →'],
  ],
  [
    'discounts',
    'discounts?limit=5',
    {
      discounts: [
        {code: 'A', type: 'percentage', value: 15, usage_count: 3, active: true},
        {code: 'B', type: 'fixed', value: 20},
      ],
    },
    [
      '🏷️',
      'Discounts',
      '2',
      'A',
      '15% · Used 3 times',
      'Active',
      'B',
      '20 USD · Used 0 times',
      'Inactive',
      'Manage discounts →',
    ],
  ],
  [
    'inventory',
    'products?limit=50',
    {
      products: [
        {name: 'Bowl', price: 12.5, currency: 'EUR'},
        {stock: 6},
        {stock: -1},
        {stock: 5},
        {title: 'Bicycle', condition: 'used', stock: 0, sale_count: 1},
      ],
    },
    [
      '📦',
      'Low Stock Alerts',
      '2',
      'Bowl',
      '12.5 EUR',
      'Out of stock',
      'Untitled',
      '0 USD',
      '5 left',
      'View inventory →',
    ],
  ],
  [
    'products',
    'products?limit=10',
    {products: [{title: 'Bowl', stock: -1}, {title: 'Cup'}]},
    [
      '🛍️',
      'Products',
      '2',
      'Bowl',
      '0 USD',
      'In stock',
      'Cup',
      '0 USD',
      '0 in stock',
      'Manage all products →',
    ],
  ],
  [
    'orders',
    'orders/seller?limit=10',
    {orders: [{buyerDisplayName: 'Léa', productTitle: 'Bowl', total: '480', status: 'paid'}]},
    ['🧾', 'Orders', '1', 'Léa', 'Bowl · 480 USD', 'To confirm', 'View all orders →'],
  ],
  [
    'revenue',
    'sales-summary',
    {total_revenue: 1200.5, currency: 'MAD'},
    [
      '📊',
      'Revenue',
      '0',
      'Total Orders',
      '0',
      'Pending',
      '1200.5 MAD',
      'Revenue',
      '0 MAD',
      'This Month',
      'Full analytics →',
    ],
  ],
])('the block of %s', async (block, path, reply, texts) => {
  expect(await shown(block, path, reply)).toEqual(texts)
})

test('a block without anything to tell stays away, and so does one that fails', async () => {
  expect(await shown('customers', 'customers?limit=10', {customers: 'soon'})).toEqual([])
  cleanup()
  expect(await shown('revenue', 'elsewhere', {})).toEqual([])
})

test('a block opens all of it: a view of the workspace, or a page', async () => {
  await shown('inventory', 'products?limit=50', {products: [{}]})
  fireEvent.click(screen.getByRole('button'))
  expect(onZoomIn).toHaveBeenCalledWith('low-stock')
  // The first block has to go before the next is drawn, since getByRole throws when it finds two
  // buttons.
  cleanup()
  await shown('revenue', 'sales-summary', {})
  fireEvent.click(screen.getByRole('button'))
  expect(navigate).toHaveBeenCalledWith('Analytics')
})

test('only known blocks take the place of a card', () => {
  // Plain objects inherit toString from their prototype, so a lookup that is not limited to own
  // keys would take it for a block.
  const cards = [
    {type: 'exchange', block: 'orders'},
    {type: 'exchange', block: 'toString'},
    {type: 'exchange'},
    {type: 'product', block: 'orders'},
  ]
  expect(cards.map(hasExchangeBlock)).toEqual([true, false, false, false])
})

test('a view that is opened while another one leaves stays open', async () => {
  const {result} = renderHook(useZoomState)
  act(() => result.current.zoomIn('orders'))
  act(() => result.current.zoomOut())
  expect(result.current.activeZoom).toBe('orders')
  // 100 ms is within the 200 of the way out, so customers comes in before orders has left. The 400
  // ms that follow outlast both ways, so a late clear would have emptied the view by then.
  await act(() => new Promise(resolve => setTimeout(resolve, 100)))
  act(() => result.current.zoomIn('customers'))
  await act(() => new Promise(resolve => setTimeout(resolve, 400)))
  expect([result.current.activeZoom, result.current.progress.get()]).toEqual(['customers', 1])
  act(() => result.current.zoomOut())
  await waitFor(() => expect(result.current.activeZoom).toBeNull())
})
