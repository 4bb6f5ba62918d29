import {randomUUID} from 'node:crypto'
import {type Context, Hono} from 'hono'
import type {OrderStatus} from '@/lib/api/mirvak/commerce/types'
import {jsonBody, ok, queryOf, type Signed, signedIn} from '../../http/backend'
import {BackendError} from '../../http/errors'
import type {Order} from '../../world/market/market'
import type {World} from '../../world/world'
import {forbidden, missing, page, refused} from './requests'
import {giveBack} from './selling'
import {orderView} from './views'

/** The buyer can still call it off. */
const EARLY: OrderStatus[] = ['pending', 'paid', 'confirmed']

/** How an order goes on. Its seller may leave steps out, and never goes back. */
const ROAD: OrderStatus[] = ['pending', 'paid', 'confirmed', 'shipped', 'delivered', 'completed']
const PAID = ROAD.slice(1)

type Note = {id: string; text: string; createdAt: string}

/** An order is its buyer's and its seller's business alone. */
export function orders(world: World) {
  const {market} = world
  const notes = new Map<string, Note[]>()
  const labels = new Map<string, {url: string; trackingNumber: string}>()
  const app = new Hono<Signed>()
  app.use(signedIn(world))
  const view = (order: Order) => orderView(world, order)

  for (const [path, side] of [
    ['/seller', 'sellerDid'],
    ['/buyer', 'buyerDid'],
  ] as const) {
    app.get(path, c => {
      const query = queryOf(c)
      const [status, projectId] = [query.textOr('status', ''), query.textOr('projectId', '')]
      const mine = market.orders.filter(
        one =>
          one[side] === c.get('did') &&
          (!status || one.status === status) &&
          (!projectId || one.projectId === projectId),
      )
      return page(c, 'orders', mine, {key: ({id}) => id, view})
    })
  }

  app.get('/:id', c => ok(c, view(orderOf(world, c))))

  app.post('/:id/cancel', c => {
    const order = orderOf(world, c, 'buyerDid')
    if (!EARLY.includes(order.status)) {
      throw new BackendError(409, 'This order can no longer be cancelled', 'TOO_LATE')
    }
    order.status = 'cancelled'
    giveBack(world, order)
    return ok(c, view(order))
  })

  app.patch('/:id/status', async c => {
    const order = orderOf(world, c, 'sellerDid')
    const body = await jsonBody(c)
    const status = body.text('status') as OrderStatus
    const isEnd = status === 'cancelled' && EARLY.includes(order.status)
    const place = ROAD.indexOf(order.status)
    if (!isEnd && (place < 0 || ROAD.indexOf(status) <= place)) {
      throw new BackendError(
        409,
        `An order that is ${order.status} can’t be ${status}`,
        'NO_SUCH_STEP',
      )
    }
    if (status === 'cancelled') giveBack(world, order)
    const now = new Date().toISOString()
    Object.assign(order, {status, sellerNotes: body.textOr('sellerNotes', order.sellerNotes)})
    if (status === 'confirmed') order.confirmedAt = now
    if (status === 'delivered') order.deliveredAt = now
    if (status === 'completed') order.completedAt = now
    // Cash changes hands at the door.
    if (status === 'delivered' || status === 'completed') order.paidAt ??= now
    const trackingNumber = body.textOr('trackingNumber', '')
    if (trackingNumber) labels.set(order.id, {url: '', trackingNumber})
    return ok(c, view(order))
  })

  app.post('/:id/refund', async c => {
    const order = orderOf(world, c, 'sellerDid')
    ;(await jsonBody(c)).text('reason')
    if (!PAID.includes(order.status)) throw refused('There is nothing to pay back', 'NOT_PAID')
    order.status = 'refunded'
    return ok(c, view(order))
  })

  app.get('/:id/timeline', c => {
    const order = orderOf(world, c)
    const {id, createdAt, paidAt, confirmedAt, deliveredAt, completedAt} = order
    const steps = {createdAt, paidAt, confirmedAt, deliveredAt, completedAt}
    const events = Object.entries(steps)
      .filter((step): step is [string, string] => Boolean(step[1]))
      .map(([name, at]) => ({id: name, text: name.replace('At', ''), createdAt: at}))
    const all = [...events, ...(notes.get(id) ?? [])]
    return ok(
      c,
      all.toSorted((a, b) => (a.createdAt < b.createdAt ? -1 : 1)),
    )
  })

  app.post('/:id/notes', async c => {
    const {id} = orderOf(world, c)
    const text = (await jsonBody(c)).text('text')
    const note = {id: `note-${randomUUID()}`, text, createdAt: new Date().toISOString()}
    notes.set(id, [...(notes.get(id) ?? []), note])
    return ok(c, note)
  })

  app.get('/:id/label', c => {
    const label = labels.get(orderOf(world, c).id)
    if (!label) throw missing('Label')
    return ok(c, label)
  })

  app.post('/:id/label', c => {
    const {id, orderNumber} = orderOf(world, c, 'sellerDid')
    const label = {
      url: `${world.addresses.backend}/labels/${id}.pdf`,
      trackingNumber: `MV${orderNumber}MA`,
    }
    labels.set(id, label)
    return ok(c, label)
  })

  return app
}

/** The order that the path names, for one who has a part in it, or only for one side. */
export function orderOf(
  {market}: World,
  c: Context<Signed>,
  side?: 'sellerDid' | 'buyerDid',
  id = c.req.param('id'),
): Order {
  const order = market.orders.find(one => one.id === id)
  const did = c.get('did')
  // A stranger learns no more than of an id that was never given.
  if (!order || (order.buyerDid !== did && order.sellerDid !== did)) throw missing('Order')
  if (side && order[side] !== did) throw forbidden('This is up to the other side')
  return order
}
