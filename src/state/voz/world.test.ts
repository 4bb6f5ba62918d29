/*
 * Checks which world a launch opens in, how unknown things fall back, and that a change reaches
 * both the running choice and the storage.
 */
import {expect, test} from 'vitest'
import {Storage} from '@/storage'
import {DEFAULT_SIG_WORLD, getSigWorld, launchWorld, setSigRoom, setSigWorld} from './world'

// 'ksar' shows the way round from the end of the list to its start. Nothing kept and an unknown
// 'moon' both give the default itself, not the world after it.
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
  expect(launchWorld(kept, false)).toEqual({world: 'night', room: {...room, tea: 'silver'}})
})

test('another thing changes neither the others nor the world, and what is chosen is kept', () => {
  setSigWorld('night')
  setSigRoom({tea: 'blue'})
  const {room} = DEFAULT_SIG_WORLD
  const chosen = {world: 'night', room: {...room, tea: 'blue'}}
  expect(getSigWorld()).toEqual(chosen)
  // A second Storage with the same id reads what was written, past the choice held in memory.
  expect(new Storage({id: 'mirvak_sig_world'}).get(['choice'])).toEqual(chosen)
})
