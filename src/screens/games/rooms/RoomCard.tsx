import {plural} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import type {ReactNode} from 'react'
import {Pressable, StyleSheet, View} from 'react-native'
import Animated, {FadeInDown} from 'react-native-reanimated'
import {useNamed} from '@/components/kit/named'
import {useReading} from '@/components/kit/reading'
import {useStakeWords} from '@/components/mariass/stakes/useStakeWords'
import {Text} from '@/components/Text/Text'
import {atoms as a, useIsTextLarge} from '@/components/theme'
import {faceOfRoom, type GameRoom} from '@/lib/games/api/rooms'
import {GAME_NAME, type GameId} from '@/lib/games/hub'
import {G, GAME_ACCENT, GR, GT} from '@/lib/games/look/hub'
import type {OpenRoomEntry} from '@/lib/games/open-rooms'
import type {LiveStreamRecord} from '@/lib/live/api/streaming/streams'
import {type TableRecord, takenSeats} from '@/lib/mariass/api/tables'
import {Face} from './Face'
import {VerbPill} from './VerbPill'

const IN_MS = 260
const STEP_MS = 40
const LAST_STEP = 8
const TABLE_SEATS = 4

interface Props {
  room: OpenRoomEntry
  index: number
  onPress: () => void
}

/** Something that can be joined now. */
export function RoomCard({room, index, onPress}: Props) {
  const delay = Math.min(index, LAST_STEP) * STEP_MS
  return (
    <Animated.View entering={FadeInDown.delay(delay).duration(IN_MS)}>
      {room.kind === 'room' ? (
        <SigRoomCard room={room.room} onPress={onPress} />
      ) : room.kind === 'table' ? (
        <TableCard table={room.table} onPress={onPress} />
      ) : (
        <LiveCard live={room.live} game={room.game} onPress={onPress} />
      )}
    </Animated.View>
  )
}

function SigRoomCard({room, onPress}: {room: GameRoom; onPress: () => void}) {
  const {t} = useLingui()
  const face = faceOfRoom(room)
  const name = face?.name || t(GAME_NAME.sig)
  const {length: people} = room.people
  return (
    <Frame
      testID={`room-${room.code}`}
      game="sig"
      face={<Face avatar={face?.avatar} name={name} game="sig" isEmpty={!face} />}
      name={name}
      detail={t`${plural(people, {one: '# player is here', other: '# players are here'})}`}
      verb={t`Join`}
      onPress={onPress}
    />
  )
}

function TableCard({table, onPress}: {table: TableRecord; onPress: () => void}) {
  const {t, i18n} = useLingui()
  const {inLine} = useReading()
  const stakeWords = useStakeWords()
  const person = table.seats.find(seat => seat.person)?.person
  const taken = i18n.number(takenSeats(table))
  const seats = i18n.number(TABLE_SEATS)
  return (
    <Frame
      testID={`room-${table.code}`}
      game="mariass"
      face={<Face avatar={person?.avatar} name={person?.name} game="mariass" isEmpty={!person} />}
      name={table.name || t(GAME_NAME.mariass)}
      detail={inLine(t`${taken} of ${seats} seats`, stakeWords(table.stake))}
      verb={t`Join`}
      onPress={onPress}
    />
  )
}

function LiveCard({
  live,
  game,
  onPress,
}: {
  live: LiveStreamRecord
  game: GameId
  onPress: () => void
}) {
  const {t} = useLingui()
  const name = live.broadcasterName || live.broadcasterHandle
  return (
    <Frame
      isLive
      testID={`room-${live.id}`}
      game={game}
      face={<Face avatar={live.broadcasterAvatar} name={name} game={game} />}
      name={live.title || t(GAME_NAME[game])}
      detail={name ? t`${name} plays live` : t`Live now`}
      verb={t`Watch`}
      onPress={onPress}
    />
  )
}

interface FrameProps {
  testID: string
  game: GameId
  face: ReactNode
  name: string
  detail: string
  verb: string
  isLive?: boolean
  onPress: () => void
}

/** The whole card is one button. */
function Frame({testID, game, face, name, detail, verb, isLive, onPress}: FrameProps) {
  const {t} = useLingui()
  const named = useNamed()
  const {listed, row} = useReading()
  const accent = GAME_ACCENT[game]
  const lines = useIsTextLarge() ? 2 : 1
  return (
    <Pressable
      testID={testID}
      role="button"
      accessibilityLabel={named(verb, listed([...new Set([name, t(GAME_NAME[game]), detail])]))}
      onPress={onPress}
      style={({pressed}) => [row, styles.card, pressed && {backgroundColor: G.cardPressed}]}
    >
      {face}
      <View style={a.flex_1}>
        <Text emoji numberOfLines={lines} style={styles.name}>
          {name}
        </Text>
        <View style={[row, a.align_center, {gap: 6}]}>
          {isLive && <View style={styles.dot} />}
          <Text emoji numberOfLines={lines} style={[a.flex_shrink, styles.detail]}>
            {detail}
          </Text>
        </View>
      </View>
      <VerbPill verb={verb} color={isLive ? G.live : accent} />
    </Pressable>
  )
}

const styles = StyleSheet.create({
  card: {
    minHeight: 72,
    alignItems: 'center',
    gap: 14,
    paddingHorizontal: 14,
    paddingVertical: 12,
    borderRadius: GR.card,
    borderCurve: 'continuous',
    backgroundColor: G.card,
  },
  name: {color: G.text, fontSize: GT.body + 1, fontWeight: '700'},
  detail: {color: G.textQuiet, fontSize: GT.small},
  dot: {width: 7, height: 7, borderRadius: 4, backgroundColor: G.live},
})
