/*
 * Loads the posts that quote a given post, up to thirty per request, and builds the finders from a
 * walk over the loaded pages.
 */
import type {InfiniteData, QueryClient} from '@tanstack/react-query'
import type {PostView} from '@/atproto/lexicon/feed'
import type {Output} from '@/atproto/lexicon/methods'
import {cachedData, findInPosts} from '@/state/cache/finders'
import {usePagedQuery} from '@/state/queries/paged'

const ROOT = 'post-quotes'
/**
 * Each quoted post has its own entry, while `cachedPosts` looks under `ROOT` alone and so takes in
 * the quotes of every post loaded so far.
 */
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

function* cachedPosts(queryClient: QueryClient): Generator<PostView> {
  for (const {pages} of cachedData<InfiniteData<Page>>(queryClient, ROOT)) {
    for (const {posts} of pages) yield* posts
  }
}

export const {findAllPostsInQueryData, findAllProfilesInQueryData} = findInPosts(cachedPosts)
