/*
 * Fetches the reviews of a service and their summary, and sends new reviews, votes and replies.
 * Reading uses `getOpen` and makes do with an empty answer, giving an empty page or zeros. The
 * three calls that write use `post` and each return the review as the server answers it, read by
 * `reviewToCamel`. The page and the summary share `distributionOf`, so their counts of stars have
 * the same form.
 */
import {flag, orNone} from '@/atproto/lexicon/read'
import {isRecord, textOrNull} from '@/base/values'
import {getMirvakApiClient, unwrap} from '@/lib/api/mirvak/client'
import {formQuery, idInPath, ifSet} from '@/lib/api/mirvak/request'
import {numberOf, readWire, textsOf, type Wire} from '@/lib/api/mirvak/wire'
import {COMMERCE} from '@/lib/trade/api/request'

/**
 * The base of all paths here: the summary, a vote and a reply are put behind it.
 */
const place = (serviceId: string) => `${COMMERCE}/services/${idInPath(serviceId)}/reviews`

export interface ServiceReview {
  id: string
  serviceId: string
  bookingId: string
  reviewerDid: string
  sellerDid: string
  /**
   * 0 where no number could be read, which lies outside the 1 to 5 of `Stars`.
   */
  rating: number
  title: string | null
  body: string | null
  images: string[]
  isVerifiedPurchase: boolean
  isVisible: boolean
  helpfulCount: number
  sellerReply: string | null
  sellerRepliedAt: string | null
  createdAt: string
  updatedAt: string
  reviewerHandle: string | null
  reviewerDisplayName: string | null
  reviewerAvatar: string | null
}

type Stars = 1 | 2 | 3 | 4 | 5
type Distribution = Record<Stars, number>

export interface ServiceReviewSummary {
  averageRating: number
  totalReviews: number
  distribution: Distribution
}

/**
 * The casts on ids and dates check nothing: those values pass through as they came. Counts and
 * optional texts are read with a fallback instead. The two flags lean in opposite directions when
 * missing: a review is visible unless the answer says false, but verified only if it says so.
 */
export function reviewToCamel(wire: Wire): ServiceReview {
  return {
    id: wire.id as string,
    serviceId: wire.service_id as string,
    bookingId: wire.booking_id as string,
    reviewerDid: wire.reviewer_did as string,
    sellerDid: wire.seller_did as string,
    rating: numberOf(wire.rating) ?? 0,
    title: textOrNull(wire.title),
    body: textOrNull(wire.body),
    images: textsOf(wire.images),
    isVerifiedPurchase: Boolean(wire.is_verified_purchase),
    isVisible: wire.is_visible !== false,
    helpfulCount: numberOf(wire.helpful_count) ?? 0,
    sellerReply: textOrNull(wire.seller_reply),
    sellerRepliedAt: textOrNull(wire.seller_replied_at),
    createdAt: wire.created_at as string,
    updatedAt: wire.updated_at as string,
    reviewerHandle: textOrNull(wire.reviewer_handle),
    reviewerDisplayName: textOrNull(wire.reviewer_display_name),
    reviewerAvatar: textOrNull(wire.reviewer_avatar),
  }
}

/**
 * Gives all five keys whatever comes in, so a reader can index them without a check. {"5": 3, "4":
 * 1} becomes 3 and 1 for five and four stars and 0 for the others; a value that is no record gives
 * five zeros.
 */
function distributionOf(value: unknown): Distribution {
  const counts = isRecord(value) ? value : {}
  // The number works as a key because JavaScript turns it into text: `counts[5]` finds "5".
  const of = (stars: Stars) => numberOf(counts[stars]) ?? 0
  return {5: of(5), 4: of(4), 3: of(3), 2: of(2), 1: of(1)}
}

export async function getServiceReviews(
  serviceId: string,
  {sort, limit, cursor}: {sort?: string; limit?: number; cursor?: string} = {},
  client = getMirvakApiClient(),
) {
  const path = formQuery(place(serviceId), ifSet({sort, limit, cursor}))
  // `orNone` and the empty object let an answer without data through, so the fields below can be
  // read without further checks.
  const data = unwrap(await client.getOpen(path), orNone(readWire)) ?? {}
  return {
    reviews: Array.isArray(data.reviews) ? data.reviews.filter(isRecord).map(reviewToCamel) : [],
    cursor: textOrNull(data.cursor) ?? undefined,
    // Where it isn't said, the cursor tells.
    hasMore: flag(data.hasMore),
    distribution: distributionOf(data.distribution),
  }
}

export async function getServiceReviewSummary(
  serviceId: string,
  client = getMirvakApiClient(),
): Promise<ServiceReviewSummary> {
  // With no data, the average and the total are both 0; `totalReviews` tells whether that average
  // means anything.
  const data = unwrap(await client.getOpen(`${place(serviceId)}/summary`), orNone(readWire)) ?? {}
  return {
    averageRating: numberOf(data.averageRating) ?? 0,
    totalReviews: numberOf(data.totalReviews) ?? 0,
    distribution: distributionOf(data.distribution),
  }
}

interface ServiceReviewInput {
  serviceId: string
  bookingId: string
  rating: number
  title?: string
  body?: string
}

export async function createServiceReview(
  {serviceId, bookingId, rating, title, body}: ServiceReviewInput,
  client = getMirvakApiClient(),
): Promise<ServiceReview> {
  // The service is named by the path, so only the booking goes into the body, under its snake_case
  // name.
  const review = {booking_id: bookingId, rating, title, body}
  return reviewToCamel(unwrap(await client.post(place(serviceId), review), readWire))
}

interface Named {
  serviceId: string
  reviewId: string
}

/** Says that a review helped. */
export async function voteServiceReview(
  {serviceId, reviewId}: Named,
  client = getMirvakApiClient(),
): Promise<ServiceReview> {
  // A vote needs no content, hence the empty body. The review that comes back carries its
  // `helpfulCount`, so nothing has to be counted up here.
  const path = `${place(serviceId)}/${idInPath(reviewId)}/vote`
  return reviewToCamel(unwrap(await client.post(path, {}), readWire))
}

export async function replyToServiceReview(
  {serviceId, reviewId, reply}: Named & {reply: string},
  client = getMirvakApiClient(),
): Promise<ServiceReview> {
  // The reply is sent as it is, with no check for an empty text.
  const path = `${place(serviceId)}/${idInPath(reviewId)}/reply`
  return reviewToCamel(unwrap(await client.post(path, {reply}), readWire))
}
