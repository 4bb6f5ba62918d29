import type {ImagesView, VideoView} from '@/atproto/lexicon/embed'
import type {PostView} from '@/atproto/lexicon/feed'
import {moderatePost} from '@/atproto/moderation/decide'
import type {ModerationDecision} from '@/atproto/moderation/decision'
import type {ModerationOpts} from '@/atproto/moderation/types'
import {parseEmbed} from '@/lib/records/post'
import type {FeedDisplayPage} from '@/state/feeds/queries/types'
import type {QuoteAudioSource} from '@/state/videos/quote-audio/quote-audio'

interface Entry {
  _reactKey: string
  post: PostView
  moderation: ModerationDecision
  /** Of the slice by which a feed generator gave the post. */
  feedContext?: string
  reqId?: string
}
export type VideoItemEntry = Entry & {kind: 'video'; video: VideoView}
export type ImageItemEntry = Entry & {kind: 'image'; images: ImagesView}

/** What a post shows in the full-screen feed. */
export type VideoFeedItem = VideoItemEntry | ImageItemEntry

/** Words from a document, read aloud. */
interface QuoteEntry {
  kind: 'quote'
  _reactKey: string
  quote: FeedQuote
}

export interface FeedQuote {
  text: string
  author?: string
  /** Of the document that it was taken from. */
  title?: string
  slug: string
  audio: QuoteAudioSource
}

/** One page of the full-screen feed. */
export type VideoFeedPage = VideoFeedItem | QuoteEntry

const POSTS_BETWEEN_QUOTES = 12

/** After every twelfth post comes a quote, for as long as there are any. */
export function withQuotes(
  items: readonly VideoFeedItem[],
  quotes: readonly FeedQuote[],
): readonly VideoFeedPage[] {
  if (!quotes.length) return items
  return items.flatMap((item, index): VideoFeedPage[] => {
    const isTwelfth = (index + 1) % POSTS_BETWEEN_QUOTES === 0
    const quote = isTwelfth && quotes[(index + 1) / POSTS_BETWEEN_QUOTES - 1]
    return quote ? [item, {kind: 'quote', _reactKey: quote.audio.id, quote}] : [item]
  })
}

/** A post's video comes before its pictures; one without either has no page. */
function itemOf(entry: Entry): VideoFeedItem[] {
  const parsed = parseEmbed(entry.post.embed)
  const media = parsed.type === 'post_with_media' ? parsed.media : parsed
  if (media.type === 'video') return [{...entry, kind: 'video', video: media.view}]
  if (media.type === 'images') return [{...entry, kind: 'image', images: media.view}]
  return []
}

/** What a feed gave, in its order. The posts of the threads around are left out. */
export function itemsOfPages(pages: readonly Pick<FeedDisplayPage, 'slices'>[]): VideoFeedItem[] {
  return pages
    .flatMap(({slices}) => slices)
    .flatMap(({items, feedPostUri, feedContext, reqId}) => {
      const own = items.find(({uri}) => uri === feedPostUri)
      if (!own) return []
      const {_reactKey, post, moderation} = own
      return itemOf({_reactKey, post, moderation, feedContext, reqId})
    })
}

export const itemsOfPosts = (posts: readonly PostView[], opts: ModerationOpts): VideoFeedItem[] =>
  posts.flatMap(post => itemOf({_reactKey: post.uri, post, moderation: moderatePost(post, opts)}))

/**
 * The feed begins at the post that was pressed. `lead` is that post where the feed itself began without
 * it: it stays the first one, and what stands before it in a later page stays, too.
 */
export function startingAt(
  items: readonly VideoFeedItem[],
  initialPostUri: string | undefined,
  lead?: VideoFeedItem,
): readonly VideoFeedItem[] {
  if (lead) return [lead, ...items.filter(({post}) => post.uri !== lead.post.uri)]
  const at = items.findIndex(({post}) => post.uri === initialPostUri)
  return at > 0 ? items.slice(at) : items
}

/** The number of each video among the videos, by its place in the list. */
export function videoOrdinals(items: readonly VideoFeedPage[]): ReadonlyMap<number, number> {
  const videos = items.flatMap(({kind}, index) => (kind === 'video' ? [index] : []))
  return new Map(videos.map((index, videoIdx) => [index, videoIdx]))
}

const SLOTS = 3
export const slotOf = (videoIdx: number) => videoIdx % SLOTS

export interface Assignment {
  slot: number
  url: string
}

/** Which streams are held around the page in front: its own first, then the next one's and the last one's. */
export function assignmentsAt(
  items: readonly VideoFeedPage[],
  ordinals: ReadonlyMap<number, number>,
  active: number,
) {
  const held = (index: number): Assignment[] => {
    const item = items[index]
    const videoIdx = ordinals.get(index)
    if (item?.kind !== 'video' || videoIdx === undefined || !item.video.playlist) return []
    return [{slot: slotOf(videoIdx), url: item.video.playlist}]
  }
  const isVideo = ({kind}: VideoFeedPage) => kind === 'video'
  const before = items.slice(0, active).findLastIndex(isVideo)
  const after = items.findIndex((item, index) => index > active && isVideo(item))
  const [own] = held(active)
  return {
    assignments: [...held(active), ...held(after), ...held(before)],
    activeSlot: own?.slot ?? null,
  }
}

export const posterOf = (item: VideoFeedPage | undefined) =>
  item?.kind === 'video'
    ? item.video.thumbnail
    : item?.kind === 'image'
      ? item.images.images[0]?.thumb
      : undefined

/** The stills to have at hand, the likeliest first. */
export const postersAround = (items: readonly VideoFeedPage[], active: number) =>
  [0, 1, 2, -1, -2].map(step => posterOf(items[active + step]))
