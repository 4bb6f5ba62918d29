import {useLingui} from '@lingui/react/macro'
import {Pressable, StyleSheet, View} from 'react-native'
import Animated, {FadeInDown} from 'react-native-reanimated'
import {GameGlyph} from '@/components/games/marks/GameGlyph'
import {useReading} from '@/components/kit/reading'
import {UserAvatar} from '@/components/people/UserAvatar/UserAvatar'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import {faceOfRoom, type GameRoom} from '@/lib/games/api/rooms'
import {GAME_NAME} from '@/lib/games/hub'
import {levelOf} from '@/lib/games/levels'
import {G, GR, GT} from '@/lib/games/look/hub'
import {isFreeSeat, type TableRecord, takenSeats} from '@/lib/mariass/api/tables'
import {useGamerStats} from '@/state/games/stats'
import {useMirvakUserQuery} from '@/state/people/queries/own-users/own-users'
import {useSession} from '@/state/session'
import {VerbPill} from '../rooms/VerbPill'

const SEATS = 4
const inTurn = (index: number) => FadeInDown.delay(40 * index).duration(260)

/** Who one is among the players: the level, and one's face. */
export function GamerProfileChip({onPress}: {onPress: () => void}) {
  const {t, i18n} = useLingui()
  const {row} = useReading()
  const {currentAccount} = useSession()
  const {data} = useMirvakUserQuery(currentAccount?.did)
  const {level} = levelOf(useGamerStats())
  const shown = i18n.number(level)
  return (
    <Pressable
      testID="gamesMe"
      role="button"
      accessibilityLabel={t`You are on level ${shown}`}
      accessibilityHint={t`Opens your games profile`}
      hitSlop={4}
      onPress={onPress}
      style={({pressed}) => [row, styles.chip, pressed && {opacity: 0.8}]}
    >
      <View style={styles.level}>
        <Text numberOfLines={1} style={styles.levelWord}>{`LVL ${level}`}</Text>
      </View>
      <View style={styles.ring}>
        <UserAvatar
          noBorder
          size={36}
          avatar={data?.user?.avatar}
          name={data?.user?.displayName || currentAccount?.handle}
        />
      </View>
    </Pressable>
  )
}

interface TableRoomProps {
  index: number
  table: TableRecord
  accent: string
  onPress: () => void
}

/** A card table with a free seat. */
export function TableRoom({index, table, accent, onPress}: TableRoomProps) {
  const {t, i18n} = useLingui()
  const {row} = useReading()
  const name = table.name || t(GAME_NAME.mariass)
  const taken = takenSeats(table)
  const shown = i18n.number(taken)
  const all = i18n.number(SEATS)
  return (
    <Animated.View entering={inTurn(index)}>
      <Pressable
        testID={`table-${table.code}`}
        role="button"
        accessibilityLabel={t`Join ${name}, ${shown} of ${all} seats are taken`}
        onPress={onPress}
        style={({pressed}) => [row, styles.row, pressed && {backgroundColor: G.cardPressed}]}
      >
        <View style={[a.flex_1, {gap: 6}]}>
          <Text emoji numberOfLines={1} style={styles.name}>
            {name}
          </Text>
          <View style={[row, a.align_center, {gap: 5}]}>
            {table.seats.map(({person}, seat) =>
              person ? (
                <UserAvatar
                  key={person.did}
                  noBorder
                  size={24}
                  avatar={person.avatar}
                  name={person.name}
                />
              ) : (
                <View
                  key={seat}
                  style={[
                    styles.seat,
                    isFreeSeat(table, seat) ? {borderColor: accent} : styles.kept,
                  ]}
                />
              ),
            )}
            <Text style={[styles.count, a.tabular]}>{`${shown}/${all}`}</Text>
          </View>
        </View>
        <VerbPill verb={t`Join`} color={accent} />
      </Pressable>
    </Animated.View>
  )
}

interface SigTableRoomProps {
  index: number
  room: GameRoom
  accent: string
  onPress: () => void
}

/** A room that somebody hosts. */
export function SigTableRoom({index, room, accent, onPress}: SigTableRoomProps) {
  const {t} = useLingui()
  const {row} = useReading()
  const face = faceOfRoom(room)
  const game = t(GAME_NAME.sig)
  const name = face?.name || game
  return (
    <Animated.View entering={inTurn(index)}>
      <Pressable
        testID={`room-${room.code}`}
        role="button"
        accessibilityLabel={t`Join ${face?.name || t`Somebody`}: ${game}`}
        onPress={onPress}
        style={({pressed}) => [row, styles.row, pressed && {backgroundColor: G.cardPressed}]}
      >
        {face ? (
          <UserAvatar noBorder size={42} avatar={face.avatar} name={name} />
        ) : (
          <GameGlyph game="sig" size={42} />
        )}
        <View style={[a.flex_1, {gap: 3}]}>
          <Text emoji numberOfLines={1} style={styles.name}>
            {name}
          </Text>
          <View style={[row, a.align_center, {gap: 6}]}>
            <GameGlyph game="sig" size={16} />
            <Text numberOfLines={1} style={styles.count}>{t`Waiting for players`}</Text>
          </View>
        </View>
        <VerbPill verb={t`Join`} color={accent} />
      </Pressable>
    </Animated.View>
  )
}

const styles = StyleSheet.create({
  chip: {alignItems: 'center', gap: 8},
  level: {
    height: 26,
    justifyContent: 'center',
    paddingHorizontal: 10,
    borderRadius: GR.pill,
    backgroundColor: 'rgba(255,176,32,0.16)',
  },
  levelWord: {color: G.gold, fontSize: 12, fontWeight: '700'},
  ring: {padding: 2, borderRadius: 22, borderWidth: 2, borderColor: G.gold},
  row: {
    minHeight: 76,
    alignItems: 'center',
    gap: 14,
    paddingHorizontal: 14,
    paddingVertical: 12,
    borderRadius: GR.card,
    borderCurve: 'continuous',
    backgroundColor: G.card,
  },
  name: {color: G.text, fontSize: GT.body + 1, fontWeight: '700'},
  count: {color: G.textQuiet, fontSize: GT.small},
  kept: {borderWidth: 0, backgroundColor: 'rgba(255,255,255,0.18)'},
  seat: {width: 24, height: 24, borderRadius: 12, borderWidth: 1.5, borderStyle: 'dashed'},
})
