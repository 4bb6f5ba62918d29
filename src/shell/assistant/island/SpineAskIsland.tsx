import {plural} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import {type ReactNode, useContext, useEffect, useEffectEvent, useState} from 'react'
import {Pressable, StyleSheet, useWindowDimensions, View} from 'react-native'
import {GestureDetector, type PanGesture} from 'react-native-gesture-handler'
import Animated, {type SharedValue, useAnimatedStyle} from 'react-native-reanimated'
import {ThinkingDots} from '@/components/assistant/thread/Dots'
import {BubbleQuestion_Stroke2_Corner0_Rounded as About} from '@/components/icons/BubbleQuestion'
import {EditBig_Stroke2_Corner0_Rounded as New} from '@/components/icons/EditBig'
import {useIslandWhole} from '@/components/island/grow'
import {Island} from '@/components/island/Island'
import {ISLAND_SIDE} from '@/components/island/measures'
import {useIslandPress} from '@/components/island/press'
import {useReading} from '@/components/kit/reading'
import {useDrawerMotion} from '@/components/layer/drawer'
import {Shade} from '@/components/layer/Shade'
import {SHEET_INKS} from '@/components/MirvakSheet/ink'
import {PanelContext} from '@/components/scroll-body/panel'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {changeAskIsland, focusAskIsland, useAskIsland} from '@/state/assistant/ask/island'
import {useAskAssistant} from '@/state/assistant/ask/useAskAssistant'
import {chooseChat} from '@/state/assistant/ask/useAskContext'
import {closeSpineAsk, reopenSpineAsk, type SpineAsk, useSpineAsk} from '@/state/assistant/island'
import {startRoom, useVornRoom} from '@/state/assistant/rooms/rooms'
import {useProjectsQuery} from '@/state/business/queries/projects'
import {shownChat} from '@/state/messages/inbox-island/chat'
import type {AskContext} from '@/state/messages/inbox-island/chat-lines'
import {useInboxData} from '@/state/messages/inbox-island/data'
import {useHaptics} from '@/state/preferences/useHaptics'
import {useBackButton} from '@/state/shell/layers'
import {AboutStage} from '../context/AboutStage'
import {AskFoot} from './AskFoot'
import {AskVornThread} from './AskVornThread'
import {HistoryGlyph} from './marks'
import {CHAT_PIECE, usePieceText} from './pieces'
import {VornDrawer} from './VornDrawer'

const SHARE = 0.58
const FIELD_SPACE = 62

/** The assistant over whatever is on screen: a field, its conversation, and a drawer beside it. */
export function SpineAskIsland() {
  const {t} = useLingui()
  const ask = useSpineAsk()
  const {height} = useWindowDimensions()
  const {mode, isDrawerOut} = useAskIsland()
  const [footH, setFootH] = useState(FIELD_SPACE)
  const isAsking = mode === 'vorn' && !isDrawerOut
  return (
    <Island
      of={ask.open ? ask : null}
      name="ask"
      label={t`Ask`}
      testID="askIsland"
      onClose={closeSpineAsk}
      reopen={reopenSpineAsk}
      becomesWhole
      startsWhole={ask.whole || ask.drawer}
      height={Math.round(height * SHARE)}
      field={isAsking && <AskFoot onHeight={setFootH} />}
    >
      {request => <Content request={request} footSpace={footH} />}
    </Island>
  )
}

const isContext = (value: unknown): value is AskContext => {
  const {label, text} = (value ?? {}) as Partial<AskContext>
  return typeof label === 'string' && typeof text === 'string'
}

/** Once the drawer rests, the island knows which side is in front. */
const settleDrawer = (open: boolean) => changeAskIsland({isDrawerOut: open})

