import type {PostView} from '@/atproto/lexicon/feed'
import {moderatePost} from '@/atproto/moderation/decide'
import type {ModerationOpts} from '@/atproto/moderation/types'
import type {StoryAuthorSummary, StoryRecord} from '@/lib/stories/api/stories'
import {stripSoundNotice} from '@/state/composer/sound-notice'
import {NEWS_ACCOUNTS} from '@/state/home/queries/news/accounts'

/** A post of the network as a story. */
export interface PopularFaceStory {
  uri: string
  text: string
  createdAt: string
  /** What plays. */
  url: string
  type: 'image' | 'video'
  /** Shown before it plays. */
  poster?: string
}

/** Somebody whose latest pictures and videos can be watched as stories. */
export interface PopularFace {
  did: string
  handle: string
  displayName?: string
  avatar: string
  stories: PopularFaceStory[]
}

/** So many people at most have stories made of their posts. */
export const MOST_FACES = 20
const MOST_STORIES = 10
const NONE: readonly PopularFace[] = []

interface Medium {
  url: string
  type: 'image' | 'video'
  poster?: string
}

interface AnyEmbed {
  $type?: string
  media?: AnyEmbed
  images?: {fullsize?: string; thumb?: string}[]
  playlist?: string
  thumbnail?: string
}

/** The picture or the video that a post shows. */
export function mediaOf(embed: unknown): Medium | undefined {
  const {$type = '', media, images, playlist, thumbnail} = (embed ?? {}) as AnyEmbed
  if ($type.startsWith('app.zudi.embed.recordWithMedia')) return mediaOf(media)
  if ($type.startsWith('app.zudi.embed.images')) {
    const first = images?.[0]
    return first?.fullsize ? {url: first.fullsize, type: 'image', poster: first.thumb} : undefined
  }
  if ($type.startsWith('app.zudi.embed.video') && playlist && thumbnail) {
    return {url: playlist, type: 'video', poster: thumbnail}
  }
  return undefined
}

/** The authors of these posts who show something, in the order in which they are met. */
export function facesOf(
  posts: readonly PostView[],
  own: string | undefined,
  opts: ModerationOpts | undefined,
): readonly PopularFace[] {
  if (!opts) return NONE
  const faces = new Map<string, PopularFace>()
  const met = new Set<string>()
  for (const post of posts) {
    const {uri, author, embed, indexedAt} = post
    if (!author.avatar || author.did === own || met.has(uri)) continue
    if (NEWS_ACCOUNTS.has(author.handle)) continue
    met.add(uri)
    const medium = mediaOf(embed)
    if (!medium) continue
    const known = faces.get(author.did)
    // Judging a post takes longer than all the rest.
    if (known ? known.stories.length >= MOST_STORIES : faces.size >= MOST_FACES) continue
    const decision = moderatePost(post, opts)
    const list = decision.ui('contentList')
    // A story plays at once: nothing could cover it first.
    if (list.filter || list.blur || decision.ui('contentMedia').blur) continue
    const {did, handle, displayName, avatar} = author
    const face = known ?? {did, handle, displayName, avatar, stories: []}
    faces.set(did, face)
    const record = post.record as {text?: string; createdAt?: string}
    const createdAt = indexedAt || record.createdAt || ''
    face.stories.push({uri, text: stripSoundNotice(record.text ?? ''), createdAt, ...medium})
  }
  return faces.size ? [...faces.values()] : NONE
}

/** What the tray shows of a face: the picture with which its stories open. */
export function summaryOf(face: PopularFace, isSeen: (uri: string) => boolean): StoryAuthorSummary {
  const stories = oldestFirst(face)
  const latest = stories.at(-1)!
  const first = stories.find(({uri}) => !isSeen(uri))
  const {poster, url} = first ?? stories[0]!
  return {
    authorDid: face.did,
    latestStoryAt: latest.createdAt,
    thumbnailKey: poster ?? url,
    mediaType: latest.type,
    storyCount: stories.length,
    hasUnread: !!first,
    isOwnStory: false,
  }
}

export const oldestFirst = ({stories}: PopularFace) =>
  [...stories].sort((a, b) => (a.createdAt < b.createdAt ? -1 : a.createdAt > b.createdAt ? 1 : 0))

/** Keeps the stories that are made of posts apart from the service's own. */
const OF_POST = 'post:'

/** The post that a story is made of; undefined for one of the service. */
export const postUriOf = ({id}: Pick<StoryRecord, 'id'>) =>
  id.startsWith(OF_POST) ? id.slice(OF_POST.length) : undefined

export function storyOf(
  {did}: PopularFace,
  {uri, text, createdAt, url, type, poster}: PopularFaceStory,
  isSeen: (uri: string) => boolean,
): StoryRecord {
  return {
    id: OF_POST + uri,
    authorDid: did,
    mediaKey: url,
    mediaType: type,
    thumbnailKey: poster ?? url,
    text: text.trim() || null,
    duration: null,
    viewCount: 0,
    createdAt,
    expiresAt: createdAt,
    isViewed: isSeen(uri),
    isOwn: false,
    soundId: null,
    soundStartMs: null,
    soundEndMs: null,
    embedUri: null,
    embedType: null,
    embedX: null,
    embedY: null,
    embedScale: null,
    productId: null,
    productPrice: null,
    productFlashPrice: null,
    productCurrency: null,
  }
}
