/*
 * Checks that emptyComment clears the form of a comment that went out, even when its text lags
 * behind, but keeps a picture that did not go along.
 */
import {act, renderHook} from '@testing-library/react'
import {expect, test} from 'vitest'
import type {CommentMedia} from './submit'
import {emptyComment, useUnsentComment} from './unsent'

const picture = {type: 'image', image: {path: 'file:///lamp.jpg'}} as CommentMedia

// The columns after the name are the form as left, whether media went out, and the media that
// remains.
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
