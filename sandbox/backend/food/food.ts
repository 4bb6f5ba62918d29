import {Hono} from 'hono'
import {kmApart} from '@/lib/places/label'
import type {OrderStatus} from '@/lib/trade/api/types'
import {jsonBody, ok, queryOf, type Signed, signedIn} from '../../http/backend'
import type {Fields} from '../../http/fields'
import type {World} from '../../world/world'
import {listedFor, orderOf} from '../commerce/order-rights'
import {refused} from '../commerce/requests'
import {averageOf, orderView, reviewsAbout} from '../commerce/views'
import type {Realtime} from '../socket'
import {storePoint} from './checkout'
import {type Kitchen, kitchensOf, newSettings, type Settings} from './kitchens'
import {menus, ownKitchen} from './menus'
import {moveMeal, playKitchens} from './steps'

/** So far around a point kitchens are shown, in kilometres. */
const NEAR_KM = 15
const LIVE = [
  'received',
  'paid',
  'preparing',
  'ready',
  'out_for_delivery',
  'picked_up',
  'delivered',
]

/** Kitchens, their menus, and what happens to an order of food. */
export function food(world: World, realtime: Realtime) {
  const kitchens = kitchensOf(world)
  playKitchens(world, realtime)
  const app = new Hono<Signed>()
  app.use(signedIn(world))

  app.get('/near', c => {
    const query = queryOf(c)
    const at = {lat: query.number('lat'), lng: query.number('lng')}
    const found = kitchens.all.flatMap(kitchen => {
      const place = storePoint(kitchen)
      const km = place && Math.round(kmApart(at, place) * 10) / 10
      if (km === undefined || km > NEAR_KM || !kitchen.menus.length) return []
      const {delivery_enabled, delivery_radius_km: radius} = kitchen.settings
      const delivers_here = delivery_enabled && (!radius || km <= radius)
      return {...storeView(world, kitchen), distance_km: km, delivers_here}
    })
    return ok(c, {stores: found.toSorted((a, b) => a.distance_km - b.distance_km)})
  })

  app.get('/stores/:handle/menu', c => {
    const kitchen = kitchens.named(c.req.param('handle'))
    // Every shop is asked whether it cooks.
    if (!kitchen) return ok(c)
    const shown = kitchen.menus.filter(({is_active}) => is_active)
    const sections = shown.flatMap(({id, sections: own}) =>
      own.map(section => ({...section, menu_id: id})),
    )
    return ok(c, {
      store: {...storeView(world, kitchen), times: kitchens.timesOf(kitchen)},
      sections: sections.filter(({items}) => items.length),
    })
  })

  app.get('/orders/mine', c => {
    const isMine = listedFor(world, c, 'buyerDid')
    return ok(c, {orders: ordersOf(world, ({id}) => isMine(id)).filter(isOpen)})
  })
  app.get('/orders/kitchen', c => {
    const isOurs = listedFor(world, c, 'sellerDid')
    const all = ordersOf(world, ({id}) => isOurs(id))
    const isLive = queryOf(c).textOr('scope', 'live') === 'live'
    return ok(c, {orders: isLive ? all.filter(({status}) => LIVE.includes(status)) : all})
  })
  app.get('/orders/:id', c => {
    const {status, paidAt, ...order} = orderView(world, orderOf(world, c)) as unknown as Row
    const told = Object.fromEntries(ROW.map(name => [name, order[name]]))
    return ok(c, {...told, status, paidAt})
  })
  app.patch('/orders/:id/status', async c => {
    const order = orderOf(world, c, 'sellerDid')
    moveMeal(world, order, (await jsonBody(c)).text('status') as OrderStatus)
    return ok(c, orderView(world, order))
  })

  app.get('/settings', c => {
    const kitchen = kitchens.of(c.get('did'))
    return ok(c, settingsView(world, kitchen))
  })
  app.put('/settings', async c => {
    const kitchen = ownKitchen(world, c.get('did'))
    const {lat, lng} = kitchen.settings
    Object.assign(kitchen.settings, settingsIn(await jsonBody(c)))
    if (lat !== kitchen.settings.lat || lng !== kitchen.settings.lng) kitchen.address = ''
    return ok(c, settingsView(world, kitchen))
  })
  menus(world, app)
  return app
}

