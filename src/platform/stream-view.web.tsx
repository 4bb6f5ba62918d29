import {useEffect, useEffectEvent, useRef} from 'react'
import {type HostInstance, View} from 'react-native'
import type {StreamViewProps} from './stream-view'
import {streamAt} from './webrtc.web'

export function StreamView({
  address,
  isMirrored = false,
  isWhole = false,
  isMuted = false,
  onFirstPicture,
  style,
}: StreamViewProps) {
  const frame = useRef<HostInstance>(null)
  const onDrawn = useEffectEvent(() => onFirstPicture?.())
  useEffect(() => {
    const stream = streamAt(address)
    if (!stream) return
    const video = document.createElement('video')
    Object.assign(video, {autoplay: true, playsInline: true, muted: isMuted, srcObject: stream})
    Object.assign(video.style, {
      display: 'block',
      width: '100%',
      height: '100%',
      objectFit: isWhole ? 'contain' : 'cover',
      transform: isMirrored ? 'scaleX(-1)' : '',
    })
    video.onloadeddata = () => video.videoWidth > 0 && onDrawn()
    video.onresize = () => video.videoWidth > 0 && onDrawn()
    ;(frame.current as unknown as HTMLElement).append(video)
    // Where nothing was tapped yet, the browser plays it only without its sound.
    video.play().catch(() => {
      video.muted = true
      void video.play().catch(() => {})
    })
    // One's own camera goes dark as it is closed.
    const stop = isMuted ? () => {} : keepLastPicture(video, stream)
    return () => {
      stop()
      video.srcObject = null
      video.remove()
    }
  }, [address, isMirrored, isWhole, isMuted])
  return <View ref={frame} style={[{overflow: 'hidden'}, style]} />
}

const COPY_MS = 250

/** Once a picture has ended it is black here. On a phone the last one stays. */
function keepLastPicture(video: HTMLVideoElement, stream: MediaStream) {
  const still = document.createElement('canvas')
  const pen = still.getContext('2d')
  const timer = setInterval(() => {
    const tracks = stream.getVideoTracks()
    if (!tracks.length || !video.videoWidth) return
    if (tracks.some(({readyState}) => readyState === 'live')) {
      Object.assign(still, {width: video.videoWidth, height: video.videoHeight})
      pen?.drawImage(video, 0, 0)
      return
    }
    clearInterval(timer)
    const picture = still.captureStream().getVideoTracks()
    video.srcObject = new MediaStream([...stream.getAudioTracks(), ...picture])
    // Only what is drawn from now on is seen.
    pen?.drawImage(still, 0, 0)
  }, COPY_MS)
  return () => clearInterval(timer)
}
