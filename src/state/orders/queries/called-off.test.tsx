import {afterAll, afterEach, expect, test} from 'vitest'
import {startSandbox} from '../../../../sandbox/server'

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

const {closeApp, openApp, useBackend} = await import('@/state/queries/testing')
const {saleFromOrder} = await import('@/lib/orders/sale')
const {totalsOf} = await import('@/lib/shop/stock')
const {useInventoryLevelsQuery} = await import('@/state/shop/queries/inventory')
const {useProductQuery} = await import('@/state/shop/queries/products')
const {useCustomerPages, useCustomersQuery} = await import('./customers')
const {useOrderQuery} = await import('./orders')
const {useReturnsQuery} = await import('./returns')
const {useSaleActionMutation} = await import('./sales/actions')

afterEach(closeApp)
afterAll(() => sandbox.close())

const useBowl = () => useProductQuery('honest-bowl')
test.each([
  {status: 404, path: '*/products/honest-bowl', use: useBowl},
  {status: 403, path: '*/products/honest-bowl', use: useBowl},
  {status: 403, path: '*/returns', use: () => useReturnsQuery()},
  {status: 403, path: '*/customers', use: () => useCustomerPages({})},
])(
  '$path, answered with $status, shows no more, also without a network, until it is there again',
  async ({status, path, use}) => {
    const app = await openApp(sandbox.accounts.lea, () => {
      useBackend()
      return use()
    })
    await app.find(({data}) => data)
    sandbox.faults.next(path, {status})
    await app.now.refetch()
    await app.find(({data, error}) => !data && error)
    sandbox.faults.next(path, {drop: true})
    await app.now.refetch()
    expect(app.now).toMatchObject({data: undefined, error: {status}})
    await app.now.refetch()
    await app.find(({data}) => data)
  },
)

test('what a seller declines can be sold again, and counts for no customer', async () => {
  const app = await openApp(sandbox.accounts.amina, () => {
    useBackend()
    const levels = useInventoryLevelsQuery('tea-bowl').data
    const customers = useCustomersQuery().data?.customers
    return {
      order: useOrderQuery('sale-38').data,
      answer: useSaleActionMutation().mutateAsync,
      figures: [
        useProductQuery('tea-bowl').data?.stock,
        levels && totalsOf(levels).available,
        customers?.reduce((sum, one) => sum + (one.total_spent ?? 0), 0),
      ],
    }
  })
  const known = await app.find(now => now.order && !now.figures.includes(undefined) && now)
  const [stock = 0, available = 0, spent = 0] = known.figures
  await app.now.answer({sale: saleFromOrder(known.order!), action: 'refused'})
  await app.find(({figures}) => figures[0] !== stock && figures[2] !== spent)
  expect(app.now.figures).toEqual([stock + 2, available + 2, spent - 480])
})
