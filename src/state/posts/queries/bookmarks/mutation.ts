import {type QueryClient, useMutation, useQueryClient} from '@tanstack/react-query'
import type {PostView} from '@/atproto/lexicon/feed'
import {createSerial} from '@/base/serial'
import {isCancelledError, isNetworkError} from '@/lib/errors/kinds'
import {logger} from '@/logger'
import {currentPost, updatePostShadow} from '@/state/cache/post-shadow'
import {whileSignedIn} from '@/state/cache/toggle'
import {useAgent} from '@/state/session'
import {optimisticallyDeleteBookmark, optimisticallySaveBookmark} from './query'

type BookmarkChange = {action: 'create'; post: PostView} | {action: 'delete'; uri: string}

/** Quick presses on a post reach the server in their order. */
const inLine = createSerial()

/** What the server holds of a post that is being changed, and how many changes are on their way. */
const lines = new Map<string, {isSaved: boolean; waiting: number}>()

/** Saves a post, or takes it from the saved ones. It shows at once. */
export function useBookmarkMutation() {
  const agent = useAgent()
  const queryClient = useQueryClient()
  return useMutation({
    mutationFn: (change: BookmarkChange) => changeBookmark(change, agent, queryClient),
  })
}

async function changeBookmark(
  change: BookmarkChange,
  agent: ReturnType<typeof useAgent>,
  queryClient: QueryClient,
) {
  const write = () => {
    if (change.action === 'delete') {
      return agent.call('app.zudi.bookmark.deleteBookmark', {uri: change.uri})
    }
    const {uri, cid} = change.post
    return agent.call('app.zudi.bookmark.createBookmark', {uri, cid})
  }

  const isCurrent = whileSignedIn()
  const bookmarked = change.action === 'create'
  const uri = change.action === 'create' ? change.post.uri : change.uri
  const key = `${agent.did} ${uri}`
  const line = lines.get(key) ?? {isSaved: !bookmarked, waiting: 0}
  lines.set(key, line)
  line.waiting++
  updatePostShadow(queryClient, uri, {bookmarked})
  try {
    await inLine(key, () => write())
    line.isSaved = bookmarked
  } catch (error) {
    // A later press decides for itself what shows.
    if (line.waiting === 1 && isCurrent()) {
      updatePostShadow(queryClient, uri, {bookmarked: line.isSaved})
    }
    if (!isNetworkError(error) && !isCancelledError(error)) {
      logger.error('bookmark mutation failed', {
        bookmarkAction: change.action,
        safeMessage: error,
      })
    }
    throw error
  } finally {
    if (--line.waiting === 0) lines.delete(key)
  }
  if (!isCurrent()) return
  if (change.action === 'create') {
    optimisticallySaveBookmark(queryClient, currentPost(change.post))
  } else optimisticallyDeleteBookmark(queryClient, change)
}
