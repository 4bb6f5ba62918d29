/*
 * Runs useSoundOverlay with a false video, audio player and sound query, and checks which of the
 * two is heard. `film` makes the video, `watch` renders the hook around it, and `phone` holds the
 * query's answer and the sounds that were opened. The mute state is the strip's real one, so each
 * test must leave it as it was.
 */
import {act, cleanup, renderHook} from '@testing-library/react'
import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import type {SoundRecord} from '@/lib/sounds/api/sounds'
import type {PlayerStatus} from '@/platform/audio-player'
import type {VideoPlayer} from '@/platform/video-player'
import {
  clearVideoStrip,
  getVideoStrip,
  setVideoStripClip,
  toggleVideoStripMute,
} from '@/state/videos/video-strip/strip'

const LUTE: SoundRecord = {
  id: 'lute',
  title: 'Lute',
  status: 'ready',
  audioKey: 'lute.m4a',
  audioUrl: 'https://a.test/lute.m4a',
  thumbnailUrl: 'https://a.test/video/lute/thumbnail.jpg',
}
/**
 * `record` is what the query answers. Each opened player adds one entry to `sounds`, in order,
 * whose `load` and `fail` let a test send the status that a real player would.
 */
const phone = {
  record: LUTE as SoundRecord | null,
  sounds: [] as {uri: string; isPlaying: boolean; isOpen: boolean; load(): void; fail(): void}[],
}

// `vi.mock` is lifted to the top of the module, above `phone`. That works because `phone` is read
// only when the hook calls this, not when the mock is made.
vi.mock('@/state/sounds/queries/sounds', () => ({
  useSoundByPostQuery: () => ({data: phone.record}),
}))
vi.mock('@/platform/audio-player', () => ({
  openPlayer(uri: string, onStatus: (status: Partial<PlayerStatus>) => void) {
    const sound = {
      uri,
      isPlaying: false,
      isOpen: true,
      load: () => onStatus({isLoaded: true, duration: 10}),
      fail: () => onStatus({hasFailed: true}),
    }
    phone.sounds.push(sound)
    return {
      play: () => Object.assign(sound, {isPlaying: true}),
      pause: () => Object.assign(sound, {isPlaying: false}),
      // Moves nothing: these tests look at who plays, not at which second.
      seek: async () => {},
      setSpeed() {},
      close: () => Object.assign(sound, {isPlaying: false, isOpen: false}),
    }
  },
}))

const {useSoundOverlay} = await import('./useSoundOverlay')

/** A clip that plays. */
function film() {
  const listeners = new Set<(change: {isPlaying: boolean}) => void>()
  const player = {
    volume: 0.8,
    playing: true,
    currentTime: 3,
    duration: 12,
    // Only listeners for `playingChange` are kept. Others can be added and removed, but are not
    // called.
    addListener(name: string, listener: (change: {isPlaying: boolean}) => void) {
      if (name === 'playingChange') listeners.add(listener)
      return {remove: () => void listeners.delete(listener)}
    },
    // `playing` changes before the listeners hear of it, so one that reads the player finds the
    // same answer. The loop runs over a copy, as a listener may remove itself.
    turn(playing: boolean) {
      player.playing = playing
      for (const listener of [...listeners]) listener({isPlaying: playing})
    },
  }
  return player
}

/**
 * The clip's address names "lamp" while LUTE's thumbnail names "lute", so by default the sound is
 * a borrowed one.
 */
async function watch(videoUrl = 'https://a.test/video/lamp/playlist.m3u8') {
  const player = film()
  const hook = renderHook(
    ({active}) =>
      useSoundOverlay({
        postUri: 'at://lamp',
        videoUrl,
        active,
        player: player as unknown as VideoPlayer,
      }),
    {initialProps: {active: true}},
  )
  // Lets waiting promises and the updates they cause settle before a test looks.
  await act(async () => {})
  const leave = () => hook.rerender({active: false})
  return {player, leave, answer: hook.result}
}

