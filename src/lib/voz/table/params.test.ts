/*
 * Checks the plain functions behind an online table: reading a way to it, turning that into a
 * request, naming the table and placing its side buttons. What `readTableParams` keeps has the
 * shape that `askOf` and `tableKey` take. Names and the side column are tested apart from that, on
 * bare values and with `say` as the translator, so nothing has to be rendered.
 */
import {describe, expect, it} from 'vitest'
import type {SigRules} from '@/lib/voz/engine/rules'
import {cleanTableName, isUnnamed, renameOf, suggestedTableName, tableTitle} from './names'
import {askOf, lobbyTableRules, readTableParams, tableKey} from './params'
import {coachClearOf, railColumn, railGap, railStack} from './rail'
import type {SigOnlineTable} from './record'

/** Messages with their values, as a catalogue would write them. */
const say = ({message = '', values = {}}: {message?: string; values?: Record<string, unknown>}) =>
  message.replace(/\{(\w+)\}/g, (_, name) => String(values[name]))

// Unfit fields are dropped one by one and never fail the whole. A count in text must be 1 to 15
// digits, so "02" gives 2, while "2.0", "+2" and sixteen digits give nothing.
describe('the way to a table', () => {
  it.each([
    [
      {side: '2', quick: '1'},
      {side: 2, quick: true},
    ],
    [{side: '02'}, {side: 2}],
    [{side: '2.0', at: '+2', watch: 'yes'}, {}],
    [{at: '1234567890123456'}, {}],
    [{code: '', invite: '', inviteTo: ['', 7]}, {}],
    [{inviteTo: ['did:a', 3, 'did:b']}, {inviteTo: ['did:a', 'did:b']}],
    [
      {team: '1', seat: '3', name: '\u200f\u202e'},
      {team: 1, seat: 3},
    ],
    ['code', {}],
  ])('%j says %j', (raw, expected) => expect(readTableParams(raw)).toEqual(expected))

  // The code decides first, then `watch`, and only without a code does `quick` count. A side other
  // than 2 becomes 1, as the 3 here does. The last argument fixes the edition, so the result
  // doesn't hang on the environment.
  it.each([
    [
      {code: 'abcd', watch: true as const},
      {to: 'watch', code: 'ABCD'},
    ],
    [
      {code: 'abcd', team: 1 as const},
      {to: 'join', code: 'ABCD', team: 1},
    ],
    [
      {quick: true as const, side: 3},
      {to: 'quick', side: 1, openStart: true},
    ],
    [{name: ' Dunes '}, {to: 'create', private: true, rules: {holes: 16}, name: 'Dunes'}],
    [{name: '\u200e'}, {to: 'create', private: true, rules: {holes: 16}}],
  ])('%j asks for %j', (params, expected) =>
    expect(askOf(params, {holes: 16}, true)).toEqual(expected),
  )

  it('takes from the settings what a table can have', () => {
    // `openStart` is tested by type, not by truth, so a false survives while the unknown 12 is
    // dropped.
    expect(lobbyTableRules({openStart: false, holes: 12}, true)).toEqual({openStart: false})
    expect(lobbyTableRules({holes: 21}, true)).toEqual({holes: 21})
    // With no usable rule left the answer is undefined, not an empty object, and `askOf` then
    // leaves `rules` out.
    expect(lobbyTableRules({holes: 12}, true)).toBeUndefined()
    expect(lobbyTableRules({holes: 21}, false)).toBeUndefined()
  })

  it('opens a screen of its own each time', () => {
    // The keys are "AB||1" and "AB||2": the opening time alone sets them apart.
    expect(tableKey({code: 'AB', at: 1})).not.toBe(tableKey({code: 'AB', at: 2}))
    expect(tableKey({quick: true})).not.toBe(tableKey({}))
  })
})

