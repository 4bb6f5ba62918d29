/*
 * Tests the open tables on two levels: first the pure functions, with times given by hand, then
 * the hook on a fake clock. Only the request is mocked, so sorting, pacing and expiry under the
 * hook are the real ones.
 */
import {act, renderHook} from '@testing-library/react'
import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import {listSigOpenTables, openTablesPath} from '@/lib/voz/api/open-tables'
import {liveOpenTables, openTablesOf} from '@/lib/voz/table/open-tables'
import {useSigOpenTables} from './useSigOpenTables'

vi.mock('@/lib/voz/api/open-tables', async load => ({
  ...(await load<object>()),
  listSigOpenTables: vi.fn(),
}))
const list = vi.mocked(listSigOpenTables)

const person = (did: string, name = did) => ({did, name, avatar: null})
/**
 * The first person owns the table, null is a free seat, and `more` overrides any field.
 */
const row = (code: string, people: (string | null)[], more: object = {}) => ({
  code,
  owner: people[0],
  sides: [1, people.length - 1],
  holes: 12,
  seats: people.map(did => (did ? {person: person(did)} : {})),
  ...more,
})

test('only tables of others with somebody at them are shown, friends and fuller ones first', () => {
  // Five rows drop out: two are malformed, EMPTY has nobody, and MINE and OWNED belong to the
  // player. FRIEND leads with one person seated, TWO comes before ONE, and FULL is last for want
  // of a free seat.
  const rows = [
    null,
    {code: 'NOSEATS'},
    row('EMPTY', [null, null]),
    row('MINE', ['me', null]),
    row('OWNED', ['a', null], {owner: 'me'}),
    row('ONE', ['a', null, null]),
    row('TWO', ['b', 'c', null]),
    row('FULL', ['d', 'e']),
    row('FRIEND', [null, 'f', null]),
  ]
  const tables = openTablesOf(rows, 'me', new Set(['f']), 0)
  expect(tables.map(({code}) => code)).toEqual(['FRIEND', 'TWO', 'ONE', 'FULL'])
  expect(tables[0]).toMatchObject({
    friend: true,
    friendFace: true,
    friendSeats: [false, true, false],
  })
  // Ten tables with a free seat and ten full ones alternate; eight of each remain, the full ones
  // behind.
  const many = Array.from({length: 20}, (_, at) => row(`T${at}`, at % 2 ? ['a', 'b'] : ['a', null]))
  const shown = openTablesOf(many, null)
  expect(shown.map(({full}) => full)).toEqual([...Array(8).fill(false), ...Array(8).fill(true)])
})

test.each([
  ['named like its host, but for signs nobody sees', {name: '\u200Fa '}, {named: ''}],
  ['with a name of its own', {name: 'Evening'}, {named: 'Evening'}],
  ['of the small board', {preset: 'adrar', holes: 21}, {holes: 10}],
  ['without a board', {holes: undefined}, {holes: 12}],
  ['full, though it would be filled', {quick: true, full: true, fillIn: 9000}, {fillAt: null}],
  ['with a count that makes no sense', {watchers: -2}, {watchers: null}],
])('a table %s', (_, more, expected) => {
  expect(openTablesOf([row('A', ['a', null], more)], null)[0]).toMatchObject(expected)
})

test('a seat that is about to go is not offered', () => {
  // The list is read at time 0, so `fillIn` is also the moment of filling. With 10 000, a row at
  // 7000 has 3000 ms left and stays; at 7001 it has 2999 and goes. With 2500 it is never shown.
  const at = (fillIn: number) =>
    openTablesOf([row('A', ['a', null], {quick: true, fillIn})], null, undefined, 0)
  expect(liveOpenTables(at(2500), 0)).toEqual([])
  expect(liveOpenTables(at(10_000), 7000)).toHaveLength(1)
  expect(liveOpenTables(at(10_000), 7001)).toEqual([])
})

test('each edition asks for what it can play', () => {
  expect(openTablesPath([], false)).toMatch(/\/tables\/open$/)
  expect(openTablesPath(['edition-2', 'oct-31'], true)).toMatch(
    /\/tables\/open\?caps=edition-2,oct-31&watch=1$/,
  )
})

beforeEach(() => {
  // The clock has to be fake before the hook renders, as its first request and the age of the
  // answer both come from `Date.now`.
  vi.useFakeTimers()
  list.mockReset().mockResolvedValue([])
})
afterEach(() => vi.useRealTimers())

/**
 * The async advance lets mocked answers settle between timers, and `act` has React apply the state
 * they set.
 */
const pass = (ms: number) => act(() => vi.advanceTimersByTimeAsync(ms))
const open = (inSight = true) =>
  renderHook(props => useSigOpenTables({me: 'me', enabled: true, ...props}), {
    initialProps: {inSight},
  })

test('a quick table leaves the list by itself, without a request', async () => {
  list.mockResolvedValue([row('Q', ['a', null], {quick: true, fillIn: 10_000})])
  const {result} = open()
  expect(result.current.tables).toBeNull()
  await pass(10)
  expect(result.current.tables).toHaveLength(1)
  // Later requests fail and leave the first answer in place, so nothing but the clock can take the
  // row away.
  list.mockRejectedValue(new Error('no network'))
  await pass(6900)
  expect(result.current.tables).toHaveLength(1)
  const asked = list.mock.calls.length
  // From 6910 ms to 7060 ms: the row goes just after 7000, when under 3000 of its 10 000 ms are
  // left. The unchanged call count shows that no request did it.
  await pass(150)
  expect(result.current.tables).toEqual([])
  expect(list).toHaveBeenCalledTimes(asked)
})

test('looking away for a while changes nothing in the rhythm', async () => {
  const {rerender} = open()
  await pass(6000)
  expect(list).toHaveBeenCalledTimes(1)
  rerender({inSight: false})
  await pass(4000)
  // 10 000 ms have passed since the first request. The wait goes on from there, so the second
  // comes between 14 900 and 15 100 ms, neither at once nor a full turn later.
  rerender({inSight: true})
  await pass(4900)
  expect(list).toHaveBeenCalledTimes(1)
  await pass(200)
  expect(list).toHaveBeenCalledTimes(2)
})

test('a slow answer never replaces a later one, and a failure keeps what was known', async () => {
  let slow: (rows: unknown[]) => void = () => {}
  // The first request hangs until `slow` is called, by which time the second has been answered.
  list.mockReturnValueOnce(new Promise(resolve => (slow = resolve)))
  const {result} = open()
  await pass(10)
  list.mockResolvedValueOnce([row('NEW', ['a', null])])
  await pass(15_000)
  expect(result.current.tables?.map(({code}) => code)).toEqual(['NEW'])
  // OLD belongs to a request that began before the one shown, so it is dropped though it arrives
  // last.
  slow([row('OLD', ['a', null])])
  list.mockRejectedValue(new Error('no network'))
  await pass(15_000)
  expect(result.current.tables?.map(({code}) => code)).toEqual(['NEW'])
  // A failure counts only where no answer is kept, and NEW still is.
  expect(result.current.isFailed).toBe(false)
})

test('who signs in after somebody else sees the tables at once', async () => {
  const {rerender} = renderHook(me => useSigOpenTables({me, enabled: true, inSight: true}), {
    initialProps: 'one',
  })
  await pass(10)
  // Another `me` clears the time of the last request, so the next goes out with no delay: two
  // calls within 20 ms.
  rerender('other')
  await pass(10)
  expect(list).toHaveBeenCalledTimes(2)
})
