/*
 * Loads the posts that quote a given post, 30 to a page, and finds posts and their authors in the
 * pages that are already cached. Each key begins with `ROOT`, so the finders search the cached
 * quotes of every post, not of one.
 */
import type {InfiniteData, QueryClient} from '@tanstack/react-query'
import type {Output} from '@/atproto/lexicon/methods'
import {cachedData, registerPostFinder} from '@/state/cache/finders'
import {findInPages, usePagedQuery} from '@/state/queries/paged'

const ROOT = 'post-quotes'
export const RQKEY = (uri: string) => [ROOT, uri]

type Page = Output<'app.zudi.feed.getQuotes'>

/** The posts that quote a post. */
export function usePostQuotesQuery(uri = '') {
  return usePagedQuery(
    RQKEY(uri),
    (agent, cursor) => agent.call('app.zudi.feed.getQuotes', {uri, limit: 30, cursor}),
    {enabled: Boolean(uri)},
  )
}

/**
 * The same post can stand in several cached lists; each copy is yielded, not just the first.
 */
export const findAllPostsInQueryData = registerPostFinder(function* (
  queryClient: QueryClient,
  uri: string,
) {
  for (const {pages} of cachedData<InfiniteData<Page>>(queryClient, ROOT)) {
    for (const {posts} of pages) yield* posts.filter(post => post.uri === uri)
  }
})

export const findAllProfilesInQueryData = findInPages<Page>(ROOT, ({posts}) =>
  posts.map(({author}) => author),
)
