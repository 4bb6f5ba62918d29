/*
 * Checks two handovers from the camera, photos for a catalogue and media for a comment: only what
 * was asked for is kept, the first answer counts, and it is taken once, by the one who asked.
 */
import {beforeEach, expect, test} from 'vitest'
import {resetAccountData} from '@/base/account-scope'
import {
  catalogPhotoLimit,
  deliverCatalogPhotos,
  requestCatalogPhotos,
  takeCatalogPhotos,
} from './catalog-photos'
import {deliverCommentMedia, stashCommentDraft, takeCommentReturn} from './comment-return'

// The void keeps the result from vitest, which would run a returned function as a cleanup.
beforeEach(() => void resetAccountData())

test('a catalogue gets as many photos as it has room for, once', () => {
  const five = ['a', 'b', 'c', 'd', 'e']
  deliverCatalogPhotos(five)
  for (const [limit, taken] of [
    [3, ['a', 'b', 'c']],
    [0, ['a']],
  ] as const) {
    requestCatalogPhotos('one', limit)
    expect([catalogPhotoLimit(), takeCatalogPhotos('one')]).toEqual([taken.length, null])
    deliverCatalogPhotos(five)
    deliverCatalogPhotos(['f'])
    expect(takeCatalogPhotos('two')).toBeNull()
    expect(takeCatalogPhotos('one')).toEqual(taken)
    expect(takeCatalogPhotos('one')).toBeNull()
  }
  requestCatalogPhotos('one', 2)
  // Null is an answer too: it ends the request, so the photo after it is dropped and the limit is
  // back at 1.
  deliverCatalogPhotos(null)
  deliverCatalogPhotos(['a'])
  expect([takeCatalogPhotos('one'), catalogPhotoLimit()]).toEqual([null, 1])
})

test('a comment comes back to its own post, with the first answer of the camera', () => {
  const media = {type: 'image', image: {}} as never
  deliverCommentMedia(media)
  stashCommentDraft('post', 'Look')
  expect(takeCommentReturn('post')).toBeUndefined()
  // The empty answer is kept as media: null, and the draft still comes back with it.
  deliverCommentMedia(null)
  deliverCommentMedia(media)
  expect(takeCommentReturn('another')).toBeUndefined()
  expect(takeCommentReturn('post')).toEqual({draft: 'Look', media: null})
  expect(takeCommentReturn('post')).toBeUndefined()
})
