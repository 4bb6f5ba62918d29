/*
 * Builds posts, replies and reposts as plain objects for tests. Posts come first; reply and repost
 * wrap them into feed items, while under changes only a post's own record. Inputs are copied and
 * not changed, so one post can serve in several items.
 */
import type {FeedReply, FeedViewPost, Post, PostView, ReplyPostView} from '@/atproto/lexicon/feed'

/** Small feeds for tests: `post('amina', 1)` is Amina's first post. */

const CID = 'bafyreihdwdcefgh4dqkjv67uzcmw7ojee6xedzdetojuzjevtenxquvyku'
const CREATED_AT = '2026-01-02T03:04:05.000Z'

/**
 * The same name and number give the same address. All posts share one cid, so only the address
 * tells them apart.
 */
const uriOf = (name: string, number: number) =>
  `at://did:web:${name}.test/app.zudi.feed.post/${number}`
const refOf = ({uri, cid}: PostView) => ({uri, cid})

export function post(
  name: string,
  number: number,
  {
    record,
    followed,
    ...view
  }: Partial<PostView> & {record?: Partial<Post>; followed?: boolean} = {},
): PostView {
  const viewer = {following: followed ? 'at://me/follow' : undefined}
  // The given record is merged into the default one, while other given fields replace theirs
  // whole: a given author also drops the mark set by followed.
  return {
    uri: uriOf(name, number),
    cid: CID,
    author: {did: `did:web:${name}.test`, handle: `${name}.test`, viewer},
    record: {
      $type: 'app.zudi.feed.post',
      text: `${name} ${number}`,
      createdAt: CREATED_AT,
      ...record,
    } satisfies Post,
    indexedAt: CREATED_AT,
    ...view,
  }
}

const asContext = (view: PostView): ReplyPostView => ({
  ...view,
  $type: 'app.zudi.feed.defs#postView',
})

/** A reply to `parent`, which itself stands under `root`. */
export function reply(own: PostView, parent: PostView, root = parent): FeedViewPost {
  // The record holds bare references, the context whole posts; both are built from the same two
  // posts, so they agree.
  const record = {...(own.record as Post), reply: {root: refOf(root), parent: refOf(parent)}}
  const context: FeedReply = {root: asContext(root), parent: asContext(parent)}
  return {post: {...own, record}, reply: context}
}

/** `parent` as its author wrote it: a reply to `above`. */
export function under(own: PostView, above: PostView): PostView {
  const record = {...(own.record as Post), reply: {root: refOf(above), parent: refOf(above)}}
  return {...own, record}
}

export function repost(item: FeedViewPost, name: string): FeedViewPost {
  const by = {did: `did:web:${name}.test`, handle: `${name}.test`}
  const $type = 'app.zudi.feed.defs#reasonRepost'
  return {...item, reason: {$type, by, indexedAt: CREATED_AT}}
}
