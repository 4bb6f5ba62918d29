import {i18n} from '@lingui/core'
import {renderHook} from '@testing-library/react'
import {afterAll, afterEach, beforeEach, expect, test, vi} from 'vitest'
import {actOnRoad, type RoadAct} from '../../../sandbox/backend/rides/by-hand'
import {backendToken} from '../../../sandbox/http/backend'
import {startSandbox} from '../../../sandbox/server'

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings
i18n.activate('en')

const {resetAccountData} = await import('@/base/account-scope')
const {getMirvakApiClient} = await import('@/lib/api/mirvak/client')
const {createRideFlow} = await import('./flow')
const {renewRider, startRide} = await import('./start')
const {bookedRides} = await import('./booked')
const {getLiveJob, setLiveJob} = await import('./live-job')
const {useLiveJobFollowed} = await import('./follow')
const {useHasArrived} = await import('./last-ride')
const {recordOwnRelation} = await import('@/state/cache/own-engagement')
const {currentAccount} = await import('@/state/session/current-account')
const {preview} = await import('@/platform/preview')
const {account} = await import('@/storage')
const {openRidePage} = await import('./open')
const {renewLiveJob} = await import('./renew')
const {givenUp} = await import('./unanswered')

const {did} = sandbox.accounts.amina
const {road, faults} = sandbox
const PICKUP = {label: 'Rue Souika', lat: 34.025, lng: -6.835, from: 'map'} as const
const DROP = {label: 'Agdal', lat: 34.001, lng: -6.857, from: 'search'} as const
const RABAT = {lat: 34.02, lng: -6.83}

const inAnHour = () => new Date(Date.now() + 3600_000).toISOString()
const act = (what: RoadAct['act'], at?: number) => actOnRoad(road, {did, act: what, at})
const open: {close: () => void}[] = []

function page({pauses = [10, 10, 10], pollMs = 20} = {}) {
  const hands = {
    haptic: vi.fn(),
    expand: vi.fn(),
    leave: vi.fn(),
    note: vi.fn(),
    finish: vi.fn(),
    money: (amount: number) => `${amount} MAD`,
    time: (at: string) => at,
    onStands: vi.fn(),
    onFailed: vi.fn(),
    isBlocked: vi.fn(() => false),
  }
  const flow = createRideFlow(hands, {pollMs, pauses})
  open.push(flow)
  const until = (step: string) => expect.poll(() => flow.get().step).toBe(step)
  return {flow, hands, until}
}

/** A page on which both places stand. */
function ready(options?: Parameters<typeof page>[0]) {
  const made = page(options)
  made.flow.set({pickup: PICKUP, drop: DROP, step: 'to'})
  return made
}

async function riding(options?: Parameters<typeof page>[0]) {
  const made = ready(options)
  await made.flow.askRoad()
  act('offer')
  await made.until('drivers')
  made.flow.choose(made.flow.get().offers[0]!)
  await made.flow.confirmDriver()
  return made
}

beforeEach(() => {
  sandbox.otherSide?.stop()
  getMirvakApiClient().setAuth(did, backendToken(did))
})
afterEach(() => {
  for (const flow of open.splice(0)) flow.close()
  faults.clear()
  resetAccountData()
  account.removeAll()
  road.requests.length = 0
  road.rides.length = 0
  sandbox.requests.length = 0
})
afterAll(() => sandbox.close())

test('a ride from the ask to the fare, with the minutes as they pass', async () => {
  const {flow, until} = await riding()
  expect(flow.get()).toMatchObject({step: 'riding', chosen: {name: 'Driss Sebti', minutes: 4}})
  for (const expected of [4, 2, 0]) {
    act('step')
    await expect.poll(() => flow.get().chosen?.minutes).toBe(expected)
  }
  expect(getLiveJob()).toMatchObject({stage: 'waiting'})
  act('step')
  act('step')
  await until('arrived')
  expect(flow.get().fare).toEqual({amount: road.rides[0]!.bid.price, currency: 'MAD'})
  expect(getLiveJob()).toBeNull()
})

test('a page that opens again goes on with two offers; a refused one goes, the other stays', async () => {
  const first = ready()
  await first.flow.askRoad()
  first.flow.close()
  act('offer')
  act('offer')
  const {flow, until} = page()
  await startRide({flow, centre: async () => RABAT})
  expect(flow.get()).toMatchObject({step: 'drivers', pickup: {label: 'Rue Souika', from: 'saved'}})
  expect(getLiveJob()).toMatchObject({stage: 'offers', line: expect.stringMatching(/^2 /)})

  const [cheap, dear] = flow.get().offers
  flow.choose(cheap!)
  faults.next('*/take', {status: 409, body: {success: false, error: {message: 'Too late for him'}}})
  await flow.confirmDriver()
  expect(flow.get()).toMatchObject({step: 'drivers', error: 'Too late for him', chosen: undefined})
  expect(flow.get().offers).toEqual([dear])
  await until('drivers')
})

