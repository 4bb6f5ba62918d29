import {useLingui} from '@lingui/react/macro'
import {StyleSheet, View} from 'react-native'
import type {Card} from '@/lib/ronda/deck'
import {RONDA_RATIO} from '@/lib/ronda/look'
import {cardName} from '@/lib/ronda/words'
import {FanCard} from '../card-table/fan/FanCard'
import {CardBack, CardFace} from './art/CardFace'
import {type At, fanSlot, type RondaLayout, type Slot} from './layout/layout'

interface Props {
  layout: RondaLayout
  cards: readonly Card[]
  dealFrom?: At
  dealOrder: ReadonlyMap<Card, number>
  myTurn: boolean
  selected: Card | null
  hinted: Card | null
  /** What a card would bring. */
  hint: (card: Card) => string
  onSelect: (card: Card | null) => void
  onPlay: (card: Card, at: Slot) => void
}

/** The player's hand. Every card may be played. */
export function HandFan(props: Props) {
  const {layout, cards, dealFrom, dealOrder, myTurn, selected, hinted, hint} = props
  const {onSelect, onPlay} = props
  const {i18n} = useLingui()
  const width = layout.hand.card
  return (
    <View style={styles.layer}>
      {cards.map((card, index) => {
        const slot = fanSlot(layout, index, cards.length)
        const isSelected = selected === card
        return (
          <FanCard
            key={card}
            testID={`rondaCard-${card}`}
            label={cardName(card, words => i18n._(words))}
            hint={myTurn ? hint(card) : undefined}
            {...{slot, width, index}}
            from={dealOrder.has(card) ? dealFrom : undefined}
            dealAt={dealOrder.get(card)}
            height={width * RONDA_RATIO}
            lifted={isSelected}
            hinted={hinted === card}
            face={<CardFace card={card} width={width} />}
            back={<CardBack width={width} />}
            onTap={() => {
              if (isSelected && myTurn) onPlay(card, slot)
              else onSelect(isSelected ? null : card)
            }}
            onFling={() => myTurn && onPlay(card, slot)}
          />
        )
      })}
    </View>
  )
}

const styles = StyleSheet.create({
  layer: {...StyleSheet.absoluteFill, pointerEvents: 'box-none'},
})
