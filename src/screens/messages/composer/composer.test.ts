/*
 * Checks the plain functions behind the composer, without rendering anything: finding and matching
 * links to posts, staging picked files, the size limit and the address of an answered picture.
 */
import {expect, test} from 'vitest'
import {MIRVAK_API_URL} from '@/env'
import {toZudiAppUrl} from '@/lib/links/urls'
import {CHAT_UPLOAD_LIMITS} from '@/lib/messages/limits'
import {resolveReplyMediaUrl} from '@/lib/messages/reply-media'
import {findPostLink, leadsTo, postUriOf} from './quoted-post'
import {assetOf, isTooLarge, stage} from './staging'

/**
 * Uses the app's own link builder, so the tests don't depend on the host that it writes.
 */
const page = (author: string, rkey: string) => toZudiAppUrl(`/profile/${author}/post/${rkey}`)

test('the last link to a post is the one that is quoted', () => {
  const text = `${page('a.test', '1')} and ${page('b.test', '2')}, see https://other.test/post/3`
  expect(findPostLink(text)).toBe(page('b.test', '2'))
  expect(findPostLink('Nothing here, not even https://other.test/profile/a/post/3')).toBeUndefined()
  expect(postUriOf(page('b.test', '2'))).toBe('at://b.test/app.zudi.feed.post/2')
  // The address names its author by DID and the link by handle, yet they match, because the key
  // alone is compared. Key 12 fails, as the address ends in /2, and the third link fails for its
  // foreign host.
  const uri = 'at://did:plc:b/app.zudi.feed.post/2'
  expect(
    [page('b.test', '2'), page('b.test', '12'), 'https://other.test/profile/b/post/2'].map(url =>
      leadsTo(url, uri),
    ),
  ).toEqual([true, false, false])
})

/**
 * Width and height of 0 stand for unknown: no ratio can be reckoned from them, so 1.78 is
 * expected.
 */
const film = {path: 'f', mime: 'video/mp4', size: 10, width: 0, height: 0}

test('a film is staged with its length in seconds, and with what is usual where the phone knows nothing', () => {
  const staged = stage(assetOf({...film, duration: 12_500}))
  expect(staged).toMatchObject({
    type: 'video',
    params: {duration: 12.5, aspectRatio: 1.78, fileName: 'video.mp4'},
  })
  expect(stage(assetOf(film)).params.duration).toBe(0)
  // With an empty mime and no duration a file counts as an image. The size of 0 turns into
  // undefined, and 400 / 200 gives the ratio 2.
  const photo = stage(assetOf({path: 'p', mime: '', size: 0, width: 400, height: 200}))
  expect(photo).toEqual({
    type: 'image',
    params: {
      uri: 'p',
      mimeType: 'image/jpeg',
      fileName: 'photo.jpg',
      size: undefined,
      aspectRatio: 2,
    },
  })
})

test('a photo may be as large as the limit, and one of unknown size passes', () => {
  const photo = (fileSize?: number) => isTooLarge({uri: 'p', kind: 'image', fileSize})
  // Exactly the limit still passes; one byte more does not.
  const most = CHAT_UPLOAD_LIMITS.image
  expect([photo(most), photo(most + 1), photo()]).toEqual([false, true, false])
})

test('an answered picture lies at the backend when its address begins there', () => {
  expect(
    ['', undefined, '/files/1', 'https://cdn.test/1', 'blob:1'].map(resolveReplyMediaUrl),
  ).toEqual(['', '', `${MIRVAK_API_URL}/files/1`, 'https://cdn.test/1', 'blob:1'])
})
