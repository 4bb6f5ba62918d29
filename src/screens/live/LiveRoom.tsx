import {useLingui} from '@lingui/react/macro'
import {LinearGradient} from 'expo-linear-gradient'
import {useRef, useState} from 'react'
import {Pressable, StyleSheet, useWindowDimensions, View} from 'react-native'
import Animated, {FadeIn, FadeOut} from 'react-native-reanimated'
import {Extra} from '@/components/ErrorBoundary/Extra'
import {useReading} from '@/components/kit/reading'
import {Glass} from '@/components/live/Glass'
import {LiveHead} from '@/components/live/LiveHead'
import {LIVE, LIVE_TEXT} from '@/components/live/look'
import {Text} from '@/components/Text/Text'
import {atoms as a, ThemeProvider} from '@/components/theme'
import {useEnableKeyboardControllerScreen} from '@/platform/keyboard/controller'
import {dismissKeyboard, useKeyboardRoom} from '@/platform/keyboard/views'
import {groundPress} from '@/platform/presses'
import {useSafeAreaInsets} from '@/platform/safe-area'
import {setLiveMinimized} from '@/state/live/active'
import {useIsInSight} from '@/state/shell/in-sight'
import {BattleBar} from './battle/BattleBar'
import {Challenge} from './battle/Challenge'
import {Cover} from './Cover'
import {EndCard} from './EndCard'
import {Failed} from './Failed'
import {GuestRoad} from './guests/GuestRoad'
import {RisingHearts} from './hearts/RisingHearts'
import {Lower} from './Lower'
import type {RoomPiece} from './room'
import {Sheets} from './Sheets'
import {Guests, Stage, useTiles} from './Stage'
import {SentGift} from './sheets/SentGift'
import {useLiveOrder} from './shopping/useLiveOrder'
import {STAGES} from './stages'
import {GoalBar} from './tools/GoalBar'
import {PollCard} from './tools/PollCard'
import {type Room, useRoom} from './useRoom'

interface Props extends RoomPiece {
  /** Nothing lies over it, and it is not put away. */
  isInFront: boolean
  onDone: () => void
  /** Begins anew after a failure. */
  onRetry: () => void
}

/** The room of one live, for its host and for who watches. It is dark in every theme. */
export const LiveRoom = (props: Props) => (
  <ThemeProvider theme="dark">
    <WholeRoom {...props} />
  </ThemeProvider>
)

const HEAD_GAP = 6

/** From back to front. */
function WholeRoom({onRetry, ...props}: Props) {
  const room = useRoom(props)
  const {order, sheets} = useOrderOf(room)
  const {top, bottom} = useSafeAreaInsets()
  const {atEnd} = useReading()
  const {session, isHost, isLive, isOver, duo, hearts} = room
  const {theirDid} = duo
  const hasTable = !!room.game
  const {height} = useWindowDimensions()
  const typing = useKeyboardRoom()
  useEnableKeyboardControllerScreen(props.isInFront)
  const underHead = top + HEAD_GAP + LIVE.HEAD + 10
  return (
    <View testID="liveRoom" style={[a.flex_1, a.overflow_hidden, {backgroundColor: LIVE.night}]}>
      <Stage
        session={session}
        isHost={isHost}
        theirDid={theirDid}
        hasTable={hasTable}
        tableEnd={underHead + height / 2}
      />
      {/* Whatever the picture is, white words stand on it. */}
      <LinearGradient colors={['rgba(0,0,0,0.42)', 'rgba(0,0,0,0)']} style={styles.upper} />
      <LinearGradient colors={['rgba(0,0,0,0)', 'rgba(0,0,0,0.5)']} style={styles.lower} />
      <FreePicture onDoubleTap={room.heart} />
      {isLive && <Table room={room} top={underHead} />}
      <View style={[styles.guests, {top: underHead}, atEnd(LIVE.SIDE)]}>
        <Guests session={session} isHost={isHost} theirDid={theirDid} hasTable={hasTable} />
      </View>
      <View style={[styles.hearts, {bottom: bottom + LIVE.FOOT + 16}, atEnd(0)]}>
        <RisingHearts hearts={hearts} />
      </View>
      {isLive && <Lower room={room} order={order} ceiling={underHead} typing={typing} />}
      {!isOver && <Upper room={room} top={top + HEAD_GAP} />}
      {isLive && <UnderHead room={room} top={underHead} typing={typing} />}
      {isLive && <Guest session={session} isHost={isHost} />}
      <Sheets room={room} />
      {isHost && <Challenge battle={duo} />}
      {isOver && <Over room={room} onDone={props.onDone} onRetry={onRetry} />}
      {sheets}
    </View>
  )
}

