import type {ActorViewerState, AnyProfileView} from '@/atproto/lexicon/actor'
import type {Post, PostView, PostViewerState} from '@/atproto/lexicon/feed'
import {isType} from '@/atproto/lexicon/types'
import {XrpcClient} from '@/atproto/xrpc'
import {registerAccountReset} from '@/base/account-scope'
import {createStore} from '@/base/store'
import {logger} from '@/logger'
import type {SessionAccount} from '@/state/persisted'
import {STALE} from '@/state/queries'
import {currentAccount} from '@/state/session/current-account'

/**
 * What the current account did on this phone, from the press on. It lies over everything loaded later:
 * the network's service takes a while to know of it. An undone like or follow is kept too, as `undefined`.
 */
interface OwnEngagement {
  version: number
  marks: ReadonlyMap<string, Outcome<OwnMarks>>
  relations: ReadonlyMap<string, Outcome<OwnRelation>>
  change: Change
}

interface Outcome<State> {
  state: State
  /** When each field was last pressed: what was done with one says nothing of the others. */
  at: {[name in keyof State]?: number}
  /** What counts of it for older and for newer views, so that each of them gets the same object. */
  parts: Map<string, State>
}

/** What the account did about another one. A field that is there counts, even when empty. */
export type OwnRelation = Partial<Pick<ActorViewerState, 'following' | 'muted' | 'blocking'>>

/** What the account did with a post. A field that is there counts, even when empty. */
export type OwnMarks = Partial<Pick<PostViewerState, 'like' | 'repost' | 'bookmarked'>>

interface Change {
  profileDids: string[]
  postUris: string[]
}

export interface OwnPost {
  uri: string
  value: Post
}

const NOTHING: Omit<OwnEngagement, 'version'> = {
  marks: new Map(),
  relations: new Map(),
  change: {profileDids: [], postUris: []},
}
const engagement = createStore<OwnEngagement>({version: 0, ...NOTHING})

export const ownEngagementDid = () => currentAccount.get()?.did ?? ''

/** For what compares two moments; views hear of each change by `subscribeOwnEngagement`. */
export const ownEngagementVersion = () => engagement.get().version

export function subscribeOwnEngagement(listener: (change: Change) => void) {
  return engagement.subscribe(({change}) => listener(change))
}

export const recordOwnLike = (postUri: string, likeUri: string | undefined) =>
  recordOwnMarks(postUri, {like: likeUri})

export function recordOwnMarks(postUri: string, marks: OwnMarks) {
  engagement.set(now => ({
    ...now,
    version: now.version + 1,
    marks: new Map(now.marks).set(postUri, outcomeOf(now.marks.get(postUri), marks)),
    change: {profileDids: [], postUris: [postUri]},
  }))
}

export const recordOwnFollow = (did: string, followUri: string | undefined) =>
  recordOwnRelation(did, {following: followUri})

/** Tells whether it turned anything on or off, as far as the phone can know. */
export function recordOwnRelation(did: string, relation: OwnRelation): boolean {
  const before = ownAfter(Date.now(), engagement.get().relations.get(did)) ?? {}
  engagement.set(now => ({
    ...now,
    version: now.version + 1,
    relations: new Map(now.relations).set(did, outcomeOf(now.relations.get(did), relation)),
    change: {profileDids: [did], postUris: []},
  }))
  const names = Object.keys(relation) as (keyof OwnRelation)[]
  return names.some(name => !(name in before) || !before[name] !== !relation[name])
}

function outcomeOf<State extends object>(
  before: Outcome<State> | undefined,
  done: State,
): Outcome<State> {
  const now = Date.now()
  const at = {...before?.at, ...Object.fromEntries(Object.keys(done).map(name => [name, now]))}
  return {state: {...before?.state, ...done}, at: at as Outcome<State>['at'], parts: new Map()}
}

/** By then the service knows better than the phone: the account may have been used elsewhere since. */
const MAX_LAG = STALE.MINUTES.FIVE
const firstSeen = new WeakMap<object, number>()

/** What was done on this phone, unless the view was loaded long after it. */
function ownFor<State extends object>(view: object, outcome: Outcome<State> | undefined) {
  const seenAt = firstSeen.get(view) ?? Date.now()
  firstSeen.set(view, seenAt)
  return ownAfter(seenAt, outcome)
}

function ownAfter<State extends object>(
  loadedAt: number,
  outcome: Outcome<State> | undefined,
): State | undefined {
  if (!outcome) return undefined
  const {state, at, parts} = outcome
  const names = Object.keys(state) as (keyof State)[]
  const known = names.filter(name => loadedAt < (at[name] ?? 0) + MAX_LAG)
  if (!known.length) return undefined
  const key = known.join()
  const part =
    parts.get(key) ?? (Object.fromEntries(known.map(name => [name, state[name]])) as State)
  parts.set(key, part)
  return part
}

/** The same object until the account does something more with the post. */
export const ownMarksOn = (post: Pick<PostView, 'uri'>): OwnMarks | undefined =>
  ownFor(post, engagement.get().marks.get(post.uri))

/** The same about another account. */
export const ownRelationTo = (view: Pick<AnyProfileView, 'did'>): OwnRelation | undefined =>
  ownFor(view, engagement.get().relations.get(view.did))

/** The same for a list of accounts that was loaded at that time. */
export const ownRelationAfter = (loadedAt: number, did: string): OwnRelation | undefined =>
  ownAfter(loadedAt, engagement.get().relations.get(did))

export function overlayOwnProfileViewer<View extends Pick<AnyProfileView, 'did' | 'viewer'>>(
  view: View,
): View {
  const {viewer} = view
  const own = ownRelationTo(view)
  return isTold(viewer, own) ? view : {...view, viewer: {...viewer, ...own}}
}

/** Whether a view says all that already. What was never so, and what is so no more, are the same. */
export function isTold<State extends object>(viewer: State | undefined, own: Partial<State> = {}) {
  const names = Object.keys(own) as (keyof State)[]
  return names.every(name => (viewer?.[name] || undefined) === (own[name] || undefined))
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
  engagement.set(({version, marks, relations}) => ({
    ...NOTHING,
    version: version + 1,
    change: {profileDids: [...relations.keys()], postUris: [...marks.keys()]},
  }))
})
