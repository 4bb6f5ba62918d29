import {afterAll, expect, test} from 'vitest'
import {startSandbox} from '../../server'
import {callsTo} from '../../test-calls'

const sandbox = await startSandbox({port: 0})
sandbox.otherSide.stop()
afterAll(() => sandbox.close())

test('couriers are asked for a meal only while no helper of the kitchen brings it', async () => {
  const {ask, backendToken} = callsTo(sandbox)
  const [ours, hers] = await Promise.all([backendToken('darnaji'), backendToken('hafsa')])
  const asked = async () =>
    (await ask('/api/v1/food/orders/meal-4', {token: ours})).data.dispatch?.request.status
  const mine = async (): Promise<{id: string; orderId: string}[]> =>
    (await ask('/api/v1/jobs/mine', {token: hers})).data.jobs
  const job = async () => (await mine()).find(({orderId}) => orderId === 'meal-4')

  const ready = {method: 'PATCH', token: ours, body: {status: 'ready'}}
  await ask('/api/v1/food/orders/meal-4/status', ready)
  expect(await asked()).toBeUndefined()

  await ask(`/api/v1/jobs/${(await job())!.id}/hand-back`, {token: hers, body: {}})
  expect([await job(), await asked()]).toEqual([undefined, 'open'])

  const given = {orderId: 'meal-4', duty: 'delivery', resourceId: 'hafsa-helps'}
  await ask('/api/v1/jobs/assign', {token: ours, body: given})
  expect([!!(await job()), await asked()]).toEqual([true, undefined])

  // A courier who has said yes keeps it.
  await ask(`/api/v1/jobs/${(await job())!.id}/hand-back`, {token: hers, body: {}})
  const courier = {token: await backendToken('anas')}
  await ask('/api/v1/courier/online', {...courier, body: {online: true, lat: 34.02, lng: -6.83}})
  const [open] = (await ask('/api/v1/courier', courier)).data.requests
  await ask(`/api/v1/courier/requests/${open.id}/bids`, {...courier, body: {price: 9, etaMin: 9}})
  sandbox.otherSide.step('couriers')
  expect((await ask('/api/v1/jobs/assign', {token: ours, body: given})).status).toBe(409)
})

test('nobody is left with a job on an order that was called off', async () => {
  const {ask, backendToken} = callsTo(sandbox)
  const [ours, hers] = await Promise.all([backendToken('darnaji'), backendToken('hafsa')])
  const jobs = async () =>
    (await ask('/api/v1/jobs/mine', {token: hers})).data.jobs.map(
      ({orderId}: {orderId: string}) => orderId,
    )
  expect(await jobs()).toContain('meal-1')
  const off = {method: 'PATCH', token: ours, body: {status: 'cancelled'}}
  await ask('/api/v1/commerce/orders/meal-1/status', off)
  expect(await jobs()).not.toContain('meal-1')
})

test('helpers hear of their jobs, and the owner of what became of them', async () => {
  const {ask, backendToken} = callsTo(sandbox)
  const [ours, hers] = await Promise.all([backendToken('darnaji'), backendToken('hafsa')])
  const last = async (token: string) => {
    const [{type, payload}] = (await ask('/api/v1/notifications/', {token})).data
    return [type, payload.order_id ?? payload.orderId, payload.duty]
  }
  const job = async () => (await ask('/api/v1/jobs/mine', {token: hers})).data.jobs[0].id
  const give = (orderId: string) => {
    const body = {orderId, duty: 'packing', resourceId: 'hafsa-helps'}
    return ask('/api/v1/jobs/assign', {token: ours, body})
  }
  await give('meal-2')
  expect(await last(hers)).toEqual(['job.assigned', 'meal-2', 'packing'])
  await ask(`/api/v1/jobs/${await job()}/hand-back`, {token: hers, body: {}})
  expect(await last(ours)).toEqual(['job.assigned', 'meal-2', 'packing'])

  await give('meal-2')
  await ask(`/api/v1/jobs/${await job()}/complete`, {token: hers, body: {}})
  expect(await last(ours)).toEqual(['order.packing_done', 'meal-2', undefined])

  await give('meal-2')
  const off = {method: 'PATCH', token: ours, body: {status: 'cancelled'}}
  await ask('/api/v1/commerce/orders/meal-2/status', off)
  expect(await last(hers)).toEqual(['job.cancelled', 'meal-2', 'packing'])
})
