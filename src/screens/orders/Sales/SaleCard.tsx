import {plural} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {useDialogControl} from '@/components/Dialog'
import {Car_Stroke2_Corner2_Rounded as Car} from '@/components/icons/Car'
import {DollarSign_Stroke2_Corner0_Rounded as Dollar} from '@/components/icons/DollarSign'
import {ShoppingBag_Stroke2_Corner0_Rounded as Bag} from '@/components/icons/ShoppingBag'
import {BesideWords} from '@/components/kit/BesideWords'
import {RowEnd} from '@/components/kit/RowEnd'
import {RowWords} from '@/components/kit/RowWords'
import {useReading} from '@/components/kit/reading'
import {orderRole} from '@/components/orders/role'
import {ShippingDialog} from '@/components/orders/ShippingDialog'
import {useBuyerName} from '@/components/orders/useBuyerName'
import {useDeliveryLabels} from '@/components/orders/useOrderFacts'
import {ProductThumb} from '@/components/shop/seller-list/ProductThumb'
import {Money} from '@/components/studio-kit/Money'
import {Status} from '@/components/studio-kit/Status'
import {toneForRole} from '@/components/studio-kit/tones'
import {Text} from '@/components/Text/Text'
import {ACCENT_RAMP, atoms as a, STATUS_FILL, useTheme} from '@/components/theme'
import {isFetchedOrder, piecesOf} from '@/lib/orders/goods'
import {isToDo, sellerStatusOf} from '@/lib/orders/sale'
import {ORDER_STATUSES} from '@/lib/orders/statuses'
import {sellerLabelOf} from '@/lib/shop/market/order-status'
import {useGetTimeAgo} from '@/lib/strings/time-ago'
import type {CommerceOrder} from '@/lib/trade/api/types'
import {useTickEveryMinute} from '@/state/device/tick'
import {useAdvance} from '@/state/orders/useAdvance'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'
import {ActionBtn, MetaBadge, OrderCard} from './pieces'

interface Props {
  order: CommerceOrder
  /** Somebody has brought the order and its cash: the seller says on its page that they have it. */
  isCashDue: boolean
}

/** An order, with the one thing that is to be done next. */
export function SaleCard({order, isCashDue}: Props) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const {row, inLine} = useReading()
  const navigation = useNavigationDeduped()
  const getTimeAgo = useGetTimeAgo()
  const now = useTickEveryMinute()
  const buyerName = useBuyerName()(order)
  const deliveries = useDeliveryLabels()
  const shipping = useDialogControl()
  const {next, label, isBusy, press} = useAdvance(order, shipping.open, true)

  const {id, paymentMethod, createdAt} = order
  const quantity = piecesOf(order)
  const status = sellerStatusOf(order)
  const way = isFetchedOrder(order) ? 'pickup' : order.deliveryMethod
  const title = order.productTitle || order.serviceTitle || t`An order`
  const known = sellerLabelOf(order)
  const stands = known ? t(known) : status
  const about = inLine(buyerName, getTimeAgo(createdAt, now))
  const small = {size: 'xs', fill: atoms.text_contrast_medium.color} as const
  const delivery = way === 'in_person' ? t`In person` : way && deliveries[way]
  const isEnd = !!next && ORDER_STATUSES.done.includes(next)
  return (
    <View style={[a.px_lg, a.pb_sm]}>
      <OrderCard
        testID={`sales-${id}`}
        color={isToDo(order) ? STATUS_FILL[orderRole(status)] : undefined}
        accessibilityHint={t`Opens the order`}
        onPress={() => navigation.navigate('OrderDetail', {orderId: id})}
        actions={
          !isCashDue &&
          next &&
          label && (
            <View style={[row, a.px_md, a.pb_md]}>
              <ActionBtn
                testID={`salesNext-${id}`}
                label={label}
                color={isEnd ? STATUS_FILL.success : ACCENT_RAMP.primary_600}
                loading={isBusy}
                onPress={press}
              />
            </View>
          )
        }
      >
        <View style={[row, a.align_center, a.gap_md]}>
          <ProductThumb uri={order.productImage} />
          <BesideWords>
            <RowWords>
              <Text emoji numberOfLines={2} style={[a.text_md, a.font_medium, a.leading_snug]}>
                {title}
              </Text>
              <Text
                emoji
                numberOfLines={2}
                style={[a.text_sm, a.leading_snug, atoms.text_contrast_medium]}
              >
                {about}
              </Text>
            </RowWords>
            <RowEnd>
              <Money amount={order.total} currency={order.currency ?? ''} />
              <Status label={stands} tone={toneForRole(orderRole(status))} />
            </RowEnd>
          </BesideWords>
        </View>
        <View style={[row, a.flex_wrap, a.gap_xs]}>
          <MetaBadge
            icon={<Bag {...small} />}
            label={t`${plural(quantity, {one: '# piece', other: '# pieces'})}`}
          />
          <MetaBadge
            icon={<Dollar {...small} />}
            label={paymentMethod === 'stripe' ? t`Card` : t`Cash`}
          />
          {!!delivery && <MetaBadge icon={<Car {...small} />} label={delivery} />}
        </View>
      </OrderCard>
      <ShippingDialog control={shipping} order={order} />
    </View>
  )
}
