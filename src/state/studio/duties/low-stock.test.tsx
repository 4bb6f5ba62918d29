import {waitFor} from '@testing-library/react'
import {afterAll, afterEach, expect, test, vi} from 'vitest'
import {startSandbox} from '../../../../sandbox/server'

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

const PAGES = 15
const asked = vi.hoisted(() => [] as (string | undefined)[])
vi.mock('@/lib/shop/api/products', async load => ({
  ...(await load<object>()),
  /** A shop with fifteen pages of products, of which one on each runs low. */
  async getSellerProducts(_did: string, {cursor = '0'}: {cursor?: string} = {}) {
    asked.push(cursor)
    await new Promise(done => setTimeout(done, 10))
    const page = Number(cursor)
    const products = [0, 1].map(i => ({id: `${page}-${i}`, stock: i ? 50 : 2, images: []}))
    const hasMore = page < PAGES - 1
    return {products, cursor: hasMore ? `${page + 1}` : undefined, hasMore}
  },
}))

const {closeApp, openApp, useBackend} = await import('@/state/queries/testing')
const {useLowStockProducts} = await import('./low-stock')

afterEach(() => {
  closeApp()
  asked.length = 0
})
afterAll(() => sandbox.close())

test.each([
  ['a report reads ten pages at most, and says that there are more', false, 10],
  ['whoever looks at these products sees all of them', true, PAGES],
])('%s', async (_, toEnd, pages) => {
  const app = await openApp(sandbox.accounts.amina, () => {
    useBackend()
    return useLowStockProducts({toEnd})
  })
  await waitFor(() => expect(app.now.items).toHaveLength(pages))
  await new Promise(done => setTimeout(done, 100))
  expect([app.now.isMore, app.now.isLoading, asked.length]).toEqual([!toEnd, false, pages])
})
