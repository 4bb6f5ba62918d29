import {act, renderHook} from '@testing-library/react'
import {beforeEach, expect, test, vi} from 'vitest'
import {resetAccountData} from '@/base/account-scope'
import {type AskBarOffer, setAskBarOffer, useAskBarOffer, useHomeBarOffer} from './bar-offer'
import {
  closeSpineInbox,
  isSpineInboxOpen,
  openSpineInbox,
  spineInboxAtMyProfile,
  spineInboxSummons,
  useSpineInboxSummons,
} from './inbox'
import {getInboxIsland, inboxIsland} from './view-state'

beforeEach(() => void resetAccountData())

test('an open island takes up a new voice request and nothing else', () => {
  vi.useFakeTimers({now: 5000, toFake: ['Date']})
  const {result} = renderHook(useSpineInboxSummons)
  act(() => openSpineInbox({page: 'ride', ask: {text: 'a taxi'}}))
  const first = result.current
  act(() => openSpineInbox({page: 'eat'}))
  expect(result.current).toBe(first)
  act(() => openSpineInbox({voice: true, page: 'eat'}))
  expect(result.current).toEqual({...first, voice: true, voiceAt: 5000})
  vi.useRealTimers()
})

test('a closed island opens afresh for a new request, and as it was without one', () => {
  openSpineInbox({page: 'ride', pageSession: 's1', atMyProfile: true, openRoom: 'news', voice: 1})
  closeSpineInbox()
  expect(isSpineInboxOpen()).toBe(false)
  openSpineInbox()
  expect(spineInboxSummons()).toMatchObject({page: 'ride', pageSession: 's1'})
  closeSpineInbox()
  openSpineInbox({search: true})
  expect(spineInboxSummons()).toMatchObject({page: null, pageSession: null, search: true})
  expect(spineInboxSummons()).toMatchObject({voice: null, voiceAt: 0, openRoom: 'news'})
  expect(spineInboxAtMyProfile()).toBe(true)
})

test('nothing that one account asked for opens for the next', () => {
  openSpineInbox({ask: {text: 'my secret'}, atMyProfile: true})
  inboxIsland.setQuery('my secret')
  expect(resetAccountData()).toEqual([])
  expect([isSpineInboxOpen(), spineInboxSummons().ask, spineInboxAtMyProfile()]).toEqual([
    false,
    null,
    false,
  ])
  expect(getInboxIsland().query).toBe('')
})

test('an offer shows on its own bar, and only its owner takes it back', () => {
  const offer: AskBarOffer = {kind: 'line', lead: 'Two drivers', label: 'Two drivers', hint: ''}
  const {result} = renderHook(() => [useAskBarOffer(), useHomeBarOffer()])
  const after = (step: () => void) => {
    act(step)
    return result.current
  }
  expect(after(() => setAskBarOffer(offer, 'home'))).toEqual([null, offer])
  expect(after(() => setAskBarOffer(null))).toEqual([null, offer])
  expect(after(() => openSpineInbox())).toEqual([null, null])
  expect(after(() => setAskBarOffer(offer))).toEqual([offer, null])
  expect(after(() => setAskBarOffer(null, 'home'))).toEqual([offer, null])
  expect(after(() => setAskBarOffer(null))).toEqual([null, null])
})

test('the end of a search empties the field and leaves a player alone', () => {
  inboxIsland.setStage('player')
  inboxIsland.startSearch()
  inboxIsland.setQuery('tea')
  inboxIsland.backToIsland()
  expect(getInboxIsland()).toEqual({tab: 'inbox', searching: false, query: '', stage: 'player'})
})
