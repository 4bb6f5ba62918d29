import type {PostView} from '@/atproto/lexicon/feed'
import type {Output} from '@/atproto/lexicon/methods'
import {isType} from '@/atproto/lexicon/types'

type Page = Output<'app.zudi.bookmark.getBookmarks'>
export type Bookmark = Page['bookmarks'][number]

export type BookmarkRow =
  | {type: 'loading'; key: 'loading'}
  | {type: 'empty'; key: 'empty'}
  | {type: 'bookmark'; key: string; bookmark: Bookmark & {item: PostView}}
  | {type: 'bookmarkNotFound'; key: string; bookmark: Bookmark}

interface Loaded {
  isLoading: boolean
  error: unknown
  pages: Page[] | undefined
}

/** The rows of the list. What is there stays after an error: the list's end tells of that. */
export function bookmarkRows({isLoading, error, pages}: Loaded): BookmarkRow[] {
  if (isLoading) return [{type: 'loading', key: 'loading'}]
  if (!pages) return []
  const bookmarks = pages.flatMap(page => page.bookmarks)
  if (!bookmarks.length) return error ? [] : [{type: 'empty', key: 'empty'}]
  return bookmarks.flatMap(rowOf)
}

/** None for what can't be shown, such as the post of somebody who is blocked by now. */
function rowOf(bookmark: Bookmark): BookmarkRow[] {
  const {item, subject} = bookmark
  if (isType(item, 'app.zudi.feed.defs#postView')) {
    return [{type: 'bookmark', key: item.uri, bookmark: {...bookmark, item}}]
  }
  const isGone = isType(bookmark.item, 'app.zudi.feed.defs#notFoundPost')
  return isGone ? [{type: 'bookmarkNotFound', key: subject.uri, bookmark}] : []
}
