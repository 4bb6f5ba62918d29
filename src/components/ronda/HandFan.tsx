/*
 * Lays the held cards out as a fan and turns touches into a choice or a play. The selected card is
 * owned by the parent: a touch calls `onSelect` or `onPlay`, and the fan changes when new props
 * arrive.
 */
import {useLingui} from '@lingui/react/macro'
import {StyleSheet, View} from 'react-native'
import type {Card} from '@/lib/ronda/deck'
import {RONDA_RATIO} from '@/lib/ronda/look'
import {cardName} from '@/lib/ronda/words'
import {FanCard} from '../games/card-table/fan/FanCard'
import type {CardPlace} from '../games/card-table/fan/useFanTouch'
import {CardBack, CardFace} from './art/CardFace'
import {type At, fanSlot, type RondaLayout} from './layout/layout'

interface Props {
  layout: RondaLayout
  cards: readonly Card[]
  dealFrom?: At
  dealOrder: ReadonlyMap<Card, number>
  myTurn: boolean
  /** Its play is under way. */
  pending: Card | null
  selected: Card | null
  hinted: Card | null
  /** What a card would bring. */
  hint: (card: Card) => string
  onSelect: (card: Card | null) => void
  /** `at` is where it leaves the hand. */
  onPlay: (card: Card, at: CardPlace) => void
}

/** The player's hand. Every card may be played. */
export function HandFan(props: Props) {
  // `dealOrder` tells which cards are being dealt: a card in it gets `dealFrom` as its start, the
  // others get none. `pending` keeps a card lifted while its play is under way, even when it is no
  // longer selected.
  const {layout, cards, dealFrom, dealOrder, myTurn, pending, selected} = props
  const {hinted, hint, onSelect, onPlay} = props
  const {i18n, t} = useLingui()
  const width = layout.hand.card
  return (
    <View style={styles.layer}>
      {cards.map((card, index) => {
        // Depends on the number of cards too, so the rest may get new places once one has left.
        const slot = fanSlot(layout, index, cards.length)
        // The first tap selects. A second tap on the same card plays it in one's turn, and
        // otherwise puts it down again. A fling plays without selecting first, but does nothing
        // out of turn.
        const isSelected = selected === card
        // When the touch brings no place, the card leaves from its slot at normal size.
        const play = (at?: CardPlace) => onPlay(card, at ?? {...slot, scale: 1})
        return (
          <FanCard
            key={card}
            testID={`rondaCard-${card}`}
            label={cardName(card, words => i18n._(words))}
            hint={myTurn ? hint(card) : undefined}
            slot={slot}
            width={width}
            index={index}
            from={dealOrder.has(card) ? dealFrom : undefined}
            dealAt={dealOrder.get(card)}
            height={width * RONDA_RATIO}
            lifted={isSelected || pending === card}
            hinted={hinted === card}
            face={<CardFace card={card} width={width} />}
            back={<CardBack width={width} />}
            onTap={at => {
              if (isSelected && myTurn) play(at)
              else onSelect(isSelected ? null : card)
            }}
            onFling={at => myTurn && play(at)}
            lookLabel={t`Look at it`}
            onLook={() => onSelect(card)}
          />
        )
      })}
    </View>
  )
}

const styles = StyleSheet.create({
  layer: {...StyleSheet.absoluteFill, pointerEvents: 'box-none'},
})
