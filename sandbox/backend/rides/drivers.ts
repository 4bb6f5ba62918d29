import {Hono} from 'hono'
import {kmApart} from '@/lib/places/label'
import {inLanguageOf, jsonBody, ok, queryOf, type Signed} from '../../http/backend'
import {TOWNS} from '../../world/towns'
import type {World} from '../../world/world'
import {openDeliveries} from './courier'
import {withdrawMealOffers} from './meal-offers'
import {positionIn, setOnline} from './online'
import {rideView} from './ride-view'
import {CURRENCY, type Provider, pointOf, roadOf} from './road'

const WELCOME = [
  'You can drive and deliver now',
  'Vous pouvez maintenant conduire et livrer',
  'يمكنك الآن القيادة والتوصيل',
] as const
const MOTORISED = ['car', 'taxi', 'motorbike']

/** What the sign-up of a driver still lacks. */
function gapsOf({name, phone, city, vehicle = '', plate, licence}: Provider): string[] {
  const isMotorised = vehicle !== 'bicycle'
  const needed = {name, phone, city, vehicle, ...(isMotorised && {plate, licence})}
  return Object.entries(needed).flatMap(([field, value]) => (value ? [] : field))
}

/** What drivers ask of the road. */
export function drivers(world: World) {
  const road = roadOf(world)
  const app = new Hono<Signed>()

  const view = (provider?: Provider) => {
    if (!provider) return {provider: null, gaps: []}
    const {did: _did, at: _at, appliedAt: _applied, licence, ...rest} = provider
    return {provider: {...rest, licence_no: licence}, gaps: gapsOf(provider)}
  }

  app.get('/', c => {
    const did = c.get('did')
    const ride = road.drivenBy(did)
    return ok(c, {...view(road.providerOf(did)), ride: ride ? rideView(road, ride, did) : null})
  })

  app.put('/', async c => {
    const body = await jsonBody(c)
    const did = c.get('did')
    const details = Object.fromEntries(
      ['phone', 'city', 'vehicle', 'plate', 'licence'].map(name => [
        name,
        body.textOr(name, undefined),
      ]),
    )
    const {vehicle} = details
    const before = road.providerOf(did)
    const provider: Provider = {
      did,
      online: false,
      deliveries: false,
      at: TOWNS[0],
      ...before,
      name: body.text('name'),
      ...details,
      kind: vehicle === 'bicycle' ? 'courier' : 'driver',
      status: 'pending',
    }
    const isKnown = !vehicle || vehicle === 'bicycle' || MOTORISED.includes(vehicle)
    if (!isKnown && vehicle !== before?.vehicle) provider.vehicle = undefined
    if (provider.kind === 'courier') provider.deliveries = true
    if (gapsOf(provider).length) provider.status = 'incomplete'
    else Object.assign(provider, {appliedAt: Date.now(), welcome: inLanguageOf(c, WELCOME)})
    if (before?.status === 'approved' && provider.status === 'pending') provider.status = 'approved'
    if (before) Object.assign(before, provider)
    else road.providers.push(provider)
    return ok(c, view(road.providerOf(did)))
  })

  app.post('/online', async c => ok(c, await setOnline(world, c)))

  app.post('/deliveries', async c => {
    const driver = road.workerOf(c.get('did'))
    driver.deliveries = (await jsonBody(c)).flag('deliveries')
    if (!driver.deliveries) withdrawMealOffers(world, driver.did)
    return ok(c)
  })

  app.get('/requests', c => {
    const did = c.get('did')
    const driver = road.workerOf(did)
    driver.at = positionIn(queryOf(c)) ?? driver.at
    const isFree = driver.kind === 'driver' && driver.online && !road.drivenBy(did)
    const near = road.requests.filter(
      one =>
        one.status === 'open' &&
        one.did !== did &&
        !road.keepsApart(one.did, did) &&
        kmApart(pointOf(one.pickup), driver.at) <= one.reachKm,
    )
    return ok(c, {
      requests: isFree
        ? near.map(({id, pickup, drop, offerPrice, bids}) => {
            const bid = bids.some(one => one.did === did)
            return {id, pickup, drop, offerPrice, currency: CURRENCY, bid}
          })
        : [],
      deliveries: driver.online && driver.deliveries ? openDeliveries(world, driver) : [],
      lost: road.lostBy(did),
    })
  })
  return app
}
