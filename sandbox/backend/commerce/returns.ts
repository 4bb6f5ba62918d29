import {randomUUID} from 'node:crypto'
import {type Context, Hono} from 'hono'
import type {OrderReturn} from '@/lib/orders/api/returns'
import {isReturnOver} from '@/lib/orders/return-summary'
import {jsonBody, ok, queryOf, type Signed, signedIn} from '../../http/backend'
import {BackendError} from '../../http/errors'
import type {Order} from '../../world/market/market'
import type {World} from '../../world/world'
import {tellOfOrder} from '../news'
import {listedFor, orderOf} from './order-rights'
import {endRefunded, refund} from './order-steps'
import {missing, refused} from './requests'
import {buyerOf} from './views'

type Status = OrderReturn['status']
type Side = 'sellerDid' | 'buyerDid'

/** Who takes each step, from where, and what becomes of the return. */
const STEPS: Record<string, [by: Side, from: Status[], to: Status]> = {
  approve: ['sellerDid', ['pending'], 'approved'],
  reject: ['sellerDid', ['pending'], 'rejected'],
  ship: ['buyerDid', ['approved'], 'shipped_back'],
  receive: ['sellerDid', ['shipped_back'], 'received'],
  refund: ['sellerDid', ['approved', 'shipped_back', 'received'], 'refunded'],
}
const REASONS = ['defective', 'wrong_item', 'not_as_described', 'changed_mind', 'other']

const DAY = 24 * 3600_000
const daysOf = (policy = '30_days') => (policy === 'no_returns' ? 0 : Number.parseInt(policy, 10))

/** What has come back, or is to, when the sandbox starts: an order each, by its state and its product. */
const SEEDED: [Order['status'], string, Status, OrderReturn['reasonCategory'], string][] = [
  [
    'delivered',
    'teapot',
    'pending',
    'changed_mind',
    'It is lovely, and far too big for one person.',
  ],
  [
    'delivered',
    'small-plate',
    'approved',
    'defective',
    'Two of the six have met the floor of a van.',
  ],
  ['completed', 'espresso-cups', 'received', 'wrong_item', 'I have the green ones. Who has mine?'],
  ['partially_refunded', 'espresso-cups', 'refunded', 'defective', 'Three cups, and a handle.'],
]

const returnOf = (
  world: World,
  order: Order,
  told: Pick<OrderReturn, 'reason' | 'reasonCategory' | 'notes'>,
): OrderReturn => {
  const {
    id: orderId,
    orderNumber,
    currency,
    total,
    productTitle,
    paymentMethod,
    deliveryMethod,
  } = order
  return {
    id: `return-${randomUUID()}`,
    rmaNumber: `R${orderNumber}`,
    orderId,
    orderNumber,
    status: 'pending',
    currency,
    orderTotal: total,
    productTitle,
    paymentMethod,
    deliveryMethod,
    ...buyerOf(world, order),
    createdAt: new Date().toISOString(),
    ...told,
  }
}

/** What goes back to its seller. */
export function returns(world: World) {
  const all = SEEDED.flatMap(
    ([state, productId, status, reasonCategory, reason]): OrderReturn[] => {
      const order = world.market.orders.find(
        one => one.id.startsWith('sale-') && one.status === state && one.productId === productId,
      )
      if (!order) return []
      const refundAmount = status === 'refunded' ? order.refunded : undefined
      return [{...returnOf(world, order, {reason, reasonCategory}), status, refundAmount}]
    },
  )
  const app = new Hono<Signed>()
  app.use(signedIn(world))
  app.use(endRefunded(world, all, one => !isReturnOver(one), {status: 'closed'}))

  const named = (c: Context<Signed>, side?: Side) => {
    const found = all.find(({id}) => id === c.req.param('id'))
    if (!found) throw missing('Return')
    return {found, order: orderOf(world, c, side, found.orderId)}
  }

  app.get('/', c => {
    const query = queryOf(c)
    const side = query.textOr('role', 'seller') === 'seller' ? 'sellerDid' : 'buyerDid'
    const status = query.textOr('status', '')
    const start = query.number('offset', 0)
    const isListed = listedFor(world, c, side)
    const mine = all.filter(one => isListed(one.orderId) && (!status || one.status === status))
    return ok(c, {returns: mine.slice(start, start + query.limit(20))})
  })

  app.get('/:id', c => ok(c, named(c).found))

  app.post('/', async c => {
    const body = await jsonBody(c)
    const order = orderOf(world, c, 'buyerDid', body.text('orderId'))
    const reasonCategory = body.text('reasonCategory') as OrderReturn['reasonCategory']
    if (!REASONS.includes(String(reasonCategory))) {
      throw refused(`Unknown reason "${reasonCategory}"`)
    }
    if (all.some(({orderId}) => orderId === order.id)) {
      throw new BackendError(409, 'You already asked to return this order', 'ALREADY_ASKED')
    }
    if (!['delivered', 'completed'].includes(order.status)) {
      throw refused('Only what has arrived can go back')
    }
    const days = daysOf(world.market.storeOf(order.sellerDid, order.projectId)?.returnPolicy)
    const arrived = Date.parse(order.deliveredAt ?? order.createdAt)
    if (Date.now() > arrived + days * DAY) {
      throw refused(`This shop takes things back for ${days} days`, 'TOO_LATE')
    }
    const told = {reason: body.text('reason'), notes: body.textOr('notes', undefined)}
    const made = returnOf(world, order, {...told, reasonCategory})
    all.unshift(made)
    tellOfOrder(world, order, 'return_requested', 'seller')
    return ok(c, made)
  })

  for (const [step, [by, from, to]] of Object.entries(STEPS)) {
    app.post(`/:id/${step}`, async c => {
      const {found, order} = named(c, by)
      if (!from.includes(found.status)) {
        const message = `Cannot ${step} a return that is ${found.status}`
        throw new BackendError(409, message, 'NO_SUCH_STEP')
      }
      if (step === 'refund') {
        const body = await jsonBody(c)
        const before = order.refunded ?? 0
        refund(order, body.has('refundAmount') ? body.number('refundAmount') : undefined)
        found.refundAmount = (order.refunded ?? 0) - before
      }
      if (step === 'ship') {
        found.trackingNumber = (await jsonBody(c)).textOr('trackingNumber', undefined)
      }
      found.status = to
      const news = step === 'refund' ? order.status : `return_${to}`
      tellOfOrder(world, order, news, by === 'sellerDid' ? 'buyer' : 'seller')
      return ok(c, found)
    })
  }

  return app
}