describe('a name for a table', () => {
  const amina = {did: 'did:amina', name: 'amina.example.com', avatar: null}
  // `owner` holds only a DID, so for an unnamed table the owner's name has to come from the seat.
  const table = (name: string, owner = amina): SigOnlineTable => ({
    code: 'AB',
    phase: 'waiting',
    private: true,
    owner: owner.did,
    name,
    rules: {} as SigRules,
    sides: [1, 1],
    spectators: [],
    seats: [{team: 0, person: owner}],
  })

  it('is the owner’s while nobody gives one', () => {
    expect(tableTitle(table(''), say)).toBe('amina’s table')
    expect(isUnnamed(table(amina.name))).toBe(true)
    // A name that runs against the direction of its sentence is wrapped in isolate marks; the
    // Latin name below needs them only in the Arabic sentence.
    expect(suggestedTableName('مريم', say)).toBe('\u2068مريم\u2069’s table')
    expect(suggestedTableName('Amina B.', say)).toBe('Amina B.’s table')
    const sayArabic: typeof say = ({values}) => `طاولة ${values?.name}`
    expect(suggestedTableName('Amina B.', sayArabic)).toBe('طاولة \u2068Amina B.\u2069')
    expect(tableTitle(table('Dunes'), say)).toBe('Dunes')
  })

  it('loses what would turn its line round, and no half of a face', () => {
    expect(cleanTableName(' \u202eDunes\u0007 ')).toBe('Dunes')
    // The face takes two UTF-16 units, the 24th and 25th here. A cut between them would leave a
    // broken character, so it goes whole.
    expect(cleanTableName(`${'a'.repeat(23)}😀`)).toBe('a'.repeat(23))
    expect(cleanTableName(7)).toBe('')
  })

  // Null means that there is nothing to send, while an empty string takes the name away. Typing
  // the owner's handle or the suggested title counts as giving no name.
  it.each([
    ['Dunes', ' Dunes ', null],
    ['Dunes', 'Tea', 'Tea'],
    ['Dunes', '', ''],
    ['Dunes', 'amina.example.com', ''],
    ['Dunes', 'amina’s table', ''],
    ['', 'amina.example.com', null],
    ['', '', null],
  ])('of %j, typed %j, sends %j', (name, typed, sent) =>
    expect(renameOf(table(name), typed, say)).toBe(sent),
  )
})

describe('the buttons at the side', () => {
  // For 200 points and 3 buttons, four times 44 is taken and 24 / 3 leaves 8. At 180 the share is
  // 1, raised to 4; at 300 it is 41, held at 10. A count of 0 returns before the division.
  it.each([
    [200, 3, 8],
    [190, 3, 4],
    [180, 3, 4],
    [300, 3, 10],
    [100, 0, 10],
  ])('in %i points %i of them stand %i apart', (height, count, gap) =>
    expect(railGap(height, count)).toBe(gap),
  )

  it('stand at the foot, with the way out at the top', () => {
    const column = railColumn(390, 0, 20)
    expect(column).toEqual({top: 10, height: 350})
    // The gap is capped at 10, so the step is 54. The last button stands at 10 + 350 - 44 = 316,
    // and the one before it at 262.
    const placed = railStack(column, ['talk', 'menu'])
    expect(placed.map(({name, y}) => [name, y])).toEqual([
      ['leave', 10],
      ['talk', 262],
      ['menu', 316],
    ])
  })

  it('leave room for the word on the microphone', () => {
    // The reach is 10 + 170 + 8 = 188, and a box that starts exactly there is clear. From right to
    // left the distance is taken from the other edge: 800 - 500 - 123 = 177, too near.
    expect(coachClearOf({x: 188, w: 40}, 10, false, 800)).toBe(true)
    expect(coachClearOf({x: 187, w: 40}, 10, false, 800)).toBe(false)
    expect(coachClearOf({x: 500, w: 123}, 10, true, 800)).toBe(false)
    expect(coachClearOf(undefined, 10, false, 800)).toBe(true)
  })
})
