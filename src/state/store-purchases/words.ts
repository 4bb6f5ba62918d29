import type {MessageDescriptor} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import type {CoinPurchaseError} from './hooks'
import type {PurchaseError} from './store'

const WORDS: {[code in CoinPurchaseError['code']]: MessageDescriptor} = {
  CANCELLED: msg`Nothing was bought.`,
  ALREADY_OWNED: msg`You own this already.`,
  PRODUCT_NOT_FOUND: msg`This isn't sold in your store at the moment.`,
  PAYMENT_FAILED: msg`The purchase didn't go through. Please try again.`,
  VALIDATION_FAILED: msg`Your purchase couldn't be checked yet. It has been saved and will be credited.`,
}

/** What people read of a purchase that failed: its own message is English. */
export const purchaseWords = (
  translate: (message: MessageDescriptor) => string,
  {code}: Pick<PurchaseError | CoinPurchaseError, 'code'>,
): string => translate(WORDS[code])
