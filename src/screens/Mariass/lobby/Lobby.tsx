/*
 * Draws the lobby and hands each choice of a match to its caller; the one piece of state it holds
 * itself is whether the rules are open. With a saved match the big button continues it and a
 * quieter button offers a new one; without it the big button starts a match. Below them stand the
 * tables of the house, each of which passes its own `HouseTable` on when pressed, and then the
 * figures of the user's record.
 */
import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {StyleSheet, View} from 'react-native'
import {Cloth} from '@/components/card-table/cloth/Cloth'
import {HERO_CARD, HERO_H, HeroTable} from '@/components/card-table/hero/HeroTable'
import {
  LobbyPage,
  LobbyTitle,
  PlayButton,
  QuietButton,
  Stats,
  useLobbyWidth,
} from '@/components/card-table/lobby/pieces'
import {CardFace} from '@/components/games/cards/CardFace'
import {InitialFace} from '@/components/InitialsFace/InitialFace'
import {useReading} from '@/components/kit/reading'
import {Press} from '@/components/Link/Press'
import {Text} from '@/components/Text/Text'
import {FONT, RADIUS, T} from '@/lib/games/look/table'
import type {Card} from '@/lib/mariass/deck'
import {HOUSE_TABLES, type HouseTable} from '@/lib/mariass/match/house-tables'
import {isolated} from '@/lib/strings/text'
import {useRecord} from '@/state/games/mariass/record'
import type {MariassSave} from '@/state/games/mariass/saved'
import {RulesSheet} from './RulesSheet'

/**
 * Each card also serves as the key of its element in the hero, so none may stand here twice.
 */
const HERO: readonly Card[] = ['JH', '9H', 'AS', 'TD', 'KC']

interface Props {
  /**
   * Null when no match is kept. This alone decides what the big button says and does, and whether
   * the button for a new match is there at all.
   */
  saved: MariassSave | null
  /**
   * Called only when `saved` is there, since the button takes `onPlay` otherwise.
   */
  onResume: () => void
  /** A fresh match. */
  onPlay: () => void
  /**
   * Gets the whole table, because its players, mode and target all shape the match that follows.
   */
  onHouseTable: (table: HouseTable) => void
  onClose: () => void
}

/** Where one sits down to a match of Mariass. */
export function Lobby({saved, onResume, onPlay, onHouseTable, onClose}: Props) {
  const {t, i18n} = useLingui()
  const record = useRecord()
  const width = useLobbyWidth()
  const [isOpen, setOpen] = useState(false)
  // The zeros only give the destructuring something to work on when nothing is saved. They are not
  // shown, because the button's line is left out then. Saved scores are written in the numerals of
  // the user's locale.
  const [ours, theirs] = (saved?.state.scores ?? [0, 0]).map(score => i18n.number(score))
  return (
    <>
      <LobbyPage testID="mariassLobby" onClose={onClose}>
        <HeroTable
          width={width}
          name="Mariass"
          arabic="مرياس"
          cloth={<Cloth width={width} height={HERO_H} light={{x: width / 2, y: 84.96}} />}
          cards={HERO.map(card => ({key: card, face: <CardFace card={card} width={HERO_CARD} />}))}
        />
        <PlayButton
          testID="mariassPlayNow"
          label={saved ? t`Continue` : t`Play now`}
          line={saved ? t`Us ${ours}, them ${theirs}` : undefined}
          hint={saved ? t`Goes on with your match` : t`You and a partner against two`}
          onPress={saved ? onResume : onPlay}
        />
        {saved && <QuietButton testID="mariassNew" label={t`New match`} onPress={onPlay} />}

        <LobbyTitle>{t`Tables of the house`}</LobbyTitle>
        {HOUSE_TABLES.map(table => (
          <HouseTableCard key={table.key} table={table} onPress={() => onHouseTable(table)} />
        ))}

        <Stats
          stats={[
            {value: i18n.number(record.handsWon), label: t`Hands won`},
            {value: i18n.number(record.contractsMade), label: t`Contracts made`},
            {value: i18n.number(record.capots), label: t`Capots`},
          ]}
        />
        <QuietButton
          testID="mariassRules"
          label={t`Rules and players`}
          onPress={() => setOpen(true)}
        />
      </LobbyPage>
      <RulesSheet open={isOpen} onClose={() => setOpen(false)} />
    </>
  )
}

/** Players of the house who wait for one more. */
function HouseTableCard({table, onPress}: {table: HouseTable; onPress: () => void}) {
  const {t, i18n} = useLingui()
  const {row, textStart, inLine} = useReading()
  // Only the mode 'billet' is described as open bidding; any other reads as a card turned up.
  const {key, host, seated, mode, target} = table
  const who = isolated(host)
  const goal = i18n.number(target)
  // The index here is also the index into `MINI`: the host takes the top place, the seated ones
  // the right and then the left. A place without a name gets the dashed plus. With two seated that
  // is the near one alone; with one seated, the left one too.
  const names = [host, ...seated]
  return (
    <Press
      testID={`mariassHouse-${key}`}
      role="button"
      accessibilityHint={t`You sit down with them`}
      onPress={onPress}
      style={[row, styles.table]}
    >
      <View aria-hidden style={styles.seats}>
        {MINI.map((place, at) => (
          <View key={at} style={[styles.mini, place]}>
            {names[at] ? (
              <InitialFace name={names[at]} skin={at} size={24} />
            ) : (
              <View style={styles.free}>
                <Text allowFontScaling={false} style={styles.plus}>
                  +
                </Text>
              </View>
            )}
          </View>
        ))}
      </View>
      <View style={styles.words}>
        <Text style={[textStart, styles.name]}>{inLine(t`${who}’s table`)}</Text>
        <Text style={[textStart, styles.fact]}>
          {inLine(
            mode === 'billet' ? t`Open bidding` : t`A card is turned up`,
            t`Played to ${goal}`,
          )}
        </Text>
      </View>
    </Press>
  )
}

/** The partner sits across. The near seat is still free. */
const MINI = [
  {left: 20, top: 0},
  {right: 0, top: 20},
  {left: 0, top: 20},
  {left: 20, bottom: 0},
]

/**
 * The sizes here and the offsets in `MINI` depend on each other. The square is 64 wide and a face
 * 24, so an offset of 20 centres it: (64 - 24) / 2. The free seat is 24 as well, with a radius of
 * 12 to make it round. Whoever changes one of these has to change the face's size and `MINI` along
 * with it.
 */
const styles = StyleSheet.create({
  table: {
    ...{alignItems: 'center', gap: 14, padding: 12, borderRadius: RADIUS.surface},
    ...{backgroundColor: T.chip, borderWidth: StyleSheet.hairlineWidth, borderColor: T.glassLine},
  },
  seats: {width: 64, height: 64, borderRadius: 14, backgroundColor: T.feltMid},
  mini: {position: 'absolute'},
  free: {
    ...{width: 24, height: 24, borderRadius: 12, borderWidth: 1.5, borderColor: T.gold},
    ...{alignItems: 'center', justifyContent: 'center', borderStyle: 'dashed'},
  },
  plus: {color: T.goldBright, fontSize: FONT.mid, lineHeight: 18, fontWeight: '800'},
  words: {flex: 1, gap: 2},
  name: {color: T.text, fontSize: FONT.lead, fontWeight: '800'},
  fact: {color: T.textSoft, fontSize: FONT.body},
})
