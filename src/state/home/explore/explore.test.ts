import {beforeEach, expect, test, vi} from 'vitest'
import {resetAccountData} from '@/base/account-scope'
import type {SentenceAction} from '@/lib/actions/action'
import {closeSpineInbox, spineInboxSummons} from '@/state/messages/inbox-island/inbox'
import {hubEntries, resetHubPages} from '@/state/shell/hub/entries'
import {getStage} from '@/state/shell/spine/stage'
import * as flight from '@/state/stories/stories-flight/flight'
import {forgetDone, getAction, replaceAction, setSlots, takeTabAction} from './action'
import {currentHold, openAskRoom, setRiding} from './ask'
import {beginAction, beginRideTo} from './begin'
import {getExploreTab, leaveBusinessTab, setExploreTab} from './tab'
import {BUSINESS, DO, EAT, FOLLOWING, isTopicTab, ownsTab, STAYS, SUGGESTED} from './tabs'

const action = (key: SentenceAction['key'], more?: Partial<SentenceAction>): SentenceAction => ({
  key,
  slots: {},
  editing: null,
  inTab: true,
  ...more,
})

beforeEach(() => {
  // What moves with a tab must not outlive the test.
  vi.useFakeTimers()
  resetAccountData()
})

test('each tab keeps its sentence while another is in front', () => {
  setExploreTab(STAYS)
  replaceAction(action('stay'))
  setSlots({guests: {value: 3, weak: false}})
  setExploreTab(EAT)
  expect(getAction()).toBeUndefined()
  replaceAction(action('eat'))
  setExploreTab(STAYS)
  expect(getAction()?.slots.guests?.value).toBe(3)
  setExploreTab(EAT)
  expect(getAction()?.key).toBe('eat')
})

test('whoever rides to what begins on a later day is asked when', () => {
  const begin = vi.fn()
  const empty = beginAction.fill(begin)
  const asksWhen = (startsAt: string) => {
    beginRideTo({label: 'The inn'}, startsAt)
    return 'at' in begin.mock.lastCall![1]
  }
  expect([new Date().toISOString(), '2099-01-02T12:00:00Z'].map(asksWhen)).toEqual([false, true])
  empty()
})

test('a sentence from elsewhere goes along, whatever is parked', () => {
  setExploreTab(STAYS)
  replaceAction(action('stay'))
  setExploreTab(EAT)
  const ride = action('ride', {inTab: false})
  replaceAction(ride)
  setExploreTab(STAYS)
  expect(getAction()).toBe(ride)
  expect(takeTabAction(STAYS)?.key).toBe('stay')
  expect(takeTabAction(STAYS)).toBeUndefined()
})

test('business leads back to the tab before it, and leaves the faces where they are', () => {
  const away = vi.spyOn(flight, 'driveTabAway')
  setExploreTab(FOLLOWING)
  away.mockClear()
  setExploreTab(BUSINESS)
  setExploreTab(BUSINESS)
  expect(away).not.toHaveBeenCalled()
  leaveBusinessTab()
  expect(getExploreTab()).toBe(FOLLOWING)
  expect(away).toHaveBeenCalledExactlyOnceWith(false)
  setExploreTab(DO)
  expect(away).toHaveBeenLastCalledWith(true)
})

test('no sentence tells of a bed whose booking was cancelled, wherever it waits', () => {
  const done = {id: 'roof', label: 'The roof room is yours'}
  setExploreTab(STAYS)
  replaceAction(action('stay', {done}))
  forgetDone('another')
  expect(getAction()?.done).toEqual(done)
  setExploreTab(EAT)
  forgetDone('roof')
  expect(takeTabAction(STAYS)).toBeUndefined()
})

test('a sentence belongs to one tab, also among topics', () => {
  const jazz = action('topic', {slots: {what: {value: 'jazz', weak: false}}})
  expect([isTopicTab('jazz'), isTopicTab(EAT), isTopicTab(SUGGESTED)]).toEqual([true, false, false])
  expect([ownsTab(jazz, 'jazz'), ownsTab(jazz, 'tea'), ownsTab(jazz, DO)]).toEqual([
    true,
    false,
    false,
  ])
  expect(ownsTab(action('eat', {inTab: false}), EAT)).toBe(false)
})

test('the stage holds what the explore page asks of it', () => {
  setRiding(true, 'ask')
  expect(currentHold()).toBe('ask')
  setRiding(false)
  expect(currentHold()).toBe('none')
})

test.each([['ride'], ['eat']])('the assistant opens the page "%s" with its session', name => {
  closeSpineInbox()
  resetHubPages()
  openAskRoom('', {name, session: 's1'})
  expect(spineInboxSummons()).toMatchObject({page: name, pageSession: 's1'})
  openAskRoom('', {name, session: 's2'})
  expect(hubEntries().at(-1)?.route).toEqual({name, session: 's2'})
  expect(getStage().room, 'a room would hold the stage for good').toBeNull()
})
