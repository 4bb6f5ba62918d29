/*
 * Wraps the platform's video view and gives the parent a handle to play or pause, to mute, and to
 * go full screen. Each order reads the player's state at the moment of the call, and without a
 * player the ones for playback and sound do nothing.
 */
import {type Ref, useImperativeHandle, useRef} from 'react'
import {StyleSheet} from 'react-native'
import {VideoView, type VideoViewHandle, type VideoViewProps} from '@/platform/video-view'

export interface RizazadVideoHandle {
  togglePlayback(): void
  toggleMuted(): void
  /** With sound, unless it is to stay silent. */
  enterFullscreen(staysSilent?: boolean): void
}

/** A video that fills its frame, and takes orders. */
export function RizazadVideoView({
  ref,
  player,
  style,
  ...props
}: Omit<VideoViewProps, 'ref'> & {ref?: Ref<RizazadVideoHandle>}) {
  const view = useRef<VideoViewHandle>(null)
  useImperativeHandle(ref, () => ({
    togglePlayback() {
      if (player?.playing) player.pause()
      else player?.play()
    },
    toggleMuted() {
      if (player) setMuted(player, !player.muted)
    },
    // Sound is turned on before full screen opens. With staysSilent the muted state is left as it
    // is, so a video that already has sound keeps it.
    enterFullscreen(staysSilent = false) {
      if (player && !staysSilent) setMuted(player, false)
      view.current?.enterFullscreen()
    },
  }))
  return <VideoView {...props} ref={view} player={player} style={[style, styles.fill]} />
}

function setMuted(player: NonNullable<VideoViewProps['player']>, isMuted: boolean) {
  player.muted = isMuted
}

const styles = StyleSheet.create({fill: {flex: 1}})
