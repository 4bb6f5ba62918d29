/*
 * Draws the live panels of the shop that can stand in a conversation: customers, discounts, low
 * stock, products, orders and revenue. Each asks for its data through the same hook, returns
 * nothing when there is nothing to show, and otherwise fills the shared frame with a few rows or
 * tiles. The replies are loosely typed, so fields are read through helpers that take several
 * possible names. Hooks stand above the early return in each panel and have to stay there, because
 * their order may not change between renders.
 */
import {plural} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import {StyleSheet, View} from 'react-native'
import {VORN} from '@/components/assistant/tokens'
import {readingOf} from '@/components/kit/reading'
import {orderRole} from '@/components/orders/role'
import {useOrderStatusLabels} from '@/components/shop/seller-list/status-labels'
import {Text} from '@/components/Text/Text'
import {atoms as a, tint, useStatusColors, useTheme} from '@/components/theme'
import {sellerStatusOf} from '@/lib/orders/sale'
import {isolated} from '@/lib/strings/text'
import {useSegmentLabels} from '@/screens/orders/Customers/words'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'
import {
  countIn,
  listIn,
  moneyIn,
  runsLow,
  stockOf,
  stockRole,
  textIn,
  useExchange,
} from '@/state/studio/queries/exchange'
import {CompactRow, ExchangeBlock} from './ExchangeBlock'

/**
 * Fixed colours that don't follow the theme. Opacity digits are added to the red one below, so it
 * has to stay a six-digit hex value.
 */
const GREY = '#9CA3AF'
const RED = '#EF4444'
const AMBER = '#F59E0B'

/**
 * What the renderer hands to any panel. It passes no handler when it has no way to open the full
 * view in place, and the panel then navigates by itself.
 */
export interface BlockProps {
  /** Without it the page opens that has all of it. */
  onExpand?: () => void
  isRTL: boolean
}

/**
 * A lookup may miss, since the keys come from the reply. The type makes each use name a fallback.
 */
type Labels = Readonly<Record<string, string | undefined>>

export function CustomersCompact({onExpand, isRTL}: BlockProps) {
  const {t} = useLingui()
  const {success, danger} = useStatusColors()
  const navigation = useNavigationDeduped()
  const labels: Labels = useSegmentLabels()
  // The first argument names the request, the second is the path with its limit.
  const reply = useExchange('customers', 'customers?limit=10')
  const customers = listIn(reply, 'customers')
  // The counts come from the reply's own summary and not from the listed customers. A missing
  // summary is read as an empty one.
  const [vip, atRisk] = ['vip', 'at_risk'].map(name =>
    countIn((reply?.segments ?? {}) as Record<string, unknown>, name),
  )
  // A reply without customers still gives a panel if one of the segments has members; the header
  // then goes without a number.
  if (!customers.length && vip <= 0 && atRisk <= 0) return null
  // Keyed by the raw segment names, the same ones that are counted above.
  const colors: Labels = {vip: success, at_risk: danger}
  // The header counts the whole list while only the first three get a row: with 8 customers it
  // says 8.
  const shown = customers.slice(0, 3)
  return (
    <ExchangeBlock
      title={t`Customers`}
      icon="👥"
      count={customers.length || undefined}
      expandLabel={t`View all customers →`}
      onExpand={onExpand ?? (() => navigation.navigate('Customers'))}
      isRTL={isRTL}
    >
      {(vip > 0 || atRisk > 0) && (
        <View style={[readingOf(isRTL).row, a.gap_sm]}>
          {vip > 0 && <Chip label={t`${vip} VIP`} color={success} ground={tint(success, '14')} />}
          {atRisk > 0 && <Chip label={t`${atRisk} At Risk`} color={danger} ground={`${RED}14`} />}
        </View>
      )}
      {shown.map((customer, at) => {
        // A segment without a label is shown by its raw name in grey, and a missing one leaves the
        // status empty.
        const segment = textIn(customer, 'segment') ?? ''
        // Isolated before it goes into the sentence, so that the amount keeps its own direction in
        // a right-to-left text.
        const spent = isolated(moneyIn(customer, 'total_spent', 'totalSpent'))
        return (
          <CompactRow
            key={at}
            primary={textIn(customer, 'name', 'handle') ?? t`Unknown`}
            secondary={t`${spent} spent`}
            status={labels[segment] ?? segment}
            statusColor={colors[segment] ?? GREY}
            isRTL={isRTL}
            showSeparator={at < shown.length - 1}
          />
        )
      })}
    </ExchangeBlock>
  )
}

/**
 * Takes its ground ready made, with the opacity already in it.
 */
