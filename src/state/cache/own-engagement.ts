import type {ActorViewerState, AnyProfileView} from '@/atproto/lexicon/actor'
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
  likes: ReadonlyMap<string, Outcome<string | undefined>>
  relations: ReadonlyMap<string, Outcome<OwnRelation>>
  change: Change
}

interface Outcome<State> {
  state: State
  at: number
}

/** What the account did about another one. A field that is there counts, even when empty. */
export type OwnRelation = Partial<Pick<ActorViewerState, 'following' | 'muted' | 'blocking'>>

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
  relations: new Map(),
  change: {profileDids: [], postUris: []},
}
const engagement = createStore<OwnEngagement>({version: 0, ...NOTHING})

export const ownEngagementDid = () => currentAccount.get()?.did ?? ''

export function subscribeOwnEngagement(listener: (change: Change) => void) {
  return engagement.subscribe(({change}) => listener(change))
}

export function recordOwnLike(postUri: string, likeUri: string | undefined) {
  if (likeUri === PENDING) return
  engagement.set(now => ({
    ...now,
    version: now.version + 1,
    likes: new Map(now.likes).set(postUri, {state: likeUri || undefined, at: Date.now()}),
    change: {profileDids: [], postUris: [postUri]},
  }))
}

export function recordOwnFollow(did: string, followUri: string | undefined) {
  if (followUri !== PENDING) recordOwnRelation(did, {following: followUri || undefined})
}

/** Tells whether it turned anything on or off. */
export function recordOwnRelation(did: string, relation: OwnRelation): boolean {
  const before = engagement.get().relations.get(did)?.state ?? {}
  const state = {...before, ...relation}
  engagement.set(now => ({
    ...now,
    version: now.version + 1,
    relations: new Map(now.relations).set(did, {state, at: Date.now()}),
    change: {profileDids: [did], postUris: []},
  }))
  const names = Object.keys(relation) as (keyof OwnRelation)[]
  return names.some(name => !(name in before) || !before[name] !== !relation[name])
}

/** By then the service knows better than the phone: the account may have been used elsewhere since. */
const MAX_LAG = STALE.MINUTES.FIVE
const firstSeen = new WeakMap<object, number>()

/** What was done on this phone, unless the view was loaded long after it. */
function outcomeFor<State>(
  view: object,
  outcome: Outcome<State> | undefined,
): Outcome<State> | undefined {
  const seenAt = firstSeen.get(view) ?? Date.now()
  firstSeen.set(view, seenAt)
  return outcomeAfter(seenAt, outcome)
}

const outcomeAfter = <State>(loadedAt: number, outcome: Outcome<State> | undefined) =>
  outcome && loadedAt < outcome.at + MAX_LAG ? outcome : undefined

export function ownLikeOf(post: PostView): string | undefined {
  const outcome = outcomeFor(post, engagement.get().likes.get(post.uri))
  return outcome ? outcome.state : post.viewer?.like
}

/** The same object until the account does something more. */
export const ownRelationTo = (view: Pick<AnyProfileView, 'did'>): OwnRelation | undefined =>
  outcomeFor(view, engagement.get().relations.get(view.did))?.state

/** The same for a list of accounts that was loaded at that time. */
export const ownRelationAfter = (loadedAt: number, did: string): OwnRelation | undefined =>
  outcomeAfter(loadedAt, engagement.get().relations.get(did))?.state

export function overlayOwnProfileViewer<View extends Pick<AnyProfileView, 'did' | 'viewer'>>(
  view: View,
): View {
  const {viewer} = view
  const own = ownRelationTo(view)
  const fields = Object.keys(own ?? {}) as (keyof OwnRelation)[]
  // What was never so, and what is so no more, are the same.
  if (fields.every(name => (viewer?.[name] || undefined) === (own?.[name] || undefined)))
    return view
  return {...view, viewer: {...viewer, ...own}}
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
  engagement.set(({version, likes, relations}) => ({
    ...NOTHING,
    version: version + 1,
    change: {profileDids: [...relations.keys()], postUris: [...likes.keys()]},
  }))
})
