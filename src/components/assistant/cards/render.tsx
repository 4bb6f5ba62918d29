import {View} from 'react-native'
import {atoms as a} from '@/components/theme'
import {cardRuns} from '@/lib/assistant/cards/buyer'
import type {AnswerCard} from '@/lib/assistant/cards/card'
import {BuyerCards} from './buyer/BuyerCards'
import {type ConfirmCard, VornCard} from './seller/VornCard'

/** The cards of an answer, in their order. */
export const renderVornCards = (
  cards: readonly AnswerCard[],
  doConfirm: ConfirmCard,
  onCancelConfirm?: () => void,
) =>
  cardRuns(cards).map(({key, buyer, card}) =>
    buyer ? (
      <BuyerCards key={key} cards={buyer} />
    ) : (
      <View key={key} style={a.py_sm}>
        <VornCard card={card} doConfirm={doConfirm} onCancelConfirm={onCancelConfirm} />
      </View>
    ),
  )