type Row = Record<string, unknown>
const ROW = [
  'fulfillment',
  'scheduled_for',
  'eta_minutes',
  'items',
  'courier',
  'dispatch',
  'tip_cents',
  'delivery_fee_cents',
  'address',
]

const isOpen = ({
  status,
  paymentMethod,
  paidAt,
}: {
  status: string
  paymentMethod?: string
  paidAt?: string
}) => LIVE.includes(status) && (paymentMethod !== 'stripe' || Boolean(paidAt))

const ordersOf = (world: World, isWanted: (order: {id: string}) => boolean) =>
  world.market.orders
    .filter(order => order.items && isWanted(order))
    .map(order => orderView(world, order))

function storeView(world: World, kitchen: Kitchen) {
  const {sellerDid, handle, name, logo, address, phone, settings} = kitchen
  const rating = averageOf(reviewsAbout(world, sellerDid).map(one => one.rating)) || null
  const {delivery_fee_cents, minimum_cents, delivery_radius_km, delivery_enabled} = settings
  return {
    seller_did: sellerDid,
    handle,
    name,
    logo,
    currency: 'MAD',
    open_now: kitchensOf(world).isOpen(kitchen),
    accepting_orders: settings.accepting,
    eta_minutes: settings.asap_lead_minutes,
    delivery: delivery_enabled
      ? {
          fee_cents: delivery_fee_cents,
          minimum_cents,
          radius_km: delivery_radius_km,
        }
      : null,
    fulfillment: {delivery: delivery_enabled, pickup: settings.pickup_enabled},
    lead_minutes: settings.asap_lead_minutes,
    allow_scheduled: settings.allow_scheduled,
    scheduled_lead_minutes: settings.scheduled_lead_minutes,
    tips: {enabled: settings.tips_enabled, presets: settings.tip_presets},
    place: {address, phone, lat: settings.lat, lng: settings.lng, rating},
  }
}

const settingsView = (world: World, kitchen?: Kitchen) => ({
  ...(kitchen?.settings ?? newSettings()),
  exists: Boolean(kitchen),
  open_now: kitchen ? kitchensOf(world).isOpen(kitchen) : false,
})

const FLAGS = {
  accepting: 'accepting',
  allowScheduled: 'allow_scheduled',
  deliveryEnabled: 'delivery_enabled',
  pickupEnabled: 'pickup_enabled',
  tipsEnabled: 'tips_enabled',
} as const
const NUMBERS = {
  asapLeadMinutes: 'asap_lead_minutes',
  scheduledLeadMinutes: 'scheduled_lead_minutes',
  deliveryRadiusKm: 'delivery_radius_km',
  deliveryFeeCents: 'delivery_fee_cents',
  minimumCents: 'minimum_cents',
  lat: 'lat',
  lng: 'lng',
} as const

function settingsIn(body: Fields): Partial<Settings> {
  const change: Partial<Settings> = {}
  for (const [name, field] of Object.entries(FLAGS)) {
    if (body.has(name)) change[field as (typeof FLAGS)['accepting']] = body.flag(name)
  }
  for (const [name, field] of Object.entries(NUMBERS)) {
    if (!body.has(name)) continue
    const value = body.number(name)
    if (value < 0 && name !== 'lat' && name !== 'lng') throw refused(`"${name}" is below 0`)
    change[field as (typeof NUMBERS)['minimumCents']] = value
  }
  if (body.has('tipPresets')) change.tip_presets = body.list('tipPresets').map(Number)
  if (body.all.hours !== undefined) change.hours = body.all.hours as Settings['hours']
  if (body.has('tz')) change.tz = body.text('tz')
  return change
}
