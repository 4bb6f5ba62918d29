/*
 * Shows how far the seller has come in connecting an account with the card processor, and opens
 * the processor's page. The status query drives everything on the row: no status yet gives a
 * loading or an error row, and a loaded one is put into words by its two flags. The page is opened
 * through useOnce, which keeps track of whether an opening is under way.
 */
import {useLingui} from '@lingui/react/macro'
import {useOnce} from '@/base/useOnce'
import {CircleCheck_Stroke2_Corner0_Rounded as Done} from '@/components/icons/CircleCheck'
import {CreditCard_Stroke2_Corner0_Rounded as Card} from '@/components/icons/CreditCard'
import {LoadError} from '@/components/List/LoadError'
import {useOpenPrivately} from '@/components/open-link/useOpenPrivately'
import {SettingsGroup, SettingsRow} from '@/components/settings/settings-kit'
import {Loading} from '@/components/studio-kit/Loading'
import * as Toast from '@/components/Toast'
import {openProcessor} from '@/state/money/open-processor'
import {useStripeAccountStatusQuery} from '@/state/shop/queries/store'

/** For sellers whom the card processor pays itself, into an account that they connect. */
export function ByProcessor() {
  const {t} = useLingui()
  const openPrivately = useOpenPrivately()
  const {isBusy, once} = useOnce()
  const {data: account, isError, isFetching, refetch} = useStripeAccountStatusQuery()

  // Failures end here as a toast, so the promise given to once doesn't reject.
  const open = async () => {
    try {
      await openProcessor(openPrivately)
    } catch (error) {
      Toast.showError(error)
    }
  }
  // Covers three stages. Not connected asks to connect, whatever the other flag says; connected
  // with onboarding incomplete asks to finish; connected and complete offers to change the bank.
  const words = () => {
    if (!account?.connected) {
      const note = t`The card processor asks who you are and which bank the money goes to.`
      return {title: t`Connect your account`, subtitle: note}
    }
    return account.onboardingComplete
      ? {title: t`Your account is connected`, subtitle: t`Change your bank with the card processor`}
      : {
          title: t`Finish connecting your account`,
          subtitle: t`The card processor still needs something.`,
        }
  }
  // Fails visibly only with no status to show and no request running, so a retry brings back the
  // loading row.
  if (!account && isError && !isFetching) {
    return (
      <LoadError
        variant="row"
        sentence={t`Your account could not be loaded.`}
        onRetry={() => void refetch()}
      />
    )
  }
  // Needs both flags, in step with the last stage of words, so the check mark doesn't appear
  // beside "Finish connecting your account".
  const isDone = account?.connected && account.onboardingComplete
  return (
    <SettingsGroup title={t`Where your money goes`}>
      {account ? (
        <SettingsRow
          {...words()}
          icon={isDone ? Done : Card}
          subtitleWhole
          accessibilityHint={t`Opens the card processor’s page`}
          testID="connectAccount"
          onPress={() => !isBusy && once(open)}
        />
      ) : (
        <Loading rows={1} subtitle />
      )}
    </SettingsGroup>
  )
}
