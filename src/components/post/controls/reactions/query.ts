import {type QueryClient, useQuery, useQueryClient} from '@tanstack/react-query'
import {useEffect, useState} from 'react'
import {unwrap, useIsMirvakAuthenticated} from '@/lib/api/mirvak/client'
import {
  getPostReactions,
  getPostReactionsBulk,
  type PostReactions,
} from '@/lib/api/mirvak/reactions'

const MOST_AT_ONCE = 50
const STALE_MS = 30_000
const KEPT_MS = 300_000

const ROOT = 'post-reactions'

export const postReactionsQueryKey = (uri: string) => [ROOT, uri]

export const postReactionsOptions = (uri: string) => ({
  queryKey: postReactionsQueryKey(uri),
  queryFn: async () => unwrap(await getPostReactions(uri)),
  gcTime: KEPT_MS,
})

export function usePostReactionsQuery(uri: string) {
  return useQuery({...postReactionsOptions(uri), staleTime: STALE_MS})
}

/**
 * For the rows of a long list, whose reactions were loaded many at once: asks for nothing by itself, and
 * again only after the reader has changed something.
 */
export function useLoadedPostReactions(uri: string) {
  const {data} = useQuery({
    ...postReactionsOptions(uri),
    staleTime: Number.POSITIVE_INFINITY,
    enabled: ({state}) => state.data !== undefined,
  })
  return data
}

/** Loads the reactions of many posts at once, each post's only once. */
export function usePrefetchPostReactions(uris: string[]): void {
  const queryClient = useQueryClient()
  const isAuthenticated = useIsMirvakAuthenticated()
  const [requested] = useState(() => new Set<string>())
  useEffect(() => {
    if (isAuthenticated) void loadMany(queryClient, uris, requested)
  }, [queryClient, uris, requested, isAuthenticated])
}

async function loadMany(queryClient: QueryClient, uris: string[], requested: Set<string>) {
  const missing = [...new Set(uris)].filter(
    uri => !requested.has(uri) && !queryClient.getQueryData(postReactionsQueryKey(uri)),
  )
  for (const uri of missing) requested.add(uri)
  // A reader may come to a row long after its list has asked, and the list asks only once.
  queryClient.setQueryDefaults([ROOT], {gcTime: Number.POSITIVE_INFINITY})
  const chunks = Array.from({length: Math.ceil(missing.length / MOST_AT_ONCE)}, (_, index) =>
    missing.slice(index * MOST_AT_ONCE, (index + 1) * MOST_AT_ONCE),
  )
  await Promise.all(
    chunks.map(async chunk => {
      try {
        const {reactions} = unwrap(await getPostReactionsBulk(chunk))
        for (const uri of chunk) {
          const record = withTotal(uri, reactions[uri] ?? {})
          queryClient.setQueryData(postReactionsQueryKey(uri), record)
        }
      } catch {
        for (const uri of chunk) requested.delete(uri)
      }
    }),
  )
}

function withTotal(uri: string, reactions: PostReactions['reactions']): PostReactions {
  const totalCount = Object.values(reactions).reduce((sum, {count}) => sum + count, 0)
  return {uri, reactions, totalCount}
}
