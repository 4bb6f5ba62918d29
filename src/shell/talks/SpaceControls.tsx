import {useLingui} from '@lingui/react/macro'
import {useEffect, useState} from 'react'
import {View} from 'react-native'
import {DoorMark} from '@/components/glass/DoorMark'
import {Bubble_Stroke2_Corner2_Rounded as Bubble} from '@/components/icons/Bubble'
import {HandIcon} from '@/components/icons/HandIcon'
import {Mic_Stroke2_Corner0_Rounded as Mic} from '@/components/icons/Mic'
import {MicSlash_Stroke2_Corner0_Rounded as MicSlash} from '@/components/icons/MicSlash'
import {useReading} from '@/components/kit/reading'
import {LiveEmojiIcon} from '@/components/live/icons'
import {LIVE} from '@/components/live/look'
import {MirvakSheet} from '@/components/MirvakSheet'
import {atoms as a} from '@/components/theme'
import {HandsPage} from '@/screens/live/tools/HandsPage'
import {CtrlBtn} from '@/shell/talks/kit/CtrlBtn'
import {SPACE} from '@/shell/talks/kit/look'
import {live} from '@/state/live/session/own'
import {useHand, useOffStage} from '@/state/live/useHand'
import {useMicrophoneShared} from '@/state/microphone'
import type {SpaceState} from '@/state/talks/space'
import {leaveTalk} from './doors'
import type {Talk} from './useTalk'

export type SpacePanel = 'chat' | 'reactions' | undefined

interface Props {
  state: SpaceState
  talk: Talk
  panel: SpacePanel
  onPanel: (panel: SpacePanel) => void
}

const MARK = 22
const PLAIN = 'rgba(255,255,255,0.12)'

/** What one can do in the room: the open microphone stands first, and the way out last. */
export function SpaceControls({state, talk, panel, onPanel}: Props) {
  const {t} = useLingui()
  const {row} = useReading()
  const isHost = state.role === 'host'
  const unread = useUnread(talk, panel === 'chat')
  const toggle = (one: SpacePanel) => onPanel(panel === one ? undefined : one)
  const groundOf = (one: SpacePanel) => (panel === one ? SPACE.accent : PLAIN)
  return (
    <View style={[row, a.justify_center, a.px_sm, a.gap_2xs]}>
      {(isHost || state.isOnMic) && <Microphone state={state} />}
      {isHost ? <Hands state={state} /> : <Hand state={state} />}
      <CtrlBtn
        testID="spaceReact"
        label={t`React`}
        isOpen={panel === 'reactions'}
        bg={groundOf('reactions')}
        icon={<LiveEmojiIcon width={MARK} height={MARK} fill={LIVE.white} />}
        onPress={() => toggle('reactions')}
      />
      <CtrlBtn
        testID="spaceChat"
        label={t`Chat`}
        isOpen={panel === 'chat'}
        bg={groundOf('chat')}
        badge={unread}
        icon={<Bubble width={MARK} fill={LIVE.white} />}
        onPress={() => toggle('chat')}
      />
      <CtrlBtn
        testID="spaceLeave"
        label={isHost ? t`End` : t`Leave`}
        bg="#C8324A"
        icon={<DoorMark face="close" color={LIVE.white} />}
        onPress={() => void leaveTalk()}
      />
    </View>
  )
}

function Microphone({state: {isMuted, role, connectionState}}: {state: SpaceState}) {
  const {t} = useLingui()
  const isShared = useMicrophoneShared()
  const Voice = isMuted ? MicSlash : Mic
  return (
    <CtrlBtn
      testID="spaceMic"
      label={
        isMuted
          ? t({message: 'Unmute', context: 'Of the microphone'})
          : t({message: 'Mute', context: 'Of the microphone'})
      }
      disabled={isShared || (role === 'host' && connectionState !== 'hosting')}
      bg={isMuted ? PLAIN : SPACE.accent}
      icon={<Voice width={MARK} fill={LIVE.white} />}
      onPress={() => live.setMuted(!isMuted)}
    />
  )
}

/** The host's: who waits, and who talks. */
function Hands({state: {pendingHands, space}}: {state: SpaceState}) {
  const {t} = useLingui()
  const [isOpen, setOpen] = useState(false)
  return (
    <>
      <CtrlBtn
        testID="spaceHandsOpen"
        label={t`Hands`}
        bg={PLAIN}
        badge={pendingHands.length}
        icon={<HandIcon size={MARK} strokeWidth={5} style={{color: LIVE.white}} />}
        onPress={() => setOpen(true)}
      />
      <MirvakSheet open={isOpen} onClose={() => setOpen(false)} label={t`Raised hands`}>
        <HandsPage streamId={space!.id} />
      </MirvakSheet>
    </>
  )
}

/** A listener's: asks to talk, and ends one's turn. */
function Hand({state: {space, isHandRaised, isOnMic, connectionState}}: {state: SpaceState}) {
  const {t} = useLingui()
  const streamId = space!.id
  const {isAllowed, isBusy, press} = useHand(streamId)
  const stop = useOffStage(streamId, live.closeMic)
  if (!isAllowed) return null
  return (
    <CtrlBtn
      testID="spaceHand"
      label={isOnMic ? t`Stop talking` : isHandRaised ? t`Lower hand` : t`Raise hand`}
      bg={isHandRaised ? SPACE.accent : PLAIN}
      disabled={connectionState !== 'listening' || isBusy}
      icon={<HandIcon size={MARK} strokeWidth={5} style={{color: LIVE.white}} />}
      onPress={() => (isOnMic ? void stop() : press())}
    />
  )
}

/** How many lines came since the chat was closed. */
function useUnread({chat: {all}, read, setRead}: Talk, isReading: boolean) {
  const count = all.filter(({isNew}) => isNew).length
  // Another talk begins with none.
  const isKnown = isReading || count < read
  useEffect(() => {
    if (isKnown) setRead(count)
  }, [isKnown, count, setRead])
  return isReading ? 0 : Math.max(0, count - read)
}
