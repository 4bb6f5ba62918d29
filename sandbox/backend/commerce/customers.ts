import {Hono} from 'hono'
import type {Customer, CustomerDetail, CustomerSegment} from '@/lib/orders/api/customers'
import {plainText} from '@/lib/strings/plain'
import {jsonBody, ok, queryOf, type Signed, signedIn} from '../../http/backend'
import {didOf} from '../../world/identities'
import type {Order} from '../../world/market/market'
import type {World} from '../../world/world'
import {given, missing, refused} from './requests'
import {isSold, isUnpaid, takingsOf} from './takings'
import {buyerOf} from './views'

const SEGMENTS: CustomerSegment[] = ['new', 'returning', 'loyal', 'vip', 'at_risk', 'churned']
const DAY = 24 * 3600_000

/** Asked Amina's shop to write to them, and have not bought anything yet. */
const CURIOUS = [
  '=1+1',
  '+212 Ceramics',
  '@teatime',
  'Ahmed Benjelloun',
  'سلمى الإدريسي',
  'Zineb',
  'Louis',
  'Maison Bleue',
  'Karima',
  'فاطمة',
  'Jean-Baptiste Lefèvre',
  'Adam',
  'Yasmine',
  'Rita',
  'Bilal',
  'Hafsa',
  'Noé',
  'مريم',
  'Ines',
  'Othmane',
  'Dina',
  'Marek',
  'Sanae',
  'Theo',
  'Riad des Oliviers',
  'Chaimae',
  'Ismail',
  'Nora',
  'Alma',
  'حمزة',
  'Victor',
  'Hind',
  'Ali',
  'Rania',
  'Marc',
  'Selma',
  'Jad',
  'Lina',
  'Hicham',
  'Eva',
  'Anas',
  'Mona',
  'Yanis',
  'Ayoub',
  'Camille',
  'Ghita',
  'Luis',
  'Basma',
  'Amal',
  'Iris',
  'Taha',
  'Nina',
  'Reda',
  'Asmae',
]
const MOST = 60

export function segmentOf(orders: number, spent: number, last: string): CustomerSegment {
  const days = (Date.now() - Date.parse(last)) / DAY
  if (days > 120) return 'churned'
  if (days > 60) return 'at_risk'
  if (spent > 1500) return 'vip'
  if (orders > 2) return 'loyal'
  return orders > 1 ? 'returning' : 'new'
}

const SORTS: Record<string, (one: Customer) => string | number> = {
  last_order: one => one.last_order_at ?? '',
  total_spent: one => one.total_spent ?? 0,
  orders_count: one => one.orders_count ?? 0,
  name: one => (one.name ?? '').toLowerCase(),
}

/** Who bought from a seller. */
export function customers(world: World) {
  const notes = new Map<string, object>()
  const app = new Hono<Signed>()
  app.use(signedIn(world))

  const customerOf = (its: Order[]): CustomerDetail => {
    const [latest] = its
    const {buyerDid, currency, guestEmail: email, shippingAddress} = latest
    const {buyerDisplayName: name, ...person} = buyerOf(world, latest)
    const {buyerHandle: handle, buyerAvatar: avatar} = {
      buyerHandle: undefined,
      buyerAvatar: undefined,
      ...person,
    }
    // One sum for each currency would be right; this list has room for that of the latest order.
    const sold = its.filter(isSold)
    const spent = takingsOf(sold.filter(one => one.currency === currency))
    return {
      id: buyerDid,
      name,
      handle,
      avatar,
      currency,
      total_spent: spent,
      orders_count: sold.length,
      last_order_at: latest.createdAt,
      tags: [],
      segment: segmentOf(sold.length, spent, latest.createdAt),
      did: world.accounts.get(buyerDid) && buyerDid,
      email,
      phone: shippingAddress?.phone || undefined,
      country: shippingAddress?.country,
      orders: its.map(({id, orderNumber, productTitle, serviceTitle, ...one}) => ({
        id,
        orderNumber,
        productTitle: productTitle ?? serviceTitle,
        total: one.total,
        createdAt: one.createdAt,
        currency: one.currency,
        status: one.status,
        fulfillmentType: one.fulfillmentType,
      })),
    }
  }

  const of = (seller: string): CustomerDetail[] => {
    const byBuyer = new Map<string, Order[]>()
    for (const order of world.market.orders) {
      const isBought = !isUnpaid(order) && order.status !== 'payment_failed'
      if (order.sellerDid !== seller || !isBought) continue
      byBuyer.set(order.buyerDid, [...(byBuyer.get(order.buyerDid) ?? []), order])
    }
    const buyers = [...byBuyer.values()].map(customerOf)
    const curious = seller === didOf('amina') ? CURIOUS.slice(0, MOST - buyers.length) : []
    const others = curious.map((name, index): CustomerDetail => {
      const about = {id: `contact-${index + 1}`, name, segment: 'new' as const, tags: []}
      const money = {total_spent: 0, orders_count: 0, orders: []}
      return {...about, ...money, email: `reader-${index + 1}@example.com`}
    })
    return [...buyers, ...others].map(one => ({...one, ...notes.get(`${seller} ${one.id}`)}))
  }
  const countsOf = (some: Customer[]) =>
    Object.fromEntries(
      SEGMENTS.map(name => [name, some.filter(({segment}) => segment === name).length]),
    )

  app.get('/', c => {
    const query = queryOf(c)
    const segment = query.textOr('segment', '')
    const search = plainText(query.textOr('search', ''))
    const sort = SORTS[query.textOr('sort', 'last_order')]
    if (!sort) throw refused(`"sort" must be one of ${Object.keys(SORTS).join(', ')}`)
    const sign = query.textOr('order', 'desc') === 'asc' ? 1 : -1
    const limit = query.limit(100)
    const start = (query.number('page', 1) - 1) * limit
    const all = of(c.get('did'))
    const found = all
      .filter(({name, handle = ''}) => plainText(`${name} ${handle}`).includes(search))
      .filter(one => !segment || segment === 'all' || one.segment === segment)
      .toSorted((a, b) => (sort(a) < sort(b) ? -sign : sort(a) > sort(b) ? sign : 0))
    const rows = found
      .slice(start, start + limit)
      .map(({orders: _, did: _did, phone: _phone, email: _email, country: _country, ...row}) => row)
    return ok(c, {customers: rows, segments: countsOf(all)})
  })

  app.get('/segments', c => ok(c, countsOf(of(c.get('did')))))

  const named = (seller: string, id: string) => {
    const found = of(seller).find(one => one.id === id)
    if (!found) throw missing('Customer')
    return found
  }
  app.get('/:id', c => ok(c, named(c.get('did'), c.req.param('id'))))
  app.patch('/:id', async c => {
    const seller = c.get('did')
    const {id} = c.req.param()
    named(seller, id)
    notes.set(`${seller} ${id}`, {
      ...notes.get(`${seller} ${id}`),
      ...given(await jsonBody(c), {tags: 'texts', notes: 'text'}),
    })
    return ok(c, named(seller, id))
  })

  return app
}
