import type {KeptMessage} from '@/lib/assistant/api/conversations'
import type {AnswerCard} from '@/lib/assistant/cards/card'
import {keptParts} from '@/lib/assistant/cards/kept'
import {type AskEntry, newKey} from './entry'

const isSetup = ({type, sid}: AnswerCard) => type === 'setup' && typeof sid === 'string'

/** The set-up that a kept conversation goes on with. */
export const setupIdOf = (messages: readonly KeptMessage[]): string | undefined =>
  messages.flatMap(({cards}) => cards).find(isSetup)?.sid as string | undefined

/** A kept conversation as it is shown: without what only the app itself reads, and without empty turns. */
export const entriesOf = (messages: readonly KeptMessage[]): AskEntry[] =>
  messages.flatMap(({role, content, cards: all}) => {
    const {cards, images} = keptParts(all)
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
