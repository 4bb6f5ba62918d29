/*
 * Shows a film by moving the player's own video element into this view's box, so that loading and
 * playing can go on from one view to another. Layout effects place the element and set its look;
 * later effects tell of the first picture and of full screen. The callbacks go through effect
 * events, so a new function from the caller does not set the effects up again.
 */
import {useEffect, useEffectEvent, useImperativeHandle, useLayoutEffect, useRef} from 'react'
import {type HostInstance, View} from 'react-native'
import {nativeOf} from './video-player.web'
import type {VideoViewProps} from './video-view'

/** Takes the player's element into the page. */
export function VideoView({
  player,
  contentFit = 'contain',
  nativeControls = false,
  onFirstFrameRender,
  onFullscreenEnter,
  onFullscreenExit,
  style,
  ref,
}: VideoViewProps) {
  const frame = useRef<HostInstance>(null)
  const own = player && nativeOf(player)
  const element = own?.element
  const onFirstFrame = useEffectEvent(() => onFirstFrameRender?.())
  const onFullscreen = useEffectEvent((isFull: boolean) => {
    if (isFull) onFullscreenEnter?.()
    else onFullscreenExit?.()
  })

  useLayoutEffect(() => {
    if (!own) return
    const {element} = own
    const box = frame.current as unknown as HTMLElement
    Object.assign(element.style, {display: 'block', width: '100%', height: '100%'})
    // An element has one parent: appending it here takes it out of the view that showed it before.
    box.append(element)
    return () => {
      // If another view has taken the element meanwhile, it is no longer in this box and must stay
      // where it is.
      if (element.parentNode === box) own.leavePage()
    }
  }, [own])

  useLayoutEffect(() => {
    if (!element) return
    element.style.objectFit = contentFit
    element.controls = nativeControls
  }, [element, contentFit, nativeControls])

  useEffect(() => {
    if (!element) return
    let frames = 0
    // The picture stands there with the next frame that the browser draws.
    const drawn = () => {
      cancelAnimationFrame(frames)
      // The first callback runs just before a frame is drawn, the second before the one after it;
      // by then the picture has been painted. `frames` holds whichever is pending, so one cancel
      // is enough.
      frames = requestAnimationFrame(() => {
        frames = requestAnimationFrame(onFirstFrame)
      })
    }
    // A player may come with its film loaded, and then `loadeddata` has fired already.
    if (element.readyState >= element.HAVE_CURRENT_DATA) drawn()
    element.addEventListener('loadeddata', drawn)
    return () => {
      cancelAnimationFrame(frames)
      element.removeEventListener('loadeddata', drawn)
    }
  }, [element])

  useEffect(() => {
    if (!element) return
    const change = () => {
      const isFull = document.fullscreenElement === element
      // In full screen the controls show even where the view has none, and go again on the way
      // out.
      element.controls = isFull || nativeControls
      onFullscreen(isFull)
    }
    element.addEventListener('fullscreenchange', change)
    return () => element.removeEventListener('fullscreenchange', change)
  }, [element, nativeControls])

  useImperativeHandle(ref, () => ({
    // A refusal is swallowed. `onFullscreenEnter` waits for the browser's own event, so it is not
    // called then.
    enterFullscreen: () => void element?.requestFullscreen().catch(() => {}),
  }))
  return <View ref={frame} style={style} />
}
