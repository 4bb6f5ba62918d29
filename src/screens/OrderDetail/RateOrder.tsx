/*
 * Asks the buyer to rate a product while the server lists it as awaiting a review, and then shows
 * what they said. The pending list decides whether to appear, and local state takes over after
 * sending.
 */
import {useState} from 'react'
import {View} from 'react-native'
import {OwnReview, type Verdict} from '@/components/trade/reviews/OwnReview'
import {getPendingReviews} from '@/lib/api/mirvak/commerce/reviews'
import {COMMERCE_QUERY_KEYS as KEYS} from '@/state/queries/commerce/keys'
import {useCreateReviewMutation, usePendingReviewsQuery} from '@/state/queries/commerce/reviews'
import {useSureChange} from '@/state/queries/commerce/sure'

/** How the thing is that was bought, for as long as its buyer has not said so. */
export function RateOrder({productId}: {productId: string}) {
  const {data: waiting} = usePendingReviewsQuery()
  const {mutateAsync} = useCreateReviewMutation()
  const changeSurely = useSureChange([KEYS.pendingReviews, [KEYS.productReviews, productId]])
  const [said, setSaid] = useState<Verdict>()
  // Called bare, it looks in the cached list; given a fresh list, it looks there. While the list
  // loads the answer is false.
  const isWaiting = (all = waiting) => !!all?.some(one => one.productId === productId)
  if (!said && !isWaiting()) return null
  const send = async (verdict: Verdict) => {
    await changeSurely(
      () => mutateAsync({productId, rating: verdict.rating, text: verdict.words}),
      async () => !isWaiting(await getPendingReviews()),
    )
    // Set only after success. It keeps the review visible once the product leaves the pending
    // list.
    setSaid(verdict)
  }
  return (
    <View testID="rateOrder">
      <OwnReview about={productId} said={said} onSend={send} />
    </View>
  )
}
