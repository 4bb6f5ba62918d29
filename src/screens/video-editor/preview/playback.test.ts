/*
 * Runs startPlayback against the real editor store, with a fake film player and fake sounds in
 * place of the platform's. A test fills the composition, calls start, changes the store as the
 * screen would and moves the fake clock; the playback loop and the fake film both tell time by
 * that clock. What counts is then read from the store, the film player and the map of open sounds.
 */
import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import type {Player} from '@/platform/audio-player'
import {createVideoEvents} from '@/platform/video-events'
import type {VideoPlayer} from '@/platform/video-player'
import * as editor from '@/state/video-editor/store'
import {startPlayback} from './playback'

/** A film that runs by the clock. */
class FakePlayer {
  /**
   * Nothing is sent through these events, so playToEnd never comes and clips end by the playhead
   * alone.
   */
  #events = createVideoEvents()
  addListener = this.#events.addListener
  uri: string | undefined
  status = 'idle'
  playing = false
  duration = 60
  volume = 1
  playbackRate = 1
  sources: string[] = []
  #time = 0
  #since = 0
  /**
   * In seconds, while the clock counts in milliseconds: after 1000 ms at rate 2, a film begun at 0
   * stands at 2.
   */
  get currentTime() {
    const passed = this.playing ? (performance.now() - this.#since) / 1000 : 0
    return this.#time + passed * this.playbackRate
  }
  set currentTime(seconds) {
    this.#time = seconds
    this.#since = performance.now()
  }
  replace(uri: string | undefined) {
    this.uri = uri
    this.playing = false
    this.status = uri ? 'readyToPlay' : 'idle'
    this.#time = 0
    // Letting go of a film passes undefined and is not noted, so the list holds real loads only.
    if (uri) this.sources.push(uri)
  }
  play() {
    // A second call must not reset the start, or the time already played would be lost.
    if (this.playing) return
    this.#since = performance.now()
    this.playing = true
  }
  pause() {
    // Must come before playing is turned off: the getter adds the time passed only while it is on.
    this.#time = this.currentTime
    this.playing = false
  }
}

interface Sound extends Player {
  isPlaying: boolean
  at: number
}
/**
 * Vitest moves vi.mock above the imports, so what its factory uses has to be hoisted too. Closing
 * a sound removes it, which lets a test see that it was closed.
 */
const sounds = vi.hoisted(() => new Map<string, Sound>())
vi.mock('@/platform/audio-player', () => ({
  openPlayer(uri: string) {
    const sound: Sound = {
      isPlaying: false,
      at: 0,
      play: () => void Object.assign(sound, {isPlaying: true}),
      pause: () => void Object.assign(sound, {isPlaying: false}),
      // This is the place last sought; it does not run on while the sound plays.
      seek: async seconds => void Object.assign(sound, {at: seconds}),
      setSpeed() {},
      setVolume() {},
      close: () => void sounds.delete(uri),
    }
    sounds.set(uri, sound)
    return sound
  },
}))

let player: FakePlayer
let stop: () => void
const state = editor.getEditorState
const selected = () => state().selectedClipId!
const addFilm = (uri: string, ms: number) => editor.addVideoClip(uri, ms, 1080, 1920)
const run = (ms: number) => vi.advanceTimersByTime(ms)
/**
 * The playhead is set first, because startPlayback looks at the store at once. Each test has to
 * call this, as the stop afterwards relies on it.
 */
function start(atMs = 0) {
  editor.setCurrentTime(atMs)
  stop = startPlayback(player as unknown as VideoPlayer)
}

beforeEach(() => {
  vi.useFakeTimers()
  editor.openEditor()
  player = new FakePlayer()
})
afterEach(() => {
  stop()
  vi.useRealTimers()
})

test('two clips of one film run on without loading it again', () => {
  addFilm('a', 4000)
  editor.splitClipAtPlayhead(selected(), 2000)
  start()
  editor.setPlaying(true)
  run(3000)
  expect(player.sources).toEqual(['a'])
  expect(player.currentTime).toBeCloseTo(3, 1)
  // Looser than the film's own time, because the playhead is written only every 125 ms.
  expect(state().currentTimeMs / 1000).toBeCloseTo(3, 0)
})

test('all clips play, those behind a gap too, and then it stands at the start', () => {
  addFilm('a', 1000)
  addFilm('b', 1000)
  editor.addImageClip('c', 100, 100)
  editor.moveClip(editor.getEditorState().composition.tracks[0]!.clips[1]!.id, 5000)
  editor.setCurrentTime(0)
  start()
  // The second film leaves a gap from 1000 to 2000, which is jumped, so second 1 is missing below;
  // second 0 is dropped by the filter.
  const seen = new Set<number>()
  editor.setPlaying(true)
  for (let step = 0; step < 60 && state().isPlaying; step++) {
    run(100)
    seen.add(Math.floor(state().currentTimeMs / 1000))
  }
  // The film, the picture in its old place, and the film that was moved behind it.
  expect([...seen].filter(Boolean)).toEqual([2, 3, 4, 5])
  // The last load is the first film again, shown when the playhead goes back to the start.
  expect(player.sources).toEqual(['a', 'b', 'a'])
  expect(state()).toMatchObject({isPlaying: false, currentTimeMs: 0})
})

test('at speed 2 a clip is over after half its time', () => {
  addFilm('a', 4000)
  editor.updateClip(selected(), {speed: 2})
  addFilm('b', 4000)
  start()
  editor.setPlaying(true)
  // The first clip takes 4000 / 2 = 2000 ms. After 1000 ms the film is at 2 s; after 2200 ms the
  // second clip is up, at its own speed.
  run(1000)
  expect([player.uri, player.playbackRate]).toEqual(['a', 2])
  expect(player.currentTime).toBeCloseTo(2, 1)
  run(1200)
  expect([player.uri, player.playbackRate]).toEqual(['b', 1])
})

test('a film that plays backwards shows the finished video’s picture wherever it stands still', () => {
  addFilm('a', 4000)
  start(1000)
  editor.updateClip(selected(), {isReversed: true})
  // Backwards, the playhead at 1 s shows the film at 4 - 1 = 3 s. Stopping at 3.5 s therefore
  // moves the film to 0.5 s.
  expect(player.currentTime).toBeCloseTo(3)
  editor.setCurrentTime(3000)
  expect(player.currentTime).toBeCloseTo(1)
  // Playing, it can only run forwards.
  editor.setPlaying(true)
  expect(player.currentTime).toBeCloseTo(3)
  run(500)
  editor.setPlaying(false)
  expect(state().currentTimeMs / 1000).toBeCloseTo(3.5, 1)
  expect(player.currentTime).toBeCloseTo(0.5, 1)
})

test('a start at the end begins anew', () => {
  addFilm('a', 1000)
  // The playhead stands at the end of the only clip, so playing sends it back to 0 first.
  start(1000)
  editor.setPlaying(true)
  run(500)
  expect(state().isPlaying).toBe(true)
  expect(player.currentTime).toBeCloseTo(0.5, 1)
})

test('a sound keeps in step over jumps and pauses, and is there again after the end', () => {
  addFilm('a', 4000)
  editor.addAudioClip('tune', 'Tune', 60_000)
  start(0)
  const tune = () => sounds.get('tune')
  editor.setCurrentTime(2000)
  expect(tune()).toMatchObject({isPlaying: false, at: 2})
  editor.setPlaying(true)
  expect(tune()).toMatchObject({isPlaying: true, at: 2})
  editor.setScrubbing(true)
  editor.setCurrentTime(1000)
  expect(tune()?.isPlaying).toBe(false)
  editor.setScrubbing(false)
  expect(tune()).toMatchObject({isPlaying: true, at: 1})
  // The longer sound doesn't keep it going.
  run(3200)
  // From 1000 the film has 3000 ms left, so 3200 ms go past its end although the sound lasts a
  // minute.
  expect(state().isPlaying).toBe(false)
  expect(tune()).toMatchObject({isPlaying: false, at: 0})
  editor.setPlaying(true)
  expect(tune()?.isPlaying).toBe(true)
  stop()
  expect(tune()).toBeUndefined()
})

test('while a film loads nothing sounds and the playhead stands', () => {
  addFilm('a', 4000)
  editor.addAudioClip('tune', 'Tune', 4000)
  start()
  // The fake never loads by itself, so the status is set by hand. No event tells of the change;
  // the loop notices it on a later frame.
  player.status = 'loading'
  editor.setPlaying(true)
  run(500)
  expect(state().currentTimeMs).toBe(0)
  expect(sounds.get('tune')?.isPlaying).toBe(false)
  player.status = 'readyToPlay'
  run(200)
  expect(sounds.get('tune')?.isPlaying).toBe(true)
})

test('a film that is stopped while it waits for its picture does not begin later', () => {
  addFilm('a', 4000)
  start()
  const orders: string[] = []
  player.play = () => void orders.push('play')
  player.pause = () => void orders.push('pause')
  editor.setPlaying(true)
  editor.setPlaying(false)
  expect(orders.at(-1)).toBe('pause')
})

test('a built-in effect plays no sound here', () => {
  addFilm('a', 4000)
  editor.addAudioClip('mirvak://effects/pop', 'Pop', 1000)
  start()
  editor.setPlaying(true)
  run(100)
  // The map is shared by all tests; it is empty here because each earlier one closed its sounds
  // when it stopped.
  expect(sounds.size).toBe(0)
})
