import {useLingui} from '@lingui/react/macro'
import {StarRow} from '@/components/bookings/service/StarRow'
import {ReviewCard} from '@/components/trade/ReviewCard'
import {formatReviewDate} from '@/lib/shop/review-date'
import type {ProductReview} from '@/lib/trade/api/types'

/** What one buyer says of a product. */
export function ProductReviewCard({review}: {review: ProductReview}) {
  const {t} = useLingui()
  return (
    <ReviewCard
      name={review.buyerDisplayName}
      avatar={review.buyerAvatar}
      stars={<StarRow rating={review.rating} />}
      when={formatReviewDate(review.createdAt, message => t(message))}
      text={review.text}
      images={review.images}
      answer={review.reply}
    />
  )
}
