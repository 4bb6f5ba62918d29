/*
 * Drives the player with sounds that obey orders but report only when told to, on a clock that the
 * tests move. Every opened sound lands in `sounds`, so a test can look at an old one after a new
 * one has taken its place. Orders go in through `now()`, statuses come back through `tell`, and
 * the result is read from the player and time stores. The focus module is the real one, and the
 * player's `pause` is registered there before each test.
 */
import {i18n} from '@lingui/core'
import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import type {PlayerStatus} from '@/platform/audio-player'
import type {LibrarySoundOptions, LockScreenWords} from '@/platform/library-sound'
import {preview} from '@/platform/preview'
import {
  AUDIO_OWNER_LIBRARY,
  AUDIO_OWNER_LIVE,
  getAudioFocusOwner,
  registerAudioOwner,
  requestAudioFocus,
} from '../audio-focus'
import {createAudioPlayer} from './player'
import {audioProgressSV} from './stage'
import type {AudioTrack} from './track'

/** A phone that plays nothing, and tells what it is told to tell. */
class Sound {
  isHeard = false
  isOver = false
  seeks: number[] = []
  words: LockScreenWords[] = []
  speed: number
  /**
   * Lets `seek` reject, as a phone may, to show what the player does after a refused jump.
   */
  refusesSeek = false
  constructor(
    readonly uri: string,
    readonly options: LibrarySoundOptions,
  ) {
    this.speed = options.speed
  }
  /**
   * Changes only what the phone does. The player learns of it with the next `tell`, as `isPlaying`
   * there defaults to `isHeard`.
   */
  play = () => void Object.assign(this, {isHeard: true})
  pause = () => void Object.assign(this, {isHeard: false})
  setSpeed = (speed: number) => void Object.assign(this, {speed})
  show = (words: LockScreenWords) => void this.words.push(words)
  async seek(seconds: number) {
    if (this.refusesSeek) throw new Error('Not now')
    this.seeks.push(seconds)
  }
  /**
   * An ended sound can still `tell`, which lets tests send late statuses from a track that was
   * replaced.
   */
  end() {
    this.isHeard = false
    this.isOver = true
  }
  tell(part: Partial<PlayerStatus> = {}) {
    this.options.onStatus({
      isLoaded: true,
      isPlaying: this.isHeard,
      isBuffering: false,
      hasFinished: false,
      hasFailed: false,
      position: 0,
      duration: 60,
      ...part,
    })
  }
}

/**
 * Typed as unknown because this is hoisted above the `Sound` class; `sounds` below is the same
 * array with its real type.
 */
const phone = vi.hoisted(() => ({
  sounds: [] as unknown[],
  takeAudio: async () => {},
  taken: 0,
  closed: 0,
}))
const sounds = phone.sounds as Sound[]
vi.mock('./sounds', () => ({
  // Looks up `phone.takeAudio` at each call, so a test can swap it to hold a load back or to
  // refuse it.
  takeAudio() {
    phone.taken++
    return phone.takeAudio()
  },
  openLibrarySound(uri: string, options: LibrarySoundOptions) {
    const sound = new Sound(uri, options)
    sounds.push(sound)
    return sound
  },
  closeLibrarySound: () => void phone.closed++,
}))

const trackOf = (id: string, more: Partial<AudioTrack> = {}): AudioTrack => ({
  id,
  documentSlug: id,
  url: `https://a.test/${id}.m4a`,
  title: id,
  author: 'Ibn',
  ...more,
})
/**
 * Its length is 3600 + 120 + 3 = 3723 s, far from the 60 s that `tell` reports, so the two sources
 * cannot be confused.
 */
const A = trackOf('a', {durationStr: '1:02:03'})
const B = trackOf('b')

let follow = vi.fn((_ended: AudioTrack): AudioTrack | null => null)
let made: ReturnType<typeof createAudioPlayer>
/**
 * Read anew each time: a change puts a new object into the store, and a kept one would show old
 * values.
 */
const now = () => made.player.get()
const last = () => sounds.at(-1) as Sound

i18n.loadAndActivate({locale: 'en', messages: {}})
beforeEach(() => {
  vi.useFakeTimers()
  // Emptied in place, since the mock pushes into this very array.
  sounds.length = 0
  Object.assign(phone, {takeAudio: async () => {}, taken: 0, closed: 0})
  follow = vi.fn(() => null)
  // The arrow reads `follow` when a track ends, not when the player is made.
  made = createAudioPlayer(ended => follow(ended))
  // With this, a request for the sound by another owner pauses the player.
  registerAudioOwner(AUDIO_OWNER_LIBRARY, now().pause)
})
afterEach(() => {
  // Must come before the real timers return, as a load limit still running belongs to the fake
  // clock.
  now().close()
  vi.useRealTimers()
})

