import {keepPreviousData, useQuery} from '@tanstack/react-query'
import {useAgent} from '@/state/session'
import {STALE} from '.'

/** The accounts whose name or handle begins so. Those found before stay until the next are there. */
export function useActorAutocompleteQuery(prefix: string, _keepsPrevious: boolean, limit = 8) {
  const agent = useAgent()
  const q = prefix.toLowerCase().trim().replace(/\.$/, '')
  return useQuery({
    queryKey: ['actor-autocomplete', q, limit],
    staleTime: STALE.MINUTES.ONE,
    placeholderData: keepPreviousData,
    enabled: q !== '',
    queryFn: async () => {
      const {data} = await agent.call('app.zudi.actor.searchActorsTypeahead', {q, limit})
      return data.actors
    },
  })
}
