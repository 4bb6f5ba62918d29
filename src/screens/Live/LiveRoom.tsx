import {useLingui} from '@lingui/react/macro'
import {StyleSheet, View} from 'react-native'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import {StreamView} from '@/platform/stream-view'
import {addressOf} from '@/platform/webrtc'
import type {LiveSession} from '@/state/live/session/useLiveSession'

interface Props {
  session: LiveSession
  isHost: boolean
}

export function LiveRoom({session, isHost}: Props) {
  const {t} = useLingui()
  const {phase, error, local, remote, hostDid} = session
  const host = remote.find(({peerId}) => peerId === hostDid)
  const picture = isHost ? local && addressOf(local) : host?.streamURL
  return (
    <View testID="liveRoom" style={[a.flex_1, {backgroundColor: '#05070D'}]}>
      {picture && (
        <StreamView
          address={picture}
          isMirrored={isHost}
          isMuted={isHost}
          style={StyleSheet.absoluteFill}
        />
      )}
      <Text testID="livePhase" style={[{color: 'white', marginTop: 60}]}>
        {phase} {error} {remote.length}
      </Text>
      {isHost && phase === 'idle' && (
        <Text
          testID="liveGo"
          onPress={() => void session.start({title: 'Test', media: 'video'})}
          style={{color: 'white', padding: 20}}
        >
          {t`Go live`}
        </Text>
      )}
      {isHost && phase === 'live' && (
        <Text
          testID="liveEnd"
          onPress={() => void session.end()}
          style={{color: 'white', padding: 20}}
        >
          End
        </Text>
      )}
    </View>
  )
}
