import {act} from '@testing-library/react'
import {afterAll, afterEach, expect, test, vi} from 'vitest'
import type {CommerceOrder} from '@/lib/trade/api/types'
import {startSandbox} from '../../../sandbox/server'

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

const asked = vi.hoisted(() => [] as number[])
vi.mock('@/lib/orders/api/orders', async load => ({
  ...(await load<object>()),
  /** A shop with four thousand of them. The latest sixty have their seller's yes. */
  async getSellerOrders({cursor = '0', limit}: {cursor?: string; limit: string}) {
    const [from, count] = [Number(cursor), Number(limit)]
    asked.push(count)
    await new Promise(done => setTimeout(done, 20))
    const orders = Array.from({length: count}, (_, i) => ({
      id: `o${from + i}`,
      orderNumber: `${10_000 + from + i}`,
      status: from + i < 60 ? 'confirmed' : 'pending',
      confirmedAt: from + i < 60 ? '2027-01-01T10:00:00Z' : undefined,
    }))
    const end = from + count
    return {orders, cursor: end < 4000 ? `${end}` : undefined, hasMore: end < 4000}
  },
}))

const {createStore} = await import('@/base/store')
const {queryClient} = await import('@/state/queries/client')
const {closeApp, openApp, useBackend} = await import('@/state/queries/testing')
const {showStanding} = await import('@/state/orders/queries/orders')
const {useFoundSales} = await import('./useFoundSales')

afterEach(() => {
  closeApp()
  asked.length = 0
})
afterAll(() => sandbox.close())

test('a search ends at the order whose number was typed, and shows a move at once', async () => {
  const words = createStore('')
  const app = await openApp(sandbox.accounts.amina, () => {
    useBackend()
    return useFoundSales({steps: [], words: words.useValue()})
  })
  await app.find(({found}) => found.length === 20)
  act(() => words.set('10250'))
  const {query} = await app.find(({found}) => found[0]?.id === 'o250' && {query: app.now.query})
  await act(() => new Promise(done => setTimeout(done, 100)))
  expect([asked, query.hasNextPage]).toEqual([[20, 100, 100, 100], false])

  act(() => showStanding(queryClient, 'o250', {status: 'confirmed'} as Partial<CommerceOrder>))
  await app.find(({found}) => found[0]?.status === 'confirmed')
  expect(asked).toHaveLength(4)
})

test('what waits for a yes is found behind pages of what has it', async () => {
  const app = await openApp(sandbox.accounts.amina, () => {
    useBackend()
    return useFoundSales({steps: ['confirm'], words: ''})
  })
  const {found} = await app.find(({found}) => found.length > 0 && {found})
  expect([found[0]?.id, found.length, asked.length]).toEqual(['o60', 20, 4])
})
