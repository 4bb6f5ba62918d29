import {useLingui} from '@lingui/react/macro'
import {Image} from 'expo-image'
import {ShoppingBag_Stroke2_Corner0_Rounded as Bag} from '@/components/icons/ShoppingBag'
import {useTheme} from '@/components/theme'
import {money} from '@/components/trade/money'
import {receiverOf, shopOf} from '@/lib/orders/buyer'
import {isFetchedOrder} from '@/lib/orders/goods'
import {withQuantity} from '@/lib/orders/quantity'
import {sanitizeDisplayName} from '@/lib/strings/display-names'
import {matches} from '@/lib/strings/find'
import {ConfirmOrder, canConfirm} from '@/shell/notifications/needs/Confirm'
import type {InboxOrder} from '@/state/messages/inbox-island/rows'
import {openOrderRow} from '../open'
import type {PageProps} from './InboxPage'
import {Figure, Line} from './Line'
import {useOrderStatusLabel} from './labels'
import {AVATAR, ListState, MarkCircle, Page, REST_LINES} from './Page'

/** What was bought and sold. */
export function OrdersPage({data: {orders}, query}: PageProps) {
  const {t} = useLingui()
  const rows = orders.rows.filter(({order, sold}) =>
    matches(query, order.productTitle, order.orderNumber, otherOf(order, sold)),
  )
  const lines = rows.map(row => <OrderLine key={row.key} row={row} />)
  return (
    <Page
      index={2}
      rows={rows}
      rest={
        <>
          <ListState
            {...orders}
            count={rows.length}
            failed={t`Some orders could not be loaded.`}
            empty={query ? t`No order matches.` : t`What you buy or sell appears here.`}
          />
          {lines.slice(0, REST_LINES)}
        </>
      }
      more={lines.slice(REST_LINES)}
    />
  )
}

/** Who is on the other side of it. */
export const otherOf = (order: InboxOrder['order'], sold: boolean) =>
  sanitizeDisplayName(sold ? receiverOf(order) : shopOf(order))

export function ProductFace({image}: {image?: string}) {
  const {bg_contrast_100} = useTheme().atoms
  if (!image) return <MarkCircle icon={Bag} />
  return (
    <Image
      accessibilityIgnoresInvertColors
      source={image}
      style={[{width: AVATAR, height: AVATAR, borderRadius: 12}, bg_contrast_100]}
    />
  )
}

function OrderLine({row}: {row: InboxOrder}) {
  const {t, i18n} = useLingui()
  const label = useOrderStatusLabel()
  const {order, sold, needsYou} = row
  const other = otherOf(order, sold)
  const name = order.serviceTitle || order.productTitle || t`Order ${order.orderNumber ?? ''}`
  const sum = money(order.total, order.currency)
  // That yes sends the buyer on their way: the sale's page says so.
  const canAnswer = needsYou && canConfirm(order) && !isFetchedOrder(order)
  return (
    <Line
      testID={`inboxOrder-${row.key}`}
      face={<ProductFace image={order.productImage} />}
      title={withQuantity(name, order.quantity, i18n)}
      second={[canAnswer ? sum : label(row), other]}
      strong={needsYou}
      end={!canAnswer && <Figure>{sum}</Figure>}
      action={canAnswer && <ConfirmOrder order={order} who={other} />}
      hint={t`Opens the order`}
      onPress={() => openOrderRow(row)}
    />
  )
}
