import {randomUUID} from 'node:crypto'
import {type Context, Hono} from 'hono'
import type {ProductReview} from '@/lib/trade/api/types'
import {accountOf, guestsRead, jsonBody, ok, queryOf, type Signed} from '../../http/backend'
import {BackendError} from '../../http/errors'
import type {Review} from '../../world/market/market'
import type {World} from '../../world/world'
import {forbidden, missing, page, refused} from './requests'
import {averageOf, personOf, reviewsAbout} from './views'

const ORDERS: Record<string, (a: Review, b: Review) => number> = {
  newest: (a, b) => (a.createdAt < b.createdAt ? 1 : -1),
  helpful: (a, b) => (b.helpful ?? 0) - (a.helpful ?? 0),
  rating_high: (a, b) => b.rating - a.rating,
  rating_low: (a, b) => a.rating - b.rating,
  highest: (a, b) => b.rating - a.rating,
  lowest: (a, b) => a.rating - b.rating,
}

/** What buyers say of the things that they got. */
export function reviews(world: World) {
  const {market} = world
  const votes = new Set<string>()
  const app = new Hono<Signed>()
  app.use(guestsRead(world))

  const view = ({productId, buyerDid, sellerDid: _, ...told}: Review): ProductReview => {
    const {displayName, avatar} = personOf(world, buyerDid)
    return {...told, buyerDisplayName: displayName, buyerAvatar: avatar}
  }
  const key = ({id}: Review) => id
  const named = (c: Context) => {
    const found = market.reviews.find(({id}) => id === c.req.param('id'))
    if (!found) throw missing('Review')
    return found
  }
  /** The things that a buyer has got, also what they sent back. */
  const gotBy = (did: string) =>
    market.orders.filter(
      ({buyerDid, status, deliveredAt}) =>
        buyerDid === did && (['delivered', 'completed'].includes(status) || !!deliveredAt),
    )
  const isReviewed = (did: string, id?: string) =>
    market.reviews.some(({productId, buyerDid}) => productId === id && buyerDid === did)

  app.get('/product/:id', c => {
    const sort = queryOf(c).textOr('sort', 'newest')
    const order = ORDERS[sort]
    if (!order) throw refused(`"sort" must be one of ${Object.keys(ORDERS).join(', ')}`)
    const its = market.reviews.filter(({productId}) => productId === c.req.param('id'))
    const stars = [5, 4, 3, 2, 1]
    const distribution = Object.fromEntries(
      stars.map(star => [star, its.filter(({rating}) => rating === star).length]),
    )
    return page(c, 'reviews', its.toSorted(order), {key, view}, {distribution})
  })

  app.get('/seller/:did', c => {
    const star = queryOf(c).number('rating', 0)
    const all = reviewsAbout(world, c.req.param('did'))
    const found = all.filter(({rating}) => !star || rating === star).toSorted(ORDERS.newest)
    const averageRating = averageOf(all.map(({rating}) => rating))
    const summary = {averageRating, totalReviews: all.length}
    return page(c, 'reviews', found, {key, view}, {summary})
  })

  app.get('/pending', c => {
    const did = accountOf(c)
    const waiting = gotBy(did).filter(({productId}) => !isReviewed(did, productId))
    return ok(
      c,
      waiting.map(({productId, productTitle, productImage}) => ({
        productId,
        productTitle,
        productImage,
      })),
    )
  })

  app.post('/', async c => {
    const did = accountOf(c)
    const body = await jsonBody(c)
    const productId = body.text('productId')
    const rating = body.number('rating')
    if (!Number.isInteger(rating) || rating < 1 || rating > 5) throw refused('Give 1 to 5 stars')
    if (!gotBy(did).some(order => order.productId === productId)) {
      throw forbidden('You can review what you have bought')
    }
    if (isReviewed(did, productId)) {
      throw new BackendError(409, 'You have reviewed this already', 'ALREADY_REVIEWED')
    }
    const review: Review = {
      id: `review-${randomUUID()}`,
      productId,
      buyerDid: did,
      rating,
      text: body.textOr('text', undefined),
      images: body.texts('images'),
      helpful: 0,
      createdAt: new Date().toISOString(),
    }
    market.reviews.push(review)
    return ok(c, view(review))
  })

  app.post('/:id/reply', async c => {
    const review = named(c)
    if (market.products.get(review.productId)?.sellerDid !== accountOf(c)) {
      throw forbidden('Only the seller can answer')
    }
    review.reply = (await jsonBody(c)).text('text')
    return ok(c, view(review))
  })

  /** It helped. Each account says so once. */
  app.post('/:id/vote', c => {
    const review = named(c)
    const vote = `${accountOf(c)} ${review.id}`
    if (!votes.has(vote)) review.helpful = (review.helpful ?? 0) + 1
    votes.add(vote)
    return ok(c, view(review))
  })

  return app
}
