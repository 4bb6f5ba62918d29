/*
 * Reads the reviews of a service and their summary, and sends new reviews, votes and replies. Each
 * mutation names the query keys that its change touches, worked out from the service ID in its own
 * input.
 */
import {
  createServiceReview,
  getServiceReviewSummary,
  getServiceReviews,
  replyToServiceReview,
  voteServiceReview,
} from '@/lib/api/mirvak/services/reviews'
import {STALE} from '@/state/queries'
import {useCommerceMutation, useCommerceQuery} from '@/state/queries/commerce/hooks'
import {QK, reviewKeys} from './keys'

const WHEN = {staleTime: STALE.MINUTES.ONE}

export const useServiceReviewsQuery = (serviceId = '', sort = 'recent') =>
  useCommerceQuery(reviewKeys.list(serviceId, sort), () => getServiceReviews(serviceId, {sort}), {
    ...WHEN,
    enabled: serviceId,
  })

export const useServiceReviewSummaryQuery = (serviceId = '') =>
  useCommerceQuery(reviewKeys.summary(serviceId), () => getServiceReviewSummary(serviceId), {
    ...WHEN,
    enabled: serviceId,
  })

/**
 * The sort is left out: React Query matches keys by prefix, so one key can cover the lists of a
 * service in whatever order.
 */
const listsOf = (serviceId: string) => ['service-reviews', 'list', serviceId]

/**
 * A new review also bears on the summary, the service's details and the bookings; a vote or a
 * reply touches the lists alone.
 */
export const useCreateServiceReviewMutation = () =>
  useCommerceMutation(
    (review: Parameters<typeof createServiceReview>[0]) => createServiceReview(review),
    ({serviceId}) => [
      listsOf(serviceId),
      reviewKeys.summary(serviceId),
      QK.services.detail(serviceId),
      ['bookings', 'list'],
    ],
  )

export const useVoteServiceReviewMutation = () =>
  useCommerceMutation(
    (vote: Parameters<typeof voteServiceReview>[0]) => voteServiceReview(vote),
    ({serviceId}) => [listsOf(serviceId)],
  )

export const useReplyServiceReviewMutation = () =>
  useCommerceMutation(
    (reply: Parameters<typeof replyToServiceReview>[0]) => replyToServiceReview(reply),
    ({serviceId}) => [listsOf(serviceId)],
  )
