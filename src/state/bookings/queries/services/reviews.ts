import {useInfiniteQuery} from '@tanstack/react-query'
import {
  createServiceReview,
  getServiceReviewSummary,
  getServiceReviews,
  replyToServiceReview,
  voteServiceReview,
} from '@/lib/bookings/api/services/reviews'
import {STALE} from '@/state/queries'
import {useCommerceMutation, useCommerceQuery} from '@/state/trade/queries/hooks'
import {nextPage} from '@/state/trade/queries/pages'
import {useSureMutation} from '@/state/trade/queries/sure'
import {QK, reviewKeys} from './keys'

const WHEN = {staleTime: STALE.MINUTES.ONE}

export const useServiceReviewsQuery = (serviceId = '', sort = 'recent') =>
  useCommerceQuery(reviewKeys.list(serviceId, sort), () => getServiceReviews(serviceId, {sort}), {
    ...WHEN,
    enabled: serviceId,
  })

/** All of them, a page at a time: as many as are shown are fetched. */
export const useServiceReviewPages = (serviceId = '', sort = 'recent') =>
  useInfiniteQuery({
    queryKey: [...reviewKeys.list(serviceId, sort), 'pages'],
    queryFn: ({pageParam}: {pageParam: string | undefined}) =>
      getServiceReviews(serviceId, {sort, cursor: pageParam}),
    initialPageParam: undefined as string | undefined,
    getNextPageParam: nextPage,
    enabled: serviceId !== '',
    ...WHEN,
  })

export const useServiceReviewSummaryQuery = (serviceId = '') =>
  useCommerceQuery(reviewKeys.summary(serviceId), () => getServiceReviewSummary(serviceId), {
    ...WHEN,
    enabled: serviceId,
  })

const SERVICE_REVIEWS = 'service-reviews'
const listsOf = (serviceId: string) => [SERVICE_REVIEWS, 'list', serviceId]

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

/** For whoever tells how a visit was. */
export const useSureCreateServiceReviewMutation = () =>
  useSureMutation(
    useCreateServiceReviewMutation(),
    async ({serviceId, bookingId, rating, body = ''}) => {
      const {reviews} = await getServiceReviews(serviceId, {sort: 'recent'})
      const there = reviews.find(one => one.bookingId === bookingId)
      return there?.rating === rating && (there.body ?? '') === body
    },
    [SERVICE_REVIEWS],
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
