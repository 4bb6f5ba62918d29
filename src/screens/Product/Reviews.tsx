import {atoms as a} from '@/components/theme'
import {Voices} from '@/components/trade/service/Voices'
import {ratingOf} from '@/lib/market/rating'
import {useProductReviewsFlat} from '@/state/queries/commerce/reviews'
import {ReviewCard} from './ReviewCard'

/** What those say who have bought it. */
export function Reviews({productId}: {productId: string}) {
  const query = useProductReviewsFlat(productId)
  const {reviews, distribution} = query
  return (
    <Voices
      query={query}
      reviews={reviews.length ? reviews : undefined}
      {...ratingOf(distribution)}
      gap={a.gap_lg}
    >
      {review => <ReviewCard key={review.id} review={review} />}
    </Voices>
  )
}
