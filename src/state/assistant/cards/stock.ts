import {i18n} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import type {AnswerCard} from '@/lib/assistant/cards/card'
import {asNumber} from '@/lib/assistant/cards/fields'
import {getProduct} from '@/lib/shop/api/products'
import {isCounted} from '@/lib/shop/stock'
import {isUnanswered} from '@/state/assistant/card-runs'
import {executeAction} from '@/state/assistant/execute'
import * as Toast from '@/state/shell/toasts'
import {runCard} from './run'

/** How many more or fewer went out with a card. */
const sent = new WeakMap<AnswerCard, number>()

/**
 * Somebody has counted so many, and some may have been sold since the card was made. Where the card knows of no stock,
 * it is so many more or fewer.
 */
export const adjustStock = (card: AnswerCard, count: number, done: string) =>
  runCard(
    card,
    async requestKey => {
      const quantity = isUnanswered(requestKey) ? sent.get(card) : await changeTo(card, count)
      if (quantity === undefined) {
        Toast.show(i18n._(msg`The stock could not be loaded.`), {type: 'error'})
        return false
      }
      sent.set(card, quantity)
      if (!quantity) return true
      return executeAction('adjustStock', {product_id: card.product_id, quantity}, {requestKey})
    },
    done,
  )

async function changeTo(card: AnswerCard, count: number) {
  if (asNumber(card.stock) === undefined) return count
  const product = await getProduct(String(card.product_id)).catch(() => undefined)
  return isCounted(product?.stock) ? count - product.stock : undefined
}