/** It is there, and heard. */
async function start(track: AudioTrack) {
  await now().play(track)
  last().tell({isPlaying: true})
  return last()
}

test('a track shows itself at once, and its time changes nothing but the time', async () => {
  // Not awaited: `play` shows the track before its first wait, and the next lines look at just
  // that moment.
  const playing = now().play(A)
  expect(now()).toMatchObject({track: A, isLoading: true, error: null})
  expect(made.time.get()).toEqual({positionMs: 0, durationMs: 3_723_000})
  await playing
  // A status that is not loaded is passed over, whatever else it says.
  last().tell({isLoaded: false, isBuffering: true, isPlaying: false})
  expect(now().isLoading).toBe(true)

  last().tell({isPlaying: true, duration: 60})
  expect(now()).toMatchObject({isPlaying: true, isLoading: false})
  const redraws = vi.fn()
  const stop = made.player.subscribe(redraws)
  last().tell({position: 12.3456})
  // 12.3456 s is 12345.6 ms, rounded to 12346. The length told by the phone has replaced the one
  // from the track.
  expect(made.time.get()).toEqual({positionMs: 12_346, durationMs: 60_000})
  // A length that the phone has lost is kept, and nothing is more than whole.
  for (const duration of [0, Number.POSITIVE_INFINITY, Number.NaN])
    last().tell({position: 75, duration})
  // Each of these lengths turns into 0, which `showTime` gets as undefined and so keeps the 60 s
  // before it.
  expect(made.time.get()).toEqual({positionMs: 75_000, durationMs: 60_000})
  // 75 / 60 would be 1.25; the progress stops at 1.
  expect(audioProgressSV.get()).toBe(1)
  expect(redraws).not.toHaveBeenCalled()
  stop()
})

test('the current track goes on without being loaded again', async () => {
  const sound = await start(A)
  sound.tell({position: 20})
  now().setSpeed(1.5)
  now().pause()
  // Once a track is there, `pause` only gives the order, and `isPlaying` changes when the sound
  // confirms it.
  sound.tell({position: 20})
  expect(now().isPlaying).toBe(false)
  // The id alone decides that it is the same track, so the new title is not taken over.
  await now().play({...A, title: 'Another record'})
  expect(sounds).toHaveLength(1)
  expect(sound).toMatchObject({isHeard: true, speed: 1.5})
  expect(now()).toMatchObject({track: A, speed: 1.5})
  expect(made.time.get().positionMs).toBe(20_000)

  await start(B)
  expect(sound.isOver).toBe(true)
  // Speed belongs to the track: another id starts at 1 again.
  expect([now().speed, last().speed]).toEqual([1, 1])
})

test('a track that is overtaken while it loads is never heard', async () => {
  const waiting: (() => void)[] = []
  phone.takeAudio = () => new Promise(resolve => waiting.push(resolve))
  const first = now().play(A)
  // The sound module is awaited first, so `takeAudio` is reached only some steps after `play`.
  await vi.waitFor(() => expect(waiting).toHaveLength(1))
  const second = now().play(B)
  await vi.waitFor(() => expect(waiting).toHaveLength(2))
  // Both loads go on, but the first finds that it is no longer the current one and opens nothing.
  for (const goOn of waiting) goOn()
  await Promise.all([first, second])
  expect(sounds.map(({uri}) => uri)).toEqual([B.url])

  phone.takeAudio = async () => {}
  // What the one before still tells is of no account.
  const before = await start(A)
  await start(B)
  before.tell({hasFailed: true})
  before.tell({position: 50})
  expect(now()).toMatchObject({track: B, error: null, isPlaying: true})
  expect(made.time.get().positionMs).toBe(0)
})

test('closing during a load leaves silence, and nothing to wait for', async () => {
  const waiting: (() => void)[] = []
  phone.takeAudio = () => new Promise(resolve => waiting.push(resolve))
  const loading = now().play(A)
  await vi.waitFor(() => expect(waiting).toHaveLength(1))
  now().close()
  waiting[0]()
  await loading
  expect(sounds).toHaveLength(0)

  phone.takeAudio = async () => {}
  await now().play(A)
  now().close()
  expect(last().isOver).toBe(true)
  // 31 s is past the 30 s limit of a load. Neither the limit nor the late status below may bring
  // anything back.
  await vi.advanceTimersByTimeAsync(31_000)
  last().tell({isPlaying: true})
  const silence = {track: null, isPlaying: false, isLoading: false, error: null, isExpanded: false}
  expect(now()).toMatchObject(silence)
  expect(getAudioFocusOwner()).toBeNull()
  expect(phone.closed).toBeGreaterThan(0)
})