function Content({request, footSpace}: {request: SpineAsk; footSpace: number}) {
  const {t} = useLingui()
  const haptic = useHaptics()
  const {sign} = useReading()
  const whole = useIslandWhole()
  const {mode, pieces: chosen, isDrawerOut} = useAskIsland()
  const {context, askVorn, openChat} = useAskAssistant(whole?.expand)
  const room = useVornRoom('ask')
  const window = useWindowDimensions()
  const width = Math.min(340, Math.round(window.width * 0.82))
  const {at, moveDrawer, onDrawer, onThread} = useDrawerMotion({
    width,
    sign,
    onStart: () => changeAskIsland({isDrawerOut: true}),
    onSettled: settleDrawer,
  })
  const data = useInboxData()
  const projects = useProjectsQuery(isDrawerOut)
  const {pieces, build} = usePieceText(data, projects.data)

  const openDrawer = () => {
    whole?.expand()
    changeAskIsland({focusAt: 0})
    moveDrawer(1)
  }
  const begin = () => {
    startRoom('ask')
    // The inbox island shows the same room.
    shownChat.set(null)
    changeAskIsland({note: null})
  }
  const startNewChat = () => {
    haptic('Light')
    begin()
    const {text, count} = build(chosen)
    const label = t`${plural(count, {one: '# thing to look at', other: '# things to look at'})}`
    moveDrawer(0)
    chooseChat(null, null)
    const asksForChat = chosen.includes(CHAT_PIECE)
    changeAskIsland({
      given: text ? {label, text} : null,
      mode: asksForChat ? 'context' : 'vorn',
      pieces: [],
    })
    if (!asksForChat) focusAskIsland()
  }

  /** What the island was opened with. */
  const carryOut = useEffectEvent(() => {
    const {vorn, context: given, conversation, query, drawer} = request
    changeAskIsland({
      mode: vorn ? 'vorn' : 'context',
      note: null,
      ...(isContext(given) && {given}),
    })
    if (drawer) openDrawer()
    if (conversation) void openChat(conversation)
    else if (query) askVorn(query, isContext(given) ? given : context)
    else if (vorn && !drawer && !room.messages.length) focusAskIsland()
  })
  useEffect(() => {
    if (request.open) carryOut()
  }, [request])
  useBackButton(() => moveDrawer(0), isDrawerOut)
  useEffect(() => () => changeAskIsland({isDrawerOut: false, focusAt: 0}), [])

  return (
    <View style={a.flex_1}>
      <Head
        isThinking={room.sending}
        canBegin={room.messages.length > 0}
        onHistory={openDrawer}
        onAbout={() => changeAskIsland({mode: 'context', focusAt: 0})}
        onNew={() => {
          haptic('Light')
          begin()
          changeAskIsland({given: null})
          chooseChat(null, null)
          focusAskIsland()
        }}
      />
      <GestureDetector gesture={onThread}>
        <View style={a.flex_1}>
          <Swiped by={onThread}>
            <AskVornThread context={context} onIdea={words => askVorn(words)} />
          </Swiped>
        </View>
      </GestureDetector>
      <View style={{height: footSpace}} />
      {mode === 'context' && <Picker />}
      {isDrawerOut && (
        <Drawer at={at} width={width} swipe={onDrawer} onClose={() => moveDrawer(0)}>
          <VornDrawer
            data={data}
            pieces={pieces}
            projects={projects}
            chosen={chosen}
            onChoose={keys => changeAskIsland({pieces: keys})}
            currentId={room.conversation}
            onChat={({id}) => {
              moveDrawer(0)
              if (id !== room.conversation) void openChat(id)
            }}
            onNewChat={startNewChat}
            onDropped={begin}
          />
        </Drawer>
      )}
    </View>
  )
}

interface HeadProps {
  isThinking: boolean
  /** There is a conversation to leave. */
  canBegin: boolean
  onHistory: () => void
  onAbout: () => void
  onNew: () => void
}

