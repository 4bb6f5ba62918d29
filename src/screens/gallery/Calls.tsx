/*
 * Shows calls in two ways. The upper list stands inside a call provider and passes a followed
 * account to its initiateCall. The lower row needs no second party: a button builds a CallState,
 * Phases stores it, and Given puts it into CallContext around CallLayer, which then draws that
 * phase. Ending, accepting or dismissing there leads back to IDLE.
 */
import {type ReactNode, useContext, useEffect, useState} from 'react'
import {View} from 'react-native'
import {MINUTE} from '@/base/time'
import {Button, ButtonText} from '@/components/Button/Button'
import {useRow} from '@/components/kit/row'
import {Portal} from '@/components/Portal/Portal'
import {UserAvatar} from '@/components/people/UserAvatar/UserAvatar'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import {CallLayer} from '@/screens/calls/CallLayer'
import {MirvakCallProvider} from '@/screens/calls/MirvakCallProvider'
import {type Call, CallContext, useCall} from '@/state/calls/context'
import {type ActiveCall, type CallState, IDLE} from '@/state/calls/types'
import {useProfileFollowsQuery} from '@/state/people/queries/graph/follows'
import {useSession} from '@/state/session'
import {Line, Sample, useSay} from './pieces'

/** No edition has calls: they run here alone. */
export const Calls = () => (
  <View style={a.gap_xl}>
    <MirvakCallProvider>
      <People />
    </MirvakCallProvider>
    <Sample label="Each phase, without another phone">
      <Phases />
    </Sample>
  </View>
)

function People() {
  const say = useSay()
  const row = useRow()
  const {initiateCall} = useCall()
  const {data} = useProfileFollowsQuery(useSession().currentAccount?.did)
  // Pages are joined into one list. Until the query has data the list is empty, and no rows are
  // drawn.
  const people = data?.pages.flatMap(({follows}) => follows) ?? []
  // The first entry of each pair is the callType passed on and also part of the testID, so only
  // the second may be translated.
  const buttons = [
    ['audio', say('Call', 'اتصال')],
    ['video', say('Video', 'فيديو')],
  ] as const
  // At most the first twelve get a row. An empty displayName falls back to the handle, because ||
  // skips an empty string.
  return people.slice(0, 12).map(({did, handle, displayName, avatar}) => (
    <View key={did} style={[row, a.align_center, a.gap_md]}>
      <UserAvatar size={36} avatar={avatar} name={displayName || handle} />
      <Text numberOfLines={1} style={a.flex_1}>
        {displayName || handle}
      </Text>
      {buttons.map(([callType, label]) => (
        <Button
          key={callType}
          label={`${label} ${displayName || handle}`}
          testID={`${callType}-${handle}`}
          color="secondary"
          size="small"
          onPress={() =>
            initiateCall({
              recipientDid: did,
              remoteDid: did,
              callType,
              remoteName: displayName || handle,
              remoteAvatar: avatar,
            })
          }
        >
          <ButtonText>{label}</ButtonText>
        </Button>
      ))}
    </View>
  ))
}

