import {type QueryClient, skipToken, useQuery} from '@tanstack/react-query'
import {MIRVAK_AGE_POLICY} from '@/lib/age/policy'
import {PERSISTED_QUERY_GCTIME, PERSISTED_QUERY_ROOT, STALE} from '@/state/queries'
import {useSession} from '@/state/session'

export const MIRVAK_ADULT_RQKEY = (did: string) => [PERSISTED_QUERY_ROOT, 'mirvak-is-adult', did]

const booleanOrNull = (value: unknown) => (typeof value === 'boolean' ? value : null)

/** Keeps what the backend said of an account's age when it was registered; null when it said nothing. */
export function rememberMirvakIsAdult(queryClient: QueryClient, did: string, isAdult: unknown) {
  if (MIRVAK_AGE_POLICY && did) {
    queryClient.setQueryData(MIRVAK_ADULT_RQKEY(did), booleanOrNull(isAdult))
  }
}

function useKnownIsAdult(): boolean | null {
  const did = useSession().currentAccount?.did ?? ''
  const {data} = useQuery({
    queryKey: MIRVAK_ADULT_RQKEY(did),
    queryFn: skipToken,
    staleTime: STALE.INFINITY,
    gcTime: PERSISTED_QUERY_GCTIME,
  })
  return did ? booleanOrNull(data) : null
}

/** Whether the current account is an adult's, or null while nobody knows. */
export const useMirvakIsAdult = MIRVAK_AGE_POLICY ? useKnownIsAdult : () => null
