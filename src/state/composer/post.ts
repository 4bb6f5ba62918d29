import type {QueryClient} from '@tanstack/react-query'
import type {Agent} from '@/atproto/agent'
import {AtUri} from '@/atproto/ids/at-uri'
import {recordCid} from '@/atproto/ids/cid'
import {nextTid} from '@/atproto/ids/tid'
import type {Post} from '@/atproto/lexicon/feed'
import type {StrongRef} from '@/atproto/lexicon/repo'
import {isRecordMissing} from '@/atproto/xrpc'
import {AbortError} from '@/lib/errors/kinds'
import {MAX_LANGUAGES} from '@/lib/posts/limits'
import {
  createThreadgateRecord,
  threadgateAllowUISettingToAllowRecordValue,
} from '@/lib/posts/who-may-reply'
import {sha256, toHex} from '@/platform/sha256'
import {invalidateOwnRecentPosts} from '@/state/cache/own-engagement'
import {outdateFeedsOf} from '@/state/feeds/queries/keys'
import {RQKEY as PROFILE_RQKEY} from '@/state/people/queries/profile/query'
import {postThreadQueryKeyRoot} from '@/state/posts/queries/thread/keys'
import {COMMENTS_THREAD_ROOT} from '@/state/queries'
import {currentAccount} from '@/state/session/current-account'
import {type Attempt, attemptOf, keepAttempt, type Place} from './attempts'
import {resolveEmbed, type Sending} from './embed'
import {resolveRT} from './finish'
import {keepNewPost} from './new-posts'
import {packThread} from './pack'
import type {ComposerPostState, ComposerThread} from './state'

const POST = 'app.zudi.feed.post'

interface Publication {
  thread: ComposerThread
  /** The post that is answered. */
  replyTo?: string
  onStateChange?: Sending['tell']
  langs?: string[]
  /** Stops it until the records are written; from then on it is out, or fails by itself. */
  signal?: AbortSignal
}

type Sent = Promise<{uris: string[]}>

/** What is on its way or out, by its first post. A second press gets the answer of the first. */
const sent = new WeakMap<ComposerPostState, Sent>()

/** Writes a thread of posts whole, or nothing of it. */
export function post(agent: Agent, queryClient: QueryClient, publication: Publication): Sent {
  const first = publication.thread.posts[0]!
  const known = sent.get(first)
  if (known) return known
  const answer = publish(agent, queryClient, publication)
  sent.set(first, answer)
  answer.catch(() => sent.delete(first))
  return answer
}

async function publish(agent: Agent, queryClient: QueryClient, publication: Publication): Sent {
  const did = agent.assertDid
  const {thread, replyTo, langs} = publication
  const postIds = thread.posts.map(({id}) => id)
  const digest = digestOf([packThread(thread), langs])
  const finish = (attempt: Attempt) => {
    keepAttempt(did, {...attempt, isOut: true})
    invalidateOwnRecentPosts()
    void outdateFeedsOf(queryClient, did)
    void queryClient.invalidateQueries({queryKey: PROFILE_RQKEY(did)})
    const uris = attempt.keys.map(([, rkey]) => `at://${did}/${POST}/${rkey}`)
    if (replyTo) {
      for (const root of [postThreadQueryKeyRoot, COMMENTS_THREAD_ROOT]) {
        void queryClient.invalidateQueries({queryKey: [root]})
      }
    } else if (currentAccount.get()?.did === did) keepNewPost(uris[0]!)
    return {uris}
  }

  const last = attemptOf(did, postIds)
  let before = last?.isOut && last.digest !== digest ? undefined : last
  const written = before && (await readFirst(agent, before))
  if (before && written) {
    const isSame = written.createdAt === before.createdAt && digest === before.digest
    if (before.isOut || isSame) return finish(before)
    // What went out unnoticed makes room for what was written since.
    await takeBack(agent, before)
    before = undefined
  }
  // It was out, and was deleted since.
  if (before?.isOut) before = undefined

  // With the keys of the attempt before, only one of the two can be written, however late it arrives.
  const known = new Map(before?.keys)
  const keys = postIds.map((id): [string, string] => [id, known.get(id) ?? nextTid()])
  const createdAt = new Date().toISOString()
  const making = createRecords(agent, queryClient, {publication, createdAt, keys: new Map(keys)})
  const records = await untilStopped(publication.signal, making)
  const places = records.map(({collection, rkey}) => ({collection, rkey}))
  const attempt = {createdAt, digest, keys, places: [...places, ...(before?.places ?? [])]}
  keepAttempt(did, attempt)
  try {
    await agent.call('com.atproto.repo.applyWrites', {
      repo: did,
      validate: true,
      writes: records.map(record => ({
        $type: 'com.atproto.repo.applyWrites#create' as const,
        ...record,
      })),
    })
  } catch (error) {
    const own = await readFirst(agent, attempt).catch(() => undefined)
    // The try before may have come late, and be what takes the place of this one.
    const isBefore = digest === before?.digest && own?.createdAt === before.createdAt
    if (!own || (own.createdAt !== createdAt && !isBefore)) throw error
  }
  return finish(attempt)
}

