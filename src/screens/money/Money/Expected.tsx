import {plural} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import {ShoppingBag_Stroke2_Corner0_Rounded as Bag} from '@/components/icons/ShoppingBag'
import {moneyText} from '@/components/studio-kit/Money'
import {Row} from '@/components/studio-kit/Row'
import {Surface} from '@/components/studio-kit/Surface'
import {roundMoney} from '@/lib/currency/sums'
import {toConfirmOf, useNeedsYou} from '@/state/notifications/badges/needs-you'

/** What comes once the seller says yes. It is in none of the sums yet. */
export function Expected({now, onOrders}: {now: Date; onOrders: () => void}) {
  const {t, i18n} = useLingui()
  const {sales} = toConfirmOf(useNeedsYou(), now)
  const lines = new Map<string, {amount: number; count: number}>()
  for (const {currency, total} of sales) {
    const {amount, count} = lines.get(currency) ?? {amount: 0, count: 0}
    lines.set(currency, {amount: roundMoney(amount + total, currency), count: count + 1})
  }
  if (!lines.size) return null
  return (
    <Surface>
      {[...lines].map(([currency, {amount, count}]) => (
        <Row
          key={currency}
          testID={`moneyExpected-${currency}`}
          icon={Bag}
          title={t`Expected`}
          subtitle={t`${plural(count, {one: '# sale is waiting for you to confirm', other: '# sales are waiting for you to confirm'})}`}
          subtitleLines={2}
          sum={moneyText(amount, currency, i18n.locale).shown}
          chevron
          accessibilityHint={t`Opens your orders`}
          onPress={onOrders}
        />
      ))}
    </Surface>
  )
}
