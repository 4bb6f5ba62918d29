import {Hono} from 'hono'
import {plainText} from '@/lib/strings/plain'
import {inLanguageOf, jsonBody, ok, queryOf, type Signed, signedIn} from '../../http/backend'
import type {Order} from '../../world/market/market'
import {perWorld} from '../../world/per-world'
import type {World} from '../../world/world'
import {diaryOf} from '../bookings/diary'
import {attributionSums} from '../reports/shop'
import {attributionOf, channelsOf} from './attribution'
import {segmentOf} from './customers'
import {refused} from './requests'
import {cents} from './selling'
import {countedDays, dayAgo, daysOf, salesOf, takingsOf, visitsOf, within} from './takings'
import {productView} from './views'

/** On the way to a purchase, with how many get so far for each one, and what readers call it. */
const STEPS: [event: string, usual: number, name: [string, string, string]][] = [
  ['page_view', 48, ['Shop visits', 'Visites de la boutique', 'زيارات المتجر']],
  ['product_view', 21, ['Products viewed', 'Produits vus', 'منتجات شوهدت']],
  ['add_to_cart', 6, ['Put in the basket', 'Mis au panier', 'أُضيفت إلى السلة']],
  ['begin_checkout', 2, ['Checkout begun', 'Commandes commencées', 'بدأ إتمام الشراء']],
  ['purchase', 1, ['Bought', 'Achetés', 'تم شراؤها']],
]

/** What people look for in a shop of bowls, for each purchase. */
const SEARCHED: [words: string, times: number][] = [
  ['bowl', 1.4],
  ['tajine', 0.9],
  ['cup', 0.7],
  ['théière', 0.5],
  ['وعاء', 0.4],
  ['gift', 0.3],
]

/** Who looks round a shop right now. A test can let one more come with each question. */
export class Visitors {
  count = 4
  areComing = false

  next() {
    if (this.areComing) this.count++
    return this.count
  }
}
export const visitorsOf = perWorld(() => new Visitors())

const isLater = (a: Order, b: Order) => a.createdAt > b.createdAt

