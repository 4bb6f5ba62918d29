import type {I18n} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import {money} from '@/components/trade/money'
import type {Stay} from '@/lib/stays/stay'

/** What a night costs. */
export function nightPrice({price, currency}: Pick<Stay, 'price' | 'currency'>, i18n: I18n) {
  if (price === null) return i18n._(msg`On request`)
  if (price === 0) return i18n._(msg`Free`)
  const amount = money(price, currency)
  return i18n._(msg`${amount} a night`)
}
