import type {KeptMessage} from '@/lib/assistant/api/conversations'
import type {AnswerCard} from '@/lib/assistant/cards/card'
import {type AskEntry, newKey} from './entry'

const isSetup = ({type, sid}: AnswerCard) => type === 'setup' && typeof sid === 'string'

/** The set-up that a kept conversation goes on with. */
export const setupIdOf = (messages: readonly KeptMessage[]): string | undefined =>
  messages.flatMap(({cards}) => cards).find(isSetup)?.sid as string | undefined

const picturesOf = (cards: readonly AnswerCard[]): string[] =>
  cards
    .filter(({type}) => type === 'user-images')
    .flatMap(({images}) => (Array.isArray(images) ? images : []))
    .filter(image => typeof image === 'string')

/** A question of back then waits for no answer any more. */
const asOfThen = (card: AnswerCard): AnswerCard =>
  card.type === 'vorn-question' && !card.answered ? {...card, stale: true} : card

/** A kept conversation as it is shown: without what only the app itself reads, and without empty turns. */
export const entriesOf = (messages: readonly KeptMessage[]): AskEntry[] =>
  messages.flatMap(({role, content, cards: all}) => {
    const cards = all.filter(({type}) => type !== 'setup' && type !== 'user-images').map(asOfThen)
    const images = picturesOf(all)
    if (!content && !cards.length && !images.length) return []
    const entry: AskEntry = {
      key: newKey(),
      role: role === 'assistant' ? 'assistant' : 'user',
      text: content,
      ...(cards.length > 0 && {cards}),
      ...(images.length > 0 && {images}),
    }
    return [entry]
  })