const Chip = ({label, color, ground}: {label: string; color: string; ground: string}) => (
  <View style={[styles.chip, {backgroundColor: ground}]}>
    <Text style={[a.text_xs, a.font_semi_bold, a.tabular, {color}]}>{label}</Text>
  </View>
)

/**
 * Shows the first three discounts, each with its value, how often it was used and whether it is
 * active.
 */
export function DiscountCompact({onExpand, isRTL}: BlockProps) {
  const {t} = useLingui()
  const {success} = useStatusColors()
  const navigation = useNavigationDeduped()
  // An absent reply and an empty list look alike from here on, and the panel stays away for both.
  const discounts = listIn(useExchange('discounts', 'discounts?limit=5'), 'discounts')
  if (!discounts.length) return null
  const shown = discounts.slice(0, 3)
  return (
    <ExchangeBlock
      title={t`Discounts`}
      icon="🏷️"
      count={discounts.length}
      expandLabel={t`Manage discounts →`}
      onExpand={onExpand ?? (() => navigation.navigate('Discounts'))}
      isRTL={isRTL}
    >
      {shown.map((discount, at) => {
        // Only this exact type makes a percentage; anything else is read as money. A value of 15
        // reads "15%" in the first case.
        const isPercent = textIn(discount, 'discountType', 'type') === 'percentage'
        const value = isPercent
          ? `${countIn(discount, 'discountValue', 'value')}%`
          : moneyIn(discount, 'discountValue', 'value')
        const count = countIn(discount, 'usageCount', 'usage_count')
        // Strictly true: a missing flag, or the text "true", counts as inactive.
        const isActive = discount.active === true
        return (
          <CompactRow
            key={at}
            primary={textIn(discount, 'code') ?? ''}
            secondary={t`${value} · ${plural(count, {one: 'Used # time', other: 'Used # times'})}`}
            status={
              isActive
                ? t({message: 'Active', context: 'A discount'})
                : t({message: 'Inactive', context: 'A discount'})
            }
            statusColor={isActive ? success : GREY}
            isRTL={isRTL}
            showSeparator={at < shown.length - 1}
          />
        )
      })}
    </ExchangeBlock>
  )
}

/**
 * Warns of products that run low, and shows no panel when none does.
 */
export function InventoryCompact({onExpand, isRTL}: BlockProps) {
  const {t} = useLingui()
  const navigation = useNavigationDeduped()
  const reply = useExchange('inventory-low-stock', 'products?limit=50')
  // Filtered here and before the cut, so the rows are the first five that run low and the header
  // counts all of them in the reply. With 7 low products it says 7 above 5 rows.
  const low = listIn(reply, 'products').filter(runsLow)
  if (!low.length) return null
  const shown = low.slice(0, 5)
  return (
    <ExchangeBlock
      title={t`Low Stock Alerts`}
      icon="📦"
      count={low.length}
      accentColor={AMBER}
      expandLabel={t`View inventory →`}
      onExpand={onExpand ?? (() => navigation.navigate('Inventory'))}
      isRTL={isRTL}
    >
      {shown.map((product, at) => {
        // Zero switches both the words and the colour: 3 reads "3 left" in amber, 0 reads "Out of
        // stock" in red.
        const left = stockOf(product)
        return (
          <CompactRow
            key={at}
            primary={textIn(product, 'title', 'name') ?? t`Untitled`}
            secondary={moneyIn(product, 'price')}
            status={left ? t`${left} left` : t`Out of stock`}
            statusColor={left ? AMBER : RED}
            isRTL={isRTL}
            showSeparator={at < shown.length - 1}
          />
        )
      })}
    </ExchangeBlock>
  )
}

/**
 * Shows the first five products with price and stock, whether they run low or not.
 */
export function ProductsCompact({onExpand, isRTL}: BlockProps) {
  const {t} = useLingui()
  const colors = useStatusColors()
  const navigation = useNavigationDeduped()
  const products = listIn(useExchange('products', 'products?limit=10'), 'products')
  if (!products.length) return null
  const shown = products.slice(0, 5)
  return (
    <ExchangeBlock
      title={t`Products`}
      icon="🛍️"
      count={products.length}
      expandLabel={t`Manage all products →`}
      onExpand={onExpand ?? (() => navigation.navigate('Products'))}
      isRTL={isRTL}
    >
      {shown.map((product, at) => {
        // A number below zero is not printed: the row then just says "In stock". Zero is printed,
        // as "0 in stock".
        const stock = stockOf(product)
        // The colour follows the product's stock role and not the words beside it.
        return (
          <CompactRow
            key={at}
            primary={textIn(product, 'title', 'name') ?? t`Untitled`}
            secondary={moneyIn(product, 'price')}
            status={stock < 0 ? t`In stock` : t`${stock} in stock`}
            statusColor={colors[stockRole(product)]}
            isRTL={isRTL}
            showSeparator={at < shown.length - 1}
          />
        )
      })}
    </ExchangeBlock>
  )
}