test('a jump before the track is there is where it begins', async () => {
  const playing = now().play(A)
  // Nothing is open yet, so the target is kept and handed over as `startsAt`.
  await now().seekToSeconds(42)
  await playing
  expect(last().options.startsAt).toBe(42)

  await now().seekToSeconds(10)
  await now().seekToSeconds(30)
  last().tell()
  last().tell({position: 30})
  // Opened but not loaded, the sound gets no seek at all until its first status. Then only the
  // latest target is sent, and the second status does not repeat it.
  expect(last().seeks).toEqual([30])

  await start(B)
  expect(last()).toMatchObject({seeks: [], options: {startsAt: 0}})
})

test('a jump starts what was paused before it was there, and begins where it led', async () => {
  await now().play(A)
  now().pause()
  expect(now().isLoading).toBe(false)
  // The sound exists but has not loaded. The jump goes through `play`, which resumes this same
  // sound; the seek itself waits for the first status.
  await now().seekToSeconds(20)
  expect(last().isHeard).toBe(true)
  last().tell()
  expect(last().seeks).toEqual([20])
})

test('a jump sets a paused track going, and never before its start', async () => {
  const sound = await start(A)
  now().pause()
  // Confirms the pause. While `isPlaying` was still true, the jump would seek without giving a new
  // order to play.
  sound.tell()
  requestAudioFocus('a film')
  await now().seekToSeconds(-5)
  expect(sound).toMatchObject({seeks: [0], isHeard: true})
  expect(getAudioFocusOwner()).toBe(AUDIO_OWNER_LIBRARY)

  sound.refusesSeek = true
  now().pause()
  await now().seekToSeconds(12)
  // A refused seek ends the jump before the order to play, so the track stays paused.
  expect(sound.isHeard).toBe(false)
})

test.each([
  ['no address', trackOf('c', {url: undefined}), 'No audio available for this document'],
  [
    'an address of the phone',
    trackOf('c', {url: 'file:///c'}),
    'No audio available for this document',
  ],
  ['a refusal', trackOf('refused'), 'In a call'],
  ['a refusal without a word', trackOf('silent'), 'Failed to load audio'],
  ['a failure', trackOf('broken'), 'Failed to load audio'],
  ['nothing for half a minute', trackOf('late'), 'Audio took too long to load'],
])('%s silences the button, and the next press tries anew', async (_, track, error) => {
  // Something is heard beforehand, so the check for silence below also covers the sound that was
  // replaced.
  await start(A)
  // An empty message is still a refusal, hence the comparison with undefined and not a plain truth
  // test. The player then falls back on its general words.
  const refusal = {refused: 'In a call', silent: ''}[track.id]
  if (refusal !== undefined) phone.takeAudio = () => Promise.reject(new Error(refusal))
  await now().play(track)
  if (track.id === 'broken') last().tell({hasFailed: true, isLoaded: false})
  if (track.id === 'late') {
    // 29.9 s is just within the limit of 30 s; the 200 ms after it lead to 30.1 s and the failure.
    await vi.advanceTimersByTimeAsync(29_900)
    expect(now().isLoading).toBe(true)
    await vi.advanceTimersByTimeAsync(200)
  }
  expect(now()).toMatchObject({track, error, isPlaying: false, isLoading: false})
  expect(sounds.some(({isHeard}) => isHeard)).toBe(false)

  phone.takeAudio = async () => {}
  const before = sounds.length
  // Same id, but a failure leaves no sound to resume, so it is opened anew, here with an address
  // that works.
  await start({...track, url: 'https://a.test/c.m4a'})
  expect(sounds).toHaveLength(before + 1)
  expect(now()).toMatchObject({error: null, isPlaying: true})
})

test('what breaks off goes on at the same second and speed, also at the second try', async () => {
  const sound = await start(A)
  now().setSpeed(1.25)
  sound.tell({position: 10})
  sound.tell({hasFailed: true, isLoaded: false})
  expect(now()).toMatchObject({isPlaying: false, error: 'Failed to load audio'})
  // Still in the tunnel.
  await now().play(A)
  // Fails before it has loaded. The time store still holds 10 s from the first break, and the next
  // try starts from that.
  last().tell({hasFailed: true, isLoaded: false})
  await now().play(A)
  expect(last().options).toMatchObject({startsAt: 10, speed: 1.25})
  last().tell({isPlaying: true, position: 10})
  expect(now()).toMatchObject({isPlaying: true, error: null, speed: 1.25})
  // Its limit ended with the load.
  await vi.advanceTimersByTimeAsync(31_000)
  expect(now().isPlaying).toBe(true)
})

