import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {StyleSheet, View} from 'react-native'
import {Cloth} from '@/components/games/card-table/cloth/Cloth'
import {HERO_CARD, HERO_H, HeroTable} from '@/components/games/card-table/hero/HeroTable'
import {PlayNow} from '@/components/games/card-table/lobby/PlayNow'
import {
  LobbyPage,
  LobbyTitle,
  QuietButton,
  Stats,
  useLobbyWidth,
} from '@/components/games/card-table/lobby/pieces'
import {ActionCard, Tile} from '@/components/games/card-table/lobby/Tile'
import {CardFace} from '@/components/games/cards/CardFace'
import {ArrowRight_Stroke2_Corner0_Rounded as ArrowRight} from '@/components/icons/ArrowRight'
import {Group3_Stroke2_Corner0_Rounded as Group} from '@/components/icons/Group3'
import {HashtagWide_Stroke1_Corner0_Rounded as Hashtag} from '@/components/icons/HashtagWide'
import {SettingsSliderVertical_Stroke2_Corner0_Rounded as Sliders} from '@/components/icons/SettingsSliderVertical'
import {Zap_Stroke2_Corner0_Rounded as Zap} from '@/components/icons/Zap'
import {useReading} from '@/components/kit/reading'
import {Press} from '@/components/Link/Press'
import {AtRest} from '@/components/layer/Layer'
import {Text} from '@/components/Text/Text'
import {FONT, RADIUS, T} from '@/lib/games/look/table'
import type {Card} from '@/lib/mariass/deck'
import {HOUSE_TABLES, type HouseTable} from '@/lib/mariass/match/house-tables'
import {isolated} from '@/lib/strings/text'
import type {BackTo} from '@/state/mariass/online/tables'
import {useRecord} from '@/state/mariass/record'
import type {MariassSave} from '@/state/mariass/saved'
import {useTableSettings} from '@/state/mariass/settings'
import {Initial, MINI, MiniFree, MiniTable} from './MiniTable'
import {OpenTables} from './OpenTables'
import type {RoomsTab} from './Rooms'
import {RulesSheet} from './RulesSheet'

const HERO: readonly Card[] = ['JH', '9H', 'AS', 'TD', 'KC']

interface Props {
  saved: MariassSave | null
  onResume: () => void
  /** A fresh match. */
  onPlay: () => void
  onHouseTable: (table: HouseTable) => void
  /** The online table where the player still has a seat. */
  backTo?: BackTo
  onBackTo: (table: BackTo) => void
  /** By its code. */
  onOpenTable: (code: string) => void
  /** With whoever is there now. */
  onQuick: () => void
  onRooms: (tab: RoomsTab) => void
  onInvite: () => void
  onClose: () => void
}

/** Where one sits down to a match of Mariass. */
export function Lobby(props: Props) {
  const {saved, backTo, onResume, onPlay, onHouseTable, onInvite, onClose} = props
  const {onBackTo, onOpenTable, onQuick, onRooms} = props
  const {t, i18n} = useLingui()
  const record = useRecord()
  const {row, inLine} = useReading()
  const {mode, target} = useTableSettings()
  const goal = i18n.number(target)
  const width = useLobbyWidth()
  const [isOpen, setOpen] = useState(false)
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
        <PlayNow
          testID="mariassPlayNow"
          label={saved ? t`Continue` : t`Play now`}
          line={saved ? t`Us ${ours}, them ${theirs}` : undefined}
          hint={saved ? t`Continues your match` : t`You and a partner against two`}
          onPress={saved ? onResume : onPlay}
        />
        {saved && <QuietButton testID="mariassNew" label={t`New match`} onPress={onPlay} />}
        {/* The way back comes with an answer. */}
        <AtRest of={[backTo?.code]} style={styles.rows}>
          {backTo && (
            <ActionCard
              gold
              testID="mariassBackTo"
              icon={ArrowRight}
              title={t`Back to your table`}
              line={backTo.playing ? t`The match goes on` : t`The others are waiting`}
              hint={t`Opens the table`}
              onPress={() => onBackTo(backTo)}
            />
          )}
          <View style={[row, styles.ways]}>
            <Tile
              testID="mariassWay-quick"
              colors={[T.feltHigh, T.feltLow]}
              icon={Zap}
              title={t`Quick game`}
              line={t`With whoever is there now`}
              hint={t`Looks for a table`}
              onPress={onQuick}
            />
            <Tile
              testID="mariassWay-friends"
              colors={['#7A3B1D', '#2E1409']}
              icon={Group}
              title={t`With friends`}
              line={t`Call them to your table`}
              hint={t`Opens the list of your friends`}
              onPress={onInvite}
            />
          </View>
          <ActionCard
            testID="mariassWay-code"
            icon={Hashtag}
            title={t`By code`}
            line={t`Sit down at a friend’s table, or open your own`}
            hint={t`Opens the field for the code`}
            onPress={() => onRooms('code')}
          />
        </AtRest>

        <OpenTables onOpen={onOpenTable} />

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
        <ActionCard
          testID="mariassRules"
          icon={Sliders}
          title={t`Rules and players`}
          line={inLine(
            mode === 'billet' ? t`Open bidding` : t`A card is turned up`,
            t`Played to ${goal}`,
          )}
          hint={t`Changes how the next match is played`}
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
  const {key, host, seated, mode, target} = table
  const who = isolated(host)
  const goal = i18n.number(target)
  const names = [host, ...seated]
  return (
    <Press
      testID={`mariassHouse-${key}`}
      role="button"
      accessibilityHint={t`You sit down with them`}
      onPress={onPress}
      style={[row, styles.table]}
    >
      <MiniTable>
        {HOUSE_SEATS.map((seat, at) => (
          <View key={seat} style={[styles.mini, MINI[seat]]}>
            {names[at] ? <Initial name={names[at]} skin={at} /> : <MiniFree sign="+" />}
          </View>
        ))}
      </MiniTable>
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

/** The host sits across. The near seat is still free. */
const HOUSE_SEATS = [2, 1, 3, 0]

const styles = StyleSheet.create({
  table: {
    alignItems: 'center',
    gap: 14,
    padding: 12,
    borderRadius: RADIUS.surface,
    backgroundColor: T.chip,
    borderWidth: StyleSheet.hairlineWidth,
    borderColor: T.glassLine,
  },
  mini: {position: 'absolute'},
  rows: {gap: 12},
  ways: {gap: 10},
  words: {flex: 1, gap: 2},
  name: {color: T.text, fontSize: FONT.lead, fontWeight: '800'},
  fact: {color: T.textSoft, fontSize: FONT.body},
})
