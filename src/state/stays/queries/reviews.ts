import type {ServiceReview} from '@/lib/bookings/api/services/reviews'
import {useServiceReviewsQuery} from '@/state/bookings/queries/services/reviews'

/** A guest's words, as a room shows them. */
interface StayVoice {
  id: string
  name: string
  avatar?: string
  rating: number
  text: string
  at: string
}

const voiceOf = (review: ServiceReview): StayVoice => ({
  id: review.id,
  name: review.reviewerDisplayName || review.reviewerHandle || '',
  avatar: review.reviewerAvatar ?? undefined,
  rating: review.rating,
  text: review.body?.trim() ?? '',
  at: review.createdAt,
})

/**
 * What guests said last. `count` has those, too, who left stars and no words. For a stay's page with its
 * reviews; the app's has none by now.
 */
export function useStayReviews(serviceId?: string) {
  const {data, isLoading, isError, refetch} = useServiceReviewsQuery(serviceId)
  const reviews = data?.reviews ?? []
  return {
    voices: reviews
      .filter(({isVisible}) => isVisible)
      .map(voiceOf)
      .filter(({text}) => text !== ''),
    count: reviews.length,
    isLoading: serviceId !== undefined && isLoading,
    isError,
    refetch,
  }
}
