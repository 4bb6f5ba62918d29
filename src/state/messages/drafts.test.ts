import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import {account} from '@/storage'
import {keepDraft, readDraft, writeDraft} from './drafts'
import {forgetUnsent} from './unsent'

beforeEach(() => {
  vi.useFakeTimers()
})
afterEach(() => {
  vi.useRealTimers()
  account.removeAll()
})

/** What another run would find. */
const kept = (did: string) => account.get([did, 'message-drafts'])

test('what is typed is there again, per conversation and account, and gone once sent', () => {
  for (const text of ['F', 'Fr', 'Friday?']) keepDraft('did:plc:me', 'a', text)
  expect(kept('did:plc:me')).toBeUndefined()
  expect(readDraft('did:plc:me', 'a')).toBe('Friday?')
  keepDraft('did:plc:me', 'b', 'Soup')
  writeDraft()
  expect(kept('did:plc:me')).toEqual({a: 'Friday?', b: 'Soup'})
  expect(readDraft('did:plc:you', 'a')).toBe('')
  keepDraft('did:plc:me', 'a', '')
  expect(kept('did:plc:me')).toEqual({b: 'Soup'})
})

test('nothing comes back after its account has signed out', () => {
  keepDraft('did:plc:me', 'a', 'secret')
  forgetUnsent('did:plc:me')
  vi.runAllTimers()
  expect(kept('did:plc:me')).toBeUndefined()
  expect(readDraft('did:plc:me', 'a')).toBe('')
})
