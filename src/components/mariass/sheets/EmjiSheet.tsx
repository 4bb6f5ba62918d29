/*
 * Lets a player pick one card and stake the hand on it, either as a rival's wrong play or as a
 * card still kept back. The outer sheet counts its openings and remounts `Choices` with that
 * count, so old picks do not survive. `Choices` works on the view it was mounted with, derives the
 * rivals' played cards and the unseen cards from it, and sends a single action before it closes.
 */
import {useLingui} from '@lingui/react/macro'
import {useRef, useState} from 'react'
import {Pressable, StyleSheet, View} from 'react-native'
import {CardFace} from '@/components/games/cards/CardFace'
import {useReading} from '@/components/kit/reading'
import {
  MirvakSheet,
  SheetButton,
  SheetGroup,
  SheetHead,
  SheetNoteText,
  SheetRow,
  SheetScroll,
  SheetSectionTitle,
} from '@/components/MirvakSheet'
import {Text} from '@/components/Text/Text'
import {CARD_RATIO, FONT, T} from '@/lib/games/look/table'
import {type Card, DECK, SUIT_SYMBOL, suitOf} from '@/lib/mariass/deck'
import {isOpponent, type Seat} from '@/lib/mariass/seats'
import type {MariassAction} from '@/lib/mariass/types'
import {canSleepFrom, type MariassView} from '@/lib/mariass/view'
import {callWords, cardWords} from '@/lib/mariass/words'
import {isolated} from '@/lib/strings/text'
import {useHaptics} from '@/state/preferences/useHaptics'

/**
 * The width of a card face; the frame around it adds 8.
 */
const WIDTH = 58

interface Props {
  open: boolean
  view: MariassView
  name: (seat: Seat) => string
  onAct: (action: MariassAction) => void
  onClose: () => void
}

/** Accuses a rival of a wrong card, or names the card that sleeps. Both can cost the hand. */
export function EmjiSheet({open, view, name, onAct, onClose}: Props) {
  const {t} = useLingui()
  const [opening, setOpening] = useState({isOpen: open, count: 0})
  // Sets state during render, guarded by the comparison so that it settles at once. The count
  // grows on opening alone: closed 0, open 1, closed 1, open 2. Closing keeps the key, so the
  // choices stay as they are while the sheet goes away.
  if (open !== opening.isOpen) setOpening({isOpen: open, count: opening.count + Number(open)})
  return (
    <MirvakSheet open={open} tone="dusk" testID="mariassEmji" label={t`Emji`} onClose={onClose}>
      <Choices key={opening.count} view={view} name={name} onAct={onAct} onClose={onClose} />
    </MirvakSheet>
  )
}

interface Played {
  seat: Seat
  card: Card
}

