/*
 * Checks the rules around the games: levels, chip amounts, invites, lives, rooms, tables and
 * links. The cases are plain objects and strings, and no backend is called. Where the date matters
 * it is fixed and passed in, so the results don't hang on the day of the run.
 */
import {expect, test} from 'vitest'
import {localDateKey} from '@/lib/days'
import type {GameRoom} from '@/lib/games/api/rooms'
import {presenceOf, readRoom, roomCanKick, roomProtocol, socketUrl} from '@/lib/games/api/rooms'
import type {LiveStreamRecord} from '@/lib/live/api/streaming/streams'
import {isOpenTable, readTable, takenSeats} from '@/lib/mariass/api/tables'
import {inviteFromText, readInvite} from '@/lib/messages/invites'
import {gamesLinkRoutes} from '@/lib/voz/screen/links'
import {invitesIn} from './invites'
import {type GamerStats, levelOf, streak, withPlay} from './levels'
import {chipsShort} from './look/hub'
import {isOpenRoom, livesWith} from './open-rooms'

const NOON = new Date(2026, 11, 24, 12)
const daysAgo = (count: number) => localDateKey(new Date(2026, 11, 24 - count, 12))
/**
 * All plays go to one game, since only their sum matters for the level. The days are named newest
 * first and sorted, because the stats keep them oldest first.
 */
const stats = (plays: number, ...ago: number[]): GamerStats => ({
  plays: {sig: plays},
  last: {},
  days: ago.map(daysAgo).sort(),
})

// A play gives 100 points and a day of the streak 50. Four plays and one day make 450: level 1
// takes 200 of them, and 250 of the 300 for level 2 remain.
test.each([
  [stats(0), {level: 1, xp: 0, need: 200}],
  [stats(4, 0), {level: 2, xp: 250, need: 300}],
  [stats(4, 0, 1), {level: 3, xp: 0, need: 400}],
  // The streak counts until the next day is over, and then the level falls.
  [stats(4, 1, 2, 3, 4), {level: 3, xp: 100, need: 400}],
  [stats(4, 2, 3, 4, 5), {level: 2, xp: 200, need: 300}],
])('the level %#', (played, level) => {
  expect(levelOf(played, NOON)).toEqual(level)
})

test('a streak crosses a change of the clocks and the end of a month, and ends at a gap', () => {
  const days = ['2026-03-26', '2026-03-28', '2026-03-29', '2026-03-30', '2026-03-31', '2026-04-01']
  // Counting back from 1 April finds 31, 30, 29 and 28 March too, which makes 5. The 27th is
  // missing, so the 26th no longer counts.
  expect(streak({...stats(1), days}, new Date(2026, 3, 1, 0, 30))).toBe(5)
})

test('sixty days are kept, and a day counts once', () => {
  let played = stats(0)
  // Day 61 pushes out 1 January, while the counts by game are not cut. The second play of each day
  // must add no second entry to `days`.
  for (let day = 0; day < 61; day++) {
    const date = new Date(2026, 0, 1 + day, 23)
    played = withPlay(withPlay(played, 'sig', date), 'ronda', date)
  }
  expect(played.days).toHaveLength(60)
  expect(played.days[0]).toBe('2026-01-02')
  expect(played.plays).toEqual({sig: 61, ronda: 61})
})

// 9,999 is the last amount written in full. 999,990 is rounded within the thousands and doesn't
// turn into 1M, and an amount below zero isn't shortened.
test.each([
  [9999, '9,999'],
  [10_000, '10K'],
  [12_345, '12.3K'],
  [999_990, '1,000K'],
  [2_500_000, '2.5M'],
  [-12_345, '-12,345'],
])('%i chips are %s', (chips, text) => {
  expect(chipsShort(chips, 'en')).toBe(text)
})

