import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import type {MessageView} from '@/atproto/lexicon/chat'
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
  for (const text of ['F', 'Fr', 'Friday?']) keepDraft('did:plc:me', 'a', {text})
  expect(kept('did:plc:me')).toBeUndefined()
  expect(readDraft('did:plc:me', 'a')).toEqual({text: 'Friday?'})
  keepDraft('did:plc:me', 'b', {text: 'Soup'})
  writeDraft()
  expect(kept('did:plc:me')).toEqual({a: {text: 'Friday?'}, b: {text: 'Soup'}})
  expect(readDraft('did:plc:you', 'a')).toEqual({text: ''})
  keepDraft('did:plc:me', 'a', {text: ''})
  expect(kept('did:plc:me')).toEqual({b: {text: 'Soup'}})
})

test('a picked photo and a chosen reply wait with their words, and without any', () => {
  const staged = {type: 'image', params: {uri: 'file:///a.jpg'}} as const
  const replyingTo = {id: '1', text: 'When?'} as MessageView
  keepDraft('did:plc:me', 'a', {staged})
  keepDraft('did:plc:me', 'a', {text: 'Look', replyingTo})
  writeDraft()
  expect(readDraft('did:plc:me', 'a')).toEqual({text: 'Look', staged, replyingTo})
  keepDraft('did:plc:me', 'a', {text: ''})
  keepDraft('did:plc:me', 'a', {staged: undefined})
  expect(readDraft('did:plc:me', 'a')).toMatchObject({text: '', replyingTo})
  keepDraft('did:plc:me', 'a', {replyingTo: undefined})
  expect(kept('did:plc:me')).toBeUndefined()
})

test('nothing comes back after its account has signed out', () => {
  keepDraft('did:plc:me', 'a', {text: 'secret'})
  forgetUnsent('did:plc:me')
  vi.runAllTimers()
  expect(kept('did:plc:me')).toBeUndefined()
  expect(readDraft('did:plc:me', 'a')).toEqual({text: ''})
})
