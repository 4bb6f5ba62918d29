import {Hono} from 'hono'
import {ok, queryOf, type Signed, signedIn} from '../../http/backend'
import {didOf} from '../../world/identities'
import {SELLERS} from '../../world/market/purchases'
import {pageBy} from '../../world/paging'
import type {World} from '../../world/world'

const HOUR = 3600_000
const inHours = (hours: number) => new Date(Date.now() + hours * HOUR).toISOString()

const booking = (sellerDid: string) => ({
  id: `booking-${sellerDid.slice(-6)}-1`,
  seller_did: sellerDid,
  buyer_did: didOf('houda'),
  status: 'pending_confirmation',
  starts_at: inHours(46),
  ends_at: inHours(48),
  total_cents: 35000,
  currency: 'MAD',
  service_title: 'An afternoon at the wheel',
})

export function bookings(world: World) {
  const all = SELLERS.map(booking)
  const app = new Hono<Signed>()
  app.use(signedIn(world))

  app.get('/', c => {
    const query = queryOf(c)
    const [role, status] = [query.textOr('role', 'buyer'), query.textOr('status', '')]
    const mine = all.filter(
      one =>
        (role === 'seller' ? one.seller_did : one.buyer_did) === c.get('did') &&
        (!status || one.status === status),
    )
    const page = pageBy(mine, query, ({id}) => id, 20)
    return ok(c, page.items, {cursor: page.cursor, hasMore: Boolean(page.cursor)})
  })

  return app
}
