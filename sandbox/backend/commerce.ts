import {Hono} from 'hono'
import {ok, queryOf, type Signed, signedIn} from '../http/backend'
import {didOf} from '../world/identities'
import {pageBy} from '../world/paging'
import type {World} from '../world/world'

const HOUR = 3600_000
const SELLERS = ['amina', 'youssef'].map(didOf)
const ago = (hours: number) => new Date(Date.now() - hours * HOUR).toISOString()

type Order = {id: string; sellerDid: string; buyerDid: string; status: string}

/** What waits for a seller: new orders to confirm, and one that is confirmed but not sent. */
function seededOrders(): Order[] {
  return SELLERS.flatMap(sellerDid => [
    {
      id: `order-${sellerDid.slice(-6)}-1`,
      sellerDid,
      buyerDid: didOf('lea'),
      status: 'pending',
      fulfillmentType: 'delivery',
      createdAt: ago(3),
      paymentMethod: 'cash',
      total: 240,
      currency: 'MAD',
      quantity: 1,
      productTitle: 'Hand-thrown tea bowl',
    },
    {
      id: `order-${sellerDid.slice(-6)}-2`,
      sellerDid,
      buyerDid: didOf('samir'),
      status: 'confirmed',
      fulfillmentType: 'pickup',
      createdAt: ago(28),
      paymentMethod: 'cash',
      total: 410,
      currency: 'MAD',
      quantity: 2,
      productTitle: 'Small plate, blue rim',
    },
  ])
}

const booking = (sellerDid: string) => ({
  id: `booking-${sellerDid.slice(-6)}-1`,
  seller_did: sellerDid,
  buyer_did: didOf('houda'),
  status: 'pending_confirmation',
  starts_at: ago(-46),
  ends_at: ago(-48),
  total_cents: 35000,
  currency: 'MAD',
  service_title: 'An afternoon at the wheel',
})

/** The seller's and the buyer's orders, and bookings: what the badges of the shell count. */
export function commerce(world: World) {
  const orders = seededOrders()
  const bookings = SELLERS.map(booking)
  const app = new Hono<Signed>()
  app.use(signedIn(world))

  for (const [path, side] of [
    ['/orders/seller', 'sellerDid'],
    ['/orders/buyer', 'buyerDid'],
  ] as const) {
    app.get(path, c => {
      const query = queryOf(c)
      const status = query.textOr('status', '')
      const mine = orders.filter(
        one => one[side] === c.get('did') && (!status || one.status === status),
      )
      const page = pageBy(mine, query, ({id}) => id, 20)
      return ok(c, {orders: page.items, cursor: page.cursor, hasMore: Boolean(page.cursor)})
    })
  }

  app.get('/bookings', c => {
    const query = queryOf(c)
    const [role, status] = [query.textOr('role', 'buyer'), query.textOr('status', '')]
    const mine = bookings.filter(
      one =>
        (role === 'seller' ? one.seller_did : one.buyer_did) === c.get('did') &&
        (!status || one.status === status),
    )
    const page = pageBy(mine, query, ({id}) => id, 20)
    return ok(c, page.items, {cursor: page.cursor, hasMore: Boolean(page.cursor)})
  })

  return app
}
