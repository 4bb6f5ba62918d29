/*
 * Gathers what a viewer might like to explore: feeds, starter packs, people and trending tags.
 * Handlers choose from the world's records, then shape the choice with the view functions for the
 * current viewer. Trends are counted anew from the posts on each call, so they keep no state of
 * their own.
 */
import type {Generator} from '@/atproto/lexicon/feed'
import {plainText} from '@/lib/strings/plain'
import {account, type Call, type Family, guest} from '../http/xrpc'
import {GOOD_FEEDS_DID} from '../world/identities'
import {pageBy} from '../world/paging'
import {typed} from '../world/repos'
import {suggestions} from './actor'
import {allStarterPacks} from './graph'
import {isShown} from './posts'
import {generatorView, starterPackView} from './things'
import {type Viewer, viewerOf} from './viewer'

/**
 * From this many uses on, a tag can be called hot.
 */
const HOT_POSTS = 3
/** What the app has a name for, and one that it doesn't know. */
const CATEGORIES: Record<string, string> = {
  food: 'food',
  cuisine: 'food',
  recipe: 'food',
  bread: 'food',
  hiking: 'sports',
  cycling: 'sports',
  desert: 'news',
  stars: 'news',
}

function feedsFor(call: Call) {
  // An empty query is contained in any text, so it keeps all the feeds.
  const wanted = plainText(call.input.textOr('query', ''))
  return call.world.repos
    .list(GOOD_FEEDS_DID, 'app.zudi.feed.generator')
    .map(feed => generatorView(viewerOf(call), typed<Generator>(feed)))
    .filter(feed => plainText(`${feed.displayName} ${feed.description}`).includes(wanted))
}

const suggestedFeeds = guest(call => {
  const page = pageBy(feedsFor(call), call.input, ({uri}) => uri)
  return {feeds: page.items, cursor: page.cursor}
})

const getSuggestedStarterPacks = guest(call => ({
  starterPacks: allStarterPacks(call)
    .slice(0, call.input.limit(10))
    .map(pack => starterPackView(viewerOf(call), pack)),
}))

/** A category gives people who write about it; none gives the most followed. */
const getSuggestedUsers = account(call => {
  const category = call.input.textOr('category', '').toLowerCase()
  const all = suggestions(viewerOf(call))
  // Filtering keeps the order of suggestions, so those who fit still come with the most followed
  // first.
  const fitting = all.filter(person => person.description?.toLowerCase().includes(category))
  // When nobody fits, the whole list is used rather than an empty answer.
  const actors = (fitting.length ? fitting : all).slice(0, call.input.limit(25))
  return {actors, recId: `users-${category || 'all'}`}
})

/** The tags that people use most. */
export function trendsFor(viewer: Viewer, limit: number) {
  const uses = new Map<string, {dids: Set<string>; count: number; since: string}>()
  for (const post of viewer.world.network.posts.values()) {
    // Posts the viewer may not see, and those of accounts kept out of suggestions, count for
    // nothing.
    if (!isShown(viewer, post) || viewer.world.network.unsuggested.has(post.did)) continue
    for (const feature of post.value.facets?.flatMap(({features}) => features) ?? []) {
      if (feature.$type !== 'app.zudi.richtext.facet#tag') continue
      // since is set by the first post met with the tag and not changed by later ones.
      const use = uses.get(feature.tag) ?? {dids: new Set(), count: 0, since: post.indexedAt}
      // The Set holds an author once, while count grows with each use: one person using a tag
      // three times gives one DID and a count of 3.
      use.dids.add(post.did)
      use.count++
      uses.set(feature.tag, use)
    }
  }
  // Cut before the newest is sought, so that it is found among the tags actually returned.
  const most = [...uses].sort(([, a], [, b]) => b.count - a.count).slice(0, limit)
  // ISO times sort as text in order of time. With no tags at all this is undefined.
  const newest = most
    .map(([, {since}]) => since)
    .sort()
    .at(-1)
  // New goes before hot: a tag with five uses is new if it has the latest since, otherwise hot.
  // One with two uses that is not the newest gets no status.
  const statusOf = (count: number, since: string) =>
    since === newest ? 'new' : count >= HOT_POSTS ? 'hot' : undefined
  // The # in the link must be escaped, or the browser would take the rest as a fragment: #bread
  // gives /search?q=%23bread. The actors are the first five authors met, not the most active.
  return most.map(([tag, {dids, count, since}]) => ({
    topic: tag,
    displayName: `#${tag}`,
    link: `/search?q=${encodeURIComponent(`#${tag}`)}`,
    startedAt: since,
    postCount: count,
    status: statusOf(count, since),
    category: CATEGORIES[tag] ?? 'pop-culture',
    actors: [...dids].slice(0, 5).map(did => viewer.basic(did)),
  }))
}

const getTrends = guest(call => ({trends: trendsFor(viewerOf(call), call.input.limit(10, 25))}))

/**
 * Three of these names share one handler and so give the same feeds.
 */
export const discovery: Family = {
  'app.zudi.feed.getSuggestedFeeds': suggestedFeeds,
  'app.zudi.unspecced.getPopularFeedGenerators': suggestedFeeds,
  'app.zudi.unspecced.getSuggestedFeeds': suggestedFeeds,
  'app.zudi.unspecced.getSuggestedStarterPacks': getSuggestedStarterPacks,
  'app.zudi.unspecced.getSuggestedUsers': getSuggestedUsers,
  'app.zudi.unspecced.getTrends': getTrends,
  'app.zudi.unspecced.getConfig': guest(() => ({checkEmailConfirmed: false, liveNow: []})),
}
