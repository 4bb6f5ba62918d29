/*
 * Builds the whole room of a live as layers over the picture, from one session that host and
 * viewer share. The session's phase decides what stands there: controls and sheets while it runs,
 * a closing card or cover once it is over. Events from the room feed the chat switch and the
 * hearts, and taps send hearts out through the same counter. Sheets, the opened person and the
 * game's seats are state of the room, so that parts lying far apart can open or read them.
 */
import {useLingui} from '@lingui/react/macro'
import {useIsFocused} from '@react-navigation/native'
import {LinearGradient} from 'expo-linear-gradient'
import {useRef, useState} from 'react'
import {Pressable, StyleSheet, useWindowDimensions, View} from 'react-native'
import Animated, {FadeIn, FadeOut, useAnimatedStyle} from 'react-native-reanimated'
import {useReading} from '@/components/kit/reading'
import {Glass} from '@/components/live/Glass'
import {LiveHead} from '@/components/live/LiveHead'
import {LIVE} from '@/components/live/look'
import {Text} from '@/components/Text/Text'
import {atoms as a, ThemeProvider} from '@/components/theme'
import {sendReaction} from '@/lib/api/mirvak/streaming/chat'
import {liveGameOf, updateStream} from '@/lib/api/mirvak/streaming/streams'
import {shareUrl} from '@/lib/links/share'
import {liveLink} from '@/lib/live/link'
import type {LiveSeats} from '@/lib/live-table/seats'
import {useEnableKeyboardControllerScreen} from '@/platform/keyboard/controller'
import {
  dismissKeyboard,
  useKeyboardHeight,
  useReanimatedKeyboardAnimation,
} from '@/platform/keyboard/views'
import {useSafeAreaInsets} from '@/platform/safe-area'
import {useRoomSound} from '@/state/live/room-sound'
import type {LiveSession} from '@/state/live/session/useLiveSession'
import {useStreamQuery, useViewerCountQuery} from '@/state/queries/live/streams'
import {useProfileQuery} from '@/state/queries/profile/query'
import {useBackButton} from '@/state/shell/layers'
import {BattleBar} from './battle/BattleBar'
import {DuoSheet} from './battle/DuoSheet'
import {useBattle} from './battle/useBattle'
import {Cover} from './Cover'
import {RoomChat} from './chat/RoomChat'
import {useRoomLines} from './chat/useRoomLines'
import {EndCard} from './EndCard'
import {Failed} from './Failed'
import {Foot, type RoomSheet} from './Foot'
import {GuestRoad} from './guests/GuestRoad'
import {createHeartCounter, createHearts} from './hearts/hearts'
import {RisingHearts} from './hearts/RisingHearts'
import type {RoomPiece} from './room'
import {Guests, Stage} from './Stage'
import {SeatsSheet} from './seats/SeatsSheet'
import {GiftsSheet} from './sheets/GiftsSheet'
import {PersonSheet} from './sheets/PersonSheet'
import {SentGift} from './sheets/SentGift'
import {LiveShoppingBar} from './shopping/LiveShoppingBar'
import {STAGES} from './stages'
import {GoalBar} from './tools/GoalBar'
import {PollCard} from './tools/PollCard'
import {ToolsSheet} from './tools/ToolsSheet'
import {useExit} from './useExit'
import {useRoomEvents} from './useRoomEvents'
import {useRoomPhone} from './useRoomPhone'

interface Props extends RoomPiece {
  onDone: () => void
  /** Begins anew after a failure. */
  onRetry: () => void
}

/** The room of one live, for its host and for who watches. It is dark in every theme. */
export const LiveRoom = (props: Props) => (
  <ThemeProvider theme="dark">
    <Room {...props} />
  </ThemeProvider>
)

const DOUBLE_TAP_MS = 280

/**
 * Stands inside the ThemeProvider, so that theme hooks called here get the dark theme too.
 */
