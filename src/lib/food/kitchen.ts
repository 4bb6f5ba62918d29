import type {FoodStore} from '@/lib/food/api/records'
import type {Point} from '@/lib/places/geocode'
import {kmApart} from '@/lib/places/label'
import {type CheckedLine, totalsOf} from './basket'
import {toCents} from './cents'
import type {Fulfillment} from './status'

/** Two records of one kitchen as one: what is held, and what came later with the menu. */
export function mergeStore(held: FoodStore, later: FoodStore): FoodStore {
  const {place} = held
  return {
    ...held,
    name: later.name || held.name,
    sellerDid: later.sellerDid || held.sellerDid,
    eta_minutes: held.eta_minutes ?? later.eta_minutes,
    open_now: later.open_now,
    logo: later.logo ?? held.logo,
    distance_km: later.distance_km ?? held.distance_km,
    delivery: later.delivery ?? held.delivery,
    fulfillment: later.fulfillment ?? held.fulfillment,
    delivers_here: later.delivers_here ?? held.delivers_here,
    lead_minutes: later.lead_minutes ?? held.lead_minutes,
    allow_scheduled: later.allow_scheduled ?? held.allow_scheduled,
    scheduled_lead_minutes: later.scheduled_lead_minutes ?? held.scheduled_lead_minutes,
    tips: later.tips ?? held.tips,
    rating: later.rating ?? held.rating,
    currency: later.currency ?? held.currency,
    accepting_orders: later.accepting_orders ?? held.accepting_orders,
    times: later.times,
    place: {
      address: later.place.address ?? place.address,
      phone: later.place.phone ?? place.phone,
      lat: later.place.lat ?? place.lat,
      lng: later.place.lng ?? place.lng,
    },
  }
}

export const isOpenNow = ({open_now, accepting_orders}: FoodStore) =>
  open_now && accepting_orders !== false

/** The open ones by their distance, then the closed. */
export function inStreetOrder(stores: readonly FoodStore[]): FoodStore[] {
  const rank = (store: FoodStore) => (isOpenNow(store) ? 0 : 1)
  const far = ({distance_km}: FoodStore) => distance_km ?? Number.POSITIVE_INFINITY
  return stores.toSorted((a, b) => rank(a) - rank(b) || far(a) - far(b) || 0)
}

export const waysOf = ({fulfillment, delivery}: FoodStore): Fulfillment[] => {
  const {delivery: brings, pickup} = fulfillment ?? {delivery: delivery !== null, pickup: true}
  return [...(brings ? (['delivery'] as const) : []), ...(pickup ? (['pickup'] as const) : [])]
}

interface CheckoutChoices {
  way?: Fulfillment
  /** An instant; nothing for as soon as possible. */
  time?: string
  drop?: Point
}

export type Missing =
  {is: 'open' | 'way' | 'gone' | 'drop' | 'far' | 'empty'} | {is: 'minimum'; cents: number}

/** The first thing that keeps an order from being placed. */
export function missingOf(
  store: FoodStore,
  lines: readonly CheckedLine[],
  {way, time, drop}: CheckoutChoices,
): Missing | undefined {
  const {accepting_orders, open_now, delivery, place} = store
  if (accepting_orders === false || !(open_now || time)) return {is: 'open'}
  if (!way || !waysOf(store).includes(way)) return {is: 'way'}
  if (!lines.length) return {is: 'empty'}
  const less = (delivery?.minimum_cents ?? 0) - toCents(totalsOf(lines).total)
  if (way === 'delivery' && less > 0) return {is: 'minimum', cents: less}
  if (lines.some(({isGone}) => isGone)) return {is: 'gone'}
  if (way === 'pickup') return
  if (!drop) return {is: 'drop'}
  const radius = delivery?.radius_km ?? 0
  const {lat, lng} = place
  const isFar = radius > 0 && lat !== null && lng !== null && kmApart({lat, lng}, drop) > radius
  return isFar ? {is: 'far'} : undefined
}

type Stage = 'received' | 'preparing' | 'ready' | 'on_its_way' | 'delivered' | 'picked_up'

const STAGES: Record<Fulfillment, Stage[]> = {
  delivery: ['received', 'preparing', 'ready', 'on_its_way', 'delivered'],
  pickup: ['received', 'preparing', 'ready', 'picked_up'],
}

const AT: Record<string, number> = {
  received: 0,
  paid: 0,
  confirmed: 0,
  preparing: 1,
  ready: 2,
  out_for_delivery: 3,
  picked_up: 5,
  delivered: 5,
  completed: 5,
}

/**
 * What a meal passes through, and how many of it are behind it. Nothing for one that is not paid yet, or
 * that left the road.
 */
export function stagesOf(status: string, way: Fulfillment | null) {
  const stages = STAGES[way ?? 'delivery']
  const at = Object.hasOwn(AT, status) ? AT[status]! : undefined
  return at === undefined ? undefined : {stages, done: Math.min(at, stages.length)}
}
