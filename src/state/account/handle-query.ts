import {useQuery} from '@tanstack/react-query'
import {Agent} from '@/atproto/agent'
import {MIRVAK_SERVICE} from '@/atproto/services'
import {STALE} from '@/state/queries'

interface HandleAvailability {
  isFree: boolean
  /** Whole handles that could be had in its place. */
  suggestions: string[]
}

/** Whether the hosting service would give out a handle. Asks for nothing without one. */
export function useHandleAvailability(handle: string | undefined) {
  return useQuery({
    queryKey: ['handle-availability', handle],
    queryFn: async (): Promise<HandleAvailability> => {
      const agent = new Agent({service: MIRVAK_SERVICE})
      const {data} = await agent.call('com.atproto.temp.checkHandleAvailability', {handle: handle!})
      const {result} = data
      const isFree = result.$type.endsWith('#resultAvailable')
      const suggestions = 'suggestions' in result ? result.suggestions : []
      return {isFree, suggestions: suggestions.map(one => one.handle)}
    },
    enabled: !!handle,
    staleTime: STALE.SECONDS.FIFTEEN,
  })
}
