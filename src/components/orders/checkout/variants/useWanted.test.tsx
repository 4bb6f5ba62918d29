import {afterAll, afterEach, expect, test} from 'vitest'
import {startSandbox} from '../../../../../sandbox/server'

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

const {closeApp, openApp, useBackend} = await import('@/state/queries/testing')
const {useShelfPurchases} = await import('@/state/library/queries/shelf/purchases')
const {useWanted} = await import('./useWanted')

afterEach(() => {
  closeApp()
  sandbox.faults.clear()
})
afterAll(() => sandbox.close())

const FILE = {id: '7', price: 40, currency: 'MAD', status: 'active', deliveryMethod: 'digital'}
const bought = {id: 'file', orderId: 'order', productId: 7, downloadUrl: 'https://files.example/7'}
const OWNED = 'This lies on your shelf already.'

test.each([
  ['a file that lies on the shelf', FILE, bought, OWNED],
  ['one whose time on the shelf is over', FILE, {...bought, expiresAt: '2020-01-01'}, undefined],
  ['another file', {...FILE, id: '8'}, bought, undefined],
])('%s', async (_, product, purchase, closed) => {
  const body = {success: true, data: [purchase]}
  sandbox.faults.next('*/library/purchases', {status: 200, body})
  const app = await openApp(sandbox.accounts.karim, () => {
    useBackend()
    const wanted = useWanted(product as never, [])
    return {wanted, shelf: useShelfPurchases(false)}
  })
  await app.find(({shelf}) => shelf.purchases.length)
  expect(app.now.wanted.closed).toBe(closed)
})

test('what the buyer has told before stands until they choose anew', async () => {
  const size = (value: string) => ({
    id: value,
    isActive: true,
    optionValues: [{optionName: 'Size', value}],
  })
  const rug = {...FILE, deliveryMethod: 'shipping'}
  const app = await openApp(undefined, () =>
    useWanted(rug as never, [size('small'), size('large')], {quantity: 2, variantId: 'large'}),
  )
  expect(app.now).toMatchObject({quantity: 2, variant: {id: 'large'}, block: undefined})
})
