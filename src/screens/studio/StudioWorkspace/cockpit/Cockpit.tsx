/*
 * Lays out the scrolling desk, whose content depends on whether the user is a seller. A seller
 * gets the head, the last stream and the action tabs; for anyone else the state of the store query
 * decides between an error, a placeholder and the invitation to begin. The head makes a choice of
 * its own between an empty space, the set-up banner and the rail of figures. Questions and zooms
 * go up to the caller, while the banner navigates by itself.
 */
import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {useKitRTL} from '@/components/kit/direction'
import {LoadError} from '@/components/List/LoadError'
import {ActionCardShape} from '@/components/studio/cockpit/shapes'
import {Loading} from '@/components/studio-kit/Loading'
import {atoms as a} from '@/components/theme'
import {writePrice} from '@/lib/currency/currency'
import {KeyboardAwareScrollView} from '@/platform/keyboard/views'
import {startBusiness} from '@/state/business/pill/start'
import {useIsSeller, useOwnStoreQuery, useStoreCurrency} from '@/state/money/queries/seller'
import {useSalesSummaryQuery} from '@/state/orders/queries/orders'
import {useBottomBarOffset} from '@/state/shell/bar-metrics/offsets'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'
import {useSellerMaturity} from '@/state/studio/maturity'
import {ActionTabs} from '../duties/ActionTabs'
import {CockpitRail} from './CockpitRail'
import {LastStream} from './LastStream'
import {SetupBanner} from './SetupBanner'

/**
 * Handed to the bottom bar offset, which gives the padding at the end of the scrolled content.
 */
const END = 24

interface Props {
  onAsk: (question: string) => void
  onZoom: (key: string) => void
}

/** How the shop stands, and what waits for its owner. */
export function Cockpit(props: Props) {
  const paddingBottom = useBottomBarOffset(END)
  return (
    <KeyboardAwareScrollView
      testID="cockpit"
      keyboardShouldPersistTaps="handled"
      showsVerticalScrollIndicator={false}
      bottomOffset={80}
      contentContainerStyle={{paddingBottom}}
    >
      <Content {...props} />
    </KeyboardAwareScrollView>
  )
}

function Content({onAsk, onZoom}: Props) {
  const {t} = useLingui()
  const isRTL = useKitRTL()
  const isSeller = useIsSeller()
  const {isPending, isError, isFetching, refetch} = useOwnStoreQuery()
  // This is asked before the query is looked at, so a known seller keeps the desk even while the
  // shop is loading or has failed to load.
  if (isSeller) {
    return (
      <>
        <Head onAsk={onAsk} />
        <LastStream isRTL={isRTL} onZoom={onZoom} />
        <ActionTabs onZoom={onZoom} />
      </>
    )
  }
  // The error shows only while no fetch is running, so a press on retry takes it away until the
  // new attempt has ended.
  if (isError && !isFetching) {
    return (
      <LoadError
        variant="page"
        sentence={t`Your shop could not be loaded.`}
        onRetry={() => void refetch()}
      />
    )
  }
  // Without this step, an owner whose shop has not been read yet would be invited to open one.
  if (isPending) {
    return (
      <View style={[a.px_lg, a.pt_md]}>
        <Loading rows={5} leading="thumb" subtitle />
      </View>
    )
  }
  return (
    <View testID="sellInvitation" style={a.pt_sm}>
      <ActionCardShape
        kind="capability-suggestion"
        title={t`Sell here`}
        text={t`Open a shop, take bookings or cook for people nearby. Your desk is here as soon as you begin.`}
        buttonLabel={t`Begin`}
        onPress={() => startBusiness('studio')}
        isRTL={isRTL}
      />
    </View>
  )
}

/** As high as the rail. */
const RAIL = 60

/** What the shop still lacks; of one that stands, its figures. */
function Head({onAsk}: {onAsk: (question: string) => void}) {
  const {t} = useLingui()
  const isRTL = useKitRTL()
  const navigation = useNavigationDeduped()
  const {stage, isLoading, isError} = useSellerMaturity()
  const {data: summary} = useSalesSummaryQuery()
  const {currency} = useStoreCurrency()
  // Holds the place until the stage is known, so that the content below does not jump when the
  // rail appears: a chip of 44 with 8 of padding above and below makes 60.
  if (isLoading) return <View style={{height: RAIL}} />
  // After an error the stage is not relied on, and the rail is shown instead of the banner.
  if (stage === 'setup' && !isError) {
    return (
      <SetupBanner
        label={t`Finish setting up your shop`}
        isRTL={isRTL}
        onPress={() => navigation.push('StoreSettings')}
      />
    )
  }
  // A month with a revenue of 0 still gets a written price; only an undefined figure leaves the
  // chip without a value. The summary's own currency goes before that of the store, as the amount
  // comes from the summary.
  const revenue = summary?.month_revenue
  return (
    <CockpitRail
      onOpenChat={onAsk}
      revenueLabel={
        revenue === undefined ? undefined : writePrice(revenue, summary?.currency ?? currency)
      }
      isRTL={isRTL}
    />
  )
}
