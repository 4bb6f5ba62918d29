import {act} from '@testing-library/react'
import {afterAll, afterEach, expect, test} from 'vitest'
import {startSandbox} from '../../../../sandbox/server'

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

const {closeApp, openApp, useBackend} = await import('@/state/queries/testing')
const {queryClient} = await import('@/state/queries/client')
const {bookedRides} = await import('@/state/rides/booked')
const {useWhatGoes} = await import('./useWhatGoes')

const {accounts, faults} = sandbox

afterEach(() => {
  closeApp()
  faults.clear()
})
afterAll(() => sandbox.close())

const open = () =>
  openApp(accounts.leila, () => {
    useBackend()
    return useWhatGoes()
  })

test.each([
  ['lists', '*/orders/seller', {status: 403}],
  ['bookings', '*/commerce/bookings', {status: 404}],
  ['payouts', '*/commerce/payouts', {status: 403}],
  ['card money', '*/commerce/payouts', {status: 200, body: {success: true, data: {payouts: []}}}],
  ['answer', '*/commerce/payouts', {status: 200, body: {success: true, data: null}}],
])('who sells nothing, and has no such %s, misses nothing', async (_, path, fault) => {
  faults.next(path, {...fault, times: 99})
  const app = await open()
  await app.find(({isPending}) => !isPending)
  expect(app.now.isError).toBe(false)
})

test('a driver who is booked for later is told of, too', async () => {
  bookedRides.keep(
    {id: 'ride', at: new Date(Date.now() + 3_600_000).toISOString()},
    accounts.leila.did,
  )
  const app = await open()
  await app.find(({lines}) => lines.some(line => /booking/.test(line)))
  bookedRides.forget('ride', accounts.leila.did)
  await app.find(({lines}) => !lines.some(line => /booking/.test(line)))
})

test('only a press waits for a list that has failed', async () => {
  faults.next('*/orders/seller', {status: 503, times: 99})
  const app = await open()
  await app.find(({isError}) => isError)
  faults.clear()
  faults.next('*/orders/seller', {status: 503, delayMs: 300, times: 99})
  const isFailed = {predicate: ({state}: {state: {status: string}}) => state.status === 'error'}
  const look = queryClient.refetchQueries(isFailed)
  await new Promise(done => setTimeout(done, 100))
  expect(app.now).toMatchObject({isPending: false, isError: true})
  await act(() => look)
  faults.clear()
  act(() => app.now.refetch())
  expect(app.now.isPending).toBe(true)
  await app.find(({isPending, isError}) => !isPending && !isError)
})
