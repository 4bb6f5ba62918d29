import type {MessageDescriptor} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import {FEW_LEFT} from '@/lib/shop/limits'
import type {DeliveryMethod, ProductCondition, StoreProfile} from '@/lib/trade/api/types'

/** How the buyer gets it. */
export function deliveryWords(method?: DeliveryMethod): MessageDescriptor {
  switch (method) {
    case 'digital':
      return msg`Delivered as a file`
    case 'pickup':
      return msg`Picked up from the seller`
    case 'cod':
      return msg`Paid in cash on delivery`
    default:
      return msg`Sent to your address`
  }
}

/** Nothing where nobody said it: a used thing must not go as new. */
export function conditionWords(condition?: ProductCondition): MessageDescriptor | undefined {
  switch (condition) {
    case 'used':
      return msg`Used`
    case 'refurbished':
      return msg`Refurbished`
    case 'digital':
      return msg`Digital`
    case 'new':
      return msg({message: 'New', context: 'Condition of a thing on sale'})
  }
}

export function returnWords(policy?: StoreProfile['returnPolicy']): MessageDescriptor {
  switch (policy) {
    case '30_days':
      return msg`Returns within 30 days`
    case '14_days':
      return msg`Returns within 14 days`
    case '7_days':
      return msg`Returns within 7 days`
    case 'no_returns':
      return msg`No returns`
    default:
      return msg`Ask the seller about returns`
  }
}

/** What is said of the stock; nothing where none is left or nobody counts. */
export function stockWords(stock: number | undefined): MessageDescriptor | undefined {
  if (stock === undefined || stock <= 0) return
  return stock <= FEW_LEFT ? msg`Only ${stock} left` : msg`${stock} in stock`
}
