/*
 * Builds the views that the app shows for posts, authors and embeds out of raw records.
 * `hydratePostViewByUri` reads a post and its author's profile and passes them to
 * `recordToPostView`, which has `synthEmbed` turn the embed into a view. A quote leads from there
 * back to `hydratePostViewByUri`, one level deeper, until `MAX_DEPTH` ends the round. Records can
 * hold anything, so parts that can't be used are left out instead of failing the post.
 */
import {parseAtUri} from '@/atproto/ids/at-uri'
import type {Profile, ProfileViewBasic} from '@/atproto/lexicon/actor'
import type {
  Embed,
  EmbedView,
  ExternalEmbed,
  ExternalView,
  ImagesEmbed,
  ImagesView,
  MediaView,
  RecordView,
  VideoEmbed,
  VideoView,
} from '@/atproto/lexicon/embed'
import type {Post, PostView} from '@/atproto/lexicon/feed'
import type {Label, SelfLabels} from '@/atproto/lexicon/label'
import {isType} from '@/atproto/lexicon/types'
import {ifText} from '@/base/values'
import {setting} from '@/env/settings'
import {blobUrl, pdsGet, profileRecord, resolveOnPds} from './pds-reads'
import {createEmbedRecordView} from './quote-view'

/**
 * Post views made from the records on the own data server. Counts start at 0, and nobody's own likes
 * are known.
 */

/** Quotes are followed this deep; one below shows as not found. */
const MAX_DEPTH = 2

interface Author {
  did: string
  handle: string
  profile?: Profile
}

/** An author's own labels, which must cover their posts and profiles as they do everywhere else. */
function selfLabels(did: string, uri: string, cid: string | undefined, labels?: SelfLabels) {
  // The list comes from a record and may be missing or malformed; then there are no labels at all.
  if (!Array.isArray(labels?.values)) return
  // A self label carries only its value here, so the time is that of making the view.
  const cts = new Date().toISOString()
  return labels.values.map(({val}): Label => ({src: did, uri, cid, val, cts}))
}

export function authorView({did, handle, profile}: Author): ProfileViewBasic {
  return {
    did,
    handle,
    displayName: ifText(profile?.displayName),
    avatar: blobUrl(did, profile?.avatar),
    labels: selfLabels(did, `at://${did}/app.zudi.actor.profile/self`, undefined, profile?.labels),
  }
}

function synthImagesView(did: string, {images}: ImagesEmbed): ImagesView | undefined {
  // An image without a usable file link is dropped and the others stay. When none is left there is
  // no embed, rather than an empty gallery. The one file address serves as both thumbnail and full
  // size.
  const views = (Array.isArray(images) ? images : []).flatMap(({image, alt, aspectRatio}) => {
    const thumb = blobUrl(did, image)
    return thumb ? [{thumb, fullsize: thumb, alt: ifText(alt) ?? '', aspectRatio}] : []
  })
  return views.length ? {$type: 'app.zudi.embed.images#view', images: views} : undefined
}

function synthExternalView(did: string, {external}: ExternalEmbed): ExternalView | undefined {
  const uri = ifText(external?.uri)
  if (!uri) return
  return {
    $type: 'app.zudi.embed.external#view',
    external: {
      uri,
      title: ifText(external.title) ?? '',
      description: ifText(external.description) ?? '',
      thumb: blobUrl(did, external.thumb),
    },
  }
}

/** Films are played from one place, whoever keeps their files. */
function synthVideoView(did: string, embed: VideoEmbed): VideoView | undefined {
  // Without the file's id no playlist address can be built, so the post goes without its film.
  const cid = ifText(embed.video?.ref?.$link)
  if (!cid) return
  const address = `${setting('VIDEO_CDN')}/${encodeURIComponent(did)}/${encodeURIComponent(cid)}`
  return {
    $type: 'app.zudi.embed.video#view',
    cid,
    playlist: `${address}/playlist.m3u8`,
    thumbnail: `${address}/thumbnail.jpg`,
    alt: ifText(embed.alt),
    aspectRatio: embed.aspectRatio,
    presentation: embed.presentation,
  }
}

function synthMediaView(did: string, media: Embed | undefined): MediaView | undefined {
  // An embed of any other type falls through and gives undefined.
  if (media?.$type === 'app.zudi.embed.video') return synthVideoView(did, media)
  if (media?.$type === 'app.zudi.embed.images') return synthImagesView(did, media)
  if (media?.$type === 'app.zudi.embed.external') return synthExternalView(did, media)
}

async function synthRecordView(uri: unknown, depth: number): Promise<RecordView | undefined> {
  if (typeof uri !== 'string' || !uri.startsWith('at://')) return
  // `depth` counts the quotes already followed. A post opened at 0 reads its quote at 0 and that
  // one's quote at 1; at 2 nothing more is fetched. This also ends chains that would otherwise go
  // on.
  const post = depth < MAX_DEPTH ? await hydratePostViewByUri(uri, depth + 1) : undefined
  if (post) return createEmbedRecordView({post})
  // Also given when the quoted post can't be read, so the quoting post still shows that something
  // was quoted.
  const record = {$type: 'app.zudi.embed.record#viewNotFound', uri, notFound: true} as const
  return {$type: 'app.zudi.embed.record#view', record}
}

async function synthEmbed(did: string, {embed}: Post, depth = 0): Promise<EmbedView | undefined> {
  if (embed?.$type === 'app.zudi.embed.record') return synthRecordView(embed.record?.uri, depth)
  if (embed?.$type !== 'app.zudi.embed.recordWithMedia') return synthMediaView(did, embed)
  const record = await synthRecordView(embed.record?.record?.uri, depth)
  const media = synthMediaView(did, embed.media)
  if (!record || !media) return record ?? media
  return {$type: 'app.zudi.embed.recordWithMedia#view', record, media}
}

export async function recordToPostView(
  {uri, cid, value}: {uri: string; cid: string; value: Post},
  author: Author,
  depth = 0,
): Promise<PostView> {
  // `indexedAt` is the author's own `createdAt`, or the present moment when that is missing. Feeds
  // built from these views sort by it.
  return {
    uri,
    cid,
    author: authorView(author),
    record: value,
    embed: await synthEmbed(author.did, value, depth),
    replyCount: 0,
    repostCount: 0,
    likeCount: 0,
    quoteCount: 0,
    indexedAt: ifText(value.createdAt) ?? new Date().toISOString(),
    labels: selfLabels(author.did, uri, cid, value.labels),
  }
}

export async function hydratePostViewByUri(uri: string, depth = 0): Promise<PostView | undefined> {
  // The host in the address may be a handle or a DID. The account is resolved first, and both
  // reads below use its DID.
  const place = parseAtUri(uri)
  const account = place && (await resolveOnPds(place.host))
  if (!account) return
  const {collection, rkey} = place
  const [found, profile] = await Promise.all([
    pdsGet('com.atproto.repo.getRecord', {repo: account.did, collection, rkey}),
    profileRecord(account.did),
  ])
  // A missing profile only leaves the author plainer, but a missing record, or one that isn't a
  // post, ends it here.
  if (!found || !isType(found.value, 'app.zudi.feed.post')) return
  const {cid = '', value} = found
  return recordToPostView({uri: found.uri, cid, value}, {...account, profile}, depth)
}
