import {useQuery} from '@tanstack/react-query'
import type {PostView} from '@/atproto/lexicon/feed'
import {useDebouncedValue} from '@/lib/async/slow-values'
import {findSimilar, type Likeness} from '@/lib/search/api/search'
import {cachedData, findInPosts} from '@/state/cache/finders'
import {STALE} from '@/state/queries'
import {useAgent} from '@/state/session'
import {hydrateBatch} from './hydrate'

const ROOT = 'similar-posts'
const TYPING_MS = 250

interface Options extends Likeness {
  /** What the caller shows already. It is not sent: with another number of posts the answer is another. */
  pool?: readonly unknown[]
  enabled?: boolean
}

/** Posts like another one, or like what a text says, the closest first. */
export function useSimilarPosts({uri, text, kind, pool = [], enabled = true}: Options) {
  const agent = useAgent()
  const typed = useDebouncedValue(text, TYPING_MS)
  const used = text ? typed : undefined
  return useQuery({
    queryKey: [ROOT, uri ?? '', used ?? '', kind ?? '', pool.length],
    queryFn: async () => {
      const uris = await findSimilar({uri, text: used, kind})
      return uris.length ? hydrateBatch(agent, uris) : []
    },
    enabled: enabled && Boolean(uri || used),
    staleTime: STALE.MINUTES.FIVE,
  })
}

export const {findAllPostsInQueryData, findAllProfilesInQueryData} = findInPosts(
  function* (queryClient) {
    for (const posts of cachedData<PostView[]>(queryClient, ROOT)) yield* posts
  },
)
