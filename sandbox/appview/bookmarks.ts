/*
 * Keeps each account's bookmarks among its private data, as post URIs with the time of saving.
 * Creating and deleting change that collection, and listing pages through it and looks up each
 * post afresh.
 */
import {XrpcError} from '../http/errors'
import {account, type Family} from '../http/xrpc'
import {pageBy} from '../world/paging'
import {postOrReason} from './posts'
import {viewerOf} from './viewer'

const createBookmark = account(({world, viewer, input}) => {
  const uri = input.text('uri')
  input.text('cid')
  // Only the form of the URI is checked, not whether such a post exists.
  if (!/^at:\/\/[^/]+\/app\.zudi\.feed\.post\//.test(uri)) {
    throw new XrpcError('UnsupportedCollection', 'Only posts can be bookmarked')
  }
  world.network.privateOf(viewer).bookmarks.set(uri, new Date().toISOString())
})

const deleteBookmark = account(({world, viewer, input}) => {
  world.network.privateOf(viewer).bookmarks.delete(input.text('uri'))
})

const getBookmarks = account(call => {
  // Entries come in the order they were added, so reversing puts the latest first.
  const saved = [...call.world.network.privateOf(call.viewer).bookmarks].reverse()
  const page = pageBy(saved, call.input, ([uri]) => uri)
  // A bookmark whose record is gone stays in the list, with an empty cid.
  const bookmarks = page.items.map(([uri, createdAt]) => ({
    subject: {uri, cid: call.world.repos.get(uri)?.cid ?? ''},
    createdAt,
    item: postOrReason(viewerOf(call), uri) as never,
  }))
  return {bookmarks, cursor: page.cursor}
})

export const bookmarks: Family = {
  'app.zudi.bookmark.createBookmark': createBookmark,
  'app.zudi.bookmark.deleteBookmark': deleteBookmark,
  'app.zudi.bookmark.getBookmarks': getBookmarks,
}
