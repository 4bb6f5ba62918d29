import {act, renderHook} from '@testing-library/react'
import {beforeEach, expect, test} from 'vitest'
import {resetAccountData} from '@/base/account-scope'
import {closeSpineAsk, openSpineAsk, reopenSpineAsk, useSpineAsk} from '@/state/assistant/island'
import {
  closeProfileIsland,
  openProfileIsland,
  reopenProfileIsland,
  useProfileIsland,
} from './requests'

beforeEach(() => void resetAccountData())

test('an open island keeps its account; a closed one can open on it again', () => {
  const {result} = renderHook(useProfileIsland)
  const did = (step: () => void) => {
    act(step)
    return result.current?.did
  }
  expect(did(reopenProfileIsland)).toBeUndefined()
  expect(did(() => openProfileIsland({did: 'a', show: 'share'}))).toBe('a')
  expect(did(() => openProfileIsland({did: 'b', show: 'share'}))).toBe('a')
  expect(did(closeProfileIsland)).toBeUndefined()
  expect(did(reopenProfileIsland)).toBe('a')
  expect(did(resetAccountData)).toBeUndefined()
  expect(did(reopenProfileIsland)).toBeUndefined()
})

test('an ask opens again on its subject, without the old conversation and question', () => {
  const {result} = renderHook(useSpineAsk)
  act(() => openSpineAsk({post: 'p'}, {whole: true}))
  act(() => openSpineAsk({post: 'q'}, {conversation: 'c1', query: ' why? '}))
  expect(result.current).toEqual({
    open: true,
    context: {post: 'q'},
    vorn: true,
    whole: false,
    conversation: 'c1',
    query: 'why?',
    drawer: false,
  })
  act(closeSpineAsk)
  expect(result.current).toMatchObject({open: false, query: 'why?'})
  act(reopenSpineAsk)
  expect(result.current).toEqual({
    open: true,
    context: {post: 'q'},
    vorn: true,
    whole: false,
    conversation: null,
    query: '',
    drawer: false,
  })
})
