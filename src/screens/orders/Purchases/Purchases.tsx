import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {View} from 'react-native'
import {SiblingPills} from '@/components/studio-kit/SiblingPills'
import {SubscriptionsPane} from '@/components/subscriptions/subscriptions-pane/SubscriptionsPane'
import {atoms as a} from '@/components/theme'
import {MirvakApiError} from '@/lib/api/mirvak/client'
import type {usePurchases} from '@/state/orders/usePurchases'
import {BookingsPane} from './BookingsPane'
import {OrdersPane} from './OrdersPane'
import {QuotesPane} from './QuotesPane'
import {ShelfRow} from './ShelfRow'

interface Props {
  purchases: ReturnType<typeof usePurchases>
  /** What it opens on. */
  first?: string
}

const firstTab = (tab?: string) => (tab === 'bookings' || tab === 'subscriptions' ? tab : 'orders')

/** What somebody has bought, booked and subscribed to, one kind at a time. */
export function Purchases({purchases: {orders, bookings, quotes}, first}: Props) {
  const {t} = useLingui()
  const [tab, setTab] = useState<string>(() => firstTab(first))
  const hasQuotes = !(quotes.error instanceof MirvakApiError && quotes.error.status === 404)
  return (
    <>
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
    </>
  )
}
