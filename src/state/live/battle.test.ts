/*
 * Feeds frames one by one to battleAfter, beginning with NO_BATTLE, and checks the state that
 * comes out. No connection and no mounted hook are needed for that.
 */
import {expect, test} from 'vitest'
import type {Frame} from '@/lib/live/streaming/SignalingClient'
import {battleAfter, NO_BATTLE} from './battle'

const room = {streamId: '7', isHost: true}
const after = (frames: Frame[], where = room) =>
  frames.reduce((state, frame) => battleAfter(state, frame, where), NO_BATTLE)

const began = Date.now() - 5000
/**
 * The challenger's id is a number on purpose: it has to match the room's '7', which is a string.
 */
const start: Frame = {
  type: 'battle-started',
  battleId: 3,
  challengerStreamId: 7,
  opponentStreamId: 'b',
  startedAt: new Date(began).toISOString(),
  roundDuration: 60,
}

test('a room knows its own side, also where ids come as numbers', () => {
  const score = {type: 'battle-score-update', challengerScore: 10, opponentScore: 4}
  expect(after([start, score])).toMatchObject({
    phase: 'on',
    battleId: '3',
    theirStreamId: 'b',
    mine: 10,
    theirs: 4,
    until: began + 60_000,
  })
  // The same frames seen from the opponent's room, so the scores change places.
  expect(after([start, score], {streamId: 'b', isHost: false})).toMatchObject({
    theirStreamId: '7',
    mine: 4,
    theirs: 10,
  })
})

test('time that is added counts from the end, and without a round there is none', () => {
  const added = {type: 'battle-time-extended', addedSeconds: 10}
  expect(after([start, added]).until).toBe(began + 70_000)
  expect(after([added]).until).toBeNull()
  // 1e300 is a finite number and gets past the type check, but is capped at 86,400 seconds. The 10
  // added seconds come on top: 86,410,000 ms.
  const endless = {...start, roundDuration: 1e300}
  expect(after([endless, added]).until).toBe(began + 86_410_000)
})

// The first is the last moment a Date can hold and the second the epoch: both parse, but lie more
// than a day away. The third gives NaN.
test.each(['+275760-09-13T00:00:00.000Z', '1970-01-01T00:00:00.000Z', 'soon'])(
  'a battle that began at %s begins now',
  startedAt => {
    const {until} = after([{...start, startedAt}])
    expect(Math.abs(until! - Date.now() - 60_000)).toBeLessThan(5000)
  },
)

test('a draw is a draw, whoever is named', () => {
  const end = {type: 'battle-ended', winnerStreamId: 7, challengerScore: 5, opponentScore: 5}
  expect(after([start, {...end, isDraw: true}])).toMatchObject({phase: 'over', won: null})
  // Without isDraw the named winner counts, even at 5 to 5.
  expect(after([start, end]).won).toBe(true)
  expect(after([start, {...end, winnerStreamId: null}]).won).toBeNull()
})

test('only another host’s challenge waits for an answer, until it is declined or a battle begins', () => {
  const ask = {
    type: 'battle-challenge',
    battleId: 9,
    challengerStreamId: 'b',
    challengerDid: 'did:b',
  }
  const waiting = {battleId: '9', fromStreamId: 'b', fromDid: 'did:b', seconds: 60}
  expect(after([ask]).ask).toEqual(waiting)
  expect(after([{...ask, challengerStreamId: 7}]).ask).toBeNull()
  expect(after([ask], {...room, isHost: false}).ask).toBeNull()
  // An id that fits neither the challenge nor a battle changes nothing.
  expect(after([ask, {type: 'battle-declined', battleId: 'x'}]).ask).toEqual(waiting)
  expect(after([ask, {type: 'battle-declined', battleId: 9}]).ask).toBeNull()
  expect(after([ask, start]).ask).toBeNull()
  expect(after([start, {type: 'battle-declined', battleId: 3}])).toEqual(NO_BATTLE)
})
