/*
 * Draws the tile of one guest in a live: their stream if there is one, their face in a breathing
 * ring if there is no video, and their name on top. Sound hangs on the stream alone, so the stream
 * view stays in place when the video is off.
 */
import {StyleSheet, View} from 'react-native'
import Animated, {FadeIn} from 'react-native-reanimated'
import {UserAvatar} from '@/components/people/UserAvatar/UserAvatar'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import {StreamView} from '@/platform/stream-view'
import {useProfileQuery} from '@/state/people/queries/profile/query'
import {Breathing} from './Breathing'
import {LIVE, LIVE_TEXT} from './look'
import {callOf} from './Speaker'

interface Props {
  peerId: string
  /**
   * Without it no stream view is mounted, and the tile shows the face or the bare ground.
   */
  streamURL?: string
  /**
   * When false, the stream view shrinks to an invisible point instead of going away, which would
   * end the sound.
   */
  hasVideo: boolean
  /** The own picture makes no sound, and is seen as in a mirror. */
  isOwn?: boolean
}

/** Somebody who talks along. Without a picture their face stands for it; their sound comes either way. */
export function GuestTile({peerId, streamURL, hasVideo, isOwn = false}: Props) {
  // The id of the peer serves as their DID.
  const {data} = useProfileQuery({did: peerId})
  const name = callOf(data)
  return (
    <Animated.View entering={FadeIn} testID={`guest-${peerId}`} style={styles.tile}>
      {streamURL && (
        <StreamView
          isAbove
          address={streamURL}
          isMuted={isOwn}
          isMirrored={isOwn}
          style={hasVideo ? StyleSheet.absoluteFill : styles.heardOnly}
        />
      )}
      {!hasVideo && (
        <View style={[StyleSheet.absoluteFill, a.align_center, a.justify_center, styles.face]}>
          <Breathing small on>
            <UserAvatar noBorder size={48} avatar={data?.avatar} name={name} />
          </Breathing>
        </View>
      )}
      <Text emoji numberOfLines={1} allowFontScaling={false} style={styles.name}>
        {name}
      </Text>
    </Animated.View>
  )
}

/**
 * The name takes up the lowest 22 of the tile (6 below it and a line of 16), and the padding of 18
 * under the face lifts that clear of it.
 */
const styles = StyleSheet.create({
  tile: {
    width: LIVE.TILE,
    height: 124,
    borderRadius: 14,
    overflow: 'hidden',
    backgroundColor: LIVE.nightSoft,
  },
  heardOnly: {position: 'absolute', width: 1, height: 1, opacity: 0},
  face: {paddingBottom: 18},
  name: {
    position: 'absolute',
    left: 8,
    right: 8,
    bottom: 6,
    textAlign: 'center',
    color: LIVE.white,
    fontSize: 12,
    lineHeight: 16,
    fontWeight: '600',
    ...LIVE_TEXT.shadow,
  },
})