test('a chosen driver who withdraws is named, and the other offer stays', async () => {
  const {flow, until} = ready()
  await flow.askRoad()
  act('offer')
  act('offer')
  await expect.poll(() => flow.get().offers.length).toBe(2)
  flow.choose(flow.get().offers[0]!)
  act('withdrawal')
  await expect.poll(() => flow.get().info).toBe('Driss Sebti is no longer free.')
  expect(flow.get()).toMatchObject({step: 'drivers', chosen: undefined})
  act('withdrawal')
  await until('finding')
  act('expiry')
  await until('nobody')
  expect(flow.get().endReason).toBe('nobody_answered')
})

test('a chosen driver with a new price is to be chosen again', async () => {
  const {flow} = ready()
  await flow.askRoad()
  act('offer')
  await expect.poll(() => flow.get().offers.length).toBe(1)
  flow.choose(flow.get().offers[0]!)
  act('new price')
  await expect.poll(() => flow.get().info).toBe('Driss Sebti has a new price.')
  expect(flow.get()).toMatchObject({step: 'drivers', chosen: undefined})
})

test('a rider who comes back hours later is picked up where they are by then', async () => {
  const {flow} = page()
  const {permissions, place} = preview
  const before = permissions.location
  permissions.location = 'granted'
  preview.place = {latitude: 34.02, longitude: -6.83}
  await startRide({flow, centre: async () => RABAT})
  const {pickup, step} = flow.get()
  expect([pickup?.from, step]).toEqual(['device', 'from'])
  preview.place = {latitude: 33.5, longitude: -6.83}
  await renewRider(flow)
  expect(flow.get().pickup).toBe(pickup)
  flow.set({pickup: {...pickup!, measuredAt: Date.now() - 3600_000}})
  await renewRider(flow)
  expect(flow.get().pickup).toMatchObject({lat: 33.5, from: 'device'})
  // They went on, and asked, while the phone was still looking.
  const old = {...pickup!, measuredAt: 0}
  flow.set({pickup: old, drop: DROP})
  preview.place = {latitude: 34.01, longitude: -6.83}
  void renewRider(flow)
  flow.set({step: 'to'})
  await flow.askRoad()
  expect(road.requests[0]!.pickup).toMatchObject({lat: 34.01})
  flow.backTo('to')
  flow.set({pickup: PICKUP})
  await renewRider(flow)
  expect(flow.get().pickup).toBe(PICKUP)

  // Nobody is fetched tomorrow from where they have not read that they are.
  flow.set({pickup: {...old, label: 'Rue Souika'}})
  void renewRider(flow)
  await flow.askRoad({scheduledFor: inAnHour()})
  expect(flow.get()).toMatchObject({step: 'to', error: expect.stringContaining('picked up')})
  await flow.askRoad({scheduledFor: inAnHour()})
  expect(flow.get().step).toBe('scheduled')

  // Nor does anybody wait for a driver whom nobody was asked for.
  const left = ready()
  left.flow.set({pickup: {...old, label: 'Rue Souika'}})
  void renewRider(left.flow)
  const asked = left.flow.askRoad({scheduledFor: inAnHour()})
  left.flow.close()
  await asked
  expect(left.hands.onFailed).toHaveBeenCalledWith(expect.stringContaining('picked up'))
  Object.assign(preview, {place})
  permissions.location = before
})

test('with its page closed the live job goes on, and ends with the ride', async () => {
  const {flow} = await riding()
  flow.close()
  act('step')
  act('step')
  await renewLiveJob()
  expect(getLiveJob()).toMatchObject({stage: 'coming', line: expect.stringContaining('2 minutes')})
  road.move(road.rides[0]!, 'done')
  await renewLiveJob()
  expect(getLiveJob()).toBeNull()
})

test('a ride is found again after a restart, and followed until it is over', async () => {
  const {flow} = await riding()
  flow.close()
  currentAccount.set({did} as never)
  renderHook(useLiveJobFollowed).unmount()
  // What the app had in memory is gone.
  setLiveJob(null)
  const {unmount} = renderHook(useLiveJobFollowed)
  await expect.poll(getLiveJob).toMatchObject({stage: 'coming'})

  road.move(road.rides[0]!, 'done')
  preview.appState.set('background')
  preview.appState.set('active')
  await expect.poll(getLiveJob).toBeNull()
  await expect.poll(() => account.get([did, 'mayRide'])).toBeUndefined()
  unmount()
})

test('a ride that ends while its page is closed tells its fare once', async () => {
  const first = await riding()
  first.flow.close()
  while (road.rides[0]!.status !== 'done') act('step')
  // The first look at its end gets lost.
  faults.next(`*/rides/${road.rides[0]!.id}`, {drop: true, times: 3})
  expect(await renewLiveJob()).toBe(false)
  faults.clear()
  expect(await renewLiveJob()).toBe(true)
  const {result} = renderHook(useHasArrived)
  const end = {step: 'arrived', fare: {amount: road.rides[0]!.bid.price, currency: 'MAD'}}

  const towards = page()
  await startRide({flow: towards.flow, to: DROP, centre: async () => RABAT})
  expect(towards.flow.get().step, 'who goes elsewhere is not held up').not.toBe('arrived')
  towards.flow.close()
  const second = page()
  await startRide({flow: second.flow, centre: async () => RABAT})
  expect(second.flow.get()).toMatchObject({...end, drop: {label: 'Agdal'}})
  second.flow.close()
  const third = page()
  await startRide({flow: third.flow, centre: async () => RABAT})
  expect(third.flow.get().step).not.toBe('arrived')
  expect(result.current).toBe(false)
})

