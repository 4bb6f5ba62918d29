/*
 * Archives a product through the real hooks against a sandbox server, while the re-read of the
 * lists is held back. What the app shows before that reading is let go must therefore come from
 * the cache the change itself has mended.
 */
import {act} from '@testing-library/react'
import {afterAll, afterEach, expect, test} from 'vitest'
import {startSandbox} from '../../../sandbox/server'

/**
 * The settings have to stand on `globalThis` before the app's modules load, so those are imported
 * dynamically below; static imports would run first.
 */
const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

const {closeApp, openApp, useBackend} = await import('@/state/queries/testing')
const {useSellerProductsQuery, useSellerProductsSearch} = await import('./queries/products')
const {useProductChanges} = await import('./useProductChanges')

afterEach(() => {
  closeApp()
  sandbox.faults.clear()
})
afterAll(() => sandbox.close())

test('what is changed in a list or a search shows before either is read anew', async () => {
  const {did} = sandbox.accounts.amina
  const app = await openApp(sandbox.accounts.amina, () => {
    useBackend()
    const lists = [
      useSellerProductsQuery(did, undefined),
      useSellerProductsSearch(did, undefined, true),
    ]
    // Asks for active products alone: here the archived jug has to vanish, not merely change its
    // status.
    const onSale = useSellerProductsSearch(did, 'active', true).data?.pages[0]?.products
    return {
      found: lists.map(({data}) =>
        data?.pages.flatMap(({products}) => products).find(({id}) => id === 'left-jug'),
      ),
      isOnSale: onSale?.some(({id}) => id === 'left-jug'),
      changes: useProductChanges({isOn: false, end() {}}),
    }
  })
  await app.find(now => now.isOnSale && now.found.every(one => one?.status === 'active'))
  // The test tells searches by their limit of 100. An unchanged count at the end shows that none
  // was asked again.
  const searches = () => sandbox.requests.filter(({query}) => query.limit === '100').length
  const before = searches()
  const reading = sandbox.faults.hold('*/commerce/products', {method: 'GET'})
  act(() => app.now.changes.archive(['left-jug']))
  await app.find(({found}) => found.every(one => one?.status === 'archived'))
  expect(app.now.isOnSale).toBe(false)
  await reading.arrived
  reading.letGo()
  expect(searches()).toBe(before)
})
