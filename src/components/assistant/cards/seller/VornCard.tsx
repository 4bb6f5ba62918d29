import {View} from 'react-native'
import {asWritten} from '@/base/values'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {atoms as a, useStatusColors} from '@/components/theme'
import type {AnswerCard, CardConfirmRequest} from '@/lib/assistant/cards/card'

import {dismissCard, runCard} from '@/state/assistant/cards/run'
import {CardText, CardTitle} from '../interactive/kit'
import {ListingForm} from '../interactive/ListingForm'
import {renderInteractiveCard} from '../interactive/render'
import {ProductRows} from './ProductRows'
import {Card} from './pieces'

/**
 * Does what a card proposes, and tells people what became of it. False when it did not work; the key goes
 * with every try, so that the backend does it once.
 */
export type ConfirmCard = (
  request: CardConfirmRequest,
  options: {requestKey: string},
) => Promise<unknown>

interface Props {
  card: AnswerCard
  doConfirm: ConfirmCard
  onCancelConfirm?: () => void
}

/** A card that a seller gets. */
export function VornCard({card, doConfirm, onCancelConfirm}: Props) {
  switch (card.type) {
    case 'product-list':
      return <ProductRows card={card} />
    case 'product-draft':
      return (
        <ListingForm
          card={card}
          onCreate={args =>
            void runCard(card, requestKey =>
              doConfirm({method: 'createProduct', args}, {requestKey}),
            )
          }
          onDrop={() => {
            dismissCard(card)
            onCancelConfirm?.()
          }}
        />
      )
    case 'action-success':
      return <ActionSuccess card={card} />
    default:
      return renderInteractiveCard(card)
  }
}

function ActionSuccess({card}: {card: AnswerCard}) {
  const {row} = useReading()
  const {success} = useStatusColors()
  const [icon, title, message] = [card.icon, card.title, card.message].map(asWritten)
  return (
    <Card style={[row, a.align_center, a.gap_md, a.px_lg, a.py_md]}>
      <Text emoji aria-hidden style={[a.text_xl, {color: success}]}>
        {icon || '✓'}
      </Text>
      <View style={[a.flex_1, a.gap_2xs]}>
        {!!title && <CardTitle>{title}</CardTitle>}
        {!!message && <CardText>{message}</CardText>}
      </View>
    </Card>
  )
}