test('a ride that was booked on another phone is found at the start, and the next one on return', async () => {
  account.remove([did, 'mayRide'])
  const book = async () => {
    const {flow} = ready()
    await flow.askRoad({scheduledFor: inAnHour()})
    flow.close()
    // This phone knows nothing of it.
    resetAccountData()
    account.removeAll()
    getMirvakApiClient().setAuth(did, backendToken(did))
  }
  await book()
  currentAccount.set({did} as never)
  const {unmount} = renderHook(useLiveJobFollowed)
  await expect.poll(() => bookedRides.get()).toMatchObject([{id: road.requests[0]!.id}])
  await expect.poll(() => account.get([did, 'mayRide'])).toBe(true)

  road.requests.length = 0
  preview.appState.set('background')
  preview.appState.set('active')
  await expect.poll(() => bookedRides.get()).toEqual([])
  await book()
  preview.appState.set('background')
  preview.appState.set('active')
  await expect.poll(() => bookedRides.get()).toMatchObject([{id: road.requests[0]!.id}])
  unmount()
})

test.each([
  ['still comes', 'accepted', 'cancelled'],
  ['has begun to drive', 'on_trip', 'on_trip'],
] as const)('the app ends over a cancel: a driver who %s', async (_, status, then) => {
  const {flow} = await riding()
  const [ride] = road.rides
  flow.close()
  ride!.status = status
  // All that the last start of the app has left.
  givenUp.keep(did, {rideId: ride!.id})
  const {flow: next} = page()
  await startRide({flow: next, centre: async () => RABAT})
  await expect.poll(() => ride!.status).toBe(then)
  await expect.poll(() => next.get().step === 'riding').toBe(then === 'on_trip')
  expect(givenUp.get(did)).toEqual([])
})

/** A ride that the rider gave up as the app ended, and the backend has heard nothing of. */
async function leftOver() {
  const {flow} = await riding()
  flow.close()
  const [ride] = road.rides
  givenUp.keep(did, {rideId: ride!.id})
  return {ride: ride!, requestId: road.requests[0]!.id}
}

test('what was given up is not shown, and ended as soon as it can be', async () => {
  const {ride} = await leftOver()
  faults.next('*/cancel', {status: 503})
  const {flow} = page()
  await startRide({flow, centre: async () => RABAT})
  expect(flow.get().step).toBe('from')
  // Nothing runs for the rider, but there is still something to do.
  expect(await renewLiveJob()).toBe(true)
  expect(ride.status).toBe('cancelled')
})

test.each([
  ['ended first', 0, 'to', 'cancelled'],
  ['theirs again if that fails', 1, 'riding', 'accepted'],
] as const)(
  'a given up ride that its rider opens by a push is %s',
  async (_, times, step, then) => {
    const {ride, requestId} = await leftOver()
    if (times) faults.next('*/cancel', {status: 503, times})
    const {flow} = page()
    await startRide({flow, centre: async () => RABAT, requestId})
    expect(flow.get().step).toBe(step)
    flow.close()
    await renewLiveJob()
    expect(ride.status).toBe(then)
    expect(givenUp.get(did)).toEqual([])
  },
)

test('a given up ride that the backend won’t end is shown again after three looks', async () => {
  const {ride} = await leftOver()
  faults.next('*/cancel', {status: 503, times: 3})
  setLiveJob(null)
  for (const shown of [false, false, true]) {
    await renewLiveJob()
    expect(getLiveJob() !== null).toBe(shown)
  }
  expect(ride.status).toBe('accepted')
})

test('nothing is over until a cancel has got through: the app can end before', async () => {
  const {flow} = await riding({pauses: [150]})
  faults.next('*/cancel', {status: 503})
  flow.cancel()
  expect(await renewLiveJob()).toBe(false)
  await expect.poll(renewLiveJob).toBe(true)
  expect(road.rides[0]!.status).toBe('cancelled')
})

test('a ride that is opened while its cancel is repeated is cancelled no more', async () => {
  const {flow} = await riding({pauses: [150, 10]})
  const {id: requestId} = road.requests[0]!
  faults.next('*/cancel', {status: 503, times: 2})
  flow.cancel()
  await expect.poll(() => sandbox.requests.some(({path}) => path.endsWith('/cancel'))).toBe(true)
  const {flow: next} = page()
  expect(await next.resumeRequest(requestId)).toBe(true)
  expect(next.get().step).toBe('riding')
  next.close()
  await new Promise(resolve => setTimeout(resolve, 200))
  expect(road.rides[0]!.status).toBe('accepted')
})

test('a page that opens without a network finds the ride once there is one', async () => {
  const {flow: before} = await riding()
  before.close()
  faults.next('*/rides/road', {drop: true, times: 3})
  const {flow, until} = page()
  await startRide({flow, centre: async () => RABAT})
  await until('riding')
  expect(flow.get()).toMatchObject({chosen: {name: 'Driss Sebti'}, drop: {label: 'Agdal'}})
})

