import {randomUUID} from 'node:crypto'
import {Hono} from 'hono'
import {jsonBody, ok, queryOf, type Signed, signedIn} from '../../http/backend'
import type {Product} from '../../world/market/market'
import {Shelf} from '../../world/market/shelf'
import type {World} from '../../world/world'
import {missing, page, refused} from './requests'
import {personOf, productView} from './views'

type Link = {
  id: string
  productId: string
  productTitle: string
  url: string
  clicks: number
  sales: number
}
type Application = {id: string; productId: string; message: string; status: string}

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
  const addLink = (did: string, {id: productId, title: productTitle}: Product) => {
    const url = `${addresses.backend}/r/${productId}?by=${did.slice(-6)}`
    return links.add(did, {
      id: `link-${randomUUID()}`,
      productId,
      productTitle,
      url,
      clicks: 0,
      sales: 0,
    })
  }
  // Posts that lead to others' things are such links, too.
  for (const {sellerDid, linkedProductId} of market.products.values()) {
    const thing = linkedProductId && market.products.get(linkedProductId)
    if (thing) Object.assign(addLink(sellerDid, thing), {clicks: 37, sales: 3})
  }

  app.get('/links', c => page(c, 'links', links.of(c.get('did')), {key: ({id}) => id}))
  app.post('/links', async c => {
    const product = toPromote(c.get('did'), (await jsonBody(c)).text('productId'))
    return ok(c, addLink(c.get('did'), product))
  })

  app.get('/earnings', c => {
    const mine = links.of(c.get('did'))
    const sum = (name: 'clicks' | 'sales') => mine.reduce((all, link) => all + link[name], 0)
    const totalSales = sum('sales')
    return ok(c, {
      ...{totalDiamonds: totalSales * 120, totalSales},
      ...{totalClicks: sum('clicks'), totalLinks: mine.length},
    })
  })

  app.get('/sellers', c => {
    const isMine = ({productId}: Link) => market.products.get(productId)?.sellerDid === c.get('did')
    const byPerson = new Map<string, Link[]>()
    for (const link of links.all().filter(isMine)) {
      const owner = links.get(link.id)!.owner
      byPerson.set(owner, [...(byPerson.get(owner) ?? []), link])
    }
    const found = [...byPerson].map(([did, some]) => {
      const sales = some.reduce((all, link) => all + link.sales, 0)
      const clicks = some.reduce((all, link) => all + link.clicks, 0)
      const {handle} = personOf(world, did)
      return {did, handle, sales, clicks, activeLinks: some.length, diamondsEarned: sales * 120}
    })
    return ok(c, {affiliates: found, settlement: {note: 'Paid out with the shop’s own sales.'}})
  })

  app.get('/marketplace', c => {
    const query = queryOf(c)
    const [start, category] = [query.number('offset', 0), query.textOr('category', '')]
    const found = open(c.get('did')).filter(one => !category || one.category === category)
    const some = found.slice(start, start + query.limit(50))
    return ok(c, {products: some.map(product => productView(world, product))})
  })

  /** One's own, and those for one's things. */
  app.get('/applications', c => {
    const did = c.get('did')
    const status = queryOf(c).textOr('status', '')
    const found = applications.all().filter(one => {
      const isMine = applications.get(one.id)?.owner === did
      const isForMe = market.products.get(one.productId)?.sellerDid === did
      return (isMine || isForMe) && (!status || one.status === status)
    })
    return ok(c, found)
  })

  app.post('/applications', async c => {
    const body = await jsonBody(c)
    const {id: productId} = toPromote(c.get('did'), body.text('productId'))
    const message = body.textOr('message', '')
    const made = {id: `application-${randomUUID()}`, productId, message, status: 'pending'}
    return ok(c, applications.add(c.get('did'), made))
  })

  app.patch('/applications/:id', async c => {
    const found = applications.get(c.req.param('id'))
    const product = market.products.get(found?.row.productId ?? '')
    if (!found || product?.sellerDid !== c.get('did')) throw missing('Application')
    const action = (await jsonBody(c)).text('action')
    if (action !== 'approve' && action !== 'reject') throw refused(`Unknown action "${action}"`)
    found.row.status = action === 'approve' ? 'approved' : 'rejected'
    if (action === 'approve') addLink(found.owner, product)
    return ok(c, found.row)
  })

  return app
}
