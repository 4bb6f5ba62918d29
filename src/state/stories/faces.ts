import type {PostView} from '@/atproto/lexicon/feed'
import {moderatePost} from '@/atproto/moderation/decide'
import type {ModerationOpts} from '@/atproto/moderation/types'
import {stripSoundNotice} from '@/state/composer/sound-notice'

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

/** What the tray knows of an author's stories. */
export interface StoryAuthorSummary {
  authorDid: string
  latestStoryAt: string
  thumbnailKey: string | null
  mediaType: 'image' | 'video'
  storyCount: number
  hasUnread: boolean
  isOwnStory: boolean
}

const MOST_FACES = 20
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
    met.add(uri)
    const medium = mediaOf(embed)
    if (!medium) continue
    const decision = moderatePost(post, opts)
    if (decision.ui('contentList').filter || decision.ui('contentMedia').blur) continue
    let face = faces.get(author.did)
    if (!face) {
      if (faces.size >= MOST_FACES) continue
      const {did, handle, displayName, avatar} = author
      face = {did, handle, displayName, avatar, stories: []}
      faces.set(did, face)
    }
    if (face.stories.length >= MOST_STORIES) continue
    const record = post.record as {text?: string; createdAt?: string}
    const createdAt = indexedAt || record.createdAt || ''
    face.stories.push({uri, text: stripSoundNotice(record.text ?? ''), createdAt, ...medium})
  }
  return faces.size ? [...faces.values()] : NONE
}

/** What the tray shows of a face. */
export function summaryOf(face: PopularFace, isSeen: (uri: string) => boolean): StoryAuthorSummary {
  const latest = face.stories.reduce((last, one) => (one.createdAt > last.createdAt ? one : last))
  return {
    authorDid: face.did,
    latestStoryAt: latest.createdAt,
    thumbnailKey: latest.poster ?? latest.url,
    mediaType: latest.type,
    storyCount: face.stories.length,
    hasUnread: face.stories.some(({uri}) => !isSeen(uri)),
    isOwnStory: false,
  }
}

export const oldestFirst = ({stories}: PopularFace) =>
  [...stories].sort((a, b) => (a.createdAt < b.createdAt ? -1 : a.createdAt > b.createdAt ? 1 : 0))
