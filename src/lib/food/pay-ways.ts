import {isCardSurfaceEnabled} from '@/lib/money/card-settlement'
import type {StoreProfile} from '@/lib/trade/api/types'

/** How a meal is paid. A kitchen that takes no cards is paid in cash, whatever its shop says. */
export function mealPayWays(shop: StoreProfile | null | undefined, hasCardSheet: boolean) {
  const takesCards = hasCardSheet && isCardSurfaceEnabled(shop)
  return {takesCards, takesCash: !takesCards || shop?.codEnabled !== false}
}
