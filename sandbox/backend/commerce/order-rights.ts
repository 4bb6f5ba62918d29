import type {Context} from 'hono'
import type {Signed} from '../../http/backend'
import type {Order} from '../../world/market/market'
import type {World} from '../../world/world'
import {diaryOf} from '../bookings/diary'
import {forbidden, missing} from './requests'

const MANAGERS: (string | undefined)[] = ['owner', 'admin', 'orders_manager']

/**
 * The order that the path names, for one who has a part in it, or only for one side. Who works in the shop
 * may see its orders; only some of them may change one.
 */
export function orderOf(
  world: World,
  c: Context<Signed>,
  side?: 'sellerDid' | 'buyerDid',
  id = c.req.param('id'),
): Order {
  const order = world.market.orders.find(one => one.id === id)
  const did = c.get('did')
  const role = order && diaryOf(world).membership(did, order.sellerDid)?.role
  // A stranger learns no more than of an id that was never given.
  if (!order || (order.buyerDid !== did && order.sellerDid !== did && !role)) throw missing('Order')
  const isAllowed =
    !side || order[side] === did || (side === 'sellerDid' && MANAGERS.includes(role))
  if (!isAllowed) throw forbidden('This is up to the other side')
  return order
}
