/*
 * Draws the page where a match of Ronda is begun or taken up again: a table with five cards, the
 * play button, two rows of choices, the record and the way to the rules. Mode and level live in
 * the settings store, not here: a tap writes them with setSettings, and useTableSettings brings
 * the new value into the next render. The only state of the page itself is whether the rules are
 * open. Choices is the radio row that both settings share; it knows nothing of Ronda's settings
 * and works on keys alone.
 */
import type {MessageDescriptor} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {Pressable, StyleSheet, View} from 'react-native'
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
import {useReading} from '@/components/kit/reading'
import {CardFace} from '@/components/ronda/art/CardFace'
import {RulesSheet} from '@/components/ronda/sheets/RulesSheet'
import {Text} from '@/components/Text/Text'
import {FONT, RADIUS} from '@/lib/games/look/table'
import type {Card} from '@/lib/ronda/deck'
import {HOUSE_LEVELS, type HouseLevel} from '@/lib/ronda/house/levels'
import {R} from '@/lib/ronda/look'
import {useHaptics} from '@/state/preferences/useHaptics'
import {useRecord} from '@/state/ronda/record'
import {type RondaMode, setSettings, useTableSettings} from '@/state/ronda/settings'
import {Seats} from './Seats'

/**
 * Each card is also its own React key in the hero, so none may stand here twice.
 */
const HERO: readonly Card[] = ['B3', 'E11', 'O1', 'C12', 'O7']
const TONES = {high: R.feltHigh, mid: R.feltMid, low: R.feltLow, edge: R.feltEdge}

/**
 * The order of these keys is the order on screen, since the row is built with Object.keys. The
 * messages are only described here and are translated by i18n._ in the render, so a change of
 * language reaches them.
 */
const MODES: Record<RondaMode, MessageDescriptor> = {
  duel: msg`One rival`,
  three: msg`Two rivals`,
  teams: msg`In teams`,
}
/**
 * Looks up words only; the order on screen comes from HOUSE_LEVELS. The Record type makes the
 * compiler ask for words as soon as a level is added.
 */
const LEVELS: Record<HouseLevel, MessageDescriptor> = {
  easy: msg`Easy-going`,
  normal: msg`Experienced`,
  expert: msg`Merciless`,
}

interface Props {
  /** How the match stands that is kept. */
  saved: string | undefined
  /**
   * Called by the large button while saved holds text. Without it that button calls onPlay, and
   * the smaller one for a new match is left out.
   */
  onResume: () => void
  onPlay: () => void
  onClose: () => void
}

/** Where one sits down to a match of Ronda. */
export function Lobby({saved, onResume, onPlay, onClose}: Props) {
  const {t, i18n} = useLingui()
  const {mode, level} = useTableSettings()
  const record = useRecord()
  // The table and its cloth share this width, and the light stands at half of it: at 360 it falls
  // at 180.
  const width = useLobbyWidth()
  const [isOpen, setOpen] = useState(false)
  return (
    <>
      <LobbyPage testID="rondaLobby" onClose={onClose}>
        <HeroTable
          width={width}
          name="Ronda"
          arabic="روندا"
          cloth={
            <Cloth width={width} height={HERO_H} light={{x: width / 2, y: 84.96}} tones={TONES} />
          }
          cards={HERO.map(card => ({key: card, face: <CardFace card={card} width={HERO_CARD} />}))}
        />
        <PlayNow
          testID="rondaPlayNow"
          label={saved ? t`Continue` : t`Play now`}
          line={saved}
          onPress={saved ? onResume : onPlay}
        />
        {saved && <QuietButton testID="rondaNew" label={t`New match`} onPress={onPlay} />}

        <LobbyTitle>{t`Who plays`}</LobbyTitle>
        <Choices
          label={t`Who plays`}
          testID="rondaMode"
          choices={(Object.keys(MODES) as RondaMode[]).map(key => ({
            key,
            name: i18n._(MODES[key]),
            mark: <Seats mode={key} on={key === mode} />,
          }))}
          chosen={mode}
          onChoose={key => setSettings({mode: key})}
        />
        <LobbyTitle>{t`How the house plays`}</LobbyTitle>
        <Choices
          label={t`How the house plays`}
          testID="rondaLevel"
          choices={HOUSE_LEVELS.map(key => ({key, name: i18n._(LEVELS[key])}))}
          chosen={level}
          onChoose={key => setSettings({level: key})}
        />
        <Stats
          stats={[
            {value: i18n.number(record.wins), label: t`Wins`},
            {value: i18n.number(record.bestStreak), label: t`In a row`},
            {value: i18n.number(record.bachras), label: t`Bachras`},
          ]}
        />
        <QuietButton testID="rondaHow" label={t`How to play`} onPress={() => setOpen(true)} />
      </LobbyPage>
      <RulesSheet open={isOpen} onClose={() => setOpen(false)} />
    </>
  )
}

/**
 * Key is inferred from what is passed in, so onChoose hands back a RondaMode or a HouseLevel and
 * not just any string.
 */
interface ChoicesProps<Key extends string> {
  label: string
  /**
   * Each choice adds its own key: rondaMode and duel make rondaMode-duel.
   */
  testID: string
  choices: readonly {key: Key; name: string; mark?: React.ReactNode}[]
  chosen: Key
  onChoose: (key: Key) => void
}

/**
 * A row of radio buttons that does not keep its own choice. A tap reports the key, and the look
 * changes once the parent passes it back as chosen. The one already chosen reports its tap as
 * well.
 */
function Choices<Key extends string>(props: ChoicesProps<Key>) {
  const {label, testID, choices, chosen, onChoose} = props
  const {row} = useReading()
  const haptics = useHaptics()
  return (
    <View role="radiogroup" accessibilityLabel={label} style={[row, styles.choices]}>
      {choices.map(({key, name, mark}) => {
        const isChosen = key === chosen
        return (
          <Pressable
            key={key}
            testID={`${testID}-${key}`}
            role="radio"
            aria-checked={isChosen}
            accessibilityLabel={name}
            onPress={() => {
              haptics('Light')
              onChoose(key)
            }}
            style={[styles.choice, isChosen && styles.chosen]}
          >
            {mark}
            <Text
              numberOfLines={1}
              adjustsFontSizeToFit
              style={[styles.name, isChosen && {color: R.goldBright}]}
            >
              {name}
            </Text>
          </Pressable>
        )
      })}
    </View>
  )
}

/**
 * Unchosen tiles carry a border too, transparent and as wide as the gold one, so choosing
 * recolours a tile without moving its content. With flex 1 the tiles of a row share its width
 * equally, whether there are two or three.
 */
const styles = StyleSheet.create({
  choices: {gap: 10},
  choice: {
    flex: 1,
    minHeight: 48,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 4,
    padding: 8,
    borderRadius: RADIUS.tile,
    borderWidth: 1.5,
    borderColor: 'transparent',
    backgroundColor: R.chip,
  },
  chosen: {borderColor: R.gold, backgroundColor: R.goldWash},
  name: {color: R.text, fontSize: FONT.body, fontWeight: '700'},
})
