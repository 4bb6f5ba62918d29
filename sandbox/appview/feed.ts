/*
 * Serves timelines, author, list and generator feeds, likes, quotes and post search. Most feeds
 * follow one path: gather entries, filter them for the viewer, then let feedPage cut a page and
 * build views for that page alone. An entry is a post with the time it is sorted by, and the
 * repost that brought it, if there was one. Gathering does not check visibility, so each handler
 * must filter before it pages.
 */
import type {Interaction, Post} from '@/atproto/lexicon/feed'
import {XrpcError} from '../http/errors'
import {account, type Call, type Family, guest} from '../http/xrpc'
import {pageBy} from '../world/paging'
import type {Stored} from '../world/repos'
import {feedEntries} from './generators'
import {people} from './graph'
import {type Entry, entryKey, feedView, isShown, postView} from './posts'
import {searchPosts} from './search'
import {generatorAt, generatorView, listAt} from './things'
import {type Viewer, viewerOf} from './viewer'

/**
 * Times are compared as text, which gives the order of time as long as they share one ISO format.
 */
const newestFirst = (a: Entry, b: Entry) => (a.at < b.at ? 1 : -1)

/** What accounts posted and reposted, newest first. */
function entriesOf({world}: Viewer, dids: Iterable<string>): Entry[] {
  // Nothing is hidden here; callers filter for the viewer. A post can appear twice, once as
  // written by one account and once as reposted by another, each with its own time.
  const {posts, reposts} = world.network
  // The Set drops repeated accounts and can be read more than once. An iterator of keys, as
  // getListFeed passes, would be used up after the first pass.
  const wanted = new Set(dids)
  const entries: Entry[] = [...posts.values()]
    .filter(post => wanted.has(post.did))
    .map(post => ({post, at: post.indexedAt}))
  for (const did of wanted) {
    for (const [uri, repost] of reposts.from(did)) {
      // A repost can outlive its post; it is then skipped.
      const post = posts.get(uri)
      if (post) entries.push({post, repost, at: repost.indexedAt})
    }
  }
  return entries.sort(newestFirst)
}

/**
 * Entries must already be filtered and sorted, since the cursor refers to places in this list.
 */
function feedPage(viewer: Viewer, call: Call, entries: Entry[]) {
  const page = pageBy(entries, call.input, entryKey)
  return {feed: page.items.map(entry => feedView(viewer, entry)), cursor: page.cursor}
}

const getTimeline = account(call => {
  const viewer = viewerOf(call)
  // The viewer's own posts and reposts belong in the timeline too.
  const followed = [...call.world.network.follows.from(call.viewer).keys(), call.viewer]
  const entries = entriesOf(viewer, followed).filter(({post}) => isShown(viewer, post))
  return feedPage(viewer, call, entries)
})

/**
 * These judge only the account's own posts; getAuthorFeed handles reposts separately. A name not
 * listed here is answered with an error.
 */
const FILTERS: Record<string, (post: Stored<Post>) => boolean> = {
  posts_with_replies: () => true,
  posts_no_replies: ({value}) => !value.reply,
  posts_with_media: ({value}) => !value.reply && hasMedia(value),
  // Keeps posts that start a thread, and replies where the author continues a thread of their own.
  posts_and_author_threads: ({value, did}) => !value.reply || isOwnThread(value, did),
  posts_with_video: ({value}) => !value.reply && mediaKind(value) === 'app.zudi.embed.video',
}

/**
 * Looks inside a quote with media, so that a quote with a video counts as a video.
 */
const mediaKind = ({embed}: Post) =>
  embed?.$type === 'app.zudi.embed.recordWithMedia' ? embed.media.$type : embed?.$type

/**
 * Link cards are not media here. A post without an embed becomes an empty string, which is not in
 * the list.
 */
const hasMedia = (post: Post) =>
  ['app.zudi.embed.images', 'app.zudi.embed.video'].includes(mediaKind(post) ?? '')

/**
 * Both root and parent must be the author's, so an answer to oneself in another person's thread
 * fails. The slash after the DID keeps a longer DID with the same beginning from matching. A post
 * that is no reply gives false, which is why the filter tests for that first.
 */
const isOwnThread = ({reply}: Post, did: string) =>
  [reply?.root, reply?.parent].every(post => post?.uri.startsWith(`at://${did}/`))

