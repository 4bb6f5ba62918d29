import {View} from 'react-native'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {isBuyerCard} from '@/lib/assistant/cards/buyer'
import type {BuyerCard} from '@/lib/assistant/cards/card'
import {AvailabilityCard} from './AvailabilityCard'
import {ConfirmationCard} from './ConfirmationCard'
import {ResultsContext} from './results'
import {BookingRow, OrderRow, PlaceRow, ProductRow, RideRow, StartStoreRow, StoreRow} from './rows'
import {ServiceRow} from './ServiceRow'

/** These stand under each other as a list; the others are pieces by themselves. */
const LISTED = new Set<string>([
  'product',
  'service',
  'store',
  'place',
  'booking',
  'order',
  'ride',
  'start-store',
] satisfies BuyerCard['type'][])

/** The cards of an answer on which a shopper acts. */
export function BuyerCards({cards}: {cards: unknown}) {
  const {border_contrast_low} = useTheme().atoms
  const shown = Array.isArray(cards) ? cards.filter(isBuyerCard) : []
  if (!shown.length) return null
  return (
    <View>
      {shown.map((card, at) => {
        const isListed = LISTED.has(card.type)
        const goesOn = isListed && at > 0 && LISTED.has(shown[at - 1]!.type)
        return (
          <View
            key={`${card.type}:${at}`}
            style={goesOn ? [a.border_t, border_contrast_low] : !isListed && a.py_sm}
          >
            <BuyerCardView card={card} />
          </View>
        )
      })}
    </View>
  )
}

export const BuyerCardView = ({card}: {card: BuyerCard}) => (
  <ResultsContext value={BuyerCards}>
    <CardOfType card={card} />
  </ResultsContext>
)

function CardOfType({card}: {card: BuyerCard}) {
  switch (card.type) {
    case 'product':
      return <ProductRow card={card} />
    case 'service':
      return <ServiceRow card={card} />
    case 'store':
      return <StoreRow card={card} />
    case 'place':
      return <PlaceRow card={card} />
    case 'availability':
      return <AvailabilityCard card={card} />
    case 'confirmation':
      return <ConfirmationCard card={card} />
    case 'booking':
      return <BookingRow card={card} />
    case 'order':
      return <OrderRow card={card} />
    case 'ride':
      return <RideRow card={card} />
    case 'message':
      return card.text ? (
        <Text selectable style={[a.text_md, a.leading_normal]}>
          {card.text}
        </Text>
      ) : null
    case 'start-store':
      return <StartStoreRow seed={card.seed} />
  }
}
