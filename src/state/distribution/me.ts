import {useQuery} from '@tanstack/react-query'
import {keepAgent, keptAgent} from '@/lib/api/distribution/kept'
import {getOwnAgent} from '@/lib/api/distribution/requests'
import type {OwnAgent} from '@/lib/api/distribution/types'
import {STALE} from '@/state/queries'
import {DISTRIBUTION_KEYS} from '@/state/queries/distribution/keys'
import {useSession} from '@/state/session'
import {useDistributionAgentStatus} from './gate'

/** Who the account is in the distribution: as the backend says, and until it has, as it last said. */
export function useDistributionMe() {
  const did = useSession().currentAccount?.did
  const {data: status} = useDistributionAgentStatus()
  const query = useQuery({
    queryKey: [DISTRIBUTION_KEYS.me],
    async queryFn(): Promise<OwnAgent> {
      const own = await getOwnAgent()
      if (did) keepAgent(did, own.agent)
      return own
    },
    enabled: status?.isAgent === true,
    staleTime: STALE.MINUTES.ONE,
    networkMode: 'always',
  })
  // Not the query's own initial data: that would outlive a change of the account.
  return {...query, data: query.data ?? keptOwn(did)}
}

function keptOwn(did: string | undefined): OwnAgent | undefined {
  const agent = did ? keptAgent(did) : undefined
  return agent && {agent}
}
