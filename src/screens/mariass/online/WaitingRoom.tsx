import {useLingui} from '@lingui/react/macro'
import {ActivityIndicator, StyleSheet, useWindowDimensions, View} from 'react-native'
import {Cloth} from '@/components/games/card-table/cloth/Cloth'
import {PlayNow} from '@/components/games/card-table/lobby/PlayNow'
import {LobbyPage, QuietButton, useLobbyWidth} from '@/components/games/card-table/lobby/pieces'
import {useAnnounced} from '@/components/kit/announced'
import {useReading} from '@/components/kit/reading'
import {Press} from '@/components/Link/Press'
import {PotBadge} from '@/components/mariass/stakes/marks'
import {useStakeWords} from '@/components/mariass/stakes/useStakeWords'
import {useRuleWords} from '@/components/mariass/useRuleWords'
import {InitialFace} from '@/components/people/InitialsFace/InitialFace'
import {UserAvatar} from '@/components/people/UserAvatar/UserAvatar'
import {Text} from '@/components/Text/Text'
import * as Toast from '@/components/Toast'
import {GAME_NAME} from '@/lib/games/hub'
import {cap, FONT, RADIUS, T} from '@/lib/games/look/table'
import {isQuickTable, type TableRecord, type TableSeat} from '@/lib/mariass/api/tables'
import type {TableOpening} from '@/lib/mariass/match/opening'
import {next, SEATS, type Seat} from '@/lib/mariass/seats'
import {sayName} from '@/lib/voz/table/say-name'
import {copyText} from '@/platform/clipboard'
import type {MariassOnline} from '@/state/mariass/online/line'
import {useNoticed} from '@/state/shell/noticed'
import {END_WORDS, refusalWords} from './words'

interface Props {
  opening: TableOpening
  online: Pick<MariassOnline, 'status' | 'table' | 'refused' | 'ended'>
  me: string
  onInvite: () => void
  onShare: () => void
  onStart: () => void
  onSit: (seat: Seat) => void
  onTryAgain: () => void
  onLeave: () => void
  /** Finds another table. */
  onQuick: () => void
  /** Plays against the house instead. */
  onHouse: () => void
}

/** Whoever opens a table starts it, also where the service doesn't tell whose it is. */
const isOwnTable = ({owner}: TableRecord, {me, opening}: Pick<Props, 'me' | 'opening'>) =>
  owner ? owner === me : opening.kind === 'create'

/** Before an online match: who is there, and how others find the way. */
export function WaitingRoom(props: Props) {
  const {opening, online, onTryAgain, onLeave, onHouse} = props
  const {t, i18n} = useLingui()
  const {status, table, refused, ended} = online
  const isDown = status === 'lost'
  /** Its code leads nowhere any more, however often it is tried. */
  const isGone = opening.kind === 'join' && (refused === 'no_table' || ended === 'closed')
  const trouble = refused
    ? i18n._(refusalWords(refused))
    : ended
      ? i18n._(END_WORDS[ended])
      : undefined
  useAnnounced(trouble)
  return (
    <LobbyPage testID="mariassWaiting" onClose={onLeave}>
      {trouble ? (
        <View style={styles.note}>
          <Text accessibilityRole="alert" style={styles.trouble}>
            {trouble}
          </Text>
        </View>
      ) : table ? (
        <Waiting {...props} table={table} />
      ) : (
        <View style={styles.note}>
          <ActivityIndicator color={T.gold} size="large" />
          <Text accessibilityLiveRegion="polite" style={styles.line}>
            {opening.kind === 'quick' ? t`Looking for a table` : t`Opening the table`}
          </Text>
        </View>
      )}
      {isDown && !trouble && (
        <Text accessibilityLiveRegion="polite" style={styles.line}>
          {t`The connection to the table is lost. It will come back by itself.`}
        </Text>
      )}
      {(isDown || !!trouble) && ended !== 'left' && !isGone && (
        <PlayNow
          testID="mariassTryAgain"
          label={ended === 'elsewhere' ? t`Play on here` : t`Try again`}
          onPress={onTryAgain}
        />
      )}
      {(!table || !isOwnTable(table, props)) && (
        <QuietButton testID="mariassHouse" label={t`Play against the house`} onPress={onHouse} />
      )}
    </LobbyPage>
  )
}

