import {plural} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import {Bars} from '@/components/studio/charts/Bars'
import {HBar} from '@/components/studio/charts/HBar'
import {Loading} from '@/components/studio-kit/Loading'
import {moneyText} from '@/components/studio-kit/Money'
import {Surface} from '@/components/studio-kit/Surface'
import {useStatusColors} from '@/components/theme'
import {percentText, points} from '@/lib/studio/percent'
import {segmentColor, useSegmentLabels} from '@/screens/orders/Customers/words'
import {useStoreCurrency} from '@/state/money/queries/seller'
import {useRepeatCustomersQuery, useSegmentsQuery} from '@/state/studio/queries/analytics/sales'
import {Report} from '../Report'

/** Which customers bring the money, and how many of them come back. */
export function Segments({days}: {days: number}) {
  const {t, i18n} = useLingui()
  const colors = useStatusColors()
  const {currency} = useStoreCurrency()
  const names: Record<string, string | undefined> = useSegmentLabels()
  const repeat = useRepeatCustomersQuery(days)
  // Of another period as long as this one's is on its way.
  const share = repeat.isPlaceholderData ? null : points(repeat.data?.rate)
  const returning = share === null ? '' : percentText(i18n, share, 0)
  const title = t`Your customers`
  return (
    <Report
      query={useSegmentsQuery(days)}
      title={title}
      loading={<Loading rows={3} />}
      failed={t`The figures for your customers could not be loaded.`}
    >
      {({segments}) => {
        const best = Math.max(0, ...segments.map(({revenue = 0}) => revenue))
        return (
          segments.length > 0 && (
            <Surface
              title={title}
              footnote={returning && t`${returning} of them had bought from you before.`}
            >
              <Bars>
                {segments.map(({segment, customers = 0, revenue = 0}) => (
                  <HBar
                    key={segment}
                    label={names[segment] ?? segment}
                    note={t`${plural(customers, {one: '# customer', other: '# customers'})}`}
                    value={moneyText(revenue, currency, i18n.locale).shown}
                    share={best ? revenue / best : 0}
                    color={segmentColor(segment, colors)}
                  />
                ))}
              </Bars>
            </Surface>
          )
        )
      }}
    </Report>
  )
}
