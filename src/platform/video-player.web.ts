import {createVideoEvents} from './video-events'
import type {VideoPlayer, VideoStatus} from './video-player'

/** A film that waits no longer than this is not said to wait. */
const WAITS_MS = 500

const hundredths = (seconds: number) =>
  Number.isFinite(seconds) ? Math.round(seconds * 100) / 100 : 0

/** A film's element, which loads and plays outside the page, too, and goes on in the view that takes it. */
class PagePlayer implements VideoPlayer {
  readonly element = document.createElement('video')
  readonly #events = createVideoEvents()
  readonly addListener = this.#events.addListener
  uri: string | undefined
  status: VideoStatus = 'idle'
  #isMuted = false
  /** It was started, and not stopped since. */
  #isStarted = false
  /** Where it is to begin, while the film is not there yet. */
  #start: number | undefined
  #waiting: ReturnType<typeof setTimeout> | undefined

  constructor() {
    const {element} = this
    const {tell} = this.#events
    element.playsInline = true
    element.preload = 'auto'
    element.disablePictureInPicture = true
    const on = (names: string[], act: () => void) => {
      for (const name of names) element.addEventListener(name, act)
    }
    const goesOn = () => {
      clearTimeout(this.#waiting)
      this.#turn('readyToPlay')
    }
    const waits = () => {
      clearTimeout(this.#waiting)
      this.#waiting = setTimeout(() => this.#turn('loading'), WAITS_MS)
    }
    on(['loadedmetadata'], () => {
      if (this.#start !== undefined) element.currentTime = this.#start
      this.#start = undefined
    })
    on(['canplay', 'canplaythrough', 'playing'], goesOn)
    on(['waiting', 'stalled'], waits)
    on(['timeupdate'], () => {
      if (!element.paused && element.readyState >= element.HAVE_FUTURE_DATA) goesOn()
      tell('timeUpdate', {currentTime: this.currentTime})
    })
    // What a browser tells late may have been overtaken by another order.
    on(['play', 'pause'], () => tell('playingChange', {isPlaying: this.playing}))
    on(['ended'], () => tell('playToEnd', undefined))
    on(['error'], () => {
      clearTimeout(this.#waiting)
      this.#turn('error')
    })
  }

  #turn(status: VideoStatus) {
    if (status === this.status || (!this.uri && status !== 'idle')) return
    this.status = status
    this.#events.tell('statusChange', {status})
  }

  replace(uri: string | undefined) {
    const {element} = this
    clearTimeout(this.#waiting)
    this.pause()
    this.uri = uri
    this.#start = undefined
    if (uri) element.src = uri
    else element.removeAttribute('src')
    element.load()
    this.#turn(uri ? 'loading' : 'idle')
  }

  rest() {
    this.replace(undefined)
  }

  wake() {}

  play() {
    this.#isStarted = true
    this.element.play().catch((error: DOMException) => {
      // A pause or another film cut the start short, or the element told the failure itself.
      if (error.name !== 'NotAllowedError') return
      playSilently(this)
    })
  }
  pause() {
    this.#isStarted = false
    this.element.pause()
  }
  /** A browser stops what leaves the page, a moment later. On a phone it goes on. */
  leavePage() {
    this.element.remove()
    setTimeout(() => {
      if (this.#isStarted && this.element.paused) this.play()
    })
  }
  get playing() {
    return !this.element.paused
  }
  get duration() {
    return hundredths(this.element.duration)
  }
  get currentTime() {
    return this.#start ?? hundredths(this.element.currentTime)
  }
  set currentTime(seconds) {
    if (this.element.readyState === this.element.HAVE_NOTHING) this.#start = seconds
    else this.element.currentTime = seconds
  }
  get volume() {
    return this.element.volume
  }
  set volume(volume) {
    this.element.volume = volume
  }
  get muted() {
    return this.#isMuted
  }
  set muted(muted) {
    this.#isMuted = muted
    this.element.muted = muted
    this.#events.tell('mutedChange', undefined)
  }
  get loop() {
    return this.element.loop
  }
  set loop(loop) {
    this.element.loop = loop
  }
  get playbackRate() {
    return this.element.playbackRate
  }
  set playbackRate(rate) {
    // A new source begins at the default rate.
    this.element.defaultPlaybackRate = rate
    this.element.playbackRate = rate
  }
}

/** A browser lets nothing sound before the first press in the page. */
function playSilently(player: PagePlayer) {
  const {element} = player
  element.muted = true
  element.play().catch(() => {})
  const restore = () => {
    element.muted = player.muted
  }
  for (const press of ['pointerup', 'keydown']) {
    document.addEventListener(press, restore, {once: true, capture: true})
  }
}

export const createVideoPlayer = (): VideoPlayer => new PagePlayer()

export const nativeOf = (player: VideoPlayer) => player as PagePlayer