test('an invite in words is read as it was written, and no stranger names a page', () => {
  const text = 'Une partie ?\nhttps://mirvak.test/games/room/DUNE55'
  expect(inviteFromText(text)).toEqual({
    invite: {to: 'room', code: 'DUNE55'},
    words: 'Une partie ?',
  })
  expect(inviteFromText('https://mirvak.test/live/stream-1')?.invite).toMatchObject({
    to: 'live',
    streamId: 'stream-1',
  })
  // In turn: an escaped slash that would lead to another page, a host that merely begins like the
  // right one, another host, and a code without an address.
  for (const bad of [
    'https://mirvak.test/games/room/..%2Fprofile',
    'https://mirvak.test.evil.example/games/room/DUNE55',
    'https://evil.example/games/room/DUNE55',
    'DUNE55',
  ]) {
    expect(inviteFromText(bad)).toBeNull()
  }
  // `hostDid` may be left out, as the lives of the next test do, but one that is no DID voids the
  // whole invite.
  const data = {to: 'live', streamId: 's', hostDid: 'javascript:1'}
  expect(readInvite({type: 'invite', data})).toBeNull()
  expect(readInvite({type: 'invite', data: {to: 'table', code: 'a/../b'}})).toBeNull()
})

const HOUR = 3_600_000

test('only fresh invites of others in the last message wait, the newest first', () => {
  const now = NOON.getTime()
  // `more` is spread last, so a case can replace the sender or mark the message as deleted. The
  // member has no display name, so the name shown is the first label of the handle, "other".
  const chat = (id: string, hours: number, embed: unknown, more: object = {}) =>
    ({
      id: `chat-${id}`,
      name: 'A group',
      members: [{did: 'did:plc:other', handle: 'other.mirvak.test'}],
      lastMessage: {
        id,
        conversationId: `chat-${id}`,
        sender: {did: 'did:plc:other'},
        text: 'Come',
        embed: {type: 'invite', data: embed},
        createdAt: new Date(now - hours * HOUR).toISOString(),
        ...more,
      },
    }) as never
  const table = {to: 'table', code: 'KILN44'}
  const live = {to: 'live', streamId: 's'}
  // Nearly each chat fails for one reason of its own. A live waits 3 hours and other invites 6, so
  // 2.9 and 5 pass while 3.1 and 6.1 are too old.
  const chats = [
    chat('old table', 6.1, table),
    chat('table', 5, table),
    chat('live', 2.9, live),
    chat('old live', 3.1, live),
    chat('own', 1, table, {sender: {did: 'did:plc:me'}}),
    chat('deleted', 1, table, {deletedAt: new Date(now).toISOString()}),
    chat('dismissed', 1, table),
    chat('no invite', 1, {to: 'somewhere'}),
    Object.assign(chat('a stranger', 1, table), {status: 'request'}),
  ]
  // What is dismissed is the id of the message, not that of the chat, so a later invite in the
  // same chat would still show.
  const waiting = invitesIn(chats, 'did:plc:me', ['dismissed'], now)
  expect(waiting.map(({id, from}) => [id, from.name])).toEqual([
    ['live', 'other'],
    ['table', 'other'],
  ])
  expect(invitesIn(chats, undefined, [], now)).toEqual([])
})

test('a live is listed once, under one game, and first where its host is followed', () => {
  const live = (id: string, kind?: string) => ({id, battle: kind && {kind}}) as LiveStreamRecord
  const all = [live('a', 'sig'), live('b', 'sig'), live('c', 'ronda'), live('d')]
  // `b` is in both lists: it comes first as a followed one and isn't repeated from the second. `c`
  // is of another game and `d` has no battle.
  expect(livesWith('sig', [live('b', 'sig')], all).map(({id}) => id)).toEqual(['b', 'a'])
})