function Room({session, isHost, onDone, onRetry}: Props) {
  const {t} = useLingui()
  const {height, width} = useWindowDimensions()
  const {top, bottom} = useSafeAreaInsets()
  const {atStart, atEnd} = useReading()
  const {phase, streamId, hostDid, battle, isReconnecting, title = ''} = session
  const isFocused = useIsFocused()
  const isLive = phase === 'live'
  const [wasLive, setWasLive] = useState(false)
  // Set during render and never set back. The check for wasLive keeps this from looping. The end
  // card gives its figures only if the room was live at some time while it stood here.
  if (isLive && !wasLive) setWasLive(true)
  useRoomPhone(phase === 'starting' || isLive)

  const {data: host} = useProfileQuery({did: hostDid})
  const {data: record} = useStreamQuery(isLive ? streamId : undefined)
  const viewers = useMostViewers(streamId, isLive)
  const chat = useRoomLines(streamId)
  const [chatSwitch, setChatSwitch] = useState<boolean>()
  // The switch wins over the stream's record, and without either the chat is open. A false is
  // kept, since ?? passes over only null and undefined: switched off here, it stays off though the
  // record still says true.
  const isChatOpen = chatSwitch ?? record?.stream?.chatEnabled ?? true

  // Passed as an initializer, so it is made once. The counter and the rising hearts must share
  // this one object, or hearts that are counted would not be drawn.
  const [hearts] = useState(createHearts)
  const heartsTo = useRef('')
  // The counter is made only once, often before there is a stream id. It reads the id through this
  // ref when it sends; a plain closure would keep the id of the first render.
  heartsTo.current = streamId ?? ''
  const [counter] = useState(() =>
    createHeartCounter(emoji => sendReaction(heartsTo.current, emoji), hearts),
  )
  const {isMuted, isRemoved} = useRoomEvents({
    ...{session, isHost, onChatOpen: setChatSwitch},
    onReaction: counter.hear,
  })
  const duo = useBattle({session, isHost})
  const {theirDid} = duo
  const sound = useRoomSound(session, isLive)

  const [person, setPerson] = useState<string>()
  // One value for all these sheets, so opening one closes the other. The person's sheet has its
  // own state and is not bound by this.
  const [sheet, setSheet] = useState<RoomSheet>()
  const closeSheet = () => setSheet(undefined)
  const [seats, setSeats] = useState<LiveSeats>()
  const exit = useExit({session, isHost, onDone})
  // The back button takes the same way out as the leave button, and only while this screen has
  // focus.
  useBackButton(() => void exit(), isFocused)
  const share = () => streamId && void shareUrl(liveLink(streamId, session.roomId, hostDid), title)

  // The keyboard is read twice: this number takes part in the layout and re-renders the room,
  // while the animated value below moves the lower block along with the keyboard.
  const typing = useKeyboardHeight()
  useEnableKeyboardControllerScreen(true)
  const keyboard = useReanimatedKeyboardAnimation()
  // The height is negative while the keyboard is up. The block already has the bottom inset as
  // padding, so that much is taken off the lift: -300 with an inset of 34 moves it by -266. With
  // the keyboard down the sum is 34, and Math.min holds it at 0.
  const lifted = useAnimatedStyle(() => ({
    transform: [{translateY: Math.min(0, keyboard.height.get() + bottom)}],
  }))
  const tappedAt = useRef(0)
  const tapPicture = () => {
    dismissKeyboard()
    const now = Date.now()
    const isDouble = now - tappedAt.current < DOUBLE_TAP_MS
    // Going back to 0 after a double tap makes the next tap a first one. Taps at 1000, 1200 and
    // 1300 ms give one heart, at the second tap; otherwise the third would give another.
    tappedAt.current = isDouble ? 0 : now
    if (isDouble && isLive) counter.tap()
  }

  // The 6 is the same gap that the head gets from the top below, so both must change together.
  const underHead = top + 6 + LIVE.HEAD + 10
  const above = underHead + LIVE.FOOT + 24
  // The chat gets its share of the screen or what is left between head and foot, whichever is
  // less. The keyboard covers the bottom inset, so the larger of the two counts, not their sum: a
  // height of 800 with a keyboard of 300 and 180 above leaves 320. Where it is used, the result is
  // held to at least 96.
  const chatHeight = Math.min(height * LIVE.CHAT_SHARE, height - Math.max(typing, bottom) - above)
  // The stream's record comes before the session's own battle. A game without an entry in STAGES
  // leaves Table undefined, and no table is drawn.
  const game = liveGameOf(record?.stream?.battle ?? battle)
  const Table = game && STAGES[game]
  // Takes away the head, the foot and the chat, and shuts the sheets. Being removed goes before a
  // plain ending, as the end card is left out then.
  const isOver = phase === 'ended' || isRemoved || phase === 'error'
  const piece = {session, isHost}
  const changeChat = (chatEnabled: boolean) => {
    // The switch turns at once and is turned back if saving fails. Before there is a stream, the
    // change stays in this room alone.
    setChatSwitch(chatEnabled)
    if (!streamId) return
    updateStream(streamId, {chatEnabled}).catch(() => setChatSwitch(!chatEnabled))
  }

  // Later children lie on top. The pressable picture comes after the shades but before the table
  // and the controls, so that those get their touches first.
  return (
    <View testID="liveRoom" style={[a.flex_1, a.overflow_hidden, {backgroundColor: LIVE.night}]}>
      <Stage {...piece} theirDid={theirDid} />
      {/* Whatever the picture is, white words stand on it. */}
      <LinearGradient colors={['rgba(0,0,0,0.42)', 'rgba(0,0,0,0)']} style={styles.upper} />
      <LinearGradient colors={['rgba(0,0,0,0)', 'rgba(0,0,0,0.5)']} style={styles.lower} />
      <Pressable
        accessible={false}
        testID="livePicture"
        onPress={tapPicture}
        style={StyleSheet.absoluteFill}
      />
      {Table && isLive && (
        <View style={[styles.table, {top: underHead, height: height * 0.5}]}>
          <Table {...piece} box={{width, height: height * 0.5}} onSeats={setSeats} />
        </View>
      )}
      <View style={[styles.guests, {top: underHead}, atEnd(LIVE.SIDE)]}>
        <Guests {...piece} theirDid={theirDid} />
      </View>
      <View style={[styles.hearts, {bottom: bottom + LIVE.FOOT + 16}, atEnd(0)]}>
        <RisingHearts hearts={hearts} />
      </View>

      {!isOver && (
        <>
          <Animated.View style={[styles.low, {paddingBottom: bottom + 8}, lifted]}>
            {isLive && (
              <View style={[styles.chat, atStart(0)]}>
                <RoomChat
                  {...piece}
                  chat={chat}
                  height={Math.max(96, chatHeight)}
                  width={width - 100}
                  onPerson={setPerson}
                />
              </View>
            )}
            {isLive && streamId && (
              <LiveShoppingBar
                {...{streamId, isHost, hostDid}}
                isOpen={sheet === 'shop'}
                onOpen={() => setSheet('shop')}
                onClose={closeSheet}
              />
            )}
            {isLive && (
              <Foot
                {...piece}
                {...{chat, isChatOpen, isMuted}}
                isTyping={typing > 0}
                hasSeats={!!seats}
                onHeart={counter.tap}
                onSheet={setSheet}
              />
            )}
          </Animated.View>

          <View style={[styles.head, {top: top + 6}]}>
            <LiveHead
              {...{host, viewers}}
              startedAt={session.startedAt}
              isOwn={isHost}
              isAway={!isLive || isReconnecting}
              onHost={() => setPerson(hostDid)}
              onLeave={() => void exit()}
            />
          </View>
          <View style={[styles.under, {top: underHead}, atStart(LIVE.SIDE)]}>
            {isLive && isReconnecting && <Reconnecting />}
            {isLive && <BattleBar battle={duo} hostDid={hostDid} />}
            {isLive && streamId && <GoalBar streamId={streamId} />}
          </View>
          {isLive && streamId && (
            <View style={[styles.poll, {top: typing ? underHead : height * 0.26}]}>
              <PollCard {...{streamId, isHost}} isCompact={typing > 0} />
            </View>
          )}
          <SentGift lines={chat.lines} />
          {isLive && <GuestRoad {...piece} />}
        </>
      )}

      <PersonSheet
        {...{streamId, isHost, hostDid}}
        open={!!person && !isOver}
        did={person}
        onShare={share}
        onClose={() => setPerson(undefined)}
      />
      <GiftsSheet
        {...{streamId, hostDid}}
        open={sheet === 'gifts' && isLive}
        onClose={closeSheet}
      />
      {isHost && (
        <>
          <ToolsSheet
            {...{session, hostDid, title, game, sound}}
            open={sheet === 'tools' && isLive}
            chatOpen={isChatOpen}
            onChatOpen={changeChat}
            onShare={share}
            onDuo={duo.phase !== 'none' || game ? undefined : () => setSheet('duo')}
            onEnd={() => {
              // The sheet is shut first, so it doesn't stay open while the exit runs.
              closeSheet()
              void exit()
            }}
            onClose={closeSheet}
          />
          <DuoSheet
            {...{streamId, battle: duo}}
            open={sheet === 'duo' && isLive}
            onClose={closeSheet}
          />
          <SeatsSheet
            {...{session, hostDid, seats}}
            open={sheet === 'seats' && isLive}
            onClose={closeSheet}
          />
        </>
      )}

      {phase === 'ended' && !isRemoved && (
        <EndCard
          {...{host, isHost, title, onDone}}
          seen={wasLive ? {ms: lengthOf(session), viewers, lines: chat.lines} : undefined}
        />
      )}
      {phase === 'error' && <Failed error={session.error} onRetry={onRetry} onClose={onDone} />}
      {isRemoved && (
        <Cover
          testID="liveRemoved"
          title={t`You were removed from this live`}
          ways={[{label: t`Close`, onPress: onDone}]}
        />
      )}
    </View>
  )
}

