import {useLingui} from '@lingui/react/macro'
import {useNavigation} from '@react-navigation/native'
import {Row} from '@/components/studio-kit/Row'
import {isPlatformManualProfile} from '@/lib/money/card-settlement'
import {useSentTo} from '@/lib/money/payout-countries/words'
import {usePayoutMethodQuery} from '@/state/money/queries/payouts'
import {useOwnStoreQuery} from '@/state/money/queries/seller'

/** Nobody can send money to a seller who never said where. */
export function useIsPaidNowhere(enabled = true): boolean {
  const {data: store} = useOwnStoreQuery(enabled)
  const isByHand = enabled && !!store && isPlatformManualProfile(store)
  const {data: details} = usePayoutMethodQuery(isByHand)
  return !useSentTo(details) && isByHand && !!details
}

/** Leads whoever is paid nowhere to where they say it. */
export function PayoutWaits() {
  const {t} = useLingui()
  const navigation = useNavigation()
  return (
    <Row
      testID="payoutWaits"
      title={t`Say where to send the money`}
      titleLines={2}
      subtitle={t`Until then nothing can be paid out`}
      subtitleLines="all"
      chevron
      onPress={() => navigation.navigate('PayoutDetails')}
    />
  )
}
