import {i18n} from '@lingui/core'
import {afterAll, afterEach, beforeEach, expect, test, vi} from 'vitest'
import {preview} from '@/platform/preview'
import {backendToken} from '../../../../sandbox/http/backend'
import {startSandbox} from '../../../../sandbox/server'

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings
i18n.activate('en')

const {resetAccountData} = await import('@/base/account-scope')
const {getMirvakApiClient} = await import('@/lib/api/mirvak/client')
const {handBackDelivery} = await import('@/lib/rides/api/courier')
const {createDriveDesk} = await import('./desk')
const {createCourierDesk} = await import('./courier-desk')
const {whileHandedBack} = await import('./meals')
const {goOffline} = await import('./online')
const {currentAccount} = await import('@/state/session/current-account')

const {road, faults, accounts} = sandbox
const HERE = {latitude: 34.02, longitude: -6.83}
const WAY = {
  pickup: {label: 'Gare de Rabat Ville', lat: 34.0163, lng: -6.8353},
  drop: {label: 'Agdal', lat: 34.001, lng: -6.857},
}
const open: {close: () => void}[] = []

const signIn = (name: keyof typeof accounts) =>
  getMirvakApiClient().setAuth(accounts[name].did, backendToken(accounts[name].did))

async function driver(name: 'rachid' | 'mehdi' | 'amina' = 'rachid') {
  signIn(name)
  const money = (amount: number, currency?: string) => `${amount} ${currency}`
  const desk = createDriveDesk({haptic: vi.fn(), money}, 20)
  open.push(desk)
  await desk.reload()
  return desk
}

/** Somebody asks for a ride, and the driver offers one. */
async function offered() {
  const desk = await driver()
  await desk.toggleOnline()
  const request = road.ask(accounts.amina.did, {...WAY, offerPrice: 30})!
  await expect.poll(() => desk.get().requests.length).toBe(1)
  await desk.answer(desk.get().requests[0]!, 28, 6)
  return {desk, request}
}

const line = (desk: {get: () => {line?: string}}) => expect.poll(() => desk.get().line)
const sent = (path: string) => sandbox.requests.filter(one => one.path.endsWith(path)).length

beforeEach(() => {
  sandbox.otherSide.stop()
  preview.permissions.location = 'granted'
  preview.place = HERE
})
afterEach(() => {
  for (const desk of open.splice(0)) desk.close()
  faults.clear()
  resetAccountData()
  road.requests.length = 0
  road.rides.length = 0
  road.providerOf(accounts.rachid.did)!.online = false
  sandbox.requests.length = 0
})
afterAll(() => sandbox.close())

test('from an offer over the ride to the fare', async () => {
  const {desk, request} = await offered()
  expect(request.bids).toMatchObject([{price: 28, etaMin: 6}])
  await line(desk).toMatch(/who chooses now/)
  const asked = sandbox.requests.findLast(({path}) => path.endsWith('/driver/requests'))
  expect(asked?.query).toMatchObject({lat: '34.02', lng: '-6.83'})
  road.take(request, request.bids[0]!.id)
  await expect.poll(() => desk.get().ride?.status).toBe('accepted')
  for (const stage of ['arriving', 'waiting', 'on_trip'] as const) {
    await desk.moveOn(stage)
    expect(desk.get().ride?.status).toBe(stage)
  }
  faults.next(`*/rides/${desk.get().ride!.id}`, {drop: true})
  await desk.moveOn('done')
  expect(desk.get().ride).toBeUndefined()
  await line(desk).toBe('The trip is over. You get 28 MAD in cash.')
})

test('who calls a ride off is told by whom, but not what they did themselves', async () => {
  const {desk, request} = await offered()
  const ride = road.take(request, request.bids[0]!.id)
  await expect.poll(() => desk.get().ride?.id).toBe(ride.id)
  road.callOff(ride, 'rider')
  await line(desk).toBe('The rider has cancelled the ride.')

  const again = road.ask(accounts.amina.did, WAY)!
  road.take(again, road.offer(accounts.rachid.did, again, 30, 5).id)
  await expect.poll(() => desk.get().ride?.status).toBe('accepted')
  await desk.moveOn('cancel')
  expect(desk.get()).toMatchObject({ride: undefined, line: expect.stringMatching(/^You have/)})
  expect(road.rides.at(-1)!.cancelledBy).toBe('driver')
})

test('a request that is lost is told once', async () => {
  const {desk, request} = await offered()
  road.withdraw(request)
  await line(desk).toMatch(/no longer needs a ride/)
  await desk.toggleFood()
  expect(desk.get().line).toBeUndefined()
  await desk.reload()
  await desk.reload()
  expect(desk.get().line).toBeUndefined()
  await desk.toggleFood()
  desk.close()
  expect((await driver()).get().line).toBeUndefined()

  // After a restart, too, who has been chosen by now reads of no other rider.
  resetAccountData()
  const next = road.ask(accounts.amina.did, WAY)!
  road.take(next, road.offer(accounts.rachid.did, next, 30, 5).id)
  const {ride, line: said} = (await driver()).get()
  expect([ride?.status, said]).toEqual(['accepted', undefined])
})

