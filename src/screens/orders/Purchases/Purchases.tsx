import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {View} from 'react-native'
import {Loading} from '@/components/studio-kit/Loading'
import {SiblingPills} from '@/components/studio-kit/SiblingPills'
import {Surface} from '@/components/studio-kit/Surface'
import {YourSubscriptions} from '@/components/subscriptions/subscriptions-pane/YourSubscriptions'
import {atoms as a} from '@/components/theme'
import {MirvakApiError} from '@/lib/api/mirvak/client'
import {useInTime} from '@/lib/async/slow-values'
import {useShelfPurchases} from '@/state/library/queries/shelf/purchases'
import type {usePurchases} from '@/state/orders/usePurchases'
import {useIsScreenInFront} from '@/state/shell/navigation/in-front'
import {BookingsPane} from './BookingsPane'
import {OrdersPane} from './OrdersPane'
import {QuotesPane} from './QuotesPane'
import {ShelfRow} from './ShelfRow'

interface Props {
  purchases: ReturnType<typeof usePurchases>
  /** What it opens on. */
  first?: string
}

/** So long the orders wait to know whether there is a shelf. */
const SHELF_MS = 1500

const firstTab = (tab?: string) => (tab === 'bookings' || tab === 'subscriptions' ? tab : 'orders')

/** What somebody has bought, booked and subscribed to, one kind at a time. */
export function Purchases({purchases: {orders, bookings, quotes}, first}: Props) {
  const {t} = useLingui()
  const [tab, setTab] = useState<string>(() => firstTab(first))
  // Above the orders, one that comes late would push them down.
  const isShelfInTime = useInTime(
    !useShelfPurchases().query.isLoading,
    SHELF_MS,
    useIsScreenInFront(),
  )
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
          isShelfInTime === undefined ? (
            <Surface>
              <Loading rows={4} subtitle />
            </Surface>
          ) : (
            <>
              {isShelfInTime && <ShelfRow />}
              <OrdersPane query={orders} />
              {!isShelfInTime && <ShelfRow />}
            </>
          )
        ) : tab === 'bookings' ? (
          <BookingsPane query={bookings} />
        ) : tab === 'quotes' ? (
          <QuotesPane query={quotes} />
        ) : (
          <YourSubscriptions />
        )}
      </View>
    </>
  )
}
