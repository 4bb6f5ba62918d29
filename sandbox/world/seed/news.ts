/*
 * Fills the private news lists of two accounts with notices that are made up here instead of
 * following from records. Some are fixed, and the rest are generated by count for long lists. The
 * generated ones point at posts in the network, so posts have to be seeded before.
 */
import {didOf, HANDS_FEED} from '../identities'
import {tidAt} from '../ids'
import type {Notice} from '../network'
import {PEOPLE, ROLES} from '../people'
import type {World} from '../world'

const HOUR = 3600_000

/** Told to the demo account alone: who, what, about what, and how many hours ago. */
const told = (posts: Map<string, string>): [string, string, string | undefined, number][] => [
  ['hugo', 'contact-match', undefined, 0.1],
  ['lea', 'like-via-repost', posts.get('cookbook'), 0.3],
  ['paolo', 'repost-via-repost', posts.get('cookbook'), 3],
  ['salma', 'verified', undefined, 5],
  ['grace', 'like', HANDS_FEED, 26],
  ['tom', 'waved-from-afar', undefined, 27],
  ['salma', 'unverified', undefined, 24 * 9],
]

/** What happened to people whom one can sign in as, beside what follows from the records of others. */
export function seedNews(world: World, posts: Map<string, string>, many: number) {
  // This sets the list anew, so whatever stood in `news` before is dropped.
  world.network.privateOf(didOf('amina')).news = [
    ...told(posts).map(([by, reason, subject, hours]) => notice(by, reason, subject, hours)),
    ...ofEveryKind(world, many),
  ]
  world.network.privateOf(didOf('youssef')).news = likesOfToday(world, many)
}

/**
 * Reasons that are not listed here fall back to the profile collection in `notice`, as
 * 'contact-match' does.
 */
const COLLECTIONS: Record<string, string> = {
  like: 'app.zudi.feed.like',
  'like-via-repost': 'app.zudi.feed.like',
  repost: 'app.zudi.feed.repost',
  'repost-via-repost': 'app.zudi.feed.repost',
  verified: 'app.zudi.graph.verification',
  unverified: 'app.zudi.graph.verification',
}

/**
 * The record exists only inside the notice and is never put into a repository, so its uri leads to
 * nothing stored and its cid stays empty.
 */
function notice(by: string, reason: string, subject: string | undefined, hours: number): Notice {
  const did = didOf(by)
  const at = Date.now() - hours * HOUR
  const collection = COLLECTIONS[reason] ?? 'app.zudi.actor.profile'
  const rkey = tidAt(at)
  const indexedAt = new Date(at).toISOString()
  const about = subject && {subject: {uri: subject, cid: ''}}
  const record = {
    uri: `at://${did}/${collection}/${rkey}`,
    cid: '',
    did,
    collection,
    rkey,
    value: {$type: collection, ...about, createdAt: indexedAt},
    indexedAt,
  }
  return {record, reason, subject}
}

const CROWD = PEOPLE.filter(({name}) => !(name in ROLES)).map(({name}) => name)
const postsBy = (world: World, name: string) =>
  [...world.network.posts.values()].filter(({did}) => did === didOf(name))

/** For long lists: one post after the other is liked by everybody, within the last minutes. */
function likesOfToday(world: World, count: number) {
  const posts = postsBy(world, 'youssef')
  return Array.from({length: count}, (_, index) => {
    // The post changes once the whole crowd has liked it. With a crowd of 40, indexes 0 to 39 go
    // to the first post and 40 to the second, and after the last post it starts over.
    const {uri} = posts[Math.floor(index / CROWD.length) % posts.length]
    // A thousandth of an hour is 3.6 seconds, so 1000 likes fill one hour.
    return notice(CROWD[index % CROWD.length], 'like', uri, index / 1000)
  })
}

/** The same with likes, reposts and what others wrote, over some weeks. */
function ofEveryKind(world: World, count: number): Notice[] {
  const mine = postsBy(world, 'amina')
  const written = [...world.network.posts.values()].filter(({did}) => did !== didOf('amina'))
  return Array.from({length: count}, (_, index) => {
    const hours = 1 + index / 2
    // Two neighbouring indexes share a turn: 6 takes a post by somebody else and 7 a like or
    // repost of Amina's, both with turn 3.
    const turn = Math.floor(index / 2)
    if (index % 2) {
      const by = CROWD[(turn * 7) % CROWD.length]
      return notice(by, turn % 3 ? 'like' : 'repost', mine[turn % mine.length].uri, hours)
    }
    const post = written[turn % written.length]
    // The reason changes only after all posts were used once, so the same post comes back as a
    // mention and later as a quote, not twice as a reply.
    const reason = ['reply', 'mention', 'quote'][Math.floor(turn / written.length) % 3]
    const indexedAt = new Date(Date.now() - hours * HOUR).toISOString()
    // The spread makes a copy, so the stored post keeps its own date and cid.
    return {record: {...post, cid: '', indexedAt}, reason}
  })
}
