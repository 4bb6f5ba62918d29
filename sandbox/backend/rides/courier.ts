import {type Context, Hono} from 'hono'
import {kmApart} from '@/lib/places/label'
import {jsonBody, ok, queryOf, type Signed, signedIn} from '../../http/backend'
import {BackendError} from '../../http/errors'
import type {World} from '../../world/world'
import {type Delivery, moveDelivery, wantedDeliveries} from '../food/deliveries'
import {offersOf} from './meal-offers'
import {positionIn, setOnline} from './online'
import {type Provider, pointOf, roadOf, WIDER_KM} from './road'

/** In whole numbers, and never nothing. */
const whole = (value: number) => Math.max(1, Math.round(value))

/** Where exactly a buyer lives is told to whoever brings the meal alone. */
const roughly = ({label, lat, lng}: Delivery['drop']) => ({
  label: label.split(/[,،]\s*/).at(-1),
  ...(lat !== undefined && lng !== undefined && {lat: +lat.toFixed(2), lng: +lng.toFixed(2)}),
})

export function openDeliveries(world: World, {did, at}: Provider) {
  const offers = offersOf(world)
  return wantedDeliveries(world)
    .filter(({status, pickup}) => status === 'open' && kmApart(pointOf(pickup), at) <= WIDER_KM)
    .map(({id, pickup, drop, currency}) => {
      const mine = offers.get(id)?.find(one => one.did === did)
      return {
        id,
        pickup,
        drop: roughly(drop),
        currency,
        bid: mine && {price: mine.price, eta_min: mine.etaMin, status: 'offered'},
      }
    })
}

export function courier(world: World) {
  const road = roadOf(world)
  const offers = offersOf(world)
  const app = new Hono<Signed>()
  app.use(signedIn(world))

  app.get('/', c => {
    const did = c.get('did')
    const provider = road.providerOf(did)
    if (provider?.status !== 'approved') return ok(c, {courier: null, requests: [], deliveries: []})
    provider.at = positionIn(queryOf(c)) ?? provider.at
    const mine = wantedDeliveries(world).filter(
      ({courierDid, status}) => courierDid === did && ['assigned', 'picked_up'].includes(status),
    )
    return ok(c, {
      courier: {online: provider.online},
      requests: provider.online ? openDeliveries(world, provider) : [],
      deliveries: mine.map(({orderId: _order, courierDid: _courier, ...rest}) => rest),
    })
  })

  app.post('/online', async c => {
    const answer = await setOnline(world, c)
    return ok(c, answer)
  })

  app.post('/requests/:id/bids', async c => {
    const body = await jsonBody(c)
    const price = whole(body.number('price'))
    const etaMin = whole(body.number('etaMin'))
    const {did, online} = road.workerOf(c.get('did'))
    const delivery = wantedDeliveries(world).find(({id}) => id === c.req.param('id'))
    if (delivery?.status !== 'open') {
      throw new BackendError(404, 'This delivery is gone', 'NOT_FOUND')
    }
    if (!online) throw new BackendError(409, 'Go online first', 'OFFLINE')
    const others = (offers.get(delivery.id) ?? []).filter(one => one.did !== did)
    offers.set(delivery.id, [...others, {did, price, etaMin}])
    return ok(c)
  })

  const own = (c: Context<Signed>, from: string[]) => {
    const delivery = wantedDeliveries(world).find(({id}) => id === c.req.param('id'))
    if (!delivery) throw new BackendError(404, 'This delivery is gone', 'NOT_FOUND')
    if (delivery.courierDid !== c.get('did')) {
      throw new BackendError(403, 'Not your delivery', 'FORBIDDEN')
    }
    if (!from.includes(delivery.status)) {
      throw new BackendError(409, 'This delivery has moved on', 'TOO_LATE')
    }
    return delivery
  }
  app.post('/deliveries/:id/status', async c => {
    const status = (await jsonBody(c)).text('status')
    if (status !== 'picked_up' && status !== 'delivered') {
      throw new BackendError(400, 'No such step', 'VALIDATION_ERROR')
    }
    moveDelivery(world, own(c, [status === 'picked_up' ? 'assigned' : 'picked_up']), status)
    return ok(c)
  })
  app.post('/deliveries/:id/hand-back', c => {
    const delivery = own(c, ['assigned'])
    offers.delete(delivery.id)
    moveDelivery(world, delivery, 'open')
    delivery.courierDid = undefined
    return ok(c)
  })
  return app
}
