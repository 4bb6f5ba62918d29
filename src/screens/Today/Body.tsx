/*
 * Draws the day by its `kind`: a loader, a failure with a retry, a notice that nothing waits, or
 * the waiting sales. For the last, `Waiting` sums the sales through `worthOf`, turns each into a
 * line with `lineOf`, and gives orders and bookings a `Section` each. A pressed line comes back to
 * `open`, which finds its sale again and goes to the detail page.
 */
import {useLingui} from '@lingui/react/macro'
import {useNavigation} from '@react-navigation/native'
import {View} from 'react-native'
import {LateLoader} from '@/components/Loader/LateLoader'
import {useSaleTitle} from '@/components/seller-list/sale-state'
import {moneyText} from '@/components/studio-kit/Money'
import {atoms as a} from '@/components/theme'
import {type Sale, saleDetailParams} from '@/lib/sales/sale'
import {whenText} from '@/lib/sales/when'
import {useGetTimeAgo} from '@/lib/strings/time-ago'
import {useRTL} from '@/state/language/direction'
import {NextStep, Numbers, Section, type TodayLine} from './parts'
import {type TodayState, worthOf} from './today'

/** The page below its title. */
export function Body({today, now}: {today: TodayState; now: Date}) {
  const {t} = useLingui()
  const isRTL = useRTL()
  // The kind narrows the type: `sales` can be read only under 'waiting', and `retry` is sure to be
  // there under 'failed'.
  switch (today.kind) {
    case 'loading':
      return (
        <View style={[a.align_center, a.py_5xl]}>
          <LateLoader size="lg" />
        </View>
      )
    case 'failed':
      return (
        <NextStep
          testID="todayFailed"
          title={t`Your day could not be loaded`}
          body={t`Check your connection and try again.`}
          action={t`Try again`}
          onPress={today.retry}
          isRTL={isRTL}
        />
      )
    case 'free':
      return (
        <NextStep
          testID="todayFree"
          title={t`Nothing waits for you`}
          body={t`New orders and bookings will stand here as they come in.`}
          isRTL={isRTL}
        />
      )
    case 'waiting':
      return <Waiting sales={today.sales} now={now} />
  }
}

function Waiting({sales, now}: {sales: Sale[]; now: Date}) {
  const {t, i18n} = useLingui()
  const isRTL = useRTL()
  const navigation = useNavigation()
  const getTimeAgo = useGetTimeAgo()
  const titleOf = useSaleTitle()
  // One entry for each currency, in the order in which they first occur. Only the first gets a
  // box: 10 EUR, 5 USD and 20 EUR show 30, with a label that says EUR and more.
  const worth = worthOf(sales)
  const openOrders = () => navigation.navigate('MessagesTab')

  // Each line reads as its sale does in the list of orders.
  const lineOf = (sale: Sale): TodayLine => ({
    id: `${sale.kind}:${sale.id}`,
    title: titleOf(sale),
    detail:
      sale.kind === 'order'
        ? t`Ordered ${getTimeAgo(sale.at, now)}`
        : whenText(i18n.locale, sale.at, sale.timezone, sale.unit, sale.unitCount),
    figure: moneyText(sale.total, sale.currency, i18n.locale).shown,
  })
  // A line carries no sale, only an id such as 'order:7'. The kind is part of it so that an order
  // and a booking with the same id stay apart. The `!` holds because the lines are built from this
  // same `sales`.
  const open = ({id}: TodayLine) => {
    const sale = sales.find(({kind, id: own}) => id === `${kind}:${own}`)!
    navigation.navigate('SaleDetail', saleDetailParams(sale))
  }
  // Either list may be empty, and its `Section` then draws nothing.
  const orders = sales.filter(({kind}) => kind === 'order')
  const bookings = sales.filter(({kind}) => kind === 'booking')
  return (
    <>
      <Numbers
        isRTL={isRTL}
        items={[
          {
            key: 'waiting',
            label: t`To confirm`,
            value: i18n.number(sales.length),
            hint: t`Opens your orders`,
            onPress: openOrders,
          },
          ...worth.slice(0, 1).map(({total, currency}) => ({
            key: 'worth',
            label: worth.length > 1 ? t`Worth in ${currency}, and more` : t`Worth in ${currency}`,
            value: i18n.number(total),
          })),
        ]}
      />
      <Section
        testID="todayOrders"
        title={t`Orders`}
        lines={orders.map(lineOf)}
        isRTL={isRTL}
        onOpen={open}
      />
      <Section
        testID="todayBookings"
        title={t`Bookings`}
        lines={bookings.map(lineOf)}
        isRTL={isRTL}
        onOpen={open}
      />
    </>
  )
}
