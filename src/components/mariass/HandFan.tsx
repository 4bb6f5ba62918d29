import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {StyleSheet, View} from 'react-native'
import {CardFace} from '@/components/games/cards/CardFace'
import {CardBack} from '@/components/games/cards/PlayingCard'
import {CARD_RATIO} from '@/lib/games/look/table'
import type {Card} from '@/lib/mariass/deck'
import {cardWords} from '@/lib/mariass/words'
import {FanCard} from '../games/card-table/fan/FanCard'
import {type At, type FanSlot, fanSlot, type TableLayout} from './layout/layout'

interface Props {
  layout: TableLayout
  /** From left to right. */
  cards: readonly Card[]
  dealFrom?: At
  dealOrder: ReadonlyMap<Card, number>
  myTurn: boolean
  /** A wrong card may be played, at one's own risk. */
  emji: boolean
  legal: ReadonlySet<Card>
  selected: Card | null
  hinted: Card | null
  onSelect: (card: Card | null) => void
  /** `slot` is where it leaves the hand. */
  onPlay: (card: Card, slot: FanSlot) => void
  onRefused: (card: Card) => void
  onForce: (card: Card, slot: FanSlot) => void
}

/** The player's hand. A tap lifts a card, another one plays it, and so does a throw upwards. */
export function HandFan(props: Props) {
  const {layout, cards, dealFrom, dealOrder, myTurn, emji, legal, selected, hinted} = props
  const {onSelect, onPlay, onRefused, onForce} = props
  const {t, i18n} = useLingui()
  const [refusals, setRefusals] = useState<ReadonlyMap<Card, number>>(new Map())
  const width = layout.hand.card
  const refuse = (card: Card) => {
    setRefusals(now => new Map(now).set(card, (now.get(card) ?? 0) + 1))
    onRefused(card)
  }
  return (
    <View style={styles.layer}>
      {cards.map((card, index) => {
        const slot = fanSlot(layout, index, cards.length)
        const isLegal = legal.has(card)
        const isSelected = selected === card
        const play = () => (isLegal ? onPlay(card, slot) : refuse(card))
        return (
          <FanCard
            key={card}
            testID={`mariassCard-${card}`}
            label={cardWords(card, words => i18n._(words))}
            hint={myTurn && isLegal ? (isSelected ? t`Plays it` : t`Lifts it`) : undefined}
            slot={slot}
            width={width}
            index={index}
            from={dealOrder.has(card) ? dealFrom : undefined}
            height={width * CARD_RATIO}
            dealAt={dealOrder.get(card)}
            lifted={isSelected}
            dim={myTurn && !isLegal}
            hinted={hinted === card}
            refused={refusals.get(card)}
            face={<CardFace card={card} width={width} />}
            back={<CardBack width={width} />}
            onTap={() => {
              if (!myTurn) onSelect(isSelected ? null : card)
              else if (isSelected || !isLegal) play()
              else onSelect(card)
            }}
            onFling={() => myTurn && play()}
            onHold={() => {
              if (emji && myTurn && !isLegal) onForce(card, slot)
            }}
          />
        )
      })}
    </View>
  )
}

const styles = StyleSheet.create({
  layer: {...StyleSheet.absoluteFill, pointerEvents: 'box-none'},
})
