/*
 * Shows the takings of each day as a line, then the channels that sales came through, then a row
 * that leads to content attribution. The two queries get the same number of days, so the chart and
 * the channels cover the same span. Each has a Report of its own with its own waiting and failure
 * looks. The last row needs no data and is there in every case.
 */
import {useLingui} from '@lingui/react/macro'
import {LineChart} from '@/components/studio/charts/LineChart'
import {StudioScreen} from '@/components/studio/StudioScreen/StudioScreen'
import {Loading} from '@/components/studio-kit/Loading'
import {Row} from '@/components/studio-kit/Row'
import {Surface} from '@/components/studio-kit/Surface'
import {useStoreCurrency} from '@/state/money/queries/seller'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'
import {periodToDays, useAnalyticsPeriod} from '@/state/studio/period'
import {
  useRevenueAnalyticsQuery,
  useSalesByChannelQuery,
} from '@/state/studio/queries/analytics/sales'
import {Channels} from '../Channels'
import {ChartWaiting} from '../ChartWaiting'
import {FiguresBody} from '../FiguresBody'
import {Report} from '../Report'

/** What came in day by day, and by which way. */
export function RevenueTab() {
  const {t} = useLingui()
  const navigation = useNavigationDeduped()
  // One currency for the chart and the channels, so the amounts in both are written alike.
  const {currency} = useStoreCurrency()
  // The two sales queries take a count of days, so the chosen period is turned into one here, once
  // for both.
  const days = periodToDays(useAnalyticsPeriod())
  const takings = t`Takings for each day`
  const sources = t`Where your sales came from`
  // The two reports treat an empty answer differently. The chart's card stays and passes on a
  // sentence that says what will be counted there, while the channels' card is left out when the
  // list is empty.
  return (
    <StudioScreen testID="creatorRevenue">
      <FiguresBody>
        <Report
          query={useRevenueAnalyticsQuery(days)}
          title={takings}
          loading={<ChartWaiting />}
          failed={t`Your takings could not be loaded.`}
        >
          {({daily}) => (
            <Surface title={takings}>
              <LineChart
                testID="takingsChart"
                label={takings}
                counted={daily.map(({date, revenue}) => ({date, value: revenue}))}
                currency={currency}
                empty={t`What you sell is counted here day by day.`}
              />
            </Surface>
          )}
        </Report>
        <Report
          query={useSalesByChannelQuery(days)}
          title={sources}
          loading={<Loading rows={4} />}
          failed={t`Where your sales came from could not be loaded.`}
        >
          {({channels}) =>
            channels.length > 0 && (
              <Surface title={sources}>
                <Channels channels={channels} currency={currency} />
              </Surface>
            )
          }
        </Report>
        <Surface>
          <Row
            testID="toContentAttribution"
            title={t`What sells`}
            subtitle={t`The posts, stories and shows behind your sales`}
            subtitleLines={2}
            chevron
            onPress={() => navigation.navigate('ContentAttribution')}
          />
        </Surface>
      </FiguresBody>
    </StudioScreen>
  )
}
