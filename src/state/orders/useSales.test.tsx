import {afterAll, afterEach, expect, test} from 'vitest'
import {startSandbox} from '../../../sandbox/server'

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

const {closeApp, openApp, useBackend} = await import('@/state/queries/testing')
const {useDoneSales} = await import('./useSales')

afterEach(() => {
  sandbox.faults.clear()
  closeApp()
})
afterAll(() => sandbox.close())

const kindsOf = (sales: {kind: string}[]) => [...new Set(sales.map(({kind}) => kind))].sort()

test('what is over begins once both of its lists are there, the latest first', async () => {
  const answer = sandbox.faults.hold('/api/v1/commerce/bookings')
  const drawn: string[][] = []
  const app = await openApp(sandbox.accounts.riad, () => {
    useBackend()
    const {sales, query} = useDoneSales(true)
    if (sales.length) drawn.push(kindsOf(sales))
    return {sales, isPending: query.isPending}
  })
  await answer.arrived
  await new Promise(done => setTimeout(done, 300))
  answer.letGo()
  await app.find(({sales}) => sales.length)
  expect(drawn[0]).toEqual(['booking', 'order'])
  const times = app.now.sales.map(({at}) => Date.parse(at))
  expect(times).toEqual([...times].sort((a, b) => b - a))
})

test('what is there stays while a list that has failed is asked for again', async () => {
  sandbox.faults.next('/api/v1/commerce/bookings', {status: 403, times: 9})
  const app = await openApp(sandbox.accounts.riad, () => {
    useBackend()
    return useDoneSales(true)
  })
  await app.find(({isError, sales}) => isError && sales.length)
  sandbox.faults.clear()
  const answer = sandbox.faults.hold('/api/v1/commerce/bookings')
  void app.now.query.refetch()
  await answer.arrived
  await app.find(({isError}) => !isError)
  expect(kindsOf(app.now.sales)).toEqual(['order'])
  answer.letGo()
  await app.find(({sales}) => kindsOf(sales).length === 2)
})
