import {nextStepOf} from '@/lib/orders/next-step'
import type {OrderStatus} from '@/lib/trade/api/types'
import {otherSideOf} from '../../controls/other-side'
import type {Order} from '../../world/market/market'
import type {World} from '../../world/world'
import {moveOn} from '../commerce/order-steps'
import type {Realtime} from '../socket'
import {deliveriesOf, moveDelivery, openDelivery} from './deliveries'
import {kitchensOf} from './kitchens'

/** A step of the kitchen. A meal that is ready looks for somebody to bring it. */
export function moveMeal(world: World, order: Order, status: OrderStatus) {
  moveOn(world, order, status, true)
  const kitchen = kitchensOf(world).of(order.sellerDid)
  const delivery = deliveriesOf(world).find(({orderId}) => orderId === order.id)
  if (status === 'ready' && order.fulfillment === 'delivery' && kitchen && !delivery) {
    const {name, address, phone, settings} = kitchen
    const {lat, lng} = settings
    const label = [name, address].filter(Boolean).join(', ')
    openDelivery(world, order, {label, lat, lng, phone})
  }
  if (!delivery) return
  if (status === 'out_for_delivery') moveDelivery(world, delivery, 'picked_up')
  if (status === 'delivered') moveDelivery(world, delivery, 'delivered')
}

/** Takes an order one step further, whoever is to do it. */
export function stepMeal(world: World, order: Order) {
  const next = nextStepOf(order)
  if (next) moveMeal(world, order, next)
}

/**
 * Kitchens cook by themselves, unless whoever owns one is signed in somewhere. They leave alone what was there
 * before the sandbox started, so that there is always something in every state, and what couriers bring.
 */
export function playKitchens(world: World, realtime: Realtime) {
  const kitchens = kitchensOf(world)
  const before = new Set(world.market.orders)
  otherSideOf(world).join('kitchens', () => {
    for (const order of world.market.orders) {
      const isOurs = kitchens.of(order.sellerDid) && !realtime.isOnline(order.sellerDid)
      const isCarried =
        order.fulfillment === 'delivery' && ['ready', 'out_for_delivery'].includes(order.status)
      const isLater = order.scheduled_for && Date.parse(order.scheduled_for) > Date.now()
      if (!isOurs || before.has(order) || isCarried || isLater || !order.items) continue
      stepMeal(world, order)
    }
  })
}
