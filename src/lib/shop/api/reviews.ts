import {list, record, text} from '@/atproto/lexicon/read'
import {getMirvakApiClient, unwrap} from '@/lib/api/mirvak/client'
import {readRows} from '@/lib/api/mirvak/rows'
import {COMMERCE, formQuery, idInPath, ifSet, plainIdInPath} from '@/lib/trade/api/request'
import type {ProductReview} from '@/lib/trade/api/types'
import {amount, type PageQuery} from './products'

const PATH = `${COMMERCE}/reviews`
const place = (id: string) => `${PATH}/${idInPath(id)}`

const review = record<ProductReview>(
  {
    id: text,
    rating: amount,
    text,
    images: list(text),
    createdAt: text,
    buyerDisplayName: text,
    buyerAvatar: text,
    reply: text,
    helpful: amount,
  },
  ['id', 'rating'],
)
const readReviews = (rows: unknown) => readRows<ProductReview>(list(review)(rows ?? []), ['id'])

interface ReviewsPage {
  reviews: ProductReview[]
  cursor?: string
  hasMore?: boolean
}

export interface ProductReviewsPage extends ReviewsPage {
  /** How many gave "5", "4" and so on. */
  distribution?: Record<string, number>
}

export interface SellerReviewsPage extends ReviewsPage {
  summary?: {averageRating?: number; totalReviews?: number}
}

export async function getProductReviews(
  productId: string,
  {sort, limit, cursor}: PageQuery & {sort?: string} = {},
  client = getMirvakApiClient(),
): Promise<ProductReviewsPage> {
  const path = `${PATH}/product/${plainIdInPath(productId)}`
  const reply = await client.getOpen<ProductReviewsPage>(
    formQuery(path, ifSet({sort, limit, cursor})),
  )
  const page = unwrap(reply)
  return {...page, reviews: readReviews(page?.reviews)}
}

export async function getSellerReviews(
  sellerDid: string,
  {rating, limit, cursor}: PageQuery & {rating?: number} = {},
  client = getMirvakApiClient(),
): Promise<SellerReviewsPage> {
  const path = `${PATH}/seller/${idInPath(sellerDid)}`
  const reply = await client.getOpen<SellerReviewsPage>(
    formQuery(path, ifSet({rating, limit, cursor})),
  )
  const page = unwrap(reply)
  return {...page, reviews: readReviews(page?.reviews)}
}

export interface ReviewInput {
  productId: string
  rating: number
  text?: string
}

export async function createReview(input: ReviewInput, client = getMirvakApiClient()) {
  return unwrap(await client.post<ProductReview>(PATH, input))
}

/** The seller's answer, which stands under the review. */
export async function replyToReview(id: string, reply: string, client = getMirvakApiClient()) {
  return unwrap(await client.post<ProductReview>(`${place(id)}/reply`, {text: reply}))
}

/** It was helpful. */
export async function voteReview(id: string, client = getMirvakApiClient()) {
  return unwrap(await client.post<ProductReview>(`${place(id)}/vote`))
}

/** What the buyer could still review. */
export interface PendingReview {
  productId: string
  productTitle?: string
  productImage?: string
}

export async function getPendingReviews(client = getMirvakApiClient()) {
  return readRows<PendingReview>(unwrap(await client.get(`${PATH}/pending`)) ?? [], ['productId'])
}
