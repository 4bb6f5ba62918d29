/*
 * Reads one list's view by its uri through the query cache. Until the answer is there, a feed
 * source already cached for the same uri fills in. The finder goes through what is cached under
 * the root key, so the first part of the key must stay the same for both.
 */
import {useQuery, useQueryClient} from '@tanstack/react-query'
import type {ListView} from '@/atproto/lexicon/graph'
import {cachedData, registerProfileFinder} from '@/state/cache/finders'
import {feedSourceInfoQueryKey} from '@/state/feeds/queries/source/queries'
import type {FeedSourceInfo} from '@/state/feeds/queries/source/source'
import {STALE} from '@/state/queries'
import {useAgent} from '@/state/session'

export const RQKEY_ROOT = 'list'
export const RQKEY = (uri = '') => [RQKEY_ROOT, uri]

export function useListQuery(uri?: string) {
  const agent = useAgent()
  const queryClient = useQueryClient()
  return useQuery({
    queryKey: RQKEY(uri),
    queryFn: async () => {
      if (!uri) throw new Error('URI not provided')
      // The items that come along are dropped, so one is enough to ask for.
      return (await agent.call('app.zudi.graph.getList', {list: uri, limit: 1})).data.list
    },
    // A card that leads here has left what it shows.
    placeholderData() {
      const key = feedSourceInfoQueryKey({uri: uri ?? ''})
      const info = queryClient.getQueryData<FeedSourceInfo>(key)
      // A cached feed has a view of another shape.
      return info?.type === 'list' ? info.view : undefined
    },
    staleTime: STALE.MINUTES.ONE,
    enabled: Boolean(uri),
  })
}

export const findAllProfilesInQueryData = registerProfileFinder(function* (queryClient, did) {
  for (const {creator} of cachedData<ListView>(queryClient, RQKEY_ROOT)) {
    if (creator.did === did) yield creator
  }
})
