/*
 * Tests the settings, the record of matches and the saved match, which share one store on the
 * phone. The settings must read complete from any stored value and differ by edition. A saved
 * match must come back equal from many points of real play, read as null when it can't be played
 * on, and be completed when it has the older form.
 */
import {act, renderHook} from '@testing-library/react'
import {beforeEach, expect, test} from 'vitest'
import {newSigGame} from '@/lib/voz/engine/engine'
import {SIG_SIDE_MAX} from '@/lib/voz/engine/errors'
import {playMatch} from '@/lib/voz/engine/testing'
import {SIG_ONE_ON_ONE} from '@/lib/voz/seats/table'
import {countVozMatch, useSigRecord} from './record'
import {getSavedSig, readSaved, type SigSave, saveSig} from './saved'
import {
  getSigSettings,
  readSettings,
  readSide,
  setSigSettings,
  sigLocalRules,
  tableOf,
  useSigSettings,
} from './settings'
import {vozStore} from './store'

// The store outlives a test, so without this the settings and counts of one would be read by the
// next.
beforeEach(() => vozStore.removeAll())

// Only the fields at stake are listed, since toMatchObject lets the others be.
test.each([
  [
    'nothing',
    undefined,
    {way: 'house', partners: 0, rivals: 1, holes: 12, showTurn: true, level: 1},
  ],
  [
    'numbers out of bounds',
    {partners: 99, rivals: 0, level: 7},
    {partners: SIG_SIDE_MAX - 1, rivals: 1, level: 2},
  ],
  [
    'words for numbers',
    {partners: 'x', rivals: null, pieces: 'toString'},
    {partners: 0, rivals: 1, pieces: 'twigs'},
  ],
  ['an older table of teams', {table: 'teams'}, {way: 'house', partners: 1, rivals: 2}],
  ['an older table here', {table: 'here'}, {way: 'phone'}],
  ['an older table and a way', {table: 'here', way: 'house', rivals: 3}, {way: 'house', rivals: 3}],
  ['an older wooden board', {board: 'wood'}, {board: 'wood', boardPicked: true}],
])('settings read complete from %s', (_, stored, expected) => {
  expect(readSettings(stored)).toMatchObject(expected)
})

test('each edition plays its own rules', () => {
  // One record is read for both editions. The main one drops the 16 holes and the first entry; the
  // games one keeps both, and turns the start to true because it was not picked.
  const stored = {holes: 16, firstEntry: true, openStart: false, startPicked: false}
  const main = readSettings(stored, false)
  expect(main).toMatchObject({holes: 12, firstEntry: false, openStart: false})
  expect(sigLocalRules(main, false)).toEqual({openStart: false})
  const games = readSettings(stored, true)
  expect(games).toMatchObject({holes: 16, firstEntry: true, openStart: true})
  expect(sigLocalRules(games, true)).toEqual({edition: 2, oct31: true, holes: 16, sharib: true})
  // 14 is no size of a board, so it falls back to 12.
  expect(readSettings({holes: 14}, true).holes).toBe(12)
  expect(readSettings({openStart: false, startPicked: true}, true).openStart).toBe(false)
})

test('a side always has someone on it', () => {
  expect(readSide({})).toEqual({name: '', people: [''], house: 0})
  expect(readSide({people: []})).toEqual({name: '', people: [''], house: 0})
  expect(readSide({people: [], house: 2})).toEqual({name: '', people: [], house: 2})
  // The 3 is dropped and two people stay, so the 9 is cut to the places they leave.
  expect(readSide({people: ['Ali', 3, 'Sidi'], house: 9}).house).toBe(SIG_SIDE_MAX - 2)
})

test('a change keeps the other settings, marks what was picked and reaches the views', () => {
  // The view is drawn before the changes, so it sees them only if the store tells it.
  const {result} = renderHook(() => useSigSettings())
  act(() => setSigSettings({way: 'house', rivals: 2}))
  act(() => setSigSettings({board: 'wood', openStart: false}))
  expect(result.current).toMatchObject({rivals: 2, board: 'wood', startPicked: true})
  // Nobody set the partners, so their 0 comes from the reader, and the sides are left out when
  // playing with the house.
  expect(tableOf(getSigSettings())).toEqual({way: 'house', partners: 0, rivals: 2})
})