test('a page that is closed while it looks for its ask follows nothing', async () => {
  const {flow: before} = ready()
  await before.askRoad()
  act('offer')
  before.close()
  const {flow, hands} = ready()
  const held = faults.hold('*/rides/road')
  const asked = flow.askRoad()
  await held.arrived
  flow.close()
  held.letGo()
  await asked
  expect(hands.expand).not.toHaveBeenCalled()
})

const REFUSED = {status: 409, body: {success: false, error: {message: 'Not from here'}}}
test.each<[string, object, {scheduledFor?: string}, string[]]>([
  ['refused is told', REFUSED, {}, ['Not from here']],
  ['refused for later is told', REFUSED, {scheduledFor: inAnHour()}, ['Not from here']],
  ['made, with its answer lost, is on the road', {lose: true}, {}, []],
  ['booked, with its answer lost, is on the road', {lose: true}, {scheduledFor: inAnHour()}, []],
])('after its page was closed, a ride that is %s', async (_, fate, options, told) => {
  const {flow, hands} = ready()
  const held = faults.hold('*/rides/requests', fate)
  const asked = flow.askRoad(options)
  await held.arrived
  flow.close()
  held.letGo()
  await asked
  await new Promise(resolve => setTimeout(resolve, 100))
  expect(hands.onFailed.mock.calls.flat()).toEqual(told)
})

test('the ways there and back are both booked, though the pages are closed and the answers keep getting lost', async () => {
  const pages = [1, 2].map(() => ready())
  const asked: Promise<void>[] = []
  for (const [hours, {flow}] of pages.entries()) {
    const held = faults.hold('*/rides/requests', {lose: true})
    const scheduledFor = new Date(Date.now() + (hours + 2) * 3600_000).toISOString()
    asked.push(flow.askRoad({scheduledFor}))
    await held.arrived
    flow.close()
    faults.next('*/rides/requests', {lose: true, times: 2})
    held.letGo()
  }
  await Promise.all(asked)
  expect(pages.flatMap(({hands}) => hands.onFailed.mock.calls)).toEqual([])
  expect(road.requests.map(({status}) => status)).toEqual(['scheduled', 'scheduled'])
  expect(bookedRides.get()).toHaveLength(2)
})

test('a ride for now is no failure as long as nobody knows whether it runs', async () => {
  const {flow, hands} = ready()
  const held = faults.hold('*/rides/requests', {lose: true})
  const asked = flow.askRoad()
  await held.arrived
  flow.close()
  faults.next('*/rides/road', {drop: true, times: 2})
  held.letGo()
  await asked
  await expect.poll(getLiveJob).toMatchObject({stage: 'searching'})
  await new Promise(resolve => setTimeout(resolve, 50))
  expect(hands.onFailed).not.toHaveBeenCalled()
})

test('drivers who are being asked are no failure, though the next look at the road gets lost', async () => {
  const {flow, hands} = ready()
  const held = faults.hold('*/rides/requests')
  const asked = flow.askRoad()
  await held.arrived
  flow.close()
  faults.next('*/rides/road', {drop: true, times: 5})
  held.letGo()
  await asked
  await new Promise(resolve => setTimeout(resolve, 50))
  expect(hands.onFailed).not.toHaveBeenCalled()
})

test('a driver who calls off while there is time: the search goes on, with the reason', async () => {
  const {flow, until} = await riding()
  act('call-off')
  await until('finding')
  expect(flow.get().info).toBe('Driss Sebti can’t come after all. The search goes on.')
  act('offer')
  await until('drivers')
})

test('a driver who breaks off the trip: nobody is sent to where it began', async () => {
  const {flow, hands, until} = await riding()
  while (road.rides[0]!.status !== 'on_trip') act('step')
  await expect.poll(() => flow.get().rideStatus).toBe('on_trip')
  act('call-off')
  await until('nobody')
  expect(flow.get().endReason).toBe('cancelled')
  expect(hands.note).toHaveBeenLastCalledWith('assistant', 'Your ride was cancelled.')
})

const openRequests = () => road.requests.filter(({status}) => status === 'open')

test.each([
  ['cancelled', 'cancel'],
  ['left', 'backTo'],
] as const)('no driver comes for an ask that was %s before its answer', async (_, how) => {
  const {flow, hands} = ready()
  const held = faults.hold('*/rides/requests')
  const asked = flow.askRoad()
  await held.arrived
  if (how === 'cancel') flow.cancel()
  else flow.backTo('to')
  expect(getLiveJob()).toBeNull()
  expect(openRequests()).toHaveLength(1)
  held.letGo()
  await asked
  await expect.poll(openRequests).toHaveLength(0)
  expect(flow.get().step).toBe(how === 'cancel' ? 'finding' : 'to')
  expect(hands.leave).toHaveBeenCalledTimes(how === 'cancel' ? 1 : 0)
  expect(hands.onStands).not.toHaveBeenCalled()
})

