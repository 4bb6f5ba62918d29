import {afterAll, beforeAll, expect, test, vi} from 'vitest'
import {backendToken} from '../../http/backend'
import {type Sandbox, startSandbox} from '../../server'
import {callsTo} from '../../test-calls'
import {actOnRoad} from './by-hand'

let sandbox: Sandbox
beforeAll(async () => {
  sandbox = await startSandbox({port: 0})
  sandbox.otherSide.stop()
})
afterAll(() => sandbox.close())

const as = (name: string) => {
  const token = backendToken(sandbox.accounts[name].did)
  const ask = (method: string, path: string, body?: object) =>
    callsTo(sandbox).ask(`/api/v1${path}`, {token, method, body})
  return {
    get: (path: string) => ask('GET', path),
    post: (path: string, body: object = {}) => ask('POST', path, body),
    patch: (path: string, body: object) => ask('PATCH', path, body),
    put: (path: string, body: object) => ask('PUT', path, body),
    drop: (path: string) => ask('DELETE', path),
  }
}

const PICKUP = {label: 'Rue Souika', lat: 34.025, lng: -6.835}
const DROP = {label: 'Gare de Rabat Agdal', lat: 34.001, lng: -6.857}
const ASK = {pickup: PICKUP, drop: DROP}
const act = (name: string, what: Parameters<typeof actOnRoad>[1]['act']) =>
  actOnRoad(sandbox.road, {did: sandbox.accounts[name].did, act: what})

test('a ride from the ask to the fare, seen by nobody else', async () => {
  const [amina, driss, youssef] = ['amina', 'driss', 'youssef'].map(as)
  const {data} = await amina.post('/rides/requests', ASK)
  expect(data).toMatchObject({verdict: 'asked', asked: 2, request: {status: 'open'}})
  const path = `/rides/requests/${data.request.id}`
  expect(await amina.post('/rides/requests', ASK)).toMatchObject({
    status: 409,
    error: {code: 'OPEN_REQUEST'},
  })
  expect(await youssef.get(path)).toMatchObject({status: 403})
  expect(await youssef.drop(path)).toMatchObject({status: 403})

  act('amina', 'offer')
  const {bids} = (await amina.get(path)).data
  expect(bids).toMatchObject([{name: 'Driss Sebti', eta_min: 4, price: expect.any(Number)}])
  await driss.post(`${path}/bids`, {price: 40, etaMin: 2})
  const old = await amina.post(`${path}/take`, {bidId: bids[0].id})
  expect(old, 'a new price is a new offer').toMatchObject({status: 409})
  const [{id: bidId}] = (await amina.get(path)).data.bids
  const {ride} = (await amina.post(`${path}/take`, {bidId})).data

  expect(await youssef.get(`/rides/${ride.id}`)).toMatchObject({status: 403})
  expect(await amina.post(`/rides/${ride.id}/stage`, {stage: 'done'})).toMatchObject({status: 403})
  expect((await driss.get('/rides/driver')).data.ride).toMatchObject({pickup_label: 'Rue Souika'})
  await driss.post(`/rides/${ride.id}/stage`, {stage: 'done'})
  const over = (await driss.get(`/rides/${ride.id}`)).data.ride
  expect(over).toMatchObject({status: 'done', fare: 40, currency: 'MAD'})
  expect(over, 'a driver forgets where people live').not.toHaveProperty('pickup_label')
  expect((await amina.get('/rides/road')).data).toEqual({})
})

test('only who is approved works, and never for themselves', async () => {
  const request = (await as('lea').post('/rides/requests', ASK)).data.request
  const path = `/rides/requests/${request.id}/bids`
  const offer = {price: 30, etaMin: 5}
  for (const name of ['sami', 'mehdi', 'youssef']) {
    const online = await as(name).post('/rides/driver/online', {online: true, lat: 34, lng: -6.8})
    expect([online.status, (await as(name).post(path, offer)).status], name).toEqual([403, 403])
  }
  expect(await as('rachid').post(path, offer), 'not online').toMatchObject({status: 409})
  const own = (await as('tarik').post('/rides/requests', ASK)).data.request
  const mine = await as('tarik').post(`/rides/requests/${own.id}/bids`, offer)
  expect(mine).toMatchObject({status: 403, error: {code: 'OWN_REQUEST'}})
  await as('tarik').drop(`/rides/requests/${own.id}`)
  await as('lea').drop(`/rides/requests/${request.id}`)
})

