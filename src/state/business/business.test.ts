/*
 * Follows the state of the business tab through its exported actions, including what outlives a
 * change of account and what does not. Each test starts signed in as the same account with the
 * tab's state reset.
 */
import {beforeEach, expect, test} from 'vitest'
import {resetAccountData} from '@/base/account-scope'
import {currentAccount} from '@/state/session/current-account'
import {getExploreTab, setExploreTab} from '../home/explore/tab'
import {BUSINESS, STAYS} from '../home/explore/tabs'
import {
  getBusiness,
  keptBusinessProject,
  leaveBusinessProject,
  openBusinessCreate,
  openBusinessStatus,
  openBusinessSwitch,
  openBusinessWork,
  setBusinessDraft,
  setBusinessSection,
} from './business'

/**
 * The reset empties the tab's state in memory, while the project stored under each account stays.
 * So the first account finds "one" again after the second was signed in.
 */
const signIn = (did: string) => {
  resetAccountData()
  currentAccount.set({did} as never)
}
beforeEach(() => signIn('did:plc:amina'))

test('the switcher keeps what was shown, and another project begins at its first part', () => {
  openBusinessStatus('one')
  setBusinessSection('money')
  openBusinessWork('did:plc:gallery')
  openBusinessSwitch()
  expect(getBusiness()).toMatchObject({
    mode: 'switch',
    projectId: 'one',
    workplace: 'did:plc:gallery',
    section: 'money',
  })
  // Opening the project that is already current keeps its section; only another id sets it back to
  // null.
  openBusinessStatus('one')
  expect(getBusiness().section).toBe('money')
  openBusinessStatus('two')
  expect(getBusiness().section).toBeNull()
})

test('each account comes back to its own project, and sees nothing of another’s', () => {
  openBusinessStatus('one')
  signIn('did:plc:zineb')
  expect([getBusiness().projectId, keptBusinessProject()]).toEqual([null, null])
  signIn('did:plc:amina')
  expect(keptBusinessProject()).toBe('one')
})

test('a business that was begun goes on, unless somebody starts anew', () => {
  openBusinessCreate('stay')
  setBusinessDraft(draft => ({...draft, name: 'Dar Lina'}), 'town')
  openBusinessStatus('one')
  // The draft that is under way comes back as the same object, so the open question stays "town"
  // instead of being worked out again.
  openBusinessCreate()
  expect(getBusiness()).toMatchObject({draft: {kind: 'stay', name: 'Dar Lina'}, editing: 'town'})
  // "exploring" is none of the known kinds, so the blank draft stays without one.
  openBusinessCreate('exploring', false)
  expect(getBusiness()).toMatchObject({draft: {kind: null, name: ''}, editing: 'what'})
})

test('a deleted project leaves no page behind', () => {
  // The order matters: stays come first, so that leaving the business tab has them to go back to.
  setExploreTab(STAYS)
  openBusinessStatus('one')
  setExploreTab(BUSINESS)
  // "two" is not the project on show, so the tab stays open.
  leaveBusinessProject('two')
  expect(getExploreTab()).toBe(BUSINESS)
  leaveBusinessProject('one')
  expect([getExploreTab(), getBusiness().projectId, keptBusinessProject()]).toEqual([
    STAYS,
    null,
    null,
  ])
})
