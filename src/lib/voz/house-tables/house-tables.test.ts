/*
 * Checks that house tables come out the same wherever they are worked out: their list, their
 * titles, their hosts and the position reached by playing them forward. The later tests use one
 * player against one house seat, and compare play on the spot, warmed play and play with many
 * pauses.
 */
import {expect, test} from 'vitest'
import type {SigSeat} from '../engine/types'
import {houseTableGame, readyHouseTable, warmHouseTables} from './games'
import {houseHostOf, houseTableSpec, sameHouseTable} from './host'
import {houseMidGates, playHouseTable} from './play'
import {hourTitles, houseTablesOf} from './tables'

const WINDOW = 2_971_000
const SEATS: SigSeat[] = [
  {team: 0, house: false},
  {team: 1, house: true},
]

test('a window has the same tables everywhere, however many are asked for', () => {
  const all = houseTablesOf(WINDOW, 99)
  expect(all).toHaveLength(3)
  // A fraction is rounded down, and a smaller request gives the beginning of the same list.
  expect(houseTablesOf(WINDOW, 2.9)).toEqual(all.slice(0, 2))
  expect(houseTablesOf(WINDOW, -1)).toEqual([])
  expect(new Set(all.map(({holes}) => holes)).size).toBe(3)
  expect(houseTablesOf(WINDOW + 1, 3)).not.toEqual(all)
})

test('an hour doesn’t begin with the titles that the last one ended with', () => {
  // 200 hours run over several midnights, where the hour before belongs to the day before; the
  // first one looks back to day -1.
  for (let hour = 0; hour < 200; hour++) {
    const day = Math.floor(hour / 24)
    const of = hour % 24
    const before = of ? hourTitles(day, of - 1) : hourTitles(day - 1, 23)
    const first = hourTitles(day, of).slice(0, 3)
    expect(first.some(title => before.slice(-3).includes(title))).toBe(false)
  }
})

// In turn: another way of playing, no host at all, a name that isn't whole, an unknown level and a
// board size that doesn't exist.
test.each([
  [{way: 'phone', sides: []}],
  [{way: 'house', partners: 0, rivals: 1}],
  [{way: 'house', host: {name: 2.5, skin: 0, level: 0, holes: 12}}],
  [{way: 'house', host: {name: 1, skin: 0, level: 7, holes: 12}}],
  [{way: 'house', host: {name: 1, skin: 0, level: 0, holes: 13}}],
])('%j has no host', table => {
  expect(houseHostOf(table as never)).toBeNull()
})

test('each table stands in its middle, about even, and it is the player’s turn', () => {
  for (const table of [...houseTablesOf(WINDOW, 3), ...houseTablesOf(WINDOW + 5, 3)]) {
    const spec = houseTableSpec(table)
    const host = houseHostOf(spec)!
    const {state} = houseTableGame(host, table, SEATS, 0)
    expect(houseMidGates(state, 0), table.id).toBe(true)
    expect(sameHouseTable(spec, houseTableSpec({...table}))).toBe(true)
    const lucky = houseTableGame(host, table, SEATS, 0, {luck: 7}).state
    // Luck replaces the generator's state and nothing else, so the board stays the same while the
    // coming throws differ.
    expect(lucky).toEqual({...state, rng: 7})
  }
})

test('a table that is warmed is the one that is played on the spot', async () => {
  const [table] = houseTablesOf(WINDOW + 9, 1)
  const stop = warmHouseTables([table], 0)
  // This shares its unfinished and finished matches with the warming, so either may do the work.
  await readyHouseTable(houseTableSpec(table))
  stop()
  const host = houseHostOf(houseTableSpec(table))!
  const start = performance.now()
  const warm = houseTableGame(host, table, SEATS, 0)
  // The short time shows that the position was kept and not played again.
  expect(performance.now() - start).toBeLessThan(5)
  // With `want` the kept position is passed over and the match is played anew. It may settle on
  // another turn, so just the rules are compared.
  expect(houseTableGame(host, table, SEATS, 0, {want: warm.turns}).state.rules).toEqual(
    warm.state.rules,
  )
})

test('the play pauses whenever it is time, and stays the same match', () => {
  const [table] = houseTablesOf(WINDOW + 11, 1)
  const host = houseHostOf(houseTableSpec(table))!
  const run = (isDue: () => boolean) => {
    const task = playHouseTable({host, place: table, seats: SEATS, me: 0, isDue})
    for (let pauses = 0; ; pauses++) {
      const {done, value} = task.next()
      if (done) return {value, pauses}
    }
  }
  const seldom = run(() => false)
  // This pauses at each step, the other run at every 48th, hence the wide gap in pauses for an
  // equal result.
  const often = run(() => true)
  expect(often.value).toEqual(seldom.value)
  expect(often.pauses).toBeGreaterThan(20 * seldom.pauses)
})
