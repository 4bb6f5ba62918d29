import type {MessageDescriptor} from '@lingui/core'
import {msg, plural} from '@lingui/core/macro'
import {writePrice} from '@/lib/currency/currency'

interface Briefing {
  title: string
  detail: string | null
  /** The seller has something to do. */
  isAction: boolean
}

interface Summary {
  pendingOrders: number
  lowStockCount: number
  /** Not all products were looked at. */
  isMoreLow?: boolean
  totalRevenue: number
}

type Translate = (words: MessageDescriptor) => string

/** How the shop stands, in a sentence: what waits comes before what is running low. */
export function getBriefing(
  {pendingOrders, lowStockCount, isMoreLow, totalRevenue}: Summary,
  translate: Translate,
  currency: string,
): Briefing {
  if (pendingOrders > 0) {
    return {
      title: translate(waiting(pendingOrders)),
      detail: translate(msg`Look at them first: people are waiting.`),
      isAction: true,
    }
  }
  if (lowStockCount > 0) {
    return {
      title: translate(isMoreLow ? msg`Some products are running low` : low(lowStockCount)),
      detail: translate(msg`Restock before you run out.`),
      isAction: true,
    }
  }
  if (totalRevenue > 0) {
    const amount = writePrice(totalRevenue, currency)
    return {
      title: translate(msg`Your shop has earned ${amount} so far`),
      detail: translate(msg`There is nothing to confirm.`),
      isAction: false,
    }
  }
  return {title: translate(msg`Your shop is open`), detail: null, isAction: false}
}

const waiting = (count: number) =>
  msg`${plural(count, {one: '# sale to confirm', other: '# sales to confirm'})}`
const low = (count: number) =>
  msg`${plural(count, {one: '# product is running low', other: '# products are running low'})}`
