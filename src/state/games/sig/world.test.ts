/*
 * Checks which world a launch opens in, and what becomes of a kept choice that is no longer known.
 * With true the world moves on from the kept one, with false it stays.
 */
import {expect, test} from 'vitest'
import {DEFAULT_SIG_WORLD, launchWorld} from './world'

test.each([
  ['nothing is kept', undefined, 'khaima'],
  ['the last one was used before', {world: 'ksar'}, 'khaima'],
  ['one is not known', {world: 'moon'}, 'khaima'],
  ['another comes next', {world: 'khaima', room: {rug: 'gone', tea: 'silver'}}, 'atay'],
])('each launch of the games edition opens in the next world: %s', (_, raw, world) => {
  expect(launchWorld(raw, true).world).toBe(world)
})

test('what is not known any more falls back by itself', () => {
  const {room} = DEFAULT_SIG_WORLD
  const kept = {world: 'night', room: {rug: 'gone', tea: 'silver'}}
  // Only the unknown rug takes its default; the tea is kept.
  expect(launchWorld(kept, false)).toEqual({world: 'night', room: {...room, tea: 'silver'}})
})
