import {afterAll, afterEach, expect, test} from 'vitest'
import {isolated} from '@/lib/strings/text'
import {startSandbox} from '../../../../sandbox/server'
import {callsTo} from '../../../../sandbox/test-calls'

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings
sandbox.otherSide.stop()

const {closeApp, openApp, useBackend} = await import('@/state/queries/testing')
const jobs = await import('./jobs')
const team = await import('./team')

const {useOrderQuery} = await import('@/state/orders/queries/orders')
const {toasts} = await import('@/state/shell/toasts')

const {darnaji, hafsa, youssef} = sandbox.accounts

afterEach(() => {
  closeApp()
  sandbox.faults.clear()
})
afterAll(() => sandbox.close())

const useOrder = (canManage: boolean, orderId: string, sellerDid?: string) => {
  useBackend()
  const {data, isLoading} = jobs.useOrderJobsQuery(orderId, sellerDid, canManage)
  return {
    data,
    isLoading,
    open: jobs.useHandoffJobsQuery(undefined, canManage).data,
    complete: jobs.useCompleteJobMutation().mutateAsync,
    handBack: jobs.useHandBackJobMutation().mutateAsync,
    assign: jobs.useAssignOrderDutyMutation().mutateAsync,
    setDuties: team.useSetResourceDutiesMutation().mutateAsync,
    duties: jobs.useStoreDutiesQuery(undefined, canManage).data,
  }
}

test('a job that is handed back waits for the owner, who gives it to somebody again', async () => {
  const hers = await openApp(hafsa, () => useOrder(false, 'meal-4'))
  const [job] = await hers.find(({data}) => data.length === 1 && data)
  expect(job).toMatchObject({duty: 'delivery', status: 'accepted', isCod: false})
  // Its answer is lost: that is no failure.
  sandbox.faults.next(/hand-back$/, {method: 'POST', lose: true})
  await hers.now.handBack({jobId: job.id})
  await hers.find(({data}) => data[0]?.status === 'handed_back')
  closeApp()

  const ours = await openApp(darnaji, () => useOrder(true, 'meal-4', darnaji.did))
  const waiting = await ours.find(({open}) => open?.filter(({orderId}) => orderId === 'meal-4'))
  expect(waiting).toMatchObject([{duty: 'delivery', status: 'needs_owner'}])
  const duties = await ours.find(now => now.duties)
  expect([...jobs.dutiesByResource(duties)]).toEqual([['hafsa-helps', ['packing', 'delivery']]])
  await ours.now.assign({orderId: 'meal-4', duty: 'delivery', resourceId: 'hafsa-helps'})
  await ours.find(({data}) => data.some(({status}) => status === 'assigned'))
  await ours.now.setDuties({resourceId: 'hafsa-helps', duties: []})
  await ours.find(now => now.duties?.length === 0)
})

test('a helper hears once which job is theirs no more, and nothing of what they end themselves', async () => {
  const {ask, backendToken} = callsTo(sandbox)
  const token = await backendToken('darnaji')
  const give = (orderId: string, duty = 'delivery') =>
    ask('/api/v1/jobs/assign', {token, body: {orderId, duty, resourceId: 'hafsa-helps'}})
  await give('meal-2')
  await give('meal-3')
  await give('meal-1', 'prep')
  const hers = await openApp(hafsa, () => {
    const {data: order} = useOrderQuery('meal-2')
    const {data: open, refetch} = jobs.useMyJobsQuery()
    const others = [useOrderQuery('meal-3').data, useOrderQuery('meal-1').data]
    return {...useOrder(false, 'meal-2'), order, others, open, refetch}
  })
  const mine = ({open = []}: typeof hers.now, order: string) =>
    open.find(({orderId}) => orderId === order)
  const told = () => toasts.get().map(({view}) => view)
  const {order, open: before} = await hers.find(
    now =>
      mine(now, 'meal-2') && now.data.length > 0 && now.order && now.others.every(Boolean) && now,
  )
  // Given to her once more it is still hers.
  await give('meal-2')
  await hers.now.refetch()
  expect(mine(hers.now, 'meal-2')?.id).not.toBe(before?.[0]?.id)
  await hers.now.handBack({jobId: mine(hers.now, 'meal-3')!.id})
  await hers.find(now => !mine(now, 'meal-3'))
  // What is not taken back from her is hers, too.
  sandbox.faults.next(/hand-back$/, {method: 'POST', status: 409})
  await expect(hers.now.handBack({jobId: mine(hers.now, 'meal-2')!.id})).rejects.toThrow()
  expect(told()).toEqual([])
  sandbox.orders.find(({id}) => id === 'meal-2')!.status = 'cancelled'
  // What others have got ready meanwhile is not lost, though her phone knows it as it was.
  sandbox.orders.find(({id}) => id === 'meal-1')!.status = 'ready'
  await hers.now.refetch()
  // Both lists lack it.
  await hers.find(({data}) => data.every(({status}) => status === 'cancelled') && told().length)
  expect(told()).toEqual([
    `You no longer have the job for order ${isolated(`#${order?.orderNumber}`)}`,
  ])
})

test('an order beyond the latest jobs is asked for by itself', async () => {
  const other = {id: 'old', orderId: 'another', status: 'done', isCod: false}
  const body = {success: true, data: {jobs: Array.from({length: 100}, () => other)}}
  sandbox.faults.next('/jobs/store?status=assigned', {status: 200, body})
  const ours = await openApp(darnaji, () => useOrder(true, 'meal-6', darnaji.did))
  expect(await ours.find(({data}) => data.length && data)).toMatchObject([
    {assignedName: 'Hafsa', status: 'done', isCod: true},
  ])
})

test('nobody reads or moves the jobs of others', async () => {
  const stranger = await openApp(youssef, () => useOrder(true, 'meal-6', darnaji.did))
  await stranger.find(({isLoading}) => !isLoading)
  expect(stranger.now.data).toEqual([])
  for (const change of [
    () => stranger.now.complete({jobId: 'job-4'}),
    () => stranger.now.assign({orderId: 'meal-6', duty: 'prep', resourceId: 'hafsa-helps'}),
    () => stranger.now.setDuties({resourceId: 'hafsa-helps', duties: ['prep']}),
  ]) {
    await expect(change()).rejects.toMatchObject({
      status: expect.toSatisfy(code => code === 403 || code === 404),
    })
  }
})
