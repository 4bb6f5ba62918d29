import type {MessageDescriptor} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import type {CoinPurchaseError} from './hooks'
import type {PurchaseError} from './store'

const WORDS: {[code in CoinPurchaseError['code']]: MessageDescriptor} = {
  CANCELLED: msg`Nothing was bought.`,
  // There is one product for each price, whoever the creator is.
  ALREADY_OWNED: msg`You already have a subscription at this price. The app store sells each of them once, for one creator.`,
  PRODUCT_NOT_FOUND: msg`This isn’t sold in your store at the moment.`,
  PAYMENT_FAILED: msg`The purchase did not go through. Please try again.`,
  VALIDATION_FAILED: msg`Your purchase could not be checked yet. It has been saved and will be credited.`,
}

/** What people read of a purchase that failed: its own message is English. */
export const purchaseWords = (
  translate: (message: MessageDescriptor) => string,
  {code}: Pick<PurchaseError | CoinPurchaseError, 'code'>,
): string => translate(WORDS[code])
