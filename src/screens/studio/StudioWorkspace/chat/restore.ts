import type {KeptMessage} from '@/lib/assistant/api/conversations'
import type {AnswerCard} from '@/lib/assistant/cards/card'
import type {ChatMessage} from './message'

const isImages = ({type}: AnswerCard) => type === 'user-images'
/** By it the Ask screen finds the set-up of a business again. */
const isSetup = ({type}: AnswerCard) => type === 'setup'

function picturesOf(cards: readonly AnswerCard[]): string[] {
  const images = cards.find(isImages)?.images
  return Array.isArray(images) ? images.filter(image => typeof image === 'string') : []
}

/**
 * A kept conversation as it is shown again: a question of back then waits for no answer, and of the
 * previews of a shop only the newest is live.
 */
export function restoredMessages(kept: readonly KeptMessage[]): ChatMessage[] {
  let hasPreview = false
  const asOfThen = (card: AnswerCard): AnswerCard => {
    if (card.type === 'vorn-question' && !card.answered) return {...card, stale: true}
    if (card.type !== 'storefront-preview') return card
    const isOld = hasPreview
    hasPreview = true
    return isOld ? {...card, superseded: true} : card
  }
  return kept
    .toReversed()
    .map(({id, role, content, cards: all, created_at, model}): ChatMessage => {
      const images = picturesOf(all)
      const cards = all.filter(card => !isImages(card) && !isSetup(card)).map(asOfThen)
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
