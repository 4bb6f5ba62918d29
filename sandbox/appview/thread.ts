import type {Post} from '@/atproto/lexicon/feed'
import type {OtherThreadItem, ThreadItem, ThreadItemPost} from '@/atproto/lexicon/unspecced'
import {type Call, type Family, guest} from '../http/xrpc'
import type {Stored} from '../world/repos'
import {postView, rootOf, threadgateView} from './posts'
import {Viewer, viewerOf} from './viewer'

const MAX_PARENTS = 80

/** The own AppView is asked without a token, but told who reads: that only shows what is public. */
function readerOf(call: Call) {
  const named = call.input.textOr('viewerDid', '')
  return call.viewer || !named ? viewerOf(call) : new Viewer(call.world, call.service, named, false)
}

/** Links name the author by the handle, and so may the address that is asked for. */
function anchorOf({world, input}: Call) {
  const uri = input.text('anchor')
  const [, , host = '', ...record] = uri.split('/')
  const did = host.startsWith('did:') ? host : world.accounts.find(host)?.did
  return did ? `at://${[did, ...record].join('/')}` : uri
}

function isApart(viewer: Viewer, post: Stored<Post>) {
  const {network} = viewer.world
  const gate = network.threadgates.get(rootOf(post))
  return (
    gate?.value.hiddenReplies?.includes(post.uri) ||
    viewer.isMuted(post.did) ||
    network.labels.some(({uri, val}) => uri === post.uri && val === 'spam')
  )
}

/** The replies that stand in the thread, or those that are kept apart from it. */
function repliesOf(viewer: Viewer, uri: string, sort: string, apart = false) {
  const {posts, replies, likes, strangers} = viewer.world.network
  const found = [...(replies.get(uri) ?? [])]
    .flatMap(reply => posts.get(reply) ?? [])
    .filter(post => !viewer.isGone(post))
    .filter(post => !viewer.isBlockedEitherWay(post.did) && !viewer.isHiddenFromGuests(post.did))
    .filter(post => Boolean(isApart(viewer, post)) === apart)
  const liked = (post: Stored<Post>) =>
    likes.to(post.uri).size + (strangers.get(post.uri)?.likes ?? 0)
  const byTime = (a: Stored<Post>, b: Stored<Post>) => (a.indexedAt < b.indexedAt ? -1 : 1)
  if (sort === 'oldest') return found.sort(byTime)
  if (sort === 'newest') return found.sort((a, b) => byTime(b, a))
  return found.sort((a, b) => liked(b) - liked(a) || byTime(a, b))
}

function itemPost(viewer: Viewer, post: Stored<Post>, moreReplies = 0): ThreadItemPost {
  const gate = viewer.world.network.threadgates.get(rootOf(post))
  return {
    $type: 'app.zudi.unspecced.defs#threadItemPost',
    post: postView(viewer, post),
    moreParents: false,
    moreReplies,
    opThread: isByFirstAuthor(viewer, post),
    hiddenByThreadgate: gate?.value.hiddenReplies?.includes(post.uri) ?? false,
    mutedByViewer: viewer.isMuted(post.did),
  }
}

/** An unbroken run from the thread's first post, all by its author. */
function isByFirstAuthor(viewer: Viewer, post: Stored<Post>): boolean {
  const parent = post.value.reply?.parent.uri
  if (!parent) return true
  const above = viewer.world.network.posts.get(parent)
  return above?.did === post.did && isByFirstAuthor(viewer, above)
}

function anchorValue(viewer: Viewer, post: Stored<Post> | undefined): ThreadItem['value'] {
  if (!post || viewer.isGone(post)) {
    return {$type: 'app.zudi.unspecced.defs#threadItemNotFound'}
  }
  if (viewer.isBlockedEitherWay(post.did)) {
    const author = {did: post.did, viewer: viewer.basic(post.did).viewer}
    return {$type: 'app.zudi.unspecced.defs#threadItemBlocked', author}
  }
  if (viewer.isHiddenFromGuests(post.did)) {
    return {$type: 'app.zudi.unspecced.defs#threadItemNoUnauthenticated'}
  }
  return itemPost(viewer, post)
}

/** From the top down; a parent that can't be shown ends the way up. */
function parentsOf(viewer: Viewer, post: Stored<Post>): ThreadItem[] {
  const items: ThreadItem[] = []
  let uri = post.value.reply?.parent.uri
  while (uri && items.length < MAX_PARENTS) {
    const parent = viewer.world.network.posts.get(uri)
    const value = anchorValue(viewer, parent)
    items.unshift({uri, depth: -items.length - 1, value})
    if (value.$type !== 'app.zudi.unspecced.defs#threadItemPost') break
    uri = parent?.value.reply?.parent.uri
  }
  return items
}

type Shape = {below: number; branches: number; sort: string}

function childrenOf(viewer: Viewer, uri: string, depth: number, shape: Shape): ThreadItem[] {
  if (depth > shape.below) return []
  const replies = repliesOf(viewer, uri, shape.sort)
  const shown = depth === 1 ? replies : replies.slice(0, shape.branches)
  return shown.flatMap(post => {
    const below = viewer.world.network.replies.get(post.uri)
      ? childrenOf(viewer, post.uri, depth + 1, shape)
      : []
    const direct = below.filter(item => item.depth === depth + 1).length
    const moreReplies = repliesOf(viewer, post.uri, shape.sort).length - direct
    return [{uri: post.uri, depth, value: itemPost(viewer, post, moreReplies)}, ...below]
  })
}

const getPostThreadV2 = guest(call => {
  const viewer = readerOf(call)
  const anchor = anchorOf(call)
  const post = call.world.network.posts.get(anchor)
  const value = anchorValue(viewer, post)
  const item: ThreadItem = {uri: anchor, depth: 0, value}
  if (!post || value.$type !== 'app.zudi.unspecced.defs#threadItemPost') {
    return {thread: [item], hasOtherReplies: false}
  }
  const shape = {
    below: call.input.number('below', 6),
    branches: call.input.number('branchingFactor', 10),
    sort: call.input.textOr('sort', 'oldest'),
  }
  return {
    thread: [
      ...(call.input.flag('above', true) ? parentsOf(viewer, post) : []),
      item,
      ...childrenOf(viewer, anchor, 1, shape),
    ],
    threadgate: threadgateView(viewer, rootOf(post)),
    hasOtherReplies: repliesOf(viewer, anchor, 'oldest', true).length > 0,
  }
})

const getPostThreadOtherV2 = guest(call => {
  const viewer = readerOf(call)
  const thread = repliesOf(viewer, anchorOf(call), 'oldest', true).map(
    (post): OtherThreadItem => ({uri: post.uri, depth: 1, value: itemPost(viewer, post)}),
  )
  return {thread}
})

export const thread: Family = {
  'app.zudi.unspecced.getPostThreadV2': getPostThreadV2,
  'app.zudi.unspecced.getPostThreadOtherV2': getPostThreadOtherV2,
}
