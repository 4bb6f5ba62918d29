/*
 * Drives a player pool over three fake players and checks which one plays, how often each is
 * loaded and where it stands. No real stream is involved: the tests send status and time events by
 * hand, and the pool answers them through its listeners. Every swipe is a call of `sync` with the
 * streams wanted by then, so the order of the calls is what is tested.
 */
import {expect, test} from 'vitest'
import {createVideoEvents} from '@/platform/video-events'
import type {VideoPlayer} from '@/platform/video-player'
import {createPlayerPool, type LeftOff} from './playback'

function fakePlayer() {
  const events = createVideoEvents()
  const player = {
    uri: undefined as string | undefined,
    playing: false,
    currentTime: 0,
    loop: false,
    loads: 0,
    replace(uri?: string) {
      Object.assign(player, {uri, playing: false, currentTime: 0, loads: player.loads + 1})
    },
    play() {
      player.playing = true
    },
    pause() {
      player.playing = false
    },
    addListener: events.addListener,
  }
  // The pool writes down a time only for the active player, and only while that has a uri, so a
  // test has to sync before it passes time.
  const passTo = (currentTime: number) => {
    player.currentTime = currentTime
    events.tell('timeUpdate', {currentTime})
  }
  return Object.assign(player, {passTo, tell: events.tell})
}

/**
 * Two pools given the same `leftOff` object act as one feed that went away and came back.
 */
const make = (leftOff: LeftOff = {}) => {
  const players = [fakePlayer(), fakePlayer(), fakePlayer()]
  return {players, pool: createPlayerPool(players as unknown as VideoPlayer[], leftOff)}
}
/**
 * The place in the list is the slot: `on('a', 'b')` fills slots 0 and 1 and leaves slot 2 without
 * a stream.
 */
const on = (...urls: string[]) => urls.map((url, slot) => ({slot, url}))

test('a swipe starts the next video, and the last one begins anew when one comes back', () => {
  const {players, pool} = make()
  const playing = () => players.map(({playing}) => Number(playing)).join('')
  pool.sync({assignments: on('a', 'b'), activeSlot: 0, suppressPlayback: false})
  players[0].passTo(4)
  pool.sync({assignments: on('a', 'b', 'c'), activeSlot: 1, suppressPlayback: false})
  expect([playing(), players[0].currentTime]).toEqual(['010', 0])
  // The slots that keep their stream are not loaded again.
  expect(players.map(({loads}) => loads)).toEqual([1, 1, 1])

  pool.sync({assignments: on('a', 'b', 'c'), activeSlot: 1, suppressPlayback: true})
  expect(playing()).toBe('000')
  players[1].passTo(2)
  // With no active slot all are paused but none is rewound, so the 2 seconds stay.
  pool.sync({assignments: on('a', 'b', 'c'), activeSlot: null, suppressPlayback: false})
  expect([playing(), players[1].currentTime]).toEqual(['000', 2])
})

test('a feed that comes back goes on where its players were taken', () => {
  const leftOff = {}
  const first = make(leftOff)
  first.pool.sync({assignments: on('a', 'b'), activeSlot: 1, suppressPlayback: false})
  first.players[1].passTo(7)
  first.pool.release()
  // Reports that come after the release must not replace the 7 seconds kept for 'b'.
  first.players[1].replace(undefined)
  first.players[1].passTo(0)

  const {players, pool} = make(leftOff)
  pool.sync({assignments: on('a', 'b'), activeSlot: 1, suppressPlayback: false})
  expect(players.map(({currentTime}) => currentTime)).toEqual([0, 7, 0])
})

test('a video that waits for more of itself is still there; one that fails can be asked for again', () => {
  const {players, pool} = make()
  pool.sync({assignments: on('a'), activeSlot: 0, suppressPlayback: false})
  const state = () => pool.slots[0].get()
  players[0].tell('statusChange', {status: 'readyToPlay'})
  // Only 'readyToPlay' and 'error' change a slot, so `ready` outlives this.
  players[0].tell('statusChange', {status: 'loading'})
  expect(state()).toEqual({url: 'a', ready: true, failed: false})
  players[0].tell('statusChange', {status: 'error'})
  expect(state()).toMatchObject({ready: false, failed: true})
  pool.reload(0)
  expect([state(), players[0].playing]).toEqual([{url: 'a', ready: false, failed: false}, true])
})

test('a video that failed before anybody came to it is asked for anew, once', () => {
  const {players, pool} = make()
  const goTo = (activeSlot: number) =>
    pool.sync({assignments: on('a', 'b'), activeSlot, suppressPlayback: false})
  goTo(0)
  players[1].tell('statusChange', {status: 'error'})
  // Slot 1 has failed but isn't the one in front, so it is left alone.
  goTo(0)
  expect(players[1].loads).toBe(1)
  goTo(1)
  expect([players[1].loads, players[1].playing, pool.slots[1].get().failed]).toEqual([
    2,
    true,
    false,
  ])
  players[1].tell('statusChange', {status: 'error'})
  // It is active already, so a second failure doesn't set off load after load.
  goTo(1)
  expect(players[1].loads).toBe(2)
})
