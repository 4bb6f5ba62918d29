/*
 * Keeps the list of saved posts in the query cache, page by page, and edits the loaded pages so
 * that a save or a removal shows without a new request. Both edits pass through `changePages`,
 * which works on the one entry under `RQKEY()`. The finders exported at the end are built on a
 * walk over those same pages.
 */
import type {InfiniteData, QueryClient} from '@tanstack/react-query'
import type {PostView} from '@/atproto/lexicon/feed'
import type {Output} from '@/atproto/lexicon/methods'
import {isType} from '@/atproto/lexicon/types'
import {cachedData, findInPosts} from '@/state/cache/finders'
import {usePagedQuery} from '@/state/queries/paged'

const ROOT = 'bookmarks'
const PAGE_SIZE = 25

export const RQKEY = () => [ROOT]

type Page = Output<'app.zudi.bookmark.getBookmarks'>
type Pages = InfiniteData<Page>

/** The posts that the account has saved, the latest first. */
export function useBookmarksQuery() {
  return usePagedQuery(RQKEY(), (agent, cursor) =>
    agent.call('app.zudi.bookmark.getBookmarks', {limit: PAGE_SIZE, cursor}),
  )
}

/** Puts a post on top of the list that is already loaded. */
export function optimisticallySaveBookmark(queryClient: QueryClient, post: PostView) {
  const {uri, cid} = post
  const item: PostView = {...post, $type: 'app.zudi.feed.defs#postView'}
  const bookmark = {subject: {uri, cid}, createdAt: new Date().toISOString(), item}
  // An entry that the list already holds for this post goes first, so that saving twice leaves one
  // row and not two.
  optimisticallyDeleteBookmark(queryClient, {uri})
  // The other pages stay as they are, so a full first page of 25 grows to 26 when the post was not
  // in it.
  changePages(queryClient, ([first, ...others]) => [
    {...first, bookmarks: [bookmark, ...first.bookmarks]},
    ...others,
  ])
}

export function optimisticallyDeleteBookmark(queryClient: QueryClient, {uri}: {uri: string}) {
  changePages(queryClient, pages =>
    pages.map(page => ({
      ...page,
      bookmarks: page.bookmarks.filter(({subject}) => subject.uri !== uri),
    })),
  )
}

function changePages(queryClient: QueryClient, change: (pages: Page[]) => Page[]) {
  // With nothing loaded `data` is undefined and is handed back as it is, and `setQueryData` then
  // writes nothing.
  queryClient.setQueryData<Pages>(RQKEY(), data => data && {...data, pages: change(data.pages)})
}

function* cachedPosts(queryClient: QueryClient): Generator<PostView> {
  for (const {pages} of cachedData<Pages>(queryClient, ROOT)) {
    for (const {item} of pages.flatMap(({bookmarks}) => bookmarks)) {
      // Some of the saved posts are gone, or blocked by now.
      if (isType(item, 'app.zudi.feed.defs#postView')) yield item
    }
  }
}

export const {findAllPostsInQueryData, findAllProfilesInQueryData} = findInPosts(cachedPosts)
