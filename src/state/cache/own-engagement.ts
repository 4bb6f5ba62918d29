import type {AnyProfileView} from '@/atproto/lexicon/actor'
import type {Post, PostView} from '@/atproto/lexicon/feed'
import {isType} from '@/atproto/lexicon/types'
import {XrpcClient} from '@/atproto/xrpc'
import {registerAccountReset} from '@/base/account-scope'
import {createStore} from '@/base/store'
import {logger} from '@/logger'
import type {SessionAccount} from '@/state/persisted'
import {STALE} from '@/state/queries'
import {currentAccount} from '@/state/session/current-account'
import {PENDING} from './shadowed'

/**
 * What the current account did on this phone. It lies over everything loaded later: the network's
 * service takes a while to know of it. An undone like or follow is kept too, as `undefined`.
 */
interface OwnEngagement {
  version: number
  likes: ReadonlyMap<string, Outcome>
  follows: ReadonlyMap<string, Outcome>
  change: Change
}

interface Outcome {
  uri: string | undefined
  at: number
}

interface Change {
  profileDids: string[]
  postUris: string[]
}

export interface OwnPost {
  uri: string
  value: Post
}

const NOTHING: Omit<OwnEngagement, 'version'> = {
  likes: new Map(),
  follows: new Map(),
  change: {profileDids: [], postUris: []},
}
const engagement = createStore<OwnEngagement>({version: 0, ...NOTHING})

export const ownEngagementVersion = () => engagement.get().version
export const ownEngagementDid = () => currentAccount.get()?.did ?? ''

export function subscribeOwnEngagement(listener: (change: Change) => void) {
  return engagement.subscribe(({change}) => listener(change))
}

export function recordOwnLike(postUri: string, likeUri: string | undefined) {
  record('likes', postUri, likeUri, {profileDids: [], postUris: [postUri]})
}

export function recordOwnFollow(did: string, followUri: string | undefined) {
  record('follows', did, followUri, {profileDids: [did], postUris: []})
}

function record(
  list: 'likes' | 'follows',
  subject: string,
  uri: string | undefined,
  change: Change,
) {
  if (uri === PENDING) return
  engagement.set(now => ({
    ...now,
    version: now.version + 1,
    [list]: new Map(now[list]).set(subject, {uri: uri || undefined, at: Date.now()}),
    change,
  }))
}

/** By then the service knows better than the phone: the account may have been used elsewhere since. */
const MAX_LAG = STALE.MINUTES.FIVE
const firstSeen = new WeakMap<object, number>()

/** What was done on this phone, unless the view was loaded long after it. */
function outcomeFor(view: object, outcome: Outcome | undefined): Outcome | undefined {
  const seenAt = firstSeen.get(view) ?? Date.now()
  firstSeen.set(view, seenAt)
  return outcome && seenAt < outcome.at + MAX_LAG ? outcome : undefined
}

export function ownLikeOf(post: PostView): string | undefined {
  const outcome = outcomeFor(post, engagement.get().likes.get(post.uri))
  return outcome ? outcome.uri : post.viewer?.like
}

export function overlayOwnProfileViewer<View extends Pick<AnyProfileView, 'did' | 'viewer'>>(
  view: View,
): View {
  const outcome = outcomeFor(view, engagement.get().follows.get(view.did))
  if (!outcome || view.viewer?.following === outcome.uri) return view
  return {...view, viewer: {...view.viewer, following: outcome.uri}}
}

let recent: {posts: Promise<OwnPost[]>; until: number} | undefined

/** The next reader of the own replies gets them from the server. */
export function invalidateOwnRecentPosts() {
  recent = undefined
}

/** The account's own replies in a thread, straight from where its records are. */
export async function fetchOwnRepliesForRoot(rootUri: string): Promise<OwnPost[]> {
  const account = currentAccount.get()
  if (!account) return []
  if (!recent || recent.until < Date.now()) {
    recent = {posts: readRecentPosts(account), until: Date.now() + STALE.MINUTES.ONE}
  }
  const posts = await recent.posts
  return posts.filter(({value}) => value.reply?.root.uri === rootUri)
}

/** A thread is shown without the latest own replies rather than not at all. */
async function readRecentPosts({did, pdsUrl, service}: SessionAccount): Promise<OwnPost[]> {
  try {
    const {data} = await new XrpcClient(pdsUrl ?? service).call('com.atproto.repo.listRecords', {
      repo: did,
      collection: 'app.zudi.feed.post',
      limit: 100,
    })
    return data.records.flatMap(({uri, value}) =>
      isType(value, 'app.zudi.feed.post') ? [{uri, value}] : [],
    )
  } catch (error) {
    logger.warn('own engagement: the own posts can not be read', {safeMessage: String(error)})
    invalidateOwnRecentPosts()
    return []
  }
}

registerAccountReset('own engagement', () => {
  invalidateOwnRecentPosts()
  engagement.set(({version, likes, follows}) => ({
    ...NOTHING,
    version: version + 1,
    change: {profileDids: [...follows.keys()], postUris: [...likes.keys()]},
  }))
})