/**
 * Shows the first three orders as the seller sees them, with buyer, title, total and status.
 */
export function OrdersCompact({onExpand, isRTL}: BlockProps) {
  const {t} = useLingui()
  const colors = useStatusColors()
  const navigation = useNavigationDeduped()
  const labels: Labels = useOrderStatusLabels()
  const orders = listIn(useExchange('orders', 'orders/seller?limit=10'), 'orders')
  if (!orders.length) return null
  const shown = orders.slice(0, 3)
  return (
    <ExchangeBlock
      title={t`Orders`}
      icon="🧾"
      count={orders.length}
      expandLabel={t`View all orders →`}
      onExpand={onExpand ?? (() => navigation.navigate('OrdersCommand'))}
      isRTL={isRTL}
    >
      {shown.map((order, at) => {
        // The raw status is not shown directly: it is combined with the confirmation and the
        // fulfilment type first. Label and colour both use the result, so they can't disagree. An
        // order without a status is taken as pending.
        const status = sellerStatusOf({
          status: textIn(order, 'status') ?? 'pending',
          confirmedAt: textIn(order, 'confirmedAt'),
          fulfillmentType: textIn(order, 'fulfillmentType'),
        })
        // May be missing. The empty part is then dropped before joining, so no stray dot stands in
        // front of the total.
        const title = textIn(order, 'productTitle', 'serviceTitle')
        return (
          <CompactRow
            key={at}
            primary={textIn(order, 'buyerDisplayName', 'buyerName', 'customerName') ?? t`Customer`}
            secondary={[title, moneyIn(order, 'totalAmount', 'total')].filter(Boolean).join(' · ')}
            status={labels[status] ?? status}
            statusColor={colors[orderRole(status)]}
            isRTL={isRTL}
            showSeparator={at < shown.length - 1}
          />
        )
      })}
    </ExchangeBlock>
  )
}

/**
 * Shows four figures from one summary instead of a list, so there are no rows and no number in the
 * header.
 */
export function RevenueCompact({onExpand, isRTL}: BlockProps) {
  const {t} = useLingui()
  const navigation = useNavigationDeduped()
  const summary = useExchange('revenue-summary', 'sales-summary')
  // Only a missing summary hides the panel; a shop whose figures are all zero still gets its
  // tiles.
  if (!summary) return null
  return (
    <ExchangeBlock
      title={t`Revenue`}
      icon="📊"
      expandLabel={t`Full analytics →`}
      onExpand={onExpand ?? (() => navigation.navigate('Analytics'))}
      isRTL={isRTL}
    >
      <View style={[readingOf(isRTL).row, a.flex_wrap, a.gap_sm]}>
        <Tile label={t`Total Orders`} value={String(countIn(summary, 'total_orders'))} />
        <Tile
          label={t({message: 'Pending', context: 'Orders'})}
          value={String(countIn(summary, 'pending_orders'))}
        />
        <Tile isLarge label={t`Revenue`} value={moneyIn(summary, 'total_revenue')} />
        <Tile label={t`This Month`} value={moneyIn(summary, 'month_revenue')} />
      </View>
    </ExchangeBlock>
  )
}

/**
 * A figure above its label, read out as one element. A long amount shrinks to 70 percent of its
 * size at most before it is cut, which keeps it on one line.
 */
function Tile({label, value, isLarge}: {label: string; value: string; isLarge?: boolean}) {
  const {atoms} = useTheme()
  return (
    <View accessible style={[a.align_center, atoms.bg_contrast_50, styles.tile]}>
      <Text
        adjustsFontSizeToFit
        minimumFontScale={0.7}
        numberOfLines={1}
        style={[
          a.font_bold,
          a.tabular,
          a.text_center,
          isLarge ? {fontSize: 18, color: VORN.amber} : {fontSize: 15},
        ]}
      >
        {isolated(value)}
      </Text>
      <Text style={[a.text_xs, a.text_center, atoms.text_contrast_medium]}>{label}</Text>
    </View>
  )
}

/**
 * Two tiles of 46 percent fit side by side with room for the gap and a third does not, so four
 * make two rows. Growing then fills the width that is left.
 */
const styles = StyleSheet.create({
  chip: {paddingHorizontal: 8, paddingVertical: 3, borderRadius: 999},
  tile: {flexBasis: '46%', flexGrow: 1, gap: 2, padding: 12, borderRadius: 10},
})
