/*
 * Makes the row objects of a thread, and thread items for posts that come without a thread. The
 * builders for posts take an item's address, depth and value; `threadPost` also decides whether
 * the post is covered. The read-more rows are made from traversal metadata instead, once the
 * replies have been counted. Post rows start with an empty `ui`, which the annotating step fills
 * in later.
 */
import {AtUri} from '@/atproto/ids/at-uri'
import type {PostView} from '@/atproto/lexicon/feed'
import type {
  ThreadItem,
  ThreadItemBlocked,
  ThreadItemNotFound,
  ThreadItemNoUnauthenticated,
  ThreadItemPost,
} from '@/atproto/lexicon/unspecced'
import {moderatePost} from '@/atproto/moderation/decide'
import type {ModerationOpts} from '@/atproto/moderation/types'
import {makeProfileLink} from '@/lib/links/makers'
import type {
  ReadMoreItem,
  ReadMoreUpItem,
  SkeletonItem,
  ThreadPostBlockedItem,
  ThreadPostItem,
  ThreadPostNotFoundItem,
  ThreadPostNoUnauthenticatedItem,
  TraversalMetadata,
} from '../types'

/**
 * Narrows `value` to one kind, so that a builder cannot be handed the value of another.
 */
interface ItemOf<Value> extends Omit<ThreadItem, 'value'> {
  value: Value
}

export function threadPost({
  uri,
  depth,
  value,
  moderationOpts,
  threadgateHiddenReplies,
}: {
  uri: string
  depth: number
  value: ThreadItemPost
  moderationOpts: ModerationOpts
  threadgateHiddenReplies: ReadonlySet<string>
}): ThreadPostItem {
  const moderation = moderatePost(value.post, moderationOpts)
  const {blur, filter, blurs, filters} = moderation.ui('contentList')
  // The first blur cause counts before any filter cause. With neither, `cause` is undefined, hence
  // the optional access below.
  const [cause] = blurs.length ? blurs : filters
  // The threadgate check goes by address, so a reply listed there is covered even where moderation
  // finds no cause.
  const isHidden = blur || filter || cause?.type === 'muted' || threadgateHiddenReplies.has(uri)
  // `value` is copied one level deep: a field replaced on the row leaves the source item alone,
  // but `post` is still shared with it. The author check keeps a reader's own posts uncovered
  // whatever the cause.
  return {
    type: 'threadPost',
    key: uri,
    uri,
    depth,
    value: {...value},
    isBlurred: isHidden && value.post.author.did !== moderationOpts.userDid,
    moderation,
    ui: {},
  }
}

export const threadPostNoUnauthenticated = ({
  uri,
  depth,
  value,
}: ItemOf<ThreadItemNoUnauthenticated>): ThreadPostNoUnauthenticatedItem => ({
  type: 'threadPostNoUnauthenticated',
  key: uri,
  uri,
  depth,
  value,
  ui: {},
})

export const threadPostNotFound = ({
  uri,
  depth,
  value,
}: ItemOf<ThreadItemNotFound>): ThreadPostNotFoundItem => ({
  type: 'threadPostNotFound',
  key: uri,
  uri,
  depth,
  value,
})

export const threadPostBlocked = ({
  uri,
  depth,
  value,
}: ItemOf<ThreadItemBlocked>): ThreadPostBlockedItem => ({
  type: 'threadPostBlocked',
  key: uri,
  uri,
  depth,
  value,
})

type PostData = Pick<TraversalMetadata, 'postData'>

/**
 * The address yields the DID and the record key; the handle is not part of it and comes from the
 * metadata.
 */
function postLink({postData}: PostData): string {
  const {host: did, rkey} = new AtUri(postData.uri)
  return makeProfileLink({did, handle: postData.authorHandle}, 'post', rkey)
}

/**
 * The prefix keeps this key apart from that of the post's own row, which is the bare address.
 * `depth` is the post's own, one less than that of the replies left out.
 */
export const readMore = (
  metadata: PostData &
    Pick<TraversalMetadata, 'depth' | 'repliesUnhydrated' | 'skippedIndentIndices'>,
): ReadMoreItem => ({
  type: 'readMore',
  key: `readMore:${metadata.postData.uri}`,
  href: postLink(metadata),
  moreReplies: metadata.repliesUnhydrated,
  depth: metadata.depth,
  skippedIndentIndices: metadata.skippedIndentIndices,
})

/**
 * Links to the post it is given, since the metadata of the topmost post holds no address for the
 * parent above it.
 */
export const readMoreUp = (metadata: PostData): ReadMoreUpItem => ({
  type: 'readMoreUp',
  key: `readMoreUp:${metadata.postData.uri}`,
  href: postLink(metadata),
})

export const skeleton = ({key, item}: Omit<SkeletonItem, 'type'>): SkeletonItem => ({
  type: 'skeleton',
  key,
  item,
})

/** A post that stands in a thread by itself, with nothing known of its surroundings. */
export const threadItemOf = (post: PostView, depth: number): ThreadItem => ({
  $type: 'app.zudi.unspecced.getPostThreadV2#threadItem',
  uri: post.uri,
  depth,
  value: {
    $type: 'app.zudi.unspecced.defs#threadItemPost',
    post,
    opThread: false,
    moreParents: false,
    moreReplies: 0,
    hiddenByThreadgate: false,
    mutedByViewer: false,
  },
})

/**
 * Depth 0 makes the post the anchor, the row after which `buildThread` puts the composer.
 */
export const postViewToThreadPlaceholder = (post: PostView) => threadItemOf(post, 0)
