import type {QueryClient} from '@tanstack/react-query'
import {useSyncExternalStore} from 'react'
import type {PostView} from '@/atproto/lexicon/feed'
import {createStore} from '@/base/store'
import {createChannels} from './channels'
import {findPosts} from './finders'
import {
  isTold,
  type OwnMarks,
  ownMarksOn,
  recordOwnMarks,
  subscribeOwnEngagement,
} from './own-engagement'
import {createShadows, type Shadow} from './shadowed'

/** What changed since a post's views were loaded. A field that is there counts, even when empty. */
interface PostShadow {
  /** The address of the own like record, or "pending" while it is written. */
  likeUri: string | undefined
  repostUri: string | undefined
  isDeleted: true
  /** With the replies that were written on this phone since. */
  optimisticReplyCount: number | undefined
  pinned: boolean
  bookmarked: boolean
  /** A quote that was detached, or attached again. */
  embed: PostView['embed']
}

/** Stands in the place of a view whose post the user has deleted. */
export const POST_TOMBSTONE = Symbol('PostTombstone')

const shadows = createShadows<PostView, PostShadow, OwnMarks | undefined>(
  ownMarksOn,
  (view, fields, own) => {
    const before = view.viewer
    if (!Object.keys(fields).length && isTold(before, own)) return view
    const known = {...before, ...own}
    const like = ('likeUri' in fields ? fields.likeUri : known.like) || undefined
    const repost = ('repostUri' in fields ? fields.repostUri : known.repost) || undefined
    const bookmarked = 'bookmarked' in fields ? fields.bookmarked : known.bookmarked
    return {
      ...view,
      embed: fields.embed ?? view.embed,
      likeCount: recount(view.likeCount, before?.like, like),
      repostCount: recount(view.repostCount, before?.repost, repost),
      bookmarkCount: recount(view.bookmarkCount, before?.bookmarked, bookmarked),
      replyCount: fields.optimisticReplyCount ?? view.replyCount,
      viewer: {...before, like, repost, bookmarked, pinned: fields.pinned ?? before?.pinned},
    }
  },
)

/** The server's count holds what the user had done by then; what changed since is added or taken off. */
function recount(count: number | undefined, before: unknown, now: unknown): number | undefined {
  const change = Number(Boolean(now)) - Number(Boolean(before))
  return change ? Math.max(0, (count ?? 0) + change) : count
}

const news = createChannels<Partial<PostShadow>>()

/** The network's service may go on sending a post for a while after it is gone. */
const deletedPosts = createStore<ReadonlySet<string>>(new Set())

/** The addresses of what was deleted on this phone, for lists to leave out. Another set after each. */
export const useDeletedPosts = () => deletedPosts.useValue()

/** A list of posts without those that were deleted since it was read. */
export function useWithoutDeleted<List extends readonly Pick<PostView, 'uri'>[] | undefined>(
  posts: List,
): List {
  const deleted = useDeletedPosts()
  return posts?.some(({uri}) => deleted.has(uri))
    ? (posts.filter(({uri}) => !deleted.has(uri)) as unknown as List)
    : posts
}

subscribeOwnEngagement(({postUris}) => {
  for (const uri of postUris) news.tell(uri, {})
})

/**
 * Shows a change of a post at once, wherever the post is shown, and redraws nothing else. A like, a repost
 * and a bookmark hold for views that come later, too: those may be loaded while it is being written.
 */
export function updatePostShadow(
  queryClient: QueryClient,
  postUri: string,
  fields: Partial<PostShadow>,
) {
  if (fields.isDeleted) deletedPosts.set(before => new Set(before).add(postUri))
  for (const view of findPosts(queryClient, postUri)) shadows.lay(view, fields)
  const marks: OwnMarks = {
    ...('likeUri' in fields && {like: fields.likeUri}),
    ...('repostUri' in fields && {repost: fields.repostUri}),
    ...('bookmarked' in fields && {bookmarked: fields.bookmarked}),
  }
  if (Object.keys(marks).length) recordOwnMarks(postUri, marks)
  news.tell(postUri, fields)
}

export function usePostShadow(post: PostView): Shadow<PostView> | typeof POST_TOMBSTONE {
  const {uri} = post
  return useSyncExternalStore(
    redraw =>
      news.listen(uri, fields => {
        // A quote or a copy that is on screen is in no cache.
        shadows.lay(post, fields)
        redraw()
      }),
    () => (deletedPosts.get().has(uri) ? POST_TOMBSTONE : shadows.merged(post)),
  )
}

/** What was laid over this very view, for code outside of views. */
export const dangerousGetPostShadow = (post: PostView) => shadows.fieldsOn(post)

/** The post as it stands at this moment, for code outside of views. */
export const currentPost = shadows.merged

/** Counts a reply that the user has just written or deleted, wherever the post that it answers is shown. */
export function countOwnReply(queryClient: QueryClient, postUri: string, change: 1 | -1 = 1) {
  const [view] = findPosts(queryClient, postUri)
  if (!view) return
  const {replyCount = 0} = currentPost(view)
  updatePostShadow(queryClient, postUri, {
    optimisticReplyCount: Math.max(0, replyCount + change),
  })
}
