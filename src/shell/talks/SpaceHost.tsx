import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {StyleSheet, View} from 'react-native'
import {useAnnounced} from '@/components/kit/announced'
import {ThemeProvider} from '@/components/theme'
import {StreamView} from '@/platform/stream-view'
import {GuestRoad} from '@/screens/live/guests/GuestRoad'
import {live} from '@/state/live/session/own'
import {type SpaceState, setSpaceMinimized, useActiveSpace} from '@/state/talks/space'
import {RoomBoundary} from '../live/RoomBoundary'
import {RoomOverApp} from '../live/RoomOverApp'
import {leaveTalk} from './doors'
import {SpacePlayer} from './SpacePlayer'
import {SpaceRoom} from './SpaceRoom'
import {useTalk} from './useTalk'

/** The talk that one is in: its sound, its room over the app, and the player that stands for it. */
export function SpaceHost() {
  const state = useActiveSpace()
  // The room stays drawn while it leaves.
  const [last, setLast] = useState<SpaceState>()
  if (state.space && state !== last) setLast(state)
  const shown = state.space ? state : last
  const gone = () => setLast(undefined)
  return (
    shown?.space && (
      <RoomBoundary
        of={shown.space.broadcasterDid}
        onGone={gone}
        small={retry =>
          state.space && (
            <>
              <Sound of={state} />
              <SpacePlayer state={state} onOpen={retry} onClose={() => void leaveTalk()} />
            </>
          )
        }
      >
        <Running state={shown} isOver={!state.space} onGone={gone} />
      </RoomBoundary>
    )
  )
}

const Sound = ({of: {remote}}: {of: SpaceState}) => (
  <View style={styles.heard}>
    {remote.map(({peerId, streamURL}) => (
      <View key={peerId} testID={`spaceSound-${peerId}`}>
        <StreamView address={streamURL} style={styles.heard} />
      </View>
    ))}
  </View>
)

interface Props {
  state: SpaceState
  isOver: boolean
  onGone: () => void
}

function Running({state, isOver, onGone}: Props) {
  const {t} = useLingui()
  const {space, role, connectionState, isMuted, isMinimized, isOnMic} = state
  const streamId = space!.id
  const talk = useTalk(streamId, state)
  useAnnounced(connectionState === 'hosting' && !isMuted && t`Everybody can hear you now`)
  const isOpen = !isOver && !isMinimized
  const minimize = () => setSpaceMinimized(true)
  const gone = () => isOver && onGone()
  return (
    <>
      {!isOver && (
        <>
          <Sound of={state} />
          {isMinimized && <SpacePlayer state={state} onClose={() => void leaveTalk()} />}
        </>
      )}
      <RoomOverApp testID="spaceRoom" isOpen={isOpen} leave={minimize} onGone={gone}>
        {pan => (
          <ThemeProvider theme="dark">
            <SpaceRoom state={state} talk={talk} pan={pan} onMinimize={minimize} />
          </ThemeProvider>
        )}
      </RoomOverApp>
      {!isOver && (
        <GuestRoad
          isHost={role === 'host'}
          isInFront={!isMinimized}
          isOverApp
          session={{
            streamId,
            hostDid: space!.broadcasterDid,
            onMic: isOnMic,
            openMic: live.openMic,
            closeMic: live.closeMic,
          }}
        />
      )}
    </>
  )
}

const styles = StyleSheet.create({
  heard: {position: 'absolute', width: 1, height: 1, opacity: 0, pointerEvents: 'none'},
})
