import {createVideoPlayer as createNative, type VideoPlayer as NativePlayer} from 'expo-video'
import {createVideoEvents, type VideoEvents} from './video-events'

/** Of the film that it holds by now: "readyToPlay" is never left over from the one before. */
export type VideoStatus = 'idle' | 'loading' | 'readyToPlay' | 'error'

export interface VideoPlayer {
  /** The address of the film that it holds. */
  readonly uri: string | undefined
  readonly status: VideoStatus
  readonly playing: boolean
  /** In seconds; 0 until it is known. */
  readonly duration: number
  /** In seconds. It may be set before the film is there. */
  currentTime: number
  /** From 0 to 1; `muted` leaves it as it is. */
  volume: number
  muted: boolean
  loop: boolean
  playbackRate: number
  /** Takes another film, or none. It stands at its first picture until `play`. */
  replace(uri: string | undefined): void
  play(): void
  pause(): void
  addListener: VideoEvents['addListener']
}

/** Four times a second is enough for a line that moves with the film. */
const TELLS_TIME_EVERY = 0.25

class PhonePlayer implements VideoPlayer {
  readonly native: NativePlayer = createNative(null)
  readonly #events = createVideoEvents()
  readonly addListener = this.#events.addListener
  uri: string | undefined
  status: VideoStatus = 'idle'
  /** The phone still tells of the film before. */
  #isChanging = false
  /** The phone does not start what has ended. */
  #hasEnded = false

  constructor() {
    const {native} = this
    const {tell} = this.#events
    native.timeUpdateEventInterval = TELLS_TIME_EVERY
    native.addListener('sourceChange', () => {
      this.#isChanging = false
    })
    native.addListener('statusChange', ({status}) => {
      // One that has ended is still there.
      const now = status === 'idle' ? 'readyToPlay' : status
      if (this.uri && !this.#isChanging) this.#turn(now)
    })
    native.addListener('timeUpdate', ({currentTime}) => {
      if (!this.#isChanging) tell('timeUpdate', {currentTime})
    })
    native.addListener('playingChange', ({isPlaying}) => tell('playingChange', {isPlaying}))
    native.addListener('playToEnd', () => {
      this.#hasEnded = !native.loop
      if (!this.#isChanging) tell('playToEnd', undefined)
    })
  }

  #turn(status: VideoStatus) {
    if (status === this.status) return
    this.status = status
    this.#events.tell('statusChange', {status})
  }

  replace(uri: string | undefined) {
    this.native.pause()
    this.uri = uri
    this.#isChanging = true
    this.#hasEnded = false
    // What loops, or is seen again, is not sent again.
    this.native.replace(uri ? {uri, useCaching: /^https?:/.test(uri)} : null)
    this.#turn(uri ? 'loading' : 'idle')
  }

  play() {
    if (this.#hasEnded) this.native.replay()
    else this.native.play()
    this.#hasEnded = false
  }
  pause() {
    this.native.pause()
  }
  get playing() {
    return this.native.playing
  }
  get duration() {
    return this.#isChanging ? 0 : this.native.duration
  }
  get currentTime() {
    return this.native.currentTime
  }
  set currentTime(seconds) {
    this.#hasEnded = false
    this.native.currentTime = seconds
  }
  get volume() {
    return this.native.volume
  }
  set volume(volume) {
    this.native.volume = volume
  }
  get muted() {
    return this.native.muted
  }
  set muted(muted) {
    this.native.muted = muted
    this.#events.tell('mutedChange', undefined)
  }
  get loop() {
    return this.native.loop
  }
  set loop(loop) {
    this.native.loop = loop
  }
  get playbackRate() {
    return this.native.playbackRate
  }
  set playbackRate(rate) {
    this.native.playbackRate = rate
  }
}

/** Phones have few decoders: views take theirs from `video-players`. */
export const createVideoPlayer = (): VideoPlayer => new PhonePlayer()

/** The phone's own player, for the view that shows it. */
export const nativeOf = (player: VideoPlayer) => (player as PhonePlayer).native