test('a meal stays in the hands of a driver who takes no more of them', async () => {
  const desk = await driver()
  const isOnline = vi.spyOn(sandbox.realtime, 'isOnline')
  isOnline.mockImplementation(did => did === accounts.rachid.did)
  await desk.toggleOnline()
  sandbox.otherSide.step('couriers')
  await expect.poll(() => desk.get().deliveries.length).toBe(1)
  await desk.bidFood(desk.get().deliveries[0]!, 20, 5)
  // It is given out while the driver's work is being read.
  const before = sent('/driver/requests')
  faults.next('*/driver/requests', {delayMs: 300})
  await expect.poll(() => sent('/driver/requests')).toBeGreaterThan(before)
  await new Promise(resolve => setTimeout(resolve, 100))
  sandbox.otherSide.step('couriers')
  await line(desk).toBe('The meal is yours to bring.')
  expect(desk.get().own.length).toBe(1)
  await desk.reload()
  expect(desk.get().line, 'once it moves on').toBeUndefined()
  await desk.toggleFood()
  await desk.reload()
  expect(desk.get()).toMatchObject({provider: {deliveries: false}, own: [{status: 'assigned'}]})

  // It is brought, and the next test has a kitchen without one.
  isOnline.mockReturnValue(false)
  sandbox.otherSide.step('couriers')
  sandbox.otherSide.step('couriers')
  await desk.toggleFood()
})

test('without a position nobody goes online', async () => {
  const desk = await driver()
  preview.permissions.location = 'denied'
  await desk.toggleOnline()
  expect(desk.get()).toMatchObject({needsPlace: true, provider: {online: false}})
  expect(sent('/driver/online')).toBe(0)
})

test('going offline says what it took back; a refusal puts the switch back', async () => {
  const {desk} = await offered()
  faults.next('*/driver/online', {status: 500, body: {}})
  await desk.toggleOnline()
  expect(desk.get()).toMatchObject({
    provider: {online: true},
    line: expect.stringMatching(/could not be changed/),
  })
  await desk.toggleOnline()
  expect(desk.get()).toMatchObject({requests: [], line: '1 of your offers was withdrawn.'})
})

test('a driver who goes online and changes their mind at once is offline', async () => {
  const desk = await driver()
  const held = faults.hold('*/driver/online')
  const presses = [desk.toggleOnline()]
  await held.arrived
  presses.push(desk.toggleOnline())
  expect(desk.get().provider?.online).toBe(false)
  held.letGo()
  await Promise.all(presses)
  expect(road.providerOf(accounts.rachid.did)?.online).toBe(false)
  expect(desk.get().provider?.online).toBe(false)
})

test('signing out takes a driver offline who has switched on with this phone, and nobody else', async () => {
  const {did} = accounts.rachid
  const provider = road.providerOf(did)!
  /** Whether they are online once they have signed out. */
  const leave = async () => {
    currentAccount.set(undefined)
    await goOffline(did, backendToken(did), [1, 1])
    currentAccount.set({did} as never)
    return provider.online
  }
  currentAccount.set({did} as never)
  provider.online = true
  const desk = await driver()
  expect(await leave(), 'only looked').toBe(true)

  await desk.toggleOnline()
  await desk.toggleOnline()
  faults.next('*/driver/online', {drop: true, times: 2})
  expect(await leave(), 'without a connection at first').toBe(false)

  await desk.reload()
  await desk.toggleOnline()
  const clock = vi.spyOn(Date, 'now').mockReturnValue(Date.now() + 25 * 3600_000)
  expect(await leave(), 'long ago').toBe(true)
  clock.mockRestore()

  provider.online = false
  await desk.reload()
  provider.online = true
  expect(await leave(), 'switched off and on elsewhere').toBe(true)
  currentAccount.set(undefined)
})

test('an offer that fails says why, and a request that is gone goes', async () => {
  const {desk, request} = await offered()
  const [row] = desk.get().requests
  faults.next('*/bids', {status: 409, body: {error: {message: 'You have too many offers'}}})
  await desk.answer(row!, 20, 5)
  expect(desk.get().line).toBe('You have too many offers')
  faults.next('*/bids', {status: 500, body: {}})
  await desk.answer(row!, 20, 5)
  expect(desk.get().line).toBe('Your offer did not go through. Please try again.')
  road.expire(request)
  await desk.answer(row!, 20, 5)
  await expect.poll(() => desk.get().requests).toEqual([])
})

test('a page that could not be read is no sign-up', async () => {
  faults.next('*/rides/driver', {status: 500, body: {}, times: 99})
  const desk = await driver()
  expect(desk.get()).toMatchObject({isLoaded: true, isKnown: false})
  expect(desk.get().form).toBeUndefined()
  faults.clear()
  await desk.reload()
  expect(desk.get()).toMatchObject({isKnown: true, provider: {status: 'approved'}})
})