// The object is changed in place, since the mocks hold on to it. The strip's owner is the same uri
// that `watch` passes as the post.
beforeEach(() => {
  Object.assign(phone, {record: LUTE, sounds: []})
  setVideoStripClip({owner: 'at://lamp', hasProgress: true})
})
// The hook is unmounted first, while its strip still stands. The mute is a toggle, so it is turned
// only when it is on.
afterEach(() => {
  cleanup()
  if (getVideoStrip()?.muted) toggleVideoStripMute()
  clearVideoStrip('at://lamp')
})

test('the sound takes the place of the video’s own, and follows it', async () => {
  const {player, leave, answer} = await watch()
  expect(answer.current).toEqual({hasSound: true, soundTitle: 'Lute', soundId: 'lute'})
  const [sound] = phone.sounds
  // Until the sound has loaded the video keeps its own volume of 0.8, so there is no silent gap.
  expect([player.volume, sound.isPlaying]).toEqual([0.8, false])
  act(sound.load)
  expect([player.volume, sound.isPlaying]).toEqual([0, true])
  player.turn(false)
  expect(sound.isPlaying).toBe(false)
  player.turn(true)
  expect(sound.isPlaying).toBe(true)
  // Muting pauses the sound, and the video's volume stays at 0 instead of coming back in its
  // place.
  act(toggleVideoStripMute)
  expect([player.volume, sound.isPlaying]).toEqual([0, false])
  act(toggleVideoStripMute)
  expect(sound.isPlaying).toBe(true)
  // Only `active` changes here, without an unmount, and that alone must restore the volume and
  // close the player.
  leave()
  expect([player.volume, sound.isPlaying, sound.isOpen]).toEqual([0.8, false, false])
})

test('a video that stands, or is muted, stays silent when its sound has loaded', async () => {
  const {player} = await watch()
  player.turn(false)
  act(phone.sounds[0].load)
  expect(phone.sounds[0].isPlaying).toBe(false)
  // Ends the first hook, so that the second `watch` opens a sound of its own at index 1.
  cleanup()
  act(toggleVideoStripMute)
  await watch()
  act(phone.sounds[1].load)
  expect(phone.sounds[1].isPlaying).toBe(false)
})

test('a clip that is left while its sound is made, or whose sound fails, keeps its own', async () => {
  const early = film()
  const {unmount} = renderHook(() =>
    useSoundOverlay({
      postUri: 'at://lamp',
      videoUrl: '',
      active: true,
      player: early as unknown as VideoPlayer,
    }),
  )
  // Nothing is awaited before this, so the hook goes while its sound is still being made. A sound
  // that was opened and closed again would pass, too.
  unmount()
  await act(async () => {})
  expect([early.volume, phone.sounds.filter(({isOpen}) => isOpen)]).toEqual([0.8, []])

  const {player} = await watch()
  const sound = phone.sounds.at(-1)!
  act(sound.load)
  // The failure comes after loading, when the video is already at 0, so its 0.8 must be given
  // back.
  act(sound.fail)
  expect([player.volume, sound.isOpen]).toEqual([0.8, false])
})

test.each([
  ['in the making', {status: 'processing'}, false, 0],
  ['without a file', {audioKey: undefined}, false, 0],
  ['with a file of this phone', {audioUrl: 'file:///a.m4a'}, false, 0],
  ['that has only its stream', {audioUrl: undefined}, true, 1],
  ['that is the video’s own', {thumbnailUrl: 'https://a.test/video/lamp/thumbnail.jpg'}, true, 0],
])('a sound %s', async (_, change, hasSound, opened) => {
  phone.record = {...LUTE, ...change} as SoundRecord
  const {answer} = await watch()
  // The two can differ: the video's own sound counts as a sound, yet opens no player, since the
  // video plays it already.
  expect([answer.current.hasSound, phone.sounds.length]).toEqual([hasSound, opened])
  // With no file address given, the one opened is built from the sound's id.
  if (opened) expect(phone.sounds[0].uri).toMatch(/\/api\/v1\/sounds\/lute\/stream$/)
})
