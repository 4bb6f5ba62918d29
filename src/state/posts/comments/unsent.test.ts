import {act, renderHook} from '@testing-library/react'
import {expect, test, vi} from 'vitest'
import {currentAccount} from '@/state/session/current-account'
import {account} from '@/storage'
import type {CommentMedia} from './submit'
import {emptyComment, useUnsentComment} from './unsent'

vi.mock('@/platform/files', () => ({isFileThere: async () => false}))

const picture = {type: 'image', image: {path: 'file:///lamp.jpg'}} as CommentMedia

test.each([
  ['it lacks the last letters', {text: 'What a la', media: picture}, true, undefined],
  ['another one has only a picture yet', {text: '', media: picture}, false, picture],
])(
  'a comment that goes out by itself leaves its form, picture and all: %s',
  (_, left, hasMedia, stays) => {
    const {result} = renderHook(() => useUnsentComment('at://did/post/1'))
    act(() => result.current[1](left))
    act(() => emptyComment('at://did/post/1', {text: 'What a lamp', hasMedia}))
    expect(result.current[0]).toEqual({text: '', ...(stays && {media: stays})})
  },
)

test('a comment waits until its writer has decided about a picture that the phone has cleared away', async () => {
  const did = 'did:plc:writer'
  const postUri = 'at://did/post/2'
  account.set([did, 'typed-comments'], {[postUri]: {text: 'This lamp', media: picture}})
  const {result} = renderHook(() => useUnsentComment(postUri))
  await act(async () => currentAccount.set({did} as never))
  expect(result.current[0]).toEqual({text: 'This lamp', media: {...picture, isLost: true}})
})
