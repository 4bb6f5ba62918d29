/*
 * Lists earlier payout requests and lets a pending one be cancelled. The tab reads the paged
 * history query and chooses between loading, error, empty and list; a row then owns the cancelling
 * of its own request, from the question to the mutation to the report of a failure.
 */
import {useLingui} from '@lingui/react/macro'
import {useOnce} from '@/base/useOnce'
import {Alert} from '@/components/Alert/Alert'
import {Button, ButtonText} from '@/components/Button/Button'
import {Gem_Stroke2_Corner0_Rounded as Gem} from '@/components/icons/Gem'
import {LoadError} from '@/components/List/LoadError'
import {Empty} from '@/components/notes/Empty'
import {Loading} from '@/components/studio-kit/Loading'
import {Row} from '@/components/studio-kit/Row'
import {Surface} from '@/components/studio-kit/Surface'
import {textOf} from '@/lib/errors/texts'
import type {PayoutRequest} from '@/lib/money/api/diamond-payouts'
import {useCancelPayoutMutation, usePayoutHistoryQuery} from '@/state/money/queries/wallet/diamonds'
import {askFirst} from '@/state/shell/ask-first'
import {useTellFailure} from '@/state/shell/tell-failure'
import {StatusBadge} from './StatusBadge'
import {useDiamondsText, useRequestLine, useUsd} from './words'

/** What was asked for before. A request that nobody has looked at can be taken back. */
export function HistoryTab() {
  const {t} = useLingui()
  // The rest object keeps the paging fields together until the list is known to exist.
  const {data, isError, isFetching, refetch, ...pages} = usePayoutHistoryQuery()
  if (!data) {
    // The error shows when nothing was loaded and no attempt is running, so a retry turns it back
    // into the loading rows. Once there is data, a later failure leaves the list in place.
    return isError && !isFetching ? (
      <LoadError
        variant="row"
        sentence={t`Your requests could not be loaded`}
        onRetry={() => void refetch()}
      />
    ) : (
      <Loading rows={3} subtitle />
    )
  }
  // This means loaded and empty, which is different from the missing data handled above.
  if (!data.payouts.length) {
    return <Empty icon={Gem} sentence={t`You have not asked for any money yet.`} />
  }
  const {hasNextPage, isFetchingNextPage, fetchNextPage} = pages
  return (
    <>
      <Surface>
        {data.payouts.map(request => (
          <RequestRow key={request.id} request={request} />
        ))}
      </Surface>
      {hasNextPage && (
        <Button
          label={t`Earlier ones`}
          color="secondary"
          size="large"
          disabled={isFetchingNextPage}
          onPress={() => void fetchNextPage()}
        >
          <ButtonText>{isFetchingNextPage ? t`Loading` : t`Earlier ones`}</ButtonText>
        </Button>
      )}
    </>
  )
}

/**
 * A component of its own because it uses hooks, which can't be called inside the map callback of
 * HistoryTab.
 */
function RequestRow({request}: {request: PayoutRequest}) {
  const {t} = useLingui()
  const {id, status, usdAmount, diamondsAmount, adminNotes} = request
  // Decides three things together: the hint in the subtitle, the accessibility hint and whether
  // the row can be pressed. With 'approved', for example, onPress is undefined and the row just
  // informs.
  const isPending = status === 'pending'
  const money = useUsd()(usdAmount)
  const diamonds = useDiamondsText()(diamondsAmount)
  const lineOf = useRequestLine()
  const {mutateAsync: cancel} = useCancelPayoutMutation()
  const {once} = useOnce()
  const {fail} = useTellFailure(words => Alert.alert(t`That did not work`, words))

  // Asks first, naming the money and the diamonds that come back, and sends the cancellation after
  // a yes. The error is caught here, so a failed attempt ends in an alert and not in a rejected
  // promise.
  const takeBack = async () => {
    const isSure = await askFirst({
      title: t`Cancel this request?`,
      message: t`You asked for ${money}. Cancel, and ${diamonds} come back to your wallet.`,
      no: t`Keep it`,
      yes: t`Cancel the request`,
      isDestructive: true,
    })
    if (!isSure) return
    try {
      await cancel(id)
    } catch (error) {
      // The sentence passed to textOf is the fallback beside whatever the error itself can tell.
      fail(error, textOf(error, t`The request could not be cancelled. Please try again.`))
    }
  }
  return (
    <Row
      testID={`payoutRequest-${id}`}
      title={money}
      subtitle={lineOf(request, isPending ? t`Tap to cancel` : undefined)}
      subtitleLines="all"
      trailing={<StatusBadge status={status} adminNotes={adminNotes} />}
      accessibilityHint={isPending ? t`Asks whether to cancel it` : ''}
      onPress={isPending ? () => once(takeBack) : undefined}
    />
  )
}
