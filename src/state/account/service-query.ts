import {useQuery} from '@tanstack/react-query'
import {Agent} from '@/atproto/agent'

export const RQKEY = (serviceUrl: string) => ['service', serviceUrl]

/** What a hosting service says of itself: the domains under which it gives out handles, above all. */
export function useServiceQuery(serviceUrl: string) {
  return useQuery({
    queryKey: RQKEY(serviceUrl),
    queryFn: async () => {
      const agent = new Agent({service: serviceUrl})
      return (await agent.call('com.atproto.server.describeServer')).data
    },
    enabled: URL.canParse(serviceUrl),
  })
}