test('an ask whose answer was lost after the rider left is withdrawn, and a new one stands', async () => {
  const {flow} = ready()
  const held = faults.hold('*/rides/requests', {lose: true})
  const asked = flow.askRoad()
  await held.arrived
  flow.backTo('to')
  flow.set({drop: {...DROP, label: 'Hassan'}})
  const again = flow.askRoad()
  held.letGo()
  await Promise.all([asked, again])
  await expect.poll(() => openRequests().map(({drop}) => drop.label)).toEqual(['Hassan'])
  await expect.poll(() => flow.get().asked).toBe(2)
})

test('an ask that was refused for one that has ended meanwhile goes out again', async () => {
  const {flow} = ready()
  const error = {code: 'OPEN_REQUEST', message: 'You are looking for a ride already'}
  faults.next('*/rides/requests', {status: 409, body: {success: false, error}})
  await flow.askRoad()
  expect(flow.get()).toMatchObject({step: 'finding', error: undefined})
  expect(openRequests()).toHaveLength(1)
})

test('a cancel that has not got through yet takes nothing from the next ride', async () => {
  const {flow} = ready({pauses: [60_000]})
  await flow.askRoad()
  faults.next('*/rides/requests/*', {method: 'DELETE', drop: true})
  flow.backTo('to')
  flow.set({drop: {...DROP, label: 'Hassan'}})
  await flow.askRoad()
  expect(openRequests().map(({drop}) => drop.label)).toEqual(['Hassan'])
  expect(flow.get()).toMatchObject({step: 'finding', drop: {label: 'Hassan'}})
})

test('a lost answer makes no second request', async () => {
  const {flow, until} = ready()
  faults.next('*/rides/requests', {lose: true})
  await flow.askRoad()
  await until('finding')
  expect(road.requests).toHaveLength(1)
  act('offer')
  await until('drivers')
  flow.choose(flow.get().offers[0]!)
  faults.next('*/take', {lose: true})
  await flow.confirmDriver()
  expect(flow.get()).toMatchObject({step: 'riding', chosen: {name: 'Driss Sebti'}})
})

test('whoever cancels while a driver is taken is not driven', async () => {
  const {flow} = ready()
  await flow.askRoad()
  act('offer')
  await expect.poll(() => flow.get().offers.length).toBe(1)
  flow.choose(flow.get().offers[0]!)
  const held = faults.hold('*/take')
  const taken = flow.confirmDriver()
  await held.arrived
  flow.cancel()
  held.letGo()
  await taken
  await expect.poll(() => road.rides[0]!.status).toBe('cancelled')
  expect(road.rides[0]!.cancelledBy).toBe('rider')
})

test('a cancel is repeated, and a rider hears when it never gets through', async () => {
  const {flow, hands} = await riding()
  faults.next('*/cancel', {status: 502, times: 2})
  flow.cancel()
  await expect.poll(() => road.rides[0]!.status).toBe('cancelled')
  expect(hands.onStands).not.toHaveBeenCalled()

  const second = await riding()
  faults.next('*/cancel', {drop: true, times: 4})
  second.flow.cancel()
  // The app can end meanwhile.
  const errand = {rideId: road.rides.at(-1)!.id}
  expect(givenUp.get(did)).toContainEqual(errand)
  expect(getLiveJob()).toBeNull()
  await expect.poll(() => second.hands.onStands.mock.calls.length).toBe(1)
  expect(givenUp.get(did)).not.toContainEqual(errand)
  expect(getLiveJob()).toMatchObject({stage: 'coming'})
})

test('a ride that the backend doesn’t let one cancel stands, and says why', async () => {
  const {flow, hands} = await riding({pauses: [60_000]})
  const body = {success: false, error: {message: 'Your driver is here already'}}
  faults.next('*/cancel', {status: 409, body})
  flow.cancel()
  await expect.poll(() => hands.onStands.mock.calls).toEqual([['Your driver is here already']])
  expect(getLiveJob()).toMatchObject({stage: 'coming'})
  // It is the rider's again, and not hidden from them.
  expect(await renewLiveJob()).toBe(false)
  expect(getLiveJob()).toMatchObject({stage: 'coming'})
})

test.each([
  ['does not hear', {drop: true, times: 4}, undefined],
  ['refuses', {status: 409, body: {success: false, error: {message: 'Too late'}}}, 'Too late'],
])('a booked ride whose cancel the backend %s stands on its page again', async (_, fault, why) => {
  const {flow, hands} = ready()
  await flow.askRoad({scheduledFor: inAnHour()})
  const [ride] = bookedRides.get()
  faults.next('*/requests/*', {method: 'DELETE', ...fault})
  flow.dropScheduled(ride!.id)
  expect(bookedRides.get()).toEqual([])
  await expect.poll(() => hands.onStands.mock.calls).toEqual([[why]])
  expect(bookedRides.get()).toEqual([ride])
})

test('a cancel gets through also once the rider has left the account', async () => {
  const {flow, hands} = await riding()
  faults.next('*/cancel', {drop: true})
  flow.cancel()
  resetAccountData()
  await expect.poll(() => road.rides[0]!.status).toBe('cancelled')
  expect(hands.onStands).not.toHaveBeenCalled()
})

