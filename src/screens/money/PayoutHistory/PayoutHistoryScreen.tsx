/*
 * Puts the payout list, the card balances and the news about failed or held money on one screen.
 * Four queries feed it: the paged payouts, the card money, the recovery data and the seller's own
 * store. The store decides which balance card is drawn and whether the ask sheet works as instant.
 * Pressing a row or a balance button puts the payout or the balance into state, which opens the
 * matching sheet, and closing the sheet clears that state.
 */
import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {View} from 'react-native'
import {Wallet_Stroke2_Corner0_Rounded as Wallet} from '@/components/icons/Wallet'
import * as Layout from '@/components/Layout'
import {LoadError} from '@/components/List/LoadError'
import {PagedList} from '@/components/List/PagedList'
import {MoneyHead, useMoneyHeadHeight} from '@/components/money/money-shell/MoneyShell'
import {Loading} from '@/components/studio-kit/Loading'
import {Surface} from '@/components/studio-kit/Surface'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import type {Payout} from '@/lib/money/api/payouts'
import type {CardMoney} from '@/lib/money/card-money'
import {isPlatformManualProfile} from '@/lib/money/card-settlement'
import {useCardMoney} from '@/state/money/queries/card-money'
import {usePayoutRecoveryQuery, useSellerPayoutsInfiniteQuery} from '@/state/money/queries/payouts'
import {useOwnStoreQuery} from '@/state/money/queries/seller'
import {AskSheet} from './AskSheet'
import {
  HoldExplainer,
  NextReleaseCountdown,
  PlatformManualBalanceCard,
  StripeBalanceCard,
} from './balances'
import {FailureRecoveryBanner} from './FailureRecoveryBanner'
import {PayoutDetailModal} from './PayoutDetailModal'
import {PayoutRow} from './PayoutRow'

/** What was paid out to a seller, what is on its way, and what can be had now. */
export function PayoutHistoryScreen() {
  const {t} = useLingui()
  const {atoms} = useTheme()
  // The same height goes to the head and into the padding above the list, so the content starts 8
  // below the head.
  const height = useMoneyHeadHeight()
  // Pages can overlap, and the Map below keeps one entry for each id: pages of A, B and then B, C
  // give A, B, C. An id keeps the place where it first came but takes the copy that was read last.
  // Without this two rows would have the same key.
  const query = useSellerPayoutsInfiniteQuery()
  const card = useCardMoney()
  const recovery = usePayoutRecoveryQuery()
  const store = useOwnStoreQuery()
  // The payout whose details are open; undefined closes the sheet.
  const [shown, setShown] = useState<Payout>()
  const [asked, setAsked] = useState<CardMoney>()
  // Until the store has answered this rests on missing data. That is why isReady below also waits
  // for the store: otherwise the wrong card, with the wrong words on its button, could show for a
  // moment.
  const isByHand = isPlatformManualProfile(store.data)

  // A payout that is made meanwhile moves the others to the next page.
  const payouts = [
    ...new Map(
      query.data?.pages.flatMap(page => (page.payouts ?? []).map(one => [one.id, one] as const)),
    ).values(),
  ]
  // Takes the place of the list query's own refetch in what PagedList gets, so a reload started
  // there renews the balances, the recovery data and the store as well.
  const refetch = () => Promise.all([query, card, recovery, store].map(one => one.refetch()))
  return (
    <Layout.Screen testID="payoutHistoryScreen" noInsetTop style={atoms.bg}>
      <MoneyHead title={t`Payouts`} height={height} testID="payoutHistoryScreen" />
      <PagedList
        items={payouts}
        keyOf={({id}) => id}
        renderItem={({item, index}) => (
          <PayoutRow
            payout={item}
            isFirst={index === 0}
            isLast={index === payouts.length - 1}
            onPress={setShown}
          />
        )}
        loading={
          <View style={a.px_lg}>
            <Surface>
              <Loading rows={4} subtitle />
            </Surface>
          </View>
        }
        emptyIcon={Wallet}
        emptyMessage={t`Nothing paid out yet. Your payouts will appear here.`}
        query={{...query, refetch}}
        top={
          <View style={[a.px_lg, a.gap_lg, {paddingTop: height + 8}]}>
            <Top
              card={card}
              // One failure of everything is told once, in the place of the list.
              isFailed={card.failed && !(query.error && !payouts.length)}
              isReady={card.known && !store.isPending}
              recovery={recovery.data}
              Card={isByHand ? PlatformManualBalanceCard : StripeBalanceCard}
              onAsk={setAsked}
            />
            {(payouts.length > 0 || query.isPending) && (
              <Text
                accessibilityRole="header"
                style={[a.text_lg, a.font_semi_bold, a.px_xs, a.pb_sm]}
              >
                {t`Payouts`}
              </Text>
            )}
          </View>
        }
      />
      <PayoutDetailModal payout={shown} onClose={() => setShown(undefined)} />
      <AskSheet balance={asked} isInstant={!isByHand} onClose={() => setAsked(undefined)} />
    </Layout.Screen>
  )
}

interface TopProps {
  card: ReturnType<typeof useCardMoney>
  /**
   * False when the list failed too and has no payouts to show, because the list then tells of the
   * failure itself.
   */
  isFailed: boolean
  /** How the seller is paid is known, too. */
  isReady: boolean
  recovery: ReturnType<typeof usePayoutRecoveryQuery>['data']
  /**
   * Both balance cards take the same props, so the type of one stands for either.
   */
  Card: typeof StripeBalanceCard
  onAsk: (line: CardMoney) => void
}

/** What went wrong, what there is, and what is held back. */
function Top({card, isFailed, isReady, recovery, Card, onAsk}: TopProps) {
  const {t} = useLingui()
  // Recovery is undefined until it has loaded. The defaults then mean no failures and no holds, so
  // this part stays empty instead of holding up the rest. Further down, releaseAt is written after
  // the spread so that the Date replaces the value that came with nextRelease.
  const {failureCount = 0, dashboardUrl, nextRelease, holds = []} = recovery ?? {}
  return (
    <>
      {failureCount > 0 && (
        <FailureRecoveryBanner failureCount={failureCount} dashboardUrl={dashboardUrl} />
      )}
      {isFailed ? (
        <LoadError
          variant="row"
          sentence={t`Your card money could not be loaded.`}
          onRetry={() => void card.refetch()}
        />
      ) : (
        !isReady &&
        !card.failed && (
          <Surface>
            <Loading rows={1} subtitle />
          </Surface>
        )
      )}
      {isReady &&
        card.lines.map(line => <Card key={line.currency} line={line} onAsk={() => onAsk(line)} />)}
      {nextRelease && (
        <View style={a.px_xs}>
          <NextReleaseCountdown {...nextRelease} releaseAt={new Date(nextRelease.releaseAt)} />
        </View>
      )}
      <HoldExplainer holds={holds} />
    </>
  )
}
