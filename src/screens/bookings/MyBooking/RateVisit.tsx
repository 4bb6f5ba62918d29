import {View} from 'react-native'
import {OwnReview, type Verdict} from '@/components/shop/reviews/OwnReview'
import {atoms as a} from '@/components/theme'
import {
  useServiceReviewPages,
  useSureCreateServiceReviewMutation,
} from '@/state/bookings/queries/services/reviews'
import {withMore} from '@/state/queries/with-more'
import {rowsOf, useToLastPage} from '@/state/trade/queries/pages'

interface Props {
  serviceId: string
  bookingId: string
}

/** How a visit was. */
export function RateVisit({serviceId, bookingId}: Props) {
  const query = useServiceReviewPages(serviceId)
  const said = rowsOf(query.data, ({reviews}) => reviews).find(one => one.bookingId === bookingId)
  const isMore = query.hasNextPage && !said
  useToLastPage(withMore(query, {hasNextPage: isMore}))
  const {mutateAsync} = useSureCreateServiceReviewMutation()
  // Whoever has said it already is not asked again.
  if (!said && (isMore || !query.data)) return null
  const send = ({rating, words: body}: Verdict) => mutateAsync({serviceId, bookingId, rating, body})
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
