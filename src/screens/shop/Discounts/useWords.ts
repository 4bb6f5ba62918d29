import {plural} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import type {Tone} from '@/components/studio-kit/tones'
import {money} from '@/components/trade/money'
import {dateFromKey} from '@/lib/days'
import type {Discount} from '@/lib/shop/api/discounts'
import {draftOf, type Standing, standingOf} from '@/lib/shop/discount'
import {DATE_PARTS} from '@/lib/strings/dates'
import {useTeamZone} from '@/state/bookings/queries/services/place-zone'
import {useStoreCurrency} from '@/state/money/queries/seller'

/** What there is to say of a code. */
export function useDiscountWords() {
  const {t, i18n} = useLingui()
  const {currency: own} = useStoreCurrency()
  const timeZone = useTeamZone()
  const standings: Record<Standing, {label: string; tone: Tone}> = {
    active: {label: t({message: 'Active', context: 'A discount'}), tone: 'positive'},
    off: {label: t({message: 'Off', context: 'A discount'}), tone: 'muted'},
    ended: {label: t({message: 'Ended', context: 'A discount'}), tone: 'muted'},
    'used-up': {label: t`Used up`, tone: 'warning'},
  }
  return (discount: Discount) => {
    const {discountType, discountValue, minOrderAmount, usageLimit, usageCount = 0} = discount
    const priceOf = (amount: number) => money(amount, discount.currency || own)
    const percent = i18n.number(discountValue / 100, {style: 'percent', maximumFractionDigits: 2})
    const off = discountType === 'percentage' ? percent : priceOf(discountValue)
    const least = minOrderAmount && priceOf(minOrderAmount)
    const {lastDay} = draftOf(discount, timeZone)
    const day = lastDay && i18n.date(dateFromKey(lastDay), DATE_PARTS)
    const limit = usageLimit && i18n.number(usageLimit)
    const used = i18n.number(usageCount)
    return {
      standing: standings[standingOf(discount)],
      worth: least ? t`${off} off from ${least}` : t`${off} off`,
      details: [
        limit
          ? t`${used} of ${limit} used`
          : t`${plural(usageCount, {0: 'Not used yet', one: 'Used once', other: 'Used # times'})}`,
        day && t`Until ${day}`,
      ]
        .filter(Boolean)
        .join(' · '),
    }
  }
}
