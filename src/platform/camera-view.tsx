import {CameraView as Native} from 'expo-camera'
import {type Ref, useEffect, useImperativeHandle, useRef, useState} from 'react'
import type {StyleProp, ViewStyle} from 'react-native'
import {twoFrames} from '@/base/after-frame'
import {lendCamera} from './kept-cameras'

export type CameraFacing = 'back' | 'front'
export type CameraFlash = 'off' | 'auto' | 'on'

export interface TakenPhoto {
  uri: string
  width: number
  height: number
}

export interface RecordOptions {
  maxSeconds: number
  isMuted: boolean
}

export interface CameraHandle {
  /** Quality from 0 to 1. */
  takePhoto(quality: number): Promise<TakenPhoto | undefined>
  /** Fulfils once the video ended, with its file; with none when it came to nothing. */
  record(options: RecordOptions): Promise<string | undefined>
  stop(): void
}

export interface CameraViewProps {
  /** A change of it, or of `mode`, starts the camera anew, and ends a video. */
  facing: CameraFacing
  mode: 'picture' | 'video'
  flash: CameraFlash
  /** From 0, which is none, to 1, the most that the phone has. */
  zoom: number
  /** Comes at each start of the camera, at times twice. */
  onReady: () => void
  onFailed: () => void
  style?: StyleProp<ViewStyle>
  ref?: Ref<CameraHandle>
}

/** The phone multiplies what it gets by its greatest zoom: the first tenth does nothing. */
const zoomOf = (zoom: number) => (zoom > 0 ? 0.1 + 0.9 * zoom : 0)

/** What the phone's camera sees, upright, 9 to 16: all that is taken. */
export function CameraView({
  facing,
  mode,
  flash,
  zoom,
  onReady,
  onFailed,
  style,
  ref,
}: CameraViewProps) {
  const camera = useRef<Native>(null)
  const [isMuted, setMuted] = useState(false)
  const isLit = flash === 'on'
  useEffect(lendCamera, [])

  useImperativeHandle(ref, () => ({
    async takePhoto(quality) {
      const taken = await camera.current?.takePictureAsync({quality, exif: false})
      return taken && {uri: taken.uri, width: taken.width, height: taken.height}
    },
    async record(options) {
      // Without the microphone it films only when it was told before that nothing is heard.
      if (options.isMuted !== isMuted) {
        setMuted(options.isMuted)
        await twoFrames()
      }
      const made = await camera.current?.recordAsync({maxDuration: options.maxSeconds})
      return made?.uri
    },
    stop: () => camera.current?.stopRecording(),
  }))
  return (
    <Native
      ref={camera}
      facing={facing}
      mode={mode}
      // The flash lights photos alone, and the front has only the screen.
      flash={isLit && facing === 'front' ? 'screen' : flash}
      enableTorch={isLit && mode === 'video' && facing === 'back'}
      zoom={zoomOf(zoom)}
      mute={isMuted}
      mirror={facing === 'front'}
      ratio="16:9"
      animateShutter={false}
      onCameraReady={onReady}
      onMountError={onFailed}
      style={style}
    />
  )
}
