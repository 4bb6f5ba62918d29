import {type InfiniteData, type QueryClient, useQueryClient} from '@tanstack/react-query'
import {useMemo} from 'react'
import type {Post} from '@/atproto/lexicon/feed'
import {cachedData} from '@/state/cache/finders'
import {RQKEY_ROOT} from '@/state/feeds/queries/keys'
import type {FeedPageRecord} from '@/state/feeds/queries/types'

const MOST = 800

/** What stands in the feeds that were read, in lower case: texts, and the names of who wrote them. */
function corpusOf(queryClient: QueryClient): string[] {
  const texts: string[] = []
  const seen = new Set<string>()
  for (const {pages = []} of cachedData<InfiniteData<FeedPageRecord>>(queryClient, RQKEY_ROOT)) {
    for (const {post} of pages.flatMap(({feed}) => feed)) {
      if (texts.length >= MOST) return texts
      if (seen.has(post.uri)) continue
      seen.add(post.uri)
      const text = (post.record as Partial<Post> | undefined)?.text
      if (text) texts.push(text.toLowerCase())
      if (post.author.displayName) texts.push(post.author.displayName.toLowerCase())
    }
  }
  return texts
}

/** As it is when the page opens: what is read later would only move the suggestions. */
export function useCorpus(): string[] {
  const queryClient = useQueryClient()
  return useMemo(() => corpusOf(queryClient), [queryClient])
}
