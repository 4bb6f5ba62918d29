import {createStore} from '@/base/store'
import {MAX_VIDEO_DURATION_S} from '@/lib/stories/limits'
import {logger} from '@/logger'
import type {CameraHandle} from '@/platform/camera-view'
import {takeMicrophone} from '@/state/microphone'
import type {Shot} from '@/state/stories/publish/aside'

/** A video is "starting" from the press on; on its way the phone may be "asking" for the microphone. */
type Doing = 'nothing' | 'photo' | 'starting' | 'asking' | 'filming'

interface Shooting {
  /** How the phone's camera is set: to film, it has to start anew. */
  mode: 'picture' | 'video'
  does: Doing
  seconds: number
  /** Of the video that runs, in seconds. */
  limit: number
  /** The count that stands before a shot; 0 while none runs. */
  count: number
}

interface Means {
  camera: () => CameraHandle | null
  /** Asks for the microphone. A refusal gives a silent video. */
  mayHear: () => Promise<boolean>
  /** The chosen sound begins anew with each video. */
  playSound: () => void
  tick: () => void
  onFlash: () => void
  onShot: (shot: Shot) => void
  /** A shot that came when the camera had gone. */
  onLate: (shot: Shot) => void
}

const READY_AT_LATEST_MS = 900
const EARLY_STOP_MS = 400
const SECOND = 1000
const QUALITY = 0.9
const REST: Shooting = {mode: 'picture', does: 'nothing', seconds: 0, limit: 0, count: 0}

/** The camera's own order of things: what is taken when, and what ends it. */
export function createShooting(means: Means) {
  const state = createStore(REST)
  const change = (part: Partial<Shooting>) => state.set(now => ({...now, ...part}))
  let isReady = false
  let wait: (() => void) | undefined
  /** The finger has let go before the phone films. */
  let endsEarly = false
  let hasLeft = false
  let counting: ReturnType<typeof setInterval> | undefined
  let ending: ReturnType<typeof setTimeout> | undefined

  const give = (shot: Shot) => (hasLeft ? means.onLate(shot) : means.onShot(shot))

  const readyOrLate = () =>
    new Promise<void>(done => {
      const timer = setTimeout(done, READY_AT_LATEST_MS)
      wait = () => {
        clearTimeout(timer)
        done()
      }
    })

  async function film(seconds: number) {
    if (state.get().mode !== 'video') {
      const started = readyOrLate()
      change({mode: 'video'})
      await started
    }
    if (!means.camera() || !isReady || hasLeft) return
    const wasHeld = !endsEarly
    change({does: 'asking'})
    const isMuted = !(await means.mayHear().catch(() => false))
    change({does: 'starting'})
    // The finger went to answer the phone's question: nobody films yet.
    if (wasHeld && endsEarly) return
    const camera = means.camera()
    if (!camera || hasLeft) return
    change({does: 'filming', seconds: 0, limit: seconds || MAX_VIDEO_DURATION_S})
    means.playSound()
    const counter = setInterval(() => change({seconds: state.get().seconds + 1}), SECOND)
    const stop = () => camera.stop()
    const limit = seconds > 0 ? setTimeout(stop, seconds * SECOND) : undefined
    if (endsEarly) ending = setTimeout(stop, EARLY_STOP_MS)
    const handBack = isMuted ? undefined : takeMicrophone()
    try {
      return await camera.record({maxSeconds: MAX_VIDEO_DURATION_S, isMuted})
    } finally {
      handBack?.()
      clearInterval(counter)
      clearTimeout(limit)
      clearTimeout(ending)
    }
  }

  async function handleStartRecording(seconds = 0) {
    if (state.get().does !== 'nothing') return
    change({does: 'starting'})
    endsEarly = false
    const uri = await film(seconds).catch(error => {
      logger.warn('Camera: no video', {safeMessage: String(error)})
      return undefined
    })
    const length = state.get().seconds
    change({mode: 'picture', does: 'nothing', seconds: 0})
    if (uri) give({uri, mediaType: 'video', seconds: length || undefined, isTaken: true})
  }

  async function handleCapturePhoto() {
    const camera = means.camera()
    if (!camera || !isReady || state.get().does !== 'nothing') return
    change({does: 'photo'})
    means.onFlash()
    try {
      const photo = await camera.takePhoto(QUALITY)
      if (photo) give({...photo, mediaType: 'image', isTaken: true})
    } catch (error) {
      logger.warn('Camera: no photo', {safeMessage: String(error)})
    }
    change({does: 'nothing'})
  }

  function handleStopRecording() {
    const {does} = state.get()
    if (does === 'starting' || does === 'asking') endsEarly = true
    else if (does === 'filming') means.camera()?.stop()
  }

  function cancelCount() {
    clearInterval(counting)
    change({count: 0})
  }

  /** After so many seconds it films for `length` seconds, or takes a photo where that is 0. */
  function startCountdown(seconds: number, length: number) {
    cancelCount()
    change({count: seconds})
    means.tick()
    counting = setInterval(() => {
      const count = state.get().count - 1
      if (count > 0) {
        change({count})
        means.tick()
        return
      }
      cancelCount()
      if (length > 0) void handleStartRecording(length)
      else void handleCapturePhoto()
    }, SECOND)
  }

  return {
    state,
    /** The phone's camera has started. */
    ready() {
      isReady = true
      wait?.()
      wait = undefined
    },
    /** It starts anew, with another side. */
    unready() {
      isReady = false
    },
    handleCapturePhoto,
    handleStartRecording,
    handleStopRecording,
    startCountdown,
    cancelCount,
    /** What was filmed until then is a shot. The phone's question for the microphone hides the app, too. */
    putAway() {
      if (state.get().does === 'asking') return
      cancelCount()
      handleStopRecording()
    },
    leave() {
      hasLeft = true
      cancelCount()
      handleStopRecording()
    },
  }
}
