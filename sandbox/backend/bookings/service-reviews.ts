import {type Context, Hono} from 'hono'
import {accountOf, jsonBody, ok, queryOf, type Signed} from '../../http/backend'
import {BackendError} from '../../http/errors'
import {forbidden, missing, page, refused} from '../commerce/requests'
import {averageOf} from '../commerce/views'
import type {Diary} from './diary'
import {newId, now, type Review} from './rows'
import {reviewsOf, reviewView} from './views'

const ORDERS: Record<string, (a: Review, b: Review) => number> = {
  recent: (a, b) => (a.created_at < b.created_at ? 1 : -1),
  helpful: (a, b) => b.helped.size - a.helped.size,
}

const distributionOf = (reviews: Review[]) =>
  Object.fromEntries(
    [5, 4, 3, 2, 1].map(star => [star, reviews.filter(({rating}) => rating === star).length]),
  )

/** What people say who have been there. */
export function serviceReviews(diary: Diary) {
  const app = new Hono<Signed>()
  const serviceOf = (c: Context<Signed>) => diary.service(c.req.param('id') ?? '')
  const view = (review: Review) => reviewView(diary, review)
  const named = (c: Context<Signed>) => {
    const id = c.req.param('reviewId')
    const found = reviewsOf(diary, serviceOf(c).id).find(review => review.id === id)
    if (!found) throw missing('Review')
    return found
  }

  app.get('/', c => {
    const order = ORDERS[queryOf(c).textOr('sort', 'recent')]
    if (!order) throw refused(`"sort" must be one of ${Object.keys(ORDERS).join(', ')}`)
    const reviews = reviewsOf(diary, serviceOf(c).id)
    const distribution = distributionOf(reviews)
    return page(
      c,
      'reviews',
      reviews.toSorted(order),
      {key: ({id}: Review) => id, view},
      {distribution},
    )
  })

  app.get('/summary', c => {
    const reviews = reviewsOf(diary, serviceOf(c).id)
    return ok(c, {
      averageRating: averageOf(reviews.map(({rating}) => rating)),
      totalReviews: reviews.length,
      distribution: distributionOf(reviews),
    })
  })

  app.post('/', async c => {
    const did = accountOf(c)
    const service = serviceOf(c)
    const body = await jsonBody(c)
    const booking_id = body.text('booking_id')
    const rating = body.number('rating')
    if (!Number.isInteger(rating) || rating < 1 || rating > 5) throw refused('Give 1 to 5 stars')
    const booking = diary.bookings.get(booking_id)
    const isTheirs = booking?.customer_did === did && booking.service_id === service.id
    if (!isTheirs || booking.status !== 'completed') {
      throw forbidden('You can review a visit that is over')
    }
    if (diary.reviews.some(review => review.booking_id === booking_id)) {
      throw new BackendError(409, 'You have reviewed this already', 'ALREADY_REVIEWED')
    }
    const review: Review = {
      id: newId('review'),
      service_id: service.id,
      booking_id,
      reviewer_did: did,
      seller_did: service.seller_did,
      rating,
      images: [],
      title: body.textOr('title', null),
      body: body.textOr('body', null),
      is_verified_purchase: true,
      is_visible: true,
      seller_reply: null,
      seller_replied_at: null,
      created_at: now(),
      updated_at: now(),
      helped: new Set<string>(),
    }
    diary.reviews.push(review)
    return ok(c, view(review))
  })

  app.post('/:reviewId/vote', c => {
    const review = named(c)
    review.helped.add(accountOf(c))
    return ok(c, view(review))
  })

  app.post('/:reviewId/reply', async c => {
    const review = named(c)
    if (review.seller_did !== accountOf(c)) throw forbidden('Only the seller can answer')
    const seller_reply = (await jsonBody(c)).text('reply')
    Object.assign(review, {seller_reply, seller_replied_at: now()})
    return ok(c, view(review))
  })

  return app
}