const getAuthorFeed = guest(call => {
  const viewer = viewerOf(call)
  const {did} = viewer.find(call.input.text('actor'))
  // Tested before the general check, which would also be true here, so that the client learns
  // which side blocked.
  if (call.world.network.blocks.get(did, call.viewer)) {
    throw new XrpcError('BlockedByActor', 'Requester is blocked by actor')
  }
  // By the requester's own block, or through a list.
  if (viewer.isBlockedEitherWay(did)) {
    throw new XrpcError('BlockedActor', 'Requester has blocked actor')
  }
  const filter = FILTERS[call.input.textOr('filter', 'posts_with_replies')]
  if (!filter) throw new XrpcError('InvalidRequest', 'Unknown filter')
  // True for posts_with_media and posts_with_video, where reposts are left out altogether.
  const media = /media|video/.test(call.input.textOr('filter', ''))
  // A repost skips the chosen filter and is tested for a block between the viewer and the author
  // of the original post.
  const entries = entriesOf(viewer, [did]).filter(({post, repost}) =>
    repost ? !media && !viewer.isBlockedEitherWay(post.did) : filter(post),
  )
  const page = feedPage(viewer, call, entries)
  const pinned = viewer.detailed(did).pinnedPost
  const post = pinned && call.world.network.posts.get(pinned.uri)
  // The pin goes on the first page only, and a cursor means a later one. Without a pinned post, or
  // when it is no longer there, the page stays as it is.
  if (!call.input.flag('includePins') || call.input.has('cursor') || !post) return page
  // Removes the plain entry of the pinned post so that it is not shown twice, but keeps entries
  // with a reason, such as a repost of it. If the pinned post was not on this page, the page grows
  // by one item, and the cursor is unchanged.
  const rest = page.feed.filter(item => item.post.uri !== post.uri || item.reason)
  const pin = {
    post: postView(viewer, post),
    reason: {$type: 'app.zudi.feed.defs#reasonPin'} as const,
  }
  return {...page, feed: [pin, ...rest]}
})

const getActorLikes = guest(call => {
  const viewer = viewerOf(call)
  const {did} = viewer.find(call.input.text('actor'))
  const {likes, posts} = call.world.network
  // Sorted by the time of the like, not of the post, so an old post liked today comes first.
  const entries = [...likes.from(did)]
    .flatMap(([uri, like]) => {
      const post = posts.get(uri)
      return post && isShown(viewer, post) ? [{post, at: like.indexedAt}] : []
    })
    .sort(newestFirst)
  return feedPage(viewer, call, entries)
})

const getFeed = guest(call => {
  const viewer = viewerOf(call)
  const feed = generatorAt(viewer, call.input.text('feed'))
  // Only the two-letter language counts: "en-US" becomes "en" and also finds posts marked "en-GB".
  // When a language is asked for, posts that name none are left out.
  const lang = call.input.textOr('lang', '').slice(0, 2)
  const entries = feedEntries(viewer, feed.rkey).filter(
    ({post}) => !lang || post.value.langs?.some(one => one.startsWith(lang)),
  )
  return feedPage(viewer, call, entries)
})

const getListFeed = guest(call => {
  const viewer = viewerOf(call)
  const {uri} = listAt(viewer, call.input.text('list'))
  // Feeds of a list take the members' reposts as well as their posts, since both come from
  // entriesOf.
  const members = call.world.network.members.from(uri).keys()
  return feedPage(
    viewer,
    call,
    entriesOf(viewer, members).filter(({post}) => isShown(viewer, post)),
  )
})

const getPosts = guest(call => {
  const viewer = viewerOf(call)
  // Posts that are unknown or hidden from the viewer are dropped and the rest keep the order of
  // the request, so clients must match by URI.
  const found = call.input.texts('uris', 25).flatMap(uri => call.world.network.posts.get(uri) ?? [])
  const shown = found.filter(post => isShown(viewer, post))
  return {posts: shown.map(post => postView(viewer, post))}
})

function postPage(viewer: Viewer, call: Call, posts: Stored<Post>[]) {
  const page = pageBy(posts, call.input, ({uri}) => uri)
  return {posts: page.items.map(post => postView(viewer, post)), cursor: page.cursor}
}

