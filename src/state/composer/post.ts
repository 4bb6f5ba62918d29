import {i18n} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import type {QueryClient} from '@tanstack/react-query'
import type {Agent} from '@/atproto/agent'
import {AtUri} from '@/atproto/ids/at-uri'
import {recordCid} from '@/atproto/ids/cid'
import {nextTid} from '@/atproto/ids/tid'
import type {Post} from '@/atproto/lexicon/feed'
import type {StrongRef} from '@/atproto/lexicon/repo'
import {isXrpcError, NO_ANSWER} from '@/atproto/xrpc'
import {createGIFDescription} from '@/lib/link-meta/gif-description'
import {logger} from '@/logger'
import {invalidateOwnRecentPosts} from '@/state/cache/own-engagement'
import {uploadImage} from '@/state/queries/profile/upload-image'
import {fetchResolveGifQuery, fetchResolveLinkQuery} from '@/state/queries/resolve-link'
import {
  createThreadgateRecord,
  threadgateAllowUISettingToAllowRecordValue,
} from '@/state/queries/threadgate/rules'
import {postThreadQueryKeyRoot} from '@/state/queries/usePostThread/keys'
import {resolveRT} from './finish'
import {compressImage} from './gallery'
import type {ComposerEmbed, ComposerPostState, ComposerThread} from './state'

const POST = 'app.zudi.feed.post'

type Embed = NonNullable<Post['embed']>
type Media = Extract<Embed, {$type: 'app.zudi.embed.images' | 'app.zudi.embed.external'}>
type Tell = (progress: string) => void

interface Publication {
  thread: ComposerThread
  /** The post that is answered. */
  replyTo?: string
  /** Hears in a few words what is being done. */
  onStateChange?: Tell
  langs?: string[]
}

/**
 * Under which key a post is written, and when. A second attempt uses the same, so that a post of which
 * only the answer was lost is not written again.
 */
const attempts = new Map<string, {rkey: string; createdAt: string}>()

function attemptOf({id}: ComposerPostState) {
  const known = attempts.get(id)
  if (known) return known
  const made = {rkey: nextTid(), createdAt: new Date().toISOString()}
  attempts.set(id, made)
  return made
}

/** Writes a thread of posts whole, or nothing of it. */
export async function post(
  agent: Agent,
  queryClient: QueryClient,
  {thread, replyTo, onStateChange = () => {}, langs}: Publication,
): Promise<{uris: string[]}> {
  const did = agent.assertDid
  const {posts} = thread
  const isSecond = posts.some(({id}) => attempts.has(id))
  const uris = posts.map(post => `at://${did}/${POST}/${attemptOf(post).rkey}`)
  const done = () => {
    for (const {id} of posts) attempts.delete(id)
    invalidateOwnRecentPosts()
    if (replyTo) void queryClient.invalidateQueries({queryKey: [postThreadQueryKeyRoot]})
    return {uris}
  }
  const isWritten = () =>
    agent.getPost({repo: did, rkey: attemptOf(posts[0]!).rkey}).then(
      () => true,
      () => false,
    )
  if (isSecond && (await isWritten())) return done()

  const target = replyTo ? await readTarget(agent, replyTo) : undefined
  const writes: {collection: string; rkey: string; value: object}[] = []
  const gates: typeof writes = []
  let parent = target?.parent
  let root = target?.root
  for (const [i, post] of posts.entries()) {
    const uri = uris[i]!
    const {rkey, createdAt} = attemptOf(post)
    const [richtext, embed] = await Promise.all([
      resolveRT(agent, post.richtext),
      resolveEmbed(agent, queryClient, post, onStateChange),
    ])
    const value: Post = {
      $type: POST,
      createdAt,
      text: richtext.text,
      facets: richtext.facets,
      reply: parent && root ? {root, parent} : undefined,
      embed,
      langs,
      labels: post.labels.length
        ? {
            $type: 'com.atproto.label.defs#selfLabels',
            values: post.labels.map(val => ({val})),
          }
        : undefined,
    }
    writes.push({collection: POST, rkey, value})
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
    const value = createThreadgateRecord({post: uris[0], allow})
    gates.push({collection: 'app.zudi.feed.threadgate', rkey: attemptOf(posts[0]!).rkey, value})
  }

  try {
    await agent.call('com.atproto.repo.applyWrites', {
      repo: did,
      validate: true,
      writes: [...writes, ...gates].map(write => ({
        $type: 'com.atproto.repo.applyWrites#create' as const,
        ...write,
      })),
    })
  } catch (error) {
    const isLost = isXrpcError(error) && (error.status === NO_ANSWER || error.status >= 500)
    if (!isLost || !(await isWritten())) throw error
  }
  return done()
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

/** What a post carries besides its text. Pictures and GIFs come before the card of a link. */
export async function resolveEmbed(
  agent: Agent,
  queryClient: QueryClient,
  {embed}: ComposerPostState,
  tell: Tell,
): Promise<Embed | undefined> {
  const {quote, link, media: chosen} = embed
  const [record, media] = await Promise.all([
    quote && resolveRecord(agent, queryClient, quote.uri),
    resolveMedia(agent, queryClient, embed, tell),
  ])
  if (record) {
    const quoted = {$type: 'app.zudi.embed.record' as const, record}
    return media ? {$type: 'app.zudi.embed.recordWithMedia', record: quoted, media} : quoted
  }
  if (media || chosen || !link) return media
  const found = await fetchResolveLinkQuery(queryClient, agent, link.uri)
  return found.type === 'record'
    ? {$type: 'app.zudi.embed.record', record: found.record}
    : undefined
}

/** The post behind the address of a quote. */
export async function resolveRecord(
  agent: Agent,
  queryClient: QueryClient,
  address: string,
): Promise<StrongRef> {
  const found = await fetchResolveLinkQuery(queryClient, agent, address)
  if (found.type !== 'record' || found.kind !== 'post') throw new Error('Expected a post')
  return found.record
}

export async function resolveMedia(
  agent: Agent,
  queryClient: QueryClient,
  {media, link}: ComposerEmbed,
  tell: Tell,
): Promise<Media | undefined> {
  const uploadThumb = async (thumb: {source: {path: string; mime: string}} | undefined) => {
    if (!thumb) return
    tell(i18n._(msg`Sending the picture of the link…`))
    return uploadImage(agent, thumb.source)
  }
  if (media?.type === 'images') {
    logger.debug('Uploading images', {count: media.images.length})
    tell(i18n._(msg`Sending the pictures…`))
    const images = await Promise.all(
      media.images.map(async picture => {
        const {width, height, ...file} = await compressImage(picture)
        const image = await uploadImage(agent, file)
        return {image, alt: picture.alt, aspectRatio: {width, height}}
      }),
    )
    return {$type: 'app.zudi.embed.images', images}
  }
  if (media?.type === 'gif') {
    const {uri, title, thumb} = await fetchResolveGifQuery(queryClient, agent, media.gif)
    const description = createGIFDescription(title, media.alt)
    const external = {uri, title, description, thumb: await uploadThumb(thumb)}
    return {$type: 'app.zudi.embed.external', external}
  }
  if (!link) return
  const found = await fetchResolveLinkQuery(queryClient, agent, link.uri)
  if (found.type !== 'external') return
  const {uri, title, description, thumb} = found
  return {
    $type: 'app.zudi.embed.external',
    external: {uri, title, description, thumb: await uploadThumb(thumb)},
  }
}
