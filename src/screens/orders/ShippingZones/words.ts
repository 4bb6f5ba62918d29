/*
 * Puts rates into the words that the cards and the form show. The labels of the types are the
 * base; useRateWords builds a title and a line of details on them, and useCurrencyGap sets rates
 * against the currencies of what is sold. All are hooks, because the words follow the chosen
 * language.
 */
import {plural} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import {useReading} from '@/components/kit/reading'
import {money} from '@/components/trade/money'
import type {ZoneRate} from '@/lib/orders/api/shipping'
import {isSent} from '@/lib/orders/goods'
import {notCovered} from '@/lib/orders/shipping-zone'
import {useSoldIn} from '@/state/shop/sold-in'

export function useRateTypeLabels(): Record<ZoneRate['rateType'], string> {
  const {t} = useLingui()
  return {
    flat: t`Fixed price`,
    free: t({message: 'Free', context: 'Delivery'}),
    free_above: t`Free from an amount`,
    weight_based: t`By weight`,
  }
}

/** What a rate is called, and what else there is to know of it. */
export function useRateWords() {
  const {t} = useLingui()
  const labels = useRateTypeLabels()
  const kindOf = ({rateType, freeThreshold, currency}: ZoneRate) => {
    if (rateType === 'free') return t`Delivery is free`
    // Without a threshold there is no amount to name, so the plain label is used. A type without a
    // label shows its raw value.
    if (rateType !== 'free_above' || !freeThreshold) return labels[rateType] ?? rateType
    const amount = money(freeThreshold, currency)
    return t`Free from ${amount}`
  }
  return (rate: ZoneRate) => {
    const {estimatedDaysMin: least, estimatedDaysMax: most} = rate
    // Both ends are needed: 3 and 7 give '3 to 7 days', while 3 alone gives nothing.
    const days = least && most && t`${least} to ${plural(most, {one: '# day', other: '# days'})}`
    const label = labels[rate.rateType] ?? rate.rateType
    const title = rate.rateName || label
    const kind = kindOf(rate)
    // The kind is left out where the title already says it: a fixed price without a name has only
    // its days below. Named 'Post', it reads 'Fixed price · 3 to 7 days'.
    return {
      title,
      details: [kind !== title && kind, days].filter(Boolean).join(' · '),
    }
  }
}

/** What is sold in another currency can't be sent at these rates: its buyers read that the shop arranges it with them. */
export function useCurrencyGap(rates: readonly ZoneRate[]): string | undefined {
  const {t} = useLingui()
  const {listed} = useReading()
  const missing = listed(notCovered(rates, useSoldIn(isSent)))
  if (!missing) return undefined
  return t`Without a rate in ${missing}, delivery of what you sell in ${missing} is arranged with each buyer.`
}
