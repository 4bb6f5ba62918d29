/*
 * Runs the search history hook against the `account` storage, with a session whose account the
 * tests change through `did`. Storage is emptied before each test, so no terms carry over. Writes
 * are wrapped in `act`, so the hook has drawn again before its result is read.
 */
import {act, renderHook} from '@testing-library/react'
import {beforeEach, expect, test, vi} from 'vitest'
import {account} from '@/storage'

let did: string | undefined = 'did:plc:amina'
vi.mock('@/state/session', () => ({useSession: () => ({currentAccount: did && {did}})}))

const {useSearchHistory} = await import('./history')

beforeEach(() => account.removeAll())

test('searches come back newest first, and the oldest make room', () => {
  did = 'did:plc:amina'
  const {result} = renderHook(useSearchHistory)
  const remember = (...terms: string[]) => act(() => terms.forEach(result.current.remember))
  // Tea goes in front of tea, the blanks add nothing, and the last tea moves up instead of
  // standing twice. Case counts, so Tea and tea are two terms.
  remember('tea', '  Tea ', '   ', 'constructor', 'tea')
  expect(result.current.terms).toEqual(['tea', 'constructor', 'Tea'])
  expect(result.current.at('constructor')).toBeGreaterThan(0)
  expect(result.current.at('toString')).toBe(0)

  act(() => result.current.remove('constructor'))
  expect(result.current.terms).toEqual(['tea', 'Tea'])
  expect(result.current.at('constructor')).toBe(0)

  // Two terms are left and 29 come in front, 31 in all: the cut to 30 drops Tea, the last one, and
  // its time with it.
  remember(...Array.from({length: 29}, (_, index) => `word ${index}`))
  expect(result.current.terms).toHaveLength(30)
  expect(result.current.terms.at(-1)).toBe('tea')
  expect(result.current.at('Tea')).toBe(0)
})

test('each account has its own, and guests one', () => {
  did = 'did:plc:amina'
  const {result, rerender} = renderHook(useSearchHistory)
  act(() => result.current.remember('tea'))
  did = undefined
  rerender()
  expect(result.current.terms).toEqual([])
  act(() => result.current.remember('sun'))
  act(() => result.current.forget())
  did = 'did:plc:amina'
  rerender()
  expect(result.current.terms).toEqual(['tea'])
})
