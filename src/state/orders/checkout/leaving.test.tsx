import {cleanup} from '@testing-library/react'
import {afterAll, expect, test, vi} from 'vitest'
import {startSandbox} from '../../../../sandbox/server'

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

const showNotice = vi.hoisted(() => vi.fn(async (_: {body: string}) => null))
vi.mock('@/state/shell/notices', () => ({showNotice}))

const {closeApp, openApp, useBackend} = await import('@/state/queries/testing')
const {textOf} = await import('@/lib/errors/texts')
const {useTellUnordered} = await import('./leaving')
const {useOrderProduct} = await import('./ordering')

afterAll(() => {
  closeApp()
  return sandbox.close()
})

test('an order that is left during its last look is not made, and its buyer hears so', async () => {
  const app = await openApp(sandbox.accounts.samir, () => {
    useBackend()
    const {order} = useOrderProduct()
    const {fail, checkHere} = useTellUnordered(() => {}, {title: 'Lamp', open() {}})
    const purchase = {
      productId: 'pierced-lamp',
      quantity: 1,
      shippingAddress: {name: 'Samir'},
      paymentMethod: 'cod',
      source: 'app',
    } as const
    return {
      place: (look: () => Promise<unknown>) =>
        order(purchase, () => checkHere(look)).catch(error => fail(error, textOf(error, ''))),
    }
  })
  let looked = () => {}
  const isLooking = Promise.withResolvers<void>()
  const placed = app.now.place(() => {
    isLooking.resolve()
    return new Promise<void>(done => (looked = done))
  })
  await isLooking.promise
  cleanup()
  looked()
  await placed
  const words = 'You left before it was ordered. Nothing has been ordered.'
  expect(showNotice.mock.calls.map(([{body}]) => body)).toEqual([words])
  expect(sandbox.requests.filter(({path}) => path.endsWith('/checkout'))).toEqual([])
})
