/*
 * Two cards for a number of days: products with how often they sold, and services with how often
 * they were booked, each with its takings in the store's currency. Both go from a query through
 * Report to one Row per entry, in the order the query gives. They differ when there is nothing
 * yet: products show loading rows and go away once an empty list has come, while services take no
 * room until there is an entry or an error.
 */
import {plural} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import {ProductThumb} from '@/components/shop/seller-list/ProductThumb'
import {Loading} from '@/components/studio-kit/Loading'
import {moneyText} from '@/components/studio-kit/Money'
import {Row} from '@/components/studio-kit/Row'
import {Surface} from '@/components/studio-kit/Surface'
import {useStoreCurrency} from '@/state/money/queries/seller'
import {useTopProductsQuery, useTopServicesQuery} from '@/state/studio/queries/analytics/sales'
import {Report} from '../Report'

/**
 * It depends on no props or state, so one element outside the components serves both cards.
 */
const WAITING = <Loading rows={3} leading="thumb" subtitle />

/** What brought the most. */
export function BestProducts({days}: {days: number}) {
  const {t, i18n} = useLingui()
  const {currency} = useStoreCurrency()
  // The card's heading takes the name title, so each product's own title is renamed to name below.
  const title = t`Best products`
  return (
    <Report
      query={useTopProductsQuery(days)}
      title={title}
      loading={WAITING}
      failed={t`Your best products could not be loaded.`}
    >
      {products =>
        products.length > 0 && (
          <Surface title={title}>
            {products.map(({id, title: name, image, sales = 0, revenue = 0}) => (
              <Row
                key={id}
                leading={<ProductThumb uri={image} />}
                title={name}
                subtitle={t`${plural(sales, {one: '# sold', other: '# sold'})}`}
                sum={moneyText(revenue, currency, i18n.locale).shown}
              />
            ))}
          </Surface>
        )
      }
    </Report>
  )
}

/** What was booked the most. */
export function BestServices({days}: {days: number}) {
  const {t, i18n} = useLingui()
  const {currency} = useStoreCurrency()
  // Held in a variable because the check below reads the data and the error before Report does.
  // The query must still run when the card shows nothing, or the card could never appear.
  const services = useTopServicesQuery(days)
  const title = t`Best services`
  // Most shops have none, and need no place kept for them.
  if (!services.data?.services.length && !services.isError) return null
  // A loaded empty list without an error has already been turned away, so the child function below
  // needs no length check, unlike the one for products.
  return (
    <Report
      query={services}
      title={title}
      loading={WAITING}
      failed={t`Your best services could not be loaded.`}
    >
      {data => (
        <Surface title={title}>
          {data.services.map(({id, title: name, image, bookings = 0, revenue = 0}) => (
            <Row
              key={id}
              leading={<ProductThumb uri={image} />}
              title={name}
              subtitle={t`${plural(bookings, {one: '# booking', other: '# bookings'})}`}
              sum={moneyText(revenue, currency, i18n.locale).shown}
            />
          ))}
        </Surface>
      )}
    </Report>
  )
}
