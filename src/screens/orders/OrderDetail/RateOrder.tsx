import {useState} from 'react'
import {View} from 'react-native'
import {OwnReview, type Verdict} from '@/components/shop/reviews/OwnReview'
import {getPendingReviews} from '@/lib/shop/api/reviews'
import {useCreateReviewMutation, usePendingReviewsQuery} from '@/state/shop/queries/reviews'
import {COMMERCE_QUERY_KEYS as KEYS} from '@/state/trade/queries/keys'
import {useSureChange} from '@/state/trade/queries/sure'

/** How the thing is that was bought, for as long as its buyer has not said so. */
export function RateOrder({productId}: {productId: string}) {
  const {data: waiting} = usePendingReviewsQuery()
  const {mutateAsync} = useCreateReviewMutation()
  const changeSurely = useSureChange([KEYS.pendingReviews, [KEYS.productReviews, productId]])
  const [said, setSaid] = useState<Verdict>()
  const isWaiting = (all = waiting) => !!all?.some(one => one.productId === productId)
  if (!said && !isWaiting()) return null
  const send = async (verdict: Verdict) => {
    await changeSurely(
      () => mutateAsync({productId, rating: verdict.rating, text: verdict.words}),
      async () => !isWaiting(await getPendingReviews()),
    )
    setSaid(verdict)
  }
  return (
    <View testID="rateOrder">
      <OwnReview about={productId} said={said} onSend={send} />
    </View>
  )
}