function Waiting({
  opening,
  table,
  me,
  onInvite,
  onShare,
  onStart,
  onSit,
  onQuick,
  onHouse,
}: Props & {table: TableRecord}) {
  const {t} = useLingui()
  const {inLine, listed, row} = useReading()
  const width = useLobbyWidth()
  // On a small phone, too, the way to begin is in sight.
  const clothH = useWindowDimensions().height < 700 ? 244 : 300
  const stakeWords = useStakeWords()
  const ruleWords = useRuleWords()
  const {code, owner, seats, rules, stake = 0} = table
  const isOwner = isOwnTable(table, {me, opening})
  const isQuick = !isOwner && isQuickTable(table)
  const isLeft = !!owner && !seats.some(({person}) => person?.did === owner)
  const mine = seats.findIndex(({person}) => person?.did === me)
  const people = seats.filter(({person}) => person).length
  const others = listed(
    seats.map(({person}) => person && person.did !== me && sayName(person.name ?? '')),
  )
  const cloth = useNoticed(others ? t`At the table: ${others}` : t`Nobody else is at the table`)
  return (
    <>
      <Text accessibilityRole="header" style={styles.title}>
        {table.name || t(GAME_NAME.mariass)}
      </Text>
      <Text style={styles.line}>{inLine(...ruleWords(rules), stakeWords(stake))}</Text>
      <View ref={cloth} style={[styles.cloth, {width, height: clothH}]}>
        <Cloth width={width} height={clothH} light={{x: width / 2, y: clothH / 2}} />
        {SEATS.map(step => {
          const seat = next(Math.max(0, mine) as Seat, step)
          return (
            <WaitingSeat
              key={seat}
              seat={seat}
              at={SPOTS[step]}
              isMe={seat === mine}
              isHeld={!!table.held?.[seat]}
              onPress={isOwner ? onInvite : () => onSit(seat)}
              {...seats[seat]}
            />
          )
        })}
        <View style={styles.middle}>
          <PotBadge stake={stake} players={people} />
        </View>
      </View>
      {!isQuick && (
        <View style={styles.codeBox}>
          <Text style={styles.small}>{t`The table’s code`}</Text>
          <Press
            testID="mariassCode"
            role="button"
            accessibilityLabel={t`Code ${code}`}
            accessibilityHint={t`Copies the code`}
            onPress={async () => {
              await copyText(code)
              Toast.show(t`Code copied`)
            }}
          >
            <Text allowFontScaling={false} style={styles.code}>
              {code}
            </Text>
          </Press>
          <View style={[row, styles.ways]}>
            <Way testID="mariassShare" label={t`Share`} onPress={onShare} />
            <Way testID="mariassInvite" label={t`Invite`} onPress={onInvite} />
          </View>
        </View>
      )}
      {isOwner ? (
        <>
          <PlayNow
            testID="mariassStart"
            label={t`Start`}
            line={people < 4 ? t`The house takes the empty seats` : undefined}
            onPress={onStart}
          />
          <QuietButton testID="mariassHouse" label={t`Play against the house`} onPress={onHouse} />
        </>
      ) : (
        <Text accessibilityLiveRegion="polite" style={styles.line}>
          {isQuick
            ? t`It starts with four people, or in a few seconds with the house`
            : isLeft
              ? t`The owner has left`
              : t`The owner of the table starts the match`}
        </Text>
      )}
      {isLeft && !isOwner && (
        <PlayNow testID="mariassQuick" label={t`Quick game`} onPress={onQuick} />
      )}
    </>
  )
}

interface SeatProps extends TableSeat {
  seat: Seat
  at: object
  isMe: boolean
  isHeld: boolean
  onPress: () => void
}

