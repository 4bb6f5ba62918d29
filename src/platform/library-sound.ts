import {type AudioPlayer, type AudioStatus, createAudioPlayer} from 'expo-audio'
import {keepInBackground} from './audio'
import type {PlayerStatus} from './audio-player'

/** What the lock screen says of it. */
export interface LockScreenWords {
  title: string
  artist: string
  albumTitle: string
  artworkUrl?: string
}

export interface LibrarySound {
  play(): void
  pause(): void
  seek(seconds: number): Promise<void>
  setSpeed(speed: number): void
  /** Puts it on the lock screen, with buttons. They stay for the sound that follows. */
  show(words: LockScreenWords): void
  /** It falls silent, and tells nothing more. */
  end(): void
}

export interface LibrarySoundOptions {
  /** Where it begins, in seconds. */
  startsAt: number
  speed: number
  /** How far the buttons of the lock screen go, in seconds. */
  skips: number
  onStatus: (status: PlayerStatus) => void
  /** Somebody presses play on the lock screen, and the sound has ended. */
  onPlayPressed: () => void
}

const TELLS_EVERY_MS = 250

/**
 * One for all sounds, one after the other. Android gives the speaker to an app that is away only as long
 * as its lock-screen service runs, and that ends with its player.
 */
let phone: AudioPlayer | undefined
let isShown = false
let hear: (status: AudioStatus) => void = () => {}

function openPhone() {
  const player = createAudioPlayer(null, {updateInterval: TELLS_EVERY_MS})
  player.addListener('playbackStatusUpdate', status => hear(status))
  return player
}

export function openLibrarySound(uri: string, options: LibrarySoundOptions): LibrarySound {
  const {speed, skips, onStatus, onPlayPressed} = options
  phone ??= openPhone()
  const player = phone
  /** Until it loads, the phone still tells of the sound before. */
  let hasBegun = false
  let isLoaded = false
  let isPlaying = false
  let isWanted = false
  /** A headset's stop button empties the player. */
  let isStopped = false
  let isOver = false
  let position = options.startsAt

  function load() {
    hasBegun = isStopped = false
    player.replace({uri})
    if (position) void player.seekTo(position).catch(() => {})
  }

  hear = status => {
    if (isOver) {
      if (!status.playing || !player.playing) return
      player.pause()
      onPlayPressed()
      return
    }
    hasBegun ||= status.isBuffering
    if (!hasBegun) return
    isLoaded ||= status.isLoaded
    isStopped = status.playbackState === 'idle'
    if (!isStopped) position = status.currentTime
    const sounds = status.isLoaded && status.playing && !status.didJustFinish
    // What was told may have been overtaken by an order to pause.
    isPlaying = sounds && (isPlaying || player.playing)
    keepInBackground(isPlaying)
    onStatus({
      isLoaded,
      isPlaying,
      isBuffering: status.isBuffering && (isWanted || status.playing),
      hasFinished: status.didJustFinish,
      hasFailed: !!status.error,
      position,
      duration: status.duration,
    })
  }

  player.setPlaybackRate(speed, 'high')
  load()
  return {
    play() {
      isWanted = true
      if (isStopped) load()
      player.play()
    },
    pause() {
      isWanted = false
      player.pause()
    },
    seek(seconds) {
      position = seconds
      return player.seekTo(seconds)
    },
    setSpeed: next => player.setPlaybackRate(next, 'high'),
    show(words) {
      if (isShown) player.updateLockScreenMetadata(words)
      else {
        player.setActiveForLockScreen(true, words, {
          showSeekForward: true,
          seekForwardIntervalSeconds: skips,
          showSeekBackward: true,
          seekBackwardIntervalSeconds: skips,
        })
      }
      isShown = true
    },
    end() {
      isOver = true
      keepInBackground(false)
      player.pause()
    },
  }
}

/** Nothing is heard any more, and the lock screen is free. */
export function closeLibrarySound() {
  const player = phone
  phone = undefined
  isShown = false
  hear = () => {}
  keepInBackground(false)
  for (const step of ['clearLockScreenControls', 'pause', 'remove', 'release'] as const) {
    try {
      player?.[step]()
    } catch {
      // The next step is tried all the same.
    }
  }
}
