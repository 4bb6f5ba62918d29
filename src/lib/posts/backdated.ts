import type {Post, PostView} from '@/atproto/lexicon/feed'
import {DAY} from '@/base/time'

/** Whether a post says that it was written more than a day before anybody saw it. */
export function isBackdated({record, indexedAt}: Pick<PostView, 'record' | 'indexedAt'>): boolean {
  const claimed = new Date((record as Post).createdAt).getTime()
  return new Date(indexedAt).getTime() - claimed > DAY
}
