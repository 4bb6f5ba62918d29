import {useState} from 'react'
import {View} from 'react-native'
import {OwnReview, type Verdict} from '@/components/shop/reviews/OwnReview'
import {usePendingReviewsQuery, useSureCreateReviewMutation} from '@/state/shop/queries/reviews'

/** How the thing is that was bought, for as long as its buyer has not said so. */
export function RateOrder({productId}: {productId: string}) {
  const {data: waiting} = usePendingReviewsQuery()
  const {mutateAsync} = useSureCreateReviewMutation()
  const [said, setSaid] = useState<Verdict>()
  const isWaiting = waiting?.some(one => one.productId === productId)
  if (!said && !isWaiting) return null
  const send = async (verdict: Verdict) => {
    await mutateAsync({productId, rating: verdict.rating, text: verdict.words})
    setSaid(verdict)
  }
  return (
    <View testID="rateOrder">
      <OwnReview about={productId} said={said} onSend={send} />
    </View>
  )
}
