import {useLingui} from '@lingui/react/macro'
import {useReading} from '@/components/kit/reading'
import {useAside} from '@/components/shop/market/MarketCard'
import type {FoodStore} from '@/lib/food/api/records'
import {fromCents} from '@/lib/food/cents'
import {isOpenNow, waysOf} from '@/lib/food/kitchen'
import {useMoney} from './money'

/** What a kitchen tells of itself: how good and how far it is, and what it takes for bringing a meal. */
export function useKitchenFacts(store: FoodStore) {
  const {t, i18n} = useLingui()
  const {inLine} = useReading()
  const money = useMoney()
  const far = useAside({km: store.distance_km, minutes: null})
  const {eta_minutes, rating, delivery, currency} = store
  const isClosed = !isOpenNow(store)
  const brings = waysOf(store).includes('delivery')
  const fee = money(fromCents(delivery?.fee_cents ?? 0), currency)
  return {
    isClosed,
    facts: inLine(
      rating !== null && `★ ${i18n.number(rating)}`,
      isClosed ? t`Closed now` : eta_minutes !== null && t`${eta_minutes} min`,
      far,
    ),
    delivery: !brings
      ? t`Pickup only`
      : store.delivers_here === false
        ? t`Doesn’t deliver here`
        : delivery?.fee_cents
          ? t`${fee} delivery`
          : t`Free delivery`,
  }
}
