import {isFoodOrder} from '@/lib/food/order'
import type {Point} from '@/lib/places/geocode'
import type {Order} from '../../world/market/market'
import {perWorld} from '../../world/per-world'
import type {World} from '../../world/world'
import {moveOn} from '../commerce/order-steps'
import {jobsOf} from '../jobs-seed'
import {roadOf} from '../rides/road'
import {kitchensOf} from './kitchens'

interface Place extends Partial<Point> {
  label: string
}

/** A meal that somebody brings. */
export interface Delivery {
  id: string
  orderId: string
  status: 'open' | 'assigned' | 'picked_up' | 'delivered'
  pickup: Place & {phone?: string}
  drop: Place & {name?: string; phone?: string; instructions?: string}
  courierDid?: string
  /** What the courier earns, in the currency's own unit. */
  fee: number
  /** The cash that belongs to the kitchen. */
  settle: number
  currency: string
}

export const deliveriesOf = perWorld((): Delivery[] => [])

/** No courier is asked while a helper of the kitchen has it to bring. */
const isForCouriers = (world: World, {orderId, courierDid}: Delivery) =>
  !!courierDid || !jobsOf(world).isBrought(orderId)

/** Those that somebody waits for: nobody brings a meal that was called off. */
export function wantedDeliveries(world: World) {
  const isCalledOff = ({orderId}: Delivery) =>
    world.market.orders.some(({id, status}) => id === orderId && status === 'cancelled')
  return deliveriesOf(world).filter(
    delivery => !isCalledOff(delivery) && isForCouriers(world, delivery),
  )
}

/** For a meal that is ready. */
export function openDelivery(world: World, order: Order, pickup: Delivery['pickup']) {
  const {id, address, shippingAddress, total, paymentMethod, currency = 'MAD'} = order
  const fee = (order.delivery_fee_cents ?? 0) / 100
  deliveriesOf(world).push({
    id: `delivery-${id}`,
    orderId: id,
    status: 'open',
    pickup,
    fee,
    currency,
    drop: {
      label: address?.text ?? '',
      lat: address?.lat,
      lng: address?.lng,
      name: shippingAddress?.name,
      phone: shippingAddress?.phone,
      instructions: address?.instructions,
    },
    settle: paymentMethod === 'cod' ? Math.max(0, total - fee) : 0,
  })
}

/** The order goes along with whoever carries it. */
export function moveDelivery(world: World, delivery: Delivery, status: Delivery['status']) {
  delivery.status = status
  const order = world.market.orders.find(({id}) => id === delivery.orderId)
  if (!order) return
  if (status === 'picked_up' && order.status === 'ready') {
    moveOn(world, order, 'out_for_delivery', true)
  }
  if (status === 'delivered' && order.status === 'out_for_delivery') {
    moveOn(world, order, 'delivered', true)
  }
}

/** How much of the time that its kitchen names a meal still takes. */
const LEFT: Record<string, number> = {
  received: 1,
  paid: 1,
  preparing: 0.7,
  ready: 0.4,
  out_for_delivery: 0.2,
}

function minutesOf(world: World, {sellerDid, status, fulfillment, scheduled_for}: Order) {
  const {asap_lead_minutes: named = 0} = kitchensOf(world).of(sellerDid)?.settings ?? {}
  const isWaiting = status === 'ready' && fulfillment === 'pickup'
  if (scheduled_for || isWaiting) return null
  return Math.ceil(named * (LEFT[status] ?? 0)) || null
}

/** What else a buyer and a kitchen read of an order of food: who brings it, and when it comes. */
export function onItsWay(world: World, order: Order) {
  if (!order.fulfillment || !isFoodOrder(order as never)) return {}
  const delivery = deliveriesOf(world).find(
    one => one.orderId === order.id && isForCouriers(world, one),
  )
  const {courierDid = '', settle} = delivery ?? {}
  const {name, phone, vehicle, colour, plate} = roadOf(world).providerOf(courierDid) ?? {}
  const status = order.status === 'cancelled' ? 'cancelled' : delivery?.status
  return {
    eta_minutes: minutesOf(world, order),
    ...(delivery && {dispatch: {request: {status, ...(courierDid && {settle})}}}),
    ...(name && {courier: {name, phone, vehicle, colour, plate}}),
  }
}
