import {afterAll, afterEach, beforeEach, expect, test} from 'vitest'
import {startSandbox} from '../../../../sandbox/server'

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

const {closeApp, openApp, useBackend} = await import('@/state/queries/testing')
const {account} = await import('@/storage')
const {useMoney} = await import('./money')
const {useStoreCurrency} = await import('./seller')

const {amina, hugo, karim} = sandbox.accounts
const now = new Date()

beforeEach(() => {
  sandbox.requests.length = 0
})
afterEach(() => {
  closeApp()
  sandbox.faults.clear()
  sandbox.purse.hasMoneySummary = true
})
afterAll(() => sandbox.close())

function useOwnMoney() {
  useBackend()
  return useMoney(now)
}

const ready = async (person = amina) => {
  const app = await openApp(person, useOwnMoney)
  return app.find(money => money.kind === 'ready' && money)
}

test('the phone comes to the same sums as the backend', async () => {
  const told = await ready()
  expect(told).toMatchObject({unknown: false, view: {empty: false, period: {kind: 'all'}}})
  const [cash] = told.view.week
  const shared = cash.byMethod.reduce((sum, {amount}) => sum + amount, 0)
  expect(shared).toBe(cash.collected)
  closeApp()
  sandbox.purse.hasMoneySummary = false
  const {view} = await ready()
  expect(view).toEqual({...told.view, period: {kind: 'since', from: expect.any(Date)}})
})

test('whoever sells nothing is told so', async () => {
  expect((await ready(hugo)).view.empty).toBe(true)
})

test('without a shop of its own, the week is told in what was sold', async () => {
  const {view} = await ready(karim)
  expect(view.week.map(({currency}) => currency)).toEqual(['MAD'])
})

test('the shares are only added: without them the sums show all the same', async () => {
  sandbox.faults.hold('*/orders/seller')
  const {view} = await ready()
  expect(view.week[0].collected).toBeGreaterThan(0)
  expect(view.week[0].byMethod).toEqual([])
})

test('sums that would be too low are not told', async () => {
  sandbox.purse.hasMoneySummary = false
  const createdAt = now.toISOString()
  const orders = [{id: 'o1', status: 'completed', total: 5, createdAt}]
  const data = {orders, cursor: 'on', hasMore: true}
  sandbox.faults.next('*/orders/seller', {body: {success: true, data}, times: 20})
  expect((await ready()).unknown).toBe(true)
  expect(sandbox.requests.filter(({path}) => path.endsWith('/orders/seller'))).toHaveLength(10)
})

test('when nothing can be read it says so, and tries again', async () => {
  for (const path of ['*/money-summary', '*/bookings']) sandbox.faults.next(path, {status: 500})
  const app = await openApp(amina, useOwnMoney)
  const {retry} = await app.find(money => money.kind === 'error' && money)
  await retry()
  await app.find(money => money.kind === 'ready')
})

test.each([
  ['Casablanca', 'MAD'],
  [undefined, 'EUR'],
])('who sells nothing yet and lives in %s thinks of prices in %s', async (town, expected) => {
  account.set([hugo.did, 'placeCity'], town)
  const parcelsGoTo = {
    id: 'a1',
    name: 'Hugo',
    line1: '1, rue du Port',
    city: 'Nantes',
    country: 'FR',
  }
  sandbox.faults.next('*/commerce/addresses', {body: {success: true, data: [parcelsGoTo]}})
  const app = await openApp(hugo, () => {
    useBackend()
    return useStoreCurrency()
  })
  await app.find(({currency}) => currency === expected)
})
