import {useQuery} from '@tanstack/react-query'
import {IS_GAMES_APP} from '@/env'
import {
  type AgentStatus,
  DistributionApiError,
  getDistributionApiClient,
} from '@/lib/distribution/api/client'
import {forgetRegister} from '@/lib/distribution/api/kept'
import {STALE} from '@/state/queries'
import {useSession} from '@/state/session'
import {emitNetworkConfirmed} from '@/state/shell/navigation/events'
import {Storage} from '@/storage'

/** Whether an account is a field agent, as the backend last said. */
const verdicts = new Map<string, boolean>()

let store: Storage | undefined
const storeOf = () => {
  store ??= new Storage({id: 'distribution_verdict'})
  return store
}
const pathOf = (did: string) => [`agent:${did}`]

export function cachedIsAgent(did: string | undefined): boolean {
  if (!did) return false
  const known = verdicts.get(did)
  if (known !== undefined) return known
  let kept = false
  try {
    kept = storeOf().get(pathOf(did)) === true
  } catch {}
  verdicts.set(did, kept)
  return kept
}

function rememberVerdict(did: string, isAgent: boolean) {
  if (!did) return
  verdicts.set(did, isAgent)
  try {
    storeOf().set(pathOf(did), isAgent)
  } catch {}
  if (!isAgent) forgetRegister(did)
}

/** Whether the area is offered: the fresh verdict counts, and until it is there the last one. */
export function showsDistribution(live: boolean | undefined, did: string | undefined): boolean {
  if (IS_GAMES_APP) return false
  return live ?? cachedIsAgent(did)
}

export const RQKEY = (did: string | undefined) => ['distribution-agent-status', did]

const NOT_READY = 'MIRVAK_AUTH_NOT_READY'
const RETRIES = 3
const LONGEST_PAUSE = 8000

async function askStatus(did: string): Promise<AgentStatus> {
  try {
    const status = await getDistributionApiClient().checkAgentStatus(did)
    rememberVerdict(did, status.isAgent)
    return status
  } catch (error) {
    // There is a network again, and the main backend, which has to come first, may not have been asked since.
    if (error instanceof DistributionApiError && error.code === NOT_READY) emitNetworkConfirmed()
    throw error
  }
}

/** Takes a session of the distribution's backend, and tells whether the account is an agent there. */
export function useDistributionAgentStatus({enabled = true}: {enabled?: boolean} = {}) {
  const {currentAccount, hasSession} = useSession()
  const did = currentAccount?.did
  return useQuery({
    queryKey: RQKEY(did),
    queryFn: () => askStatus(did!),
    enabled: enabled && hasSession && !!did && !IS_GAMES_APP,
    staleTime: STALE.MINUTES.FIVE,
    networkMode: 'always',
    retry: RETRIES,
    retryDelay: attempt => Math.min(1000 * 2 ** attempt, LONGEST_PAUSE),
  })
}
