import {act, renderHook} from '@testing-library/react'
import {beforeEach, expect, test, vi} from 'vitest'
import {newMatch} from '@/lib/mariass/engine'
import {playMatch} from '@/lib/mariass/testing'
import {updateRecord, useRecord} from './record'
import {getSaved, type MariassSave, readSaved, saveMatch, useSavedMatch} from './saved'
import {getSettings, readSettings, rulesFrom, setSettings, useTableSettings} from './settings'
import {mariassStore} from './store'
import {keepTable, tipSeen, useKeptTable} from './table'

beforeEach(() => {
  saveMatch(null)
  mariassStore.removeAll()
})

const save = (state = newMatch({}, 1).state): Omit<MariassSave, 'v'> => ({
  state,
  names: ['Ali', 'Sidi', 'Mariem', 'Yahya'],
  settings: getSettings(),
  savedAt: 7,
})

test('a match comes back as it was left, at any point of it', () => {
  for (const mode of ['billet', 'turnike'] as const) {
    const players = {levels: ['easy', 'easy'], sly: true} as const
    playMatch({rules: {mode}, seed: 2}, players, (_, __, {state}) => {
      const stored = JSON.parse(JSON.stringify({...save(state), v: 1}))
      expect(readSaved(stored)).toEqual(state.phase === 'matchOver' ? null : stored)
    })
  }
})

test('views follow the saved match, and a finished one is dropped', () => {
  const {result} = renderHook(() => useSavedMatch())
  expect(result.current).toBeNull()
  act(() => saveMatch(save()))
  expect(result.current).toEqual({...save(), v: 1})
  expect(getSaved()).toBe(result.current)
  const {state} = newMatch({}, 1)
  act(() => saveMatch(save({...state, phase: 'matchOver', winner: 0, endReason: 'target'})))
  expect(result.current).toBeNull()
  expect(mariassStore.get(['saved'])).toBeUndefined()
})

test("what can't be played on reads as nothing, and is cleared", async () => {
  const good = {...save(), v: 1}
  const state = (change: object) => ({...good, state: {...good.state, ...change}})
  const hand = (change: object) => state({hand: {...good.state.hand, ...change}})
  const {hands, bidding} = good.state.hand
  const broken: Record<string, unknown> = {
    'a newer version': {...good, v: 2},
    'a name too few': {...good, names: ['Ali']},
    'no such phase': state({phase: 'resting'}),
    'no such mode': state({rules: {...good.state.rules, mode: 'poker'}}),
    'one score': state({scores: [1]}),
    'three hands': hand({hands: hands.slice(1)}),
    'a foreign card': hand({hands: [['10S'], ...hands.slice(1)]}),
    'no such seat': hand({turn: 4}),
    'no one to bid': hand({bidding: {...bidding, turn: null}}),
    'no tricks': hand({tricks: undefined}),
  }
  for (const [what, raw] of Object.entries(broken)) expect(readSaved(raw), what).toBeNull()
  const {v: _, ...first} = good
  expect(readSaved(first)).toEqual(good)

  mariassStore.set(['saved'], broken['three hands'])
  vi.resetModules()
  const restarted = await import('./saved')
  expect(restarted.getSaved()).toBeNull()
  const {mariassStore: store} = await import('./store')
  expect(store.get(['saved'])).toBeUndefined()
})

test('settings are complete whatever is stored, and make the rules of a table', () => {
  expect(readSettings({mode: 'turnike', target: 'x', rivals: 'toString', sly: false})).toEqual({
    ...readSettings(null),
    mode: 'turnike',
    sly: false,
  })
  const {result} = renderHook(() => useTableSettings())
  act(() => setSettings({target: 151, emji: false}))
  expect(result.current).toMatchObject({target: 151, emji: false, sleepCard: true})
  expect(rulesFrom(getSettings())).toMatchObject({target: 151, emji: false, sleepCard: false})
})

test('the record counts on from what is stored', () => {
  const {result} = renderHook(() => useRecord())
  const count = () => updateRecord(old => ({...old, hands: old.hands + 1, xp: old.xp + 6}))
  act(count)
  act(count)
  expect(result.current).toMatchObject({hands: 2, xp: 12, capots: 0})
})

test('a tip is shown once', () => {
  expect([tipSeen('play'), tipSeen('emji'), tipSeen('play')]).toEqual([false, false, true])
})

test('the table where the person sat is kept until it is left', () => {
  const {result} = renderHook(() => useKeptTable())
  act(() => keepTable({code: 'AB12'}))
  expect(result.current).toEqual({code: 'AB12'})
  act(() => keepTable(null))
  expect(result.current).toBeNull()
})
