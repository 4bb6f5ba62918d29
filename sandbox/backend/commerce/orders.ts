import {randomUUID} from 'node:crypto'
import {Hono} from 'hono'
import {isFoodOrder} from '@/lib/food/order'
import {buyerCanCancel} from '@/lib/orders/rights'
import type {OrderStatus} from '@/lib/trade/api/types'
import {jsonBody, ok, queryOf, type Signed, signedIn} from '../../http/backend'
import {BackendError} from '../../http/errors'
import type {Order} from '../../world/market/market'
import type {World} from '../../world/world'
import {tellOfOrder} from '../news'
import {orderOf} from './order-rights'
import {callOff, moveOn, refund} from './order-steps'
import {missing, page, refused} from './requests'
import {giveBack} from './selling'
import {orderView} from './views'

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
      const statuses = query.textOr('status', '').split(',').filter(Boolean)
      const projectId = query.textOr('projectId', '')
      const mine = market.orders.filter(
        one =>
          one[side] === c.get('did') &&
          (!statuses.length || statuses.includes(one.status)) &&
          (!projectId || market.isOf(one.sellerDid, projectId, one.projectId)),
      )
      return page(c, 'orders', mine, {key: ({id}) => id, view})
    })
  }

  app.get('/:id', c => {
    const draft = market.drafts.get(c.req.param('id'))
    if (draft?.owner === c.get('did')) return ok(c, {...view(draft.row), status: 'draft'})
    return ok(c, view(orderOf(world, c)))
  })

  app.post('/:id/cancel', c => {
    const order = orderOf(world, c, 'buyerDid')
    if (!buyerCanCancel(order.status, isFoodOrder(order))) {
      throw new BackendError(409, 'This order can no longer be cancelled', 'TOO_LATE')
    }
    callOff(world, order)
    tellOfOrder(world, order, 'cancelled', 'seller')
    return ok(c, view(order))
  })

  app.patch('/:id/status', async c => {
    const order = orderOf(world, c, 'sellerDid')
    const body = await jsonBody(c)
    const status = body.text('status') as OrderStatus
    const trackingNumber = body.textOr('trackingNumber', '')
    const isAddition = status === 'shipped' && order.status === 'shipped' && trackingNumber
    if (!isAddition) moveOn(world, order, status)
    order.sellerNotes = body.textOr('sellerNotes', order.sellerNotes)
    if (trackingNumber) order.trackingNumber = trackingNumber
    return ok(c, view(order))
  })

  app.post('/:id/refund', async c => {
    const order = orderOf(world, c, 'sellerDid')
    ;(await jsonBody(c)).text('reason')
    if (order.paymentMethod !== 'stripe') {
      throw refused('Cash never came through here', 'NOT_PAID')
    }
    const isKept = ['paid', 'confirmed', 'preparing'].includes(order.status)
    refund(order)
    if (isKept) giveBack(world, order)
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
    const order = orderOf(world, c, 'sellerDid')
    const {id, orderNumber} = order
    const label = {
      url: `${world.addresses.backend}/labels/${id}.pdf`,
      trackingNumber: `MV${orderNumber}MA`,
    }
    labels.set(id, label)
    order.trackingNumber = label.trackingNumber
    return ok(c, label)
  })

  return app
}
