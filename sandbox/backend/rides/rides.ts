import {type Context, Hono} from 'hono'
import {jsonBody, ok, queryOf, type Signed, signedIn} from '../../http/backend'
import {BackendError} from '../../http/errors'
import type {Fields} from '../../http/fields'
import type {World} from '../../world/world'
import type {Realtime} from '../socket'
import {drivers} from './drivers'
import {playRoad} from './other-side'
import {rideView} from './ride-view'
import {CURRENCY, fareOf, type Place, pointOf, type Request, roadOf} from './road'

const WATCH_MS = 2 * 3600_000

const invalid = (message: string) => new BackendError(400, message, 'VALIDATION_ERROR')

/** A point is whole and on the earth, or is not there. */
function placeIn(body: Fields, name: string): Place {
  const place = body.record(name)
  const {label, lat, lng} = place
  if (label !== undefined && label !== null && typeof label !== 'string') {
    throw invalid(`"${name}" needs words`)
  }
  if (lat === undefined && lng === undefined) {
    if (!label) throw invalid(`"${name}" says nothing`)
    return {label}
  }
  const isOnEarth = (value: unknown, most: number) =>
    typeof value === 'number' && Math.abs(value) <= most
  if (!isOnEarth(lat, 90) || !isOnEarth(lng, 180)) throw invalid(`"${name}" is no point`)
  return {label: label ?? '', lat: lat as number, lng: lng as number}
}

/** What riders and drivers ask of the road. */
export function rides(world: World, realtime: Realtime) {
  playRoad(world, realtime)
  const road = roadOf(world)
  const app = new Hono<Signed>()
  app.use(signedIn(world))
  app.route('/driver', drivers(world))

  const bidsOf = ({bids}: Request) =>
    bids.map(({id, did, price, etaMin}) => {
      const {name, vehicle, colour, plate, rating} = road.providerOf(did)!
      const car = {name, vehicle, colour, plate, rating}
      return {id, user_did: did, ...car, eta_min: etaMin, price}
    })
  const searchOf = ({asked, scheduledFor, endedReason}: Request) => ({
    asked,
    scheduledFor,
    endedReason,
  })
  const requestView = ({id, status, pickup, drop, scheduledFor}: Request) => ({
    id,
    status,
    pickup,
    drop,
    scheduled_for: scheduledFor,
    currency: CURRENCY,
  })
  const own = (c: Context<Signed>) => {
    const request = road.requestOf(c.req.param('id') ?? '')
    if (request.did !== c.get('did')) {
      throw new BackendError(403, 'Not your request', 'FORBIDDEN')
    }
    return request
  }
  const rideOf = (c: Context<Signed>) => {
    const ride = road.rideOf(c.req.param('id') ?? '')
    if (ride.did !== c.get('did') && ride.driverDid !== c.get('did')) {
      throw new BackendError(403, 'Not your ride', 'FORBIDDEN')
    }
    return ride
  }

  app.get('/road', c => {
    const did = c.get('did')
    const request = road.openOf(did)
    const ride = road.rideBy(did)
    const later = road.scheduledOf(did)
    const known = request ?? (ride && road.requestOf(ride.requestId))
    const watch = road.watches.get(did)
    return ok(c, {
      ...(known && {request: requestView(known), search: searchOf(known), bids: bidsOf(known)}),
      ...(ride && {ride: rideView(road, ride, did)}),
      ...(later && {
        scheduled: {id: later.id, scheduled_for: later.scheduledFor, search: searchOf(later)},
      }),
      ...(watch && Date.parse(watch) > Date.now() && {watch: {expires_at: watch}}),
    })
  })

  app.get('/supply', c => {
    const query = queryOf(c)
    const point = {lat: query.number('lat'), lng: query.number('lng')}
    return ok(c, {supply: road.supply(c.get('did'), point)})
  })

  app.post('/watch', async c => {
    const body = await jsonBody(c)
    placeIn(body, 'pickup')
    if (body.has('drop')) placeIn(body, 'drop')
    const expires_at = new Date(Date.now() + WATCH_MS).toISOString()
    road.watches.set(c.get('did'), expires_at)
    return ok(c, {watch: {expires_at}})
  })

  app.post('/requests', async c => {
    const body = await jsonBody(c)
    const pickup = placeIn(body, 'pickup')
    const drop = placeIn(body, 'drop')
    const scheduledFor = body.textOr('scheduledFor', undefined)
    if (scheduledFor && !(Date.parse(scheduledFor) > Date.now())) throw invalid('That time is over')
    const offerPrice = body.has('offerPrice') ? body.number('offerPrice') : undefined
    if (offerPrice !== undefined && offerPrice <= 0) throw invalid('A price is above 0')
    const wider = body.textOr('reach', undefined) === 'wider'
    const request = road.ask(c.get('did'), {pickup, drop, scheduledFor, offerPrice, wider})
    if (!request) {
      const supply = road.supply(c.get('did'), pointOf(pickup))
      return ok(c, {verdict: 'none_online', supply, suggestedFare: fareOf(pickup, drop)})
    }
    return ok(c, {
      verdict: request.status === 'scheduled' ? 'scheduled' : 'asked',
      request: requestView(request),
      search: searchOf(request),
      asked: request.asked,
      bids: bidsOf(request),
    })
  })
  app.get('/requests/:id', c => {
    const request = own(c)
    const ride = road.rides.findLast(one => one.requestId === request.id)
    return ok(c, {
      request: requestView(request),
      search: searchOf(request),
      bids: bidsOf(request),
      ...(ride && request.status === 'taken' && {ride: rideView(road, ride, c.get('did'))}),
    })
  })
  app.delete('/requests/:id', c => {
    road.withdraw(own(c))
    return ok(c)
  })
  app.post('/requests/:id/take', async c => {
    const ride = road.take(own(c), (await jsonBody(c)).text('bidId'))
    return ok(c, {ride: {id: ride.id}})
  })
  app.post('/requests/:id/bids', async c => {
    const body = await jsonBody(c)
    const price = body.number('price')
    const etaMin = body.number('etaMin')
    if (price <= 0 || etaMin <= 0) throw invalid('Price and minutes are above 0')
    const driver = road.workerOf(c.get('did'))
    road.offer(driver.did, road.requestOf(c.req.param('id')), price, etaMin)
    return ok(c)
  })

  app.get('/:id', c => {
    const ride = rideOf(c)
    const {id, status} = road.requestOf(ride.requestId)
    return ok(c, {ride: rideView(road, ride, c.get('did')), request: {id, status}})
  })
  app.post('/:id/cancel', c => {
    const ride = rideOf(c)
    road.callOff(ride, ride.did === c.get('did') ? 'rider' : 'driver')
    return ok(c)
  })
  app.post('/:id/stage', async c => {
    const ride = rideOf(c)
    if (ride.driverDid !== c.get('did')) throw new BackendError(403, 'Not yours', 'FORBIDDEN')
    road.move(ride, (await jsonBody(c)).text('stage'))
    return ok(c)
  })
  return app
}
