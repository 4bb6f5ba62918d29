import {cardRuns} from '@/lib/assistant/cards/buyer'
import type {AnswerCard, CardConfirmRequest} from '@/lib/assistant/cards/card'
import {BuyerCards} from './buyer/BuyerCards'

type Confirm = (request: CardConfirmRequest) => Promise<unknown>

/** The cards of an answer, in their order. */
export const renderVornCards = (
  cards: readonly AnswerCard[],
  _doConfirm: Confirm,
  _onCancelConfirm?: () => void,
) => cardRuns(cards).map(({key, buyer}) => buyer && <BuyerCards key={key} cards={buyer} />)
