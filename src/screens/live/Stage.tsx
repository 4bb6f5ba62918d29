import {StyleSheet, useWindowDimensions, View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {GuestTile} from '@/components/live/GuestTile'
import {LIVE} from '@/components/live/look'
import {Speaker} from '@/components/live/Speaker'
import {Waiting} from '@/components/live/Waiting'
import {atoms as a} from '@/components/theme'
import type {RemotePeerStream} from '@/lib/live/streaming/MediasoupClient'
import {StreamView} from '@/platform/stream-view'
import {addressOf} from '@/platform/webrtc'
import {useProfileQuery} from '@/state/people/queries/profile/query'
import {useSession} from '@/state/session'
import {HostPicture} from './HostPicture'
import type {RoomPiece} from './room'

interface Props extends RoomPiece {
  /** The other host, while two lives are joined. */
  theirDid: string | null
  /** A game is played: its table stands where the picture was. */
  hasTable: boolean
}

interface StageProps extends Props {
  tableEnd: number
}

/** What fills the room: the host's picture, two of them side by side, or whoever speaks. */
export function Stage({session, isHost, theirDid, hasTable, tableEnd}: StageProps) {
  const {media, local, remote, hostDid, speakers, phase} = session
  const {row, alignEnd, atStart, atEnd} = useReading()
  const {data: host} = useProfileQuery({did: hostDid})
  const peer = remote.find(({peerId}) => peerId === hostDid)
  const other = remote.find(({peerId}) => peerId === theirDid)
  if (media === 'audio' || hasTable) {
    const isSeen = (did: string) => hasTable && did === hostDid
    const heard = phase === 'live' ? speakers.filter(({did}) => !isSeen(did)) : []
    return (
      <View style={[StyleSheet.absoluteFill, styles.ground]}>
        <Waiting avatar={host?.avatar} busy={phase === 'starting'} />
        <View
          style={[
            StyleSheet.absoluteFill,
            // A table covers the middle, and what people write stands on the other side.
            hasTable ? [alignEnd, {paddingTop: tableEnd + 16}] : [a.align_center, a.justify_center],
          ]}
        >
          <View style={[row, styles.speakers]}>
            {heard.map(one => (
              <Speaker key={one.did} speaker={one} />
            ))}
          </View>
        </View>
        <Heard peers={remote} />
      </View>
    )
  }
  const address = isHost ? local && addressOf(local) : peer?.hasVideo ? peer.streamURL : undefined
  const isBusy = phase === 'starting' || phase === 'live'
  const isFront = isHost && !session.isBackCamera
  return (
    <View style={[StyleSheet.absoluteFill, styles.ground]}>
      <View style={other ? [styles.half, atStart(0)] : StyleSheet.absoluteFill}>
        <HostPicture
          address={address}
          isBusy={isBusy}
          isOwn={isHost}
          isMirrored={isFront}
          avatar={host?.avatar}
        />
      </View>
      {other && (
        <View testID="theirPicture" style={[styles.half, styles.theirs, atEnd(0)]}>
          <HostPicture address={other.streamURL} isOwn={false} />
        </View>
      )}
      {peer && !peer.hasVideo && <Heard peers={[peer]} />}
    </View>
  )
}

/** Sound without a picture. */
const Heard = ({peers}: {peers: RemotePeerStream[]}) =>
  peers.map(({peerId, streamURL}) => (
    <StreamView key={peerId} address={streamURL} style={styles.heard} />
  ))

const MOST_TILES = 4

/** Who of those that talk along has a tile of their own; the others are only heard. */
export function useTiles({session, isHost, theirDid, hasTable}: Props) {
  const {media, remote, hostDid, onMic} = session
  const isSmall = useWindowDimensions().height < 700
  const did = useSession().currentAccount?.did
  if (media === 'audio' || hasTable) return {tiles: [], heard: []}
  const guests = remote.filter(({peerId}) => peerId !== hostDid && peerId !== theirDid)
  // Two hosts need the place; everybody is heard all the same.
  const most = theirDid ? 0 : isSmall ? 2 : MOST_TILES
  const own = !isHost && onMic && most > 0 ? did : undefined
  return {own, tiles: guests.slice(0, most), heard: guests.slice(most)}
}

/** Those who talk along with the host. */
export function Guests(props: Props) {
  const {local} = props.session
  const {own, tiles, heard} = useTiles(props)
  return (
    <View style={a.gap_sm}>
      {own && (
        <GuestTile isOwn peerId={own} streamURL={local && addressOf(local)} hasVideo={false} />
      )}
      {tiles.map(guest => (
        <GuestTile key={guest.peerId} {...guest} />
      ))}
      <Heard peers={heard} />
    </View>
  )
}

const styles = StyleSheet.create({
  ground: {backgroundColor: LIVE.night},
  speakers: {
    flexWrap: 'wrap',
    justifyContent: 'center',
    rowGap: 24,
    columnGap: 12,
    maxWidth: 3 * 96 + 2 * 12,
    paddingBottom: 120,
  },
  half: {position: 'absolute', top: 0, width: '50%', height: '50%', overflow: 'hidden'},
  theirs: {backgroundColor: LIVE.nightSoft},
  heard: {position: 'absolute', width: 1, height: 1, opacity: 0},
})
