import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {StyleSheet, View} from 'react-native'
import {useAnnounced} from '@/components/kit/announced'
import {LIVE} from '@/components/live/look'
import {UserAvatar} from '@/components/people/UserAvatar/UserAvatar'
import {useFriendsInvited} from '@/components/people/useFriendsInvited'
import {gameName} from '@/lib/games/hub'
import {liveGameOf} from '@/lib/live/api/streaming/streams'
import {StreamView} from '@/platform/stream-view'
import {addressOf} from '@/platform/webrtc'
import {LiveRoom} from '@/screens/live/LiveRoom'
import {useExit} from '@/screens/live/useExit'
import {activeLive, isOn, setLiveMinimized} from '@/state/live/active'
import {live, operations, quitLive} from '@/state/live/session/own'
import type {LiveState} from '@/state/live/session/types'
import type {LiveSession} from '@/state/live/session/useLiveSession'
import {tellIfOver} from '@/state/live/tell-if-over'
import {useProfileQuery} from '@/state/people/queries/profile/query'
import {SpacePlayer} from '../talks/SpacePlayer'
import {RoomBoundary} from './RoomBoundary'
import {RoomOverApp} from './RoomOverApp'

/** The own live: its room, and the small picture that stands for it on every other page. */
export function OwnLive() {
  const now = activeLive.useValue()
  const isThere = !now.kind && now.phase !== 'idle'
  // The room stays drawn while it leaves.
  const [last, setLast] = useState<LiveState>()
  if (isThere && now !== last) setLast(now)
  const shown = isThere ? now : last
  if (!shown) return null
  const gone = () => setLast(undefined)
  return (
    <RoomBoundary
      of={shown.nth}
      onGone={gone}
      small={retry => isThere && <Small session={{...shown, ...operations}} onOpen={retry} />}
    >
      <Running state={shown} isThere={isThere} onGone={gone} />
    </RoomBoundary>
  )
}

interface Props {
  state: LiveState
  isThere: boolean
  onGone: () => void
}

function Running({state, isThere, onGone}: Props) {
  const {t} = useLingui()
  const session = {...state, ...operations}
  const {phase, streamId = '', roomId, hostDid, title = '', battle, friends} = session
  const game = liveGameOf(battle)
  const name = gameName(game)
  const played = name && t(name)
  useFriendsInvited(
    friends,
    phase === 'live' ? {to: 'live', streamId, roomId, hostDid, title, game} : undefined,
    t`Come and play ${played} with me: raise your hand in the live`,
  )
  useAnnounced(phase === 'live' && !state.muted && t`Everybody can hear you now`)
  const isOpen = isThere && !state.isMinimized
  return (
    <>
      {isThere && !isOpen && <Small session={session} />}
      <RoomOverApp
        testID="ownLive"
        isOpen={isOpen}
        // A game that is played in it goes on.
        isKept={isThere}
        leave={() => (isOn(state) ? setLiveMinimized(true) : quitLive())}
        onGone={() => !isThere && onGone()}
      >
        {() => (
          <LiveRoom
            key={state.nth}
            isHost
            isInFront={isOpen}
            session={session}
            onDone={quitLive}
            onRetry={() => void live.retry().then(tellIfOver)}
          />
        )}
      </RoomOverApp>
    </>
  )
}

function Small({session, onOpen}: {session: LiveSession; onOpen?: () => void}) {
  const {streamId = '', roomId = '', hostDid = '', title = '', startedAt, muted, local} = session
  const exit = useExit({session, isHost: true, onDone: quitLive})
  const {data: own} = useProfileQuery({did: hostDid})
  const space = {id: streamId, roomId, title, broadcasterDid: hostDid, startedAt}
  const state = {
    space,
    role: 'host',
    isMuted: muted,
    isOnMic: false,
    isHandRaised: false,
    isReconnecting: session.isReconnecting,
  } as const
  const isSeen = session.media === 'video' && !!local
  const face = isSeen ? (
    <StreamView
      isMuted
      isAbove
      address={addressOf(local)}
      isMirrored={!session.isBackCamera}
      style={StyleSheet.absoluteFill}
    />
  ) : (
    <UserAvatar noBorder size={44} avatar={own?.avatar} />
  )
  return (
    <SpacePlayer
      state={state}
      face={<View style={styles.face}>{face}</View>}
      onOpen={onOpen}
      onClose={() => void exit()}
    />
  )
}

const styles = StyleSheet.create({
  face: {flex: 1, alignItems: 'center', justifyContent: 'center', backgroundColor: LIVE.night},
})
