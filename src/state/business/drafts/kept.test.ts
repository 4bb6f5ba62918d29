/*
 * Runs the keeping, reading and forgetting of drafts against the real storages, with a faked clock
 * and a session that is set by hand. Each test begins with both storages empty and the same
 * account signed in. Time moves only where a test advances it, so the age and the order of the
 * drafts are exact.
 */
import {beforeEach, expect, test, vi} from 'vitest'
import {BLANK_DRAFT, draftForKind} from '@/lib/business/draft/draft'
import type {ProjectKind} from '@/lib/business/kind'
import {currentAccount} from '@/state/session/current-account'
import {account, device} from '@/storage'
import {forgetDraft, keepDraft, keptDraft} from './kept'

const ME = 'did:plc:zineb'
const DAY = 86_400_000
const signIn = (did?: string) => currentAccount.set(did ? ({did} as never) : undefined)
const draft = (kind: ProjectKind, name: string) => ({...draftForKind(BLANK_DRAFT, kind), name})
const names = () => [keptDraft('stay')?.draft.name, keptDraft('shop')?.draft.name]

beforeEach(() => {
  vi.useFakeTimers({now: 100 * DAY})
  device.removeAll()
  account.removeAll()
  signIn(ME)
})

test('one draft of each kind is kept for its account, for thirty days', () => {
  keepDraft(ME, 2, draft('stay', 'Dar Zineb'))
  vi.advanceTimersByTime(DAY)
  keepDraft(ME, 3, draft('shop', 'Bowls'))
  expect(keptDraft()).toMatchObject({step: 3, draft: {name: 'Bowls'}})
  // This goes under the other account's own key, so the stay of the account that is signed in
  // keeps its name.
  keepDraft('did:plc:amina', 1, draft('stay', 'Another'))
  expect(names()).toEqual(['Dar Zineb', 'Bowls'])
  // The stay is now 30 days and 1 ms old, just past the limit; the shop was kept a day later and
  // is still fresh.
  vi.advanceTimersByTime(29 * DAY + 1)
  expect(names()).toEqual([undefined, 'Bowls'])
  signIn()
  expect(keptDraft()).toBeNull()
})

test('only what was meant is forgotten', () => {
  keepDraft(ME, 2, draft('stay', 'Dar Zineb'))
  const {at} = keptDraft()!
  // The second keeping needs another `at`, or forgetting by the first one would take it too.
  vi.advanceTimersByTime(5)
  keepDraft(ME, 3, draft('stay', 'Dar Zineb'))
  keepDraft(ME, 1, draft('shop', 'Bowls'))
  forgetDraft('stay', at)
  expect(names()).toEqual(['Dar Zineb', 'Bowls'])
  forgetDraft('stay')
  expect(names()).toEqual([undefined, 'Bowls'])
  // Without a kind the newest draft goes. Here it is the last one, so the whole entry is unset.
  forgetDraft()
  expect(account.text([ME, 'drafts'])).toBeUndefined()
})

test('what was begun signed out goes to the first who signs in, unless they have something newer', () => {
  // The negative step is stored as it is and becomes 0 when it is read.
  keepDraft(undefined, -4, draft('stay', 'Dar Lina'))
  signIn()
  expect(keptDraft()).toBeNull()
  signIn(ME)
  expect(keptDraft()).toMatchObject({step: 0, draft: {name: 'Dar Lina'}})
  signIn('did:plc:amina')
  expect(keptDraft()).toBeNull()

  keepDraft(undefined, 1, draft('stay', 'Too late'))
  // The account's own draft is 5 ms newer and wins; the one from the device is still removed.
  vi.advanceTimersByTime(5)
  keepDraft(ME, 1, draft('stay', 'Newer'))
  signIn(ME)
  expect([keptDraft()?.draft.name, device.text(['projectWizardDraft'])]).toEqual([
    'Newer',
    undefined,
  ])
})

test('an older draft gets what it lacks, and a broken one is nothing', () => {
  const entry = {at: Date.now(), step: 1, draft: {kind: 'stay', name: 'Old'}}
  account.set([ME, 'drafts'], {stay: entry, shop: {at: Date.now()}})
  expect(keptDraft()?.draft).toEqual({...BLANK_DRAFT, kind: 'stay', name: 'Old'})
  // This text can't be parsed, and taking it over must leave the account's own drafts alone.
  device.set(['projectWizardDraft'], {at: Date.now(), step: 1, draft: '{'})
  expect(keptDraft('stay')?.draft.name).toBe('Old')
  account.set([ME, 'drafts'], 'nonsense')
  expect(keptDraft()).toBeNull()
})
