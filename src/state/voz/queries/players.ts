import {useQuery, useQueryClient} from '@tanstack/react-query'
import {
  readMySig,
  readMySigStrict,
  readSigPlayerCard,
  type SigCardAnswer,
  type SigPeriod,
} from '@/lib/voz/api/players'
import {STALE} from '@/state/queries'

const SIG_CARD_RQKEY = (did: string) => ['sig-player-card', did]
const SIG_CARD_FRESH_MS = STALE.SECONDS.THIRTY

interface MyRecordInput {
  period?: SigPeriod
  enabled: boolean
  /** A failure is told, and not taken for an empty record. */
  strict?: boolean
}

/** What the player has won at the online tables. The app's own road is `useSigPlayerCard`. */
export function useMySigRecord({period = 'all', enabled, strict = false}: MyRecordInput) {
  return useQuery({
    queryKey: ['sig-online-record', period, ...(strict ? ['strict'] : [])],
    queryFn: () => (strict ? readMySigStrict(period) : readMySig(period)),
    staleTime: STALE.MINUTES.ONE,
    enabled,
  })
}

/** Somebody as the others at the tables know them. */
export function useSigPlayerCard({did, enabled}: {did: string | undefined; enabled: boolean}) {
  return useQuery({
    queryKey: SIG_CARD_RQKEY(did ?? ''),
    queryFn: () => readSigPlayerCard(did!),
    enabled: enabled && !!did,
    staleTime: SIG_CARD_FRESH_MS,
    gcTime: SIG_CARD_FRESH_MS,
    refetchOnMount: 'always',
  })
}

/** Every view of somebody's card shows none at once. */
export function useForgetSigPlayerCard() {
  const queryClient = useQueryClient()
  return (did: string) =>
    queryClient.setQueryData<SigCardAnswer>(SIG_CARD_RQKEY(did), {kind: 'none'})
}

/** Asks anew for somebody's card where it is shown. */
export function useRenewVozPlayerCard() {
  const queryClient = useQueryClient()
  return (did: string) => void queryClient.invalidateQueries({queryKey: SIG_CARD_RQKEY(did)})
}
