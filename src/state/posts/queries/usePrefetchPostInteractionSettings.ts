/*
 * Gives a function that loads a post's postgate and the threadgate of its root post side by side
 * into the query cache.
 */
import {useQueryClient} from '@tanstack/react-query'
import type {ThreadgateView} from '@/atproto/lexicon/feed'
import {useAnalytics} from '@/state/analytics/analytics'
import {postgateOptions} from '@/state/posts/queries/postgate/query'
import {useGetPost} from '@/state/posts/queries/query'
import {createThreadgateViewQueryKey} from '@/state/posts/queries/threadgate/queries'
import {STALE} from '@/state/queries'
import {useAgent} from '@/state/session'

interface About {
  postUri: string
  rootPostUri: string
}

/** Has what the settings show ready by the time they open. It never fails: they load it themselves then. */
export function usePrefetchPostInteractionSettings({postUri, rootPostUri}: About) {
  const agent = useAgent()
  const queryClient = useQueryClient()
  const getPost = useGetPost()
  const {logger} = useAnalytics()
  return async () => {
    try {
      // `fetchQuery` rejects where `prefetchQuery` would swallow the error, so a failure of either
      // one reaches the log below.
      await Promise.all([
        queryClient.fetchQuery(postgateOptions(agent, postUri)),
        queryClient.fetchQuery<ThreadgateView | null>({
          queryKey: createThreadgateViewQueryKey(rootPostUri),
          staleTime: STALE.SECONDS.THIRTY,
          // The threadgate is read off the root post. A query function must not return undefined,
          // so null says that there is none.
          queryFn: async () => (await getPost({uri: rootPostUri})).threadgate ?? null,
        }),
      ])
    } catch (error) {
      logger.error('Failed to prefetch post interaction settings', {safeMessage: error})
    }
  }
}