function WaitingSeat({seat, at, isMe, isHeld, person, connected, house, onPress}: SeatProps) {
  const {t} = useLingui()
  const name = person ? sayName(person.name ?? '') || '·' : ''
  const isOff = person && !connected
  return (
    <View testID={`mariassPlace-${seat}`} style={[styles.seat, at]}>
      {person ? (
        <View style={[styles.face, isMe && {borderColor: T.gold}, isOff && styles.off]}>
          {person.avatar ? (
            <UserAvatar noBorder size={FACE} avatar={person.avatar} name={name} />
          ) : (
            <InitialFace name={name} skin={seat} size={FACE} />
          )}
        </View>
      ) : (
        <Press
          role="button"
          accessibilityLabel={isHeld ? t`This seat is kept` : house ? t`The house` : t`Free seat`}
          disabled={isHeld}
          onPress={onPress}
          style={[styles.face, styles.free]}
        >
          <Text aria-hidden allowFontScaling={false} style={styles.plus}>
            {house ? '♣' : isHeld ? '·' : '+'}
          </Text>
        </Press>
      )}
      <Text numberOfLines={1} maxFontSizeMultiplier={1.3} style={styles.name}>
        {isMe
          ? t`You`
          : name ||
            (house ? t`The house` : isHeld ? t`Kept` : t({message: 'Free', context: 'A seat'}))}
      </Text>
    </View>
  )
}

const Way = ({testID, label, onPress}: {testID: string; label: string; onPress: () => void}) => (
  <Press testID={testID} role="button" onPress={onPress} style={styles.way}>
    <Text style={styles.wayWord}>{label}</Text>
  </Press>
)

const FACE = 60

/** The near seat is one's own; the partner sits across. */
const SPOTS = [
  {bottom: 12, alignSelf: 'center'},
  {right: 14, top: '50%', marginTop: -(FACE + 22) / 2},
  {top: 14, alignSelf: 'center'},
  {left: 14, top: '50%', marginTop: -(FACE + 22) / 2},
]

const styles = StyleSheet.create({
  note: {minHeight: 190, alignItems: 'center', justifyContent: 'center', gap: 18},
  trouble: {color: T.text, fontSize: FONT.title, fontWeight: '800', textAlign: 'center'},
  title: {color: T.goldBright, fontSize: FONT.head, fontWeight: '900', textAlign: 'center'},
  line: {color: T.textSoft, fontSize: FONT.mid, textAlign: 'center'},
  cloth: {borderRadius: RADIUS.island, overflow: 'hidden', marginVertical: 6},
  middle: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    pointerEvents: 'none',
  },
  seat: {position: 'absolute', width: 104, alignItems: 'center', gap: 4},
  face: {
    width: FACE + 6,
    height: FACE + 6,
    borderRadius: cap(FACE + 6),
    borderWidth: 3,
    borderColor: 'transparent',
    alignItems: 'center',
    justifyContent: 'center',
  },
  off: {opacity: 0.45},
  free: {borderWidth: 2, borderStyle: 'dashed', borderColor: T.gold, backgroundColor: T.glass},
  plus: {color: T.goldBright, fontSize: FONT.display, lineHeight: 36, fontWeight: '700'},
  name: {maxWidth: 104, color: T.text, fontSize: FONT.body, fontWeight: '700', textAlign: 'center'},
  codeBox: {alignItems: 'center', gap: 6},
  small: {color: T.textSoft, fontSize: FONT.small},
  code: {color: T.text, fontSize: FONT.hero, lineHeight: 52, fontWeight: '900', letterSpacing: 8},
  ways: {gap: 10},
  way: {
    minWidth: 120,
    minHeight: 44,
    borderRadius: 22,
    paddingHorizontal: 18,
    backgroundColor: T.chip,
    alignItems: 'center',
    justifyContent: 'center',
  },
  wayWord: {color: T.text, fontSize: FONT.base, fontWeight: '700'},
})
