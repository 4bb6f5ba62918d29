/*
 * Tests the words of the table with real matches from the engine, changed just where a case needs
 * it. One small cast serves most tests: three seats, of which seat 0 is the viewer's and seat 1
 * its partner. Messages go through the real `i18n`, and `plain` strips the direction marks, so
 * that the expected sentences can be written as they are read. The cases run from names and
 * prompts through frees and calls to news and the chorus.
 */
import {i18n, type MessageDescriptor} from '@lingui/core'
import {describe, expect, test} from 'vitest'
import {newSigGame} from '../engine/engine'
import {playMatch, WAYS} from '../engine/testing'
import type {SigEvent, SigPiece, SigState} from '../engine/types'
import type {TableCall} from './call'
import {wordsForCall} from './calls'
import {thinChorus} from './chorus'
import {freedBy, freesWaiting} from './frees'
import {HOUSE_NAMES, houseNameAt, houseNameIn, pickHouseNames} from './house-names'
import {lamJoined} from './inline'
import {newsCallsFor} from './news'
import {promptFor, waitingForSig} from './prompts'
import {SAY} from './say'

// With an empty catalogue the messages come out in their English source form, plurals and selects
// included.
i18n.loadAndActivate({locale: 'en', messages: {}})
const say = (message: MessageDescriptor) => i18n._(message)
/**
 * Removes the left-to-right mark and the isolates that `iso` and `sayWith` put around names;
 * unseen, they would make equal-looking strings differ.
 */
const plain = (words: string) => words.replace(/[\u200e\u2066-\u2069]/g, '')
const mine = (seat: number) => seat === 0
/**
 * The two sides have different kinds, so a call that names the wrong side's pieces fails.
 */
const kindOf = (team: number) => (team === 0 ? 'shells' : 'dung')

const partners = [
  {team: 0, house: false},
  {team: 0, house: false},
  {team: 1, house: false},
] as const
const NAMES = ['Me', 'Sidi', 'Ely']

/**
 * `more` is laid over a fresh match and replaces whole fields; nothing checks that the result
 * could come up in play.
 */
const match = (rules: SigState['rules'] | object, more: Partial<SigState> = {}): SigState => ({
  ...newSigGame({rules, seats: [...partners], seed: 1}),
  ...more,
})
/** The pieces of a match, some of them changed. */
const pieces = (state: SigState, changes: Record<number, Partial<SigPiece>>) => ({
  ...state,
  pieces: state.pieces.map(piece => ({...piece, ...changes[piece.id]})),
})

test('house players keep their names in both scripts', () => {
  // Twenty are asked for and thirteen exist, so all of them come, each once. Sets are compared
  // because the order is random.
  expect(new Set(pickHouseNames(20, false))).toEqual(new Set(HOUSE_NAMES.map(one => one.latin)))
  expect(pickHouseNames(0, true)).toEqual([])
  // The index is rounded down and wraps both ways: 13 becomes 0, -1 becomes 12 and 2.7 becomes 2.
  const at: [number, boolean][] = [
    [13, true],
    [-1, false],
    [2.7, false],
  ]
  expect(at.map(([index, arabic]) => houseNameAt(index, arabic))).toEqual([
    'لالة',
    'Nana',
    'Mariem',
  ])
  expect(houseNameIn('Salka', true)).toBe('السالكة')
  // The lookup minds capitals.
  expect(houseNameIn('salka', true)).toBeNull()
})

test('an Arabic name takes its lam, a Latin one stands behind it', () => {
  const joined = ['السالكة', 'الليل', 'لالة', 'Sidi'].map(lamJoined)
  // The first two names lose their article, and in the second the name's own lam serves as the
  // doubled one. The third only looks similar: it begins with a lam, not with the article, so the
  // letter is simply put in front.
  expect(joined.map(plain)).toEqual(['للسالكة', 'لليل', 'للالة', 'لـSidi'])
})

describe('the prompt', () => {
  const prompt = (state: SigState, isMine = true) =>
    plain(promptFor(state, NAMES, isMine, say, kindOf))

  test('says what there is to do', () => {
    const moving: Partial<SigState> = {phase: 'moving', banked: [4, 5, 5]}
    const open = match({edition: 2, sharib: true}, moving)
    expect(prompt(open)).toBe('Move a shell: 4 · 5 · 5')
    expect(prompt({...open, atyar: true})).toBe('Move a shell: 5 · 5')
    // The numbers are banked here too, but no move is possible, so the line stays empty.
    expect(prompt(match({edition: 2}, moving))).toBe('')
    expect(prompt(match({}, {phase: 'over'}), false)).toBe('')
    expect(prompt(match({}))).toBe('Tap the sticks: you begin when one lands differently')
    expect(prompt(match({edition: 2}))).toBe(
      'Tap the sticks: a piece is free when one lands differently',
    )
    expect(prompt(match({}), false)).toBe('Me’s turn')
  })

  test('who lost the first piece comes back by a sig', () => {
    // Piece 11 is dead but still has seat 0 as its owner. That is what separates this seat, which
    // comes back, from seat 1, which has never owned one and waits.
    const lost = pieces(match({edition: 2}), {11: {at: -1, locked: false, owners: [0]}})
    expect(prompt(lost)).toBe('Throw a sig to come back')
    expect(waitingForSig(lost, 0)).toBe(false)
    expect(waitingForSig(lost, 1)).toBe(true)
  })

  // Plays whole matches and looks at the prompt along the way, both as the player on turn and as
  // somebody else.
  test.each(WAYS)('$name: never without words, nor with a hole in them', way => {
    playMatch({...way, seed: 11}, [1, 0], (_, __, {state}) => {
      const names = state.seats.map((_, seat) => `P${seat}`)
      for (const isMine of [true, false]) {
        const words = promptFor(state, names, isMine, say, kindOf)
        if (state.phase === 'over') expect(words).toBe('')
        else expect(words).toMatch(/^[^{}]{5,60}$/)
        // A missing name or number would pass the pattern above as ordinary letters.
        expect(words).not.toContain('undefined')
      }
    })
  })
})

