import {Image} from 'expo-image'
import {StyleSheet} from 'react-native'
import {useVideo} from '@/components/videos/player/useVideo'
import {VideoFailure} from '@/components/videos/player/VideoFailure'
import {VideoView} from '@/platform/video-view'
import type {Shot} from '@/state/stories/publish/aside'

interface Props {
  shot: Shot
  isPlaying: boolean
  /** Another sound plays with it. */
  hasSound: boolean
}

/** The whole picture, as it will go out. A video runs over and over. */
export function ShotPicture({shot, isPlaying, hasSound}: Props) {
  return shot.mediaType === 'video' ? (
    <ShotVideo uri={shot.uri} isPlaying={isPlaying} isMuted={hasSound} />
  ) : (
    <Image
      testID="shotPhoto"
      source={shot.uri}
      contentFit="contain"
      accessibilityIgnoresInvertColors
      style={StyleSheet.absoluteFill}
    />
  )
}

const silent = () => true
const heard = () => false

function ShotVideo({uri, isPlaying, isMuted}: {uri: string; isPlaying: boolean; isMuted: boolean}) {
  const {player, hasFailed, retry} = useVideo(uri, isPlaying, {
    loops: true,
    isMuted: isMuted ? silent : heard,
  })
  return (
    <>
      <VideoView player={player} style={StyleSheet.absoluteFill} />
      {hasFailed && <VideoFailure onRetry={retry} />}
    </>
  )
}