function Choices({view: latest, name, onAct, onClose}: Omit<Props, 'open'>) {
  // The match may go on beneath. No card moves away under the finger.
  const [view] = useState(latest)
  const {t, i18n} = useLingui()
  const {listed, row} = useReading()
  const haptics = useHaptics()
  const [accused, setAccused] = useState<Played>()
  const [sleeper, setSleeper] = useState<Card>()
  const {me, hand} = view
  const translate = i18n._.bind(i18n)
  // Finished tricks and the running one, newest first. The index and the led suit are taken before
  // the filters, since a rival may not have led and a trick may drop out. If only the player's own
  // card lies in the fourth trick, the list shows 3, 2, 1 with their true numbers.
  const tricks = [...hand.tricks.map(({plays}) => plays), hand.trick]
    .map((plays, index) => ({
      index,
      led: plays[0] && SUIT_SYMBOL[suitOf(plays[0].card)],
      plays: plays.filter(({seat}) => isOpponent(seat, me)),
    }))
    .filter(({plays}) => plays.length)
    .reverse()
  // What the player knows: the cards in hand and those played by anybody, the running trick
  // included. The rest of the deck is where a sleeping card can be.
  const seen = new Set([
    ...hand.cards,
    ...[...hand.tricks.flatMap(({plays}) => plays), ...hand.trick].map(({card}) => card),
  ])
  // Empty when the rules of the moment allow no such call, and then the row that switches pages is
  // hidden too.
  const unseen = canSleepFrom(view) ? DECK.filter(card => !seen.has(card)) : []
  const call = hand.contract && callWords(hand.contract.call, translate)
  const [isOnSleep, setOnSleep] = useState(false)
  // The second condition keeps the page from showing without cards to name.
  const sleeps = isOnSleep && unseen.length > 0

  // One button for both pages. The caller gives the label and what a press selects, and the choice
  // is told as a radio button.
  const card = (of: Card, isChosen: boolean, label: string, onPress: () => void) => (
    <Pressable
      key={of}
      testID={`emjiCard-${of}`}
      role="radio"
      aria-checked={isChosen}
      accessibilityLabel={label}
      onPress={() => {
        haptics('Light')
        onPress()
      }}
      style={[styles.card, isChosen && styles.chosen]}
    >
      <CardFace card={of} width={WIDTH} />
    </Pressable>
  )
  // At most one of the two is set, because picking on one page clears the other. The pick stays
  // when the page is switched, and the button goes on naming it.
  const chosen = accused?.card ?? sleeper
  const chosenWords = chosen && cardWords(chosen, translate)
  // A ref changes at once, whereas state would wait for the next render. A second tap before the
  // sheet is gone therefore sends nothing. The next opening mounts a new ref.
  const isDone = useRef(false)
  const accuse = () => {
    if (isDone.current) return
    isDone.current = true
    if (accused) onAct({type: 'emji', seat: me, accused: accused.seat, card: accused.card})
    else if (sleeper) onAct({type: 'sleep', seat: me, card: sleeper})
    onClose()
  }
  return (
    <SheetScroll
      head={<SheetHead title={t`Emji`} />}
      foot={
        <SheetButton
          tone="strong"
          testID="emjiAccuse"
          label={
            !chosenWords
              ? t`Accuse`
              : sleeper
                ? t`${chosenWords} sleeps`
                : t`Accuse: ${chosenWords}`
          }
          disabled={!chosen}
          onPress={accuse}
        />
      }
    >
      <SheetNoteText>
        {sleeps
          ? t`Name a card that a rival kept back when it was due. If you are right, it wins nothing any more, and your side has to take every trick. If you are wrong, the hand is theirs.`
          : t`Choose the card that should not have been played. If you are wrong, the hand is theirs.`}
      </SheetNoteText>
      {call && <SheetNoteText>{t`The contract: ${call}`}</SheetNoteText>}
      {unseen.length > 0 && (
        <SheetGroup>
          <SheetRow
            testID="emjiPage"
            label={sleeps ? t`The cards that were played` : t`The sleeping card`}
            onPress={() => setOnSleep(!sleeps)}
          />
        </SheetGroup>
      )}
      {(sleeps ? [] : tricks).map(({index, led, plays}) => {
        // The index counts from 0, the title from 1.
        const number = i18n.number(index + 1)
        return (
          <View key={index}>
            <SheetSectionTitle title={t`Trick ${number}: ${led} was led`} />
            <View style={[row, styles.cards]}>
              {plays.map(play => {
                const who = isolated(name(play.seat))
                return (
                  <View key={play.card} style={styles.played}>
                    {card(
                      play.card,
                      accused?.card === play.card,
                      listed([cardWords(play.card, translate), who]),
                      () => {
                        // Clearing the sleeper matters for the button's words too, as they look at
                        // `sleeper` first.
                        setSleeper(undefined)
                        setAccused(play)
                      },
                    )}
                    <Text numberOfLines={1} style={styles.name}>
                      {name(play.seat)}
                    </Text>
                  </View>
                )
              })}
            </View>
          </View>
        )
      })}
      {sleeps && (
        <View style={[row, styles.cards]}>
          {unseen.map(of =>
            card(of, sleeper === of, cardWords(of, translate), () => {
              setAccused(undefined)
              setSleeper(of)
            }),
          )}
        </View>
      )}
    </SheetScroll>
  )
}

/**
 * The frame is there from the start, transparent, so choosing a card colours it without moving
 * anything. Of the 8 extra points the border takes 2 on each side, which leaves 2 of air around
 * the face.
 */
const styles = StyleSheet.create({
  cards: {flexWrap: 'wrap', gap: 10, paddingHorizontal: 20, paddingVertical: 8},
  played: {width: WIDTH + 8, alignItems: 'center', gap: 4},
  card: {
    width: WIDTH + 8,
    height: WIDTH * CARD_RATIO + 8,
    borderRadius: 9,
    borderWidth: 2,
    alignItems: 'center',
    justifyContent: 'center',
    borderColor: 'transparent',
  },
  chosen: {borderColor: T.gold},
  name: {color: T.textSoft, fontSize: FONT.small},
})
