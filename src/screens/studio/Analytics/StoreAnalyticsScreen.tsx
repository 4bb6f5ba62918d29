import {useLingui} from '@lingui/react/macro'
import {Growth_Stroke2_Corner0_Rounded as Growth} from '@/components/icons/Growth'
import * as Layout from '@/components/Layout'
import {LoadError} from '@/components/List/LoadError'
import {Empty} from '@/components/notes/Empty'
import {AnalyticsPeriodProvider} from '@/components/studio/analytics-period/AnalyticsPeriodProvider'
import {StudioScreen, useIsHosted} from '@/components/studio/StudioScreen/StudioScreen'
import {Loading} from '@/components/studio-kit/Loading'
import {Surface} from '@/components/studio-kit/Surface'
import {useStoreCurrency} from '@/state/money/queries/seller'
import {periodToDays, useAnalyticsPeriod} from '@/state/studio/period'
import {
  useConversionFunnelQuery,
  useSalesByChannelQuery,
} from '@/state/studio/queries/analytics/sales'
import {Channels} from './Channels'
import {FiguresBody} from './FiguresBody'
import {Faint, Report} from './Report'
import {Affiliates} from './store/Affiliates'
import {BestProducts, BestServices} from './store/Best'
import {CardOwed} from './store/CardOwed'
import {Funnel} from './store/Funnel'
import {Links} from './store/Links'
import {LiveVisitors} from './store/LiveVisitors'
import {More} from './store/More'
import {Takings} from './store/Takings'

/** How a shop does: who comes, what they buy and what it brings. */
export function StoreAnalyticsScreen() {
  const {t} = useLingui()
  const isHosted = useIsHosted()
  return (
    <AnalyticsPeriodProvider>
      <StudioScreen testID="storeAnalyticsScreen">
        <Layout.ViewHeader title={t`Figures`} />
        <FiguresBody>
          <Figures />
          {!isHosted && <Links />}
        </FiguresBody>
      </StudioScreen>
    </AnalyticsPeriodProvider>
  )
}

function Figures() {
  const {t} = useLingui()
  const days = periodToDays(useAnalyticsPeriod())
  const query = useConversionFunnelQuery(days)
  const {data, isError, isFetching, isPlaceholderData, refetch} = query
  if (!data) {
    return isError && !isFetching ? (
      <LoadError
        variant="page"
        sentence={t`Your figures could not be loaded.`}
        onRetry={() => void refetch()}
      />
    ) : (
      <>
        <Surface>
          <Loading stats={2} size="lg" sub />
        </Surface>
        <Surface>
          <Loading rows={5} />
        </Surface>
      </>
    )
  }
  // Who buys from a post never sees the shop's own page.
  const hasVisits = data.funnel.some(({count = 0}) => count > 0)
  return (
    <>
      {hasVisits && <LiveVisitors />}
      <Takings days={days} />
      {hasVisits ? (
        <>
          <Faint isOn={isPlaceholderData}>
            <Funnel stages={data.funnel} />
          </Faint>
          <BestProducts days={days} />
          <BestServices days={days} />
          <Sources days={days} />
          <More days={days} />
        </>
      ) : (
        <>
          <Empty
            icon={Growth}
            sentence={
              days < 90
                ? t`Nobody visited your shop in this time.`
                : t`Once people visit your shop, you will see here what they look at and buy.`
            }
          />
          <BestServices days={days} />
        </>
      )}
      <CardOwed />
      <Affiliates days={days} />
    </>
  )
}

function Sources({days}: {days: number}) {
  const {t} = useLingui()
  const {currency} = useStoreCurrency()
  const title = t`Where your sales came from`
  return (
    <Report
      query={useSalesByChannelQuery(days)}
      title={title}
      loading={<Loading rows={4} />}
      failed={t`Where your sales came from could not be loaded.`}
    >
      {({channels}) =>
        channels.length > 0 && (
          <Surface title={title}>
            <Channels channels={channels} currency={currency} />
          </Surface>
        )
      }
    </Report>
  )
}
