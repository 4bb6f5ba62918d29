/*
 * Shows how far a seller's identity check has come and offers the next step. The status is read
 * again on a timer while a check is under way, and the table in the status module turns it into an
 * icon, a label and perhaps a next step. Where there is a next step, a button asks for an address
 * and opens it. Until the check is confirmed, the card money that waits for it is shown as well.
 */
import {useLingui as useTranslate} from '@lingui/react'
import {useLingui} from '@lingui/react/macro'
import {RefreshControl, View} from 'react-native'
import {useOnce} from '@/base/useOnce'
import {Button, ButtonText} from '@/components/Button/Button'
import * as Layout from '@/components/Layout'
import {LoadError} from '@/components/List/LoadError'
import {usePull} from '@/components/List/usePull'
import {useOpenPrivately} from '@/components/open-link/useOpenPrivately'
import {StudioScreen} from '@/components/studio/StudioScreen/StudioScreen'
import {Icon} from '@/components/studio-kit/Icon'
import {Loading} from '@/components/studio-kit/Loading'
import {Row} from '@/components/studio-kit/Row'
import {Status} from '@/components/studio-kit/Status'
import {Surface} from '@/components/studio-kit/Surface'
import * as Toast from '@/components/Toast'
import {atoms as a, useTheme} from '@/components/theme'
import {textOf} from '@/lib/errors/texts'
import {useCardMoney} from '@/state/money/queries/card-money'
import {useKycStatusQuery, useStartKycMutation} from '@/state/money/queries/payments'
import {useStoreCurrency} from '@/state/money/queries/seller'
import {useBottomBarOffset} from '@/state/shell/bar-metrics/offsets'
import {isUnderWay, standingOf} from './status'

const EVERY_MS = 15_000

/** Whether a seller has shown who they are, without which nothing is paid out. */
export function IdentityVerificationScreen() {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const paddingBottom = useBottomBarOffset(24)
  // Decided anew from the last answer: "pending" gives 15,000 ms, "verified" gives false and the
  // timer stops. Before the first answer there is no timer either.
  const {data, isError, isFetching, refetch} = useKycStatusQuery(last =>
    last && isUnderWay(last.status) ? EVERY_MS : false,
  )
  // The spinner follows the pull rather than isFetching, which also turns true for the timed
  // reads.
  const {refreshing, onRefresh} = usePull(refetch)
  // The last known status stays on screen when a timed read fails, because data is tested before
  // the error.
  return (
    <StudioScreen testID="identityVerificationScreen">
      <Layout.ViewHeader title={t`Confirm who you are`} />
      <Layout.Content
        contentContainerStyle={[a.px_lg, a.pt_sm, a.gap_xl, {paddingBottom}]}
        refreshControl={
          <RefreshControl
            refreshing={refreshing}
            onRefresh={onRefresh}
            tintColor={atoms.text.color}
            colors={[atoms.text.color]}
          />
        }
      >
        {data ? (
          <Standing status={data.status} />
        ) : isError && !isFetching ? (
          <LoadError
            variant="page"
            sentence={t`Your check could not be loaded`}
            onRetry={() => void refetch()}
          />
        ) : (
          <Surface>
            <Loading rows={2} subtitle />
          </Surface>
        )}
      </Layout.Content>
    </StudioScreen>
  )
}

function Standing({status}: {status: string}) {
  const {t} = useLingui()
  // The labels in the table are message descriptors, not text, so they are translated here, at
  // render.
  const {_} = useTranslate()
  const openPrivately = useOpenPrivately()
  const {mutateAsync: start} = useStartKycMutation()
  const {isBusy, once} = useOnce()
  const {tone, label, icon, next} = standingOf(status)

  // Starting and continuing take the same path: each asks for an address and opens it. Both steps
  // are awaited inside the try, so a failure of either one is told in the toast.
  const open = async () => {
    try {
      await openPrivately((await start()).url)
    } catch (error) {
      Toast.showError(error, textOf(error, t`The check could not be started. Please try again.`))
    }
  }
  const action = next === 'continue' ? t`Continue` : t`Start`
  // The order matters for the last case, which is reached only with no next step and no check
  // under way. "cancelled" asks for documents, "processing" says to wait, and "verified" is what
  // remains.
  const footnote = next
    ? t`Anybody who pays out money has to know who gets it. You need your identity card or passport, and a few minutes.`
    : isUnderWay(status)
      ? t`This takes a few minutes. You don’t have to wait here.`
      : t`We know who you are. There is nothing more to do.`
  // A check that hasn't started has no tone at all, so testing for anything but positive shows the
  // waiting money for it too.
  return (
    <>
      <Surface footnote={footnote}>
        <Row
          testID={`identity-${status}`}
          leading={<Icon icon={icon} size="lg" tone={tone} />}
          title={t`Your identity`}
          trailing={<Status label={_(label)} tone={tone} />}
        />
        {tone !== 'positive' && <Waiting />}
      </Surface>
      {next && (
        <View>
          <Button
            testID="startIdentityCheck"
            label={action}
            accessibilityHint={t`Opens the page where you show who you are`}
            color="primary"
            size="large"
            disabled={isBusy}
            onPress={() => once(open)}
          >
            <ButtonText>{isBusy ? t`One moment…` : action}</ButtonText>
          </Button>
        </View>
      )}
    </>
  )
}

/** The money that can't be paid out before, in what the shop sells in. */
function Waiting() {
  const {t} = useLingui()
  const {currency, fmt} = useStoreCurrency()
  const {lines} = useCardMoney()
  // Only the line in the store's own currency counts: with 40 owed in EUR and 15 in USD, a USD
  // store shows 15. No such line means 0.
  const owed = lines.find(line => line.currency === currency)?.owed ?? 0
  // Written as a negation so that NaN hides the row as well as zero and negative sums.
  if (!(owed > 0)) return null
  return (
    <Row
      testID="waitsForIdentity"
      title={t`Waiting for this`}
      titleLines={2}
      subtitle={t`Paid by your buyers by card`}
      subtitleLines={2}
      sum={fmt(owed)}
    />
  )
}
