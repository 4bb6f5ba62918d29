import {createVideoPlayer as createNative, type VideoPlayer as NativePlayer} from 'expo-video'
import {keepAwake} from './display'
import {createVideoEvents, type VideoEvents} from './video-events'

/**
 * Of the film that it holds by now: "readyToPlay" is never left over from the one before. A film that is
 * moved loads again for a moment.
 */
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
  /** No view holds it any more. */
  rest(): void
  /** One holds it again, perhaps without a film for now. */
  wake(): void
  play(): void
  pause(): void
  addListener: VideoEvents['addListener']
}

/** Four times a second is enough for a line that moves with the film. */
const TELLS_TIME_EVERY = 0.25

/** In seconds, what is loaded ahead: of most films beside the one that plays, the beginning is all that is seen. */
const LOADS_WAITING = {preferredForwardBufferDuration: 5}
const LOADS_PLAYING = {preferredForwardBufferDuration: 20}

/** One without a film still holds its decoders, of which a phone has few: at rest it gives them back after a while. */
const RESTS_AFTER_MS = 20_000

class PhonePlayer implements VideoPlayer {
  #native: NativePlayer | undefined
  #resting: ReturnType<typeof setTimeout> | undefined
  readonly #events = createVideoEvents()
  readonly addListener = this.#events.addListener
  uri: string | undefined
  status: VideoStatus = 'idle'
  /** The phone still tells of the film before. */
  #isChanging = false
  /** The phone does not start what has ended. */
  #hasEnded = false
  /** It has begun again by itself: perhaps nobody looks any more. */
  #goesRound = false
  #letSleep: (() => void) | undefined

  constructor() {
    this.#native = this.#open()
  }

  get native(): NativePlayer {
    this.#native ??= this.#open()
    return this.#native
  }

  #open() {
    const native = createNative(null)
    const {tell} = this.#events
    // The library keeps the screen on for films that have ended, or never began, too.
    native.keepScreenOnWhilePlaying = false
    // Faster voices are not to be higher ones.
    native.preservesPitch = true
    native.addListener('sourceChange', () => {
      this.#isChanging = false
    })
    native.addListener('statusChange', ({status}) => {
      // One that has ended is still there.
      const now = status === 'idle' ? 'readyToPlay' : status
      if (this.uri && !this.#isChanging) this.#turn(now)
    })
    native.addListener('timeUpdate', ({currentTime}) => {
      // It goes on telling after the end.
      if (!this.#isChanging && !this.#hasEnded) tell('timeUpdate', {currentTime})
    })
    native.addListener('playingChange', ({isPlaying}) => {
      if (isPlaying) this.#hasEnded = false
      this.#holdScreen(isPlaying)
      // Its end was told already.
      if (!this.#hasEnded) tell('playingChange', {isPlaying})
    })
    native.addListener('playToEnd', () => {
      // A player that is emptied says so, too.
      if (this.#isChanging) return
      if (!native.loop) {
        // It was moved since.
        if (native.status !== 'idle') return
        this.#hasEnded = true
        // Else it would play on as soon as it is moved.
        native.pause()
        tell('playingChange', {isPlaying: false})
      } else {
        this.#goesRound = true
        this.#holdScreen(false)
      }
      tell('playToEnd', undefined)
    })
    return native
  }

  rest() {
    this.replace(undefined)
    this.#resting = setTimeout(() => {
      this.#native?.release()
      this.#native = undefined
    }, RESTS_AFTER_MS)
  }

  wake() {
    clearTimeout(this.#resting)
  }

  #turn(status: VideoStatus) {
    if (status === this.status) return
    this.status = status
    this.#events.tell('statusChange', {status})
  }

  #holdScreen(isPlaying: boolean) {
    const isHeld = isPlaying && !this.#goesRound
    if (isHeld === !!this.#letSleep) return
    this.#letSleep?.()
    this.#letSleep = isHeld ? keepAwake() : undefined
  }

  replace(uri: string | undefined) {
    this.wake()
    this.native.pause()
    this.#holdScreen(false)
    this.#goesRound = false
    this.native.timeUpdateEventInterval = uri ? TELLS_TIME_EVERY : 0
    this.uri = uri
    this.#isChanging = true
    this.#hasEnded = false
    this.native.bufferOptions = LOADS_WAITING
    // What loops, or is seen again, is not sent again.
    this.native.replace(uri ? {uri, useCaching: /^https?:/.test(uri)} : null)
    this.#turn(uri ? 'loading' : 'idle')
  }

  play() {
    this.#goesRound = false
    this.native.bufferOptions = LOADS_PLAYING
    if (this.#hasEnded) this.native.replay()
    else this.native.play()
    this.#hasEnded = false
  }
  pause() {
    this.native.pause()
  }
  get playing() {
    // It tells of the end before it stops.
    return !this.#hasEnded && this.native.playing
  }
  get duration() {
    // It is below 0 until it is known.
    return this.#isChanging ? 0 : Math.max(0, this.native.duration)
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