function Phases() {
  const say = useSay()
  const own = useSession().currentAccount?.did
  const {data} = useProfileFollowsQuery(own)
  // Holds the built state and not the name of a phase, so the start time is fixed at the press and
  // does not move when this renders again.
  const [shown, setShown] = useState<CallState>(IDLE)
  // Looks only through the first page, for someone with a picture. While loading, or when nobody
  // there has one, it is undefined: the name becomes 'Somebody' and the avatar stays unset.
  const somebody = data?.pages[0]?.follows.find(({avatar}) => avatar)
  const name = somebody?.displayName ?? say('Somebody', 'أحدهم')
  // The base that inCall spreads first; a phase names only what differs from a connected, unmuted
  // audio call.
  const call: ActiveCall = {
    callSessionId: 'gallery',
    remoteDid: 'did:plc:somebody',
    remoteName: name,
    remoteAvatar: somebody?.avatar,
    callType: 'audio',
    scope: 'direct',
    state: 'connected',
    isMuted: false,
    isVideoOff: true,
    isLoud: false,
    remoteIsMuted: false,
    remoteIsVideoOff: true,
  }
  // Changes are spread last and win over the base and the start time of four minutes ago.
  // callState is read from the merged call, so the two cannot disagree: {state: 'ringing-out'}
  // sets both.
  const inCall = (changes: Partial<ActiveCall>): CallState => {
    const activeCall = {...call, startedAt: Date.now() - 4 * MINUTE, ...changes}
    return {...IDLE, callState: activeCall.state, activeCall}
  }
  // Goes only with the 'no-answer' ending, which carries what a new attempt would need; the
  // 'remote' ending has none.
  const request = {
    recipientDid: '',
    remoteDid: '',
    remoteName: name,
    remoteAvatar: somebody?.avatar,
    callType: 'audio' as const,
  }
  // Leaves activeCall in place beside endedCall, so the name and picture are still at hand after
  // the call is over.
  const ended = (more: CallState['endedCall']): CallState => ({
    ...inCall({state: 'ended'}),
    endedCall: more,
  })
  // Functions and not ready states, because inCall reads the clock: made at render, a call would
  // seem longer the later its button was pressed. The incoming phase starts from IDLE and fills
  // incomingCall, with no activeCall of its own.
  const phases: [string, () => CallState][] = [
    [
      say('Incoming', 'واردة'),
      () => ({
        ...IDLE,
        incomingCall: {
          callSessionId: 'gallery',
          conversationId: '',
          callerDid: '',
          callerName: name,
          callerAvatar: somebody?.avatar,
          callType: 'video',
          scope: 'direct',
        },
      }),
    ],
    [say('Placed', 'صادرة'), () => inCall({state: 'ringing-out'})],
    [say('Talking', 'جارية'), () => inCall({isMuted: true, remoteIsMuted: true})],
    [say('Broken', 'منقطعة'), () => inCall({state: 'reconnecting', remoteAvatar: undefined})],
    [say('No answer', 'بلا رد'), () => ended({reason: 'no-answer', durationSec: 0, request})],
    [say('Ended', 'منتهية'), () => ended({reason: 'remote', durationSec: 75})],
  ]
  return (
    <Line>
      {phases.map(([label, make]) => (
        <Button
          key={label}
          label={label}
          color="secondary"
          size="small"
          onPress={() => setShown(make())}
        >
          <ButtonText>{label}</ButtonText>
        </Button>
      ))}
      <Given state={shown} onEnd={() => setShown(IDLE)}>
        <CallLayer />
      </Given>
    </Line>
  )
}

interface GivenProps {
  state: CallState
  onEnd: () => void
  children: ReactNode
}

/** A call that is only drawn: whatever one presses ends it. */
function Given({state, onEnd, children}: GivenProps) {
  // The value from the surrounding context supplies whatever fields of Call are not set below.
  const none = useContext(CallContext)
  const isOver = state.callState === 'ended'
  // Without a dependency list this runs after every render, and the cleanup stops the previous
  // timer first. The four seconds therefore count from the latest render, and the timer holds the
  // newest onEnd. Once onEnd has set IDLE, isOver is false and no new timer starts.
  useEffect(() => {
    if (!isOver) return
    const timer = setTimeout(onEnd, 4000)
    return () => clearTimeout(timer)
  })
  // The order decides: state covers the surrounding values, and the handlers come last so that
  // none of the outer ones for these actions is reached. Even initiateCall ends the drawing and
  // places no call.
  const call: Call = {
    ...none,
    ...state,
    hangUp: onEnd,
    acceptCall: onEnd,
    declineCall: onEnd,
    dismissEnded: onEnd,
    initiateCall: onEnd,
  }
  // The context is set inside the portal, so it surrounds the children wherever the portal draws
  // them.
  return (
    <Portal>
      <CallContext value={call}>{children}</CallContext>
    </Portal>
  )
}
