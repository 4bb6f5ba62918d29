import {afterAll, expect, test} from 'vitest'
import {startSandbox} from '../../../../sandbox/server'

const sandbox = await startSandbox({port: 0})
Object.assign(globalThis, {__MIRVAK_SETTINGS__: sandbox.settings})
const {getMirvakApiClient} = await import('@/lib/api/mirvak/client')
const {registerUser} = await import('@/lib/api/mirvak/users')
const {gatherNeedsYou} = await import('./needs-you')
const {salesToConfirm} = await import('./sales')
afterAll(() => sandbox.close())

async function signIn(name: string) {
  const {did, handle, password} = sandbox.accounts[name]
  const answer = await fetch(
    `${sandbox.settings.MIRVAK_SERVICE}/xrpc/com.atproto.server.createSession`,
    {
      method: 'POST',
      headers: {'Content-Type': 'application/json'},
      body: JSON.stringify({identifier: handle, password}),
    },
  )
  const {accessJwt} = await answer.json()
  const {data} = await registerUser({did, handle, accessJwt})
  getMirvakApiClient().setAuth(did, data!.token!)
}

test('a seller’s open orders and bookings are gathered, and nobody else’s', async () => {
  await signIn('youssef')
  const {orders, bookings} = await gatherNeedsYou()
  expect(salesToConfirm(orders, bookings).map(({kind, total}) => [kind, total])).toEqual([
    ['order', 410],
    ['order', 240],
    ['booking', 350],
  ])
  await signIn('karim')
  expect(await gatherNeedsYou()).toEqual({orders: [], bookings: []})
})

test('a sale with odd fields is told of without them', async () => {
  await signIn('karim')
  const sale = {id: 'o1', status: 'pending', createdAt: '2026-01-02T10:00:00.000Z', total: '5'}
  const odd = {...sale, productTitle: {en: 'Bowl'}, currency: 'dirham'}
  const orders = [null, odd, {...sale, createdAt: 'soon'}]
  sandbox.faults.next('*/orders/seller', {body: {success: true, data: {orders}}, times: 3})
  const found = await gatherNeedsYou()
  expect(salesToConfirm(found.orders, found.bookings)).toEqual([
    expect.objectContaining({id: 'o1', title: '', total: 5, currency: 'USD'}),
  ])
})
