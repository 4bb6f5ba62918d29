import {recordCid} from '@/atproto/ids/cid'
import type {ProfileViewDetailed} from '@/atproto/lexicon/actor'
import type {FeedViewPost, PostView} from '@/atproto/lexicon/feed'
import {isType} from '@/atproto/lexicon/types'
import {ifText} from '@/base/values'
import {authorView, hydratePostViewByUri, recordToPostView} from './pds-posts'
import {blobUrl, countRecords, pdsGet, profileRecord, resolveOnPds} from './pds-reads'

/**
 * The public AppView refuses some accounts and lags behind on fresh posts. Those that live on the own
 * data server are shown all the same, from their records.
 */

const REFUSALS = [
  'AccountTakedown',
  'AccountDeactivated',
  'AccountSuspended',
  'NotFound',
  'ActorNotFound',
]
const REFUSAL_TEXTS = ['Account has been suspended', 'Profile not found', 'Actor not found']

/** Whether the AppView won't serve this account, as against a failure that may pass. */
export function isAppViewActorRefusal(error: unknown): boolean {
  const {error: code, message} = (error ?? {}) as {error?: unknown; message?: unknown}
  const words = ifText(message) ?? ifText(error) ?? ''
  return REFUSALS.includes(ifText(code) ?? '') || REFUSAL_TEXTS.some(part => words.includes(part))
}

export const fetchMirvakPdsPostView = (uri: string): Promise<PostView | undefined> =>
  hydratePostViewByUri(uri)

/** Views of an account's own post records, such as replies that no service has indexed yet. */
export async function synthesizeMirvakPdsPostViews(
  did: string,
  records: {uri: string; value: unknown}[],
): Promise<PostView[]> {
  const account = records.length ? await resolveOnPds(did) : null
  if (!account) return []
  const author = {...account, profile: await profileRecord(did)}
  return Promise.all(
    records.flatMap(({uri, value}) =>
      isType(value, 'app.zudi.feed.post')
        ? [recordToPostView({uri, cid: recordCid(value), value}, author)]
        : [],
    ),
  )
}

export async function fetchMirvakPdsProfile(
  actor: string,
): Promise<ProfileViewDetailed | undefined> {
  const named = await resolveOnPds(actor)
  // A handle has an answer wherever its account lives; a repository only when it is here.
  const account = named && named.did !== actor ? await resolveOnPds(named.did) : named
  if (!account) return
  const {did} = account
  const [profile, followsCount, postsCount] = await Promise.all([
    profileRecord(did),
    countRecords(did, 'app.zudi.graph.follow'),
    countRecords(did, 'app.zudi.feed.post'),
  ])
  return {
    ...authorView({...account, profile}),
    $type: 'app.zudi.actor.defs#profileViewDetailed',
    description: ifText(profile?.description),
    banner: blobUrl(did, profile?.banner),
    pinnedPost: profile?.pinnedPost,
    createdAt: ifText(profile?.createdAt),
    followsCount,
    postsCount,
  }
}

export async function fetchMirvakPdsActorLikes(
  actor: string,
  limit: number,
): Promise<FeedViewPost[]> {
  const account = await resolveOnPds(actor)
  if (!account) return []
  const likes = await list(account.did, 'app.zudi.feed.like', limit)
  const posts = await Promise.all(likes.map(({value}) => hydrateSubject(value)))
  return posts.flatMap(post => (post ? [{post}] : []))
}

/** An account's own posts, without its replies, and its reposts; newest first. */
export async function fetchMirvakPdsAuthorFeedBuilt(
  actor: string,
  limit = 30,
): Promise<FeedViewPost[]> {
  const account = await resolveOnPds(actor)
  if (!account) return []
  const author = {...account, profile: await profileRecord(account.did)}
  const [posts, reposts] = await Promise.all([
    list(author.did, 'app.zudi.feed.post', limit),
    list(author.did, 'app.zudi.feed.repost', limit),
  ])

  const postEntry = async ({uri, cid, value}: Stored) => {
    if (!uri || !cid || !isType(value, 'app.zudi.feed.post') || value.reply) return
    const post = await recordToPostView({uri, cid, value}, author)
    return {at: post.indexedAt, entry: {post} as FeedViewPost}
  }
  const repostEntry = async ({uri, cid, value}: Stored) => {
    const post = await hydrateSubject(value)
    if (!post) return
    const indexedAt = ifText((value as {createdAt?: unknown}).createdAt) ?? post.indexedAt
    const $type = 'app.zudi.feed.defs#reasonRepost'
    const reason = {$type, by: authorView(author), uri, cid, indexedAt} as const
    return {at: indexedAt, entry: {post, reason} as FeedViewPost}
  }

  const entries = await Promise.all([...posts.map(postEntry), ...reposts.map(repostEntry)])
  return entries
    .filter(entry => entry !== undefined)
    .sort((a, b) => (a.at === b.at ? 0 : a.at < b.at ? 1 : -1))
    .slice(0, limit)
    .map(({entry}) => entry)
}

type Stored = Awaited<ReturnType<typeof list>>[number]

async function list(repo: string, collection: string, limit: number) {
  const page = await pdsGet('com.atproto.repo.listRecords', {repo, collection, limit})
  return page?.records ?? []
}

/** The post that a like or a repost is about. */
async function hydrateSubject(value: unknown): Promise<PostView | undefined> {
  const uri = ifText((value as {subject?: {uri?: unknown}} | null)?.subject?.uri)
  return uri?.startsWith('at://') ? hydratePostViewByUri(uri) : undefined
}