test('never two sounds: whoever takes the sound silences the track, even one that still loads', async () => {
  await start(B)
  const loading = now().play(A)
  // Still true from B: `play` does not touch it, though B's sound has already ended.
  expect(now().isPlaying).toBe(true)
  requestAudioFocus('a film')
  expect(now().isPlaying).toBe(false)
  await loading
  // The pause during the load took the wish to play away, so the sound is opened but not started.
  expect(last().isHeard).toBe(false)

  // The lock screen starts it without the app.
  last().tell({isPlaying: false})
  const taken = phone.taken
  // Playing without having been asked for: the player then takes the focus and the phone's audio
  // itself, once.
  last().tell({isPlaying: true})
  expect(getAudioFocusOwner()).toBe(AUDIO_OWNER_LIBRARY)
  expect(phone.taken).toBe(taken + 1)

  // A headset that connects does so, too: not beside a live that somebody watches.
  requestAudioFocus(AUDIO_OWNER_LIVE)
  last().tell({isPlaying: false})
  for (const [seen, isHeard] of [
    ['active', false],
    ['background', true],
  ] as const) {
    preview.appState.set(seen)
    // Calls the sound directly, past the player, as a headset does.
    last().play()
    last().tell({isPlaying: true})
    // The state stands in both lists so that a failed comparison names it.
    expect([seen, last().isHeard]).toEqual([seen, isHeard])
    expect(getAudioFocusOwner() === AUDIO_OWNER_LIBRARY).toBe(isHeard)
  }
  // The app state is shared by the tests, so it is put back.
  preview.appState.set('active')

  // Also after a break, when the phone has nothing left to play.
  last().tell({position: 7})
  last().tell({hasFailed: true})
  // Comes from the sound that failed. The track has the same id but no sound, so it loads again
  // from 7 s.
  last().options.onPlayPressed()
  // Moves the clock by nothing; it only lets the pending promises finish, as the press returns
  // none to wait for.
  await vi.advanceTimersByTimeAsync(0)
  expect(last()).toMatchObject({isHeard: true, options: {startsAt: 7}})
})

test('the next track follows without a timer; after the last one play begins anew', async () => {
  follow.mockReturnValueOnce(B)
  const first = await start(A)
  first.tell({position: 60, isPlaying: true, hasFinished: true})
  expect(now()).toMatchObject({track: B, isLoading: true})
  // Zero milliseconds are enough, which shows that the next track waits for no timer.
  await vi.advanceTimersByTimeAsync(0)
  expect(last()).toMatchObject({uri: B.url, isHeard: true})

  const second = last()
  second.tell()
  second.tell({position: 60, hasFinished: true})
  expect(now()).toMatchObject({track: B, isPlaying: false, isLoading: false})
  expect(made.time.get().positionMs).toBe(60_000)
  await now().play(B)
  // An ended sound is kept. Playing it again rewinds it, and the count of sounds stays at 2.
  expect(second.seeks).toEqual([0])
  expect(made.time.get().positionMs).toBe(0)
  expect(sounds).toHaveLength(2)
})

test('the lock screen names the track, and loads only safe pictures', async () => {
  const pictured = trackOf('p', {artworkUrl: 'https://a.test/p.jpg'})
  await now().play(pictured)
  now().setArtwork('https://a.test/cover.jpg')
  // The new picture is remembered, but nothing goes to the lock screen before the track has
  // loaded.
  expect(last().words).toEqual([])
  last().tell()
  now().setArtwork('https://a.test/cover.jpg')
  now().setArtwork('file:///private.jpg')
  now().setArtwork(undefined)
  expect(last().words[0]).toEqual({
    title: 'p',
    artist: 'Ibn',
    albumTitle: 'Mirvak',
    artworkUrl: 'https://a.test/cover.jpg',
  })
  // The repeated cover sends nothing. The file address is shown as no picture, and undefined falls
  // back on the track's own.
  expect(
    last()
      .words.slice(1)
      .map(({artworkUrl}) => artworkUrl),
  ).toEqual([undefined, 'https://a.test/p.jpg'])
})

test('in a pocket the time goes on, and is shown once somebody looks again', async () => {
  const {time, shownTime} = made
  await start(A)
  const shown: number[] = []
  const forget = shownTime.subscribe(({positionMs}) => shown.push(positionMs))
  last().tell({position: 1})
  preview.appState.set('background')
  for (const position of [2, 3, 4]) last().tell({position})
  // `time` follows every status, while `shownTime` stands still in the background. On return it
  // passes on the latest value alone, so 2000 and 3000 are never shown.
  expect([time.get().positionMs, shown]).toEqual([4000, [1000]])
  preview.appState.set('active')
  expect(shown).toEqual([1000, 4000])
  forget()
})
