import {plural} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import {Loading} from '@/components/studio-kit/Loading'
import {Row} from '@/components/studio-kit/Row'
import {Surface} from '@/components/studio-kit/Surface'
import {useSearchAnalyticsQuery} from '@/state/studio/queries/analytics/sales'
import {Report} from '../Report'

/** What people looked for in the shop. What is not found may be worth making. */
export function Searches({days}: {days: number}) {
  const {t, i18n} = useLingui()
  const title = t`What people search for`
  return (
    <Report
      query={useSearchAnalyticsQuery(days)}
      title={title}
      loading={<Loading rows={3} subtitle />}
      failed={t`The searches in your shop could not be loaded.`}
    >
      {({searches}) =>
        searches.length > 0 && (
          <Surface title={title}>
            {searches.map(({query, count = 0, results}) => (
              <Row
                key={query}
                title={query}
                subtitle={
                  results
                    ? t`${plural(results, {one: '# product found', other: '# products found'})}`
                    : t`You have nothing like it`
                }
                value={i18n.number(count)}
              />
            ))}
          </Surface>
        )
      }
    </Report>
  )
}
