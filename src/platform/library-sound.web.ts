/*
 * Plays library sounds in the browser through one audio element that is made at the first open and
 * kept, even after closing. Its events go to whichever handler hear holds, and each open puts its
 * own there, so an earlier sound stops reporting. The handler turns events and the element's state
 * into a player status. Lock-screen buttons go both to the preview and, where the browser has one,
 * to its media session.
 */
import type {LibrarySound, LibrarySoundOptions, LockScreenWords} from './library-sound'
import {type PreviewLockScreen, preview} from './preview'

/** One element for all sounds, as the phone has one player. */
let element: HTMLAudioElement | undefined
let hear: (event: Event) => void = () => {}

const EVENTS = [
  'loadedmetadata',
  'loadeddata',
  'durationchange',
  'timeupdate',
  'seeked',
  'waiting',
  'playing',
  'pause',
  'ended',
  'error',
]

function openElement() {
  const audio = document.createElement('audio')
  // The arrow looks hear up at each event; passing hear itself would tie the element to the
  // handler of that moment.
  for (const name of EVENTS) audio.addEventListener(name, event => hear(event))
  return audio
}

/** The browser shows them among its own. */
function putOnLockScreen(words: LockScreenWords, press: PreviewLockScreen['press']) {
  preview.lockScreen.set({...words, press})
  const session = navigator.mediaSession
  if (!session) return
  const {title, artist, albumTitle: album, artworkUrl} = words
  const artwork = artworkUrl ? [{src: artworkUrl}] : []
  session.metadata = new MediaMetadata({title, artist, album, artwork})
  for (const [name, act] of Object.entries(press)) {
    session.setActionHandler(name as MediaSessionAction, act)
  }
}

export function openLibrarySound(uri: string, options: LibrarySoundOptions): LibrarySound {
  const {startsAt, speed, skips, onStatus, onPlayPressed} = options
  element ??= openElement()
  const audio = element
  let isLoaded = false
  let isWaiting = true
  let isOver = false

  const play = () =>
    void audio.play().catch(() => {
      // The element tells by itself why it is silent.
    })
  const setSpeed = (next: number) => {
    // A new address begins at the default rate.
    audio.defaultPlaybackRate = next
    audio.playbackRate = next
  }

  hear = ({type}) => {
    if (isOver) return
    // The start is set once the metadata is there; a start of 0 needs no jump.
    if (type === 'loadedmetadata' && startsAt) audio.currentTime = startsAt
    if (type === 'loadeddata') isLoaded = true
    if (type === 'waiting') isWaiting = true
    if (type === 'playing') isWaiting = false
    // After play() and before the 'playing' event, paused is false and isWaiting true: that is
    // told as buffering, not as playing.
    onStatus({
      isLoaded,
      isPlaying: isLoaded && !isWaiting && !audio.paused && !audio.ended,
      isBuffering: isWaiting && !audio.paused,
      hasFinished: type === 'ended',
      hasFailed: type === 'error',
      position: audio.currentTime,
      duration: audio.duration,
    })
  }

  const skip = (seconds: number) => {
    // Going back 15 seconds from second 10 gives -5, which becomes 0.
    audio.currentTime = Math.max(0, audio.currentTime + seconds)
  }

  setSpeed(speed)
  audio.src = uri
  return {
    play,
    pause: () => audio.pause(),
    async seek(seconds) {
      audio.currentTime = seconds
    },
    setSpeed,
    show: words =>
      putOnLockScreen(words, {
        // The buttons outlive end(), so a press on play then goes to the app instead of the
        // element.
        play: () => (isOver ? onPlayPressed() : play()),
        pause: () => audio.pause(),
        seekforward: () => skip(skips),
        seekbackward: () => skip(-skips),
      }),
    end() {
      isOver = true
      audio.pause()
    },
  }
}

export function closeLibrarySound() {
  // Comes first, so that the events of the pause and the emptying below reach nobody.
  hear = () => {}
  preview.lockScreen.set(undefined)
  element?.pause()
  element?.removeAttribute('src')
  // Taking the src away is not enough: load() makes the element let go of the old sound.
  element?.load()
  const session = navigator.mediaSession
  if (!session) return
  session.metadata = null
  for (const name of ['play', 'pause', 'seekforward', 'seekbackward'] as const) {
    session.setActionHandler(name, null)
  }
}
