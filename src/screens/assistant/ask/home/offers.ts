import type {I18n} from '@lingui/core'
import {type AssistantAct, type VornIdea, vornIdeas} from '@/lib/assistant/ideas/ideas'
import type {SellerRole} from '@/state/assistant/talk/seller-role'
import {type SellerChip, sellerChips} from '../seller/chips'

export type Offer = VornIdea | SellerChip

/** With what else stands on the page, they are to fit on a small phone. */
export const MOST_OFFERS = 5

/** What an idea would say again beside a chip of the seller's. */
const SAME_AS: Record<SellerChip['key'], AssistantAct['kind'] | undefined> = {
  setup: 'sell',
  photo: 'list',
  week: 'ask',
  post: undefined,
}

interface Wanted {
  i18n: I18n
  now: Date
  turn: number
  role: SellerRole
}

/** What one could ask for now, one of each kind. Who sells finds the shop first, all others their own day. */
export function offersOf({i18n, now, turn, role}: Wanted): Offer[] {
  const chips = sellerChips(i18n, role)
  const kinds = new Set(chips.map(({key}) => SAME_AS[key]))
  // Nobody who may have a shop is asked to open one.
  if (!role) kinds.add('sell')
  const hasShop = role === 'seller'
  const ideas = vornIdeas({i18n, now, turn, hasShop, most: Number.POSITIVE_INFINITY})
    .filter(({act: {kind}}) => !kinds.has(kind) && kinds.add(kind))
    .slice(0, MOST_OFFERS - chips.length)
  return hasShop ? [...chips, ...ideas] : [...ideas, ...chips]
}