const digestOf = (value: unknown) => toHex(sha256(new TextEncoder().encode(JSON.stringify(value))))

/** Not everything that is done for a post can be stopped, but nobody has to wait for it. */
function untilStopped<T>(signal: AbortSignal | undefined, work: Promise<T>): Promise<T> {
  return new Promise((resolve, reject) => {
    const stop = () => reject(new AbortError('Stopped'))
    if (signal?.aborted) stop()
    signal?.addEventListener('abort', stop)
    work.then(resolve, reject)
  })
}

/** Whether it went out, and was deleted since, on another phone as well. */
export async function isDeletedSince(
  agent: Agent,
  {thread, langs}: Pick<Publication, 'thread' | 'langs'>,
) {
  const last = attemptOf(
    agent.assertDid,
    thread.posts.map(({id}) => id),
  )
  const wasOut = last?.isOut && last.digest === digestOf([packThread(thread), langs])
  return !!wasOut && !(await readFirst(agent, last))
}

/** The first post of an attempt, if it went out. */
async function readFirst(agent: Agent, {keys}: Attempt): Promise<Post | undefined> {
  const rkey = keys[0]?.[1] ?? ''
  try {
    return (await agent.getPost({repo: agent.assertDid, rkey})).value
  } catch (error) {
    if (!isRecordMissing(error)) throw error
  }
}

/** The first post goes last: as long as it is there, the next attempt finds it. */
async function takeBack(agent: Agent, {places}: Attempt) {
  for (const place of places.toReversed()) {
    await agent.call('com.atproto.repo.deleteRecord', {repo: agent.assertDid, ...place})
  }
}

interface Making {
  publication: Publication
  createdAt: string
  /** The record keys of the posts, by the posts' ids. */
  keys: ReadonlyMap<string, string>
}

/** The posts in their order, then their gates. */
async function createRecords(
  agent: Agent,
  queryClient: QueryClient,
  {publication, createdAt, keys}: Making,
): Promise<(Place & {value: object})[]> {
  const {thread, replyTo, onStateChange: tell = () => {}, langs, signal} = publication
  const target = replyTo ? await readTarget(agent, replyTo) : undefined
  const posts: (Place & {value: Post})[] = []
  const gates: (Place & {value: object})[] = []
  let {parent, root}: Partial<Awaited<ReturnType<typeof readTarget>>> = target ?? {}
  for (const [i, post] of thread.posts.entries()) {
    const [{text, facets}, embed] = await Promise.all([
      resolveRT(agent, post.richtext),
      resolveEmbed(agent, queryClient, post, {tell, signal}),
    ])
    const rkey = keys.get(post.id)!
    const uri = `at://${agent.assertDid}/${POST}/${rkey}`
    const value: Post = {
      $type: POST,
      // Lists sort by the time: no two posts of a thread have the same.
      createdAt: new Date(Date.parse(createdAt) + i).toISOString(),
      text,
      facets,
      reply: parent && root ? {root, parent} : undefined,
      embed,
      langs: langs?.slice(0, MAX_LANGUAGES),
      labels: post.labels.length
        ? {$type: 'com.atproto.label.defs#selfLabels', values: post.labels.map(val => ({val}))}
        : undefined,
    }
    posts.push({collection: POST, rkey, value})
    if (thread.postgate.embeddingRules?.length) {
      const gate = {...thread.postgate, createdAt, post: uri}
      gates.push({collection: 'app.zudi.feed.postgate', rkey, value: gate})
    }
    // The next post names this one before the network knows it.
    parent = {uri, cid: recordCid(value)}
    root ??= parent
  }
  const allow = threadgateAllowUISettingToAllowRecordValue(thread.threadgate)
  if (!target && allow) {
    const value = createThreadgateRecord({post: root?.uri, allow})
    gates.push({collection: 'app.zudi.feed.threadgate', rkey: posts[0]!.rkey, value})
  }
  return [...posts, ...gates]
}

async function readTarget(
  agent: Agent,
  uri: string,
): Promise<{parent: StrongRef; root: StrongRef}> {
  const {host, rkey} = new AtUri(uri)
  const {uri: own, cid, value} = await agent.getPost({repo: host, rkey})
  const parent = {uri: own, cid}
  return {parent, root: value.reply?.root ?? parent}
}
