import {LinearGradient} from 'expo-linear-gradient'
import {useEffect, useState} from 'react'
import {ScrollView, StyleSheet, useWindowDimensions, View} from 'react-native'
import {GestureDetector, type PanGesture} from 'react-native-gesture-handler'
import {useStore} from '@/base/store'
import {useReading} from '@/components/kit/reading'
import {LIVE} from '@/components/live/look'
import {atoms as a} from '@/components/theme'
import {shareUrl} from '@/lib/links/share'
import {liveLink} from '@/lib/live/link'
import {useEnableKeyboardControllerScreen} from '@/platform/keyboard/controller'
import {KeyboardAvoidingView, useKeyboardRoom} from '@/platform/keyboard/views'
import {useSafeAreaInsets} from '@/platform/safe-area'
import {PersonSheet} from '@/screens/live/sheets/PersonSheet'
import {FLOAT_MS, FloatingReaction} from '@/shell/talks/kit/FloatingReaction'
import {RaisedHandsPanel} from '@/shell/talks/kit/RaisedHandsPanel'
import {ReactionBar} from '@/shell/talks/kit/ReactionBar'
import {SpaceVoice} from '@/shell/talks/kit/SpaceVoice'
import {useSession} from '@/state/session'
import type {SpaceState} from '@/state/talks/space'
import {SpaceChat} from './SpaceChat'
import {SpaceControls, type SpacePanel} from './SpaceControls'
import {SpaceFailed} from './SpaceFailed'
import {SpaceHead} from './SpaceHead'
import type {Talk} from './useTalk'

interface Props {
  state: SpaceState
  talk: Talk
  /** A finger that pulls it down. */
  pan: PanGesture
  onMinimize: () => void
}

const GLOW = ['#2A1B4E', LIVE.night] as const
const LARGE = 112
const USUAL = 72
const SMALL = 48
/** A phone with less height has room for the faces or for the chat. */
const TALL = 700

/** The whole window: who talks, who wants to, what is written, and what one can do. */
export function SpaceRoom({state, talk, pan, onMinimize}: Props) {
  const {rtl, row} = useReading()
  const {top, bottom} = useSafeAreaInsets()
  const {height} = useWindowDimensions()
  const typing = useKeyboardRoom()
  useEnableKeyboardControllerScreen(true)
  const {role, remote, connectionState, speakers, isOnMic} = state
  const own = useSession().currentAccount?.did
  const {id: streamId, roomId, broadcasterDid: hostDid, title} = state.space!
  const isHost = role === 'host'
  const [panel, setPanel] = useState<SpacePanel>()
  const isChatOpen = panel === 'chat'
  const isTyping = typing > 0

  const [person, setPerson] = useState<{did: string; isOpen: boolean}>()
  const close = () => setPerson(now => now && {...now, isOpen: false})
  const show = (did: string) => setPerson({did, isOpen: true})
  const share = () => void shareUrl(liveLink(streamId, roomId, hostDid), title)
  const isHeard = (did: string) =>
    did === own
      ? isOnMic || connectionState === 'hosting'
      : remote.some(({peerId}) => peerId === did)
  const size = isChatOpen ? (height < TALL ? SMALL : USUAL) : speakers.length > 1 ? USUAL : LARGE
  const flying = useStore(talk.reactions.rising)
  return (
    <View style={[a.flex_1, {backgroundColor: LIVE.night}]}>
      <LinearGradient colors={GLOW} style={[styles.glow, {height: height * 0.55}]} />
      <KeyboardAvoidingView
        behavior="padding"
        style={[a.flex_1, {paddingTop: top + 8, paddingBottom: isTyping ? 8 : bottom + 12}]}
      >
        <GestureDetector gesture={pan} touchAction="none">
          <View style={!isChatOpen && a.flex_1}>
            <SpaceHead state={state} onMinimize={onMinimize} onShare={share} />
            {!isTyping && (
              <View style={[row, styles.stage, !isChatOpen && a.flex_1]}>
                {speakers.map(speaker => (
                  <SpaceVoice
                    key={speaker.did}
                    speaker={speaker}
                    size={size}
                    isHeard={isHeard(speaker.did)}
                    onPress={() => show(speaker.did)}
                  />
                ))}
              </View>
            )}
          </View>
        </GestureDetector>
        {isHost && !isTyping && (
          <ScrollView style={[styles.hands, {maxHeight: height * 0.3}]}>
            <RaisedHandsPanel streamId={streamId} isArabic={rtl} />
          </ScrollView>
        )}
        {isChatOpen && <SpaceChat talk={talk} isHost={isHost} onPerson={show} />}
        {panel === 'reactions' && (
          <View style={a.pb_lg}>
            <ReactionBar onReact={emoji => talk.reactions.tap(streamId, emoji)} />
          </View>
        )}
        {!isTyping && <SpaceControls state={state} talk={talk} panel={panel} onPanel={setPanel} />}
      </KeyboardAvoidingView>
      <View style={[StyleSheet.absoluteFill, styles.flying]}>
        {flying.map(({id, emoji = '❤️'}) => (
          <Flying key={id} id={id} emoji={emoji} onGone={talk.reactions.drop} />
        ))}
      </View>
      {connectionState === 'error' && <SpaceFailed state={state} />}
      <PersonSheet
        streamId={streamId}
        isHost={isHost}
        hostDid={hostDid}
        open={!!person?.isOpen}
        did={person?.did}
        onShare={share}
        onClose={close}
      />
    </View>
  )
}

interface FlyingProps {
  id: number
  emoji: string
  onGone: (id: number) => void
}

function Flying({id, emoji, onGone}: FlyingProps) {
  useEffect(() => {
    const timer = setTimeout(onGone, FLOAT_MS, id)
    return () => clearTimeout(timer)
  }, [id, onGone])
  return <FloatingReaction id={id} emoji={emoji} />
}

const styles = StyleSheet.create({
  glow: {position: 'absolute', top: 0, left: 0, right: 0},
  stage: {
    flexWrap: 'wrap',
    justifyContent: 'center',
    alignContent: 'center',
    rowGap: 20,
    paddingHorizontal: 12,
    paddingVertical: 16,
  },
  hands: {flexGrow: 0, marginHorizontal: 16, marginBottom: 16},
  flying: {pointerEvents: 'none'},
})
