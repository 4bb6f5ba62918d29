/*
 * Shows a seller where payouts are sent and a switch for taking cards. The payout details come
 * from their own query and pass through useSentTo, which puts them into words; the switch starts
 * from the store and writes back through the profile mutation. The two are independent, so the
 * switch is usable while the details are still loading.
 */
import {useLingui} from '@lingui/react/macro'
import {useNavigation} from '@react-navigation/native'
import {CreditCard_Stroke2_Corner0_Rounded as Card} from '@/components/icons/CreditCard'
import {Wallet_Stroke2_Corner0_Rounded as Wallet} from '@/components/icons/Wallet'
import {LoadError} from '@/components/List/LoadError'
import {SettingsGroup, SettingsRow, SettingsToggleRow} from '@/components/settings/settings-kit'
import {useWanted} from '@/components/settings/settings-kit/useWanted'
import {Loading} from '@/components/studio-kit/Loading'
import {useSentTo} from '@/lib/money/payout-countries/words'
import type {StoreProfile} from '@/lib/trade/api/types'
import {usePayoutMethodQuery} from '@/state/money/queries/payouts'
import {useUpdateStoreProfileMutation} from '@/state/shop/queries/store'

/** For sellers whom the platform pays: where to, and whether buyers may pay by card at all. */
export function ByHand({store}: {store: StoreProfile}) {
  const {t} = useLingui()
  const navigation = useNavigation()
  const {data: details, isError, isFetching, refetch} = usePayoutMethodQuery()
  const sentTo = useSentTo(details)
  const {mutateAsync: update} = useUpdateStoreProfileMutation()
  // A store where the field is missing counts as not taking cards. The second argument does the
  // saving, and it sends this one field alone, so the rest of the profile is not written.
  const [takesCards, setTakesCards] = useWanted(store.cardPayEnabled === true, cardPayEnabled =>
    update({cardPayEnabled}),
  )
  // Details from an earlier load stay on screen when a refetch fails. During a retry isFetching is
  // true, so the loading row takes the place of the error.
  if (!details && isError && !isFetching) {
    return (
      <LoadError
        variant="row"
        sentence={t`Your payout details could not be loaded.`}
        onRetry={() => void refetch()}
      />
    )
  }
  // Loaded details without a destination make sentTo empty: the row then asks for one and says
  // that nothing can be paid out until then.
  return (
    <SettingsGroup title={t`Where your money goes`}>
      {details ? (
        <SettingsRow
          icon={Wallet}
          title={sentTo ? t`Payout details` : t`Say where to send it`}
          subtitle={sentTo ?? t`Until then nothing can be paid out`}
          subtitleWhole
          accessibilityHint={t`Opens your payout details`}
          testID="toPayoutDetails"
          onPress={() => navigation.navigate('PayoutDetails')}
        />
      ) : (
        <Loading rows={1} subtitle />
      )}
      <SettingsToggleRow
        icon={Card}
        title={t`Take cards`}
        subtitle={t`Buyers can pay you by card. We collect the money and send it on.`}
        value={takesCards}
        onChange={wanted => void setTakesCards(wanted)}
        testID="takeCards"
      />
    </SettingsGroup>
  )
}
