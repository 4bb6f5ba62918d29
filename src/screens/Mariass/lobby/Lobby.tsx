import {useLingui} from '@lingui/react/macro'
import {LinearGradient} from 'expo-linear-gradient'
import {useState} from 'react'
import {ScrollView, StyleSheet, useWindowDimensions, View} from 'react-native'
import {HERO_CARD, HERO_H, HeroTable} from '@/components/card-table/hero/HeroTable'
import {DoorMark} from '@/components/card-table/marks/marks'
import {CardFace} from '@/components/games/cards/CardFace'
import {InitialFace} from '@/components/InitialsFace/InitialFace'
import {useReading} from '@/components/kit/reading'
import {Press} from '@/components/Link/Press'
import {Cloth} from '@/components/mariass/cloth/Cloth'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import {cap, FONT, INK, RADIUS, T} from '@/lib/games/look/table'
import type {Card} from '@/lib/mariass/deck'
import {HOUSE_TABLES, type HouseTable} from '@/lib/mariass/match/house-tables'
import {isolated} from '@/lib/strings/text'
import {useSafeAreaInsets} from '@/platform/safe-area'
import {useRecord} from '@/state/games/mariass/record'
import type {MariassSave} from '@/state/games/mariass/saved'
import {RulesSheet} from './RulesSheet'

const HERO: readonly Card[] = ['JH', '9H', 'AS', 'TD', 'KC']
const SIDE = 16
const WIDEST = 480

interface Props {
  saved: MariassSave | null
  onResume: () => void
  /** A fresh match. */
  onPlay: () => void
  onHouseTable: (table: HouseTable) => void
  onClose: () => void
}

/** Where one sits down to a match of Mariass. */
export function Lobby({saved, onResume, onPlay, onHouseTable, onClose}: Props) {
  const {t, i18n} = useLingui()
  const {row, mirror, atStart, textStart, inLine} = useReading()
  const window = useWindowDimensions()
  const {top, bottom} = useSafeAreaInsets()
  const record = useRecord()
  const [isOpen, setOpen] = useState(false)
  const width = Math.min(window.width, WIDEST) - 2 * SIDE
  const [ours, theirs] = (saved?.state.scores ?? [0, 0]).map(score => i18n.number(score))
  return (
    <View testID="mariassLobby" style={styles.page}>
      <LinearGradient colors={[INK.lobbyTop, INK.lobbyBottom]} style={StyleSheet.absoluteFill} />
      <ScrollView
        contentContainerStyle={[
          styles.body,
          {paddingTop: top + 64, paddingBottom: bottom + 32, maxWidth: WIDEST},
        ]}
      >
        <HeroTable
          width={width}
          name="Mariass"
          arabic="مرياس"
          cloth={<Cloth width={width} height={HERO_H} light={{x: width / 2, y: 84.96}} />}
          cards={HERO.map(card => ({key: card, face: <CardFace card={card} width={HERO_CARD} />}))}
        />
        <Press
          testID="mariassPlayNow"
          role="button"
          accessibilityHint={saved ? t`Goes on with your match` : t`You and a partner against two`}
          onPress={saved ? onResume : onPlay}
          style={styles.play}
        >
          <Text style={styles.playWord}>{saved ? t`Continue` : t`Play now`}</Text>
          {saved && <Text style={styles.playLine}>{t`Us ${ours}, them ${theirs}`}</Text>}
        </Press>
        {saved && (
          <Press testID="mariassNew" role="button" onPress={onPlay} style={styles.quiet}>
            <Text style={styles.quietWord}>{t`New match`}</Text>
          </Press>
        )}

        <Text accessibilityRole="header" style={[textStart, styles.title]}>
          {t`Tables of the house`}
        </Text>
        {HOUSE_TABLES.map(table => {
          const {key, host, seated, mode, target} = table
          const who = isolated(host)
          const goal = i18n.number(target)
          const names = [host, ...seated]
          return (
            <Press
              key={key}
              testID={`mariassHouse-${key}`}
              role="button"
              accessibilityHint={t`You sit down with them`}
              onPress={() => onHouseTable(table)}
              style={[row, styles.table]}
            >
              <View style={styles.seats}>
                {[0, 1, 2, 3].map(at => (
                  <View key={at} style={[styles.mini, MINI[at]]}>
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
        })}

        <View style={[row, styles.stats]}>
          <Stat value={i18n.number(record.handsWon)} label={t`Hands won`} />
          <Stat value={i18n.number(record.contractsMade)} label={t`Contracts made`} />
          <Stat value={i18n.number(record.capots)} label={t`Capots`} />
        </View>
        <Press
          testID="mariassRules"
          role="button"
          onPress={() => setOpen(true)}
          style={styles.quiet}
        >
          <Text style={styles.quietWord}>{t`Rules and players`}</Text>
        </Press>
      </ScrollView>
      <View style={[styles.door, {top: top + 8}, atStart(14)]}>
        <Press
          testID="mariassClose"
          role="button"
          accessibilityLabel={t`Back`}
          hitSlop={4}
          onPress={onClose}
          style={styles.round}
        >
          <View style={mirror}>
            <DoorMark face="back" />
          </View>
        </Press>
      </View>
      <RulesSheet open={isOpen} onClose={() => setOpen(false)} />
    </View>
  )
}

const Stat = ({value, label}: {value: string; label: string}) => (
  <View accessible accessibilityLabel={`${label}: ${value}`} style={styles.stat}>
    <Text style={[styles.figure, a.tabular]}>{value}</Text>
    <Text numberOfLines={1} style={styles.fact}>
      {label}
    </Text>
  </View>
)

const MINI = [
  {left: 20, bottom: 0},
  {right: 0, top: 20},
  {left: 20, top: 0},
  {left: 0, top: 20},
]
const HEIGHT = 58

const styles = StyleSheet.create({
  page: {...StyleSheet.absoluteFill, backgroundColor: T.night},
  body: {width: '100%', alignSelf: 'center', paddingHorizontal: SIDE, gap: 12},
  play: {
    ...{minHeight: HEIGHT, marginTop: 10, borderRadius: cap(HEIGHT), backgroundColor: T.gold},
    ...{alignItems: 'center', justifyContent: 'center', paddingVertical: 8},
  },
  playWord: {color: T.ink, fontSize: FONT.title, fontWeight: '900'},
  playLine: {color: INK.goldInk, fontSize: FONT.small, fontWeight: '700'},
  quiet: {
    ...{minHeight: 48, borderRadius: 24, backgroundColor: T.chip},
    ...{alignItems: 'center', justifyContent: 'center'},
  },
  quietWord: {color: T.text, fontSize: FONT.lead, fontWeight: '700'},
  title: {color: T.textSoft, fontSize: FONT.mid, fontWeight: '800', marginTop: 12},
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
  stats: {gap: 10, marginTop: 12},
  stat: {
    ...{flex: 1, alignItems: 'center', gap: 2, paddingVertical: 12, paddingHorizontal: 4},
    ...{borderRadius: RADIUS.tile, backgroundColor: T.chip},
  },
  figure: {color: T.text, fontSize: FONT.head, fontWeight: '900'},
  door: {position: 'absolute'},
  round: {
    ...{width: 44, height: 44, borderRadius: 22, backgroundColor: T.glass},
    ...{alignItems: 'center', justifyContent: 'center'},
    ...{borderWidth: StyleSheet.hairlineWidth, borderColor: T.glassLine},
  },
})
