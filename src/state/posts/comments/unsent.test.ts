/*
 * Checks the store of unsent comments through its hook: what `emptyComment` clears or leaves once
 * a comment goes out, and how a kept comment is marked when the file of its picture is gone.
 */
import {act, renderHook} from '@testing-library/react'
import {expect, test, vi} from 'vitest'
import {currentAccount} from '@/state/session/current-account'
import {account} from '@/storage'
import type {CommentMedia} from './submit'
import {type Answered, emptyComment, useUnsentComment} from './unsent'

// Every file counts as gone, so a picture is marked lost as soon as its kept comment is unpacked.
vi.mock('@/platform/files', () => ({isFileThere: async () => false}))

const picture = {type: 'image', image: {path: 'file:///lamp.jpg'}} as CommentMedia

// "What a la" begins the sent text, so the form is cleared. An empty text begins any text, but a
// picture that the sent comment lacked keeps the form as it is.
test.each([
  ['it lacks the last letters', {text: 'What a la', media: picture}, true, undefined],
  ['another one has only a picture yet', {text: '', media: picture}, false, picture],
])(
  'a comment that goes out by itself leaves its form, picture and all: %s',
  (_, left, hasMedia, stays) => {
    const {result} = renderHook(() => useUnsentComment('at://did/post/1'))
    act(() => result.current[1](left))
    act(() =>
      emptyComment('at://did/post/1', {text: 'What a lamp', hasMedia, answered: 'at://did/post/1'}),
    )
    expect(result.current[0]).toEqual({text: '', ...(stays && {media: stays})})
  },
)

test.each([
  ['which was answered', 'at://did/post/3', undefined],
  ['whom its writer has chosen to answer next', 'at://did/post/1', 'at://did/post/3'],
])('a comment that goes out takes or leaves the one %s', (_, answered, stays) => {
  const {result} = renderHook(() => useUnsentComment('at://did/post/1'))
  const replyTo = {uri: 'at://did/post/3'} as Answered
  // `media` is named because parts are merged: a picture still held for this post would stay, and
  // make `emptyComment` return early.
  act(() => result.current[1]({text: 'Oh', media: undefined, replyTo}))
  act(() => emptyComment('at://did/post/1', {text: 'Oh', hasMedia: false, answered}))
  expect(result.current[0]).toMatchObject({text: ''})
  expect(result.current[0].replyTo?.uri).toBe(stays)
})

test('a comment waits until its writer has decided about a picture that the phone has cleared away', async () => {
  const did = 'did:plc:writer'
  const postUri = 'at://did/post/2'
  account.set([did, 'typed-comments'], {[postUri]: {text: 'This lamp', media: picture}})
  const {result} = renderHook(() => useUnsentComment(postUri))
  // The file check isn't awaited by the store; the async act lets it finish before the result is
  // read.
  await act(async () => currentAccount.set({did} as never))
  expect(result.current[0]).toEqual({text: 'This lamp', media: {...picture, isLost: true}})
})
