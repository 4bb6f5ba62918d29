import {act} from '@testing-library/react'
import {afterAll, afterEach, expect, test} from 'vitest'
import {HOUR} from '@/base/time'
import {startSandbox} from '../../../sandbox/server'
import {callsTo} from '../../../sandbox/test-calls'

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

const {closeApp, openApp, useBackend} = await import('@/state/queries/testing')
const {write} = await import('@/state/persisted')
const {becomeSeller} = await import('@/state/shell/preferences/seller-record')
const {figureOf, useToday} = await import('./today')

const {amina, darnaji, zineb} = sandbox.accounts

afterEach(() => {
  sandbox.faults.clear()
  closeApp()
})
afterAll(() => sandbox.close())

function useNow() {
  useBackend()
  return useToday(new Date())
}

test('a seller’s day: what waits, what came in, and one part that fails leaves the rest', async () => {
  sandbox.faults.next('*/sales-summary', {status: 500, times: 20})
  const app = await openApp(amina, useNow)
  const day = await app.find(
    now => now.kind === 'shop' && now.takings === null && now.week && now.coming && now,
  )
  expect(day.toConfirm).toHaveLength(4)
  expect(day.isPartial).toBe(true)
  expect(day.week?.currency).toBe('MAD')
})

test('a seller has errands of their own, and cash that somebody else has brought', async () => {
  const {ask, backendToken} = callsTo(sandbox)
  const noon = new Date(new Date().setHours(12, 0, 0, 0))
  const at = (hours: number) => new Date(noon.getTime() + hours * HOUR).toISOString()
  const [one] = sandbox.diary.bookings.values()
  const own = {...one, customer_did: amina.did, status: 'confirmed', date_from: null}
  const book = (id: string, from: number, to: number) =>
    sandbox.diary.bookings.set(id, {...own, id, starts_at: at(from), ends_at: at(to)})
  book('haircut', 2, 3)
  book('night', 6, 25)
  book('tomorrow', 26, 27)

  const order = sandbox.orders.find(
    ({sellerDid, status, paymentMethod}) =>
      sellerDid === amina.did && status === 'shipped' && paymentMethod === 'cod',
  )!
  const token = await backendToken('amina')
  const body = {orderId: order.id, duty: 'delivery', resourceId: 'team-sami'}
  await ask('/api/v1/jobs/assign', {token, body})
  const his = await backendToken('sami')
  const {data} = await ask('/api/v1/jobs/mine', {token: his})
  await ask(`/api/v1/jobs/${data.jobs[0].id}/complete`, {token: his, body: {}})

  const app = await openApp(amina, () => {
    useBackend()
    return useToday(noon)
  })
  const day = await app.find(
    now => now.kind === 'shop' && !!now.brought?.length && now.booked && now,
  )
  expect(day.booked?.map(({id}) => id)).toEqual(['haircut'])
  expect(day.brought?.map(({id}) => id)).toEqual([order.id])
  order.status = 'delivered'
  await day.retry()
  await app.find(now => now.kind === 'shop' && now.brought?.length === 0)
})

test('a meal stands in a cook’s day until it has left the kitchen', async () => {
  const app = await openApp(darnaji, useNow)
  const day = await app.find(now => now.kind === 'shop' && now.toSend && now)
  const here = sandbox.orders.filter(
    ({sellerDid, status}) =>
      sellerDid === darnaji.did && (status === 'preparing' || status === 'ready'),
  )
  expect(here.length).toBeGreaterThan(1)
  expect(day.toSend?.map(({id}) => id).sort()).toEqual(here.map(({id}) => id).sort())
})

test('who sells nothing has a day, too; without any answer there is none, but a way to ask again', async () => {
  const app = await openApp(zineb, useNow)
  const day = await app.find(now => now.kind === 'person' && now.bookings && now.orders && now)
  expect(day.isPartial).toBe(false)
  closeApp()
  sandbox.faults.next('*/store/*', {status: 500, times: 20})
  const failed = await openApp(zineb, useNow)
  await failed.find(({kind, retry}) => kind === 'failed' && retry)
})

test('who sells now and then without a shop has a seller’s day only while somebody waits', async () => {
  const [one] = sandbox.orders
  const order: typeof one = {
    ...one!,
    id: 'bicycle',
    sellerDid: zineb.did,
    status: 'pending',
    paymentMethod: 'cod',
  }
  sandbox.orders.push(order)
  const open = async () => {
    const app = await openApp(zineb, useNow)
    await act(becomeSeller)
    return app
  }
  const selling = await open()
  await selling.find(now => now.kind === 'shop' && now.toConfirm.length === 1)
  closeApp()
  order.status = 'completed'
  const buying = await open()
  await buying.find(now => now.kind === 'person' && now.orders)
  closeApp()

  const {ask, backendToken} = callsTo(sandbox)
  order.buyerDid = amina.did
  const body = {orderId: order.id, reason: 'damaged'}
  const token = await backendToken('amina')
  expect((await ask('/api/v1/commerce/disputes', {token, body})).success).toBe(true)
  const blamed = await open()
  await blamed.find(({kind}) => kind === 'shop')
  await write('sellerOnboarding', undefined)
})

test('a seller for whom nobody waits keeps their day while their shop can’t be read', async () => {
  sandbox.faults.next('*/store/*', {status: 500, times: 20})
  const app = await openApp(zineb, useNow)
  await act(becomeSeller)
  await app.find(({kind}) => kind === 'shop')
  await write('sellerOnboarding', undefined)
})

test.each([
  ['nothing at all', [], null],
  ['nothing yet', [['MAD', 0]], {currency: 'MAD', amount: 0, isMore: false}],
  [
    'another currency than the shop’s',
    [
      ['MAD', 0],
      ['EUR', 12],
    ],
    {currency: 'EUR', amount: 12, isMore: false},
  ],
  [
    'several, which are never added up',
    [
      ['MAD', 5],
      ['EUR', 12],
    ],
    {currency: 'MAD', amount: 5, isMore: true},
  ],
] as const)('the figure of a day: %s', (_, lines, figure) => {
  expect(figureOf(lines.map(([currency, amount]) => ({currency, amount})))).toEqual(figure)
})
