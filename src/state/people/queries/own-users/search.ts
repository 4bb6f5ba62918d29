import {keepPreviousData, useQuery} from '@tanstack/react-query'
import {unwrap} from '@/lib/api/mirvak/client'
import {searchMirvakUsers} from '@/lib/messages/api/conversations'
import {countsAsSearch} from '@/lib/strings/limits'
import {STALE} from '@/state/queries/index'

const MOST = 30

/** People of the own backend by their name or handle, from two letters on. */
export function useOwnUserSearch(query: string) {
  const q = query.trim()
  return useQuery({
    queryKey: ['own-user-search', q.toLowerCase()],
    queryFn: async () => unwrap(await searchMirvakUsers(q, MOST)).users,
    placeholderData: keepPreviousData,
    enabled: countsAsSearch(q),
    staleTime: STALE.MINUTES.ONE,
  })
}
