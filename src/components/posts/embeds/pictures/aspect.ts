import type {ImageView} from '@/atproto/lexicon/embed'
import {knownAspect} from '@/lib/media/aspects'

/** Width by height of a picture, as its post tells it or as it was when it was last loaded. */
export function aspectOf({
  aspectRatio,
  thumb,
  fullsize,
}: Pick<ImageView, 'aspectRatio' | 'thumb' | 'fullsize'>): number | undefined {
  const told = aspectRatio && aspectRatio.height > 0 ? aspectRatio.width / aspectRatio.height : 0
  return told > 0 ? told : (knownAspect(thumb) ?? knownAspect(fullsize))
}
