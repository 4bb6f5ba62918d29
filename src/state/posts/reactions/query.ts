import {queryOptions, useQuery, useQueryClient} from '@tanstack/react-query'
import {useEffect, useState} from 'react'
import {unwrap, useIsMirvakAuthenticated} from '@/lib/api/mirvak/client'
import {getPostReactions} from '@/lib/posts/api/reactions'
import {heldBy} from '@/lib/posts/reactions'
import {useAgent} from '@/state/session'
import {loadWithOthers} from './batch'

const STALE_MS = 30_000
const KEPT_MS = 300_000

export const postReactionsQueryKey = (uri: string) => ['post-reactions', uri]

export function usePostReactionsQuery(uri: string) {
  return useQuery({
    queryKey: postReactionsQueryKey(uri),
    queryFn: async () => unwrap(await getPostReactions(uri)),
    staleTime: STALE_MS,
    gcTime: KEPT_MS,
  })
}

/** For a row: asked for together with those of its neighbours, and again after the reader's own change. */
const rowOptions = (uri: string) =>
  queryOptions({
    queryKey: postReactionsQueryKey(uri),
    queryFn: () => loadWithOthers(uri),
    staleTime: Number.POSITIVE_INFINITY,
    gcTime: KEPT_MS,
  })

/** Nearly always the answer says the same: until it is there, a post has none. */
const NO_REACTIONS = {uri: '', reactions: {}, totalCount: 0}

/** The emoji that the reader holds on a post. A row redraws only when that changes. */
export function useHeldReaction(uri: string): string | undefined {
  const {did} = useAgent()
  const enabled = useIsMirvakAuthenticated()
  const {data} = useQuery({
    ...rowOptions(uri),
    enabled,
    placeholderData: NO_REACTIONS,
    select: ({reactions}) => heldBy(reactions, did) ?? null,
  })
  return data ?? undefined
}

/** For a list that knows its posts before it draws them: their emojis are there when the rows come. */
export function usePrefetchPostReactions(uris: string[]): void {
  const queryClient = useQueryClient()
  const isAuthenticated = useIsMirvakAuthenticated()
  const [asked] = useState(() => new Set<string>())
  useEffect(() => {
    if (!isAuthenticated) return
    for (const uri of uris) {
      // The list grows by a page, and a row whose request failed asks by itself.
      if (!asked.has(uri)) void queryClient.prefetchQuery(rowOptions(uri))
      asked.add(uri)
    }
  }, [queryClient, uris, asked, isAuthenticated])
}
