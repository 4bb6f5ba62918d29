import type {ComponentType} from 'react'
import type {AnswerCard} from '@/lib/assistant/cards/card'
import {InteractiveConfirmCard, ProposalCard} from './answers'
import {PlaybookAppliedCard, PlaybookSuggestCard, StorefrontPreviewCard} from './business-cards'
import {DiscountFormCard, OrderDetailActionsCard, ProductFormCard, StockAdjustCard} from './forms'
import {VornQuestionCard} from './VornQuestionCard'

const VIEWS: {[type: string]: ComponentType<{card: AnswerCard}>} = {
  'product-form': ProductFormCard,
  'order-detail-actions': OrderDetailActionsCard,
  'discount-form': DiscountFormCard,
  'stock-adjust': StockAdjustCard,
  'interactive-confirm': InteractiveConfirmCard,
  'vorn-proposal': ProposalCard,
  'storefront-preview': StorefrontPreviewCard,
  'vorn-question': VornQuestionCard,
  'playbook-suggest': PlaybookSuggestCard,
  'playbook-applied': PlaybookAppliedCard,
}

/** The view of a card that asks something of the user; nothing for any other. */
export function renderInteractiveCard(card: AnswerCard) {
  const {type} = card
  if (typeof type !== 'string' || !Object.hasOwn(VIEWS, type)) return null
  const View = VIEWS[type]!
  return <View card={card} />
}
