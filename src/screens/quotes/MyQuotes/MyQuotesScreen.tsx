import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {View} from 'react-native'
import {useOnce} from '@/base/useOnce'
import {useDialogControl} from '@/components/Dialog'
import {OpenQuote_Stroke2_Corner0_Rounded as Quote} from '@/components/icons/OpenQuote'
import {useNamed} from '@/components/kit/named'
import {useReading} from '@/components/kit/reading'
import * as Layout from '@/components/Layout'
import {List} from '@/components/List/List'
import {LoadError} from '@/components/List/LoadError'
import {usePull} from '@/components/List/usePull'
import {MoneyHead, useMoneyHeadHeight} from '@/components/money/money-shell/MoneyShell'
import {OpenAsOther} from '@/components/notifications/OpenAsOther'
import {Loading} from '@/components/studio-kit/Loading'
import {Surface} from '@/components/studio-kit/Surface'
import * as Toast from '@/components/Toast'
import {atoms as a, useTheme} from '@/components/theme'
import {money} from '@/components/trade/money'
import {NothingYet} from '@/components/trade/NothingYet'
import type {QuoteRequest} from '@/lib/quotes/api/quotes'
import {buyerQuoteStatus, quoteSellerName, sortQuoteRequests} from '@/lib/quotes/quotes'
import {isolated} from '@/lib/strings/text'
import {usePaidQuotes} from '@/state/bookings/paid-holds'
import {
  useQuoteRequestsQuery,
  useSureDeclineQuoteMutation,
  useSureWithdrawQuoteMutation,
} from '@/state/quotes/queries/quotes'
import {offerOf, useAccept} from '@/state/quotes/useAccept'
import {useBottomBarOffset} from '@/state/shell/bar-metrics/offsets'
import {useIsInSight} from '@/state/shell/in-sight'
import type {ScreenProps} from '@/state/shell/navigation/params'
import {tellNoticed, useChanges} from '@/state/shell/noticed'
import {DeclineSheet} from './DeclineSheet'
import {MyQuoteCard} from './MyQuoteCard'

/** What the account has asked sellers to name a price for, and their answers. */
export function MyQuotesScreen({route}: ScreenProps<'MyQuotes'>) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const head = useMoneyHeadHeight()
  const bottom = useBottomBarOffset(24)
  const query = useQuoteRequestsQuery({role: 'customer'})
  const {data, isError, isFetching, refetch} = query
  const paid = usePaidQuotes()
  const {isPaying, onAccept, lost, forgetLost} = useAccept()
  const {isBusy: isWithdrawing, once} = useOnce()
  const withdraw = useSureWithdrawQuoteMutation()
  const decline = useSureDeclineQuoteMutation()
  const sheet = useDialogControl()
  const [declined, setDeclined] = useState<QuoteRequest>()
  const pull = usePull(() => {
    forgetLost()
    return refetch()
  })
  useAnswersNoticed(data)

  const onWithdraw = (request: QuoteRequest) =>
    once(async () => {
      try {
        await withdraw.mutateAsync(request.id)
        Toast.show(t`Your request is withdrawn`, {type: 'success'})
      } catch (error) {
        Toast.showError(error)
      }
    })
  const body = () => {
    if (!data) {
      const top = {paddingTop: head + a.pt_sm.paddingTop}
      return isError && !isFetching ? (
        <View style={top}>
          <LoadError
            variant="page"
            sentence={t`Your quotes could not be loaded.`}
            onRetry={() => void refetch()}
          />
        </View>
      ) : (
        <View style={[a.px_lg, top]}>
          <Surface>
            <Loading rows={4} subtitle leading="face" />
          </Surface>
        </View>
      )
    }
    const requests = sortQuoteRequests(data)
    const at = requests.findIndex(({id}) => id === route.params?.id)
    return (
      <List
        testID="myQuotesList"
        data={requests}
        keyExtractor={({id}) => id}
        renderItem={({item}) => (
          <View style={[a.px_lg, a.pb_md]}>
            <MyQuoteCard
              request={item}
              paid={paid.get(item.id)}
              lost={lost[offerOf(item)]}
              isBusy={isPaying || isWithdrawing}
              onAccept={onAccept}
              onDecline={request => {
                setDeclined(request)
                sheet.open()
              }}
              onWithdraw={onWithdraw}
            />
          </View>
        )}
        // What a card shows beside its record.
        extraData={[paid, lost, isPaying, isWithdrawing]}
        headerOffset={head + a.pt_sm.paddingTop}
        contentContainerStyle={{paddingBottom: bottom}}
        initialScrollIndex={at > 0 ? at : undefined}
        initialScrollIndexParams={{viewOffset: -head}}
        ListEmptyComponent={
          <NothingYet
            icon={Quote}
            sentence={t`Ask a seller for a price, and the answer will appear here.`}
          >
            <OpenAsOther about="quote_received" />
          </NothingYet>
        }
        {...pull}
      />
    )
  }
  return (
    <Layout.Screen testID="myQuotesScreen" noInsetTop style={atoms.bg}>
      <MoneyHead title={t`Your quotes`} height={head} testID="myQuotes" />
      {body()}
      <DeclineSheet
        control={sheet}
        request={declined}
        onDecline={(id, reason) => decline.mutateAsync({id, reason})}
      />
    </Layout.Screen>
  )
}

/** A seller's answer moves its request to another place in the list. */
function useAnswersNoticed(requests: QuoteRequest[] | undefined) {
  const {i18n} = useLingui()
  const {listed} = useReading()
  const named = useNamed()
  useChanges(
    requests,
    (now, before) => {
      const answers = now.flatMap(request => {
        const {id, status, quote} = request
        const last = before.find(one => one.id === id)
        // Only a request that waits is declined by its seller.
        const isAnswer =
          last?.status === 'requested'
            ? status === 'quoted' || status === 'declined'
            : status === 'quoted' && !!last && offerOf(last) !== offerOf(request)
        if (!isAnswer) return []
        const price = quote && money(quote.amountCents / 100, quote.currency)
        const answer = price ?? buyerQuoteStatus(request, i18n).label
        return [named(isolated(quoteSellerName(request, i18n)), answer)]
      })
      if (answers.length) tellNoticed(listed(answers), false, {type: 'info', duration: 8000})
    },
    useIsInSight(),
  )
}
