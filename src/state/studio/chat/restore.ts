import type {KeptMessage} from '@/lib/assistant/api/conversations'
import type {AnswerCard} from '@/lib/assistant/cards/card'
import {keptParts} from '@/lib/assistant/cards/kept'
import type {ChatMessage} from './message'

/**
 * A kept conversation as it is shown again: a question of back then waits for no answer, and of the
 * previews of a shop only the newest is live.
 */
export function restoredMessages(kept: readonly KeptMessage[]): ChatMessage[] {
  let hasPreview = false
  const onlyNewestLive = (card: AnswerCard): AnswerCard => {
    if (card.type !== 'storefront-preview') return card
    const isOld = hasPreview
    hasPreview = true
    return isOld ? {...card, superseded: true} : card
  }
  return kept
    .toReversed()
    .map(({id, role, content, cards: all, created_at, model}): ChatMessage => {
      const {cards: shown, images} = keptParts(all)
      const cards = shown.map(onlyNewestLive)
      return {
        id: id ?? `h${Date.now()}_${Math.random()}`,
        role,
        model,
        text: content || undefined,
        ts: Date.parse(created_at),
        ...(images.length && {images}),
        ...(cards.length && {cards}),
      }
    })
    .reverse()
}