test.each([
  ['comes', {}, {}],
  ['is lost', {lose: true}, {}],
  ['is lost, for a ride for later,', {lose: true}, {scheduledFor: inAnHour()}],
])(
  'an ask is called off in the name of who sent it when its answer %s after them',
  async (_, fate, options) => {
    const {flow} = ready()
    const held = faults.hold('*/rides/requests', fate)
    const sent = flow.askRoad(options)
    await held.arrived
    flow.cancel()
    resetAccountData()
    const other = sandbox.accounts.khadija!.did
    getMirvakApiClient().setAuth(other, backendToken(other))
    held.letGo()
    await sent
    await expect.poll(() => road.requests.map(({status}) => status)).toEqual(['withdrawn'])
  },
)

test('what ended on another phone leads back to the places', async () => {
  const {flow, until} = ready()
  await flow.askRoad()
  road.withdraw(road.requests[0]!)
  await until('to')
  const ride = await riding()
  road.callOff(road.rideBy(did)!, 'rider')
  await ride.until('to')
  expect(getLiveJob()).toBeNull()
})

test('a ride for later is named, and cancelled from its own step', async () => {
  const {flow} = ready()
  const scheduledFor = inAnHour()
  await flow.askRoad({scheduledFor})
  expect(flow.get()).toMatchObject({step: 'scheduled', scheduled: {at: scheduledFor}})
  flow.cancel()
  await expect.poll(() => road.requests[0]!.status).toBe('withdrawn')
})

test('a booked ride is told of until it is cancelled, also after a restart', async () => {
  const scheduledFor = inAnHour()
  const {flow} = ready()
  const early = faults.hold('*/rides/road')
  const reading = renewLiveJob()
  await early.arrived
  await flow.askRoad({scheduledFor})
  flow.close()
  const told = {id: road.requests[0]!.id, at: scheduledFor}
  expect(bookedRides.get()).toEqual([told])
  // What was read before knows nothing of it.
  early.letGo()
  await reading
  expect(bookedRides.get()).toEqual([told])
  // Nor does every answer tell the time.
  bookedRides.keep({id: told.id, at: ''})
  expect(bookedRides.get()).toEqual([told])

  resetAccountData()
  getMirvakApiClient().setAuth(did, backendToken(did))
  await renewLiveJob()
  expect(bookedRides.get()).toEqual([told])

  const {flow: later, hands} = page({pauses: []})
  await startRide({flow: later, centre: async () => RABAT, requestId: told.id})
  expect(later.get()).toMatchObject({step: 'scheduled', scheduled: told})
  faults.next('*/requests/*', {method: 'DELETE', status: 503})
  later.cancel()
  expect(bookedRides.get()).toEqual([])
  await expect.poll(() => hands.onStands.mock.calls.length).toBe(1)
  expect(bookedRides.get()).toEqual([told])
  await later.resumeRequest(told.id)
  later.cancel()
  await expect.poll(() => road.requests[0]!.status).toBe('withdrawn')
  await renewLiveJob()
  expect(bookedRides.get()).toEqual([])
})

test('the way there and the way back are both told of, each until it begins or is called off', async () => {
  const hours = [3, 1, 2].map(hour => new Date(Date.now() + hour * 3600_000).toISOString())
  for (const scheduledFor of hours) {
    const {flow} = ready()
    await flow.askRoad({scheduledFor})
    flow.close()
  }
  const [back, there, between] = road.requests.map(({id}) => id)
  const told = () => bookedRides.get().map(({id}) => id)
  expect(told()).toEqual([there, between, back])
  await renewLiveJob()
  // On another phone.
  road.withdraw(road.requestOf(between!))
  await renewLiveJob()
  await expect.poll(told).toEqual([there, back])

  // Also in front of who looks at the way back.
  const {flow, until} = page()
  await startRide({flow, centre: async () => RABAT, requestId: back})
  expect(flow.get().step).toBe('scheduled')
  road.requestOf(there!).status = 'open'
  await until('finding')
  await expect.poll(told).toEqual([back])
})

const loseBooking = () => faults.next('*/rides/requests', {lose: true, times: 2})
const goals = () => road.requests.map(({drop, status}) => `${drop.label}: ${status}`)

test('a ride for later whose answer was lost is booked once, and looked after', async () => {
  currentAccount.set({did} as never)
  account.remove([did, 'mayRide'])
  const {flow} = ready()
  const scheduledFor = inAnHour()
  loseBooking()
  await flow.askRoad({scheduledFor})
  expect(flow.get()).toMatchObject({step: 'to', error: expect.stringMatching(/connection/)})
  expect(account.get([did, 'mayRide'])).toBe(true)
  flow.close()
  resetAccountData()
  getMirvakApiClient().setAuth(did, backendToken(did))

  // The app has started anew, and the phone finds itself a metre further.
  const {flow: later} = ready()
  later.set({pickup: {...PICKUP, lat: PICKUP.lat + 0.00001}})
  await later.askRoad({scheduledFor})
  expect(later.get()).toMatchObject({step: 'scheduled', scheduled: {at: scheduledFor}})
  expect(goals()).toEqual(['Agdal: scheduled'])
})

