/*
 * Checks the tables that stand in a live: the messages between phones, the guest's one place and
 * when the host may deal. The messages are built with `withHead` and given to the readers, which
 * must turn down whatever doesn't fit. Times are plain numbers, so no test waits.
 */
import {expect, test} from 'vitest'
import {newMatch} from '@/lib/ronda/engine'
import {FREE, KNOCK_MS, lapseSeat, leaveSeat, offerSeat, takeSeat} from './guest-seat'
import {mayDeal} from './seats'
import {clockForRoom, readKnock, readPlay, readSit, readTable, roomView, withHead} from './wire'

/**
 * The valid play from which the cases below start; each bad one spoils a single field.
 */
const play = withHead({key: 'k', id: 'a', seq: 4, card: 'O7'})

test.each([
  ['a whole one', play, true],
  ['32 letters', {...play, id: 'x'.repeat(32)}, true],
  ['33 letters', {...play, id: 'x'.repeat(33)}, false],
  ['another game', {...play, key: 'old'}, false],
  ['another version', {...play, v: 2}, false],
  ['no such card', {...play, card: 'O8'}, false],
  ['no step', {...play, seq: '4'}, false],
  ['no message', null, false],
])('a play with %s', (_, message, isTaken) => {
  expect(!!readPlay(message, 'k')).toBe(isTaken)
})

test('a place waits for the one who was asked, for half a minute', () => {
  // The seat functions return a new seat and leave the old one as it was, so one offer serves all
  // the tries below.
  const asked = offerSeat(FREE, {did: 'did:b', id: '1', now: 0, canGive: true})
  const sits = (did: string, id: string, now: number) => takeSeat(asked, {did, id, now}).state
  expect(sits('did:b', '1', KNOCK_MS - 1)).toBe('held')
  expect(sits('did:b', '1', KNOCK_MS)).toBe('free')
  expect(sits('did:c', '1', 1)).toBe('knocking')
  // The right person with the id of another offer doesn't get the place, and the offer goes on
  // waiting.
  expect(sits('did:b', '0', 1)).toBe('knocking')
  expect(lapseSeat(asked, KNOCK_MS)).toBe(FREE)
  const held = takeSeat(asked, {did: 'did:b', id: '1', now: 1})
  expect(offerSeat(held, {did: 'did:c', id: '2', now: 2, canGive: true})).toBe(held)
  expect(leaveSeat(held, 'did:c')).toBe(held)
  expect(leaveSeat(held, 'did:b')).toBe(FREE)
})

test('only the one whom a knock names hears it', () => {
  const knock = withHead({knock: true, to: 'did:b', id: '1'})
  expect(readKnock(knock, 'did:b')?.id).toBe('1')
  expect(readKnock(knock, 'did:c')).toBeUndefined()
  expect(readSit(withHead({sit: '1'}))?.sit).toBe('1')
})

test('a table with more cards than there are is none: its phone would draw them for ever', () => {
  const {state, events} = newMatch()
  const {view} = roomView(state, events)
  const people = {names: ['a', 'b'], dids: ['did:a', null], avatars: [null, null]}
  const table = withHead({
    key: 'k',
    seq: 5000,
    clockMs: 20_000,
    ...people,
    ...roomView(state, events),
  })
  expect(readTable(table)?.view).toEqual(view)
  // Only the count is changed, so it alone must make the table unreadable.
  const hand = {...view.hand, counts: [3, 1e9]}
  expect(readTable({...table, view: {...view, hand}})).toBeUndefined()
})

test('dealing while a game is played is for tables that allow it', () => {
  // `as const` makes `places` read-only, which `LiveSeats` doesn't accept; that is why each call
  // passes a fresh list.
  const seats = {game: 'ronda', places: [], give() {}, deal() {}, phase: 'playing'} as const
  expect(mayDeal({...seats, places: []})).toBe(false)
  expect(mayDeal({...seats, places: [], nextGame: true})).toBe(true)
  // `anytime` decides wherever it is given, even against `nextGame: false`.
  expect(mayDeal({...seats, places: [], nextGame: false, anytime: true})).toBe(true)
  expect(mayDeal({...seats, places: [], phase: 'over'})).toBe(true)
  expect(clockForRoom(null, 5)).toBeNull()
  expect(clockForRoom(3, 5)).toBe(0)
})
