/*
 * Shows how the game is played in a sheet of titled parts, some with sample cards. The parts are
 * built anew on each render, so titles and texts follow the active language. One map then turns
 * every part into a heading, an optional row of cards and a paragraph. No running match is read
 * here: the target comes from the default rules.
 */
import {useLingui} from '@lingui/react/macro'
import {StyleSheet, View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {
  MirvakSheet,
  SHEET,
  SheetHead,
  SheetNoteText,
  SheetScroll,
  SheetSectionTitle,
} from '@/components/MirvakSheet'
import type {Card} from '@/lib/ronda/deck'
import {DEFAULT_RULES} from '@/lib/ronda/engine'
import {CardFace} from '../art/CardFace'

/**
 * The longest sample has five cards, which take 5 × 46 + 4 × 6 = 254 points at the default gap,
 * beside the padding of the row.
 */
const WIDTH = 46

/** A few cards beside each other. */
function Row({cards, gap = 6}: {cards: readonly Card[]; gap?: number}) {
  const {row} = useReading()
  // Hidden from screen readers, because the text of each part tells the rule without the pictures.
  return (
    <View aria-hidden style={[row, styles.row, {gap}]}>
      {cards.map(card => (
        <CardFace key={card} card={card} width={WIDTH} />
      ))}
    </View>
  )
}

/** How Ronda is played. */
export function RulesSheet({open, onClose}: {open: boolean; onClose: () => void}) {
  const {t, i18n} = useLingui()
  const target = i18n.number(DEFAULT_RULES.target)
  // The titles also serve as React keys, so they must differ from one another in every
  // translation. An empty `cards` leaves out the whole row, padding included.
  const parts: {title: string; text: string; cards: Card[]}[] = [
    {
      title: t`Taking`,
      text: t`Play a card that is like one on the table, and both are yours. The cards that follow it in a row come along.`,
      cards: ['O5', 'C5', 'E6', 'B7', 'O10'],
    },
    {
      title: t`Darba`,
      text: t`Take the card that the player before you has just laid down: a darba, one point. If the next player has an equal one and plays it at once, they take it all back: a bkhamsa, five. The last one makes a bachra: ten.`,
      cards: ['O4', 'C4', 'E4', 'B4'],
    },
    {
      title: t`Missa`,
      text: t`Clear the table, but not with the last card of a hand: one point.`,
      cards: ['E12', 'B12'],
    },
    {
      title: t`Ronda and tringa`,
      text: t`Two equal cards in a fresh hand are a ronda, three are a tringa. They are called by themselves; the best one gets the points.`,
      cards: ['O1', 'C1', 'E1'],
    },
    {
      title: t`The count`,
      text: t`Once all cards are played, each one beyond your share is a point.`,
      cards: [],
    },
    {
      title: t`The target`,
      text: t`The match ends as soon as a side has ${target} points, even in the middle of a hand.`,
      cards: [],
    },
  ]
  return (
    <MirvakSheet
      open={open}
      tone="dusk"
      label={t`How to play`}
      testID="rondaRules"
      onClose={onClose}
    >
      <SheetScroll head={<SheetHead title={t`How to play`} />}>
        {parts.map(({title, text, cards}, at) => (
          <View key={title}>
            <SheetSectionTitle title={title} edge={at === 0} />
            {cards.length > 0 && <Row cards={cards} />}
            <SheetNoteText>{text}</SheetNoteText>
          </View>
        ))}
      </SheetScroll>
    </MirvakSheet>
  )
}

const styles = StyleSheet.create({
  row: {paddingHorizontal: SHEET.SIDE, paddingVertical: 6},
})
