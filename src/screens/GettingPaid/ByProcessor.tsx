/*
 * Shows one row with the state of the seller's account and opens the processor's page when it is
 * pressed. The status query chooses between that row, an error line with a retry and a
 * placeholder, and words turns the status into label and note. The address of the page is fetched
 * on each press and not kept.
 */
import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {useOnce} from '@/components/controls/useOnce'
import {CircleCheck_Stroke2_Corner0_Rounded as Done} from '@/components/icons/CircleCheck'
import {CreditCard_Stroke2_Corner0_Rounded as Card} from '@/components/icons/CreditCard'
import {LoadError} from '@/components/List/LoadError'
import {SHEET, SheetGroup, SheetRow, SheetSectionTitle} from '@/components/MirvakSheet'
import {useOpenPrivately} from '@/components/open-link/useOpenLink'
import {Loading} from '@/components/studio-kit/Loading'
import * as Toast from '@/components/Toast'
import {getStripeOnboardingUrl} from '@/lib/api/mirvak/commerce/store'
import {useStripeAccountStatusQuery} from '@/state/queries/commerce/store'

/** For sellers whom the card processor pays itself, into an account that they connect. */
export function ByProcessor() {
  const {t} = useLingui()
  const openPrivately = useOpenPrivately()
  const {isBusy, once} = useOnce()
  // An account already held wins over an error, so a failed refresh leaves the row in place.
  // During a retry isFetching brings back the placeholder instead of the error line.
  const {data: account, isError, isFetching, refetch} = useStripeAccountStatusQuery()

  // Catches a failure of the request as well as of the opening, so that either one ends in a toast
  // and the promise given to once does not reject.
  const open = async () => {
    try {
      await openPrivately((await getStripeOnboardingUrl()).url)
    } catch (error) {
      Toast.showError(error)
    }
  }
  // The connection is tested first, so onboardingComplete counts only for a connected account.
  // Connected but not complete gives "Finish connecting your account".
  const words = () => {
    if (!account?.connected) {
      const note = t`The card processor asks who you are and which bank the money goes to.`
      return {label: t`Connect your account`, note}
    }
    return account.onboardingComplete
      ? {label: t`Your account is connected`, note: t`Change your bank with the card processor`}
      : {
          label: t`Finish connecting your account`,
          note: t`The card processor still needs something.`,
        }
  }
  // Needs both flags: a half-finished account keeps the card icon. The row stays pressable when
  // done, since the bank is changed on the same page.
  const isDone = account?.connected && account.onboardingComplete
  return (
    <>
      <SheetSectionTitle title={t`Where your money goes`} />
      {account ? (
        <SheetGroup>
          <SheetRow
            {...words()}
            icon={isDone ? Done : Card}
            hint={t`Opens the card processor’s page`}
            disabled={isBusy}
            testID="connectAccount"
            onPress={() => once(open)}
          />
        </SheetGroup>
      ) : isError && !isFetching ? (
        <LoadError
          variant="row"
          sentence={t`Your account could not be loaded.`}
          onRetry={() => void refetch()}
        />
      ) : (
        <View style={{paddingHorizontal: SHEET.SIDE}}>
          <Loading rows={1} subtitle />
        </View>
      )}
    </>
  )
}