describe('a throw that frees', () => {
  test('frees no more than is locked', () => {
    // Unlocks the pieces from `count` up to the number of holes, so that exactly `count` of the
    // throwing side stay locked.
    const locked = (count: number) => {
      const state = match({edition: 2})
      const free = state.pieces.slice(count, state.rules.holes)
      return pieces(state, Object.fromEntries(free.map(({id}) => [id, {locked: false}])))
    }
    const pending = ([1, 2, 4] as const).map((frees, i) => ({
      frees,
      throw: i,
      name: (['sig', 'bagra', 'hajba'] as const)[i],
    }))
    // Two are locked: the sig takes 1, the bagra would free 2 but finds 1, and the hajba finds
    // none.
    expect(freesWaiting({...locked(2), pending}).map(({frees}) => frees)).toEqual([1, 1, 0])
  })

  test('is counted before it falls, where the match shows nothing afterwards', () => {
    const open = match({}, {open: [true, true]})
    // A side that is open gets the throw's full 4; one that isn't gets the smaller `openAllSame`,
    // which is 2 here.
    expect(freedBy(open, 'hajba')).toBe(4)
    expect(freedBy(match({}), 'hajba')).toBe(2)
    // Twelve are locked and 10 of them are already spoken for by earlier throws, so 2 remain of
    // the 4.
    expect(freedBy({...open, bankedFrees: 10}, 'hajba')).toBe(2)
    // The count is handed in because `freesWaiting` gives nothing for edition 1, and the line
    // would otherwise say that no piece is left.
    const words = wordsForCall({kind: 'hajba', seat: 0, frees: 4}, open, say, mine, kindOf)
    expect(words).toEqual({big: SAY.farwa, small: 'All carved: frees 4 pieces', tone: 'gold'})
  })
})

test.each<[TableCall, string | null]>([
  [{kind: 'number'}, null],
  [{kind: 'number', cancel: {by: 4}}, '4 Cancels the Bgar'],
  [{kind: 'number', cancel: {by: 3}}, '3 Cancels the Farwa'],
  [{kind: 'donkey', count: 0, lost: [5]}, null],
  [{kind: 'donkey', count: 2, lost: [4, 4]}, `${SAY.hmar} Eats 4 + 4 and 2 sig`],
  [{kind: 'donkey', count: 1}, `${SAY.hmar} Eats 1 sig`],
  [{kind: 'duelMiss'}, null],
  [{kind: 'endgame', team: 0}, null],
  [{kind: 'shila'}, `${SAY.shila} `],
  [
    {kind: 'atyar', gather: true, team: 1},
    `${SAY.atyar} Nobody meets any more: each four takes a pellet`,
  ],
])('the call %j', (call, expected) => {
  const words = wordsForCall(call, match({edition: 2}), say, mine, kindOf)
  // A null passes through `&&` unchanged. Otherwise both parts are joined by a space, which is why
  // the call with an empty small line is expected to end in one.
  expect(words && `${words.big} ${words.small}`).toBe(expected)
})

describe('news between partners', () => {
  // Seats 0 and 1 owned it together, and `at` below 0 marks it as dead.
  const dead = {at: -1, locked: false, owners: [0, 1]}
  const state = pieces(match({edition: 2}), {3: dead})
  const tamenka: SigEvent = {type: 'tamenka', seat: 1}
  // Events always come at 700 and the death at `at`, so 700 makes them coincide and any other
  // number keeps them apart.
  const calls = (events: SigEvent[], at: number, of = state) =>
    newsCallsFor(
      events.map(event => ({event, delay: 700})),
      of,
      NAMES,
      say,
      mine,
      [{piece: 3, delay: at}],
    ).map(({words}) => plain(`${words.big} ${words.small}`))

  test('a shared piece that dies is told once', () => {
    expect(calls([tamenka], 700)).toEqual([`${SAY.tamenka} Sidi`])
    expect(calls([tamenka], 300)).toEqual([
      `${SAY.tamenka} Sidi`,
      'Redouf The piece that you shared with Sidi is gone',
    ])
    // The same death under edition 1 rules, where pieces aren't shared, gives no call.
    expect(calls([], 300, {...state, rules: match({}).rules})).toEqual([])
  })

  test('tells the partner’s side of it to everybody else', () => {
    const made: SigEvent = {type: 'redouf-made', by: 1, for: 0, pieces: [4, 5]}
    // The `redouf` event has no line, so the first call belongs to `made`. The death at 0 is
    // earlier, yet it stands behind the news.
    expect(calls([{type: 'redouf', by: 0, for: 1}, made], 0)[0]).toBe(
      'Redouf Sidi and Me share 2 pieces',
    )
  })
})

test('a large side says one thing once, a small one twice', () => {
  // Side 0 has three seats and may say a text once; side 1 has two and may say it twice.
  const seats = [0, 0, 0, 1, 1].map(team => ({team}) as SigState['seats'][number])
  const lines = [0, 1, 2, 3, 4, 3, 9].map(seat => ({seat, text: SAY.congrats}))
  // Seats 1 and 2 repeat what seat 0 said, the second line of seat 3 would be its side's third,
  // and seat 9 doesn't exist.
  expect(thinChorus(lines, {seats}).map(({seat}) => seat)).toEqual([0, 3, 4])
})
