import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {RefreshControl, View} from 'react-native'
import {MoneyShell, useMoneyHeadHeight} from '@/components/money/money-shell/MoneyShell'
import {SiblingPills} from '@/components/studio-kit/SiblingPills'
import {SubscriptionsPane} from '@/components/subscriptions/subscriptions-pane/SubscriptionsPane'
import {atoms as a, useTheme} from '@/components/theme'
import {MirvakApiError} from '@/lib/api/mirvak/client'
import {useMyBookingsQuery} from '@/state/bookings/queries/buyer'
import {useShelfPurchases} from '@/state/library/queries/shelf/purchases'
import {useBuyerOrdersFlat} from '@/state/orders/queries/orders'
import {useQuoteRequestsQuery} from '@/state/quotes/queries/quotes'
import type {ScreenProps} from '@/state/shell/navigation/params'
import {BookingsPane} from './BookingsPane'
import {OrdersPane} from './OrdersPane'
import {QuotesPane} from './QuotesPane'
import {ShelfRow} from './ShelfRow'

const firstTab = (tab?: string) => (tab === 'bookings' || tab === 'subscriptions' ? tab : 'orders')

/** All that somebody has bought, booked and subscribed to. */
export function PurchasesScreen({route}: ScreenProps<'MyPurchases'>) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const head = useMoneyHeadHeight()
  const [tab, setTab] = useState<string>(() => firstTab(route.params?.tab))
  const [isRefreshing, setRefreshing] = useState(false)
  const orders = useBuyerOrdersFlat()
  const bookings = useMyBookingsQuery()
  const quotes = useQuoteRequestsQuery({role: 'customer'})
  const shelf = useShelfPurchases().query
  const hasQuotes = !(quotes.error instanceof MirvakApiError && quotes.error.status === 404)

  const pull = async () => {
    setRefreshing(true)
    await Promise.allSettled([orders, bookings, quotes, shelf].map(({refetch}) => refetch()))
    setRefreshing(false)
  }
  return (
    <MoneyShell
      testID="myPurchasesScreen"
      title={t`Your purchases`}
      refreshControl={
        <RefreshControl
          refreshing={isRefreshing}
          onRefresh={() => void pull()}
          tintColor={atoms.text.color}
          colors={[atoms.text.color]}
          progressViewOffset={head}
        />
      }
    >
      <SiblingPills
        testID="myPurchasesTabs"
        accessibilityLabel={t`Kinds of purchases`}
        accessibilityHint={t`Shows these purchases`}
        items={[
          {key: 'orders', label: t`Orders`},
          {key: 'bookings', label: t`Bookings`},
          ...(hasQuotes
            ? [{key: 'quotes', label: t({message: 'Quotes', context: 'Prices that sellers offer'})}]
            : []),
          {key: 'subscriptions', label: t`Subscriptions`},
        ]}
        selectedKey={tab}
        onSelect={setTab}
      />
      <View style={[a.px_lg, a.pt_sm, a.gap_md]}>
        {tab === 'orders' ? (
          <>
            <ShelfRow />
            <OrdersPane query={orders} />
          </>
        ) : tab === 'bookings' ? (
          <BookingsPane query={bookings} />
        ) : tab === 'quotes' ? (
          <QuotesPane query={quotes} />
        ) : (
          <SubscriptionsPane />
        )}
      </View>
    </MoneyShell>
  )
}
