/*
 * Checks what the Ronda store gives back: which saved matches can be played on, how settings are
 * completed, and what finished or abandoned matches do to the record. The tests share one
 * `rondaStore` and the copy of the match that `saved.ts` holds in memory, so both are emptied
 * before each test.
 */
import {act, renderHook} from '@testing-library/react'
import {beforeEach, expect, test, vi} from 'vitest'
import {apply, newMatch} from '@/lib/ronda/engine'
import {playMatch} from '@/lib/ronda/testing'
import {logger} from '@/logger'
import {recordMatchEnd, updateRecord, useRecord} from './record'
import {
  abandonSaved,
  checkSaved,
  getSaved,
  type SavedRonda,
  saveMatch,
  useSavedMatch,
} from './saved'
import {getSettings, readSettings, rulesFrom, setSettings, useTableSettings} from './settings'
import {rondaStore} from './store'

beforeEach(() => {
  // `removeAll` is for the store; this call also resets the copy that `getSaved` answers from,
  // which would otherwise carry a match into the next test.
  saveMatch(null)
  rondaStore.removeAll()
})

/**
 * The seed and `savedAt` are fixed, so two calls give equal matches and a test can compare against
 * a second call.
 */
const save = (state = newMatch({}, 1).state): Omit<SavedRonda, 'v'> => ({
  state,
  names: ['Amina', 'Sidi', 'Mariem', 'Yahya'],
  settings: getSettings(),
  savedAt: 7,
})

test('a match comes back as it was left, at any point of it', () => {
  for (const players of [2, 3, 4] as const) {
    playMatch({rules: {players}, seed: 2}, ['easy', 'easy', 'easy'], (_, __, {state}) => {
      const stored = JSON.parse(JSON.stringify({...save(state), v: 1}))
      expect(checkSaved(stored)).toEqual(state.phase === 'matchOver' ? null : stored)
    })
  }
})

test('views follow the saved match, and a finished one is dropped', () => {
  const {result} = renderHook(() => useSavedMatch())
  expect(result.current).toBeNull()
  act(() => saveMatch(save()))
  expect(result.current).toEqual({...save(), v: 1})
  act(() => saveMatch(save({...newMatch({}, 1).state, phase: 'matchOver', winner: 0})))
  expect(result.current).toBeNull()
  expect(rondaStore.get(['saved'])).toBeUndefined()
})

test("what can't be played on reads as nothing", () => {
  const good = {...save(), v: 1}
  const state = (change: object) => ({...good, state: {...good.state, ...change}})
  const hand = (change: object) => state({hand: {...good.state.hand, ...change}})
  const {stock, hands} = good.state.hand
  // Each entry spoils one field of a good match. 'a card twice' keeps the number of cards right
  // and fails on the set; 'a foreign card' passes both and fails on `isCard`; 'a hand too few'
  // keeps every card but has one list where two players need two.
  const broken: Record<string, unknown> = {
    'a newer version': {...good, v: 2},
    'a name too few': {...good, names: ['Amina']},
    'no settings': {...good, settings: undefined},
    'no time': {...good, savedAt: null},
    'five players': state({rules: {...good.state.rules, players: 5}}),
    'a finished match': state({phase: 'matchOver'}),
    'three scores': state({scores: [0, 0, 0]}),
    'a card too few': hand({stock: stock.slice(1)}),
    'a card twice': hand({stock: [stock[1], ...stock.slice(1)]}),
    'a foreign card': hand({stock: ['O8', ...stock.slice(1)]}),
    'a hand too few': hand({hands: [hands.flat()]}),
    'no pile': hand({piles: undefined}),
  }
  for (const [what, raw] of Object.entries(broken)) expect(checkSaved(raw), what).toBeNull()
  const {v: _, ...first} = good
  expect(checkSaved(first)).toEqual(good)
})

test('a damaged match is let go when the app starts, and told', async () => {
  const warn = vi.spyOn(logger, 'warn').mockReturnValue()
  rondaStore.set(['saved'], {v: 1})
  // A fresh copy of the module has read nothing yet, so its `getSaved` must go to the store. The
  // mock has to stand before the import, or the new copy would load a logger that `warn` doesn't
  // watch.
  vi.resetModules()
  vi.doMock('@/logger', () => ({logger}))
  const restarted = await import('./saved')
  expect(restarted.getSaved()).toBeNull()
  // The second call is answered from memory, so the warning must not come twice.
  expect(restarted.getSaved()).toBeNull()
  expect(warn.mock.calls).toEqual([['ronda: a saved match that could not be dealt was let go']])
  expect((await import('./store')).rondaStore.get(['saved'])).toBeUndefined()
  vi.doUnmock('@/logger')
  warn.mockRestore()
})

test('settings are complete whatever is stored, and say who plays', () => {
  // Plain objects inherit a 'toString', so this mode passes only if inherited keys are taken for
  // modes.
  expect(readSettings({mode: 'toString', level: 'expert', hints: false})).toEqual({
    mode: 'duel',
    level: 'expert',
    hints: false,
    sound: true,
  })
  const {result} = renderHook(() => useTableSettings())
  act(() => setSettings({mode: 'teams'}))
  act(() => setSettings({sound: false}))
  expect(result.current).toMatchObject({mode: 'teams', sound: false, hints: true})
  expect(rulesFrom(getSettings())).toEqual({players: 4})
})

test('the record counts matches and feats', () => {
  const {result} = renderHook(() => useRecord())
  act(() => {
    // The streak runs 1, 2, 0, 1, so the best is 2; XP is 3 × 60 + 20 = 200.
    for (const won of [true, true, false, true]) recordMatchEnd(3, won)
    updateRecord(old => ({...old, bachras: old.bachras + 1}))
  })
  expect(result.current).toMatchObject({
    matches: 4,
    wins: 3,
    losses: 1,
    streak: 1,
    bestStreak: 2,
    xp: 200,
    bachras: 1,
    missas: 0,
    byMode: {duel: {wins: 0, losses: 0}, three: {wins: 3, losses: 1}, teams: {wins: 0, losses: 0}},
  })
})

test('a match given up counts as lost once a card was played', () => {
  const {result} = renderHook(() => useRecord())
  const {state} = newMatch({}, 1)
  act(() => recordMatchEnd(2, true))
  act(abandonSaved)
  act(() => saveMatch(save(state)))
  // Giving up an untouched first deal costs nothing, so the match won above stays the only one.
  act(abandonSaved)
  expect(result.current).toMatchObject({matches: 1, streak: 1})

  // One card laid makes it a loss: the streak falls to 0 while the best stays 1, and XP stays at
  // the 60 of the win.
  const played = apply(state, {type: 'play', seat: 0, card: state.hand.hands[0][0]}).state
  act(() => saveMatch(save(played)))
  act(abandonSaved)
  expect(getSaved()).toBeNull()
  expect(result.current).toMatchObject({matches: 2, losses: 1, streak: 0, bestStreak: 1, xp: 60})
  expect(result.current.byMode.duel).toEqual({wins: 1, losses: 1})
})
