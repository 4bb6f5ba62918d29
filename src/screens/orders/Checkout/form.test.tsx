import {afterAll, afterEach, expect, test} from 'vitest'
import type {BasketItem} from '@/lib/trade/api/types'
import {startSandbox} from '../../../../sandbox/server'

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

const {closeApp, openApp, useBackend} = await import('@/state/queries/testing')
const {addToBasket} = await import('@/lib/orders/api/basket')
const {useBasketQuery} = await import('@/state/orders/queries/basket')
const {useCheckoutForm} = await import('./form')

afterEach(closeApp)
afterAll(() => sandbox.close())

const NOTHING: BasketItem[] = []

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
