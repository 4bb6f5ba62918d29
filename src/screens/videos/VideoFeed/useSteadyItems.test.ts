import {cleanup, renderHook} from '@testing-library/react'
import {afterEach, expect, test, vi} from 'vitest'
import {createActiveIndexStore} from '@/state/videos/active-index'
import type {VideoFeedItem} from '@/state/videos/items'
import {useSteadyItems} from './useSteadyItems'

afterEach(cleanup)

const entries = (keys: string) => keys.split('').map(_reactKey => ({_reactKey}) as VideoFeedItem)

test('the clip that is watched stays in front, whatever comes before it', () => {
  const store = createActiveIndexStore()
  const show = vi.fn()
  const pager = {current: {show}}
  const {result, rerender} = renderHook(
    ({list, isRenewed}) => useSteadyItems(list, store, pager, 800, isRenewed),
    {initialProps: {list: entries('abc'), isRenewed: false}},
  )
  store.set(2)
  const turnTo = (keys: string, isRenewed = false) => {
    rerender({list: entries(keys), isRenewed})
    expect(result.current.map(({_reactKey}) => _reactKey).join('')).toBe(keys)
    return [store.get(), show.mock.lastCall?.[0]]
  }
  expect(turnTo('xaybcd')).toEqual([4, 4])
  expect(turnTo('cd')).toEqual([0, 0])
  store.set(1)
  // What was watched has gone, and so has all behind it.
  expect(turnTo('c')).toEqual([0, 0])
  // Who asked for another list sees its top, or what they have gone on to.
  expect(turnTo('abc', true)).toEqual([0, 0])
  store.set(1)
  expect(turnTo('xabc', true)).toEqual([2, 2])
  // Where only the one in front was deleted, the next is watched.
  expect(turnTo('yxac')).toEqual([3, 3])
})