/** Whoever is buying when the live ends goes on. The session forgets where somebody was who is removed. */
function useOrderOf({session: {streamId, hostDid}, isLive}: Room) {
  const [live, setLive] = useState({streamId: '', hostDid})
  const isOther = live.streamId !== streamId || live.hostDid !== hostDid
  if (isLive && streamId && isOther) setLive({streamId, hostDid})
  return useLiveOrder(live.streamId, live.hostDid)
}

const Guest = (props: {session: Room['session']; isHost: boolean}) => (
  <GuestRoad {...props} isInFront={useIsInSight()} />
)

const DOUBLE_TAP_MS = 280

/** A tap puts the keyboard away, two are a heart. */
function FreePicture({onDoubleTap}: {onDoubleTap: () => void}) {
  const tappedAt = useRef(0)
  const tap = () => {
    dismissKeyboard()
    const now = Date.now()
    const isDouble = now - tappedAt.current < DOUBLE_TAP_MS
    tappedAt.current = isDouble ? 0 : now
    if (isDouble) onDoubleTap()
  }
  return (
    <Pressable
      {...groundPress}
      testID="livePicture"
      onPress={tap}
      style={StyleSheet.absoluteFill}
    />
  )
}

/** The table of the game that is played in the live. */
function Table({room: {session, isHost, game, setSeats}, top}: {room: Room; top: number}) {
  const {height, width} = useWindowDimensions()
  const Stage = game && STAGES[game]
  if (!Stage) return null
  const box = {width, height: height / 2}
  return (
    <View style={[styles.table, {top, height: box.height}]}>
      {/* The host's phone tells what lies on it: whatever that says, the live goes on. */}
      <Extra key={game}>
        <Stage session={session} isHost={isHost} box={box} onSeats={setSeats} />
      </Extra>
    </View>
  )
}

function Upper({room, top}: {room: Room; top: number}) {
  const {session, isHost, isLive, host, viewers, setPerson, exit} = room
  return (
    <View style={[styles.head, {top}]}>
      <LiveHead
        host={host}
        viewers={viewers}
        startedAt={isLive ? session.startedAt : undefined}
        isOwn={isHost}
        isAway={!isLive || room.isAway}
        onHost={() => setPerson(session.hostDid)}
        onLeave={() => void exit()}
        onMinimize={isHost && isLive ? () => setLiveMinimized(true) : undefined}
      />
    </View>
  )
}