/**
 * In milliseconds: a start at 10,000 and an end at 70,000 give 60,000. A start that is missing or
 * can't be parsed is NaN, the end takes its place, and the length is 0.
 */
const lengthOf = ({startedAt = '', endedAt = 0}: LiveSession) =>
  endedAt - (Date.parse(startedAt) || endedAt)

/** The end tells how many there were at its best. */
function useMostViewers(streamId: string | undefined, isLive: boolean) {
  const {data: viewers = 0} = useViewerCountQuery(streamId, isLive)
  // The highest count so far, raised during render; the comparison stops the loop once it has
  // caught up. With counts of 3, 8 and 5 the room shows 5 while live, and 8 after the end.
  const [most, setMost] = useState(0)
  if (viewers > most) setMost(viewers)
  return isLive ? viewers : most
}

/**
 * The polite live region lets a screen reader finish what it is saying before it tells of this.
 */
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

const SIDES = {left: 0, right: 0} as const
/**
 * With 'none' the shades and hearts let touches through to what lies beneath. With 'box-none' a
 * container does so only in its gaps, while its buttons still work. Without these, wide blocks
 * such as the lower one would swallow the double taps meant for the picture.
 */
const styles = StyleSheet.create({
  upper: {position: 'absolute', ...SIDES, top: 0, height: 140, pointerEvents: 'none'},
  lower: {position: 'absolute', ...SIDES, bottom: 0, height: 340, pointerEvents: 'none'},
  table: {position: 'absolute', ...SIDES},
  guests: {position: 'absolute', pointerEvents: 'box-none'},
  hearts: {position: 'absolute', pointerEvents: 'none'},
  low: {position: 'absolute', ...SIDES, bottom: 0, gap: 8, pointerEvents: 'box-none'},
  chat: {marginHorizontal: LIVE.SIDE},
  head: {position: 'absolute', ...SIDES, pointerEvents: 'box-none'},
  under: {position: 'absolute', gap: 8, pointerEvents: 'box-none'},
  poll: {position: 'absolute', ...SIDES, alignItems: 'center', pointerEvents: 'box-none'},
  again: {paddingHorizontal: 12, paddingVertical: 6, alignSelf: 'flex-start'},
  againText: {color: LIVE.white, fontSize: 13, lineHeight: 18, fontWeight: '600'},
})
