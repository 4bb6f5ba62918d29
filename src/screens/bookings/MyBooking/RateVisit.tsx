import {useQueryClient} from '@tanstack/react-query'
import {View} from 'react-native'
import {OwnReview, type Verdict} from '@/components/shop/reviews/OwnReview'
import {atoms as a} from '@/components/theme'
import {reviewKeys} from '@/state/bookings/queries/services/keys'
import {
  useCreateServiceReviewMutation,
  useServiceReviewsQuery,
} from '@/state/bookings/queries/services/reviews'
import {refresh} from '@/state/trade/queries/hooks'

interface Props {
  serviceId: string
  bookingId: string
}

/** How a visit was. */
export function RateVisit({serviceId, bookingId}: Props) {
  const queryClient = useQueryClient()
  const {data, isPending} = useServiceReviewsQuery(serviceId)
  const {mutateAsync} = useCreateServiceReviewMutation()
  if (isPending) return null
  const said = data?.reviews.find(review => review.bookingId === bookingId)
  const send = async ({rating, words: body}: Verdict) => {
    try {
      await mutateAsync({serviceId, bookingId, rating, body})
    } catch (error) {
      // Its answer may be lost, and the review there.
      void refresh(queryClient, [reviewKeys.list(serviceId, 'recent')])
      throw error
    }
  }
  return (
    <View testID="rateVisit" style={a.px_lg}>
      <OwnReview
        about={bookingId}
        said={said && {rating: said.rating, words: said.body ?? undefined}}
        onSend={send}
      />
    </View>
  )
}
