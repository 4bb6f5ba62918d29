import type {Context} from 'hono'
import {queryOf, type Signed} from '../../http/backend'
import type {Order} from '../../world/market/market'
import type {World} from '../../world/world'
import {diaryOf} from '../bookings/diary'
import {jobsOf} from '../jobs-seed'
import {forbidden, missing} from './requests'

const MANAGERS: (string | undefined)[] = ['owner', 'admin', 'orders_manager']
const IN_HAND = ['assigned', 'accepted', 'done']

/** Whoever was given something to do on an order reads it, whatever else of the shop they may see. */
const hasJobOn = (world: World, order: Order, did: string) =>
  jobsOf(world).all.some(
    job => job.order === order && job.did === did && IN_HAND.includes(job.status),
  )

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
  const hasPart =
    order &&
    (order.buyerDid === did || order.sellerDid === did || role || hasJobOn(world, order, did))
  // A stranger learns no more than of an id that was never given.
  if (!order || !hasPart) throw missing('Order')
  const isAllowed =
    !side || order[side] === did || (side === 'sellerDid' && MANAGERS.includes(role))
  if (!isAllowed) throw forbidden('This is up to the other side')
  return order
}

/** Tells of an order whether it belongs in the caller's list: their own side, or that of a shop they manage. */
export function listedFor(world: World, c: Context<Signed>, side: 'sellerDid' | 'buyerDid') {
  const did = c.get('did')
  const whose = side === 'sellerDid' ? queryOf(c).textOr('sellerDid', did) : did
  if (whose !== did && !MANAGERS.includes(diaryOf(world).membership(did, whose)?.role)) {
    throw forbidden('You do not manage this shop')
  }
  return (orderId: string) => world.market.orders.find(({id}) => id === orderId)?.[side] === whose
}
