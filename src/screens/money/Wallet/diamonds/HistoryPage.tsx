import {useLingui} from '@lingui/react/macro'
import {Clock_Stroke2_Corner0_Rounded as Clock} from '@/components/icons/Clock'
import {DollarSign_Stroke2_Corner0_Rounded as Dollar} from '@/components/icons/DollarSign'
import {SheetGroup, SheetHead, SheetNoteText, SheetRow, SheetScroll} from '@/components/MirvakSheet'
import type {PayoutRequest} from '@/lib/money/api/diamond-payouts'
import {useRequestLine, useStatusWords, useUsd} from '@/screens/money/Wallet/diamonds/kit/words'
import {usePayoutHistoryQuery} from '@/state/money/queries/wallet/diamonds'
import {Awaited} from './Awaited'

type OnCancel = (request: PayoutRequest) => void

/** What was asked for before, the latest first. A request that nobody has looked at can be taken back. */
export function HistoryPage({onCancel}: {onCancel: OnCancel}) {
  const {t} = useLingui()
  const history = usePayoutHistoryQuery()
  const {data, hasNextPage, isFetchingNextPage, isFetchNextPageError, fetchNextPage} = history
  return (
    <SheetScroll>
      <SheetHead title={t`Earlier requests`} />
      <Awaited
        queries={[history]}
        failure={t`Your requests could not be loaded`}
        testID="walletDiamondsHistoryRetry"
      >
        {data?.payouts.length === 0 && (
          <SheetNoteText>{t`You have not asked for any money yet.`}</SheetNoteText>
        )}
        <SheetGroup>
          {data?.payouts.map(request => (
            <RequestRow key={request.id} request={request} onCancel={onCancel} />
          ))}
          {hasNextPage && (
            <SheetRow
              label={isFetchingNextPage ? t`Loading` : t`Earlier ones`}
              note={
                isFetchNextPageError && !isFetchingNextPage
                  ? t`They could not be loaded. Tap to try again.`
                  : undefined
              }
              chevron={false}
              disabled={isFetchingNextPage}
              testID="walletDiamondsEarlier"
              onPress={() => void fetchNextPage()}
            />
          )}
        </SheetGroup>
      </Awaited>
    </SheetScroll>
  )
}

function RequestRow({request, onCancel}: {request: PayoutRequest; onCancel: OnCancel}) {
  const {t} = useLingui()
  const {id, status, usdAmount, adminNotes} = request
  const isPending = status === 'pending'
  const money = useUsd()(usdAmount)
  const lineOf = useRequestLine()
  return (
    <SheetRow
      icon={status === 'completed' ? Dollar : Clock}
      label={money}
      value={useStatusWords(status, adminNotes)}
      note={lineOf(request, isPending ? t`Tap to cancel` : undefined)}
      hint={isPending ? t`Opens the way to cancel it` : t`It can no longer be cancelled`}
      testID={`walletDiamondsRequest-${id}`}
      onPress={isPending ? () => onCancel(request) : undefined}
    />
  )
}
