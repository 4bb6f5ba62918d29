import {VideoView as NativeView} from 'expo-video'
import {type Ref, useEffect, useImperativeHandle, useRef} from 'react'
import type {StyleProp, ViewStyle} from 'react-native'
import {isVideoFullscreen} from './video-fullscreen'
import {nativeOf, type VideoPlayer} from './video-player'

export interface VideoViewHandle {
  /** The phone's own page for a film, with its controls. */
  enterFullscreen(): void
}

export interface VideoViewProps {
  /** It shows in one view at a time: the last one that took it. */
  player: VideoPlayer | undefined
  contentFit?: 'contain' | 'cover'
  nativeControls?: boolean
  /** The film's first picture stands here: what was drawn in its place may go. */
  onFirstFrameRender?: () => void
  onFullscreenEnter?: () => void
  onFullscreenExit?: () => void
  style?: StyleProp<ViewStyle>
  ref?: Ref<VideoViewHandle>
}

export function VideoView({
  player,
  contentFit = 'contain',
  nativeControls = false,
  onFullscreenEnter,
  onFullscreenExit,
  ref,
  ...props
}: VideoViewProps) {
  const view = useRef<NativeView>(null)
  const isFull = useRef(false)
  const tellFullscreen = (now: boolean) => {
    isFull.current = now
    isVideoFullscreen.set(now)
  }
  // Whoever leaves it otherwise tells nobody.
  useEffect(
    () => () => {
      if (isFull.current) isVideoFullscreen.set(false)
    },
    [],
  )
  useImperativeHandle(ref, () => ({
    enterFullscreen() {
      tellFullscreen(true)
      view.current?.enterFullscreen().catch(() => tellFullscreen(false))
    },
  }))
  return (
    <NativeView
      {...props}
      onFullscreenEnter={() => {
        tellFullscreen(true)
        onFullscreenEnter?.()
      }}
      onFullscreenExit={() => {
        tellFullscreen(false)
        onFullscreenExit?.()
      }}
      ref={view}
      player={player && nativeOf(player)}
      contentFit={contentFit}
      nativeControls={nativeControls}
      // The other kind does not move, and is not cut round, with what is around it.
      surfaceType="textureView"
    />
  )
}
