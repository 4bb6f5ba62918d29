import {Voices} from '@/components/bookings/service/Voices'
import {ProductReviewCard} from '@/components/shop/reviews/ProductReviewCard'
import {atoms as a} from '@/components/theme'
import {ratingOf} from '@/lib/shop/market/rating'
import {useProductReviewsFlat} from '@/state/shop/queries/reviews'

/** What those say who have bought it. */
export function Reviews({productId}: {productId: string}) {
  const query = useProductReviewsFlat(productId)
  const {reviews, distribution} = query
  return (
    <Voices
      query={query}
      reviews={reviews.length ? reviews : undefined}
      {...ratingOf(distribution)}
      gap={a.gap_xl}
    >
      {review => <ProductReviewCard key={review.id} review={review} />}
    </Voices>
  )
}
