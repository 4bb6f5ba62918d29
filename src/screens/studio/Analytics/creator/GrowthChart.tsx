/*
 * Draws the followers of each day in the chosen analytics period as a line. Report gets the query
 * with its waiting and failure looks, and its child function turns each growth entry into a date
 * and a value. An empty list gives no card at all.
 */
import {useLingui} from '@lingui/react/macro'
import {LineChart} from '@/components/studio/charts/LineChart'
import {Surface} from '@/components/studio-kit/Surface'
import {useAnalyticsPeriod} from '@/state/studio/period'
import {useAudienceInsightsQuery} from '@/state/studio/queries/analytics/audience'
import {ChartWaiting} from '../ChartWaiting'
import {Report} from '../Report'

/** The followers of each day. */
export function GrowthChart() {
  const {t} = useLingui()
  // Used for the report, the card and the chart's label, so that the three stay the same.
  const title = t`Followers`
  return (
    <Report
      query={useAudienceInsightsQuery(useAnalyticsPeriod())}
      title={title}
      loading={<ChartWaiting />}
      failed={t`Your followers could not be loaded.`}
    >
      {({growth}) =>
        growth.length > 0 && (
          <Surface title={title}>
            <LineChart
              testID="growthChart"
              label={title}
              counted={growth.map(({date, followers}) => ({date, value: followers}))}
              empty=""
            />
          </Surface>
        )
      }
    </Report>
  )
}
