/*
 * Runs loadSound against a fake player that stands in for the platform's. Every player that is
 * opened lands in one shared list, and a test drives it by telling statuses as a real player
 * would. After each step a timer of no length lets the pending promises run out, so that the
 * expectations read the position and the play state as they are then.
 */
import {expect, test, vi} from 'vitest'
import type {PlayerStatus} from '@/platform/audio-player'
import {loadSound} from './useStorySound'

interface Fake {
  isPlaying: boolean
  isClosed: boolean
  /**
   * In seconds, since loadSound seeks to startMs / 1000.
   */
  at: number
  tell: (status: Partial<PlayerStatus>) => Promise<void>
}
const players: Fake[] = []

vi.mock('@/platform/audio-player', () => ({
  openPlayer(_: string, onStatus: (status: object) => void) {
    const fake: Fake = {
      isPlaying: false,
      isClosed: false,
      at: 0,
      async tell(status) {
        // What a test passes wins over the defaults: a position of 12 can be told while `at` stays
        // where it was.
        onStatus({isLoaded: true, position: fake.at, ...status})
        await settled()
      },
    }
    players.push(fake)
    return {
      play: () => Object.assign(fake, {isPlaying: true}),
      pause: () => Object.assign(fake, {isPlaying: false}),
      seek: async (at: number) => void Object.assign(fake, {at}),
      close: () => Object.assign(fake, {isPlaying: false, isClosed: true}),
    }
  },
}))

const settled = () => new Promise(resolve => setTimeout(resolve))

async function open(part: {startMs: number; endMs: number}) {
  const sound = loadSound('https://sounds.test/lamp.m4a', part)
  // Turned on before there is a player, so the wish has to be remembered until the first seek is
  // done.
  sound.turn(true)
  await settled()
  return {sound, player: players.at(-1)!}
}

test('a sound loops in its part; without an end it plays to its own', async () => {
  const {sound, player} = await open({startMs: 5000, endMs: 12_000})
  expect(player.isPlaying).toBe(false)
  await player.tell({position: 0})
  expect([player.at, player.isPlaying]).toEqual([5, true])
  // 11.9 s are 11 900 ms, short of the end at 12 000, so nothing seeks. At 12 s the end is reached
  // and it goes back to 5.
  player.at = 11.9
  await player.tell({})
  expect(player.at).toBe(11.9)
  await player.tell({position: 12})
  expect([player.at, player.isPlaying]).toEqual([5, true])
  // A sound that is off still goes back to its start when it ends, but stays paused there.
  sound.turn(false)
  await player.tell({hasFinished: true})
  expect([player.at, player.isPlaying]).toEqual([5, false])
  sound.close()

  const whole = await open({startMs: 3000, endMs: 0})
  await whole.player.tell({})
  // With an end of 0 no position counts as the end, not even 500 s; only hasFinished does.
  await whole.player.tell({position: 500})
  whole.player.at = 500
  await whole.player.tell({hasFinished: true})
  expect([whole.player.at, whole.player.isPlaying]).toEqual([3, true])
  whole.sound.close()
})

test('a sound that is left before it is there never plays', async () => {
  const before = players.length
  const early = loadSound('https://sounds.test/early.m4a', {startMs: 0, endMs: 0})
  early.turn(true)
  early.close()
  await settled()
  // It was closed before the audio session was ready, so no player was opened at all.
  expect(players).toHaveLength(before)

  const {sound, player} = await open({startMs: 0, endMs: 0})
  sound.close()
  await player.tell({})
  expect([player.isClosed, player.isPlaying]).toEqual([true, false])
})
