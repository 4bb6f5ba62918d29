import {randomUUID} from 'node:crypto'
import {type Context, Hono} from 'hono'
import type {OrderReturn} from '@/lib/api/mirvak/commerce/returns'
import {jsonBody, ok, queryOf, type Signed, signedIn} from '../../http/backend'
import {BackendError} from '../../http/errors'
import type {World} from '../../world/world'
import {orderOf} from './orders'
import {missing, refused} from './requests'
import {personOf} from './views'

type Status = OrderReturn['status']
type Side = 'sellerDid' | 'buyerDid'

/** Who takes each step, from where, and what becomes of the return. */
const STEPS: Record<string, [by: Side, from: Status, to: Status]> = {
  approve: ['sellerDid', 'pending', 'approved'],
  reject: ['sellerDid', 'pending', 'rejected'],
  ship: ['buyerDid', 'approved', 'shipped_back'],
  receive: ['sellerDid', 'shipped_back', 'received'],
  refund: ['sellerDid', 'received', 'refunded'],
}
const REASONS = ['defective', 'wrong_item', 'not_as_described', 'changed_mind', 'other']

/** What goes back to its seller. */
export function returns(world: World) {
  const all: OrderReturn[] = []
  const app = new Hono<Signed>()
  app.use(signedIn(world))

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
    const mine = all.filter(
      one =>
        world.market.orders.find(({id}) => id === one.orderId)?.[side] === c.get('did') &&
        (!status || one.status === status),
    )
    return ok(c, {returns: mine.slice(start, start + query.limit(20))})
  })

  app.get('/:id', c => ok(c, named(c).found))

  app.post('/', async c => {
    const body = await jsonBody(c)
    const order = orderOf(world, c, 'buyerDid', body.text('orderId'))
    body.text('reason')
    const reasonCategory = body.text('reasonCategory')
    if (!REASONS.includes(reasonCategory)) throw refused(`Unknown reason "${reasonCategory}"`)
    if (all.some(({orderId}) => orderId === order.id)) {
      throw new BackendError(409, 'You already asked to return this order', 'ALREADY_ASKED')
    }
    if (!['delivered', 'completed'].includes(order.status)) {
      throw refused('Only what has arrived can go back')
    }
    const {displayName, handle} = personOf(world, order.buyerDid)
    const {orderNumber, currency, total, productTitle, paymentMethod} = order
    const made = {
      ...{
        id: `return-${randomUUID()}`,
        rmaNumber: `R${orderNumber}`,
        orderId: order.id,
        orderNumber,
      },
      ...{status: 'pending', reasonCategory, currency, orderTotal: total, productTitle},
      ...{buyerDisplayName: displayName, buyerHandle: handle, paymentMethod},
    } as OrderReturn
    all.unshift(made)
    return ok(c, made)
  })

  for (const [step, [by, from, to]] of Object.entries(STEPS)) {
    app.post(`/:id/${step}`, async c => {
      const {found, order} = named(c, by)
      if (found.status !== from) {
        const message = `A return that is ${found.status} can’t do this`
        throw new BackendError(409, message, 'NO_SUCH_STEP')
      }
      if (step === 'refund') {
        const amount = (await jsonBody(c)).number('refundAmount', order.total)
        if (!(amount > 0) || amount > order.total) throw refused('This is more than was paid')
        found.refundAmount = amount
        order.status = amount < order.total ? 'partially_refunded' : 'refunded'
      }
      found.status = to
      return ok(c, found)
    })
  }

  return app
}
