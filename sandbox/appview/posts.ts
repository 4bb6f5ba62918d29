/*
 * Turns stored posts into the views that feeds and threads show, as seen by one viewer. `feedView`
 * wraps `postView` with the posts around a reply and, for a repost, with who reposted it.
 * Neighbouring posts go through `postOrReason`, which puts a placeholder where a post is gone or
 * blocked. Counts and the viewer's own state are read from the network each time, so a new like
 * shows in the next view.
 */
import type {
  BlockedPost,
  FeedReply,
  FeedViewPost,
  NotFoundPost,
  Post,
  PostView,
  PostViewerState,
  ReplyPostView,
  Repost,
  ThreadgateView,
} from '@/atproto/lexicon/feed'
import {mayQuote, mayReply} from '../world/gates'
import type {Stored} from '../world/repos'
import {embedView} from './embeds'
import {listBasic} from './things'
import type {Viewer} from './viewer'

export function postView(viewer: Viewer, post: Stored<Post>, quoteDepth = 0): PostView {
  const {network} = viewer.world
  const {uri, cid, did, value, indexedAt} = post
  // Bare numbers of likes and reposts that have no records behind them. They are added to the
  // counted records below; replies and quotes are counted from the network alone.
  const strangers = network.strangers.get(uri)
  return {
    uri,
    cid,
    author: viewer.basic(did),
    record: value,
    embed: embedView(viewer, post, quoteDepth),
    replyCount: network.replies.get(uri)?.size ?? 0,
    repostCount: network.reposts.to(uri).size + (strangers?.reposts ?? 0),
    likeCount: network.likes.to(uri).size + (strangers?.likes ?? 0),
    quoteCount: network.quotes.get(uri)?.size ?? 0,
    bookmarkCount: 0,
    indexedAt,
    viewer: viewerState(viewer, post),
    labels: viewer.labels(uri, did, value.labels, indexedAt),
    threadgate: threadgateView(viewer, rootOf(post)),
    ...offerOf(viewer, post),
  }
}

const OFFERED: Record<string, number> = {lanterns: 120, glaze: 340}

/** The own services tell what can be bought with two of the posts. */
function offerOf({world, isOwnService}: Viewer, {uri, did}: Stored<Post>) {
  // The table has names, not uris, so each name is resolved and compared with this post. For other
  // posts the function returns undefined, and spreading that into the view adds no field.
  const name = Object.keys(OFFERED).find(one => world.postsByName.get(one) === uri)
  if (!name || !isOwnService) return
  const price = OFFERED[name]
  return {mirvakOffer: {sellerDid: did, price, currency: 'MAD', flow: 'buy', also: []}}
}

/**
 * A post that isn't a reply is its own root. Gates and thread mutes are kept by root uri, so the
 * first post and all its replies find the same entry.
 */
export const rootOf = ({uri, value}: Stored<Post>) => value.reply?.root.uri ?? uri

export function threadgateView(viewer: Viewer, root: string): ThreadgateView | undefined {
  const gate = viewer.world.network.threadgates.get(root)
  if (!gate) return
  const {uri, cid, value} = gate
  // Only rules that name a list contribute here, and lists that can't be found are skipped. A
  // missing `allow` gives no lists, just like an empty one; the record sent along still tells the
  // two apart.
  const lists = (value.allow ?? []).flatMap(rule => {
    const list = 'list' in rule && viewer.world.network.lists.get(rule.list)
    return list ? listBasic(viewer, list) : []
  })
  return {uri, cid, record: value, lists}
}

function viewerState(viewer: Viewer, post: Stored<Post>): PostViewerState | undefined {
  if (!viewer.did) return
  const {network, repos} = viewer.world
  const {uri, did} = post
  const profile = repos.get(`at://${did}/app.zudi.actor.profile/self`)?.value
  // The profile is the author's, so this tells whether the author has pinned the post, not the
  // viewer.
  const pinned = (profile as {pinnedPost?: {uri: string}} | undefined)?.pinnedPost?.uri === uri
  // Replying is decided by the gate on the thread's root, quoting by the post itself. A reply can
  // therefore be closed to answers while it may still be quoted.
  return {
    like: network.likes.get(viewer.did, uri)?.uri,
    repost: network.reposts.get(viewer.did, uri)?.uri,
    bookmarked: Boolean(viewer.privately?.bookmarks.has(uri)),
    threadMuted: Boolean(viewer.privately?.threadMutes.has(rootOf(post))),
    replyDisabled: !mayReply(network, rootOf(post), viewer.did),
    embeddingDisabled: !mayQuote(network, uri, viewer.did),
    pinned,
  }
}

const notFound = (uri: string): NotFoundPost => ({
  $type: 'app.zudi.feed.defs#notFoundPost',
  uri,
  notFound: true,
})

/**
 * Only the author's DID and the relation to the viewer are passed on, without name or picture.
 */
const blocked = (viewer: Viewer, uri: string, did: string): BlockedPost => ({
  $type: 'app.zudi.feed.defs#blockedPost',
  uri,
  blocked: true,
  author: {did, viewer: viewer.basic(did).viewer},
})

/** A post beside another one: as it is, or why it can't be shown. */
export function postOrReason(viewer: Viewer, uri: string): ReplyPostView {
  const post = viewer.world.network.posts.get(uri)
  // This is tested before the block, so a post that is gone reads as not found even if its author
  // is blocked.
  if (!post || viewer.isGone(post)) return notFound(uri)
  if (viewer.isBlockedEitherWay(post.did)) return blocked(viewer, uri, post.did)
  return {...postView(viewer, post), $type: 'app.zudi.feed.defs#postView'}
}

function replyContext(viewer: Viewer, {value}: Stored<Post>): FeedReply | undefined {
  if (!value.reply) return
  const {posts} = viewer.world.network
  // In a chain A, B, C the view of C names the author of A. It stays undefined if B isn't a reply,
  // or if A or B is no longer among the posts.
  const above = posts.get(value.reply.parent.uri)?.value.reply?.parent.uri
  const grandparent = above ? posts.get(above) : undefined
  return {
    root: postOrReason(viewer, value.reply.root.uri),
    parent: postOrReason(viewer, value.reply.parent.uri),
    grandparentAuthor: grandparent && viewer.basic(grandparent.did),
  }
}

/** A line of a feed: a post, or somebody's repost of it. */
export type Entry = {post: Stored<Post>; repost?: Stored<Repost>; at: string; context?: string}

export function feedView(viewer: Viewer, {post, repost, context}: Entry): FeedViewPost {
  // The post is shown as its author's in either case; a repost only adds `reason`. Context and
  // request id appear together, and only for entries that carry a context.
  return {
    post: postView(viewer, post),
    reply: replyContext(viewer, post),
    ...(repost && {
      reason: {
        $type: 'app.zudi.feed.defs#reasonRepost',
        by: viewer.basic(repost.did),
        uri: repost.uri,
        cid: repost.cid,
        indexedAt: repost.indexedAt,
      },
    }),
    ...(context && {feedContext: context, reqId: `request-${post.rkey}`}),
  }
}

/**
 * A repost is keyed by its own uri, so a post and several reposts of it can stand in one feed with
 * distinct keys.
 */
export const entryKey = ({post, repost}: Entry) => (repost ?? post).uri

/**
 * Whether the post may stand in the viewer's feeds and searches at all. Mutes, and the wish to be seen
 * by signed-in readers only, are told with the author: to heed them is up to the app.
 */
export const isShown = (viewer: Viewer, post: Stored<Post>) =>
  !viewer.isGone(post) && !viewer.isBlockedEitherWay(post.did)
