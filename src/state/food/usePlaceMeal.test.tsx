import {act} from '@testing-library/react'
import {afterAll, afterEach, expect, test, vi} from 'vitest'
import type {PaymentMethod} from '@/lib/trade/api/types'
import {startSandbox} from '../../../sandbox/server'

const sandbox = await startSandbox({port: 0})
sandbox.otherSide.stop()
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

const showNotice = vi.hoisted(() => vi.fn(async (_: {title: string}) => 'ok'))
vi.mock('@/state/shell/notices', () => ({showNotice}))

const {closeApp, openApp, useBackend} = await import('@/state/queries/testing')
const {resetAccountData} = await import('@/base/account-scope')
const {readFoodMenu} = await import('@/lib/food/api/requests')
const {useMyOpenFoodOrdersQuery} = await import('@/state/food/queries/orders')
const {usePlaceMeal} = await import('./usePlaceMeal')

const {lea} = sandbox.accounts
const CHECKOUT = '/api/v1/commerce/checkout'

afterEach(() => {
  closeApp()
  sandbox.faults.clear()
  showNotice.mockClear()
})
afterAll(() => sandbox.close())

const meals = () => sandbox.kitchens.ordersOf(lea.did).map(({id}) => id)

async function openKitchen() {
  const app = await openApp(lea, () => {
    useBackend()
    return {place: usePlaceMeal(), open: useMyOpenFoodOrdersQuery(false).data}
  })
  const {store, sections} = (await readFoodMenu('darnaji'))!
  const [dish] = sections[0]!.items
  const [size] = dish!.modifier_groups[0]!.modifiers
  const order = (quantity: number, paymentMethod: PaymentMethod = 'cod') =>
    act(() =>
      app.now.place(
        {
          sellerDid: store.sellerDid,
          storeHandle: store.handle,
          fulfillment: 'pickup',
          items: [{product_id: dish!.product_id!, quantity, modifiers: [size!.id]}],
          paymentMethod,
          source: 'app',
        },
        `${quantity} meals`,
      ),
    )
  return {app, order}
}

test('a meal that was heard is not cooked twice, also when something else is wished by then', async () => {
  const {app, order} = await openKitchen()
  for (const next of [() => order(2), () => order(1, 'stripe')]) {
    await app.find(({open}) => open?.length === meals().length)
    sandbox.faults.next(CHECKOUT, {lose: true})
    expect(await order(1)).toMatchObject({is: 'not placed'})
    const [heard, ...others] = meals()
    expect(await next()).toEqual({is: 'placed', orderId: heard, sessionUrl: undefined})
    expect(meals()).toEqual([heard, ...others])
  }
  expect(showNotice.mock.calls.map(([{title}]) => title)).toEqual([
    'This has already been ordered',
    'This has already been ordered',
  ])

  // The same wish is the same order without a word, and what comes after it is another one.
  await app.find(({open}) => open?.length === 2)
  sandbox.faults.next(CHECKOUT, {lose: true})
  await order(3)
  expect(await order(3)).toMatchObject({is: 'placed'})
  expect(meals()).toHaveLength(3)
  await order(1)
  expect(meals()).toHaveLength(4)
  expect(showNotice).toHaveBeenCalledTimes(2)
})

test('a meal that was heard is not cooked twice after a restart either', async () => {
  const {order} = await openKitchen()
  sandbox.faults.next(CHECKOUT, {lose: true})
  await order(6)
  const heard = meals()
  // The phone keeps its storage, and the app remembers nothing.
  closeApp()
  resetAccountData()
  const {order: orderAnew} = await openKitchen()
  expect(await orderAnew(7)).toMatchObject({is: 'placed', orderId: heard[0]})
  expect(meals()).toEqual(heard)
  expect(showNotice).toHaveBeenCalledOnce()
  // Whoever wants another one all the same gets it.
  await orderAnew(7)
  expect(meals()).toHaveLength(heard.length + 1)
})

test.each(['delivered', 'cancelled'] as const)(
  'after a lost answer, the same meal is cooked anew once the first one is %s',
  async status => {
    const {order} = await openKitchen()
    sandbox.faults.next(CHECKOUT, {lose: true})
    await order(5)
    const [heard, ...others] = meals()
    sandbox.kitchens.ordersOf(lea.did)[0]!.status = status
    const placed = await order(5)
    const [anew, ...before] = meals()
    expect(before).toEqual([heard, ...others])
    expect(placed).toMatchObject({is: 'placed', orderId: anew})
  },
)
