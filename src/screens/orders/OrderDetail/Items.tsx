import {plural} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import {ShoppingBag_Stroke2_Corner0_Rounded as Bag} from '@/components/icons/ShoppingBag'
import {DishRow} from '@/components/orders/DishRow'
import {ProductThumb} from '@/components/shop/seller-list/ProductThumb'
import {Row} from '@/components/studio-kit/Row'
import {Surface} from '@/components/studio-kit/Surface'
import {writePrice} from '@/lib/currency/currency'
import {foodLinesOf, foodOrderExtras} from '@/lib/food/order'
import type {CommerceOrder} from '@/lib/trade/api/types'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'

const SIDE = 56

/** What was ordered, and what it costs in all. */
export function Items({order}: {order: CommerceOrder}) {
  const {t} = useLingui()
  const navigation = useNavigationDeduped()
  const {productId, productTitle, serviceTitle, productImage, quantity = 1} = order
  const {total, currency} = order
  const dishes = foodLinesOf(order)
  const {deliveryFeeCents, tipCents} = foodOrderExtras(order)
  const price = (amount: number) => writePrice(amount, currency)
  return (
    <Surface>
      {dishes.length > 0 ? (
        dishes.map((dish, index) => (
          <DishRow key={dish.id ?? index} dish={dish} currency={currency} />
        ))
      ) : (
        <Row
          testID="orderItem"
          leading={<ProductThumb uri={productImage} size={SIDE} icon={Bag} />}
          title={serviceTitle || productTitle || t`Order`}
          titleLines={3}
          subtitle={t`${plural(quantity, {one: '# piece', other: '# pieces'})}`}
          accessibilityHint={productId && t`Opens the product`}
          chevron={!!productId}
          onPress={productId ? () => navigation.navigate('ProductDetail', {productId}) : undefined}
        />
      )}
      {!!deliveryFeeCents && <Row title={t`Delivery`} value={price(deliveryFeeCents / 100)} />}
      {!!tipCents && <Row title={t`Tip`} value={price(tipCents / 100)} />}
      <Row title={t`Total`} sum={price(total)} />
    </Surface>
  )
}
