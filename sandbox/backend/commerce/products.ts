import {randomUUID} from 'node:crypto'
import {type Context, Hono} from 'hono'
import type {ProductStatus} from '@/lib/trade/api/types'
import {accountOf, guestsRead, jsonBody, ok, queryOf, type Signed} from '../../http/backend'
import type {Product} from '../../world/market/market'
import type {World} from '../../world/world'
import {checkSeller} from '../users'
import {digitalFiles} from './digital-files'
import {labels} from './labels'
import {ownProduct, readable} from './product-of'
import {forbidden, given, missing, page, refused} from './requests'
import {search} from './search'
import {uploads} from './uploads'
import {variants} from './variants'
import {productOfPost, productView} from './views'

const MOST_POSTS = 25
const MOST_VIEWED = 50
const STATUSES: ProductStatus[] = ['draft', 'active', 'sold_out', 'archived']
const CONDITIONS = ['new', 'used', 'refurbished', 'digital']
const DELIVERIES = ['shipping', 'pickup', 'cod', 'digital']
const FIELDS = {
  title: 'text',
  description: 'text',
  price: 'number',
  compareAtPrice: 'number',
  currency: 'text',
  images: 'texts',
  stock: 'number',
  status: 'text',
  condition: 'text',
  deliveryMethod: 'text',
  category: 'text',
  weightKg: 'number',
  projectId: 'text',
  linkedProductId: 'text',
  linkedServiceId: 'text',
  alsoProductIds: 'texts',
} as const

/** The things on sale. Guests read them as everybody does. */
export function products(world: World) {
  const {market} = world
  const app = new Hono<Signed>()
  app.use(guestsRead(world, '/by-post/bulk'))
  const view = (product: Product) => productView(world, product)
  const key = ({id}: Product) => id
  const some = (c: Context, found: Product[], otherwise: number) =>
    ok(c, found.slice(0, queryOf(c).limit(otherwise)).map(view))

  app.get('/', c => {
    const query = queryOf(c)
    const seller = query.textOr('seller', '') || accountOf(c)
    const status = query.textOr('status', '')
    const projectId = query.textOr('projectId', '')
    const isMine = seller === c.get('did')
    const shown = isMine ? [...market.products.values()].toReversed() : market.onShow()
    const found = shown.filter(
      one =>
        one.sellerDid === seller &&
        !one.linkedProductId &&
        !one.linkedServiceId &&
        (!status || one.status === status) &&
        (!projectId || market.isOf(seller, projectId, one.projectId)),
    )
    return page(c, 'products', found, {key, view})
  })

  app.get('/search', c => page(c, 'products', search(world, queryOf(c)), {key, view}))

  app.get('/featured', c => some(c, market.onShow().filter(isFeatured(world)), 10))

  app.get('/trending', c => {
    const bySales = market.onShow().toSorted((a, b) => b.saleCount - a.saleCount)
    return some(c, bySales, 12)
  })

  app.get('/recently-viewed', c => {
    const ids = market.viewed.get(accountOf(c)) ?? []
    const found = ids.map(id => market.products.get(id)).filter(one => one !== undefined)
    return some(c, found, 20)
  })

  app.post('/by-post/bulk', async c => {
    const uris = (await jsonBody(c)).texts('uris', MOST_POSTS)
    const found = uris.map(uri => [uri, productOfPost(world, uri, c.get('did'))])
    return ok(c, {products: Object.fromEntries(found.filter(([, product]) => product))})
  })

  app.post('/', async c => {
    checkSeller(world, accountOf(c))
    const body = await jsonBody(c)
    const fields = given(body, FIELDS)
    const product: Product = {
      description: '',
      images: [],
      stock: 1,
      currency: 'MAD',
      status: 'draft',
      ...fields,
      title: body.text('title'),
      price: body.number('price'),
      id: `product-${randomUUID()}`,
      sellerDid: accountOf(c),
      createdAt: new Date().toISOString(),
      saleCount: 0,
      variants: [],
      files: [],
      labels: [],
    } as Product
    check(world, product)
    market.products.set(product.id, product)
    return ok(c, view(product))
  })

  for (const more of [uploads, variants, digitalFiles, labels]) app.route('/', more(world))

  app.get('/:id', c => ok(c, view(readable(world, c))))

  app.patch('/:id', async c => {
    const product = ownProduct(world, c)
    const changed = {...product, ...given(await jsonBody(c), FIELDS)} as Product
    check(world, changed)
    return ok(c, view(Object.assign(product, changed)))
  })

  app.delete('/:id', c => {
    market.remove(ownProduct(world, c))
    return ok(c, {deleted: true})
  })

  /** Only the seller's own post can sell it. */
  app.post('/:id/post', async c => {
    const product = ownProduct(world, c)
    const body = await jsonBody(c)
    const uri = body.text('postUri')
    if (!uri.startsWith(`at://${accountOf(c)}/`)) throw forbidden('This post is not yours')
    if (!world.repos.get(uri)) throw missing('Post')
    Object.assign(product, {postUri: uri, postCid: body.text('postCid')})
    return ok(c)
  })

  app.post('/:id/view', c => {
    const did = accountOf(c)
    const {id} = readable(world, c)
    const others = (market.viewed.get(did) ?? []).filter(one => one !== id)
    market.viewed.set(did, [id, ...others].slice(0, MOST_VIEWED))
    return ok(c)
  })

  return app
}

/** Chosen by hand: the best thing of each shop. */
function isFeatured({market}: World) {
  const chosen = new Set(market.stores.map(({sellerDid}) => bestOf(market.onShow(), sellerDid)?.id))
  return ({id}: Product) => chosen.has(id)
}

const bestOf = (shown: Product[], seller: string) =>
  shown
    .filter(
      ({sellerDid, status, images}) => sellerDid === seller && status === 'active' && images[0],
    )
    .toSorted((a, b) => b.saleCount - a.saleCount)[0]

function check({market}: World, product: Product) {
  const {title, price, currency, images, status, condition, deliveryMethod, stock} = product
  const isLink = product.linkedProductId || product.linkedServiceId
  if (!title.trim() || title.length > 200) throw refused('The title must have 1 to 200 characters')
  if (!(price >= 0)) throw refused('The price must not be below 0')
  if (!/^[A-Z]{3}$/.test(currency)) throw refused('The currency must be a code of three letters')
  if (stock !== undefined && (!Number.isInteger(stock) || stock < -1)) {
    throw refused('The stock must be a whole number')
  }
  if (!STATUSES.includes(status)) throw refused(`Unknown status "${status}"`)
  if (condition && !CONDITIONS.includes(condition))
    throw refused(`Unknown condition "${condition}"`)
  if (deliveryMethod && !DELIVERIES.includes(deliveryMethod)) {
    throw refused(`Unknown delivery method "${deliveryMethod}"`)
  }
  if (product.linkedProductId && !market.products.has(product.linkedProductId)) {
    throw missing('Linked product')
  }
  if (status !== 'active' || isLink) return
  if (!images.length) throw refused('Add a photo before you publish', 'PHOTO_REQUIRED')
  if (!price) throw refused('Add a price before you publish')
}