/** A shop's figures, which only its seller gets. */
export function analytics(world: World) {
  const {market} = world
  const visitors = visitorsOf(world)
  const app = new Hono<Signed>()
  app.use(signedIn(world))

  const sellsAnything = (did: string) =>
    Boolean(market.storeOf(did)) || salesOf(world, did).length > 0

  app.post('/events', async c => {
    const body = await jsonBody(c)
    const name = body.text('eventType')
    if (!STEPS.some(([event]) => event === name)) throw refused(`Unknown event "${name}"`)
    const sellerDid = body.text('sellerDid')
    body.text('productId')
    body.text('source')
    market.events.push({sellerDid, name, at: Date.now()})
    return ok(c)
  })

  app.get('/funnel', c => {
    const did = c.get('did')
    const days = daysOf(c)
    const sales = within(salesOf(world, did), days).length
    const seen = market.events.filter(
      ({sellerDid, at}) =>
        sellerDid === did && new Date(at).toISOString().slice(0, 10) >= dayAgo(days - 1),
    )
    const counts = STEPS.map(
      ([event, usual]) => sales * usual + seen.filter(({name}) => name === event).length,
    )
    const funnel = STEPS.map(([, , names], index) => ({
      name: inLanguageOf(c, names),
      count: counts[index],
      overallRate: counts[0] ? cents((counts[index] / counts[0]) * 100) : 0,
    }))
    return ok(c, {funnel})
  })

  app.get('/revenue', c => {
    const did = c.get('did')
    const days = daysOf(c)
    const sales = within(salesOf(world, did), days)
    const counted = new Set(countedDays(days))
    const all = sellsAnything(did)
      ? Array.from({length: days}, (_, at) => dayAgo(days - 1 - at))
      : []
    const daily = all.flatMap(date => {
      const its = sales.filter(({createdAt}) => createdAt.startsWith(date))
      if (!its.length && !counted.has(date)) return []
      return {date, revenue: takingsOf(its), total: takingsOf(its), orders: its.length}
    })
    const totals = {total: takingsOf(sales), orders: sales.length}
    return ok(c, {period: `${days}d`, totals, daily})
  })

  app.get('/revenue-compare', c => {
    const days = daysOf(c)
    const [current, previous] = [0, days].map(before => {
      const its = within(salesOf(world, c.get('did')), days, before)
      return {totalRevenue: takingsOf(its), orders: its.length}
    })
    return ok(c, {current, previous})
  })

  app.get('/channels', c =>
    ok(c, {channels: channelsOf(world, within(salesOf(world, c.get('did')), daysOf(c)))}),
  )

  app.get('/repeat-customers', c => {
    const sales = salesOf(world, c.get('did'))
    const buyers = new Set(within(sales, daysOf(c)).map(({buyerDid}) => buyerDid))
    const bought = Map.groupBy(sales, ({buyerDid}) => buyerDid)
    const returning = [...buyers].filter(did => bought.get(did)!.length > 1).length
    const rate = buyers.size ? returning / buyers.size : 0
    return ok(c, {rate, returning, first: buyers.size - returning})
  })

  /** What was sold of each product, the most first. */
  const soldBy = (did: string, days: number) =>
    [...Map.groupBy(within(salesOf(world, did), days), ({productId}) => productId)]
      .flatMap(([id, its]) => {
        const product = market.products.get(id ?? '')
        const sales = its.reduce((sum, {quantity = 1}) => sum + quantity, 0)
        return product ? {product, sales, orders: its.length, revenue: takingsOf(its)} : []
      })
      .toSorted((a, b) => b.revenue - a.revenue)

  app.get('/top-products', c => {
    const best = soldBy(c.get('did'), daysOf(c)).slice(0, queryOf(c).limit(10))
    return ok(
      c,
      best.map(({product, sales, revenue}) => ({
        ...productView(world, product),
        image: product.images[0],
        sales,
        revenue,
      })),
    )
  })

  app.get('/products', c => {
    const [, [, viewed], [, carried]] = STEPS
    const products = soldBy(c.get('did'), daysOf(c)).map(({product, orders, sales, revenue}) => ({
      id: product.id,
      title: product.title,
      views: orders * viewed,
      carts: orders * carried,
      sales,
      revenue,
    }))
    return ok(c, {products})
  })

  app.get('/top-services', c => {
    const did = c.get('did')
    const query = queryOf(c)
    const sort = query.textOr('sort', 'bookings')
    if (sort !== 'bookings' && sort !== 'revenue') throw refused(`Unknown order "${sort}"`)
    const diary = diaryOf(world)
    const paid = Map.groupBy(visitsOf(world, did), ({id}) => id)
    const kept = [...diary.bookings.values()]
      .filter(one => one.seller_did === did && !/^(cancelled|rescheduled)/.test(one.status))
      .map(one => ({...one, createdAt: one.created_at}))
    const services = [...Map.groupBy(within(kept, daysOf(c)), ({service_id}) => service_id)]
      .map(([id, its]) => {
        const {title, images} = diary.service(id)
        const revenue = takingsOf(its.flatMap(one => paid.get(one.id) ?? []))
        return {id, title, image: images[0], bookings: its.length, revenue}
      })
      .toSorted((a, b) => b[sort] - a[sort])
    return ok(c, {services: services.slice(0, query.limit(5))})
  })

  app.get('/segments', c => {
    const sales = salesOf(world, c.get('did'))
    const bought = Map.groupBy(sales, ({buyerDid}) => buyerDid)
    const segmentBy = ({buyerDid}: Order) => {
      const its = bought.get(buyerDid)!
      const [last] = its.toSorted((a, b) => (isLater(a, b) ? -1 : 1))
      return segmentOf(its.length, takingsOf(its), last.createdAt)
    }
    const segments = [...Map.groupBy(within(sales, daysOf(c)), segmentBy)]
      .map(([segment, its]) => ({
        segment,
        customers: new Set(its.map(({buyerDid}) => buyerDid)).size,
        revenue: takingsOf(its),
      }))
      .toSorted((a, b) => b.revenue - a.revenue)
    return ok(c, {segments})
  })

  app.get('/search', c => {
    const did = c.get('did')
    const sales = within(salesOf(world, did), daysOf(c)).length
    const titles = market.onShow().flatMap(one => (one.sellerDid === did ? one.title : []))
    const searches = SEARCHED.map(([query, times]) => ({
      query,
      count: Math.round(sales * times),
      results: titles.filter(title => plainText(title).includes(plainText(query))).length,
    }))
    return ok(c, {searches: searches.filter(({count}) => count)})
  })

  /** Those who first bought in a month, and the share of them who came back in each month since. */
  app.get('/cohorts', c => {
    const monthOf = ({createdAt}: Order) => createdAt.slice(0, 7)
    const bought = Map.groupBy(salesOf(world, c.get('did')), ({buyerDid}) => buyerDid)
    const buyers = [...bought.values()].map(its => its.map(monthOf).toSorted())
    const months = [...new Set(countedDays(daysOf(c, 90)).map(day => day.slice(0, 7)))]
    const cohorts = months.map((month, at) => {
      const its = buyers.filter(([first]) => first === month)
      const share = (later: string) =>
        its.length ? its.filter(all => all.includes(later)).length / its.length : 0
      return {month, customers: its.length, returned: months.slice(at + 1).map(share)}
    })
    return ok(c, {cohorts: cohorts.filter(({customers}) => customers)})
  })

  app.get('/visitors-live', c => ok(c, {count: sellsAnything(c.get('did')) ? visitors.next() : 0}))

  app.get('/attribution', c => {
    const found = attributionOf(world, c.get('did'), daysOf(c))
    return ok(c, {...found, ...attributionSums(world, found)})
  })
  app.post('/attribution', async c => {
    await jsonBody(c)
    return ok(c)
  })

  return app
}