test('the record keeps the longest run of wins', () => {
  // The runs are 2 and 1, so the last win must not replace the best of 2. The kills add up to 4
  // times 3.
  for (const won of [true, true, false, true]) countVozMatch({won, kills: 3})
  const {result} = renderHook(() => useSigRecord())
  expect(result.current).toMatchObject({games: 4, wins: 3, kills: 12, bestStreak: 2})
})

/**
 * The version is left out because saveSig takes a match without it, and what is read back carries
 * v: 1.
 */
const save = (change: Partial<SigSave> = {}): Omit<SigSave, 'v'> => ({
  key: 5,
  state: newSigGame({seed: 1}),
  names: ['Ali', 'Salka'],
  settings: getSigSettings(),
  table: SIG_ONE_ON_ONE,
  me: 0,
  sideNames: null,
  savedAt: 7,
  ...change,
})

test('a match comes back as it was left, at any point of it', () => {
  for (const rules of [{preset: 'adrar'}, {edition: 2, oct31: true}] as const) {
    let steps = 0
    playMatch({rules, seed: 2}, [1, 1], (_, __, {state}) => {
      // Saves at steps 0, 25, 50 and so on. A finished match is passed over, as it would read as
      // null.
      if (steps++ % 25 > 0 || state.phase === 'over') return
      saveSig(save({state}))
      expect(getSavedSig()).toEqual({...save({state}), v: 1})
    })
  }
  saveSig(null)
  expect(getSavedSig()).toBeNull()
})

test("what can't be played on reads as nothing", () => {
  const good = {...save(), v: 1}
  const state = (change: object) => ({...good, state: {...good.state, ...change}})
  // Changes the piece at index 3 alone and leaves the rest of the match as it was.
  const piece = (change: object) =>
    state({pieces: good.state.pieces.map((one, i) => (i === 3 ? {...one, ...change} : one))})
  // Each entry differs from the good record in one thing, so a null can be laid to that thing.
  const broken: Record<string, unknown> = {
    'a newer version': {...good, v: 2},
    'a name too few': {...good, names: ['Ali']},
    'no key': {...good, key: undefined},
    'no such seat': state({turn: 2}),
    'no such phase': state({phase: 'resting'}),
    'a finished match': state({phase: 'over'}),
    'a side without seats': state({seats: [{team: 0}, {team: 0}]}),
    'a board of 13': state({rules: {...good.state.rules, holes: 13}}),
    'a piece off the path': piece({at: 48, locked: false}),
    'a locked piece away from home': piece({at: 20}),
    'a piece of no side': piece({team: 2}),
    'two pieces with one id': piece({id: 4}),
  }
  // If the good record didn't read, the nulls below would prove nothing.
  expect(readSaved(good)).not.toBeNull()
  for (const [what, raw] of Object.entries(broken)) expect(readSaved(raw), what).toBeNull()
  // A wrong seat or list of side names doesn't cost the match: both become null and the rest is
  // kept.
  expect(readSaved({...good, me: 5, sideNames: ['a']})).toMatchObject({me: null, sideNames: null})
})

test('the older form is brought up to date', () => {
  const {state, names} = save()
  // The older form has no hands in its state, and raw below also lacks the version, key, table and
  // seat.
  const {hands: _, ...older} = state
  const raw = {state: older, names, settings: {table: 'teams'}, savedAt: 9}
  // A number, a list too short, a null, a word and a negative count all end as two zeros.
  for (const hands of [0, [], [1, null], ['x', -1]]) {
    expect(readSaved({...raw, state: {...older, hands}})?.state.hands).toEqual([0, 0])
  }
  // The key is taken from savedAt, here 9, and the table from the old word: 'teams' means 1
  // partner and 2 rivals.
  expect(readSaved(raw)).toMatchObject({
    v: 1,
    key: 9,
    table: {way: 'house', partners: 1, rivals: 2},
    me: 0,
    state: {hands: [0, 0]},
  })
  // On a shared phone no single seat is the player's, so me is null.
  expect(readSaved({...raw, settings: {table: 'here'}})).toMatchObject({
    me: null,
    table: {way: 'phone'},
  })
})
