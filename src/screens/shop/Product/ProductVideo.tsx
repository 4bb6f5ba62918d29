import {useQuery} from '@tanstack/react-query'
import {useState} from 'react'
import {StyleSheet} from 'react-native'
import {FadingImage} from '@/components/media/FadingImage'
import {useIsVideoInFront} from '@/components/videos/player/in-front'
import {useVideo} from '@/components/videos/player/useVideo'
import {VideoFailure} from '@/components/videos/player/VideoFailure'
import {firstFrame} from '@/platform/video-files'
import type {VideoPlayer} from '@/platform/video-player'
import {VideoView} from '@/platform/video-view'
import {useAutoplayDisabled} from '@/state/preferences'

/** A video of the product. It plays while its page is in front, unless videos wait to be started. */
export function ProductVideo({uri, isCurrent}: {uri: string; isCurrent: boolean}) {
  const isInFront = useIsVideoInFront()
  const waits = useAutoplayDisabled()
  const {player, hasFailed, retry} = useVideo(uri, isCurrent && isInFront, {
    hasControls: true,
    waits,
  })
  const [drawn, setDrawn] = useState<VideoPlayer>()
  const {data: poster} = useQuery({
    queryKey: ['first-frame', uri],
    queryFn: async () => (await firstFrame(uri)).path,
    staleTime: Number.POSITIVE_INFINITY,
  })
  return (
    <>
      <VideoView
        player={player}
        nativeControls
        contentFit="cover"
        onFirstFrameRender={() => setDrawn(player)}
        style={StyleSheet.absoluteFill}
      />
      {(!player || drawn !== player) && poster && (
        <FadingImage source={poster} style={StyleSheet.absoluteFill} />
      )}
      {hasFailed && <VideoFailure onRetry={retry} />}
    </>
  )
}