test.each([
  ['is lost', {lose: true}],
  ['is that the backend has trouble', {status: 502}],
])(
  'a ride for later whose answer %s after the rider left is withdrawn, and a new one stands',
  async (_, second) => {
    const {flow} = ready()
    const scheduledFor = inAnHour()
    const held = faults.hold('*/rides/requests', {lose: true})
    faults.next('*/rides/requests', second)
    const asked = flow.askRoad({scheduledFor})
    await held.arrived
    flow.backTo('to')
    held.letGo()
    await asked
    await flow.askRoad({scheduledFor})
    await expect.poll(goals).toEqual(['Agdal: withdrawn', 'Agdal: scheduled'])
    expect(flow.get().step).toBe('scheduled')
  },
)

test('another goal takes the place of the one whose answer was lost, and of no other', async () => {
  const scheduledFor = inAnHour()
  await ready().flow.askRoad({scheduledFor})
  const {flow} = ready()
  flow.set({drop: {...DROP, label: 'Airport', lng: -6.751}})
  loseBooking()
  await flow.askRoad({scheduledFor})
  flow.set({drop: {...DROP, label: 'Station', lng: -6.855}})
  await flow.askRoad({scheduledFor})
  expect(flow.get()).toMatchObject({step: 'scheduled', drop: {label: 'Station'}})
  expect(goals()).toEqual(['Agdal: scheduled', 'Airport: withdrawn', 'Station: scheduled'])
})

test.each([
  ['comes', 2],
  ['is lost, too,', 3],
])('a ride for now whose answer %s takes the place of a booking that failed', async (_, times) => {
  const {flow} = ready()
  faults.next('*/rides/requests', {lose: true, times})
  await flow.askRoad({scheduledFor: inAnHour()})
  await flow.askRoad()
  expect(flow.get().step).toBe('finding')
  await expect.poll(goals).toEqual(['Agdal: withdrawn', 'Agdal: open'])
})

test('a booking that was given up takes nothing from the next one', async () => {
  const {flow} = ready()
  const scheduledFor = inAnHour()
  const held = faults.hold('*/rides/requests')
  const first = flow.askRoad({scheduledFor})
  await held.arrived
  flow.backTo('to')
  flow.set({drop: {...DROP, label: 'Station', lng: -6.855}})
  loseBooking()
  await flow.askRoad({scheduledFor})
  held.letGo()
  await first
  await expect.poll(goals).toEqual(['Agdal: withdrawn', 'Station: scheduled'])
  await flow.askRoad({scheduledFor})
  expect(goals()).toEqual(['Agdal: withdrawn', 'Station: scheduled'])
})

test('a booking that was given up takes nothing from a ride for now', async () => {
  const {flow} = ready()
  const held = faults.hold('*/rides/requests')
  const booked = flow.askRoad({scheduledFor: inAnHour()})
  await held.arrived
  flow.backTo('to')
  faults.next('*/rides/requests', {lose: true})
  await flow.askRoad()
  expect(goals()).toEqual(['Agdal: scheduled', 'Agdal: open'])
  held.letGo()
  await booked
  await expect.poll(goals).toEqual(['Agdal: withdrawn', 'Agdal: open'])
})

test('a ride for now that was given up ends, though its ask came late and one for later is booked by then', async () => {
  const {flow} = ready()
  const held = faults.hold('*/rides/requests', {drop: true})
  const asked = flow.askRoad()
  await held.arrived
  flow.backTo('to')
  await flow.askRoad({scheduledFor: inAnHour()})
  road.ask(did, {pickup: PICKUP, drop: DROP})
  held.letGo()
  await asked
  await expect.poll(goals).toEqual(['Agdal: scheduled', 'Agdal: withdrawn'])
})

test('a try that came too soon tells nothing of a booking whose answer was lost', async () => {
  const {flow} = ready()
  const scheduledFor = inAnHour()
  faults.next('*/rides/requests', {lose: true})
  faults.next('*/rides/requests', {status: 429, times: 2})
  for (const step of ['to', 'to', 'scheduled']) {
    await flow.askRoad({scheduledFor})
    expect(flow.get().step).toBe(step)
  }
  expect(goals()).toEqual(['Agdal: scheduled'])
})

test('a booking that only came too soon is never made, whatever is booked after it', async () => {
  const {flow} = ready()
  const scheduledFor = inAnHour()
  await ready().flow.askRoad({scheduledFor})
  flow.set({drop: {...DROP, label: 'Airport', lng: -6.751}})
  faults.next('*/rides/requests', {status: 429})
  await flow.askRoad({scheduledFor})
  flow.set({drop: {...DROP, label: 'Station', lng: -6.855}})
  await flow.askRoad({scheduledFor})
  expect(goals()).toEqual(['Agdal: scheduled', 'Station: scheduled'])
})

test.each([
  ['beside the places', false],
  ['by the line that tells of it', true],
])('a booking whose answer was lost stays once the rider has seen it %s', async (_, isNamed) => {
  const {flow: before} = ready()
  loseBooking()
  await before.askRoad({scheduledFor: inAnHour()})
  before.close()
  const {flow} = page()
  const requestId = isNamed ? road.requests[0]!.id : undefined
  await startRide({flow, centre: async () => RABAT, requestId})
  expect(bookedRides.get()).toHaveLength(1)
  flow.set({pickup: PICKUP, drop: {...DROP, label: 'Home', lng: -6.82}})
  await flow.askRoad({scheduledFor: new Date(Date.now() + 7200_000).toISOString()})
  expect(goals()).toEqual(['Agdal: scheduled', 'Home: scheduled'])
})

