import {randomUUID} from 'node:crypto'
import {type Context, Hono} from 'hono'
import type {Dispute} from '@/lib/api/mirvak/commerce/disputes'
import {jsonBody, ok, queryOf, type Signed, signedIn} from '../../http/backend'
import type {World} from '../../world/world'
import {orderOf} from './orders'
import {forbidden, missing, refused} from './requests'
import {personOf} from './views'

/** What buyer and seller don't agree on. Nobody else is told. */
export function disputes(world: World) {
  const all: Dispute[] = []
  const app = new Hono<Signed>()
  app.use(signedIn(world))

  const named = (c: Context<Signed>) => {
    const found = all.find(({id}) => id === c.req.param('id'))
    if (!found) throw missing('Dispute')
    return {dispute: found, order: orderOf(world, c, undefined, found.orderId)}
  }

  app.get('/', c => {
    const side = queryOf(c).text('role') === 'seller' ? 'sellerDid' : 'buyerDid'
    const {orders} = world.market
    const isMine = ({orderId}: Dispute) =>
      orders.find(({id}) => id === orderId)?.[side] === c.get('did')
    return ok(c, all.filter(isMine))
  })

  app.get('/:id', c => ok(c, named(c).dispute))

  app.post('/', async c => {
    const body = await jsonBody(c)
    const order = orderOf(world, c, 'buyerDid', body.text('orderId'))
    if (all.some(({orderId}) => orderId === order.id)) throw refused('There is a dispute already')
    const {displayName, avatar} = personOf(world, order.buyerDid)
    const dispute = {
      ...{id: `dispute-${randomUUID()}`, orderId: order.id, status: 'open'},
      ...{reason: body.text('reason'), description: body.textOr('description', '')},
      ...{buyerName: displayName, buyerAvatar: avatar},
    }
    order.status = 'disputed'
    all.unshift(dispute)
    return ok(c, dispute)
  })

  app.post('/:id/respond', async c => {
    const {dispute, order} = named(c)
    ;(await jsonBody(c)).text('text')
    if (order.sellerDid === c.get('did')) dispute.status = 'pending'
    return ok(c, dispute)
  })

  app.post('/:id/evidence', async c => {
    const {dispute} = named(c)
    ;(await jsonBody(c)).texts('images')
    return ok(c, dispute)
  })

  /** Each side can give in; nobody can decide for themselves. */
  app.post('/:id/resolve', async c => {
    const {dispute, order} = named(c)
    const outcome = (await jsonBody(c)).text('outcome')
    const isBuyer = order.buyerDid === c.get('did')
    if (outcome !== (isBuyer ? 'seller' : 'buyer')) throw forbidden('You can only give in')
    dispute.status = 'resolved'
    order.status = isBuyer ? 'dispute_won' : 'refunded'
    return ok(c, dispute)
  })

  return app
}
