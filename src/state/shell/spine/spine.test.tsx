import {act, renderHook} from '@testing-library/react'
import {beforeEach, expect, test, vi} from 'vitest'
import {resetAccountData} from '@/base/account-scope'
import {
  closeSpineComments,
  openSpineComments,
  openSpinePostMenu,
  openSpineShare,
  useSpineComments,
} from '@/state/posts/island-bus'
import {
  getSpineSearch,
  resetSpineSearch,
  setSpineSearch,
  useSpineSearch,
  useWordsOfPage,
} from '@/state/search/search'
import {
  openStripSearch,
  rememberHandedOn,
  returnToSearchPage,
  useStripSearch,
} from '@/state/search/strip-search'
import {
  closeRoomView,
  openRoomView,
  type RoomView,
  roomViewGone,
  useRoomOut,
  useRoomViewLeaving,
} from '@/state/stays/room-view'
import {mirrorWatch, spineSeekActive, spineWatchDuration, spineWatchProgress} from './context'

beforeEach(() => void resetAccountData())

test('a search that went to the assistant opens again as it was, once', () => {
  const {result} = renderHook(useStripSearch)
  act(() => openStripSearch({mode: 'ask', query: 'old', over: 'profile'}))
  act(() => {
    rememberHandedOn('search', 'tea')
    expect(returnToSearchPage()).toBe(true)
  })
  expect(result.current).toMatchObject({mode: 'search', query: 'tea', over: 'home'})
  expect(returnToSearchPage()).toBe(false)

  rememberHandedOn('search', 'tea')
  act(() => openStripSearch({mode: 'ask'}))
  expect(returnToSearchPage()).toBe(false)
})

test('the next account finds nothing that the last one typed or searched', () => {
  const {result} = renderHook(() => [useStripSearch(), useSpineSearch().query])
  act(() => {
    openStripSearch({mode: 'search', query: 'tea'})
    setSpineSearch({query: 'a secret', scope: 'Users', room: 'orders', browse: true})
    rememberHandedOn('search', 'tea')
  })
  act(() => expect(resetAccountData()).toEqual([]))
  expect(result.current).toEqual([null, ''])
  expect(getSpineSearch()).toMatchObject({scope: 'Top', room: 'global', browse: false})
  expect(returnToSearchPage()).toBe(false)
})

test('the room view plays its exit before it is gone', () => {
  const {result} = renderHook(() => [useRoomOut('1'), useRoomOut('2'), useRoomViewLeaving()])
  const seen = (step: () => void) => {
    act(step)
    return result.current
  }
  expect(seen(closeRoomView)).toEqual([false, false, false])
  expect(seen(() => openRoomView({stay: {id: '1'}} as RoomView))).toEqual([true, false, false])
  expect(seen(closeRoomView)).toEqual([true, false, true])
  expect(seen(roomViewGone)).toEqual([false, false, false])
})

test('each post island gets its kind', () => {
  const {result} = renderHook(useSpineComments)
  const summons = {postUri: 'at://a', post: {} as never, richText: {} as never}
  for (const [open, kind] of [
    [openSpineComments, undefined],
    [openSpineShare, 'share'],
    [openSpinePostMenu, 'post-menu'],
  ] as const) {
    act(() => open(summons))
    expect(result.current).toEqual({...summons, kind})
  }
  act(closeSpineComments)
  expect(result.current).toBeNull()
})

test('a player leaves the position to the finger that scrubs', () => {
  mirrorWatch(5, 20)
  expect(spineWatchProgress.get()).toBe(0.25)
  spineSeekActive.set(true)
  mirrorWatch(10, 40)
  mirrorWatch(10, 0)
  expect([spineWatchProgress.get(), spineWatchDuration.get()]).toEqual([0.25, 40])
  spineSeekActive.set(false)
  mirrorWatch(50, 40)
  expect(spineWatchProgress.get()).toBe(1)
})

test('writing the same words again is heard: somebody pressed send twice', () => {
  const heard = vi.fn()
  const {result} = renderHook(() => {
    heard()
    return useSpineSearch()
  })
  act(() => setSpineSearch({submitted: ''}))
  expect(heard).toHaveBeenCalledTimes(2)
  act(resetSpineSearch)
  expect(result.current.submitted).toBe('')
})

test('what is typed for a page waits while another one is in front, as long as there is the page', () => {
  const {rerender} = renderHook(([isThere, isInFront]) => useWordsOfPage(isThere, isInFront), {
    initialProps: [true, true],
  })
  setSpineSearch({open: true, inline: true, focused: true, query: 'and for'})
  rerender([true, false])
  expect(getSpineSearch()).toMatchObject({open: false, focused: false, query: ''})
  rerender([true, true])
  expect(getSpineSearch()).toMatchObject({open: true, focused: false, query: 'and for'})
  rerender([false, true])
  rerender([true, true])
  expect(getSpineSearch()).toMatchObject({open: false, query: ''})
})
