import type {PostView} from '@/atproto/lexicon/feed'

/** The still of a post's video, or its first picture; null when it shows neither. */
export function getPostThumbnail({embed}: Pick<PostView, 'embed'>): string | null {
  if (!embed) return null
  const media = 'media' in embed ? embed.media : embed
  if (media.$type === 'app.zudi.embed.video#view') return media.thumbnail ?? null
  if (media.$type === 'app.zudi.embed.images#view') return media.images[0]?.thumb ?? null
  return 'external' in embed ? (embed.external.thumb ?? null) : null
}
