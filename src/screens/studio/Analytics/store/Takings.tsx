import {plural} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import {Loading} from '@/components/studio-kit/Loading'
import {moneyText} from '@/components/studio-kit/Money'
import {Stat} from '@/components/studio-kit/Stat'
import {Surface} from '@/components/studio-kit/Surface'
import {grownBy} from '@/lib/studio/percent'
import {useStoreCurrency} from '@/state/money/queries/seller'
import {
  useRevenueAnalyticsQuery,
  useRevenueCompareQuery,
} from '@/state/studio/queries/analytics/sales'
import {Report} from '../Report'
import {useChange} from '../useChange'
import {MetricPair} from './MetricPair'

/** What the shop took in, from how many orders, and how that compares. */
export function Takings({days}: {days: number}) {
  const {t, i18n} = useLingui()
  const {currency} = useStoreCurrency()
  const changeOf = useChange()
  const revenue = useRevenueAnalyticsQuery(days)
  const compared = useRevenueCompareQuery(days)
  const {current, previous} = compared.data ?? {}
  const isPlaceholderData = revenue.isPlaceholderData || compared.isPlaceholderData
  return (
    <Report
      query={{...revenue, isPlaceholderData}}
      loading={<Loading stats={2} size="lg" sub />}
      failed={t`Your takings could not be loaded.`}
    >
      {({totals, daily}) => (
        <Surface
          footnote={
            previous?.orders
              ? t`Compared with the ${plural(days, {one: '# day', other: '# days'})} before.`
              : undefined
          }
        >
          <MetricPair
            trends={[
              {
                key: 'takings',
                cumulative: false,
                values: daily.map(({revenue: taken = 0}) => taken),
              },
              {key: 'orders', cumulative: false, values: daily.map(({orders = 0}) => orders)},
            ]}
          >
            <Stat
              label={t`Takings`}
              value={moneyText(totals?.total ?? 0, currency, i18n.locale).shown}
              size="lg"
              {...changeOf(grownBy(current?.totalRevenue, previous?.totalRevenue))}
            />
            <Stat
              label={t`Orders`}
              count={totals?.orders ?? 0}
              size="lg"
              {...changeOf(grownBy(current?.orders, previous?.orders))}
            />
          </MetricPair>
        </Surface>
      )}
    </Report>
  )
}
