import type {AtUri} from '@/atproto/ids/at-uri'
import type {
  EmbeddedRecordView,
  EmbedView,
  ExternalView,
  ImagesView,
  RecordView,
  VideoView,
  ViewRecord,
} from '@/atproto/lexicon/embed'
import type {PostView, ReplyPostView} from '@/atproto/lexicon/feed'
import {isType} from '@/atproto/lexicon/types'

/** What a reply answers can be gone, or blocked. */
export const isPostView = (view: ReplyPostView | undefined) =>
  isType(view, 'app.zudi.feed.defs#postView')

type RecordOf<Type extends string> = Extract<EmbeddedRecordView, {$type: Type}>

type ParsedMedia =
  | {type: 'images'; view: ImagesView}
  | {type: 'link'; view: ExternalView}
  | {type: 'video'; view: VideoView}

export type ParsedRecord =
  | {type: 'post'; view: ViewRecord}
  | {type: 'post_not_found'; view: RecordOf<'app.zudi.embed.record#viewNotFound'>}
  | {type: 'post_blocked'; view: RecordOf<'app.zudi.embed.record#viewBlocked'>}
  | {type: 'post_detached'; view: RecordOf<'app.zudi.embed.record#viewDetached'>}
  | {type: 'feed'; view: RecordOf<'app.zudi.feed.defs#generatorView'>}
  | {type: 'list'; view: RecordOf<'app.zudi.graph.defs#listView'>}
  | {type: 'labeler'; view: RecordOf<'app.zudi.labeler.defs#labelerView'>}
  | {type: 'starter_pack'; view: RecordOf<'app.zudi.graph.defs#starterPackViewBasic'>}

interface Unknown {
  type: 'unknown'
  view: undefined
}

/** What a post carries, as one closed set of kinds. */
export type ParsedEmbed =
  | ParsedMedia
  | ParsedRecord
  | {type: 'post_with_media'; view: ParsedRecord | Unknown; media: ParsedEmbed}
  | Unknown

const UNKNOWN: Unknown = {type: 'unknown', view: undefined}

const recordTypes: Record<EmbeddedRecordView['$type'], ParsedRecord['type']> = {
  'app.zudi.embed.record#viewRecord': 'post',
  'app.zudi.embed.record#viewNotFound': 'post_not_found',
  'app.zudi.embed.record#viewBlocked': 'post_blocked',
  'app.zudi.embed.record#viewDetached': 'post_detached',
  'app.zudi.feed.defs#generatorView': 'feed',
  'app.zudi.graph.defs#listView': 'list',
  'app.zudi.labeler.defs#labelerView': 'labeler',
  'app.zudi.graph.defs#starterPackViewBasic': 'starter_pack',
}

/** Servers may send kinds that this version does not know, so nothing is taken for granted here. */
export function parseEmbed(embed: EmbedView | undefined): ParsedEmbed {
  switch (embed?.$type) {
    case 'app.zudi.embed.images#view':
      return {type: 'images', view: embed}
    case 'app.zudi.embed.external#view':
      return {type: 'link', view: embed}
    case 'app.zudi.embed.video#view':
      return {type: 'video', view: embed}
    case 'app.zudi.embed.record#view':
      return parseEmbedRecordView(embed)
    case 'app.zudi.embed.recordWithMedia#view':
      return {
        type: 'post_with_media',
        view: parseEmbedRecordView(embed.record),
        media: parseEmbed(embed.media),
      }
    default:
      return UNKNOWN
  }
}

/** What of a post there is to see: its pictures or its video, also where it quotes another post beside them. */
export function mediaOf({embed}: Pick<PostView, 'embed'>) {
  const parsed = parseEmbed(embed)
  const media = parsed.type === 'post_with_media' ? parsed.media : parsed
  if (media.type === 'video') return media
  return media.type === 'images' && media.view.images.length ? media : undefined
}

export function parseEmbedRecordView({record}: Pick<RecordView, 'record'>): ParsedRecord | Unknown {
  const type = Object.hasOwn(recordTypes, record?.$type ?? '') && recordTypes[record.$type]
  return type ? ({type, view: record} as ParsedRecord) : UNKNOWN
}

/** The post that an embed quotes, when it is there to be read. */
export function getEmbeddedPost(embed: EmbedView | undefined): ViewRecord | undefined {
  const parsed = parseEmbed(embed)
  const quote = parsed.type === 'post_with_media' ? parsed.view : parsed
  if (quote.type !== 'post') return
  return isType(quote.view.value, 'app.zudi.feed.post') ? quote.view : undefined
}

const quotedPosts = new WeakMap<ViewRecord, PostView>()

/**
 * A quoted post as an ordinary one, so that it can be opened before it is loaded. It is the same object
 * each time: what was changed on the phone lies on it.
 */
export function embedViewRecordToPostView(quote: ViewRecord): PostView {
  const post = quotedPosts.get(quote) ?? toPostView(quote)
  quotedPosts.set(quote, post)
  return post
}

function toPostView(quote: ViewRecord): PostView {
  return {
    uri: quote.uri,
    cid: quote.cid,
    author: quote.author,
    record: quote.value,
    indexedAt: quote.indexedAt,
    labels: quote.labels,
    embed: quote.embeds?.[0],
    likeCount: quote.likeCount,
    quoteCount: quote.quoteCount,
    replyCount: quote.replyCount,
    repostCount: quote.repostCount,
  }
}

/** Whether an address, which may name the author by the handle, is this post's. */
export function didOrHandleUriMatches(
  atUri: AtUri,
  post: {uri: string; author: {handle: string}},
): boolean {
  if (atUri.host.startsWith('did:')) return atUri.toString() === post.uri
  return atUri.host === post.author.handle && post.uri.endsWith(`/${atUri.rkey}`)
}

/** The address of the post that began the thread: its author makes the thread's rules. */
export const rootUriOf = ({uri, record}: Pick<PostView, 'uri' | 'record'>) =>
  (isType(record, 'app.zudi.feed.post') && record.reply?.root?.uri) || uri
