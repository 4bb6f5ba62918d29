import {useVideoPlayer, VideoView} from 'expo-video'
import {useEffect} from 'react'
import {StyleSheet} from 'react-native'

/** A video of the product. It plays while its page is in front. */
export function ProductVideo({uri, isCurrent}: {uri: string; isCurrent: boolean}) {
  const player = useVideoPlayer(uri, created => {
    created.loop = false
  })
  useEffect(() => {
    if (isCurrent) player.play()
    else player.pause()
  }, [player, isCurrent])
  return (
    <VideoView player={player} nativeControls contentFit="cover" style={StyleSheet.absoluteFill} />
  )
}
