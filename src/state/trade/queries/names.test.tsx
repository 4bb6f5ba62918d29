import {afterAll, afterEach, expect, test} from 'vitest'
import {startSandbox} from '../../../../sandbox/server'

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

const {closeApp, openApp, useBackend} = await import('@/state/queries/testing')
const {useProfileQuery} = await import('@/state/people/queries/profile/query')
const {useProductQuery, useSellerProductsQuery} = await import('@/state/shop/queries/products')

const {amina, youssef} = sandbox.accounts

afterEach(() => {
  closeApp()
  sandbox.faults.clear()
})
afterAll(() => sandbox.close())

test('what a seller offers bears the new name as soon as the profile tells it', async () => {
  const app = await openApp(youssef, () => {
    useBackend()
    const {data: listed} = useSellerProductsQuery(amina.did)
    return {
      product: useProductQuery('tea-bowl').data,
      listed: listed?.pages[0]?.products,
      profile: useProfileQuery({did: amina.did}),
    }
  })
  const {product, profile} = await app.find(
    now => now.product && now.listed && now.profile.data && now,
  )
  expect(product?.sellerDisplayName).toBe('Amina Haddad')
  const asked = () =>
    sandbox.requests.filter(({path}) => path.includes('/commerce/products')).length
  const before = asked()
  const body = {...profile.data, displayName: 'Amina of the bowls'}
  sandbox.faults.next('*getProfile', {status: 200, body, times: 5})
  await profile.refetch()
  const {listed} = await app.find(
    now => now.product?.sellerDisplayName === 'Amina of the bowls' && now,
  )
  expect(new Set(listed?.map(one => one.sellerDisplayName))).toEqual(
    new Set(['Amina of the bowls']),
  )
  expect(asked()).toBe(before)
})
