import {useState} from 'react'
import type {PostView} from '@/atproto/lexicon/feed'
import {useAnalytics} from './analytics'

/** Gives `track(post)`: a post counts as seen once, for as long as the list that shows it stays. */
export function usePostViewTracking(logContext: string) {
  const {metric} = useAnalytics()
  const [seen] = useState(() => new Set<string>())
  return ({uri, author}: Pick<PostView, 'uri' | 'author'>) => {
    if (seen.has(uri)) return
    seen.add(uri)
    metric('post:view', {uri, authorDid: author.did, logContext})
  }
}