test('a page that opens beside a booked ride reads the road once', async () => {
  const {flow: before} = ready()
  await before.askRoad({scheduledFor: inAnHour()})
  before.close()
  const {flow} = page({pollMs: 60_000})
  await startRide({flow, centre: async () => RABAT})
  expect(bookedRides.get()).toHaveLength(1)
  await new Promise(resolve => setTimeout(resolve, 50))
  expect(sandbox.requests.filter(({path}) => path.endsWith('/rides/road'))).toHaveLength(1)
})

test('a booked ride begins on a page that was opened later', async () => {
  const {flow: before} = ready()
  await before.askRoad({scheduledFor: inAnHour()})
  before.close()
  const {flow, until} = page()
  await startRide({flow, centre: async () => RABAT})
  expect(bookedRides.get()).toHaveLength(1)
  act('due')
  await until('finding')
  await expect.poll(() => bookedRides.get()).toEqual([])
})

test('a booked ride begins on the page that waits for it', async () => {
  const {flow, until} = ready()
  await flow.askRoad({scheduledFor: inAnHour()})
  act('due')
  await until('finding')
  act('offer')
  await until('drivers')
  expect(bookedRides.get()).toEqual([])
})

test('a ride for later that is asked for twice before its answer comes is one', async () => {
  const scheduledFor = inAnHour()
  const held = faults.hold('*/rides/requests')
  const {flow} = ready()
  const first = flow.askRoad({scheduledFor})
  await held.arrived
  flow.close()
  const {flow: again} = ready()
  const second = again.askRoad({scheduledFor})
  held.letGo()
  await Promise.all([first, second])
  expect(goals()).toEqual(['Agdal: scheduled'])
})

test('a booking that the rider has seen stays, also when its own answer is an error by then', async () => {
  const held = faults.hold('*/rides/requests', {lose: true, times: 2})
  const {flow, hands} = ready()
  const asked = flow.askRoad({scheduledFor: inAnHour()})
  await held.arrived
  flow.close()
  const {flow: later} = page()
  await startRide({flow: later, centre: async () => RABAT})
  expect(bookedRides.get()).toHaveLength(1)
  held.letGo()
  await asked
  expect(hands.onFailed).not.toHaveBeenCalled()
  later.set({pickup: PICKUP, drop: {...DROP, label: 'Home', lng: -6.82}})
  await later.askRoad()
  expect(goals()).toEqual(['Agdal: scheduled', 'Home: open'])
})

test('a place without a point is asked for by its words, also a second time', async () => {
  const {flow} = page()
  flow.set({pickup: {label: 'Bab Chellah, Rabat', from: 'saved'}, drop: DROP, step: 'to'})
  await flow.askRoad()
  flow.close()
  const again = page()
  await startRide({flow: again.flow, centre: async () => RABAT})
  expect(again.flow.get().pickup).toEqual({label: 'Bab Chellah, Rabat', from: 'saved'})
  act('expiry')
  await again.until('nobody')
  await again.flow.askRoad()
  expect(road.requests[1]!.pickup).toEqual({label: 'Bab Chellah, Rabat'})
})

test('an old request that is handed over does not take the place of a running one', async () => {
  const old = ready()
  await old.flow.askRoad()
  const {id} = road.requests[0]!
  old.flow.backTo('to')
  await expect.poll(openRequests).toHaveLength(0)
  await old.flow.askRoad()
  await old.flow.resumeRequest(id)
  expect(old.flow.get().step).toBe('finding')

  old.flow.cancel()
  await expect.poll(openRequests).toHaveLength(0)
  openRidePage(null, null, {requestId: id})
  const fresh = page()
  await startRide({flow: fresh.flow, centre: async () => RABAT})
  expect(fresh.flow.get()).toMatchObject({step: 'to', drop: {label: 'Agdal'}})
})

test('the offer of a driver whom the rider blocks is left out, also once it stands there', async () => {
  const {flow, hands, until} = ready()
  await flow.askRoad()
  act('offer')
  act('offer')
  await expect.poll(() => flow.get().offers.length).toBe(2)
  const [first, second] = flow.get().offers
  hands.isBlocked.mockImplementation((who?: string) => who === first!.did)
  await expect.poll(() => flow.get().offers).toEqual([second])
  expect(getLiveJob()).toMatchObject({line: expect.stringMatching(/^1 /)})
  hands.isBlocked.mockReturnValue(true)
  await until('finding')
})

test('whoever looks at Today hears of no offer of a driver whom they block', async () => {
  const {flow, until} = ready()
  await flow.askRoad()
  act('offer')
  await until('drivers')
  const [offer] = flow.get().offers
  flow.close()
  await renewLiveJob()
  expect(getLiveJob()?.stage).toBe('offers')
  recordOwnRelation(offer!.did, {blocking: 'at://block'})
  await renewLiveJob()
  expect(getLiveJob()?.stage).toBe('searching')
})
