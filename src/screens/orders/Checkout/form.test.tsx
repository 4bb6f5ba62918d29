import {act} from '@testing-library/react'
import {afterAll, afterEach, expect, test} from 'vitest'
import type {BasketItem} from '@/lib/trade/api/types'
import {startSandbox} from '../../../../sandbox/server'

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

const {closeApp, openApp, useBackend} = await import('@/state/queries/testing')
const {addToBasket} = await import('@/lib/orders/api/basket')
const {useBasketQuery} = await import('@/state/orders/queries/basket')
const {useOwnedNoted} = await import('@/state/library/useOwnsFile')
const {useCheckoutForm} = await import('./form')
const {useCheckOrder} = await import('./useCheckOrder')

afterEach(closeApp)
afterAll(() => sandbox.close())

const NOTHING: BasketItem[] = []

/** The checkout of somebody’s basket, with one more thing in it. */
async function openWith(name: string, productId?: string) {
  const app = await openApp(sandbox.accounts[name], () => {
    useBackend()
    const {data, refetch} = useBasketQuery()
    const form = useCheckoutForm(useOwnedNoted(data?.items ?? NOTHING))
    return {refetch, check: useCheckOrder(form, () => {}), ...form}
  })
  if (productId) await addToBasket(productId)
  await app.now.refetch()
  return app
}

test('ways of delivery that are known stand, also when they can’t be asked for once more', async () => {
  const app = await openApp(sandbox.accounts.amina, () => {
    useBackend()
    const {data, refetch} = useBasketQuery()
    return {refetch, ...useCheckoutForm(data?.items ?? NOTHING)}
  })
  await addToBasket('thyme-honey')
  await app.now.refetch()
  const {refetch} = await app.find(({ways}) => ways.rate && ways)
  sandbox.faults.next(/shipping/, {drop: true})
  expect((await refetch()).isError).toBe(true)
  app.redraw()
  expect(app.now.ways).toMatchObject({isError: false, rate: {}})
})

test('a way of delivery that names no currency costs no other price by the time of the order', async () => {
  sandbox.faults.next(/shipping/, {without: 'currency', times: 20})
  const app = await openWith('amina')
  const {ways} = await app.find(now => now.ways.rate && now)
  act(() => ways.pick('courier'))
  await app.find(now => now.ways.rate?.rateAmount)
  await app.now.check()
  sandbox.faults.clear()
})

test('as long as nobody has said how a basket can be paid for, its shops tell it', async () => {
  const held = sandbox.faults.hold('*/checkout/capabilities')
  const app = await openApp(sandbox.accounts.samir, () => {
    useBackend()
    const {data, refetch} = useBasketQuery()
    return {refetch, ...useCheckoutForm(data?.items ?? NOTHING)}
  })
  await addToBasket('thyme-honey')
  await addToBasket('light-presets')
  await app.now.refetch()
  const {payment} = await app.find(now => now.payment.ways.card && now.items.length > 0 && now)
  expect(payment).toMatchObject({ways: {cod: false, card: true}, method: 'stripe'})
  expect(payment.blocker?.product.id).toBe('light-presets')
  held.letGo()
})

test('a file is paid by card although its shop’s profile doesn’t come', async () => {
  sandbox.faults.next(/\/commerce\/store\//, {drop: true, times: 20})
  const app = await openWith('karim', 'light-presets')
  const {payment} = await app.find(now => now.payment.ways.card && now)
  expect(payment).toMatchObject({ways: {cod: false, card: true}, method: 'stripe'})
  sandbox.faults.clear()
})

test('a file on its buyer’s shelf is not sold to them again, and a shelf that fails holds up nothing', async () => {
  const isOwned = ({items}: {items: BasketItem[]}) =>
    items.find(({product}) => product.id === 'light-presets')?.isOwned
  const app = await openWith('amina', 'light-presets')
  expect(await app.find(isOwned)).toBe(true)
  closeApp()
  sandbox.faults.next(/\/library\/purchases/, {drop: true, times: 20})
  const failed = await openWith('amina')
  expect(
    await failed.find(now => now.items.length > 0 && now.ways.rate && isOwned(now) === false),
  ).toBe(true)
  sandbox.faults.clear()
})

test('a shelf that is read between the press and the order still counts', async () => {
  const shelf = sandbox.faults.hold(/\/library\/purchases/)
  const app = await openWith('amina')
  await app.find(now => now.items.length > 0 && now.ways.rate)
  const basket = sandbox.faults.hold('*/commerce/basket', {method: 'GET'})
  const checked = expect(app.now.check()).rejects.toThrow(/can’t be bought/)
  await basket.arrived
  shelf.letGo()
  await app.find(({items}) => items.some(({isOwned}) => isOwned))
  basket.letGo()
  await checked
})