function Head({isThinking, canBegin, onHistory, onAbout, onNew}: HeadProps) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const {row} = useReading()
  return (
    <View style={[styles.head, row]}>
      <Seat testID="askHistory" label={t`Conversations`} onPress={onHistory}>
        <HistoryGlyph color={atoms.text.color} />
      </Seat>
      {/* Across from it stand two. */}
      {canBegin && <View style={styles.seat} />}
      <View style={[a.flex_1, row, a.align_center, a.justify_center, a.gap_sm]}>
        <Text accessibilityRole="header" style={styles.title}>
          {t`Ask`}
        </Text>
        {isThinking && <ThinkingDots color={atoms.text_contrast_medium.color} />}
      </View>
      <Seat testID="askAbout" label={t`Ask about a chat`} onPress={onAbout}>
        <About size="md" style={atoms.text} />
      </Seat>
      {canBegin && (
        <Seat testID="askNew" label={t`New conversation`} onPress={onNew}>
          <New size="md" style={atoms.text} />
        </Seat>
      )}
    </View>
  )
}

interface SeatProps {
  testID: string
  label: string
  onPress: () => void
  children: ReactNode
}

function Seat({testID, label, onPress, children}: SeatProps) {
  const press = useIslandPress()
  return (
    <Pressable
      testID={testID}
      accessibilityRole="button"
      accessibilityLabel={label}
      {...press(onPress)}
      style={({pressed}) => [styles.seat, pressed && {opacity: 0.6}]}
    >
      {children}
    </Pressable>
  )
}

const pickNoMore = () => {
  changeAskIsland({mode: 'vorn'})
  focusAskIsland()
}

/** Lies over the conversation while another one is picked to ask about. */
function Picker() {
  const {ground} = SHEET_INKS[useTheme().name].plain
  useBackButton(pickNoMore)
  return (
    <View style={[a.absolute, a.inset_0, {backgroundColor: ground}]}>
      <AboutStage footSpace={0} onBack={pickNoMore} />
    </View>
  )
}

/** What scrolls in it shares its touches with a swipe. */
function Swiped({by, children}: {by: PanGesture; children: ReactNode}) {
  const panel = useContext(PanelContext)
  return <PanelContext.Provider value={{...panel, swipe: by}}>{children}</PanelContext.Provider>
}

interface DrawerProps {
  at: SharedValue<number>
  width: number
  swipe: PanGesture
  onClose: () => void
  children: ReactNode
}

function Drawer({at, width, swipe, onClose, children}: DrawerProps) {
  const {t} = useLingui()
  const {sign, atStart, paddingStart} = useReading()
  const {ground} = SHEET_INKS[useTheme().name].plain
  const full = width + ISLAND_SIDE
  const place = useAnimatedStyle(() => ({
    transform: [{translateX: -sign * (1 - at.get()) * full}],
  }))
  return (
    <View style={styles.over}>
      <Shade shown={at} depth={0.3} label={t`Close the conversations`} onPress={onClose} />
      <GestureDetector gesture={swipe}>
        <Animated.View
          testID="askDrawer"
          style={[
            styles.drawer,
            atStart(0),
            paddingStart(ISLAND_SIDE),
            {width: full, backgroundColor: ground},
            place,
          ]}
        >
          <Swiped by={swipe}>{children}</Swiped>
        </Animated.View>
      </GestureDetector>
    </View>
  )
}

const styles = StyleSheet.create({
  head: {alignItems: 'center', paddingHorizontal: 8, paddingTop: 10, paddingBottom: 4},
  title: {fontSize: 18, lineHeight: 23, fontWeight: '700', letterSpacing: -0.3},
  seat: {width: 44, height: 44, alignItems: 'center', justifyContent: 'center'},
  // A whole island is wider than its content.
  over: {
    position: 'absolute',
    top: 0,
    bottom: 0,
    left: -ISLAND_SIDE,
    right: -ISLAND_SIDE,
    overflow: 'hidden',
  },
  drawer: {position: 'absolute', top: 0, bottom: 0},
})