test('a sign-up goes on where its page was closed', async () => {
  const first = await driver('amina')
  first.say('name', 'Amina')
  first.close()
  const desk = await driver('amina')
  expect(desk.get().form).toMatchObject({question: 'phone', answers: {name: 'Amina'}})
})

test('the sign-up asks one question after the other, and what is missing again', async () => {
  const desk = await driver('amina')
  const said = {name: 'Amina', phone: '0661000000', city: 'Rabat', vehicle: 'bicycle'} as const
  for (const [field, text] of Object.entries(said)) {
    expect(desk.get().form?.question).toBe(field)
    desk.say(field as keyof typeof said, text)
    desk.next()
  }
  await expect.poll(() => desk.get().provider).toMatchObject({kind: 'courier', status: 'pending'})
  expect(desk.get().form).toBeUndefined()

  const other = await driver('mehdi')
  expect(other.get().gaps).toEqual(['plate'])
  other.fixAnswers()
  expect(other.get().form).toMatchObject({question: 'plate', answers: {licence: 'CA-771204'}})
})

test('a courier offers in whole numbers from 1, and hears when a meal is gone', async () => {
  signIn('anas')
  const toast = vi.fn()
  const desk = createCourierDesk({haptic: vi.fn(), toast}, 20)
  open.push(desk)
  await desk.reload()
  await desk.toggleOnline()
  vi.spyOn(sandbox.realtime, 'isOnline').mockImplementation(did => did === accounts.anas!.did)
  sandbox.otherSide.step('couriers')
  await expect.poll(() => desk.get().requests.length).toBe(1)
  const [request] = desk.get().requests
  await desk.bid(request!, 0.4, 0)
  expect(desk.get().requests.find(({id}) => id === request!.id)?.bid).toEqual({
    price: 1,
    eta_min: 1,
    status: 'offered',
  })
  await desk.bid({...request!, id: 'gone'}, 5, 5)
  expect(toast.mock.calls.map(([, type]) => type)).toEqual(['success', 'info'])
})

test('what the backend heard counts, also when its answer was lost', async () => {
  const desk = await driver()
  await desk.toggleOnline()
  const request = road.ask(accounts.amina.did, WAY)!
  await expect.poll(() => desk.get().requests.length).toBe(1)
  faults.next('/bids', {method: 'POST', lose: true})
  await desk.answer(desk.get().requests[0]!, 28, 6)
  expect([desk.get().line, request.bids.length]).toEqual([
    'Your offer is with the rider, who chooses now.',
    1,
  ])

  const ride = road.take(request, request.bids[0]!.id)
  await expect.poll(() => desk.get().ride?.id).toBe(ride.id)
  faults.next('/stage', {method: 'POST', lose: true})
  await desk.moveOn('arriving')
  expect([desk.get().line, desk.get().ride?.status]).toEqual([undefined, 'arriving'])
  faults.next('/cancel', {method: 'POST', lose: true})
  await desk.moveOn('cancel')
  await line(desk).toMatch(/^You have cancelled the ride/)
})

test('a courier’s screen that rests reads nothing, also after a change that ends meanwhile', async () => {
  signIn('anas')
  const desk = createCourierDesk({haptic: vi.fn(), toast: vi.fn()}, 20)
  open.push(desk)
  await desk.reload()
  const change = desk.toggleOnline()
  desk.rest()
  await change
  const before = sandbox.requests.length
  await new Promise(resolve => setTimeout(resolve, 120))
  expect(sandbox.requests.length).toBe(before)
  desk.wake()
  await expect.poll(() => sandbox.requests.length).toBeGreaterThan(before)
  await desk.toggleOnline()
})

test('a meal that is called off on the way to it is told, and one that is handed back isn’t', async () => {
  signIn('anas')
  vi.spyOn(sandbox.realtime, 'isOnline').mockImplementation(did => did === accounts.anas!.did)
  const toast = vi.fn()
  const desk = createCourierDesk({haptic: vi.fn(), toast}, 20)
  open.push(desk)
  await desk.reload()
  if (!desk.get().courier?.online) await desk.toggleOnline()
  const isGone = () => expect.poll(() => desk.get().deliveries).toEqual([])
  async function takeMeal() {
    while (!desk.get().deliveries.length) {
      sandbox.otherSide.step('couriers')
      await desk.reload()
      const [request] = desk.get().requests
      if (request && !request.bid) await desk.bid(request, 15, 5)
    }
    toast.mockClear()
    return desk.get().deliveries[0]!.id
  }
  const id = await takeMeal()
  await whileHandedBack(id, async () => {
    await handBackDelivery(id)
    await isGone()
  })
  expect(toast).not.toHaveBeenCalled()
  const again = await takeMeal()
  sandbox.orders.find(order => again === `delivery-${order.id}`)!.status = 'cancelled'
  await isGone()
  expect(toast.mock.calls.map(([, type]) => type)).toEqual(['info'])
})
