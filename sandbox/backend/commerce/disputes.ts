import {randomUUID} from 'node:crypto'
import {type Context, Hono} from 'hono'
import type {Dispute} from '@/lib/orders/api/disputes'
import {jsonBody, ok, queryOf, type Signed, signedIn} from '../../http/backend'
import type {Fields} from '../../http/fields'
import type {Order} from '../../world/market/market'
import type {World} from '../../world/world'
import {tellOfOrder} from '../news'
import {listedFor, orderOf} from './order-rights'
import {endRefunded, leftOf, refund} from './order-steps'
import {forbidden, missing, refused} from './requests'
import {buyerOf} from './views'

const REASONS = ['damaged', 'wrong_item', 'not_received', 'defective', 'counterfeit', 'other']
const OPEN = ['open', 'under_review', 'seller_responded']
const isOpen = ({status}: Dispute) => OPEN.includes(status)

/** What buyers complain about when the sandbox starts, by the product. */
const SEEDED: Record<string, [reason: string, description: string]> = {
  'left-jug': ['damaged', 'Le bec est arrivé dans un autre carton que la cruche.'],
  teapot: ['defective', 'Elle goutte. Une seule fois par jour, mais elle goutte.'],
  'pierced-lamp': ['wrong_item', 'I ordered stars. These are, with much good will, fish.'],
}

const MOST_PICTURES = 5

function messageOf(by: string, body: Fields) {
  const text = body.textOr('text', '').trim()
  const images = body.texts('images', MOST_PICTURES)
  if (!text && !images.length) throw refused('Say something, or add a picture')
  if (text.length > 2000) throw refused('This is too long')
  return {id: `message-${randomUUID()}`, by, text, images, createdAt: new Date().toISOString()}
}

function disputeOf(
  world: World,
  order: Order,
  reason: string,
  description: string,
  createdAt = new Date().toISOString(),
): Dispute {
  const {buyerDisplayName, buyerAvatar} = {buyerAvatar: undefined, ...buyerOf(world, order)}
  return {
    id: `dispute-${randomUUID()}`,
    orderId: order.id,
    status: 'open',
    reason,
    description,
    buyerDid: order.buyerDid,
    buyerName: buyerDisplayName,
    buyerDisplayName,
    buyerAvatar,
    createdAt,
    messages: [],
  }
}

/** What buyer and seller don't agree on. */
export function disputes(world: World) {
  const all = world.market.orders
    .filter(({status, productId = ''}) => status === 'disputed' && SEEDED[productId])
    .map(order =>
      disputeOf(world, order, ...SEEDED[order.productId!], order.deliveredAt ?? order.createdAt),
    )
  const app = new Hono<Signed>()
  app.use(signedIn(world))
  app.use(endRefunded(world, all, isOpen, {status: 'resolved', resolution: 'full_refund'}))

  const named = (c: Context<Signed>) => {
    const found = all.find(({id}) => id === c.req.param('id'))
    if (!found) throw missing('Dispute')
    return {dispute: found, order: orderOf(world, c, undefined, found.orderId)}
  }
  const open = (c: Context<Signed>) => {
    const {dispute, order} = named(c)
    if (!isOpen(dispute)) throw refused('This is settled')
    const isBuyer = order.buyerDid === c.get('did')
    if (!isBuyer) orderOf(world, c, 'sellerDid', order.id)
    return {dispute, order, isBuyer}
  }

  app.get('/', c => {
    const side = queryOf(c).text('role') === 'seller' ? 'sellerDid' : 'buyerDid'
    const isListed = listedFor(world, c, side)
    return ok(
      c,
      all.filter(({orderId}) => isListed(orderId)),
    )
  })

  app.get('/:id', c => ok(c, named(c).dispute))

  app.post('/', async c => {
    const body = await jsonBody(c)
    const order = orderOf(world, c, 'buyerDid', body.text('orderId'))
    const reason = body.text('reason')
    if (!REASONS.includes(reason)) throw refused(`Unknown reason "${reason}"`)
    if (all.some(one => one.orderId === order.id && isOpen(one))) {
      throw refused('There is a dispute already')
    }
    const dispute = disputeOf(world, order, reason, body.textOr('description', ''))
    if (body.texts('images', MOST_PICTURES).length) {
      dispute.messages!.push(messageOf(order.buyerDid, body))
    }
    Object.assign(order, {before: order.status, status: 'disputed'})
    all.unshift(dispute)
    tellOfOrder(world, order, 'dispute_opened', 'seller')
    return ok(c, dispute)
  })

  app.post('/:id/respond', async c => {
    const {dispute, order, isBuyer} = open(c)
    if (isBuyer) throw forbidden('This is up to the other side')
    dispute.messages!.push(messageOf(c.get('did'), await jsonBody(c)))
    tellOfOrder(world, order, 'dispute_answered')
    dispute.status = 'seller_responded'
    return ok(c, dispute)
  })

  app.post('/:id/evidence', async c => {
    const {dispute, order, isBuyer} = open(c)
    dispute.messages!.push(messageOf(c.get('did'), await jsonBody(c)))
    tellOfOrder(world, order, 'dispute_answered', isBuyer ? 'seller' : 'buyer')
    return ok(c, dispute)
  })

  /** Each side can give in; nobody can decide for themselves. */
  app.post('/:id/resolve', async c => {
    const {dispute, order, isBuyer} = open(c)
    const body = await jsonBody(c)
    const outcome = body.text('outcome')
    const granted = isBuyer ? ['withdrawn'] : ['full_refund', 'partial_refund', 'replacement']
    if (!granted.includes(outcome)) throw forbidden('You can only give in')
    const before = order.refunded ?? 0
    if (outcome === 'partial_refund') refund(order, body.number('amount'))
    else if (outcome !== 'full_refund') order.status = order.before ?? 'delivered'
    else if (leftOf(order)) refund(order)
    else order.status = 'refunded'
    const refundAmount = (order.refunded ?? 0) - before || undefined
    tellOfOrder(world, order, 'dispute_resolved', isBuyer ? 'seller' : 'buyer')
    return ok(c, Object.assign(dispute, {status: 'resolved', resolution: outcome, refundAmount}))
  })

  return app
}
