import {plural} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import {Loading} from '@/components/studio-kit/Loading'
import {moneyText} from '@/components/studio-kit/Money'
import {Row} from '@/components/studio-kit/Row'
import {Surface} from '@/components/studio-kit/Surface'
import {useStoreCurrency} from '@/state/money/queries/seller'
import {useProductDeepDiveQuery} from '@/state/studio/queries/analytics/sales'
import {Report} from '../Report'

/** How each product fares from the first look to the purchase. */
export function ProductFigures({days}: {days: number}) {
  const {t, i18n} = useLingui()
  const {currency} = useStoreCurrency()
  const title = t`Product by product`
  return (
    <Report
      query={useProductDeepDiveQuery(days)}
      title={title}
      loading={<Loading rows={4} subtitle />}
      failed={t`The figures for your products could not be loaded.`}
    >
      {({products}) =>
        products.length > 0 && (
          <Surface title={title}>
            {products.map(({id, title: name, views = 0, carts = 0, sales = 0, revenue = 0}) => {
              const facts = [
                t`${plural(views, {one: '# view', other: '# views'})}`,
                t`${plural(carts, {one: '# in a basket', other: '# in baskets'})}`,
                t`${plural(sales, {one: '# sold', other: '# sold'})}`,
              ]
              return (
                <Row
                  key={id}
                  title={name}
                  subtitle={facts.join(' · ')}
                  subtitleLines={2}
                  sum={moneyText(revenue, currency, i18n.locale).shown}
                />
              )
            })}
          </Surface>
        )
      }
    </Report>
  )
}