test('a driver who gives up leaves the search open, and it ends in time', async () => {
  const amina = as('amina')
  const {id} = (await amina.post('/rides/requests', ASK)).data.request
  const ask = async () => (await amina.get(`/rides/requests/${id}`)).data
  act('amina', 'offer')
  await amina.post(`/rides/requests/${id}/take`, {bidId: (await ask()).bids[0].id})
  expect((await ask()).ride).toMatchObject({status: 'accepted'})
  act('amina', 'call-off')
  expect(await ask()).toMatchObject({request: {status: 'open'}, bids: []})
  act('amina', 'expiry')
  expect((await ask()).search).toMatchObject({endedReason: 'nobody_answered'})
})

test('the other side acts by itself, but for who is signed in', async () => {
  const amina = as('amina')
  const {id} = (await amina.post('/rides/requests', ASK)).data.request
  const step = () => sandbox.otherSide.step('rides')
  const ask = async () => (await amina.get(`/rides/requests/${id}`)).data
  step()
  step()
  step()
  const {bids} = await ask()
  expect(bids).toHaveLength(2)
  await amina.post(`/rides/requests/${id}/take`, {bidId: bids[1].id})
  const seen = new Set<string>()
  for (let steps = 0; steps < 9; steps++) {
    seen.add((await ask()).ride.status)
    step()
  }
  expect([...seen]).toEqual(['accepted', 'arriving', 'waiting', 'on_trip', 'done'])

  const rachid = as('rachid')
  const {did} = sandbox.accounts.rachid
  vi.spyOn(sandbox.realtime, 'isOnline').mockImplementation(one => one === did)
  await rachid.post('/rides/driver/online', {online: true, lat: 34.02, lng: -6.83})
  step()
  const [request] = (await rachid.get('/rides/driver/requests')).data.requests
  expect(request).toMatchObject({offerPrice: 25, currency: 'MAD', bid: false})
  await rachid.post(`/rides/requests/${request.id}/bids`, {price: 25, etaMin: 4})
  step()
  step()
  expect((await rachid.get('/rides/driver')).data.ride).toMatchObject({status: 'accepted'})
})

test('drivers have their time for a ride that was booked long before', async () => {
  const lea = as('lea')
  const at = Date.now() + 3600_000
  const asked = await lea.post('/rides/requests', {
    ...ASK,
    scheduledFor: new Date(at).toISOString(),
  })
  const path = `/rides/requests/${asked.data.request.id}`
  const clock = vi.spyOn(Date, 'now').mockReturnValue(at + 1000)
  sandbox.otherSide.step('rides')
  clock.mockRestore()
  expect((await lea.get(path)).data.request).toMatchObject({status: 'open'})
  await lea.drop(path)
})

test('who has blocked the other, rider or driver, never meets them on the road', async () => {
  const {signIn, xrpc} = callsTo(sandbox)
  const {did: repo, accessJwt: token} = await signIn('amina')
  const collection = 'app.zudi.graph.block'
  const subject = sandbox.accounts.driss.did
  const record = {$type: collection, subject, createdAt: new Date().toISOString()}
  const asks = async () => (await as('amina').post('/rides/requests', ASK)).data
  const sees = async () => (await as('driss').get('/rides/driver/requests')).data.requests.length
  const before = await asks()
  expect(await sees()).toBe(1)
  await as('amina').drop(`/rides/requests/${before.request.id}`)
  await xrpc('com.atproto.repo.createRecord', {token, body: {repo, collection, record}})
  const {request, asked} = await asks()
  expect([asked, await sees()]).toEqual([before.asked - 1, 0])
  await as('amina').drop(`/rides/requests/${request.id}`)
})

test('where nobody drives no request is made', async () => {
  const far = {label: 'Port, Essaouira', lat: 31.51, lng: -9.77}
  const {data} = await as('amina').post('/rides/requests', {pickup: far, drop: far})
  expect(data).toEqual({
    verdict: 'none_online',
    supply: {online: 0, wider: 0},
    suggestedFare: 10,
  })
  const bad = {...ASK, pickup: {label: 'x', lat: 91, lng: 0}}
  expect(await as('amina').post('/rides/requests', bad)).toMatchObject({status: 400})
})

