/*
 * Turns the embed stored in a post into the view a client shows: pictures, a link card, a video, a
 * quoted record, or a record with media. Quotes make the functions call each other in a circle,
 * from embedView through recordView and embeddedRecord to quotedPost and back, and the depth
 * passed along ends it. Before a quoted record is shown, embeddedRecord checks that this viewer
 * may see it in this place.
 */
import type {EmbeddedRecordView, EmbedView, MediaEmbed, MediaView} from '@/atproto/lexicon/embed'
import type {Generator, Post} from '@/atproto/lexicon/feed'
import type {List, StarterPack} from '@/atproto/lexicon/graph'
import type {LabelerService} from '@/atproto/lexicon/labeler'
import {type Stored, typed} from '../world/repos'
import {generatorView, labelerView, listView, starterPackBasic} from './things'
import type {Viewer} from './viewer'

/** How deep quotes of quotes are shown. */
const QUOTE_DEPTH = 2

/**
 * depth is the number of quotes already entered on the way to this post. The result is undefined
 * when there is no embed or its type is not handled.
 */
export function embedView(viewer: Viewer, post: Stored<Post>, depth: number) {
  const {embed} = post.value
  if (!embed) return
  switch (embed.$type) {
    case 'app.zudi.embed.record':
      return recordView(viewer, post, embed.record.uri, depth)
    case 'app.zudi.embed.recordWithMedia': {
      const media = mediaView(viewer, post.did, embed.media)
      const record = recordView(viewer, post, embed.record.record.uri, depth)
      // If the media cannot be shown, the whole embed is left out, its record included.
      return media && ({$type: 'app.zudi.embed.recordWithMedia#view', record, media} as EmbedView)
    }
    default:
      return mediaView(viewer, post.did, embed)
  }
}

/**
 * Media belong to the repo of the post's author, so did must be that of the post holding them, not
 * of the viewer. A type without a case yields undefined, which embedView relies on.
 */
function mediaView(viewer: Viewer, did: string, media: MediaEmbed): MediaView | undefined {
  switch (media.$type) {
    case 'app.zudi.embed.images':
      return {
        $type: 'app.zudi.embed.images#view',
        images: media.images.map(({image, alt, aspectRatio}) => ({
          thumb: viewer.image(did, image, 'feed_thumbnail'),
          fullsize: viewer.image(did, image, 'feed_fullsize'),
          alt,
          aspectRatio,
        })),
      }
    case 'app.zudi.embed.external': {
      const {uri, title, description, thumb} = media.external
      // A link without a thumb gives an undefined picture, and the card is still shown.
      const picture = thumb && viewer.image(did, thumb, 'feed_thumbnail')
      return {
        $type: 'app.zudi.embed.external#view',
        external: {uri, title, description, thumb: picture},
      }
    }
    case 'app.zudi.embed.video': {
      const {video, alt, aspectRatio, presentation} = media
      // Playlist and thumbnail lie under the same address, to which the file names are appended.
      const address = viewer.video(did, video)
      return {
        $type: 'app.zudi.embed.video#view',
        cid: video.ref.$link,
        playlist: `${address}/playlist.m3u8`,
        thumbnail: `${address}/thumbnail.jpg`,
        alt,
        aspectRatio,
        presentation,
      }
    }
  }
}

function recordView(viewer: Viewer, quoting: Stored<Post>, uri: string, depth: number) {
  return {
    $type: 'app.zudi.embed.record#view' as const,
    record: embeddedRecord(viewer, quoting, uri, depth),
  }
}

function embeddedRecord(
  viewer: Viewer,
  quoting: Stored<Post>,
  uri: string,
  depth: number,
): EmbeddedRecordView {
  const {repos, network} = viewer.world
  const stored = repos.get(uri)
  // A chat message quotes without an address of its own.
  const isRefused = quoting.uri && !network.quotes.get(uri)?.has(quoting.uri)
  // A quote counts only if the network lists the quoting post among the quotes of this URI.
  // Missing, refused and gone records give the same answer, so the client can't tell them apart.
  // This check has to come first, as the next ones read stored.
  if (!stored || isRefused || viewer.isGone(stored)) {
    return {$type: 'app.zudi.embed.record#viewNotFound', uri, notFound: true}
  }
  if (viewer.isBlockedEitherWay(stored.did)) {
    // Of a blocked author only the DID and the relation to the viewer are given, not the name or
    // the content.
    const author = {did: stored.did, viewer: viewer.basic(stored.did).viewer}
    return {$type: 'app.zudi.embed.record#viewBlocked', uri, blocked: true, author}
  }
  // The gate is looked up by the quoted URI and lists the posts it has been detached from, so
  // other posts quoting it still show it.
  if (network.postgates.get(uri)?.value.detachedEmbeddingUris?.includes(quoting.uri)) {
    return {$type: 'app.zudi.embed.record#viewDetached', uri, detached: true}
  }
  // Each view gets its $type after the spread, so that it wins over one already in the view.
  // Whatever has no case of its own is treated as a post.
  switch (stored.collection) {
    case 'app.zudi.feed.generator': {
      const view = generatorView(viewer, typed<Generator>(stored))
      return {...view, $type: 'app.zudi.feed.defs#generatorView'}
    }
    case 'app.zudi.graph.list': {
      const view = listView(viewer, typed<List>(stored))
      return {...view, $type: 'app.zudi.graph.defs#listView'}
    }
    case 'app.zudi.graph.starterpack': {
      const view = starterPackBasic(viewer, typed<StarterPack>(stored))
      return {...view, $type: 'app.zudi.graph.defs#starterPackViewBasic'}
    }
    case 'app.zudi.labeler.service': {
      const view = labelerView(viewer, typed<LabelerService>(stored))
      return {...view, $type: 'app.zudi.labeler.defs#labelerView'}
    }
    default:
      return quotedPost(viewer, typed<Post>(stored), depth + 1)
  }
}

function quotedPost(viewer: Viewer, post: Stored<Post>, depth: number): EmbeddedRecordView {
  const {network} = viewer.world
  // Starting from depth 0, a quoted post arrives here with 1, so its own embed is built. The post
  // quoted inside that one arrives with 2 and gets no embeds, which also stops posts that quote
  // each other in a ring.
  const embed = depth < QUOTE_DEPTH ? embedView(viewer, post, depth) : undefined
  // The counts are totals of the network and are not reduced by what this viewer may see. Replies
  // and quotes may have no entry for a post, which counts as 0.
  return {
    $type: 'app.zudi.embed.record#viewRecord',
    uri: post.uri,
    cid: post.cid,
    author: viewer.basic(post.did),
    value: post.value,
    labels: viewer.labels(post.uri, post.did, post.value.labels, post.indexedAt),
    replyCount: network.replies.get(post.uri)?.size ?? 0,
    repostCount: network.reposts.to(post.uri).size,
    likeCount: network.likes.to(post.uri).size,
    quoteCount: network.quotes.get(post.uri)?.size ?? 0,
    embeds: embed ? [embed] : [],
    indexedAt: post.indexedAt,
  }
}
