import {flag, id, list, map, need, number, or, row, rows, text} from '@/atproto/lexicon/read'
import {getMirvakApiClient, unwrap} from '@/lib/api/mirvak/client'
import {formQuery, idInPath, ifSet, plainIdInPath} from '@/lib/api/mirvak/request'
import {COMMERCE} from '@/lib/trade/api/request'
import {type ProductReview, readProductReview} from '@/lib/trade/api/types'
import type {PageQuery} from './products'

const PATH = `${COMMERCE}/reviews`
const place = (id: string) => `${PATH}/${idInPath(id)}`

interface ReviewsPage {
  reviews: ProductReview[]
  cursor?: string
  hasMore?: boolean
}

const readReviewsPage = row<ReviewsPage>({
  reviews: or(list(readProductReview), []),
  cursor: text,
  hasMore: flag,
})

interface ProductReviewsPage extends ReviewsPage {
  /** How many gave "5", "4" and so on. */
  distribution?: Record<string, number>
}

const readProductReviewsPage = row<ProductReviewsPage>({
  ...readReviewsPage.fields,
  distribution: map(number),
})

interface SellerReviewsPage extends ReviewsPage {
  summary?: {averageRating?: number; totalReviews?: number}
}

const readSellerReviewsPage = row<SellerReviewsPage>({
  ...readReviewsPage.fields,
  summary: row({averageRating: number, totalReviews: number}),
})

export async function getProductReviews(
  productId: string,
  {sort, limit, cursor}: PageQuery & {sort?: string} = {},
  client = getMirvakApiClient(),
): Promise<ProductReviewsPage> {
  const path = `${PATH}/product/${plainIdInPath(productId)}`
  const reply = await client.getOpen(formQuery(path, ifSet({sort, limit, cursor})))
  return unwrap(reply, readProductReviewsPage)
}

export async function getSellerReviews(
  sellerDid: string,
  {rating, limit, cursor}: PageQuery & {rating?: number} = {},
  client = getMirvakApiClient(),
): Promise<SellerReviewsPage> {
  const path = `${PATH}/seller/${idInPath(sellerDid)}`
  const reply = await client.getOpen(formQuery(path, ifSet({rating, limit, cursor})))
  return unwrap(reply, readSellerReviewsPage)
}

export interface ReviewInput {
  productId: string
  rating: number
  text?: string
}

export async function createReview(input: ReviewInput, client = getMirvakApiClient()) {
  return unwrap(await client.post(PATH, input))
}

/** The seller's answer, which stands under the review. */
export async function replyToReview(id: string, reply: string, client = getMirvakApiClient()) {
  return unwrap(await client.post(`${place(id)}/reply`, {text: reply}))
}

/** Says that a review was helpful. */
export async function voteReview(id: string, client = getMirvakApiClient()) {
  return unwrap(await client.post(`${place(id)}/vote`))
}

/** What the buyer could still review. */
interface PendingReview {
  productId: string
  productTitle?: string
  productImage?: string
}

const readPendingReview = row<PendingReview>({
  productId: need(id),
  productTitle: text,
  productImage: text,
})

export async function getPendingReviews(client = getMirvakApiClient()) {
  return unwrap(await client.get(`${PATH}/pending`), rows(readPendingReview))
}
