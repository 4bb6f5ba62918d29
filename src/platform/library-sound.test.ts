/*
 * Runs the phone's library sound against a fake player that writes down the orders it gets in
 * calls. The fake reports nothing by itself: a status goes out when a test calls tell or start, so
 * an order and its later effect can be set apart. openLibrarySound reaches the fake through the
 * mocked expo-audio, and its own reports land in told. The module under test keeps its player
 * between calls, so beforeEach must close it before the next test opens a sound.
 */
import {beforeEach, expect, test, vi} from 'vitest'
import type {PlayerStatus} from './audio-player'

/** The phone's player, which tells of its sounds a moment later. */
class NativePlayer {
  calls: string[] = []
  playing = false
  hear = (_status: object) => {}
  /**
   * Holds a single listener whatever the name; a second call would replace the first.
   */
  addListener = (_name: string, listener: typeof this.hear) => {
    this.hear = listener
  }
  note = (call: string) => void this.calls.push(call)
  play = () => this.note('play')
  pause = () => this.note('pause')
  replace = ({uri}: {uri: string}) => this.note(`replace ${uri}`)
  seekTo = async (seconds: number) => this.note(`seek ${seconds}`)
  setPlaybackRate = (rate: number) => this.note(`speed ${rate}`)
  setActiveForLockScreen = (_on: boolean, {title}: {title: string}) => this.note(`show ${title}`)
  updateLockScreenMetadata = ({title}: {title: string}) => this.note(`change ${title}`)
  clearLockScreenControls = () => this.note('clear')
  /**
   * The throw proves that closing goes on: the first test still expects 'release' after it.
   */
  remove = () => {
    throw new Error('Gone')
  }
  release = () => this.note('release')
  tell(part: object) {
    const status = {isLoaded: false, isBuffering: false, playing: false, didJustFinish: false}
    this.hear({
      ...status,
      playbackState: 'ready',
      currentTime: 0,
      duration: 60,
      error: null,
      ...part,
    })
  }
  /** It is loaded, and heard. */
  start(currentTime = 0) {
    // The buffering report comes first because a sound ignores statuses until it has seen one;
    // without it the loaded report would be dropped.
    this.tell({isBuffering: true})
    this.playing = true
    this.tell({isLoaded: true, playing: true, currentTime})
  }
}

const phones: NativePlayer[] = []
/**
 * vi.mock is moved to the top of the module, so what its factory reads while running has to be
 * hoisted too. phones is read later, when a player is created.
 */
const modes = vi.hoisted(() => vi.fn())
vi.mock('expo-audio', () => ({
  setAudioModeAsync: modes,
  createAudioPlayer() {
    const phone = new NativePlayer()
    phones.push(phone)
    return phone
  },
}))
vi.mock('./audio', () => import('./audio.ts' as string))
const {closeLibrarySound, openLibrarySound}: typeof import('./library-sound') = await import(
  './library-sound.ts' as string
)
const {setAudioMode} = await import('./audio')

let told: PlayerStatus[] = []
const onPlayPressed = vi.fn()
const open = (uri: string, startsAt = 0) =>
  openLibrarySound(uri, {
    startsAt,
    speed: 1,
    skips: 15,
    onPlayPressed,
    onStatus: status => told.push(status),
  })
const words = (title: string) => ({title, artist: '', albumTitle: ''})

beforeEach(() => {
  // Drops the module's player, so the next open creates one and phones[0] belongs to the running
  // test.
  closeLibrarySound()
  phones.length = 0
  told = []
  onPlayPressed.mockClear()
})

test('one player serves one sound after the other, and keeps its place on the lock screen', () => {
  const first = open('one')
  const [phone] = phones
  first.play()
  phone.start()
  first.show(words('One'))
  first.end()
  const second = open('two', 42)
  second.play()
  // Still of the first.
  phone.tell({isLoaded: true, playing: true, currentTime: 59})
  // The two are from start: buffering, then loaded. The report at 59 adds none, since the second
  // sound has not buffered yet.
  expect(told).toHaveLength(2)
  phone.start(42)
  expect(told.at(-1)).toMatchObject({isLoaded: true, isPlaying: true, position: 42})
  second.show(words('Two'))
  closeLibrarySound()
  expect(phones).toHaveLength(1)
  expect(phone.calls).toEqual([
    'speed 1',
    'replace one',
    'play',
    'show One',
    'pause',
    'speed 1',
    'replace two',
    'seek 42',
    'play',
    'change Two',
    'clear',
    'pause',
    'release',
  ])
})

test('it tells what is heard, not what was wanted', () => {
  const sound = open('one')
  const [phone] = phones
  sound.play()
  phone.start()
  // The status says isLoaded false, yet true is expected below: once loaded, a sound stays so in
  // its reports.
  phone.tell({isBuffering: true, playing: true})
  expect(told.at(-1)).toMatchObject({isLoaded: true, isPlaying: false, isBuffering: true})
  phone.tell({playbackState: 'idle', error: 'Source error'})
  expect(told.at(-1)).toMatchObject({hasFailed: true, isPlaying: false})

  // A pause that came meanwhile holds.
  phone.playing = false
  // The status claims playing while the player's own flag is false, and no earlier report had it
  // playing, so the flag wins.
  phone.tell({isLoaded: true, playing: true})
  expect(told.at(-1)?.isPlaying).toBe(false)
})

test('what a headset stopped or started goes on', () => {
  const sound = open('one')
  const [phone] = phones
  phone.start()
  phone.tell({isLoaded: true, playing: true, currentTime: 9})
  // Idle marks the player as emptied and leaves the position at 9, though this status carries 0.
  phone.tell({playbackState: 'idle'})
  phone.calls.length = 0
  sound.play()
  // Play has to load the address again and go back to 9 before it starts.
  expect(phone.calls).toEqual(['replace one', 'seek 9', 'play'])

  // Once it has ended here, only the app can play it.
  sound.end()
  // The first of its two reports has playing false and is passed over; the second is answered with
  // a pause and one onPlayPressed.
  phone.start()
  expect(onPlayPressed).toHaveBeenCalledOnce()
  expect(phone.calls.at(-1)).toBe('pause')
})

test('no other mode ends it when the app is left, as long as it is heard', async () => {
  const sound = open('one')
  phones[0].start()
  await setAudioMode({mixes: true})
  // The mode asked for here says nothing of the background; the value comes from the sound that is
  // being heard.
  expect(modes).toHaveBeenLastCalledWith(expect.objectContaining({shouldPlayInBackground: true}))
  sound.end()
  await setAudioMode({})
  expect(modes).toHaveBeenLastCalledWith(expect.objectContaining({shouldPlayInBackground: false}))
})