test('rooms and tables that nobody can join are not open', () => {
  const people = (count: number) => Array.from({length: count}, (_, at) => ({did: `did:${at}`}))
  const room = (count: number, hostAway = false): GameRoom => ({
    code: 'A',
    host: 'did:0',
    hostAway,
    people: people(count),
  })
  // For a stranger, eight people fill a room, and a room whose host is away is closed even with
  // places left.
  expect([room(7), room(8), room(1, true)].map(one => isOpenRoom(one, 'did:me'))).toEqual([
    true,
    false,
    false,
  ])
  // One's own is the way back.
  expect(isOpenRoom(room(8), 'did:3')).toBe(true)
  // A person, the house and a held seat make 3 taken of 4, so one is still free.
  const seats = [{person: {did: 'a'}}, {house: true}, {}, {}]
  const table = {code: 'A', seats, held: [null, null, true, null]}
  expect([isOpenTable(table, false), takenSeats(table)]).toEqual([true, 3])
  // A seat there costs chips, and nobody says so where chips aren't known.
  const staked = {...table, stake: 500}
  expect([isOpenTable(staked, true), isOpenTable(staked, false)]).toEqual([true, false])
  expect(isOpenTable({...table, phase: 'playing'}, true)).toBe(false)
  // With both empty seats held, nobody else can sit down.
  expect(isOpenTable({...table, held: [null, null, true, true]}, true)).toBe(false)
})

test('people at a table have plain names, and faces that come over a safe line', () => {
  // The name carries a mark that turns the direction of the text, and a tick that could pass for a
  // badge.
  const person = (avatar: unknown) => ({person: {did: 'A', name: 'Ali \u202E✔', avatar}})
  const [{seats}] = readTable({
    code: 'T',
    seats: [person('http://a.test/b'), person('https://a.test/b'), person(7), null],
  })
  // A bad picture costs only the picture, not the person. An empty seat stays in the list, so the
  // others keep their numbers.
  expect(seats.map(seat => seat.person && [seat.person.name, seat.person.avatar])).toEqual([
    ['Ali', undefined],
    ['Ali', 'https://a.test/b'],
    ['Ali', undefined],
    null,
  ])
})

test('a room’s protocol, presence and address', () => {
  const found = [{did: 'A', name: 'Ali \u202E✔'}, {name: 'Nobody'}, null]
  expect(readRoom({code: 'R', host: 'A', people: found})?.people).toEqual([{did: 'A', name: 'Ali'}])
  // A version that is missing or isn't a number counts as 1, the oldest, so nothing newer is
  // expected of such a room.
  expect([{}, {v: '3' as never}, {v: 3}].map(roomProtocol)).toEqual([1, 1, 3])
  expect([{v: 2}, {v: 3}, {v: 4}].map(roomCanKick)).toEqual([false, true, true])
  const people = [{did: 'A'}, {did: 'B', away: true}]
  // The first `~` of the second result stands for `hostAway`; A's own entry has no mark.
  expect([presenceOf({people}), presenceOf({people, hostAway: true})]).toEqual(['A,~B', '~A,~B'])
  // The `/ws` at the end of the base gives way to the path, and the token is escaped, since a bare
  // `+` in a query can be read as a space.
  expect(socketUrl('a+/=', 'wss://x.test/ws', false)).toBe(
    'wss://x.test/api/v1/games/ws?token=a%2B%2F%3D',
  )
  expect(() => socketUrl('a', 'ws://x.test/ws', false)).toThrow()
})

test('links open what the edition carries', () => {
  const names = (games: boolean, tables: boolean) => gamesLinkRoutes(games, tables).join(' ')
  // Profiles open in each of these editions. Without the games, `tables` decides whether the sig
  // link leads to a table or a room.
  expect(names(false, true)).toBe('SigTable GamerProfile Profile')
  expect(names(false, false)).toBe('SigRoom GamerProfile Profile')
  expect(names(true, true)).toBe(
    'SigTable SigRoom Mariass Voz Ronda GamerProfile Profile LiveViewer GamesStore',
  )
})
