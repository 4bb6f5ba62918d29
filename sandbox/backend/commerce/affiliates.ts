import {randomUUID} from 'node:crypto'
import {Hono} from 'hono'
import type {AffiliateApplication, AffiliateLink} from '@/lib/shop/api/affiliates'
import {inLanguageOf, jsonBody, ok, queryOf, type Signed, signedIn} from '../../http/backend'
import {didOf} from '../../world/identities'
import type {Order, Product} from '../../world/market/market'
import {Shelf} from '../../world/market/shelf'
import type {World} from '../../world/world'
import {FRIENDS, soldThrough} from './attribution'
import {commissionIn, commissionOf, diamondsFor} from './commission'
import {missing, page, refused} from './requests'
import {daysOf} from './takings'
import {personOf, productView} from './views'

const SETTLED = [
  'Paid out with the shop’s own sales.',
  'Versé avec les ventes de la boutique.',
  'يُدفع مع مبيعات المتجر.',
] as const

type Link = AffiliateLink & {productId: string; clicks: number; sales: number; diamonds: number}
type Application = {
  id: string
  productId: string
  message: string
  status: string
  createdAt: string
}

/** So many links has Amina. */
const LINKS = 25
const APPLIED: [by: string, productId: string, message: string][] = [
  ['lea', 'tea-bowl', 'Je montre mes petits-déjeuners, et votre bol y est déjà.'],
  ['kenza', 'teapot', 'My followers drink tea. All day. I have counted.'],
  ['mehdi', 'small-plate', ''],
]

