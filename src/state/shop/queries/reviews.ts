import {useState} from 'react'
import {backendNow} from '@/lib/api/mirvak/clock'
import {
  createReview,
  getPendingReviews,
  getProductReviews,
  getSellerReviews,
  type ReviewInput,
  replyToReview,
  voteReview,
} from '@/lib/shop/api/reviews'
import {CLOCKS_MS} from '@/state/kept-intents'
import {withMore} from '@/state/queries/with-more'
import {useCommerceMutation, useCommerceQuery} from '@/state/trade/queries/hooks'
import {COMMERCE_QUERY_KEYS as KEYS} from '@/state/trade/queries/keys'
import {rowsOf, useCommercePages} from '@/state/trade/queries/pages'
import {useSureMutation} from '@/state/trade/queries/sure'
import {PRODUCT} from './products'

export const useProductReviewsQuery = (productId: string, sort?: string) =>
  useCommercePages(
    [KEYS.productReviews, productId, sort],
    cursor => getProductReviews(productId, {sort, cursor, limit: 20}),
    {enabled: productId},
  )

export function useProductReviewsFlat(productId: string, sort?: string) {
  const query = useProductReviewsQuery(productId, sort)
  const distribution = query.data?.pages[0]?.distribution
  return withMore(query, {reviews: rowsOf(query.data, ({reviews}) => reviews), distribution})
}

export const useSellerReviewsQuery = (sellerDid: string, rating?: number) =>
  useCommercePages(
    [KEYS.sellerReviews, sellerDid, rating],
    cursor => getSellerReviews(sellerDid, {rating, cursor, limit: 20}),
    {enabled: sellerDid},
  )

export function useSellerReviewsFlat(sellerDid: string, rating?: number) {
  const query = useSellerReviewsQuery(sellerDid, rating)
  const summary = query.data?.pages[0]?.summary
  return withMore(query, {reviews: rowsOf(query.data, ({reviews}) => reviews), summary})
}

export const usePendingReviewsQuery = () =>
  useCommerceQuery([KEYS.pendingReviews], getPendingReviews, {staleTime: 60_000, isOwn: true})

export const useCreateReviewMutation = () =>
  useCommerceMutation(
    (review: ReviewInput) => createReview(review),
    ({productId}) => [
      [KEYS.productReviews, productId],
      KEYS.pendingReviews,
      KEYS.sellerReviews,
      KEYS.storeProfile,
      [PRODUCT, productId],
    ],
  )

export function useSureCreateReviewMutation() {
  const [openedAt] = useState(backendNow)
  return useSureMutation(
    useCreateReviewMutation(),
    async ({productId, rating, text = ''}) => {
      const waiting = await getPendingReviews()
      if (waiting.some(one => one.productId === productId)) return false
      // Of two tries the first one stands: what was corrected is not there.
      const {reviews} = await getProductReviews(productId, {sort: 'newest', limit: 20})
      return reviews.some(
        one =>
          one.rating === rating &&
          (one.text ?? '') === text &&
          // Nothing tells whose it is, and many give five stars without a word.
          Date.parse(one.createdAt) > openedAt - CLOCKS_MS,
      )
    },
    [KEYS.pendingReviews, KEYS.productReviews],
  )
}

export const useReplyToReviewMutation = () =>
  useCommerceMutation(
    ({reviewId, text}: {reviewId: string; text: string}) => replyToReview(reviewId, text),
    [KEYS.sellerReviews, KEYS.productReviews],
  )

/** Takes the review's id. For readers who judge a review; the app has no button for it. */
export const useVoteReviewMutation = () =>
  useCommerceMutation((reviewId: string) => voteReview(reviewId), [KEYS.productReviews])