function UnderHead({room, top, typing}: {room: Room; top: number; typing: number}) {
  const {height, width} = useWindowDimensions()
  const {atStart, textStart} = useReading()
  const {session, isHost, duo, chat, game} = room
  const {streamId, hostDid, title} = session
  const {own, tiles} = useTiles({session, isHost, theirDid: duo.theirDid, hasTable: !!game})
  const [underHeight, setUnderHeight] = useState(0)
  if (!streamId) return null
  const hasTiles = !!own || tiles.length > 0
  const free = width - 2 * LIVE.SIDE - (hasTiles ? LIVE.TILE + GAP : 0)
  // Under both faces, while there are two. On a small phone it leaves the pinned line free.
  const pollAt = duo.theirDid ? 0.51 : height < 700 ? 0.19 : 0.26
  return (
    <>
      <View
        onLayout={({nativeEvent}) => setUnderHeight(nativeEvent.layout.height)}
        style={[styles.under, {top, maxWidth: free}, atStart(LIVE.SIDE)]}
      >
        {room.isAway && <Reconnecting />}
        <BattleBar battle={duo} hostDid={hostDid} />
        {/* A table takes the place, and shows what it is. */}
        {!!title && !game && (
          <View style={styles.unpressed}>
            <Text emoji testID="liveAbout" numberOfLines={1} style={[styles.title, textStart]}>
              {title}
            </Text>
          </View>
        )}
        <GoalBar streamId={streamId} />
      </View>
      <View
        style={[
          styles.poll,
          {top: typing ? top : Math.max(height * pollAt, top + underHeight + GAP)},
          hasTiles ? atStart(LIVE.SIDE) : styles.middle,
        ]}
      >
        <PollCard streamId={streamId} isHost={isHost} isCompact={typing > 0} room={free} />
      </View>
      <SentGift lines={chat.lines} />
    </>
  )
}

function Reconnecting() {
  const {t} = useLingui()
  return (
    <Animated.View entering={FadeIn.duration(180)} exiting={FadeOut.duration(180)}>
      <Glass radius={14} style={styles.again}>
        <Text testID="liveReconnecting" accessibilityLiveRegion="polite" style={styles.againText}>
          {t`Reconnecting…`}
        </Text>
      </Glass>
    </Animated.View>
  )
}

interface OverProps {
  room: Room
  onDone: () => void
  onRetry: () => void
}

/** Why there is nothing more to see. */
function Over({room, onDone, onRetry}: OverProps) {
  const {t} = useLingui()
  const {session, isHost, isRemoved, wasLive, host, viewers, chat} = room
  const {phase, refusal, title, startedAt = '', endedAt} = session
  if (isRemoved || (!isHost && refusal === 403)) {
    return (
      <Cover
        testID="liveRemoved"
        title={t`You were removed from this live`}
        ways={[{label: t`Close`, onPress: onDone}]}
      />
    )
  }
  if (phase === 'error') return <Failed session={session} onRetry={onRetry} onClose={onDone} />
  // Who was elsewhere in the app when it ended has not seen all of it.
  const ms = endedAt && endedAt - (Date.parse(startedAt) || endedAt)
  return (
    <EndCard
      host={host}
      isHost={isHost}
      title={title}
      onDone={onDone}
      seen={wasLive && ms !== undefined ? {ms, viewers, lines: chat.all} : undefined}
    />
  )
}

const GAP = 8
const SIDES = {left: 0, right: 0} as const
const styles = StyleSheet.create({
  upper: {position: 'absolute', ...SIDES, top: 0, height: 140, pointerEvents: 'none'},
  lower: {position: 'absolute', ...SIDES, bottom: 0, height: 340, pointerEvents: 'none'},
  table: {position: 'absolute', ...SIDES},
  guests: {position: 'absolute', pointerEvents: 'box-none'},
  hearts: {position: 'absolute', pointerEvents: 'none'},
  head: {position: 'absolute', ...SIDES, pointerEvents: 'box-none'},
  under: {position: 'absolute', gap: GAP, pointerEvents: 'box-none'},
  unpressed: {pointerEvents: 'none'},
  title: {
    color: LIVE.white,
    fontSize: 14,
    lineHeight: 18,
    fontWeight: '600',
    ...LIVE_TEXT.shadow,
  },
  poll: {position: 'absolute', pointerEvents: 'box-none'},
  middle: {...SIDES, alignItems: 'center'},
  again: {paddingHorizontal: 12, paddingVertical: 6, alignSelf: 'flex-start'},
  againText: {color: LIVE.white, fontSize: 13, lineHeight: 18, fontWeight: '600'},
})
