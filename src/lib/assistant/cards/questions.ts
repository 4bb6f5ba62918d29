import {asWritten} from '@/base/values'
import type {AnswerCard} from './card'
import {asRecords} from './fields'

/** Whether it still waits for its answer. */
export const isOpenQuestion = ({type, answered, stale}: AnswerCard) =>
  type === 'vorn-question' && !answered && stale !== true

/** The thread with the choice noted on the last question that offers it; nothing when none does. */
export function withChoice<Turn extends {cards?: AnswerCard[]}>(
  thread: readonly Turn[],
  label: string,
): Turn[] | undefined {
  const offers = (card: AnswerCard) =>
    isOpenQuestion(card) &&
    asRecords(card.options).some(option => asWritten(option.label) === label)
  const card = thread.flatMap(({cards = []}) => cards).findLast(offers)
  if (!card) return undefined
  const answered = {...card, answered: label}
  return thread.map(turn =>
    turn.cards?.includes(card)
      ? {...turn, cards: turn.cards.map(one => (one === card ? answered : one))}
      : turn,
  )
}