test('a meal is brought by whoever offered, from the kitchen to the cash that belongs to it', async () => {
  const [anas, youssef] = ['anas', 'youssef'].map(as)
  for (const one of sandbox.road.providers) one.online = false
  expect((await youssef.get('/courier')).data).toMatchObject({courier: null, requests: []})
  await anas.post('/courier/online', {online: true, lat: 34.02, lng: -6.83})
  for (const status of ['preparing', 'ready']) {
    await as('darnaji').patch('/food/orders/meal-1/status', {status})
  }
  const [open] = (await anas.get('/courier')).data.requests
  await anas.post(`/courier/requests/${open.id}/bids`, {price: 0.4, etaMin: 12})
  const {bid} = (await anas.get('/courier')).data.requests[0]
  expect(bid).toEqual({price: 1, eta_min: 12, status: 'offered'})

  sandbox.otherSide.step('couriers')
  const {deliveries} = (await anas.get('/courier')).data
  expect(deliveries).toMatchObject([{id: open.id, status: 'assigned', fee: 1}])
  const path = `/courier/deliveries/${open.id}`
  const move = (status: string) => anas.post(`${path}/status`, {status})
  expect(await move('delivered'), 'not fetched yet').toMatchObject({status: 409})
  expect(await youssef.post(`${path}/hand-back`)).toMatchObject({status: 403})
  expect([(await move('picked_up')).status, (await move('delivered')).status]).toEqual([200, 200])
  expect(await anas.post(`${path}/hand-back`)).toMatchObject({status: 409})
  const order = (await as('darnaji').get('/food/orders/meal-1')).data
  expect(order).toMatchObject({status: 'delivered', courier: {name: 'Anas Guermai'}})
})

test('nobody is sent for a meal who has gone offline, nor for one that was called off', async () => {
  const anas = as('anas')
  await anas.post('/courier/online', {online: true, lat: 34.02, lng: -6.83})
  const move = (status: string) => as('darnaji').patch('/food/orders/meal-2/status', {status})
  await move('preparing')
  await move('ready')
  const [{id}] = (await anas.get('/courier')).data.requests
  await anas.post(`/courier/requests/${id}/bids`, {price: 15, etaMin: 12})
  expect((await anas.post('/courier/online', {online: false})).data).toEqual({withdrawn: 1})
  sandbox.otherSide.step('couriers')
  await anas.post('/courier/online', {online: true, lat: 34.02, lng: -6.83})
  expect((await anas.get('/courier')).data).toMatchObject({requests: [{id}], deliveries: []})
  await move('cancelled')
  expect((await anas.get('/courier')).data.requests).toEqual([])
})

test('the meal that a waiting courier gets is ordered by a guest, never in a buyer’s name', async () => {
  const {did} = sandbox.accounts.anas
  const buyerDid = sandbox.accounts.lea.did
  vi.spyOn(sandbox.realtime, 'isOnline').mockImplementation(one => one === did)
  const last = sandbox.orders.find(({id}) => id === 'meal-1')!
  sandbox.orders.unshift({...last, id: 'hers', buyerDid})
  sandbox.otherSide.step('couriers')
  expect(sandbox.orders[0]).toMatchObject({status: 'ready', fulfillment: 'delivery'})
  expect(sandbox.orders.filter(one => one.items && one.buyerDid === buyerDid)).toHaveLength(1)
})

test('nobody waits for a driver whose account is deleted', async () => {
  const [leila, tarik] = ['leila', 'tarik'].map(as)
  await tarik.post('/rides/driver/online', {online: true, lat: PICKUP.lat, lng: PICKUP.lng})
  const {request} = (await leila.post('/rides/requests', ASK)).data
  const path = `/rides/requests/${request.id}`
  await tarik.post(`${path}/bids`, {price: 40, etaMin: 2})
  const [{id: bidId}] = (await leila.get(path)).data.bids
  const {ride} = (await leila.post(`${path}/take`, {bidId})).data
  await tarik.drop('/users/account')
  expect((await leila.get(`/rides/${ride.id}`)).data.ride.status).toBe('cancelled')
  expect((await leila.get(path)).data).toMatchObject({request: {status: 'open'}, bids: []})
})
