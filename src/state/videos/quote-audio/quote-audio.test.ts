/*
 * Plays quotes through a mocked audio player and checks what it is told to do: where it seeks,
 * which player sounds and which ones are closed. The tests send the player's reports themselves,
 * so looping, failing and pausing can be followed step by step. All state of the module lives
 * outside the tests, so it is reset after each one.
 */
import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import {resetAccountData} from '@/base/account-scope'
import {MIRVAK_API_URL} from '@/env'
import type {PlayerStatus} from '@/platform/audio-player'
import {preview} from '@/platform/preview'
import {requestAudioFocus} from '@/state/audio-focus'

const STATUS: PlayerStatus = {
  isLoaded: true,
  isPlaying: false,
  isBuffering: false,
  hasFinished: false,
  hasFailed: false,
  position: 0,
  duration: 60,
}

/** What the phone plays, the oldest first. */
const players: {
  uri: string
  isPlaying: boolean
  isOpen: boolean
  seeks: number[]
  tell(status: Partial<PlayerStatus>): void
}[] = []

// Vitest hoists this call, which works because `players` is touched only when a player is opened,
// long after it was declared.
vi.mock('@/platform/audio-player', () => ({
  openPlayer(uri: string, onStatus: (status: PlayerStatus) => void) {
    const player = {
      uri,
      isPlaying: false,
      isOpen: true,
      seeks: [] as number[],
      // Reports what the fake is doing unless the test says otherwise.
      tell: (part: Partial<PlayerStatus>) =>
        onStatus({...STATUS, isPlaying: player.isPlaying, ...part}),
    }
    players.push(player)
    return {
      play: () => {
        player.isPlaying = true
      },
      pause: () => {
        player.isPlaying = false
      },
      seek: async (seconds: number) => void player.seeks.push(seconds),
      // A closed player stays in the list, so the tests can tell closed from never opened.
      close: () => Object.assign(player, {isPlaying: false, isOpen: false}),
    }
  },
}))

const {pauseQuoteAudio, playQuoteAudio, subscribeQuoteAudio} = await import('./quote-audio')

// Emptied in place, since the mock pushes into this same array.
beforeEach(() => void players.splice(0))
afterEach(() => void resetAccountData())

const file = (id: string, more = {}) => ({
  id,
  documentSlug: 'kiln',
  url: 'https://a.test/kiln.mp3',
  ...more,
})
const playing = () => players.map(({isPlaying}) => isPlaying)

test('a stream of the library begins at the quote, and tells its place in the document', async () => {
  const url = `${MIRVAK_API_URL}/api/v1/library/audio/kiln`
  const source = file('a', {url, startMs: 1500, stopMs: 4000})
  const told = vi.fn()
  subscribeQuoteAudio(source, told)
  await playQuoteAudio(source)
  const [player] = players
  // The stream itself begins at 1500 ms, so position 1 means 2.5 seconds in the document, and the
  // quote's start is 0 in the player.
  expect(player.uri).toBe(`${url}?start=1.5`)
  player.tell({position: 1})
  expect(told).toHaveBeenLastCalledWith(
    expect.objectContaining({positionSec: 2.5, isPlaying: true}),
  )
  expect(player.seeks).toEqual([])
  // At its end it begins again; later reports don't ask once more meanwhile.
  player.tell({position: 2.5})
  // Position 2.5 was 4000 ms, the end, and the seek it caused is still pending here.
  player.tell({position: 2.6})
  expect(player.seeks).toEqual([0])
})

test('another file is moved to the quote, once more if it did not follow', async () => {
  await playQuoteAudio(file('a', {startMs: 5000}))
  const [player] = players
  expect(player.seeks).toEqual([5])
  // The first report is 5000 ms away from the start, more than the 2000 allowed, so it seeks
  // again.
  player.tell({position: 0})
  expect(player.seeks).toEqual([5, 5])
  // Lets that seek settle; while it is pending the next one would be skipped.
  await Promise.resolve()
  // Without an end it plays once, and waits at its start.
  player.tell({position: 60, hasFinished: true})
  expect(player.seeks).toEqual([5, 5, 5])
  expect(playing()).toEqual([false])
  preview.appState.set('background')
  preview.appState.set('active')
  expect(playing()).toEqual([false])
})

test('one quote is heard at a time, and none while the app is away or something else plays', async () => {
  await playQuoteAudio(file('a'))
  await playQuoteAudio(file('b'))
  expect(playing()).toEqual([false, true])
  preview.appState.set('background')
  expect(playing()).toEqual([false, false])
  // Going away pauses the player but not the wish to hear it, so only 'b' goes on.
  preview.appState.set('active')
  expect(playing()).toEqual([false, true])
  requestAudioFocus('music')
  expect(playing()).toEqual([false, false])
  await playQuoteAudio(file('a'))
  expect(playing()).toEqual([true, false])
  pauseQuoteAudio()
  expect(playing()).toEqual([false, false])
  expect(players).toHaveLength(2)
})

test('a few players are kept; the one that plays is always among them', async () => {
  for (const id of ['a', 'b', 'c', 'd', 'e', 'f']) await playQuoteAudio(file(id))
  // Four are kept: 'e' pushes out 'a', and 'f' pushes out 'b'.
  expect(players.map(({isOpen}) => isOpen)).toEqual([false, false, true, true, true, true])
  expect(playing().at(-1)).toBe(true)
  resetAccountData()
  expect(players.some(({isOpen}) => isOpen)).toBe(false)
})

test('what failed is loaded anew by the next press; what is paused while it loads stays so', async () => {
  const told = vi.fn()
  subscribeQuoteAudio(file('a'), told)
  await playQuoteAudio(file('a', {url: 'file:///secret.mp3'}))
  // An address that isn't http fails before any player is opened.
  expect(players).toEqual([])
  expect(told).toHaveBeenLastCalledWith(expect.objectContaining({hasError: true}))

  // Without this the entry for 'a' would keep its first source, and with it the address that can't
  // be played. Subscriptions outlast the reset.
  resetAccountData()
  await playQuoteAudio(file('a'))
  players[0].tell({isLoaded: false, hasFailed: true})
  expect(told).toHaveBeenLastCalledWith(expect.objectContaining({hasError: true, isPlaying: false}))
  const again = playQuoteAudio(file('a'))
  // The pause falls into the wait for the audio session, so the second player is opened but never
  // started.
  pauseQuoteAudio()
  await again
  expect(playing()).toEqual([false, false])
})
