import {useLingui} from '@lingui/react/macro'
import {useNavigation} from '@react-navigation/native'
import {Row} from '@/components/studio-kit/Row'
import {type CardMoney, payDayText} from '@/lib/money/card-money'
import {isPlatformManualProfile} from '@/lib/money/card-settlement'
import {useSentTo} from '@/lib/money/payout-countries/words'
import {usePayoutMethodQuery} from '@/state/money/queries/payouts'
import {useOwnStoreQuery} from '@/state/money/queries/seller'

/** When a balance is paid out, or what that waits for: nobody can send money to a seller who never said where. */
export function NextPayment({line: {available, nextPaymentOn}}: {line: CardMoney}) {
  const {t, i18n} = useLingui()
  const navigation = useNavigation()
  const {data: store} = useOwnStoreQuery()
  const isByHand = !!store && isPlatformManualProfile(store)
  const {data: details} = usePayoutMethodQuery(isByHand)
  const isNowhere = !useSentTo(details) && isByHand && !!details
  if (isNowhere && available > 0) {
    return (
      <Row
        testID="payoutWaits"
        title={t`Say where to send it`}
        titleLines={2}
        subtitle={t`Until then nothing can be paid out`}
        subtitleLines="all"
        chevron
        onPress={() => navigation.navigate('PayoutDetails')}
      />
    )
  }
  if (!nextPaymentOn) return null
  return (
    <Row title={t`Next payment`} titleLines={2} value={payDayText(nextPaymentOn, i18n.locale)} />
  )
}
