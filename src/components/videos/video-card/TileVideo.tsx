import {useState} from 'react'
import {StyleSheet} from 'react-native'
import {useVideo} from '@/components/videos/player/useVideo'
import type {VideoPlayer} from '@/platform/video-player'
import {VideoView} from '@/platform/video-view'

const SILENT = () => true

/** A tile's video while it plays: without sound, again and again. Until it is there, the still is. */
export function TileVideo({playlist}: {playlist: string}) {
  const {player} = useVideo(playlist, true, {loops: true, isMuted: SILENT})
  return player && <Picture player={player} />
}

function Picture({player}: {player: VideoPlayer}) {
  const [isDrawn, setDrawn] = useState(false)
  return (
    <VideoView
      player={player}
      contentFit="cover"
      onFirstFrameRender={() => setDrawn(true)}
      style={[StyleSheet.absoluteFill, styles.view, !isDrawn && styles.waiting]}
    />
  )
}

const styles = StyleSheet.create({
  view: {pointerEvents: 'none'},
  waiting: {opacity: 0},
})
