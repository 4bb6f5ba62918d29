/*
 * Draws a moving scene on a canvas in place of a camera, and takes photos and videos from it. One
 * effect puts the canvas into the view and redraws it on a timer; another reports ready or failed,
 * as `preview` has it, at each change of `facing` or `mode`. The handle draws a photo on a canvas
 * of its own, but films the one on show. The refs `canvas`, `since` and `stop` join the effects to
 * the handle, so that a restart ends a running video.
 */
import {useEffect, useEffectEvent, useImperativeHandle, useRef} from 'react'
import {type HostInstance, View} from 'react-native'
import {afterFrame} from '@/base/after-frame'
import {drawScene, SCENE_HEIGHT, SCENE_WIDTH} from './camera-scene'
import type {CameraViewProps} from './camera-view'
import {preview} from './preview'

const FRAMES = 15
/** A shorter video has no picture in it. */
const SHORTEST_MS = 100
/**
 * The first kind that the browser can record is taken; with none of them, the browser chooses for
 * itself.
 */
const KINDS = ['video/mp4;codecs=avc1,opus', 'video/mp4', 'video/webm']

/** A photo has all of the scene; it moves at half its size, which slow machines draw in time. */
const SEEN = 1 / 2
const canvasOf = (scale: number) =>
  Object.assign(document.createElement('canvas'), {
    width: SCENE_WIDTH * scale,
    height: SCENE_HEIGHT * scale,
  })

/** A quiet tone, which is what the microphone hears. */
function hear(stream: MediaStream) {
  const sound = new AudioContext()
  const tone = sound.createOscillator()
  const loudness = sound.createGain()
  const ear = sound.createMediaStreamDestination()
  tone.frequency.value = 220
  loudness.gain.value = 0.1
  tone.connect(loudness).connect(ear)
  tone.start()
  // The recorder gets this same stream, so the tone has to join it before recording starts.
  for (const track of ear.stream.getAudioTracks()) stream.addTrack(track)
  return () => void sound.close()
}

/** A moving picture that is drawn here stands for what the phone's camera sees. */
export function CameraView(props: CameraViewProps) {
  const {facing, mode, style, ref} = props
  const frame = useRef<HostInstance>(null)
  const canvas = useRef<HTMLCanvasElement>(undefined)
  // Does nothing until `record` puts its own stop here, so cleanup and the handle may call it at
  // any time.
  const stop = useRef(() => {})
  const since = useRef(0)
  const runs = () => (performance.now() - since.current) / 1000
  const onReady = useEffectEvent(props.onReady)
  const onFailed = useEffectEvent(props.onFailed)
  const draw = useEffectEvent((on: HTMLCanvasElement, seconds: number, isPhoto = false) => {
    const pen = on.getContext('2d')!
    const scale = on.width / SCENE_WIDTH
    // This replaces the last transform, where `scale()` would multiply it at each frame. On the
    // half-size canvas the scale is 0.5.
    pen.setTransform(scale, 0, 0, scale, 0, 0)
    const isLit = props.flash === 'on' && (isPhoto || mode === 'video')
    drawScene(pen, {facing, zoom: props.zoom, seconds, isLit})
  })

  useEffect(() => {
    const made = canvasOf(SEEN)
    Object.assign(made.style, {display: 'block', width: '100%', height: '100%', objectFit: 'cover'})
    ;(frame.current as unknown as HTMLElement).append(made)
    canvas.current = made
    since.current = performance.now()
    // Nor does a phone's camera hold up the page that shows it.
    const forget = afterFrame(() => draw(made, 0))
    const timer = setInterval(() => draw(made, runs()), 1000 / FRAMES)
    return () => {
      forget()
      clearInterval(timer)
      made.remove()
    }
  }, [])

  useEffect(() => {
    const {camera, permissions} = preview
    const tell = permissions.camera === 'granted' ? onReady : onFailed
    // A camera that never gets ready has an infinite delay, which `setTimeout` would take for 0.
    const timer = Number.isFinite(camera.readyAfterMs)
      ? setTimeout(tell, camera.readyAfterMs)
      : undefined
    return () => {
      clearTimeout(timer)
      stop.current()
    }
  }, [facing, mode])

  useImperativeHandle(ref, () => ({
    async takePhoto(quality) {
      const taken = canvasOf(1)
      draw(taken, runs(), true)
      const photo = await new Promise<Blob | null>(done =>
        taken.toBlob(done, 'image/jpeg', quality),
      )
      if (!photo) return
      return {uri: URL.createObjectURL(photo), width: SCENE_WIDTH, height: SCENE_HEIGHT}
    },
    async record({maxSeconds, isMuted}) {
      const seen = canvas.current
      if (!seen) return
      if (!isMuted && preview.permissions.microphone !== 'granted') {
        throw new Error('The microphone is not allowed')
      }
      const stream = seen.captureStream(FRAMES)
      const leave = isMuted ? () => {} : hear(stream)
      const mimeType = KINDS.find(kind => MediaRecorder.isTypeSupported(kind))
      const recorder = new MediaRecorder(stream, {mimeType, videoBitsPerSecond: 4_000_000})
      const parts: Blob[] = []
      recorder.ondataavailable = ({data}) => parts.push(data)
      // The last data comes before `onstop`, so `parts` is complete once this settles.
      const ended = new Promise(done => {
        recorder.onstop = done
      })
      const start = performance.now()
      recorder.start()
      // The time limit, the handle and a restart may each call this, even after the recorder has
      // ended.
      stop.current = () => recorder.state === 'recording' && recorder.stop()
      const timer = setTimeout(stop.current, maxSeconds * 1000)
      await ended
      clearTimeout(timer)
      leave()
      // The codecs are cut off: "video/mp4;codecs=avc1,opus" gives "video/mp4".
      const film = new Blob(parts, {type: recorder.mimeType.split(';')[0]})
      if (!film.size || performance.now() - start < SHORTEST_MS) return
      return URL.createObjectURL(film)
    },
    stop: () => stop.current(),
  }))
  return <View ref={frame} style={style} />
}
