import type {AnswerCard} from './card'

const isPictures = ({type}: AnswerCard) => type === 'user-images'
/** By it the Ask screen finds the set-up of a business again. */
const isSetup = ({type}: AnswerCard) => type === 'setup'

/** A question of back then waits for no answer any more. */
const asOfThen = (card: AnswerCard): AnswerCard =>
  card.type === 'vorn-question' && !card.answered ? {...card, stale: true} : card

/** What a kept message shows beside its words: the cards that are for reading, and the user's pictures. */
export function keptParts(all: readonly AnswerCard[]): {cards: AnswerCard[]; images: string[]} {
  const images = all
    .filter(isPictures)
    .flatMap(({images}) => (Array.isArray(images) ? images : []))
    .filter(image => typeof image === 'string')
  const cards = all.filter(card => !isPictures(card) && !isSetup(card)).map(asOfThen)
  return {cards, images}
}
