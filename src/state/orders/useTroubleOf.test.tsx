import {act} from '@testing-library/react'
import {afterAll, afterEach, expect, test, vi} from 'vitest'
import {preview} from '@/platform/preview'
import {startSandbox} from '../../../sandbox/server'
import {callsTo} from '../../../sandbox/test-calls'

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

const {closeApp, openApp, useBackend} = await import('@/state/queries/testing')
const {useOrderQuery} = await import('./queries/orders')
const {useTroubleOf} = await import('./useTroubleOf')

afterEach(closeApp)
afterAll(() => sandbox.close())

const {ask, backendToken} = callsTo(sandbox)

async function as(name: string) {
  const token = await backendToken(name)
  return async (path: string, body: object = {}, method = 'POST') =>
    (await ask(`/api/v1/commerce${path}`, {token, body, method})).data
}

test('what is sent back and argued over at once is one answer, and ends with a full refund', async () => {
  const [amina, lea] = [await as('amina'), await as('lea')]
  const shippingAddress = {
    name: 'Léa',
    line1: '12 rue',
    city: 'Lyon',
    country: 'FR',
    phone: '0639980104',
  }
  const wanted = {productId: 'small-plate', quantity: 1, paymentMethod: 'cod', source: 'app'}
  const {orderId} = await lea('/checkout', {...wanted, shippingAddress})
  for (const status of ['confirmed', 'delivered']) {
    await amina(`/orders/${orderId}/status`, {status}, 'PATCH')
  }
  const complain = () => lea('/disputes', {orderId, reason: 'damaged'})
  const settle = async (by: typeof lea, outcome: object) =>
    by(`/disputes/${(await complain()).id}/resolve`, outcome)
  const look = async (name: 'amina' | 'lea') => {
    const app = await openApp(sandbox.accounts[name], () => {
      useBackend()
      const {data} = useOrderQuery(orderId)
      const trouble = useTroubleOf(data ?? sandbox.orders[0], name === 'lea', !!data)
      return data && {...trouble, total: data.total}
    })
    const seen = await app.find(now => now?.isKnown && now)
    closeApp()
    return seen
  }

  const {id} = await lea('/returns', {orderId, reason: 'Big', reasonCategory: 'changed_mind'})
  await amina(`/returns/${id}/approve`)
  await settle(amina, {outcome: 'partial_refund', amount: 10})
  await settle(amina, {outcome: 'replacement'})
  await settle(lea, {outcome: 'withdrawn'})
  const {total, ...before} = await look('amina')
  expect(before).toMatchObject({isOpen: true, isPromisedAnew: true, back: 10, left: total - 10})

  await complain()
  await amina(`/returns/${id}/refund`)
  const after = {isOpen: false, isAllBack: true, back: total, left: 0}
  expect(await look('amina')).toMatchObject(after)
  expect(await look('lea')).toMatchObject(after)

  // That it was given back in cash is only the shop's word.
  await complain()
  expect(await look('amina')).toMatchObject({...after, isOpen: true})
})

test('whoever comes back to the app reads how a return and a dispute stand by then', async () => {
  const [amina, hugo] = [await as('amina'), await as('hugo')]
  const {data} = await ask('/api/v1/commerce/returns?role=buyer&status=pending', {
    token: await backendToken('hugo'),
  })
  const [asked] = data.returns
  const order = sandbox.orders.find(({id}) => id === asked.orderId)!
  const app = await openApp(sandbox.accounts.hugo, () => {
    useBackend()
    return useTroubleOf(order, true)
  })
  await app.find(({sentBack}) => sentBack?.status === 'pending')
  act(() => preview.appState.set('background'))
  await amina(`/returns/${asked.id}/approve`)
  await hugo('/disputes', {orderId: order.id, reason: 'damaged'})
  vi.useFakeTimers({toFake: ['Date'], now: Date.now() + 60_000})
  act(() => preview.appState.set('active'))
  await app.find(({sentBack, arguing}) => sentBack?.status === 'approved' && arguing)
  vi.useRealTimers()
})
