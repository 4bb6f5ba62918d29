import type {PostView} from '@/atproto/lexicon/feed'
import {isType} from '@/atproto/lexicon/types'

function mediaRatio({embed}: PostView): number {
  let size: {width: number; height: number} | undefined
  if (isType(embed, 'app.zudi.embed.video#view')) size = embed.aspectRatio
  if (isType(embed, 'app.zudi.embed.images#view')) size = embed.images[0]?.aspectRatio
  return size && size.height > 0 ? size.width / size.height : 0
}

/** Width to height of a post's tile in a grid: its picture's own shape, from three quarters up to square. */
export function getClampedAspectRatio(post: PostView): number {
  const ratio = mediaRatio(post)
  return ratio > 0 ? Math.min(Math.max(ratio, 0.75), 1) : 0.8
}
