/*
 * Lays a looping, silent video over a tile, transparent until its first frame is there.
 */
import {useEffect, useState} from 'react'
import {StyleSheet} from 'react-native'
import {useVideoPlayer} from '@/platform/video-players'
import {VideoView} from '@/platform/video-view'

/** A tile's video while it plays: without sound, again and again. Until it is there, the still is. */
export function TileVideo({playlist}: {playlist: string}) {
  const [hasFailed, setFailed] = useState(false)
  // After an error the player is no longer asked for, and the still is left to stand.
  const player = useVideoPlayer(!hasFailed)
  const [isDrawn, setDrawn] = useState(false)
  useEffect(() => {
    if (!player) return
    // Listens before the source is set, or an early error could be missed.
    const listener = player.addListener('statusChange', ({status}) => {
      if (status === 'error') setFailed(true)
    })
    Object.assign(player, {loop: true, muted: true})
    player.replace(playlist)
    player.play()
    return () => {
      listener.remove()
      // The next player or playlist has to wait for its own first frame.
      setDrawn(false)
    }
  }, [player, playlist])
  return (
    player && (
      <VideoView
        player={player}
        contentFit="cover"
        onFirstFrameRender={() => setDrawn(true)}
        style={[StyleSheet.absoluteFill, styles.view, !isDrawn && styles.waiting]}
      />
    )
  )
}

const styles = StyleSheet.create({
  view: {pointerEvents: 'none'},
  waiting: {opacity: 0},
})
