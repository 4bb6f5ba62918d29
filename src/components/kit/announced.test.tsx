/*
 * Follows one hook through a series of rerenders, each judged by what it added to the
 * announcements.
 */
import {renderHook} from '@testing-library/react'
import {expect, test} from 'vitest'
import {preview} from '@/platform/preview'
import {useAnnounced} from './announced'

test('a line is read aloud as it comes up, as it changes, and when it is asked for again', () => {
  const {rerender} = renderHook(({words, asked}) => useAnnounced(words, asked), {
    initialProps: {words: undefined as string | undefined, asked: undefined as object | undefined},
  })
  // `splice(0)` also empties the record, so each expectation sees its own rerender alone.
  const heard = (words?: string, asked?: object) => {
    rerender({words, asked})
    return preview.announced.splice(0)
  }
  const once = {}
  expect(heard('Too short')).toEqual(['Too short'])
  expect(heard('Too short')).toEqual([])
  expect(heard('Too long')).toEqual(['Too long'])
  expect(heard()).toEqual([])
  expect(heard('Too long', once)).toEqual(['Too long'])
  expect(heard('Too long', once)).toEqual([])
  // The words are unchanged here; a new object alone has them read again.
  expect(heard('Too long', {})).toEqual(['Too long'])
})
