import {useQuery} from '@tanstack/react-query'
import {keepAgent, keptAgent} from '@/lib/distribution/api/kept'
import {clearLocalStore, loadLocalPeople} from '@/lib/distribution/api/localStore'
import {getOwnAgent} from '@/lib/distribution/api/requests'
import type {OwnAgent} from '@/lib/distribution/api/types'
import {DISTRIBUTION_KEYS} from '@/state/distribution/queries/keys'
import {STALE} from '@/state/queries'
import {withMore} from '@/state/queries/with-more'
import {useSession} from '@/state/session'
import {currentAccount} from '@/state/session/current-account'
import {useDistributionAgentStatus} from './gate'
import {syncLocalPeople} from './sync'

/** Who the account is in the distribution: as the backend says, and until it has, as it last said. */
export function useDistributionMe() {
  const did = useSession().currentAccount?.did
  const {data: status} = useDistributionAgentStatus()
  const query = useQuery({
    queryKey: [DISTRIBUTION_KEYS.me],
    async queryFn(): Promise<OwnAgent> {
      const own = await getOwnAgent()
      if (did) await remember(did, own)
      return own
    },
    enabled: status?.isAgent === true,
    staleTime: STALE.MINUTES.ONE,
    networkMode: 'always',
  })
  // Not the query's own initial data: that would outlive a change of the account.
  return withMore(query, {data: query.data ?? keptOwn(did)})
}

/** Whose people somebody sees goes by the role: with another one, everybody is loaded anew. */
async function remember(did: string, {agent}: OwnAgent) {
  const isHere = () => currentAccount.get()?.did === did
  if (!isHere()) return
  const before = keptAgent(did)
  if (before && before.role !== agent.role) {
    await loadLocalPeople(agent.id)
    if (!isHere()) return
    clearLocalStore(agent.id)
    void syncLocalPeople(agent.id)
  }
  keepAgent(did, agent)
}

function keptOwn(did: string | undefined): OwnAgent | undefined {
  const agent = did ? keptAgent(did) : undefined
  return agent && {agent}
}
