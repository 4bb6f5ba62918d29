/*
 * Checks how the last unfinished game is noted, expires, is dismissed and is tied to an account.
 * The clock stands at NOON and is moved by hand, because a note's age and its order against a
 * dismissal are compared to the millisecond. Clearing after each test takes away the note alone,
 * not the record of a dismissal.
 */
import {i18n, type MessageDescriptor} from '@lingui/core'
import {act, renderHook} from '@testing-library/react'
import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import {newMatch} from '@/lib/mariass/engine'
import {newMatch as newRonda} from '@/lib/ronda/engine'
import {saveMatch} from '../mariass/saved'
import {getSettings} from '../mariass/settings'
import {saveMatch as saveRonda} from '../ronda/saved'
import {getSettings as getRondaSettings} from '../ronda/settings'
import {currentAccount} from '../session/current-account'
import {
  clearRecentGame,
  dismissRecentGame,
  getRecentGame,
  noteRecentGame,
  RECENT_GAME_TTL,
  setRecentGame,
  useRecentGame,
} from './recent'

const NOON = Date.UTC(2026, 11, 24, 12)
const names = ['Ali', 'Sidi', 'Mariem', 'Yahya']
const translate = (text: MessageDescriptor) => i18n._(text)

beforeEach(() => {
  i18n.loadAndActivate({locale: 'en', messages: {}})
  // Only Date is faked; timers and promises run as usual.
  vi.useFakeTimers({now: NOON, toFake: ['Date']})
})
afterEach(() => {
  clearRecentGame()
  vi.useRealTimers()
})

test('a game can be gone on with for twelve hours', () => {
  setRecentGame({game: 'sig', at: NOON - RECENT_GAME_TTL - 1})
  expect(getRecentGame()).toBeUndefined()
  // Exactly twelve hours is still in time, as isOver compares with >. One millisecond later the
  // same stored note is refused on reading.
  setRecentGame({game: 'sig', at: NOON - RECENT_GAME_TTL})
  expect(getRecentGame()).toMatchObject({game: 'sig'})
  vi.setSystemTime(NOON + 1)
  expect(getRecentGame()).toBeUndefined()
  // This one is stored, but reading gives out only games that LIVE_GAMES names.
  setRecentGame({game: 'chess'})
  expect(getRecentGame()).toBeUndefined()
})

test('a match that was dismissed comes back once it is played on', () => {
  const {result} = renderHook(() => useRecentGame())
  const {state} = newMatch({}, 1)
  const leave = (savedAt: number) =>
    act(() => {
      const scores: [number, number] = [120, 85]
      saveMatch({state: {...state, scores}, names, settings: getSettings(), savedAt})
      noteRecentGame('mariass', translate)
    })
  leave(NOON - 60_000)
  expect(result.current).toEqual({game: 'mariass', at: NOON - 60_000, label: '120 : 85'})
  act(dismissRecentGame)
  expect(result.current).toBeUndefined()
  // The dismissal is stamped NOON and this save is a minute older, so it is refused. The save at
  // NOON + 1000 is newer and gets through.
  leave(NOON - 60_000)
  expect(result.current).toBeUndefined()
  vi.setSystemTime(NOON + 1000)
  leave(NOON + 1000)
  expect(result.current).toMatchObject({at: NOON + 1000})

  act(() => clearRecentGame('ronda'))
  expect(result.current).toBeDefined()
  // With no saved match left, noting the game clears its old note.
  saveMatch(null)
  act(() => noteRecentGame('mariass', translate))
  expect(result.current).toBeUndefined()
})

test('three scores make no label', () => {
  const {state} = newRonda({players: 3}, 1)
  saveRonda({state, names: names.slice(0, 3), settings: getRondaSettings(), savedAt: NOON})
  noteRecentGame('ronda', translate)
  expect(getRecentGame()).toEqual({game: 'ronda', at: NOON})
  // Every object inherits toString; Object.hasOwn keeps it from being taken for a saved game and
  // called.
  noteRecentGame('toString', translate)
  expect(getRecentGame()).toMatchObject({game: 'ronda'})
})

test('a seat at a table of others is offered to whoever has it alone, also when the app starts anew', () => {
  const signIn = (did?: string) => currentAccount.set(did ? ({did} as never) : undefined)
  signIn('did:plc:amina')
  setRecentGame({game: 'sig', params: {code: 'AB12'}})
  signIn('did:plc:youssef')
  expect(getRecentGame()).toBeUndefined()
  signIn()
  signIn('did:plc:amina')
  expect(getRecentGame()).toMatchObject({params: {code: 'AB12'}})
  // The screen of a table that an account leaves goes after the account.
  signIn('did:plc:youssef')
  // The did is handed in because the current account is already the next one; without it the seat
  // would be noted as theirs.
  setRecentGame({game: 'sig', params: {code: 'CD34'}, did: 'did:plc:amina'})
  expect(getRecentGame()).toBeUndefined()
  // Without a table code no did is kept, so the note also holds when nobody is signed in.
  setRecentGame({game: 'ronda'})
  signIn()
  expect(getRecentGame()).toEqual({game: 'ronda', at: NOON})
})
