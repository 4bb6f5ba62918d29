import {afterAll, afterEach, expect, test} from 'vitest'
import {startSandbox} from '../../../../sandbox/server'

const sandbox = await startSandbox({port: 0})
sandbox.otherSide.stop()
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

const {closeApp, openApp, useBackend} = await import('@/state/queries/testing')
const {toasts} = await import('@/state/shell/toasts')
const {beginsToTell} = await import('./ends')
const {forgetErrand, IDLE, useErrands} = await import('./errand')

afterEach(closeApp)
afterAll(() => sandbox.close())

test('who is refused the list of meals has none to bring', async () => {
  sandbox.faults.next('*/courier', {status: 403})
  const app = await openApp(sandbox.accounts.lea, () => {
    useBackend()
    return useErrands(true)
  })
  const {data} = await app.find(errands => errands.isFetched && errands)
  expect(data).toEqual([])
})

test('a ride that its rider calls off is told once, on Today or on the driver’s page', async () => {
  const {road, accounts} = sandbox
  const {did} = accounts.rachid
  const way = {pickup: {label: 'Gare de Rabat Ville'}, drop: {label: 'Agdal'}}
  const drive = () => {
    const request = road.ask(accounts.amina.did, way)!
    return road.take(request, road.offer(did, request, 30, 5).id)
  }
  road.providerOf(did)!.online = true
  const ride = drive()
  const app = await openApp(accounts.rachid, () => {
    useBackend()
    return useErrands(true)
  })
  await app.find(({data}) => data?.[0]?.id === ride.id)
  const said = () => toasts.get().map(({view}) => view)

  road.callOff(ride, 'rider')
  sandbox.faults.next(`*/rides/${ride.id}`, {drop: true})
  await app.now.refetch()
  expect([app.now.data?.[0]?.id, said()], 'nobody knows why yet').toEqual([ride.id, []])
  await app.now.refetch()
  await app.now.refetch()
  await app.find(({data}) => data?.[0]?.status === IDLE)
  expect(said()).toEqual(['The rider has cancelled the ride.'])

  const next = drive()
  await app.now.refetch()
  await app.find(({data}) => data?.[0]?.id === next.id)
  road.callOff(next, 'system')
  beginsToTell(next as never)
  await app.now.refetch()
  expect(said()).toHaveLength(1)
})

test('a meal that its kitchen cancels is told once, and one that its courier moves on isn’t', async () => {
  const app = await openApp(sandbox.accounts.rachid, () => {
    useBackend()
    return useErrands(true)
  })
  await app.find(({data}) => data?.[0]?.status === IDLE)
  toasts.set([])
  const comes = async (id: string) => {
    const place = {lat: 34, lng: -6.8, label: 'Agdal'}
    const deliveries = [{id, status: 'assigned', pickup: place, drop: place}]
    const body = {success: true, data: {courier: null, deliveries, requests: []}}
    sandbox.faults.next('*/courier', {body, times: 99})
    await app.now.refetch()
    await app.find(({data}) => data?.[0]?.id === id)
  }
  const gone = async () => {
    sandbox.faults.clear()
    await app.now.refetch()
    await app.find(({data}) => data?.[0]?.status === IDLE)
  }
  await comes('brought')
  forgetErrand()
  await gone()
  expect(toasts.get()).toEqual([])
  await comes('cancelled')
  await gone()
  await gone()
  expect(toasts.get().map(({view}) => view)).toEqual([
    'The meal that you were about to fetch was cancelled.',
  ])
})
