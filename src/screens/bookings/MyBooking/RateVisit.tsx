import {useQueryClient} from '@tanstack/react-query'
import {View} from 'react-native'
import {OwnReview, type Verdict} from '@/components/shop/reviews/OwnReview'
import {atoms as a} from '@/components/theme'
import {reviewKeys} from '@/state/bookings/queries/services/keys'
import {
  useCreateServiceReviewMutation,
  useServiceReviewPages,
} from '@/state/bookings/queries/services/reviews'
import {withMore} from '@/state/queries/with-more'
import {refresh} from '@/state/trade/queries/hooks'
import {rowsOf, useToLastPage} from '@/state/trade/queries/pages'

interface Props {
  serviceId: string
  bookingId: string
}

/** How a visit was. */
export function RateVisit({serviceId, bookingId}: Props) {
  const queryClient = useQueryClient()
  const query = useServiceReviewPages(serviceId)
  const said = rowsOf(query.data, ({reviews}) => reviews).find(one => one.bookingId === bookingId)
  const isMore = query.hasNextPage && !said
  useToLastPage(withMore(query, {hasNextPage: isMore}))
  const {mutateAsync} = useCreateServiceReviewMutation()
  // Whoever has said it already is not asked again.
  if (!said && (isMore || !query.isSuccess)) return null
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