const getQuotes = guest(call => {
  const viewer = viewerOf(call)
  const uri = call.input.text('uri')
  const {quotes, posts} = call.world.network
  // The index holds only URIs; a quote whose post is not found is skipped.
  const found = [...(quotes.get(uri) ?? [])]
    .flatMap(quote => posts.get(quote) ?? [])
    .filter(post => isShown(viewer, post))
    .sort((a, b) => (a.indexedAt < b.indexedAt ? 1 : -1))
  return {uri, ...postPage(viewer, call, found)}
})

const getLikes = guest(call => {
  const viewer = viewerOf(call)
  const uri = call.input.text('uri')
  const likes = call.world.network.likes.to(uri)
  // people pages through the DIDs, and the time of each like is then looked up again by DID.
  const page = people(viewer, call, likes.keys())
  return {
    uri,
    cursor: page.cursor,
    likes: page.people.map(actor => {
      const at = likes.get(actor.did)?.indexedAt ?? ''
      return {actor, indexedAt: at, createdAt: at}
    }),
  }
})

const getRepostedBy = guest(call => {
  const uri = call.input.text('uri')
  const reposts = call.world.network.reposts.to(uri)
  const page = people(viewerOf(call), call, reposts.keys())
  return {uri, cursor: page.cursor, repostedBy: page.people}
})

const getFeedGenerator = guest(call => {
  const viewer = viewerOf(call)
  const view = generatorView(viewer, generatorAt(viewer, call.input.text('feed')))
  return {view, isOnline: true, isValid: true}
})

const getFeedGenerators = guest(call => {
  const viewer = viewerOf(call)
  // Filtered first, so that URIs without a record are simply absent from the answer.
  const found = call.input.texts('feeds').filter(uri => call.world.repos.get(uri))
  return {feeds: found.map(uri => generatorView(viewer, generatorAt(viewer, uri)))}
})

const getActorFeeds = guest(call => {
  const viewer = viewerOf(call)
  const {did} = viewer.find(call.input.text('actor'))
  const page = pageBy(
    call.world.repos.list(did, 'app.zudi.feed.generator'),
    call.input,
    ({uri}) => uri,
  )
  const feeds = page.items.map(({uri}) => generatorView(viewer, generatorAt(viewer, uri)))
  return {feeds, cursor: page.cursor}
})

const findPosts = guest(call => {
  const viewer = viewerOf(call)
  const found = searchPosts(viewer, call.input)
  // hitsTotal counts all the matches, not just those on this page.
  return {...postPage(viewer, call, found), hitsTotal: found.length}
})

/** Of all that the generator hears, it heeds one wish: to see no more of a post. */
const sendInteractions = account(({world, viewer, input}) => {
  const interactions = input.list('interactions') as Partial<Interaction>[]
  // The whole list is checked before anything is changed, so one bad entry leaves the wishes as
  // they were.
  for (const {item, event} of interactions) {
    if (!item?.startsWith('at://') || !event?.startsWith('app.zudi.feed.defs#')) {
      throw new XrpcError('InvalidRequest', 'Not an interaction')
    }
  }
  const {unwanted} = world.network.privateOf(viewer)
  // Applied in order, so the last wish for a post holds: requestLess followed by requestMore
  // leaves it wanted. Other events with the right prefix are accepted and change nothing.
  for (const {item = '', event} of interactions) {
    if (event === 'app.zudi.feed.defs#requestLess') unwanted.add(item)
    if (event === 'app.zudi.feed.defs#requestMore') unwanted.delete(item)
  }
  return {}
})

export const feed: Family = {
  'app.zudi.feed.getTimeline': getTimeline,
  'app.zudi.feed.getAuthorFeed': getAuthorFeed,
  'app.zudi.feed.getActorLikes': getActorLikes,
  'app.zudi.feed.getFeed': getFeed,
  'app.zudi.feed.getListFeed': getListFeed,
  'app.zudi.feed.getPosts': getPosts,
  'app.zudi.feed.getQuotes': getQuotes,
  'app.zudi.feed.getLikes': getLikes,
  'app.zudi.feed.getRepostedBy': getRepostedBy,
  'app.zudi.feed.getFeedGenerator': getFeedGenerator,
  'app.zudi.feed.getFeedGenerators': getFeedGenerators,
  'app.zudi.feed.getActorFeeds': getActorFeeds,
  'app.zudi.feed.searchPosts': findPosts,
  'app.zudi.feed.sendInteractions': sendInteractions,
}