/** People who recommend what others sell. */
export function affiliates(world: World) {
  const {market, addresses} = world
  const links = new Shelf<Link>()
  const applications = new Shelf<Application>()
  const app = new Hono<Signed>()
  app.use(signedIn(world))

  const open = (did: string) => market.onShow().filter(({sellerDid}) => sellerDid !== did)
  const toPromote = (did: string, id: string) => {
    const product = open(did).find(one => one.id === id)
    if (!product) throw missing('Product')
    return product
  }
  const forOne = (product: Product) =>
    diamondsFor((product.price * commissionOf(product)) / 100, product.currency)
  const forOrders = (orders: Order[]) =>
    orders.reduce((sum, one) => sum + diamondsFor(commissionIn(world, one), one.currency), 0)
  const addLink = (
    did: string,
    product: Product,
    clicks = 0,
    sales = 0,
    diamonds = sales * forOne(product),
  ) => {
    const {id: productId, title, images} = product
    return links.add(did, {
      id: `link-${randomUUID()}`,
      productId,
      productTitle: title,
      image: images[0],
      url: `${addresses.backend}/r/${productId}?by=${did.slice(-6)}`,
      clicks,
      sales,
      diamonds,
    })
  }

  const amina = didOf('amina')
  for (const [index, thing] of open(amina)
    .slice(0, LINKS - 1)
    .entries()) {
    addLink(amina, thing, (index * 37) % 211, index % 5)
  }
  // Posts that lead to others' things are such links, too.
  for (const {sellerDid, linkedProductId} of market.products.values()) {
    const thing = linkedProductId && market.products.get(linkedProductId)
    if (thing) addLink(sellerDid, thing, 37, 3)
  }
  for (const [by, , productId] of FRIENDS) {
    const did = didOf(by)
    const thing = market.products.get(productId)
    if (!thing) continue
    const sold = soldThrough(world, thing.sellerDid, did, 366)
    addLink(did, thing, 90 + (thing.price % 97), sold.length, forOrders(sold))
  }
  const apply = (did: string, productId: string, message: string) =>
    applications.add(did, {
      id: `application-${randomUUID()}`,
      productId,
      message,
      status: 'pending',
      createdAt: new Date().toISOString(),
    })
  for (const [by, productId, message] of APPLIED) {
    if (market.products.has(productId)) apply(didOf(by), productId, message)
  }

  const applicationView = ({productId, ...told}: Application): AffiliateApplication => {
    const {did, handle, displayName, avatar} = personOf(world, applications.get(told.id)!.owner)
    const {title, images} = market.products.get(productId)!
    const product = {id: productId, title, image: images[0]}
    return {...told, productId, applicant: {did, handle, displayName, avatar}, product}
  }

  app.get('/links', c =>
    page(c, 'links', links.of(c.get('did')), {key: ({id}) => id, view: link => link}),
  )
  app.post('/links', async c => {
    const product = toPromote(c.get('did'), (await jsonBody(c)).text('productId'))
    return ok(c, addLink(c.get('did'), product))
  })

  app.get('/earnings', c => {
    const mine = links.of(c.get('did'))
    const sum = (name: 'clicks' | 'sales' | 'diamonds') =>
      mine.reduce((all, link) => all + link[name], 0)
    return ok(c, {
      totalDiamonds: sum('diamonds'),
      totalSales: sum('sales'),
      totalClicks: sum('clicks'),
      totalLinks: mine.length,
    })
  })

  app.get('/sellers', c => {
    const days = daysOf(c)
    const isMine = ({productId}: Link) => market.products.get(productId)?.sellerDid === c.get('did')
    const byPerson = new Map<string, Link[]>()
    for (const link of links.all().filter(isMine)) {
      const owner = links.get(link.id)!.owner
      byPerson.set(owner, [...(byPerson.get(owner) ?? []), link])
    }
    const found = [...byPerson].map(([did, some]) => {
      const sold = soldThrough(world, c.get('did'), did, days)
      const all = some.reduce((sum, link) => sum + link.clicks, 0)
      const clicks = Math.round(all * Math.min(1, days / 90))
      const {handle} = personOf(world, did)
      const told = {did, handle, sales: sold.length, clicks, activeLinks: some.length}
      return {...told, diamondsEarned: forOrders(sold)}
    })
    return ok(c, {affiliates: found, settlement: {note: inLanguageOf(c, SETTLED)}})
  })

  const SORTS: Record<string, (one: Product) => number | string> = {
    commission: commissionOf,
    sales: ({saleCount}) => saleCount,
    newest: ({createdAt}) => createdAt,
  }
  app.get('/marketplace', c => {
    const query = queryOf(c)
    const did = c.get('did')
    const start = query.number('offset', 0)
    const category = query.textOr('category', '')
    const sort = SORTS[query.textOr('sort', 'commission')]
    if (!sort) throw refused(`"sort" must be one of ${Object.keys(SORTS).join(', ')}`)
    const found = open(did)
      .filter(one => !category || one.category === category)
      .toSorted((a, b) => (sort(a) < sort(b) ? 1 : sort(a) > sort(b) ? -1 : 0))
    const mine = new Map(applications.of(did).map(({productId, status}) => [productId, status]))
    const products = found.slice(start, start + query.limit(50)).map(product => ({
      ...productView(world, product),
      commissionPercent: commissionOf(product),
      application: mine.get(product.id) ?? null,
    }))
    return ok(c, {products})
  })

  /** Those for one's own things. */
  app.get('/applications', c => {
    const status = queryOf(c).textOr('status', '')
    const found = applications
      .all()
      .filter(({productId}) => market.products.get(productId)?.sellerDid === c.get('did'))
      .filter(one => !status || one.status === status)
    return ok(c, found.map(applicationView))
  })

  app.post('/applications', async c => {
    const did = c.get('did')
    const body = await jsonBody(c)
    const {id} = toPromote(did, body.text('productId'))
    const before = applications.of(did).find(({productId}) => productId === id)
    return ok(c, applicationView(before ?? apply(did, id, body.textOr('message', ''))))
  })

  app.patch('/applications/:id', async c => {
    const found = applications.get(c.req.param('id'))
    const product = market.products.get(found?.row.productId ?? '')
    if (!found || product?.sellerDid !== c.get('did')) throw missing('Application')
    const action = (await jsonBody(c)).text('action')
    if (action !== 'approve' && action !== 'reject') throw refused(`Unknown action "${action}"`)
    if (found.row.status !== 'pending') throw refused('This is decided')
    found.row.status = action === 'approve' ? 'approved' : 'rejected'
    if (action === 'approve') addLink(found.owner, product)
    return ok(c, applicationView(found.row))
  })

  return app
}
