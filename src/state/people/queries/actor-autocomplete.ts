/*
 * Looks up accounts for a half-typed name and caches each list under the cleaned text and the
 * limit, where the finder at the end can look for a single account.
 */
import {keepPreviousData, type QueryClient, useQuery} from '@tanstack/react-query'
import type {ProfileViewBasic} from '@/atproto/lexicon/actor'
import {cachedData, registerProfileFinder} from '@/state/cache/finders'
import {STALE} from '@/state/queries'
import {useAgent} from '@/state/session'

const ROOT = 'actor-autocomplete'

/** The accounts whose name or handle begins so. Those found before stay until the next are there. */
export function useActorAutocompleteQuery(prefix: string, _keepsPrevious: boolean, limit = 8) {
  const agent = useAgent()
  // The order matters: ' Ali. ' loses its spaces first, then the final dot, and shares the entry
  // of 'ali'. A lone '.' becomes empty, which turns the query off.
  const q = prefix.toLowerCase().trim().replace(/\.$/, '')
  return useQuery({
    queryKey: [ROOT, q, limit],
    staleTime: STALE.MINUTES.ONE,
    placeholderData: keepPreviousData,
    enabled: q !== '',
    queryFn: async () => {
      const {data} = await agent.call('app.zudi.actor.searchActorsTypeahead', {q, limit})
      return data.actors
    },
  })
}

export const findAllProfilesInQueryData = registerProfileFinder(function* (
  queryClient: QueryClient,
  did: string,
) {
  for (const actors of cachedData<ProfileViewBasic[]>(queryClient, ROOT)) {
    yield* actors.filter(actor => actor.did === did)
  }
})
