import {useLingui} from '@lingui/react/macro'
import {ArrowRotateClockwise_Stroke2_Corner0_Rounded as Again} from '@/components/icons/ArrowRotateClockwise'
import {MagnifyingGlass_Stroke2_Corner0_Rounded as Glass} from '@/components/icons/MagnifyingGlass'
import {LoadError} from '@/components/List/LoadError'
import {Empty} from '@/components/notes/Empty'
import {Loading} from '@/components/studio-kit/Loading'
import {Surface} from '@/components/studio-kit/Surface'
import {plainText} from '@/lib/strings/plain'
import {useMySubscriptionsQuery} from '@/state/orders/queries/subscriptions'
import {SubscriptionCard} from './SubscriptionCard'

interface Props {
  /** Only those whose thing or seller has these words in its name. */
  searchQuery?: string
  /** The search has found something beside it. */
  hasOthers?: boolean
}

/** What comes to the buyer again and again. */
export function SubscriptionsPane({searchQuery = '', hasOthers = false}: Props) {
  const {t} = useLingui()
  const {data, isError, isFetching, refetch} = useMySubscriptionsQuery()
  if (!data) {
    if (isError && !isFetching) {
      return (
        <LoadError
          variant="row"
          sentence={t`Your subscriptions could not be loaded.`}
          onRetry={() => void refetch()}
        />
      )
    }
    return (
      <Surface>
        <Loading rows={3} subtitle />
      </Surface>
    )
  }
  const words = plainText(searchQuery)
  const found = data.filter(({productTitle = '', sellerName = ''}) =>
    [productTitle, sellerName].some(name => plainText(name).includes(words)),
  )
  if (!found.length) {
    if (words && hasOthers) return null
    return words ? (
      <Empty icon={Glass} sentence={t`No subscription matches.`} page />
    ) : (
      <Empty icon={Again} sentence={t`No shop sends you anything regularly yet.`} page />
    )
  }
  return found.map(subscription => (
    <SubscriptionCard key={subscription.id} subscription={subscription} />
  ))
}
