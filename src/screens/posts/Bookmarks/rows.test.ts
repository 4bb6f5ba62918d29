/*
 * Checks which row types bookmarkRows gives while loading, once loaded, after an error and with
 * nothing saved. The bookmarks come from one fixture post, and only the $type of their item
 * differs.
 */
import {expect, test} from 'vitest'
import {post} from '@/lib/feeds/api/tuner/fixtures'
import {type Bookmark, bookmarkRows} from './rows'

const saved = (id: number, kind: string) => {
  const view = post('amina', id)
  const item = {...view, $type: `app.zudi.feed.defs#${kind}`}
  return {subject: {uri: view.uri, cid: view.cid}, createdAt: '', item} as Bookmark
}

test('saved posts stand in their order, what is gone among them, and stay after an error', () => {
  const pages = [
    {bookmarks: [saved(1, 'notFoundPost'), saved(2, 'blockedPost')]},
    {bookmarks: [saved(3, 'postView')]},
  ]
  // Each case names just what differs from an idle query without pages or error.
  const typesOf = (loaded: Partial<Parameters<typeof bookmarkRows>[0]>) =>
    bookmarkRows({isLoading: false, error: null, pages: undefined, ...loaded}).map(row => row.type)
  expect(typesOf({isLoading: true})).toEqual(['loading'])
  expect(typesOf({pages})).toEqual(['bookmarkNotFound', 'bookmark'])
  expect(typesOf({pages, error: new Error('next page')})).toEqual(['bookmarkNotFound', 'bookmark'])
  expect(typesOf({pages: [{bookmarks: []}]})).toEqual(['empty'])
  // A blocked post makes no row, yet 'empty' doesn't appear either, because that row depends on
  // the bookmarks and not on the rows left.
  expect(typesOf({pages: [{bookmarks: [saved(1, 'blockedPost')]}]})).toEqual([])
})
