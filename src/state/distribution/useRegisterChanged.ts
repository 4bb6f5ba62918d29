import {useQueryClient} from '@tanstack/react-query'
import {clearLocalStore} from '@/lib/distribution/api/localStore'
import {useDistributionMe} from '@/state/distribution/me'
import {DISTRIBUTION_KEYS as KEYS} from '@/state/distribution/queries/keys'
import {syncLocalPeople} from '@/state/distribution/sync'
import {useIsOwnAnswer} from './useIsOwnAnswer'

/** Whatever counts people or lists what they came with. */
const TOUCHED = [
  KEYS.agents,
  KEYS.offices,
  KEYS.imports,
  KEYS.myImports,
  KEYS.runs,
  KEYS.issues,
  KEYS.issue,
  KEYS.metrics,
  KEYS.neighborhoodStats,
]

/**
 * For changes of many people at once: whatever shows them is asked for anew, and this phone's register
 * follows, `fromScratch` where it no longer has much in common with the backend's.
 */
export function useRegisterChanged() {
  const queryClient = useQueryClient()
  const isOwn = useIsOwnAnswer()
  const {data: me} = useDistributionMe()
  return ({fromScratch = false} = {}) => {
    if (!isOwn()) return
    const agentKey = me?.agent.id
    if (fromScratch && agentKey) clearLocalStore(agentKey)
    for (const key of TOUCHED) void queryClient.invalidateQueries({queryKey: [key]})
    void syncLocalPeople(agentKey)
  }
}
