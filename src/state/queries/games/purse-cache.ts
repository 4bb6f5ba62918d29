import type {QueryClient} from '@tanstack/react-query'
import type {Purse} from '@/lib/api/mirvak/games/purse'

export const PURSE_RQKEY = (did: string) => ['games-purse', did]

export const getCachedPurse = (queryClient: QueryClient, did: string) =>
  queryClient.getQueryData<Purse>(PURSE_RQKEY(did))

/** An answer that is newer than whatever is being read. */
export function putPurse(queryClient: QueryClient, did: string, purse: Purse) {
  void queryClient.cancelQueries({queryKey: PURSE_RQKEY(did)})
  queryClient.setQueryData<Purse>(PURSE_RQKEY(did), purse)
}
